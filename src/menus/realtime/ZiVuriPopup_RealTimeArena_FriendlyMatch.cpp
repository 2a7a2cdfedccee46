/*
 * Starts a friendly duel by one request with two uses: with 0 it makes a room, and with a positive
 * number it joins the room of that number. Making a room sends it at once, while joining first
 * opens a text popup whose callback turns the entry into the number.
 */
#include <charconv>

#include "data/ResManagerMessage.h"
#include "engine/objects/ComponentClass.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/realtime/LiveArena.h"
#include "menus/shared/MenuScene.h"
#include "ui/overlays/UIToastMsg.h"
#include "ui/popups/ZiVuriPopup_ChangeText.h"

/// A duel among friends: one makes a room, the other joins it by its number.
class ZiVuriPopup_RealTimeArena_FriendlyMatch : public MenuScene {
protected:
    void OnClick_MakeRoom();
    void OnClick_JoinRoom();
};

COMPONENT(ZiVuriPopup_RealTimeArena_FriendlyMatch, MenuScene) HANDLERS(OnClick_MakeRoom, OnClick_JoinRoom);

static void CallBackJoinRoom(const std::string& srl, ZiVuriPopup_ChangeText::stParamData&) {
    int number = 0;
    auto [end, error] = std::from_chars(srl.data(), srl.data() + srl.size(), number);
    // The whole entry has to be a number: "12a" stops before its end, and an empty entry or one
    // too large for an int gives an error. 0 is refused too, since it would make a new room
    // instead of joining one.
    if (error != std::errc() || end != srl.data() + srl.size() || number < 1)
        return UIToastMsg::ShowAtAnySpeed(static_cast<int>(_tagRealTimeError::RealTimePVP_NotExistRoom));
    LiveArena::Session().SendPacket_StartPVPMatching(false, number);
}

void ZiVuriPopup_RealTimeArena_FriendlyMatch::OnClick_MakeRoom() {
    using namespace LiveArena;
    if (CheckSceneWaitKey()) return;
    // While a search is running the player gets a message, and no second request is sent.
    if (CurState() == State::Matching) return UIToastMsg::ShowAtAnySpeed(NOT_WHILE_MATCHING);
    Session().SendPacket_StartPVPMatching(false, 0);
}

void ZiVuriPopup_RealTimeArena_FriendlyMatch::OnClick_JoinRoom() {
    constexpr int JOIN_A_ROOM = 22840, JOIN = 22387, ITS_NUMBER = 22842;
    auto entry = New<ZiVuriPopup_ChangeText::stParamData>();
    entry->strTitleName = ResManagerMessage::GetMsg(JOIN_A_ROOM);
    entry->strButtonText = ResManagerMessage::GetMsg(JOIN);
    entry->strDefalutName = ResManagerMessage::GetMsg(ITS_NUMBER);
    // Twenty digits are more than an int can hold, so the callback has to expect an overflow.
    entry->nTextMaxLength = 20;
    entry->eContentType = InputField::Content::NUMBER;
    entry->callbackChangeTextHandler = CallBackJoinRoom;
    SSSceneManager::PopUp("ZiVuriPopup_ChangeText", entry);
}
