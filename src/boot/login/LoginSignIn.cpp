/*
 * Signs the player in, first with a provider or as a guest, then with the publisher's platform.
 * Each successful provider path ends in SignedIn, which stores the type and has the login screen
 * send the pre-login. When that reply is good, the screen calls LoginVaskBySNS, which reads the
 * stored type back and signs in on the platform. The platform's answer and the game server's
 * post-login arrive independently, so SetPushAllow is called after each and acts once both have
 * succeeded.
 */
#include "boot/login/LoginSignIn.h"

#include "boot/loading/TitleLayer.h"
#include "boot/login/ZiVuriLoadData.h"
#include "data/ResManagerMessage.h"
#include "engine/objects/ComponentClass.h"
#include "framework/Logging.h"
#include "framework/device/DeviceHelpers.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/sdk/LPPlugController.h"
#include "framework/sdk/LumoraPlusSettings.h"
#include "framework/settings/PlayerPrefManager.h"
#include "framework/values/Callback.h"
#include "net/Tuning.h"
#include "state/UserData.h"
#include "state/account/AccountStore.h"
#include "state/account/OptionData.h"
#include "state/account/SystemLanguage.h"
#include "util/ServerStatus.h"
#include "util/account/LocalPush.h"
#include "util/account/MemberInfo.h"

using ResManagerMessage::GetMsg;
using LoginOffer = ZiVuriLoadData::Offer;

COMPONENT(LoginSignIn, Component)
FIELDS(m_AppleIDButton)
HANDLERS(LoginFacebook, LoginGamePlay, LoginAppleID, OnButtonGuestLogin, OnButtonLogout);

static bool HasAppleSignIn() {
    // Version 12 gives false, 13 gives true. The same test hides the button and guards
    // LoginAppleID.
    return UtilFunction::GetiOSVersion() > 12;
}

void LoginSignIn::OnCreate() {
    // The login screen sits on the same object; the methods below use it without a null check, so
    // this component cannot work alone.
    m_screen = GetObject().Get<ZiVuriLoadData>();
    UtilFunction::SetUI_ActiveSelf(m_AppleIDButton, HasAppleSignIn());
}

// Providers

void LoginSignIn::LoginByStoredType(const std::string& mark) {
    m_screen->ShowStep(mark);
    // Each listed type returns from within the switch, so the lines after it are reached just by a
    // stored number that is none of these.
    switch (StoredLoginType()) {
        case LoginType::NONE:
        case LoginType::CHOOSE_AGAIN:
            return m_screen->Show(LoginOffer::MAIN_PANEL);
        case LoginType::GUEST:
            return LoginGuest();
        case LoginType::FACEBOOK:
            return LoginFacebook();
        case LoginType::GAME_CENTER:
        // Both game service types share one sign-in, which stores GOOGLE_PLAY on success.
        case LoginType::GOOGLE_PLAY:
            return LoginGamePlay();
        case LoginType::APPLE:
            return LoginAppleID();
    }
    // The number joins the mark for the support: with "-206" and a stored 99 the line ends in
    // "-206_99".
    m_screen->ShowStep(Format("{0}_{1}", mark, PlayerPrefManager::Setting_LoginType.Get()));
    m_screen->Show(LoginOffer::MAIN_PANEL);
}

void LoginSignIn::SignedIn(LoginType type) {
    // Stored before the request, because LoginVaskBySNS looks up the provider by this type once
    // the reply is in.
    PlayerPrefManager::Setting_LoginType = static_cast<int>(type);
    m_screen->RequestPreLogin();
}

// Brings the provider buttons back after a sign-in that gave no user, with one and the same toast
// for refusal and cancelling; the mark tells them apart.
void LoginSignIn::Cancelled(const char* mark) {
    m_screen->ShowStep(mark);
    m_screen->Show(LoginOffer::PROVIDERS);
    TellOnTitle(GetMsg("System_LoginSelect_canceled"));
}

