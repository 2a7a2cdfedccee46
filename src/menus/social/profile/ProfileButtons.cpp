/*
 * Offers an invitation, a report and a chat block for the player whose profile is shown. Show
 * keeps the player's number and name, because the taps and the replies that come later bring no
 * profile with them. ShowFriendInvite then sets the buttons from the shared friend, report and
 * block state, and runs again after a reply to a report or a block.
 */
#include "data/ResManagerMessage.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/shared/Replies.h"
#include "menus/shared/social/FriendInvite.h"
#include "menus/social/Acquaintance.h"
#include "menus/social/profile/ProfilePart.h"
#include "net/NetworkManager.h"
#include "net/requests/Common.h"
#include "net/wire/PacketProtocol.h"
#include "state/UserData.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/social/FriendData.h"
#include "state/social/OtherUserDetailData.h"
#include "state/social/SocialStore.h"
#include "state/stage/PreLocalStatus.h"

using namespace UtilFunction;
using enum PacketProtocol::EINTERCLIENT;

/// What can be done about another player: befriend, report, block. The kit's `ProfileButtons`.
class ProfileButtons : public ProfilePart {
public:
    void OnCreate() override {
        OnReply(this, {IC_ReportHackUser, IC_ChatUserBlock}, &ProfileButtons::ShowFriendInvite);
    }

    void Show(const Ptr<OtherUserDetailData>& profile) override {
        m_csn = profile->nCSN;
        m_name = profile->sName;
        ShowFriendInvite();
    }

    void OnClickFriend() {
        // The scene's name is taken at the tap and carried along, so the callback closes the scene
        // in which the question was asked, even if another is current by then.
        AskToBeFriends(this, m_csn, m_name, [scene = SSSceneManager::GetCurrentSceneName(&GetObject())] {
            SSSceneManager::CheckSceneClose(scene, false);
        });
    }

    void OnClickReportUser() { SSSceneManager::PopUp("ZiVuriPopup_Report_User", List{m_csn}); }

    void OnClickChatBlockUser() {
        // Works as a switch: a blocked player is sent with 0 to unblock, another with 1 to block.
        // The player's own number is ignored.
        if (!IsOwn()) NetworkManager::SendPacket_ChatUserBlock(m_csn, IsChatBlocked(m_csn) ? 0 : 1);
    }

    Ref<Object> m_BottomButtonPanel, m_EmptyButtonBG;  // for others, and in its place for the player
    Ref<Button> m_ButtonFriendInvite, m_ButtonReportUser;
    Ref<Label> m_ButtonChatBlockUserText;

private:
    // Before the first Show, m_csn is 0 and belongs to no profile.
    bool IsOwn() const { return m_csn == UserData::sCharacterData->CSN; }

    void ShowFriendInvite() {
        constexpr int BLOCK = 21181, UNBLOCK = 21182;
        // Exactly one of the two panels is on, since both depend on the same test.
        SetUI_ActiveSelf(m_BottomButtonPanel, !IsOwn());
        SetUI_ActiveSelf(m_EmptyButtonBG, IsOwn());
        // Is null for a player without any relation, hence the check before the status is read.
        auto known = UserData::dFriendDatas->GetData(m_csn);
        // A request sent or a friendship made closes the button. One received from that player
        // (INVITED) does not, so the button stays open there.
        bool isAsked =
            known && (known->Status == _tagFRIENDSTATUS::WAIT || known->Status == _tagFRIENDSTATUS::ACCEPTED);
        SetUI_ButtonInteractable(m_ButtonFriendInvite, !isAsked);
        // Closed once checkReportHackUser finds this player's number.
        SetUI_ButtonInteractable(m_ButtonReportUser,
                                 !PreLocalStatus::g_SelectStageInfo->checkReportHackUser(m_csn));
        // The text names what a tap would do, so it is the opposite of the present state.
        SetUI_Text(m_ButtonChatBlockUserText,
                   ResManagerMessage::GetMsg(IsChatBlocked(m_csn) ? UNBLOCK : BLOCK));
    }

    int m_csn = 0;
    std::string m_name;
};

COMPONENT(ProfileButtons, ProfilePart)
FIELDS(m_BottomButtonPanel, m_EmptyButtonBG, m_ButtonFriendInvite, m_ButtonReportUser,
       m_ButtonChatBlockUserText)
HANDLERS(OnClickFriend, OnClickReportUser, OnClickChatBlockUser);
