/*
 * Drives the content update as a chain of callbacks: the server check leads to StartVersion, the
 * version file to CheckDownloadBundle, and the player's answer, if one is needed, to
 * StartDownloadBundle. Loader routines then share one list of bundles, and the one that loads the
 * last of them calls Complete. OnUpdate publishes IsDownloadFinish only when that is done and the
 * opening no longer plays. After a failure `_isDownloadFinish` stays false, so the start remains
 * where it is.
 */
#include "boot/patch/ZiVuriResAssetBundles.h"

#include "boot/intro/IntroMusic.h"
#include "boot/intro/IntroNotice.h"
#include "boot/intro/ZiVuriIntro.h"
#include "boot/patch/BundleKeeper.h"
#include "boot/patch/PatchGauges.h"
#include "boot/patch/ZP_Opening_Animation.h"
#include "boot/patch/ZiVuriServer_Info.h"
#include "engine/objects/ComponentClass.h"
#include "framework/DownloadLog.h"
#include "framework/Logging.h"
#include "framework/device/Attribution.h"
#include "framework/settings/GameConfig.h"
#include "framework/settings/PlayerPrefManager.h"
#include "framework/settings/Region.h"
#include "util/ServerStatus.h"

COMPONENT(ZiVuriResAssetBundles, Component)
FIELDS(bundleList, ziVuriServerInfo, LoadingIndicator, m_Opening)
NEEDS(ziVuriServerInfo, LoadingIndicator, m_Opening);

namespace {

// Number 5 is left to the server check, which shows it from ZiVuriServer_Info; OPENING_BUNDLES
// comes out as 7.
enum PatchStep { ASKING_SERVERS = 4, CHECKING_CONTENT = 6, OPENING_BUNDLES };
constexpr char VOICE_PACK_KEY[] = "Setting_VoicePack_0";

IntroNotice& NoticeOfIntro() {
    return *ZiVuriIntro::Instance()->notice;
}

/// Advertising is measured up to the device's first login.
void TellOfNewcomer(const char* event, const char* status) {
    if (PlayerPrefManager::Setting_LastLoginUSN == 0) SendAttributionEvent(event, "Status", status);
}

}  // namespace

void ZiVuriResAssetBundles::OnStart() {
    ZiVuriIntro::Indicator_StepText(ASKING_SERVERS, "-1");
    BundleKeeper& keeper = *BundleKeeper::Instance();
    // Has to come before CheckGameServer, which asks the keeper for the base address and for the
    // version.
    keeper._bundlesBaseUrlWeb = keeper._assetVersion = keeper.BundlesBasePathType = "";  // the last start's
    auto error = [](const std::string& text) {
        UtilFunction::LogWarning("*** Error ZiVuriResAssetBundles::CheckGameServer(), error=" + text);
        // The popup gets a fixed word; the full error text goes to the log only.
        NoticeOfIntro().OpenPopup_Upgrade("CheckServer");
    };
    ziVuriServerInfo->CheckGameServer(Safe([this](int8_t retCode) { StartVersion(retCode); }), error);
}

void ZiVuriResAssetBundles::StartVersion(int8_t retCode) {
    using namespace UtilFunction;
    retServerStatus = retCode;
    if (checkScopewell()) SetConsoleLog(true);
    ZiVuriIntro::Indicator_StepText(CHECKING_CONTENT, "-1");
    BundleKeeper& keeper = *BundleKeeper::Instance();
    // Without web downloads `m_choice` is still empty and `m_records` unset, so
    // StartDownloadBundle finishes at once and OnUpdate leaves the stored voice pack alone.
    if (keeper.StatusResBundleType() != BundleKeeper::_tagResBundleType::WebDown)
        return StartDownloadBundle();
    std::string version = keeper.BundlesBaseUrlVersions();
    // A mismatch is only logged; the version file is fetched all the same.
    if (!version.starts_with(UserVersion_kr::bundleVersion))
        LogWarning(Format(
            "*** Warning, BundleKeeper::StartVersion() #1, BundlesBaseUrlVersions={0}, bundleVersion={1}",
            version, UserVersion_kr::bundleVersion));
    auto finished = [this](const std::string& text) {
        resultVersion = text;
        CheckDownloadBundle();
    };
    auto error = [version](const std::string& text) {
        LogError(
            Format("*** Error ZiVuriResAssetBundles::StartVersion(), Ver={0}, can't download versions., "
                   "Error -> {1}",
                   version, text));
        // Texts that begin with "Download" reach the popup as they are, and others are replaced by
        // the file's name.
        NoticeOfIntro().OpenPopup_Upgrade(text.starts_with("Download") ? text : "Versions.txt");
    };
    keeper.DownloadVersions(Safe(finished), Safe(error));
}

