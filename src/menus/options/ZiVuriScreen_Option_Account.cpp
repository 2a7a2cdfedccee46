/*
 * Shows the account page of the options and carries out what its buttons ask for. DrawItem fills
 * the labels and panels from UserData, and the replies to a new name, a new password or a bound
 * provider cause a redraw, so the button handlers leave the labels alone. Some buttons open a
 * popup, others go to NetworkManager directly. Binding a provider takes three steps: getting a
 * user from the provider's sign-in, passing that user to LoginByProviderSNS, and sending the
 * packet that binds the account.
 */
#include "data/ResManagerMessage.h"
#include "engine/base/Format.h"
#include "engine/base/Split.h"
#include "engine/base/Utf.h"
#include "engine/device/Device.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/Logging.h"
#include "framework/device/SignIns.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/sdk/LPPlugController.h"
#include "framework/settings/GameConfig.h"
#include "framework/settings/PlayerPrefManager.h"
#include "framework/settings/Region.h"
#include "framework/settings/ServerList.h"
#include "menus/lobby/LobbyProfile.h"
#include "menus/options/OptionPage.h"
#include "net/requests/account/AccountRequests.h"
#include "net/requests/account/Options.h"
#include "net/requests/quest/QuestCounters.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/OptionData.h"
#include "state/quest/QuestData.h"
#include "state/quest/QuestStore.h"
#include "ui/overlays/UIToastMsg.h"
#include "ui/popups/Ask.h"
#include "ui/popups/OpenWebPage.h"
#include "ui/popups/ZiVuriPopup_InputText.h"
#include "util/account/PlayerName.h"

using namespace UtilFunction;
using enum PacketProtocol::EINTERCLIENT;
using ResManagerMessage::GetMsg;

/// Who the player is, with whom he signs in, and the ways to support, to another server and out of the game.
class ZiVuriScreen_Option_Account : public OptionPage {
public:
    void OnCreate() override {
        // DrawItem reads the count of name changes, the password and the provider IDs, which is
        // why these three replies call for a redraw.
        OnReply(this, {IC_ChangeName, IC_ChangePassword, IC_BindSNS}, &OptionPage::Redraw);
    }

protected:
    void DrawItem() override;
    void UpdateSNSButton();

    void OnButton_ChangeName();
    void OnButton_ChangePassword() { SSSceneManager::PopUp("ZiVuriPopup_InputPassword"); }
    void OnButton_Coupon();
    void OnButton_CustomerCenter() { NetworkManager::SendPacket_ChangeVaskID(); }
    void OnButton_USNCopy() { CopyNumber(22450); }
    void OnButton_AccountIDCopy() { CopyNumber(20545); }
    void OnButton_Facebook() { Bind(LoginType::FACEBOOK, "FB"); }
    void OnButton_GamePlay() { Bind(LoginType::GOOGLE_PLAY, "GOOGLE"); }
    void OnButton_AppleID() { Bind(LoginType::APPLE, "APPLE"); }
    void OnButton_Logout();
    void OnButton_Resign() { SSSceneManager::PopUp("ZiVuriPopup_Resign"); }
    void OnButton_ChangeServer();
    void OnButton_RegionJP() { OpenWebPage(GetGameConfig().RegionRulesUrl); }
    // The number of the chosen toggle serves as the switch: 0 turns the console log off, anything
    // else turns it on.
    void OnToggle_EditorConsole(int isOn) { SetConsoleLog(isOn); }

    Ref<LobbyProfile> m_Profile;
    Ref<Label> m_AccountIDText, m_PasswordText, m_BuildCount, VersionText, m_RegionServerText;
    Ref<Object> m_ChangeNameButton, m_ChangePasswordRedDot, m_Region_JP_Panel, m_RegionServerPanel;
    Ref<Button> m_FacebookButton, m_GoogleButton, m_GameCenterButton, m_AppleButton;
    Ref<Choice> m_EditorConsole;

private:
    void CopyNumber(int toast);
    void Bind(LoginType provider, const std::string& code);
    void LoginVaskBySNS(const std::string& provider, const std::string& userId);
};

COMPONENT(ZiVuriScreen_Option_Account, OptionPage)
FIELDS(m_Profile, m_AccountIDText, m_PasswordText, m_BuildCount, VersionText, m_RegionServerText,
       m_ChangeNameButton, m_ChangePasswordRedDot, m_Region_JP_Panel, m_RegionServerPanel, m_FacebookButton,
       m_GoogleButton, m_GameCenterButton, m_AppleButton, m_EditorConsole)
