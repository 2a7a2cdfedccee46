/*
 * Fetches the status file, applies it and decides from the server status and the build whether the
 * start may go on. Check runs as a routine: a failed request or an unreadable file goes to
 * `error`, closed servers or a notice go to a popup, and an allowed build goes to `finished`. The
 * status lives in the global `retServerStatus`, which is read after the file was applied and may
 * be changed again by the outcome.
 */
#include "boot/patch/ZiVuriServer_Info.h"

#include "boot/diagnostics/ErrorReports.h"
#include "boot/intro/IntroNotice.h"
#include "boot/intro/ZiVuriIntro.h"
#include "boot/patch/BundleKeeper.h"
#include "boot/patch/GameServerDataStatus.h"
#include "engine/base/Clock.h"
#include "engine/base/RecordJson.h"
#include "engine/objects/ComponentClass.h"
#include "framework/DownloadLog.h"
#include "framework/Logging.h"
#include "framework/settings/GameConfig.h"
#include "framework/settings/PlayerPrefManager.h"
#include "framework/settings/Region.h"
#include "util/ServerStatus.h"

COMPONENT(ZiVuriServer_Info, Component);

namespace {

constexpr char STATUS_FILE[] = "gameserver_android.txt";

void ShowCheckStep(const char* mark) {
    constexpr int CHECKING_SERVERS = 5;
    ZiVuriIntro::Indicator_StepText(CHECKING_SERVERS, mark);
}

/// Empty when the answer is no status file, which is logged and told to `error`.
Ptr<GameServerDataStatus> ReadStatus(const WebRequest& request, const ZiVuriServer_Info::Failed& error) {
    constexpr size_t QUOTED = 500;  // letters of it
    const std::string& body = request.Body();
    auto status = New<GameServerDataStatus>();
    // The quoted field name tells a damaged status file from a body that is something else
    // altogether. The first is logged as an error, the second as a warning, each with its own step
    // mark.
    bool looksRight = body.find("\"minVersion\"") != body.npos;
    if (looksRight && FromJson(*status, body)) return status;
    ShowCheckStep(looksRight ? "-4" : "-5");
    std::string text =
        Format("*** Error ZiVuriServer_Info::CheckGameServer() {0}{1}\n wr.url={2}",
               looksRight ? "#2 Exception=no JSON object, result=" : "#3 Unable to parse version JSON: ",
               body.substr(0, QUOTED), request.Url());
    looksRight ? UtilFunction::LogError(text) : UtilFunction::LogWarning(text);
    error(text);
    return {};
}

/// Downloads are counted for each version of the content.
void NoteAssetVersion() {
    using namespace PlayerPrefManager;
    std::string version = BundleKeeper::Instance()->BundlesBaseUrlVersions();
    // An unchanged version keeps its counts. A new one starts at 0, which StartDownloadBundle
    // takes into account when it decides on the opening.
    if (Setting_BundlesBase == version) return;
    Setting_BundlesBase = version;
    Setting_DownloadStartCount = 0;
    Setting_DownloadFinishCount = 0;
}

}  // namespace

std::optional<DateTime> ZiVuriServer_Info::ReadWindowTime(const std::string& text) {
    auto local = [](int64_t gmt) { return DateTime::FromSeconds(gmt + Clock::LocalOffset(gmt)); };
    if (text.empty()) return local(Clock::DeviceTime() / 1000);
    // The search begins at the first colon, so that the hyphens of the date are not taken for a
    // zone's sign. Without a colon no zone is found.
    size_t zone = text.find_first_of("Z+-", text.find(':'));
    auto time = ParseTime(text.substr(0, zone));
    // A time without a zone is returned as written, and an unreadable one as empty.
    if (!time || zone == text.npos) return time;
    int hours = 0, minutes = 0;
    std::string offset = text.substr(zone + 1);
    std::erase(offset, ':');
    // "+09:00" has become "0900" and gives 9 and 0; "+09" gives the same, as one number is enough.
    // "Z" skips the reading and keeps both at 0.
    if (text[zone] != 'Z' && std::sscanf(offset.c_str(), "%2d%2d", &hours, &minutes) < 1) return {};
    // 04:00 at +09:00 loses 540 minutes and becomes 19:00 GMT of the day before, to which `local`
    // adds the device's offset. A zone with a minus is added instead.
    return local(time->Seconds() - (text[zone] == '-' ? -60 : 60) * (hours * 60 + minutes));
}

