/*
 * Holds the stage and battle choice that screens hand on, the settings for automatic play, and the
 * state of a run of repeated battles. A new choice comes in through SelectStage or Choose, which
 * also note its difficulty. Settings are found by a key taken from the chosen stage's area, so the
 * selection decides which one is read or saved. A run lives in `sRepeatWarSettingData`:
 * UpdateRepeatWarStatus moves it between states, and RunStatusIn tells from it whether more
 * battles follow. LoadStored comes first for a character, as it replaces what an earlier one left
 * in the settings.
 */
#include "state/stage/PreLocalStatus.h"

#include "data/ResManagerMessage.h"
#include "data/stage/DataStage_Tower_Floor.h"
#include "data/stage/StageRows.h"
#include "framework/Application.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/settings/SettingKeys.h"
#include "framework/settings/StoredValues.h"
#include "net/Tuning.h"
#include "state/Defaults.h"
#include "state/account/IngameSettingData.h"
#include "state/arena/ReplayData.h"
#include "state/arena/ReplayInGameData.h"
#include "state/hero/HeroData.h"
#include "state/item/InventoryData.h"
#include "state/item/ItemStore.h"
#include "state/stage/StageStore.h"
#include "state/stage/TowerStageData.h"

// Assigns an empty pointer instead of resetting fields one by one, so a field added to
// SelectStageInfo needs no line here.
void UtilFunction::ForgetScreenChoices() {
    PreLocalStatus::g_SelectStageInfo = Ptr<PreLocalStatus::SelectStageInfo>();
}

