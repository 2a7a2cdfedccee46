/*
 * Runs one page around a FriendItemList, whose itemListType decides what the page's buttons do.
 * News of friends and value replies mark the page as due, and the next Draw rebuilds the list and
 * sets the counter, buttons and indicator from the shared friend data. The button handlers send
 * requests or ask first; they do not touch the list themselves, so what they change appears with a
 * later redraw.
 */
#include "data/ResManagerMessage.h"
#include "engine/base/Format.h"
#include "engine/base/Split.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "engine/screen/controls/InputField.h"
#include "framework/UtilEventManager.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/Card.h"
#include "menus/shared/Replies.h"
#include "menus/social/friends/FriendItemList.h"
#include "menus/social/friends/FriendShowData.h"
#include "net/NetworkManager.h"
#include "net/Tuning.h"
#include "net/requests/social/FriendRequests.h"
#include "net/wire/PacketProtocol.h"
#include "state/UserData.h"
#include "state/social/FriendData.h"
#include "state/social/OtherUserData.h"
#include "state/social/SocialStore.h"
#include "ui/popups/Ask.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// A page with a list of friends, of requests or of candidates, and the buttons that go with it.
class ZiVuriScreen_FriendList : public Card {
public:
    void OnEnable() override {
        constexpr int HOW_TO_FIND = 21151;
        Listen(UtilEventManager::checkFriendUpdate,
               &ZiVuriScreen_FriendList::HandleEventManagerCheckFriendUpdate);
        OnReply(this, PacketProtocol::EINTERCLIENT::IC_UpdateValue, &Card::MarkDue);
        // Data may have changed while the page was off and not listening, so it is drawn anew on
        // each enabling.
        MarkDue();
        // What follows, the hint and the first request, concerns the page of candidates alone.
        if (friendItemList->itemListType != eFriendList::FriendFind) return;
        SetUI_Text(descText, GetMsg(HOW_TO_FIND, {Tuning("c_alliancereq_max")}));
        // Asks by itself only when no candidates are held, so coming back to the page keeps the
        // earlier suggestions or search result.
        if (UserData::dRecommendFriends->Datas.Count() == 0) OnClickButtonRecommandHandler();
    }

    void OnClickButtonAllHandler() {
        // With nothing to send, the tap is dropped without a request or a message.
        if (UserData::dFriendDatas->GetSendFriendPointCount()) NetworkManager::SendPacket_FriendIncomeAll();
    }

    // Clears a whole list of requests after a question. On the pages of friends and of candidates
    // it does nothing, even though ShowSlotInfo enables the button whenever the list has entries.
    void OnClickButtonDeleteHandler() {
        constexpr int REALLY_DECLINE_ALL = 20227, REALLY_WITHDRAW_ALL = 20228;
        if (friendItemList->itemListType == eFriendList::FriendReceive)
            Ask(this, GetMsg(REALLY_DECLINE_ALL), NetworkManager::SendPacket_AllCancelReceve);
        else if (friendItemList->itemListType == eFriendList::FriendSend)
            Ask(this, GetMsg(REALLY_WITHDRAW_ALL), NetworkManager::SendPacket_AllCancelSend);
    }

    void OnClickButtonRecommandHandler() { NetworkManager::SendPacket_RecommendFriend(); }

    void OnClickButtonFindHandler() {
        constexpr int NEEDS_A_NAME = 20542;
        // Trimmed before the check, so a name of spaces alone counts as empty, and " Ann " is
        // searched as "Ann".
        std::string name(Trim(uiFrind_InputField->GetText()));
        if (name.empty()) return Tell(GetMsg(NEEDS_A_NAME));
        NetworkManager::SendPacket_FindFriend(name);
    }

    Ref<FriendItemList> friendItemList;
    Ref<Label> uiFrind_Count, descText;
    Ref<Button> uiFrind_ButtonAll, uiFrind_ButtonDelete;
    Ref<InputField> uiFrind_InputField;
    Ref<Object> SendFriendPointAllBtnIndicator, EmptyImage;

private:
    void HandleEventManagerCheckFriendUpdate(int, const List&) { MarkDue(); }
    void Draw() override { ShowSlotInfo(); }

    void ShowSlotInfo() {
        const FriendDatas& friends = *UserData::dFriendDatas;
        // Has to run before GetTotalItem, which counts the entries of the last build; in the other
        // order the empty picture and the delete button would lag one draw behind.
        friendItemList->MakeItemList();
        bool isEmpty = friendItemList->GetTotalItem() == 0;
        SetUI_ActiveSelf(EmptyImage, isEmpty);
        SetUI_ButtonInteractable(uiFrind_ButtonDelete, !isEmpty);
        // The count serves as a yes or no: 0 disables the button and hides its indicator, anything
        // else turns both on.
        SetUI_ButtonInteractable(uiFrind_ButtonAll, friends.GetSendFriendPointCount());
        SetUI_ActiveSelf(SendFriendPointAllBtnIndicator, friends.GetSendFriendPointCount());
        // Counts accepted friends in the player's data, not the entries of this page. With 12
        // friends and a limit of 50, the page of requests also reads 12/50.
        SetUI_Text(uiFrind_Count,
                   Format("<color=#ffe682>{0}</color>/{1}",
                          friends.GetStatusCount(_tagFRIENDSTATUS::ACCEPTED), Tuning("c_alliance_max")));
    }
};

COMPONENT(ZiVuriScreen_FriendList, Card)
FIELDS(friendItemList, uiFrind_Count, descText, uiFrind_ButtonAll, uiFrind_ButtonDelete, uiFrind_InputField,
       SendFriendPointAllBtnIndicator, EmptyImage)
HANDLERS(OnClickButtonAllHandler, OnClickButtonDeleteHandler, OnClickButtonRecommandHandler,
         OnClickButtonFindHandler)
NEEDS(friendItemList);
