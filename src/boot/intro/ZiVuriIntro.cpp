/*
 * Runs the start of the game as a chain of routines. OnStart asks for the country if none is
 * known, Check_RegionServer waits for a region, and updateLoad then applies the settings, runs
 * Patch and LoadTables in turn and asks for the manager's scene. Each stage waits for the one
 * before, so a stage that does not end holds up the start, and the last step text shows where.
 * Notices reach the title and its timing through Instance.
 */
#include "boot/intro/ZiVuriIntro.h"

#include "boot/intro/IntroMusic.h"
#include "boot/intro/IntroNotice.h"
#include "boot/intro/IntroRegion.h"
#include "boot/loading/TitleLayer.h"
#include "boot/patch/ZiVuriResAssetBundles.h"
#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/hero/DataHero_HeroBase.h"
#include "data/hero/DataHero_SkillBase.h"
#include "data/item/DataItem_Item.h"
#include "data/message/MessageTable.h"
#include "data/quest/DataQuest_Achievement.h"
#include "data/stage/DataStage_StageBase.h"
#include "engine/base/Clock.h"
#include "engine/base/Static.h"
#include "engine/base/Utf.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/Scenes.h"
#include "framework/Logging.h"
#include "framework/device/ForceLandscape.h"
#include "framework/sdk/LPPlugController.h"
#include "framework/sdk/LumoraPlusSettings.h"
#include "framework/settings/PlayerPrefManager.h"
#include "framework/settings/Region.h"
#include "framework/settings/ServerList.h"
#include "ui/canvas/UISettingLogic.h"
#include "util/ServerStatus.h"

COMPONENT(ZiVuriIntro, Component)
FIELDS(_gameloadingUI, notice, music, popupRegionServer, forceLandscape, waitTime_AniLoading)
NEEDS(_gameloadingUI, notice, music);

namespace {

Static<Ref<ZiVuriIntro>> s_intro;

// The numbers select the status texts, so they must not shift: PATCH_SCENE is 3, then TABLE_SCENE
// jumps to 8, which makes TABLES 9 and MANAGER_SCENE 10.
enum IntroStep { BEGINNING = 1, PREPARING, PATCH_SCENE, TABLE_SCENE = 8, TABLES, MANAGER_SCENE };

template <class Table>
void Preload() {
    // The count is dropped; the call is there to have the table used now rather than first in the
    // middle of play.
    Table::Instance()->GetCount();
}

}  // namespace

Ref<ZiVuriIntro> ZiVuriIntro::Instance() {
    return *s_intro;
}

void ZiVuriIntro::Indicator_StepText(int step, std::string_view subString) {
    // Does nothing when there is no intro, so a step can be reported from anywhere.
    if (auto intro = Instance()) intro->_gameloadingUI->Indicator_StepText(StartStepKey(step), subString);
}

void ZiVuriIntro::OnCreate() {
    *s_intro = this;
    ResManagerMessage::Init_LoadLanguage();
    // If a table of system texts already exists, m_systemTexts stays empty, and LoadTables then
    // destroys nothing that belongs to others.
    if (!MessageData_StringSystem::Instance()) {
        m_systemTexts = Object::Make("SystemTexts", &GetObject());
        m_systemTexts->Add<MessageData_StringSystem>();
    }
    PlayerPrefManager::Setting_GameRunCount = PlayerPrefManager::Setting_GameRunCount + 1;
}

void ZiVuriIntro::OnStart() {
    Clock::SetTimeScale(1);
    // Guarded, so that a failure in the SDK does not keep the game from starting.
    Guard("InitVask", [this] { InitVask(); });
    UtilFunction::retServerStatus = 0;
    Indicator_StepText(BEGINNING);
    // Has to be set before either branch, as both lead to WaitIntroTime. With the default of 4
    // seconds and a clock at 10, the title has until 14.
    checkIntroTime = Clock::LogTime() + waitTime_AniLoading;
    if (UtilFunction::Region_CountryCode().empty())
        CheckCountryCode();
    else
        StartRoutine(Check_RegionServer());
}

void ZiVuriIntro::InitVask() {
    LPUtils::Log("LP::Init");
    LPPlugController::Instance()->Initialize(LumoraPlusSettings::Instance().Properties());
}

bool ZiVuriIntro::CheckPermission() {
    return LPPlugController::Instance()
        ->HasPermissions({Constants::Android::Permission::GET_ACCOUNTS})
        .empty();
}

void ZiVuriIntro::GrantPermissions() {
    // Makes a callback that remembers which outcome it stands for. Both outcomes are merely
    // logged; nothing waits for the answer.
    auto log = [](const char* outcome) {
        return [=](const std::string& message) {
            UtilFunction::Log(Format(" ---> DebugLoadTime, name=ZiVuriIntro, Vask GrantPermissions {0}:{1}",
                                     outcome, message));
        };
    };
    LPPlugController::Instance()->GrantPermissions({Constants::Android::Permission::GET_ACCOUNTS},
                                                   {log("Success"), log("Fail")});
}

