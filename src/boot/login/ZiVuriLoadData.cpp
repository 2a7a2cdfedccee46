/*
 * Runs the login screen, from connecting to the server until the lobby opens. The first update
 * after each enabling sets the addresses and starts waitForWebLoading, which gets the terms
 * accepted where needed and hands over to LoginSignIn. From there the steps follow the replies:
 * pre-login, a new character if there is none, the player's touch, post-login and StartGame. Show
 * switches between the offers to the player, while ShowStep and ShowEnteringStep keep the status
 * line and its support mark up to date. Failures that end the login go to LoginFailures.
 */
#include "boot/login/ZiVuriLoadData.h"

#include "boot/ZiVuriManager.h"
#include "boot/loading/TitleLayer.h"
#include "boot/login/LoginFailures.h"
#include "boot/login/LoginSignIn.h"
#include "data/ResManagerMessage.h"
#include "engine/base/Clock.h"
#include "engine/device/Device.h"
#include "engine/objects/ComponentClass.h"
#include "engine/sound/Music.h"
#include "framework/AppState.h"
#include "framework/Application.h"
#include "framework/Logging.h"
#include "framework/Memory.h"
#include "framework/device/Attribution.h"
#include "framework/overlays/UILoading.h"
#include "framework/settings/PlayerPrefManager.h"
#include "framework/settings/Region.h"
#include "framework/settings/ServerList.h"
#include "framework/time/ServerTime.h"
#include "framework/values/Callback.h"
#include "menus/lobby/ZiVuriLobbyMenu.h"
#include "menus/shared/Replies.h"
#include "net/NetworkManager.h"
#include "net/chat/NetworkChatManager.h"
#include "net/pvp/NetworkPVPManager.h"
#include "net/requests/account/Login.h"
#include "net/requests/account/Options.h"
#include "net/wire/PacketProtocol.h"
#include "state/UserData.h"
#include "state/account/AccountStore.h"
#include "state/account/OptionData.h"
#include "ui/canvas/UISettingLogic.h"
#include "ui/popups/Ask.h"
#include "util/ServerStatus.h"
#include "util/event/EventPopups.h"

using enum PacketProtocol::EINTERCLIENT;
using ResManagerMessage::GetMsg;

COMPONENT(ZiVuriLoadData, SSController)
FIELDS(_gameloadingUI, m_MainLoginPanel, m_SubLoginPanel, m_ButtonTouchLogin, _loadingText)
HANDLERS(OnButtonLogin, OnButtonCloseSubLoginPanel, OnButtonTarrowIDLogin, OnButtonTouchLogin,
         OnGameQuitButton, OnTestButton, OnNetworkClickSkip)
NEEDS(_gameloadingUI, m_MainLoginPanel, m_SubLoginPanel, m_ButtonTouchLogin, _loadingText);

/// The client of the chat or of the arena; one from an earlier login stays.
template <class Client>
static void StartLiveClient(const char* name, const std::string& host, int port) {
    // The address is given to a newly made client alone; one that exists keeps the address it has.
    if (!Client::GetInstance()) Object::Make(name)->Add<Client>()->SetAddressInfo(host, port);
}

void ZiVuriLoadData::OnCreate() {
    using namespace PlayerPrefManager;
    SSController::OnCreate();
    // LoginSignIn must sit on the same object, as the steps below call it without a null check.
    m_signIn = GetObject().Get<LoginSignIn>();
    // Yields null when there is no scene manager or it is of another type; then there is no
    // loading picture to remove here.
    if (auto manager = SSSceneManager::Instance().As<ZiVuriManager>()) manager->DestroyGameLoading();
    UISettingLogic::SetSoundVolume(Setting_SoundBGM, Setting_SoundEFX, Setting_SoundVoice);
    if (Setting_Sound > 0) Music::Play("bgm_title");
    // Sent as long as no login has been stored on this device.
    if (Setting_LastLoginUSN == 0) SendAttributionEvent("af_App", "Status", "Open");

    OnReply(this, IC_CheckTestDevice, &ZiVuriLoadData::OnResponseCheckTestDevice);
    // A changed device has its account already, so it goes on with the pre-login just as a
    // finished sign-in does.
    OnSuccess(this, IC_ChangeDevice, &ZiVuriLoadData::RequestPreLogin);
    OnReply(this, IC_PreLogin, &ZiVuriLoadData::OnResponsePreLogin);
    OnReply(this, IC_NewCharacter, &ZiVuriLoadData::OnResponseNewCharacter);
    OnReply(this, IC_PostLogin, &ZiVuriLoadData::OnResponsePostLogin);
}

