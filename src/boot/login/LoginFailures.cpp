/*
 * Turns a login that cannot go on into a popup that leads out of the game. Each entry point picks
 * a text and hands it to TellAndEnd, which shows it and ties the buttons to quitting or, for an
 * outdated or wrong-region client, to the upgrade page.
 */
#include "boot/login/LoginFailures.h"

#include "data/ResManagerMessage.h"
#include "framework/Application.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/settings/ServerList.h"
#include "framework/time/ServerTime.h"
#include "net/requests/account/Login.h"
#include "ui/popups/OpTypedPopupMsg.h"

using ResManagerMessage::GetMsg;

static void TellAndEnd(const std::string& text, void (*ok)() = UtilFunction::AppQuit) {
    // No popup can be opened without the scene manager, so the game quits at once, even where `ok`
    // would open the upgrade page.
    if (!SSSceneManager::Instance()) return UtilFunction::AppQuit();
    auto onOk = [ok](OpTypedPopupData&) { ok(); };
    auto quit = [](OpTypedPopupData&) { UtilFunction::AppQuit(); };
    // `ok` replaces the first handler alone; the other two quit in every case.
    SSSceneManager::PopUp("OpTypedPopup",
                          New<OpTypedPopupMsg>(OpTypedPopupMsg::OkCancel, text, onOk, quit, quit));
}

static std::string KickText(int tPossibleLoginTime, int nKickUserString) {
    constexpr int SUSPENDED_UNTIL = 21597;
    DateTime until = UtilFunction::GetConvertGmTimeSecondLocalDataTime(tPossibleLoginTime);
    // The reply may name its own text; 0 means none and selects SUSPENDED_UNTIL. Either text
    // receives the end time in local time.
    return GetMsg(nKickUserString != 0 ? nKickUserString : SUSPENDED_UNTIL,
                  {FormatTime("yyyy-MM-dd HH:mm", until)});
}

void LoginFailures::Show(int nErrorCode, const List& details) {
    using namespace NetworkManager::_tagERRORCODE;
    if (nErrorCode == APP_UPDATE)
        return TellAndEnd(GetMsg("System_Update_Game"), UtilFunction::OpenUpgradePage);
    if (nErrorCode == SERVER_REGION) return TellAndEnd(GetMsg(nErrorCode), UtilFunction::OpenUpgradePage);
    // The size is tested before the entries are read. A kick with no details, or with a time of 0,
    // falls back to the plain text of the error code.
    bool isForAWhile = nErrorCode == KICK_USER && details.size() == 2 && details[0].As<int>() > 0;
    TellAndEnd(isForAWhile ? KickText(details[0].As<int>(), details[1].As<int>()) : GetMsg(nErrorCode));
}

void LoginFailures::CallNotify_Kickout() {
    TellAndEnd(GetMsg("System_Lickout_Game"));
}

void LoginFailures::showExitPopup() {
    constexpr int NO_CONNECTION = 20418;
    TellAndEnd(GetMsg(NO_CONNECTION));
}