HANDLERS(OnButton_ChangeName, OnButton_ChangePassword, OnButton_Coupon, OnButton_CustomerCenter,
         OnButton_USNCopy, OnButton_AccountIDCopy, OnButton_Facebook, OnButton_GamePlay, OnButton_AppleID,
         OnButton_Logout, OnButton_Resign, OnButton_ChangeServer, OnButton_RegionJP, OnToggle_EditorConsole)
NEEDS(m_Profile, m_EditorConsole);

void ZiVuriScreen_Option_Account::DrawItem() {
    constexpr int VERSION = 22451, SERVER = 22453, PASSWORD_IS_SET = 21846;
    const CharacterData& character = *UserData::sCharacterData;
    m_Profile->MarkDue();
    // The account ID on the page is the USN, the same number that CopyNumber puts on the
    // clipboard.
    SetUI_Text(m_AccountIDText, Format("{0}", character.USN));
    // The hash itself is never shown; it only tells whether a password has been set.
    SetUI_Text(m_PasswordText, character.HashPassword.empty() ? "" : GetMsg(PASSWORD_IS_SET));
    // The button is there for the first change of name only: once ChangeName reaches 1 it
    // disappears with the next redraw.
    SetUI_ActiveSelf(m_ChangeNameButton, UserData::sOptionData->ChangeName < 1);
    // The key names the quest counter for changes of password. The red dot stays until that
    // counter reaches 1.
    std::string passwordChanges =
        NetworkManager::GetQuestValueKey(static_cast<int>(_tagQUESTCATEGORY::CHANGE_PASSWORD), 0, 0, 0, 0);
    SetUI_ActiveSelf(m_ChangePasswordRedDot, UserData::dOnceQuestValueDatas->GetCount(passwordChanges) < 1);
    SetUI_Text(VersionText, GetMsg(VERSION, {UserVersion_kr::bundleVersion}));
    SetUI_Text(m_BuildCount, strBuildCount());

    std::string region = Region_Server();
    // Region "kr" gets no server panel, even where isRegion_SelectServer() holds.
    bool mayMove = region != "kr" && isRegion_SelectServer();
    SetUI_ActiveSelf(m_Region_JP_Panel, region == "jp");
    SetUI_ActiveSelf(m_RegionServerPanel, mayMove);
    // The message key is put together from the region, so each region that may move needs a text
    // of its own: "jp" looks for System_RegionServer_jp.
    if (mayMove) SetUI_Text(m_RegionServerText, GetMsg(SERVER, {GetMsg("System_RegionServer_" + region)}));
    // The toggle is shown only while the console log is on, so after switching it off here the
    // player no longer finds it at the next redraw.
    SetUI_ActiveSelf(m_EditorConsole, isConsoleLog());
    m_EditorConsole->Show(isConsoleLog());
    // Belongs to each redraw, because the reply to IC_BindSNS reaches the buttons by this way.
    UpdateSNSButton();
}

/// An account is bound to one provider at most. Two of them are shown only when they are that one.
void ZiVuriScreen_Option_Account::UpdateSNSButton() {
    constexpr int BOUND = 21960, BIND = 21963;
    const CharacterData& character = *UserData::sCharacterData;
    // Each button is paired with whether its provider's ID is filled in; an empty ID means not
    // bound.
    const std::pair<Ref<Button>, bool> providers[] = {{m_FacebookButton, !character.FacebookID.empty()},
                                                      {m_GoogleButton, !character.GooglePlayID.empty()},
                                                      {m_GameCenterButton, !character.GameCenterID.empty()},
                                                      {m_AppleButton, !character.AppleID.empty()}};
    // Has to be known before the loop, since one bound provider affects the buttons of all the
    // others.
    bool isAnyBound = std::ranges::any_of(providers, [](const auto& provider) { return provider.second; });
    // With only Google bound, the Google button reads as bound, Facebook stays visible but cannot
    // be pressed, and the Game Center and Apple buttons are hidden. With nothing bound, Facebook
    // and Google are shown and both can be pressed.
    for (const auto& [button, isBound] : providers) {
        SetUI_ActiveSelf(button, isBound || button == m_FacebookButton || button == m_GoogleButton);
        SetUI_ButtonInteractable(button, !isAnyBound, !isBound);
        SetUI_ButtonText(button, GetMsg(isBound ? BOUND : BIND));
    }
}

