/*
 * Shows a friendly room to its maker and to its guest, with different texts and buttons. Draw
 * derives the view from two facts, whether the player made the room and whether a guest is in it.
 * OnUpdate runs beside it and keeps one label current, first with the room's number and then with
 * a countdown. The accept, reject and cancel buttons send requests and do not change the room or
 * the popup themselves.
 */
#include "data/ResManagerMessage.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/AudioController.h"
#include "framework/StageChecks.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/Leaving.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/time/ServerTime.h"
#include "menus/realtime/LiveArena.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/heroes/portrait/HeroPortrait.h"
#include "net/Tuning.h"
#include "state/arena/ArenaStore.h"
#include "state/hero/HeroShowData.h"

using namespace LiveArena;
using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// A friendly room: its number while it waits, and then the seconds in which its maker may accept the guest.
class ZiVuriPopup_RealTimeArena_FriendlyMatchState : public MenuScene, public Leavable {
public:
    void OnUpdate() override;
    void OnKeyBack() override;
    Objection OnLeave(Leaving) override;

protected:
    void Draw() override;
    void RefreshUI() { Redraw(); }

    void OnClick_AcceptBtn();
    void OnClick_RejectBtn();
    void OnClick_CancelBtn();
    void OnButtonChat();

    Ref<Label> m_desc, m_srl;
    Ref<Button> m_acceptBtn, m_rejectBtn;
    Ref<Object> m_cancelBtn, m_chatBtn, m_srlTitle, m_timeTitle, m_emptySeat;
    Ref<HeroPortrait> m_maker, m_guest;
};

COMPONENT(ZiVuriPopup_RealTimeArena_FriendlyMatchState, MenuScene)
FIELDS(m_desc, m_srl, m_acceptBtn, m_rejectBtn, m_cancelBtn, m_chatBtn, m_srlTitle, m_timeTitle, m_emptySeat,
       m_maker, m_guest)
HANDLERS(RefreshUI, OnClick_AcceptBtn, OnClick_RejectBtn, OnClick_CancelBtn, OnButtonChat)
NEEDS(m_desc, m_srl, m_acceptBtn, m_rejectBtn, m_maker, m_guest);

// The second player's data is there even in an empty room, so the CSN and not the pointer tells
// whether somebody has joined.
static bool HasGuest() {
    return Room().mPlayer2->nCSN > 0;
}

// An ID below 1 means that no defender is set, and the portrait is then given an empty pointer.
static Ptr<HeroData> DefenderOf(const RealTimePVPData& player) {
    if (player.nDefenderHeroID < 1) return {};
    Ptr<HeroShowData> hero = HeroShowData::OfKind(player.nDefenderHeroID);
    hero->HeroCostume = player.nDefenderHeroCostume;
    return hero;
}

void ZiVuriPopup_RealTimeArena_FriendlyMatchState::Draw() {
    constexpr int TELL_THE_NUMBER = 22841, HAS_JOINED = 22843, MAKER_DECIDES = 22844;
    // There are three views: the maker alone waits, the maker with a guest decides, and the guest
    // does neither. Accept and reject belong to the second, and cancel to the other two.
    bool waits = IsCreator() && !HasGuest(), decides = IsCreator() && HasGuest();
    m_desc->SetText(decides ? GetMsg(HAS_JOINED, {EscapeMarks(Room().mPlayer2->sName)})
                            : GetMsg(waits ? TELL_THE_NUMBER : MAKER_DECIDES));
    SetUI_ActiveSelf(m_acceptBtn, decides);
    SetUI_ActiveSelf(m_rejectBtn, decides);
    SetUI_ActiveSelf(m_cancelBtn, !decides);
    for (auto& part : {m_chatBtn, m_srlTitle, m_emptySeat}) SetUI_ActiveSelf(part, waits);
    SetUI_ActiveSelf(m_timeTitle, !waits);
    // The maker sees the defender from their own data, and the guest sees the maker's from the
    // room.
    m_maker->Show(DefenderOf(IsCreator() ? *UserData::dMyRealTimePVPData : *Room().mPlayer1));
    m_guest->Show(DefenderOf(*Room().mPlayer2));
}

void ZiVuriPopup_RealTimeArena_FriendlyMatchState::OnUpdate() {
    MenuScene::OnUpdate();
    if (Room().nRoomSrl < 1) return;  // it is closing
    // As long as no ready time is set, the label shows the number that a friend has to enter.
    if (Room().nReadyTime < 1) return m_srl->SetText(std::to_string(Room().nFriendlyKey));
    // If the room was ready at 1000 and 10 seconds were allowed, 7 would be left at 1003.
    int left = GetRemainTime(Room().nReadyTime + Tuning("c_realtime_arena_friendly_accept_time"));
    std::string shown = std::to_string(std::max(0, left));
    // Updates come far more often than the seconds change. Leaving here when the text is the same
    // makes the sound play once for each second shown, and when the label reaches 0 the buttons
    // are disabled and the sound stops.
    if (shown == m_srl->GetText()) return;
    m_srl->SetText(shown);
    AudioController::PlayEffect("LABYRINTH_efx_set_hero");
    SetUI_ButtonInteractable(m_acceptBtn, left > 0);
    SetUI_ButtonInteractable(m_rejectBtn, left > 0);
}

/// Closing the popup alone would leave a room behind that the player cannot see.
void ZiVuriPopup_RealTimeArena_FriendlyMatchState::OnKeyBack() {
    // A maker with a guest turns the guest away; a maker alone, or the guest, cancels.
    IsCreator() && HasGuest() ? OnClick_RejectBtn() : OnClick_CancelBtn();
}

/// Nor is the room left by the chat, and what that leads to.
Objection ZiVuriPopup_RealTimeArena_FriendlyMatchState::OnLeave(Leaving) {
    // The kind of leaving is not looked at, so each is met with the same objection.
    return {GetMsg(NOT_WHILE_MATCHING)};
}

void ZiVuriPopup_RealTimeArena_FriendlyMatchState::OnClick_AcceptBtn() {
    if (!CheckSceneWaitKey()) Session().SendPacket_ReadyPVPGame();
}

void ZiVuriPopup_RealTimeArena_FriendlyMatchState::OnClick_RejectBtn() {
    if (!CheckSceneWaitKey()) Session().SendPacket_RejectPVPMatching();
}

void ZiVuriPopup_RealTimeArena_FriendlyMatchState::OnClick_CancelBtn() {
    if (!CheckSceneWaitKey()) Session().SendPacket_CancelPVPMatching();
}

void ZiVuriPopup_RealTimeArena_FriendlyMatchState::OnButtonChat() {
    constexpr char CHAT[] = "ZiVuriPopup_Chatting";
    // The button works as a switch: an open chat is closed, and a closed one is opened if the
    // stage check allows it.
    if (SSSceneManager::IsSceneActive(CHAT))
        SSSceneManager::CheckSceneClose(CHAT, false);
    else if (CheckGame_StageClear(Tuning("c_store_summon_open"), 2))
        SSSceneManager::PopUp(CHAT);
}