// Compares with checkIntroTime anew in each frame, so when updateLoad moves that time, a notice
// already waiting here waits longer too. If the time is past, it ends without losing a frame.
Routine ZiVuriIntro::WaitIntroTime(float more) {
    while (Clock::LogTime() <= checkIntroTime + more) co_await NextFrame();
}

void ZiVuriIntro::CheckCountryCode() {
    static constexpr char UNKNOWN_COUNTRY[] = "xx";
    Indicator_StepText(BEGINNING, "-1");
    // A reply without a usable value counts as an unknown country, just like a failed request.
    // Either way a code that is not empty arrives and the start goes on.
    auto success = [this](const std::string& message) {
        LPUtils::Log("GEO IP Request succ: " + message);
        std::string country = JSON::TextAt(message, "value").value_or("");
        ResponceCountryCode(country.empty() ? UNKNOWN_COUNTRY : country);
    };
    auto failure = [this](const std::string& message) {
        LPUtils::Log("GEO IP Request fail: " + message);
        ResponceCountryCode(UNKNOWN_COUNTRY);
    };
    LPPlugController::Instance()->Request("/geoip/country/code/info", "", "GET", false, {},
                                          {Safe(success), Safe(failure)});
}

void ZiVuriIntro::ResponceCountryCode(const std::string& country) {
    Indicator_StepText(BEGINNING, "-2");
    UtilFunction::Set_Region_CountryCode(Lower(country));
    StartRoutine(Check_RegionServer());
}

Routine ZiVuriIntro::Check_RegionServer() {
    Indicator_StepText(BEGINNING, "-3");
    co_await WaitIntroTime();
    // The region popup is optional and comes up only while no region is stored. A start that
    // already has one goes straight on.
    if (UtilFunction::Region_Server().empty() && popupRegionServer) {
        popupRegionServer->OpenPopup_RegionServer();
        while (popupRegionServer->IsActive()) co_await NextFrame();
    }
    _gameloadingUI->ShowBuild();
    co_await updateLoad();
}

Routine ZiVuriIntro::updateLoad() {
    // Gives the title a second period of its own, since the first may have run out long ago behind
    // the region popup.
    checkIntroTime = Clock::LogTime() + waitTime_AniLoading;
    _gameloadingUI->ShowLogo(true);
    _gameloadingUI->ShowHiddenUIobj();
    Indicator_StepText(PREPARING, "-1");
    co_await WaitIntroTime();
    UtilFunction::SetInitServer();
    Indicator_StepText(PREPARING, "-3");
    co_await Seconds(0.5f);
    // Without an enabled helper the start goes on in whatever position the device is; with one, it
    // waits until the screen has turned.
    if (forceLandscape && forceLandscape->IsEnabled()) {
        forceLandscape->ForceLandscapeLeft();
        while (!forceLandscape->isLandscape) co_await NextFrame();
    }
    UISettingLogic::ApplyFrameRate();
    UISettingLogic::ApplyGraphicQuaility();
    UISettingLogic::ApplyShaderLOD(false);
    co_await Patch();
    co_await LoadTables();
    Indicator_StepText(MANAGER_SCENE);
    Scenes::LoadLater("ZiVuriManager", false);
}

Routine ZiVuriIntro::Patch() {
    // Both flags are cleared before the patch scene loads, so that a restart does not carry over
    // the last run's state. The one for bundles is set again only after the download has finished.
    UtilFunction::IsRegion_VoicePack = false;
    UtilFunction::IsRegion_AssetBundle = false;
    Indicator_StepText(PATCH_SCENE);
    // Leaves a frame for the step text to appear before the scene loads.
    co_await NextFrame();
    auto patch = Scenes::Load("ZiVuriResAssetBundles")->Get<ZiVuriResAssetBundles>();
    while (!patch->IsDownloadFinish) co_await NextFrame();
    UtilFunction::IsRegion_AssetBundle = true;
}

Routine ZiVuriIntro::LoadTables() {
    static constexpr void (*FIRST_NEEDED[])() = {
        Preload<MessageData_StringTable>, Preload<MessageData_StringSkill>, Preload<MessageData_StringStory>,
        Preload<DataQuest_Achievement>,   Preload<DataItem_Item>,           Preload<DataHero_HeroBase>,
        Preload<DataHero_SkillBase>,      Preload<DataStage_StageBase>};
    Indicator_StepText(TABLE_SCENE);
    co_await NextFrame();
    // The intro's own system texts must be gone before the next scene brings the full set, or
    // there would be two tables of the same kind. Hence they are destroyed at once.
    if (m_systemTexts) m_systemTexts->DestroyNow();
    Scenes::Load("ZiVuriLoadTable");
    Indicator_StepText(TABLES, "-01");
    while (!ResManager::IsLoadObject()) co_await NextFrame();
    // The eight tables report as "-03" to "-10", each after it has loaded. A start that stops at
    // "-04" has therefore finished the second table and not the third.
    int mark = 3;
    for (auto preload : FIRST_NEEDED) {  // one in a frame, so that the title keeps moving
        co_await NextFrame();
        preload();
        Indicator_StepText(TABLES, Format("-{0:00}", mark++));
    }
}