namespace PreLocalStatus {

StoredRecord<SelectStageInfo> g_SelectStageInfo;

namespace {

// Modes in which each area has its own battle setting. The key and the displayed name both ask
// this, so they stay in step.
bool HasOwnSetting(AreaModeType mode) {
    using enum AreaModeType;
    return mode == RuneDungeon || mode == AwakenDungeon || mode == BossRaidDungeon;
}

// Null without a stage or when nothing was saved for its key, so callers need a fallback. Reading
// this way adds no entry to the map.
Ptr<IngameSettingData> SettingOf(const SelectStageInfo& info) {
    int key = info.GetIngameSettingKey();
    return key > 0 ? DataAt(info.dIngameSettingData, key) : nullptr;
}

/// A setting of runs that is stored.
struct RunSetting {
    int AutoWarSettingData::* field;
    std::string (*key)();
    // Taken when nothing is stored under the key.
    int otherwise;
};
// Not a usable count by itself: LoadAutoWarSetting cuts it down to the tuned maximum.
constexpr int AS_MANY_AS_ALLOWED = std::numeric_limits<int>::max();
// Saving and loading both walk this table, so a field listed here is handled in both directions.
// The counters, the status and the gathered item are not in it and are not stored with these
// settings.
constexpr RunSetting RUN_SETTINGS[] = {
    {&AutoWarSettingData::nSaveAutoCount, Setting::UserPrefs_AutoWarSaveAutoCount, AS_MANY_AS_ALLOWED},
    {&AutoWarSettingData::nLoseStopStatus, Setting::UserPrefs_AutoWarLoseStop, 1},
    {&AutoWarSettingData::nMaxLevelStopType, Setting::UserPrefs_AutoWarMaxHeroStop, 1},
    {&AutoWarSettingData::nRiftAlarm, Setting::UserPrefs_AutoWarAlarmRift, 1},
    {&AutoWarSettingData::nOpenRiftStop, Setting::UserPrefs_AutoWarRiftStop, 1},
    {&AutoWarSettingData::nEndRepeatWarAlarm, Setting::UserPrefs_AutoWarEndRepeatWarAlarm, 1},
    {&AutoWarSettingData::nGetHeroPieceOn, Setting::UserPrefs_AutoWarEndRepeatGetHeroPieceOn, 1},
    {&AutoWarSettingData::nGetHeroPieceCount, Setting::UserPrefs_AutoWarEndRepeatGetHeroPieceCount, 100},
    {&AutoWarSettingData::nSaveTowerModeFloorAutoCount, Setting::UserPrefs_AutoWarSaveTowerModeFloorAutoCount,
     1},
    {&AutoWarSettingData::nTowerModeDeckType, Setting::UserPrefs_AutoWarTowerModeDeckType, 0},
    {&AutoWarSettingData::nTowerModeLoseStopStatus, Setting::UserPrefs_AutoWarTowerModeLoseStop, 1},
};

// Leaves the reward list and the count of gathered pieces alone.
void ClearCounters(AutoWarSettingData& run) {
    run.nRemainRepeatWarCount = run.nRepeatWarWinCount = run.nRepeatWarLoseCount = 0;
}

}  // namespace

SelectStageInfo::SelectStageInfo() = default;
SelectStageInfo::~SelectStageInfo() = default;

void SelectStageInfo::SelectStage(int index) {
    // Both go before the comparison below, so even choosing the same stage again ends a replay.
    sReplayData = nullptr;
    sReplayInGameData = nullptr;
    if (index == _stageIndex) return;
    LookUpStage(index);
    RememberDifficulty();
}

void SelectStageInfo::Choose(const BattleChoice& battle) {
    // Assigns only the BattleChoice part; the memories, settings and run stay as they are.
    static_cast<BattleChoice&>(*this) = battle;
    RememberDifficulty();
}

void SelectStageInfo::RememberDifficulty() {
    constexpr int LAST_AREA_OF_FIRST_PACK = 7;
    // Without a stage, or with one that has no difficulty, both packs keep their last value.
    if (!tableStageBase || tableStageBase->excelData.difficulty < 1) return;
    // The last two digits of the area decide the pack: 107 gives 7 and the first pack, 108 gives 8
    // and the second. Difficulty 1 is then kept as 0.
    bool isSecondPack = tableStageBase->excelData.area % 100 > LAST_AREA_OF_FIRST_PACK;
    (isSecondPack ? nLastStageClearPack2Difficulty : nLastStageClearPack1Difficulty) =
        tableStageBase->excelData.difficulty - 1;
}

void SelectStageInfo::LoadStored() {
    LoadMemories();
    // Given without a reason, so the counters are cleared and no reward list opens.
    UpdateRepeatWarStatus(_tagREPEATWAR_STATUS_TYPE::STOP);
    LoadAutoWarSetting();

    std::vector<Ptr<IngameSettingData>> settings;
    UtilFunction::LoadJsonList(Setting::UserPrefs_IngameSetting_NEW(), settings);
    // Otherwise settings of an earlier character would remain under keys that the stored list
    // lacks.
    dIngameSettingData.Clear();
    for (auto& setting : settings)
        if (setting) dIngameSettingData.Set(setting->nKey, setting);
}

// Areas with their own setting use their `area_index`, the arena a fixed key, and the rest share
// one setting per `mode`. All these keys live in one map, so their numbers must not overlap.
int SelectStageInfo::GetIngameSettingKey() const {
    constexpr int ARENA_KEY = 60000;
    auto area = AreaOfStage(tableStageBase);
    if (!area) return 0;
    if (area->eAreaModeType == AreaModeType::PVPDungeon) return ARENA_KEY;
    return HasOwnSetting(area->eAreaModeType) ? area->excelData.area_index : area->excelData.mode;
}

std::string SelectStageInfo::GetIngameSettingAreaName() const {
    using enum AreaModeType;
    constexpr std::pair<AreaModeType, int> MODE_NAMES[] = {
        {Explore, 20010},      {RiftDungeon, 90051},    {TowerDungeon, 90056},
        {GuildDungeon, 90058}, {SpecialDungeon, 21449}, {PVPDungeon, 90054},
    };
    auto area = AreaOfStage(tableStageBase);
    if (!area) return {};
    // Modes in the table have one name for all their areas; areas with their own setting show
    // their own name, and other modes get an empty one.
    for (auto [mode, name] : MODE_NAMES)
        if (mode == area->eAreaModeType) return ResManagerMessage::GetMsg(name);
    return HasOwnSetting(area->eAreaModeType) ? area->excelData.areaname : "";
}

bool SelectStageInfo::SaveIngameSetting(int nTarget, int nHPPecent) {
    int key = GetIngameSettingKey();
    if (key < 1) return false;
    // A reference into the map: a new key starts with an empty pointer, and the record created
    // next lands directly in its entry.
    auto& setting = dIngameSettingData[key];
    if (!setting) setting = New<IngameSettingData>();
    // The map is stored as a plain list, so LoadStored can find the key only in the record itself.
    setting->nKey = key;
    setting->nTargetType = nTarget;
    setting->nUseSkillHPPecent = nHPPecent;

    std::vector<Ptr<IngameSettingData>> all;
    for (auto& entry : dIngameSettingData) all.push_back(entry.second);
    UtilFunction::SaveJsonList(Setting::UserPrefs_IngameSetting_NEW(), all);
    return true;
}

int SelectStageInfo::GetIngameSetting_Target(bool isPlayerTeam) const {
    auto setting = isPlayerTeam ? SettingOf(*this) : nullptr;
    return setting ? setting->nTargetType : 0;
}

int SelectStageInfo::GetIngameSetting_UseSkillHPPecent() const {
    auto setting = SettingOf(*this);
    // The fallback comes from a fresh record, so the default is kept in one place, in
    // IngameSettingData.
    return setting ? setting->nUseSkillHPPecent : IngameSettingData().nUseSkillHPPecent;
}

// Takes the values as given; the limits are applied in LoadAutoWarSetting. All parameters are ints
// and their order differs from RUN_SETTINGS, so swapped arguments would compile unnoticed.
bool SelectStageInfo::SaveAutoWarSetting(int nAutoCount, int nHeroMaxTarget, int nLoseStop, int nRiftAlarmOn,
                                         int nRiftStop, int nEndRepeatWarAlram, int nGetHeroPieceOn,
                                         int nGetHeroPieceCount, int nTowerModeFloorAutoCount,
                                         int nTowerModeDeckType, int nTowerModeLoseStop) {
    AutoWarSettingData& run = *sRepeatWarSettingData;
    run.nSaveAutoCount = nAutoCount;
    run.nMaxLevelStopType = nHeroMaxTarget;
    run.nLoseStopStatus = nLoseStop;
    run.nRiftAlarm = nRiftAlarmOn;
    run.nOpenRiftStop = nRiftStop;
    run.nEndRepeatWarAlarm = nEndRepeatWarAlram;
    run.nGetHeroPieceOn = nGetHeroPieceOn;
    run.nGetHeroPieceCount = nGetHeroPieceCount;
    run.nSaveTowerModeFloorAutoCount = nTowerModeFloorAutoCount;
    run.nTowerModeDeckType = nTowerModeDeckType;
    run.nTowerModeLoseStopStatus = nTowerModeLoseStop;
    for (auto& setting : RUN_SETTINGS) UtilFunction::SaveLocalInt(setting.key(), run.*setting.field);
    return true;
}

void SelectStageInfo::LoadAutoWarSetting() {
    AutoWarSettingData& run = *sRepeatWarSettingData;
    for (auto& setting : RUN_SETTINGS)
        run.*setting.field = UtilFunction::LoadLocalInt(setting.key(), setting.otherwise);
    // With a maximum of 30, a stored 50 becomes 30 and a 0 becomes 1. The outer max also gives 1
    // if the tuned maximum is below 1, a case in which std::clamp would be undefined.
    run.nSaveAutoCount = std::max(std::min(run.nSaveAutoCount, Tuning("c_battle_repeat_max_count")), 1);
    run.nSaveTowerModeFloorAutoCount =
        std::clamp(run.nSaveTowerModeFloorAutoCount, 1, _tagDEFAULT::TOWER_TOP_FLOOR);
}

void SelectStageInfo::UpdateRepeatWarStatus(int nStatus, bool bOpenRewardList,
                                            _tagREPEATWAR_STOP_TYPE eStopType, int nParam, int nParam2) {
    using namespace _tagREPEATWAR_STATUS_TYPE;
    AutoWarSettingData& run = *sRepeatWarSettingData;
    Ptr<RepeatWarListInventoryDatas> rewards = UserData::lRepeatWarRewardDatas;
    // Set for every status first; UPDATE and ALL_CLEAR_STOP are only commands and replace it below
    // with a lasting state.
    run.nAutoWarStatus = nStatus;
    switch (nStatus) {
        case STOP: {
            // Has to be worked out before the counters are cleared: 10 planned with 3 remaining
            // means 7 played.
            int played = run.nSaveAutoCount - run.nRemainRepeatWarCount;
            List outcome{rewards, played, run.nRepeatWarWinCount, run.nRepeatWarLoseCount, eStopType,
                         nParam,  nParam2};
            ClearCounters(run);
            if (bOpenRewardList && eStopType != _tagREPEATWAR_STOP_TYPE::NONE)
                SSSceneManager::PopUp("ZiVuriPopup_RepeatWarRewardList", outcome);
            break;
        }
        // Starts a run with the full count and an empty reward list. Wins and losses are not reset
        // here; the stopping states do that.
        case AUTO:
            run.nRemainRepeatWarCount = run.nSaveAutoCount;
            rewards->Datas.clear();
            break;
        // Keeps the rewards and the status itself, so RunStatusIn goes on reporting the last
        // battle.
        case STOP_BEFORE_REWARD:
            ClearCounters(run);
            break;
        // Carries on as AUTO, with counters and rewards untouched.
        case UPDATE:
            run.nAutoWarStatus = AUTO;
            break;
        // Ends the run without a popup and throws its rewards away.
        case ALL_CLEAR_STOP:
            run.nAutoWarStatus = STOP;
            rewards->Datas.clear();
            ClearCounters(run);
            break;
    }
}

int SelectStageInfo::RunStatusIn(const BattleChoice& battle) const {
    using namespace _tagREPEATWAR_STATUS_TYPE;
    const AutoWarSettingData& run = *sRepeatWarSettingData;
    auto area = AreaOfStage(battle.tableStageBase);
    if (!area) return STOP;
    // Any status other than these two counts as no run.
    if (run.nAutoWarStatus != AUTO)
        return run.nAutoWarStatus == STOP_BEFORE_REWARD ? STOP_BEFORE_REWARD : STOP;
    // Outside the tower only the remaining count decides: 1 still gives AUTO, 0 makes this the
    // last battle.
    if (area->eAreaModeType != AreaModeType::TowerDungeon)
        return run.nRemainRepeatWarCount > 0 ? AUTO : STOP_BEFORE_REWARD;

    // In the tower the floor decides and not the count. With a target of 20, floor 19 gives AUTO
    // and floor 20 STOP_BEFORE_REWARD, as does a stage without a floor row for this month.
    int month = UserData::sTowerStageData->nTowerCurrentMonth;
    auto floor = DataStage_Tower_Floor::Instance()->GetResourceByStage(*area, month, battle.StageIndex());
    return floor && floor->excelData.floor < run.nSaveTowerModeFloorAutoCount ? AUTO : STOP_BEFORE_REWARD;
}

// The test for a positive number keeps an item 0 from matching a run whose item is not set.
bool SelectStageInfo::CheckAutoRepeatWarGetItemID(int nItemID) const {
    const AutoWarSettingData& run = *sRepeatWarSettingData;
    return run.nGetHeroPieceOn > 0 && nItemID > 0 && nItemID == run.nGetHeroPieceItemID;
}

// Reaching the goal is enough: with 100 wanted, 99 goes on and 100 ends. Without a chosen item it
// is false, whatever the counts are.
bool SelectStageInfo::EndAutoRepeatWarGetItemID() const {
    const AutoWarSettingData& run = *sRepeatWarSettingData;
    return run.nGetHeroPieceOn > 0 && run.nGetHeroPieceItemID > 0 &&
           run.nCurrentGetHeroPieceCount >= run.nGetHeroPieceCount;
}

}  // namespace PreLocalStatus