void ZiVuriLoadData::OnEnable() {
    SSController::OnEnable();
    ShowStep("-200");
    SSSceneManager::AllShieldsOff();
    if (auto bar = ZiVuriLobbyMenu::Instance()) {
        bar->HideMenu();
        bar->HideBanner();
    }
    UILoading::ShowLoading(false);
    _gameloadingUI->ShowHiddenUIobj();
    Show(Offer::NOTHING);
    // Clearing the second flag makes the next OnUpdate start the login again, so each enabling of
    // the screen runs it anew.
    isNetworkLoginSuccess = m_isInitNetworkManager = false;
}

void ZiVuriLoadData::OnUpdate() {
    // The exchange sets the flag before the call, so the login starts in the first update after
    // enabling and not in the following ones.
    if (!std::exchange(m_isInitNetworkManager, true)) InitNetworkManager();
}

// Each offer has one object, and setting all four here keeps exactly one of them visible. NOTHING
// stands for work in progress and shows the loading text.
void ZiVuriLoadData::Show(Offer offer) {
    m_MainLoginPanel->SetActive(offer == Offer::MAIN_PANEL);
    m_SubLoginPanel->SetActive(offer == Offer::PROVIDERS);
    m_ButtonTouchLogin->SetActive(offer == Offer::TOUCH_TO_START);
    _loadingText->SetActive(offer == Offer::NOTHING);
    if (offer == Offer::TOUCH_TO_START) _gameloadingUI->Indicator_StepText("", "");  // nothing goes on
}

void ZiVuriLoadData::ShowStep(std::string_view mark) {
    constexpr int LOGGING_IN = 11;
    _gameloadingUI->Indicator_StepText(StartStepKey(LOGGING_IN), mark);
}

void ZiVuriLoadData::ShowEnteringStep(std::string_view mark) {
    constexpr int ENTERING = 12;
    _gameloadingUI->Indicator_StepText(StartStepKey(ENTERING), mark);
}

// Up to the sign-in

void ZiVuriLoadData::InitNetworkManager() {
    ShowStep("-201");
    // Drops the user of an earlier login before the new one starts.
    UserData::ClearUserKey();
    const stServerUrl& server = UtilFunction::getSelectServerUrl();
    NetworkManager::SetAddressInfo(server._serverIp_Dev, server._serverPort_Dev);
    NetworkManager::SetDirectAddressInfo("", 0);
    StartLiveClient<NetworkChatManager>("NetworkChatManager", server._chatserverIp_Dev,
                                        server._chatserverPort_Dev);
    StartLiveClient<NetworkPVPManager>("NetworkPVPManager", server._pvpserverIp_Dev,
                                       server._pvpserverPort_Dev);
    if (Device::Now().network == Device::Network::NONE) {
        UtilFunction::LogError(
            "*** Error, name=ZiVuriLoadData, checkInternet(), internetReachability=NotReachable");
        // Without a network the sequence stops here: afterLogin is not reached, and the popup is
        // all that remains.
        return LoginFailures::showExitPopup();
    }
    afterLogin(false);
}

// Starts the login over, from the first connection as well as after a change of member, for which
// the flag adds a toast at the end.
void ZiVuriLoadData::afterLogin(bool memberIdChanged) {
    // An earlier waitForWebLoading may still be in one of its waiting loops; left running, it
    // would continue beside the new one.
    StopAllRoutines();
    Show(Offer::NOTHING);
    isNetworkLoginSuccess = false;
    StartRoutine(waitForWebLoading(memberIdChanged));
}