void LoginSignIn::LoginFacebook() {
    m_screen->ShowStep("-211");
    // A user who is still signed in at the provider skips its dialog.
    if (!SignIns::Now().facebookUser.empty()) return SignedIn(LoginType::FACEBOOK);
    SignIns::Now().SignIn(LoginType::FACEBOOK, Safe([this](SignIns::Answer answer) {
                              if (answer == SignIns::SUCCESS) return SignedIn(LoginType::FACEBOOK);
                              // The last mark covers every answer that is neither success, failure
                              // nor cancelling.
                              const char* mark = answer == SignIns::FAILURE     ? "-213"
                                                 : answer == SignIns::CANCELLED ? "-214"
                                                                                : "-216";
                              LPUtils::Log(Format("Facebook has signed nobody in: {0}", mark));
                              Cancelled(mark);
                          }));
}

void LoginSignIn::LoginGamePlay() {
    constexpr float LONGEST_WAIT = 20;
    if (!SignIns::Now().gameServiceUser.empty()) return SignedIn(LoginType::GOOGLE_PLAY);
    m_screen->ShowStep("-222");
    // The timer is started before SignIn, so that CancelCall finds it even if the answer comes at
    // once. When it fires, it brings the buttons back but does not withdraw the request; a later
    // answer is still handled.
    CallLater("SocialLogin", LONGEST_WAIT, [this] {
        m_screen->ShowStep("-229");
        UtilFunction::LogWarning("*** Error Timeout, name=ZiVuriLoadData, SocialLogin()");
        m_screen->Show(LoginOffer::PROVIDERS);
    });
    // Also set before SignIn: done afterwards, it would hide what an immediate answer has just
    // shown.
    m_screen->Show(LoginOffer::NOTHING);
    SignIns::Now().SignIn(LoginType::GOOGLE_PLAY, Safe([this](SignIns::Answer answer) {
                              CancelCall("SocialLogin");
                              answer == SignIns::SUCCESS ? SignedIn(LoginType::GOOGLE_PLAY)
                                                         : Cancelled("-225");
                          }));
}

void LoginSignIn::LoginAppleID() {
    // Needed although the button is hidden, since LoginByStoredType can lead here from a stored
    // type.
    if (!HasAppleSignIn()) return m_screen->Show(LoginOffer::PROVIDERS);
    SignIns::Now().SignIn(LoginType::APPLE, Safe([this](SignIns::Answer answer) {
                              if (answer == SignIns::SUCCESS) return SignedIn(LoginType::APPLE);
                              // A failed or cancelled sign-in drops the stored Apple ID and
                              // returns to the buttons without a toast.
                              PlayerPrefManager::Setting_AppleID = "";
                              m_screen->Show(LoginOffer::PROVIDERS);
                          }));
}

void LoginSignIn::OnButtonGuestLogin() {
    // The guest login waits behind a popup that explains it; LoginGuest runs from the popup's
    // callback.
    SSSceneManager::PopUp("ZiVuriPopup_SystemDesc",
                          List{GetMsg("System_Guest_Title"), GetMsg("System_Guest_Text"),
                               CallbackOf<>(Safe([this] { LoginGuest(); }))});
}

void LoginSignIn::LoginGuest() {
    // There is no provider to ask, so this goes straight on to the pre-login.
    SignedIn(LoginType::GUEST);
}

void LoginSignIn::OnButtonLogout() {
    constexpr float TOAST_SECONDS = 1;
    SnsLogout();
    // The terms are not asked again before the next sign-in, which tells the server of these.
    int push = UserData::sOptionData->PushAll, nightPush = UserData::sOptionData->PushNight;
    // Both consents must be read before this call and written back after it, or they would be lost
    // with the rest of the user's data.
    UserData::ClearUserKey();
    UserData::sOptionData->PushAll = push;
    UserData::sOptionData->PushNight = nightPush;
    m_screen->Show(LoginOffer::NOTHING);
    TellOnTitle(GetMsg("System_Login_Logout"), TOAST_SECONDS);
    // The buttons return as the toast ends, both after TOAST_SECONDS.
    CallLater("UpdateLogout", TOAST_SECONDS, [this] { m_screen->Show(LoginOffer::PROVIDERS); });
}

