/*
 * Answers questions about stages by joining the static tables with the player's clear grades.
 * Enemies are reached from a stage row through its round group to a monster group, and the stage
 * leader, the monster count and the raid boss all take that path. Progress rests on the grade
 * store, where an entry means cleared and its stars decide whether a further area opens. Texts
 * that name the stage to clear first come from GateMessage. The last functions show a message
 * whose answer changes the screen.
 */
#include "util/stage/StageQueries.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/guildbossraid/DataGuildbossraid_Guildbossraid_Boss.h"
#include "data/stage/DataStage_Difficulty.h"
#include "data/stage/DataStage_Roundgroup.h"
#include "data/stage/DataStage_StageCorrectionBase.h"
#include "data/stage/DataStage_StageMonsterGroupBase.h"
#include "data/stage/StageRows.h"
#include "framework/Logging.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/scenes/TutorialGate.h"
#include "net/Tuning.h"
#include "net/requests/Reply.h"
#include "net/requests/account/DailyData.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroUnitData.h"
#include "state/stage/StageClearGrade.h"
#include "state/stage/StageStore.h"
#include "ui/overlays/UIToastMsg.h"

namespace UtilFunction {

namespace {

using StageRow = StructResource::stResData_Stage;

/// Empty, with a line in the log, when a row is missing. Rounds count from 1.
Ptr<const DataStage_StageMonsterGroupBase::groupData> MonstersOf(const StageRow& stage, int roundNumber) {
    auto round = DataStage_Roundgroup::Instance()->GetResource(stage.roundgroup_id, roundNumber);
    if (!round) {
        LogError(
            Format("*** Error UtilFunction::MonstersOf() #2, nStageIndex={0}, roundgroup_id={1}, round={2}",
                   stage.Index, stage.roundgroup_id, roundNumber));
        return {};
    }
    int group = round->excelData.monstergroup_id;
    // A group of 0 is valid data, so this returns empty without a line in the log, unlike a
    // missing row.
    if (group == 0) return {};  // the enemies are other players' heroes
    auto monsters = DataStage_StageMonsterGroupBase::Instance()->GetResource(group);
    if (!monsters)
        LogError(Format("*** Error UtilFunction::MonstersOf() #3, nStageIndex={0}, monstergroup_id={1}",
                        stage.Index, group));
    return monsters;
}

// Slots numbered 0 or less hold nobody; the check keeps them away from the hero table.
Ptr<const DataHero_HeroBase::groupData> KindOf(
    const DataStage_StageMonsterGroupBase::StageMonsterInfo& monster) {
    return monster.nIndex > 0 ? DataHero_HeroBase::Instance()->GetResource(monster.nIndex) : nullptr;
}

/// "Clear … first"; none when the tables do not know the stage, which then holds nobody back.
std::optional<std::string> GateMessage(int stageIndex) {
    constexpr int CLEAR_STAGE_FIRST = 20907;
    auto& stages = DataStage_StageBase::Instance();
    auto stage = stages ? stages->GetResource(stageIndex) : nullptr;
    auto difficulty =
        stage ? DataStage_Difficulty::Instance()->GetResource(stage->excelData.difficulty) : nullptr;
    if (!difficulty) return {};
    return ResManagerMessage::GetMsg(CLEAR_STAGE_FIRST,
                                     {NumberedName(stage->excelData), difficulty->excelData.difficulty_name});
}

void ShowAndLeaveAll(int message, const std::string& screen) {
    // The lambda keeps its own copy of the name, since the caller's string may be gone when the
    // popup is answered. Popups are closed before the screen changes.
    ShowResultPopup(message, [screen](SSController&) {
        SSSceneManager::CloseAllPopUp();
        NetworkManager::GoToScreen(screen);
    });
}

}  // namespace

void GetStageLeaderHero(int nStageIndex, HeroData& sHeroData) {
    auto stage = DataStage_StageBase::Instance()->GetResource(nStageIndex);
    if (!stage)
        return LogError(
            Format("*** Error UtilFunction::GetStageLeaderHero() #1, nStageIndex={0}", nStageIndex));
    // Rounds count from 1, so their number is also that of the last one.
    auto monsters = MonstersOf(stage->excelData, stage->excelData.roundgroup_vol);
    if (!monsters) return;

    int leaders = monsters->excelData.mon_leader;
    for (auto& monster : monsters->listStageMonsterInfo) {
        // Only the first mon_leader slots qualify, and the first of them with a known hero wins.
        // With 2, slots one and two are tried and the third pass returns; with 0 none is tried.
        if (leaders-- < 1) return;
        auto kind = KindOf(monster);
        if (!kind) continue;
        sHeroData.HeroID = monster.nIndex;
        sHeroData.heroBaseData = kind;
        sHeroData.Level = stage->excelData.monsterlv + monster.nAddLevel;
        sHeroData.StarGrade = stage->excelData.monsterstargrade + monster.nAddStarGrade;
        return;
    }
}

int GetStageTotalMonsterCount(int nStageIndex) {
    auto stage = DataStage_StageBase::Instance()->GetResource(nStageIndex);
    if (!stage) {
        LogError(
            Format("*** Error UtilFunction::GetStageTotalMonsterCount() #1, nStageIndex={0}", nStageIndex));
        return 0;
    }
    int count = 0;
    // Adds up the slots whose hero is known. A round without monsters, such as one against other
    // players, adds nothing and the count goes on.
    for (int round = 1; round <= stage->excelData.roundgroup_vol; ++round)
        if (auto monsters = MonstersOf(stage->excelData, round))
            for (auto& monster : monsters->listStageMonsterInfo) count += KindOf(monster) != nullptr;
    return count;
}

Ptr<HeroUnitData> GetGuildRaidBossHeroUnitData(int nStageIndex) {
    auto boss = DataGuildbossraid_Guildbossraid_Boss::Instance()->GetCurResourceDataByStageIndex(nStageIndex);
    return boss ? GetGuildRaidBossHeroUnitData(nStageIndex, boss->excelData.heroid, boss->excelData.level)
                : nullptr;
}

Ptr<HeroUnitData> GetGuildRaidBossHeroUnitData(int nStageIndex, int heroID, int level) {
    auto stage = DataStage_StageBase::Instance()->GetResource(nStageIndex);
    // The boss is looked for in the first round alone, and only its extra stars are read from its
    // slot. A hero without a slot there still gets a unit, with the stage's own stars.
    auto monsters = stage ? MonstersOf(stage->excelData, 1) : nullptr;
    if (!monsters) return {};

    auto& slots = monsters->listStageMonsterInfo;
    auto slot = std::ranges::find(slots, heroID, [](auto& monster) { return monster.nIndex; });
    int addedStars = slot == slots.end() ? 0 : slot->nAddStarGrade;

    auto unit = New<HeroUnitData>();
    unit->nUnitIndex = heroID;
    unit->nUnitLevel = std::max(level, 1);
    unit->nUnitStarGrade = std::max(stage->excelData.monsterstargrade + addedStars, 1);
    unit->nLeader = 1;
    // Corrections are optional: without a row the unit keeps the values it was created with.
    if (auto correction = DataStage_StageCorrectionBase::Instance()->FindResource(nStageIndex)) {
        unit->nCorrectionHP = correction->excelData.boss_hp;
        unit->nCorrectionAtk = correction->excelData.boss_attack;
        unit->nCorrectionDef = correction->excelData.boss_defense;
    }
    auto area = DataStage_AreaBase::Instance()->GetResource(stage->excelData.area);
    unit->bNewMonsterStatCalculate = area && area->excelData.enemystat_labyrinth > 0;
    return unit;
}

bool IsStageCleared(int stage) {
    return UserData::dStageClearGrades->GetData(stage) != nullptr;
}

// nAreaID is the area to be opened; the stars are counted in the one that its area_open_3star
// names. Stages there are numbered without gaps: a start of 101 and a volume of 3 mean 101, 102
// and 103. A stage without a grade fails like one with two stars, and so does an area that no
// other one opens.
bool CheckAllClearArea(int nAreaID) {
    constexpr int ALL_STARS = 3;
    auto& areas = DataStage_AreaBase::Instance();
    auto area = areas->GetResource(nAreaID);
    auto before = area ? areas->FindResource(area->excelData.area_open_3star) : nullptr;
    if (!before) return false;
    for (int place = 0; place < before->excelData.start_stage_vol; ++place) {
        auto grade = UserData::dStageClearGrades->GetData(before->excelData.start_stage + place);
        if (!grade || grade->nTotalStar < ALL_STARS) return false;
    }
    return true;
}

bool IsStageOpen(const DataStage_StageBase::groupData& stage) {
    auto& row = stage.excelData;
    // A previous stage decides alone; the area matters only for stages that have none.
    if (row.prev_stage > 0) return IsStageCleared(row.prev_stage);
    auto area = RowOf<DataStage_AreaBase>(row.area);
    if (!area) return false;
    // Where the area asks for no stars, such a stage is open at once. Otherwise only the area's
    // start stage can open this way.
    return area->excelData.area_open_3star == 0 ||
           (row.Index == area->excelData.start_stage && CheckAllClearArea(row.area));
}

// The difficulty is that of the areas to be opened, not of those whose stars are counted.
bool DifficultyCheckAllClearArea(int nDifficulty) {
    for (auto& area : DataStage_AreaBase::Instance()->GetResEnumerator())
        if (area.excelData.difficulty == nDifficulty && CheckAllClearArea(area.excelData.area_index))
            return true;
    return false;
}

bool CheckGame_OpenContents(int areaIndex) {
    auto area = DataStage_AreaBase::Instance()->GetResource(areaIndex);
    return area && IsStageCleared(area->excelData.prev_stage);
}

bool CheckGame_StageClear(int nOpenStageIndex, int typeMsgPopup) {
    // A number below 1 means that there is no condition.
    if (nOpenStageIndex < 1 || IsStageCleared(nOpenStageIndex)) return true;
    auto message = GateMessage(nOpenStageIndex);
    if (message && typeMsgPopup > 0) UIToastMsg::ShowToolTip(*message);
    return !message;
}

bool CheckGame_OpenGacha(bool isMsgPopup) {
    constexpr int SUMMON_TUTORIAL = 50201;
    if (TutorialGate::IsTutorialComplete(SUMMON_TUTORIAL)) return true;
    auto message = GateMessage(Tuning("c_button_lobby_summon_open"));
    if (message && isMsgPopup) ShowPopup(*message);
    return !message;
}

bool checkRepeatWarMode(const Ptr<const DataStage_AreaBase::groupData>& sAreaBase) {
    using enum AreaModeType;
    if (!sAreaBase) return false;
    AreaModeType mode = sAreaBase->eAreaModeType;
    // Compares positions in the enum, so a mode inserted between Explore and TowerDungeon becomes
    // repeatable too.
    return (mode >= Explore && mode <= TowerDungeon) || mode == SpecialDungeon;
}

// True means that a popup is up whose answer leaves the current screen, so the caller should not
// carry on with its own work.
bool CheckDailyDataUpdateGotoLobby(int nMessage) {
    if (!NetworkManager::CheckDailyDataUpdate()) return false;
    ShowAndLeaveAll(nMessage, "ZiVuriScreen02");
    return true;
}

void gotoArea(int ErrorCode) {
    ShowAndLeaveAll(ErrorCode, "ZiVuriScreen_Area");
}

}  // namespace UtilFunction