Routine ZiVuriLoadData::waitForWebLoading(bool memberIdChanged) {
    constexpr float TOAST_SECONDS = 5;
    ShowStep("-202");
    // The terms are asked where no usable login type is stored; a returning player passes straight
    // on.
    if (StoredLoginType() == LoginType::NONE || StoredLoginType() == LoginType::CHOOSE_AGAIN) {
        co_await Seconds(0.5f);
        // Reset before the popup opens, or a consent from an earlier pass would end the loop below
        // at once.
        isTermsAgree = false;
        auto agreed = [this](bool push, bool nightPush) { OnButtonTermsAgree(push, nightPush); };
        SSSceneManager::PopUp("ZiVuriPopup_EULA", CallbackOf<bool, bool>(Safe(agreed)));
        while (!isTermsAgree) co_await Seconds(0.1f);
    }
    // A status of 1 or more makes the client ask whether this is a test device, and the sign-in
    // then continues from OnResponseCheckTestDevice.
    if (UtilFunction::retServerStatus < 1) {
        m_signIn->LoginByStoredType("-206");
    } else {
        ShowStep("-205");
        NetworkManager::SendPacket_CheckTestDevice();
    }
    // After a change of member the routine stays alive until the post-login has succeeded.
    // StartGame waits at least half a second before it leaves the title, while this loop looks
    // every 0.1 seconds, so the toast still finds the title there.
    if (!memberIdChanged) co_return;
    while (!isNetworkLoginSuccess) co_await Seconds(0.1f);
    TellOnTitle(GetMsg("System_PlayData_Relogin_pop-up"), TOAST_SECONDS);
}

void ZiVuriLoadData::OnButtonTermsAgree(bool push, bool nightPush) {
    constexpr int AGREED = 20763, AGREED_DAY_AND_NIGHT = 25083, AGREED_BY_DAY = 25084;
    UserData::sOptionData->PushAll = push;
    UserData::sOptionData->PushNight = nightPush;
    // Releases the loop in waitForWebLoading; the consents are stored before it, so they are in
    // place when the login goes on.
    isTermsAgree = true;
    bool namesConsent = UtilFunction::Region_Server() == "kr" && (push || nightPush);
    // In "kr", consent to both kinds gives AGREED_DAY_AND_NIGHT and consent by day alone
    // AGREED_BY_DAY. With no consent, or in another region, it is AGREED. Each text is given the
    // date.
    int text = !namesConsent ? AGREED : nightPush ? AGREED_DAY_AND_NIGHT : AGREED_BY_DAY;
    TellOnTitle(
        GetMsg(text, {FormatTime("yyyy.M.d", DateTime::FromSeconds(UtilFunction::GetNowTimeSecond()))}));
}

void ZiVuriLoadData::OnResponseCheckTestDevice(int nResult) {
    if (nResult == 0) {
        // Remembered as 0, so that a later pass through waitForWebLoading signs in directly
        // instead of asking again.
        UtilFunction::retServerStatus = 0;
        return m_signIn->LoginByStoredType("-208");
    }
    ShowStep("-209");
    SSSceneManager::CheckSceneClose("OpTypedPopup");
    UtilFunction::AppQuit();
}

void ZiVuriLoadData::OnButtonTarrowIDLogin() {
    SSSceneManager::PopUp("ZiVuriPopup_ChangeDevice");
}

// The three requests

void ZiVuriLoadData::RequestPreLogin() {
    ShowStep("-260");
    // When the request reports false, no reply is to be waited for, so the main panel comes back.
    Show(NetworkManager::RequestPreLogin(isTermsAgree) ? Offer::NOTHING : Offer::MAIN_PANEL);
}

void ZiVuriLoadData::OnResponsePreLogin(int nResult, const List& details) {
    constexpr float TOAST_SECONDS = 1.5f;
    if (nResult != 0) {
        ShowStep("-262");
        return LoginFailures::Show(nResult, details);
    }
    // The pre-login leaves USN below 1 for an account that has no character yet.
    bool isNewCharacter = UserData::USN < 1;
    // Must come before RequestNewCharacter: it empties VaskID and sends the request whose answer
    // that routine waits for.
    if (!m_signIn->LoginVaskBySNS(isNewCharacter)) return;
    if (isNewCharacter) {
        StartRoutine(RequestNewCharacter());
    } else {
        ShowStep("");
        // The delay equals the 1.5 seconds of the greeting from LoginVaskBySNS, so the touch is
        // offered as the toast goes.
        CallLater("UpdatePreLogin", TOAST_SECONDS, [this] { Show(Offer::TOUCH_TO_START); });
    }
}