// The publisher's platform

bool LoginSignIn::LoginVaskBySNS(bool isNewCharacter) {
    constexpr int WELCOME_GUEST = 21974;
    constexpr float TOAST_SECONDS = 1.5f;
    static constexpr struct {
        LoginType type;
        const char *provider, *name;
    } PROVIDERS[] = {{LoginType::GUEST, "GUEST", "System_Login_TarrowGuest"},
                     {LoginType::FACEBOOK, "FB", "System_Login_Facebook"},
                     {LoginType::GAME_CENTER, "GAMECENTER", "System_Login_GameCenter"},
                     {LoginType::GOOGLE_PLAY, "GOOGLE", "System_Login_Google"},
                     {LoginType::APPLE, "APPLE", "System_Login_Apple"}};
    // NONE and CHOOSE_AGAIN are not in the table, so with nobody signed in the search fails, false
    // is returned and nothing has been changed.
    auto way = std::ranges::find_if(PROVIDERS, [](auto& known) { return known.type == StoredLoginType(); });
    if (way == std::end(PROVIDERS)) return false;

    bool isGuest = way->type == LoginType::GUEST;
    // Reset before the new request, so that SetPushAllow cannot act on the membership of an
    // earlier login.
    m_isMember = false;
    UserData::VaskID = "";  // or a new character would be given to the member of an earlier login
    m_screen->ShowStep("-270");
    auto success = [this](const std::string& answer) {
        // The post-login may have succeeded before this answer or may still be to come. In the
        // second case SetPushAllow returns without effect, and OnResponsePostLogin calls it again.
        m_isMember = NetworkManager::ParseVaskMemberInfo(answer);
        SetPushAllow();
    };
    auto failure = [this](const std::string& answer) { OnMemberRefused(answer); };
    // Returns before the platform has answered: the greeting below and the result true mean that
    // the request is under way, not that it was accepted. Guests pass an empty account ID.
    LPPlugController::Instance()->LoginByProviderSNS(way->provider, isGuest ? LPText() : LoginAccountID(), {},
                                                     {}, {Safe(success), Safe(failure)});
    TellOnTitle(isGuest && isNewCharacter ? GetMsg(WELCOME_GUEST)
                                          : GetMsg("System_Login_Complete", {GetMsg(way->name)}),
                TOAST_SECONDS);
    return true;
}

void LoginSignIn::OnMemberRefused(const std::string& answer) {
    m_screen->ShowStep("-272");
    // Comes before the test of the tuning value, as the sign-out is needed whether or not the
    // refusal is logged. It also ends the wait in RequestNewCharacter, which watches the account
    // ID.
    SnsLogout();
    if (Tuning("c_login_vask_log_send_onoff") < 1) return;
    std::string usn = std::to_string(UserData::USN);
    UtilFunction::LogError("*** Error, name=ZiVuriLoadDataUSN:" + usn +
                           ", Vask LoginByProviderSNS Fail:" + answer);
    // A bit test: the report goes out if the Log_LumoraELK bit is set in checkRecordStep, whatever
    // the other bits are.
    if (UtilFunction::checkRecordStep & UtilFunction::Log_LumoraELK)
        LPPlugController::Instance()->SendELK(
            "LoginByProviderSNSError",
            JSON::ToJson(
                {{"app_id", LumoraPlusSettings::Instance().EditionAppId()}, {"USN", usn}, {"msg", answer}}));
}

void LoginSignIn::SetPushAllow() {
    if (!m_isMember || !m_screen->isNetworkLoginSuccess) return;
    const OptionData& options = *UserData::sOptionData;
    // The advertising consent is passed on just while isTermsAgree holds; a PushNight above 0
    // counts as consent for the night.
    if (m_screen->isTermsAgree)
        LPPlugController::Instance()->SetAdvertisePolicy(true, options.PushNight > 0,
                                                         options.Language == SystemLanguage::Korean);
    // This is the free function of the same name, not a call of this method; the qualifier keeps
    // it from recursing.
    UtilFunction::SetPushAllow();
}