void ZiVuriResAssetBundles::CheckDownloadBundle() {
    BundleKeeper& keeper = *BundleKeeper::Instance();
    _Setting_VoicePack = UserPrefs::PreGetString(VOICE_PACK_KEY);
    // Retired bundles leave the store before the choice below looks into it.
    for (const std::string& retired : m_records.emplace().ForgetRetired()) keeper.Store().Remove(retired);
    m_choice = BundleChoice(
        bundleList, keeper.BundleVersionData, _Setting_VoicePack, [&](const BundleVersion& bundle) {
            // A stored bundle counts as at hand only with both its record and its file; a file
            // without a record is not enough.
            return keeper.IsShipped(bundle) || (m_records->Knows(bundle) && keeper.Store().Has(bundle));
        });
    int64_t newDownloadTotal = NewBytes(m_choice.listDownloadBundle);
    // Nothing to download and no voice pack to ask about, so no popup. The list may still hold
    // bundles that are at hand and only have to be opened.
    if (newDownloadTotal == 0 && m_choice.listDownloadVoice.empty()) return StartDownloadBundle();

    ZiVuriIntro::Indicator_StepText(CHECKING_CONTENT, "-4");
    auto answer = [this](const std::string& strVoicePack) {
        // The answer matters only if packs were offered. It is kept in memory here and reaches the
        // preferences in OnUpdate, so a start that fails before then leaves the old setting.
        if (!m_choice.listDownloadVoice.empty()) m_choice.AddVoicePack(_Setting_VoicePack = strVoicePack);
        StartDownloadBundle();
    };
    NoticeOfIntro().OpenPopup_BundlesNotice(newDownloadTotal, m_choice.listDownloadVoice, _Setting_VoicePack,
                                            Safe(answer));
}

void ZiVuriResAssetBundles::StartDownloadBundle() {
    using namespace PlayerPrefManager;
    auto& bundles = m_choice.listDownloadBundle;
    auto newDownloadCount = static_cast<int>(std::ranges::count(bundles, true, &CheckBundle::isUpdateData));
    ZiVuriIntro::Indicator_StepText(CHECKING_CONTENT, bundles.empty() ? "-8" : "-9");
    // Has to be tested before the start count is raised below. A completed download also rules the
    // opening out later, because Complete stores the version file's text.
    if (Setting_BundlesBeforeVersions.Get().empty() && Setting_DownloadStartCount < 1)
        m_Opening->Play(m_choice.isDownloadVoicePack);
    else if (newDownloadCount > 0)
        ZiVuriIntro::Instance()->music->SoundMusicPlay(IntroMusic::MAIN_THEME);

    if (bundles.empty()) {
        // Raises 0 to 1 and leaves higher counts alone, so that a start without bundles also
        // counts as one.
        Setting_DownloadStartCount = std::max(Setting_DownloadStartCount.Get(), 1);
        m_Opening->AllowSkipping();
        _isDownloadFinish = true;
        return;
    }
    Setting_DownloadStartCount = Setting_DownloadStartCount + 1;
    TellOfNewcomer("af_ResourceDownload_Start", "Start");
    UtilFunction::Vask_SendDownloadLog_Start(newDownloadCount, NewBytes(bundles));
    // The gauges copy the list, so this comes after the voice pack was added and before a loader
    // calls Follow with a place in it.
    LoadingIndicator->Begin(bundles);
    // Downloads go one after the other, so that the gauge is right.
    int loaders = newDownloadCount > 0 ? 1 : std::max<int>(UtilFunction::checkMultiLoading, 1);
    // With nothing new, a setting of 4 and 3 bundles gives 3 loaders; a setting of 0 still gives
    // one.
    for (int i = 0; i < loaders && i < std::ssize(bundles); ++i) StartRoutine(LoadBundles());
}