Routine ZiVuriLoadData::RequestNewCharacter() {
    // A reference on purpose: VaskID is filled in while the loop below waits, and a copy would
    // stay empty. The loop ends when the member is known, or when the sign-out in OnMemberRefused
    // has emptied the account ID.
    const std::string& member = UserData::VaskID;
    ShowStep("-280");
    while (member.empty() && !LoginAccountID().empty()) co_await NextFrame();
    if (member.empty()) {  // the publisher has refused, and everybody is signed out
        Show(Offer::MAIN_PANEL);
        co_return;
    }
    ShowStep("-281");
    NetworkManager::RequestNewCharacter();
}

void ZiVuriLoadData::OnResponseNewCharacter(int nResult) {
    ShowStep(nResult == 0 ? "-289" : "-285");
    if (nResult != 0) return Tell(GetMsg(nResult));
    Show(Offer::TOUCH_TO_START);
}

void ZiVuriLoadData::OnButtonTouchLogin() {
    // The result tells whether the request went out. If not, the player returns to the main panel,
    // since no reply will move the screen on.
    bool isSent = NetworkManager::RequestPostLogin();
    ShowEnteringStep(isSent ? "-301" : "-306");
    Show(isSent ? Offer::NOTHING : Offer::MAIN_PANEL);
}

void ZiVuriLoadData::OnResponsePostLogin(int nResult, const List& details) {
    if (nResult == 0) {
        // Must be set before SetPushAllow, which returns early without it. It also ends the wait
        // for the toast in waitForWebLoading.
        isNetworkLoginSuccess = true;
        m_signIn->SetPushAllow();
        // A good reply must carry two details, the daily reset time and the mark of a first login;
        // they are read without a check of the size.
        StartRoutine(StartGame(details[0].As<int>(), details[1].As<bool>()));
        return;
    }
    ShowEnteringStep("-390");
    // A blocked guest may touch again after the message; every other error ends the login. The
    // empty list means that a kick at this stage shows the plain text of its code, without an end
    // time.
    if (nResult != NetworkManager::_tagERRORCODE::GUEST_LOGIN_BLOCK) return LoginFailures::Show(nResult, {});
    Show(Offer::TOUCH_TO_START);
    Tell(GetMsg(nResult));
}

Routine ZiVuriLoadData::StartGame(int nDailyGMTInit, bool isFirstLogin) {
    static constexpr char HOME[] = "ZiVuriScreen02";
    ShowEnteringStep("-321");
    // A menu from an earlier game is used again. The wait below matters because the callback of
    // Screen calls GetMenu without a null check.
    if (!SSSceneManager::GetMenu()) SSSceneManager::LoadMenu("ZiVuriLobbyMenu");
    while (!SSSceneManager::GetMenu()) co_await EndOfFrame();
    if (isFirstLogin) SendAttributionEvent("af_TrackScene", "Entry", HOME);
    _loadingText->SetActive(false);
    _gameloadingUI->HideFoot();
    _gameloadingUI->SetAniValue("TitleFadeout", true);
    // Gives the fade-out started above its time before the home screen replaces the title.
    co_await Seconds(0.5f);
    NetworkManager::SetEventPopup(nDailyGMTInit);
    // With the top bar, which would lie over the title before, or alone in the dark.
    SSSceneManager::Screen(HOME, {}, [](SSController&) { SSSceneManager::GetMenu()->Send("StartMenu"); });
    // Scheduled on the scene manager, which outlives this screen; a call held by this component
    // would go with it.
    SSSceneManager::Instance()->CallLater("ForgetTitle", 1,
                                          UtilFunction::ClearMemory);  // when this one is gone
}

// Leaving

void ZiVuriLoadData::OnKeyBack() {
    // The back key works from the top down: it is ignored while the scenes are busy, then goes to
    // an open popup, then closes the provider panel, and with nothing else open asks about leaving
    // the game.
    if (CheckSceneWaitKey()) return;
    if (SSSceneManager::GetPopUpCount() > 0) return SSController::OnKeyBack();
    m_SubLoginPanel->ActiveSelf() ? OnButtonCloseSubLoginPanel() : OnGameQuitButton();
}

void ZiVuriLoadData::OnGameQuitButton() {
    // AppQuit is handed over as the action of the question and does not run here.
    Ask(this, GetMsg("System_Exit_Game"), UtilFunction::AppQuit);
}

void ZiVuriLoadData::OnTestButton() {
    UtilFunction::GameReStart(true);
}