void ZiVuriServer_Info::CheckGameServer(Finished finished, Failed error) {
    StartRoutine(Check(std::move(finished), std::move(error)));
}

// Takes both callbacks by value, since the routine goes on after CheckGameServer has returned.
Routine ZiVuriServer_Info::Check(Finished finished, Failed error) {
    using namespace UtilFunction;
    ShowCheckStep("-2");
    float start = LogTime();
    Ptr<WebRequest> request =
        WebRequest::Get(BundleKeeper::Instance()->BundlesBaseUrlWeb() + "/" + STATUS_FILE);
    BundleKeeper::Instance()->AskPastCaches(*request);
    request->SetTimeout(BundleKeeper::LONGEST_FOR_A_LIST);
    request->Send();
    while (!request->IsDone()) co_await NextFrame();
    if (!request->Error().empty()) {
        Vask_SendDownloadLog(VaskDownloadType::Fail, STATUS_FILE, 0, LogTime() - start);
        error(request->Error() + "\n wr.url=" + request->Url());
        co_return;
    }
    // Has to precede Apply, because the status is read back from this global afterwards.
    retServerStatus = static_cast<int8_t>(GetGameConfig().DebugServerStatus);
    Vask_SendDownloadLog(VaskDownloadType::Donload, STATUS_FILE, static_cast<int>(request->Received()),
                         LogTime() - start);
    Ptr<GameServerDataStatus> file = ReadStatus(*request, error);
    // ReadStatus has already called `error`; calling it here would report the failure twice.
    if (!file) co_return;
    NoteAssetVersion();
    file->Apply();
    ErrorReports::SendLeftOvers();
    ShowCheckStep("-7");

    IntroNotice& notice = *ZiVuriIntro::Instance()->notice;
    int8_t status = retServerStatus;
    // Only an open server is overruled by a build that is too new; a maintenance keeps its own
    // message. The global stays as it is.
    if (status == ServerState::OPEN && file->IsBuildTooNew()) status = ServerState::BUILD_TOO_NEW;
    if (status != ServerState::OPEN) {
        ShowCheckStep("-8");
        auto from = ReadWindowTime(file->checktimeFrom), to = ReadWindowTime(file->checktimeTo);
        // Empty times are read as now and pass; a negative status or an unreadable time is an
        // error.
        if (status < 0 || !from || !to) {
            error(Format("serverStatus={0}, checktimeFrom={1}, checktimeTo={2}", int{status},
                         file->checktimeFrom, file->checktimeTo));
            co_return;
        }
        bool isTold = notice.OpenPopup_CheckServer(status, *from, *to, finished, *file);
        if (!isTold) retServerStatus = ServerState::OPEN;
        // A maintenance that is only announced does not let an outdated build in.
        if (isTold && (retServerStatus != ServerState::OPEN || file->IsBuildAllowed())) co_return;
    }
    ShowCheckStep("-9");
    if (file->IsBuildAllowed()) {
        finished(ServerState::OPEN);
        co_return;
    }
    LogWarning(Format("*** Warning ZiVuriServer_Info, minVersion={0}, buildCount={1}", file->minVersion,
                      UserVersion_kr::buildCount));
    // Neither callback is called on this path; the upgrade popup is where the start ends.
    retServerStatus = ServerState::MUST_UPGRADE;
    notice.OpenPopup_Upgrade(file->checkVersion);
}