/// One loader: takes what no other has taken. A bundle that fails stays `Loading`.
Routine ZiVuriResAssetBundles::LoadBundles() {
    auto& bundles = m_choice.listDownloadBundle;
    std::function failed = [this](const std::string& error) { Fail(error); };
    // After one loader's failure the others finish the bundle in hand but take no further one.
    for (size_t place = 0; place < bundles.size() && !m_hasFailed; ++place) {
        CheckBundle& bundle = bundles[place];
        if (bundle.loadState != CheckBundle::Waiting) continue;
        // Set before the routine first waits, so that another loader, which walks the same list,
        // passes this bundle by.
        bundle.loadState = CheckBundle::Loading;
        ZiVuriIntro::Indicator_StepText(OPENING_BUNDLES, Format("-{0:000}", static_cast<int>(place)));
        // The callbacks refer to this routine's locals and to an element of the list. That holds
        // because the routine waits for the download within the same pass of the loop, and it
        // requires that the list is not resized meanwhile.
        std::function loaded = [&] {
            bundle.loadState = CheckBundle::Loaded;
            // Noted only once loaded, so a download that breaks off has no new record to vouch for
            // it at the next start.
            m_records->Note(bundle);
            // With several loaders the last bundle in the list need not finish last, so all are
            // counted. A failed one stays `Loading` and keeps the count short, which rules out
            // Complete.
            if (std::ranges::count(bundles, CheckBundle::Loaded, &CheckBundle::loadState) ==
                std::ssize(bundles))
                Complete();
        };
        std::function started = [&](Ptr<DownloadProgress> progress) {
            LoadingIndicator->Follow(place, progress);
        };
        Routine loading = BundleKeeper::Instance()->DownloadBundleTry(bundle, loaded, failed, started);
        co_await std::move(loading);
    }
}

void ZiVuriResAssetBundles::Complete() {
    using namespace PlayerPrefManager;
    LoadingIndicator->End();
    m_Opening->AllowSkipping();
    TellOfNewcomer("af_ResourceDownload_Finish", "Finish");
    UtilFunction::Vask_SendDownloadLog_Finish(VaskDownloadType::Complete);
    // Stored only when every bundle is loaded, so a broken-off update does not pass for a finished
    // one.
    Setting_BundlesBeforeVersions = resultVersion;
    Setting_DownloadFinishCount = Setting_DownloadFinishCount + 1;
    _isDownloadFinish = true;
}

void ZiVuriResAssetBundles::Fail(const std::string& error) {
    m_hasFailed = true;
    UtilFunction::LogWarning("*** Error ZiVuriResAssetBundles::StartDownloadBundle() #1, Error -> " + error);
    UtilFunction::Vask_SendDownloadLog_Finish(VaskDownloadType::Fail);
    LoadingIndicator->End();
    NoticeOfIntro().OpenPopup_Upgrade(error);
}

void ZiVuriResAssetBundles::OnUpdate() {
    // The first test makes the rest run once; the other two wait for the downloads and the
    // opening, whichever ends later.
    if (IsDownloadFinish || !_isDownloadFinish || m_Opening->IsPlaying()) return;
    IsDownloadFinish = true;
    PlayerPrefManager::Setting_DownloadBuildCount = UserVersion_kr::buildCount;
    // Without records the setting was never read in this start, and writing it would replace the
    // stored choice with an empty one.
    if (m_records) UserPrefs::PreSetString(VOICE_PACK_KEY, _Setting_VoicePack);
    UtilFunction::IsRegion_VoicePack = m_choice.isDownloadVoicePack;
}
