#include "boot/diagnostics/ReportText.h"

#include <filesystem>

#include "boot/Content.h"
#include "boot/patch/BundleKeeper.h"
#include "engine/base/Clock.h"
#include "engine/base/TimeSpans.h"
#include "engine/device/Device.h"
#include "engine/screen/Screens.h"
#include "framework/AppState.h"
#include "framework/Application.h"
#include "framework/Logging.h"
#include "framework/Memory.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/settings/PlayerPrefManager.h"
#include "framework/settings/Region.h"
#include "framework/settings/ServerList.h"
#include "framework/time/NetworkTime.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/stage/PreLocalStatus.h"

static std::string CurrentSceneText() {
    return SSSceneManager::Instance() ? ", CurrentScene=" + SSSceneManager::GetCurrentSceneName() : "";
}

static std::string ClockText(int64_t seconds) {
    return FormatTime("yyyy-MM-dd HH:mm:ss", DateTime::FromSeconds(seconds));
}

ReportText ReportText::Of(const std::string& strLogName, const std::string& iniPath,
                          const std::string& checkName) {
    using namespace UtilFunction;
    using namespace PlayerPrefManager;
    using namespace UserVersion_kr;
    constexpr const char* REACHABILITY[] = {"NotReachable", "ReachableViaCarrierDataNetwork",
                                            "ReachableViaLocalAreaNetwork"};
    const Device::Facts& device = Device::Now();
    int64_t gmt = Clock::DeviceTime() / 1000, ahead = Clock::LocalOffset(gmt),
            difference = Clock::ServerDifference();
    std::string offset = Format("{0}{1:00}:{2:00}", ahead < 0 ? "-" : "+", std::abs(ahead) / AN_HOUR,
                                std::abs(ahead) / 60 % 60);
    std::string zone = "UTC" + offset;
    std::string now = FormatTime("yyyy-MM-ddTHH:mm:ss", DateTime::FromSeconds(gmt + ahead)) + offset;
    std::error_code unknown;
    auto free = static_cast<int64_t>(std::filesystem::space(Content::Folder(), unknown).available);

    ReportText text;
    text.subject = Format("[{0}] {1}, {2}_v{3}_{4}_b{5}, ", strLogName, checkName, productName, bundleVersion,
                          bundleMarketCode, strBuildCount()) +
                   Format("{0}, {1}, {2}, {3}, {4}, ({5}), {6}", Region_CountryCode(), device.language,
                          PLATFORM_NAME, device.system, zone, difference, now);
    for (const std::string& line : {
             text.subject,
             Format("{0}, {1}, {2}, ({3},{4}), {5}", PLATFORM_NAME, bundleVersion, buildDate,
                    Screens::Size().x, Screens::Size().y, Device::Name(device.screenOrientation)),
             Format("Memory = {0}, spaceOccupied = {1}, spaceFree = {2}", GetMemorySize(UsedMemory(), false),
                    GetMemorySize(BundleKeeper::Instance()->Store().Size(), false),
                    GetMemorySize(free, false)),
             Format("Name={0}, USN={1}, CSN={2}, Setting_DownloadStartCount={3}",
                    Setting_BeforeLoginName.Get(), Setting_LastLoginUSN.Get(), Setting_BeforeLoginCSN.Get(),
                    Setting_DownloadStartCount.Get()),
             Format("DeviceID={0}, Type=Handheld, Name={1}, Model={1}, internetReachability={2}, "
                    "nPauseCount={3}",
                    device.id, device.model, REACHABILITY[static_cast<int>(device.network)], nPauseCount()),
             "OpenScene=" + DebugOpenSceneName() + CurrentSceneText(),
             Format("CurrentTime={0}, CurrentTimeZone={1}, GetUtcOffset={2}, UtcNow={3}, NetworkTime={4}",
                    now, zone, offset, ClockText(gmt), ClockText(GetNetworkTime().Seconds())),
             Format("GetNowGmTime={0}, nDiffGameServerTime={1}, currentUniversal={2}, ServerUtcTime={0}",
                    ClockText(gmt + difference), difference, ClockText(gmt)),
             iniPath,
             Format("logtime={0}", LogTime()),
         })
        if (!line.empty()) text.body += line + "\r\n";
    return text;
}

std::string ReportText::WhoPlays() {
    const CharacterData& player = *UserData::sCharacterData;
    return Format("Name={0}, USN={1}, CSN={2}", player.Name, player.USN, player.CSN);
}

std::string ReportText::WhereItStands() {
    const std::string& open = UtilFunction::DebugOpenSceneName();
    int stage = PreLocalStatus::g_SelectStageInfo->nStageIndex;
    return CurrentSceneText() + ", OpenScene=" + open + "\n" +
           (open == "ZiVuriPlay02" ? Format(", nStageIndex={0}", stage) : "") + "\n";
}