void ZiVuriScreen_Option_Account::OnButton_ChangeName() {
    constexpr int TITLE = 20255, RULES = 20257;
    auto question = New<ZiVuriPopup_InputText::stParamData>();
    question->strTitle = GetMsg(TITLE);
    question->strDesc = Format("{0}\n{1}", GetMsg("Options_FreeName"), GetMsg(RULES));
    question->nTextMaxLength = LONGEST_PLAYER_NAME;
    // The name is checked before anything is sent. FaultOfPlayerName gives an empty string for a
    // good name, otherwise the text to tell the player.
    question->callbackHandler = [](const std::string& name) {
        std::string fault = FaultOfPlayerName(name);
        fault.empty() ? NetworkManager::SendPacket_ChangeName(name) : Tell(fault);
    };
    SSSceneManager::PopUp("ZiVuriPopup_InputText", question);
}

void ZiVuriScreen_Option_Account::OnButton_Coupon() {
    constexpr int TITLE = 20246, ENTER_IT = 20258, LONGEST_CODE = 50;
    auto question = New<ZiVuriPopup_InputText::stParamData>();
    question->strTitle = GetMsg(TITLE);
    question->strDesc = GetMsg(ENTER_IT);
    question->isPasteButton = true;
    question->callbackHandler = [](const std::string& typed) {
        std::string code(Trim(typed));  // it may have been pasted with blanks around it
        // The length is taken after trimming and in UTF-16 units, not bytes, so blanks around the
        // code do not count. A code of 50 units is sent, one of 51 is refused with a message.
        Utf16Length(code) <= LONGEST_CODE ? NetworkManager::SendPacket_Coupon(code)
                                          : Tell(GetMsg("Options_CouponTooLong"));
    };
    SSSceneManager::PopUp("ZiVuriPopup_InputText", question);
}

// Both copy buttons put the same USN on the clipboard and differ only in the message shown.
void ZiVuriScreen_Option_Account::CopyNumber(int toast) {
    Device::SetClipboard(Format("{0}", UserData::sCharacterData->USN));
    UIToastMsg::ShowToolTip(GetMsg(toast));
}

void ZiVuriScreen_Option_Account::OnButton_Logout() {
    // Logout is handed over as a function, to run only when the player agrees.
    Ask(this, GetMsg("Options_ReallyLogout"), &NetworkManager::Logout);
}

void ZiVuriScreen_Option_Account::OnButton_ChangeServer() {
    if (isRegion_SelectServer()) SSSceneManager::PopUp("ZiVuriPopup_Option_RegionServer");
}

// Binding

static std::string SignedInWith(LoginType provider) {
    if (provider == LoginType::APPLE) return PlayerPrefManager::Setting_AppleID;
    return provider == LoginType::FACEBOOK ? SignIns::Now().facebookUser : SignIns::Now().gameServiceUser;
}

void ZiVuriScreen_Option_Account::Bind(LoginType provider, const std::string& code) {
    // Someone already signed in with the provider is used at once, without another sign-in dialog.
    if (std::string user = SignedInWith(provider); !user.empty()) return LoginVaskBySNS(code, user);
    SignIns::Now().SignIn(
        provider, Safe([=, this](SignIns::Answer answer) {
            // The answer tells only how the sign-in ended, so the user is looked up again. Any
            // other answer is logged and binds nothing.
            if (answer == SignIns::SUCCESS) return LoginVaskBySNS(code, SignedInWith(provider));
            Log(Format("The sign-in with {0} has ended with {1}", code, static_cast<int>(answer)));
        }));
}

void ZiVuriScreen_Option_Account::LoginVaskBySNS(const std::string& provider, const std::string& userId) {
    // The packet goes out only after LoginByProviderSNS has succeeded, and the string handed to
    // the callback is not needed for it. The page changes when the reply to the packet arrives,
    // not here.
    auto bind = [](const std::string&) { NetworkManager::SendPacket_BindSNS(); };
    auto fail = [](const std::string& why) { Log(", Vask LoginByProviderSNS Fail:" + why); };
    LPPlugController::Instance()->LoginByProviderSNS(provider, userId, {}, {}, {bind, fail});
}
