/*
 * Carries a won stage into the player's local progress. NoteWin leads: it compares the new grade
 * with the stored one, then sends the win down the path of its area mode, where a tower gains a
 * floor and other modes store stars. Comparisons with the old state have to come before the stores
 * are written, which sets the order of many steps here. News for the world map is left in
 * PreLocalStatus::g_SelectStageInfo. AddToRepeatRun stands apart and gathers loot while battles
 * are repeated.
 */
#include "battle/end/StageProgress.h"

#include "battle/end/BattleRewards.h"
#include "battle/field/GameManager.h"
#include "data/main/heroes/DataMain_DrawStructure.h"
#include "data/stage/StageRows.h"
#include "framework/settings/StoredValues.h"
#include "framework/values/RecordHelpers.h"
#include "net/Tuning.h"
#include "net/chat/NetworkChatManager.h"
#include "net/requests/stage/TowerRequests.h"
#include "state/Defaults.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/hero/DeckData.h"
#include "state/hero/HeroStore.h"
#include "state/item/ItemStore.h"
#include "state/stage/BestPlayTimeData.h"
#include "state/stage/PreLocalStatus.h"
#include "state/stage/RiftDungeonData.h"
#include "state/stage/StageClearAreaProgressData.h"
#include "state/stage/StageStore.h"
#include "state/stage/TowerStageData.h"
#include "util/arena/FirstDefence.h"
#include "util/event/EventPopups.h"
#include "util/guild/GuildLock.h"

namespace StageProgress {
namespace {

using AreaRow = DataStage_AreaBase::groupData;

Ptr<DeckData> DeckOfStage(int stage) {
    return UserData::sCharacterData->mStageDeckData->LookAt(stage);
}

void NoteBestTime(const BattleResultData& result) {
    // One hero with both friend numbers set is enough to keep the time from being noted.
    auto isLent = [](auto& record) { return record->nFriendCSN > 0 && record->nFriendHSN > 0; };
    if (std::ranges::any_of(result.aMyHeroData->aUnitDatas, isLent)) return;
    auto time = New<BestPlayTimeData>();
    time->nStageIndex = result.nStageIndex;
    time->nBestPlayTime = result.nRecordEndTime - result.nRecordStartTime;
    UserData::dBestPlayTimeDatas->SetData(time);
}

/// The number of the effect for what this stage opens; 0 for nothing.
int ContentsOpenedBy(int stage) {
    constexpr int PICKED_SUMMON = 19;
    auto summon = DataMain_DrawStructure::Instance()->FindResource(PICKED_SUMMON);
    bool hasGuilds = !AreGuildsLocked();
    // Pairs of a stage and the effect number it opens. The first match wins, so if one stage stood
    // in the first two rows, 7 would be given and not 8. A row whose condition fails holds 0,
    // which no positive stage number matches.
    const std::pair<int, int> openers[] = {{summon ? summon->excelData.prev_stage : 0, 7},
                                           {Tuning("c_button_summon_mystery_open"), 8},
                                           {_tagDEFAULT::OPEN_HERO_MIX, 6},
                                           {_tagDEFAULT::OPEN_PRODUCTION, 5},
                                           {_tagDEFAULT::OPEN_QUEST_REQUEST_MISSION_MODE, 4},
                                           {_tagDEFAULT::OPEN_SILVER_STORE, 3},
                                           {hasGuilds ? Tuning("c_button_lobby_guild_open") : 0, 1}};
    auto first = std::ranges::find(openers, stage, &std::pair<int, int>::first);
    return first != std::end(openers) ? first->second : 0;
}

void NoteWhatOpens(int stage, const AreaRow& area) {
    constexpr int OPENS_EVENTS = 100102;
    auto& news = *PreLocalStatus::g_SelectStageInfo;
    if (stage == OPENS_EVENTS) NetworkManager::SetEventPopup(1);
    // True for the last stage of an area at difficulty 1: with start_stage 100101 and ten stages
    // that is 100110.
    if (area.excelData.difficulty == 1 &&
        stage == area.excelData.start_stage + area.excelData.start_stage_vol - 1)
        news.Open_Next_AreaID = area.excelData.ui_area_id + 1;
    using namespace _tagDEFAULT;
    // A later key overwrites an earlier one, so if two modes wait for the same stage, the one
    // further down this list is announced.
    for (int key :
         {TOWER_ROOT_INDEX, RUNE_DUNGEON_ROOT_INDEX, RIFT_DUNGEON_ROOT_INDEX, AWAKEN_DUNGEON_ROOT_INDEX,
          ARENA_ROOT_INDEX, BOSS_RAID_ROOT_INDEX, LABYRINTH_ROOT_INDEX}) {
        auto mode = DataStage_AreaBase::Instance()->FindResource(key);
        if (mode && mode->excelData.prev_stage == stage &&
            (key != BOSS_RAID_ROOT_INDEX || Tuning("c_lock_raidboss") == 0))
            news.Open_Area_Mode = key;
    }
    // Written only when something opens, so that a 0 does not wipe out earlier news.
    if (int contents = ContentsOpenedBy(stage)) news.Open_Contents_Mode = contents;
}

void AnnounceTower(int which) {
    if (auto chat = NetworkChatManager::GetInstance())
        for (auto room : {_tagChatRoomType::Normal, _tagChatRoomType::Guild})
            chat->SendPacket_NoticeMessage(_tagChatType::FirstClear, room, which, 0, 0);
}

void ClimbTower(int stage, bool isHard) {
    constexpr int TOP = 100, HALFWAY = 50;
    enum { NORMAL_TOP, HARD_HALFWAY, HARD_TOP };
    // The deck is cloned because its key is changed to the stage on the next line; without the
    // clone the stage's own deck would be changed.
    auto deck = UtilFunction::FieldDeepClone(DeckOfStage(stage));
    deck->nKey = stage;
    UserData::sStageClearDeckDatas->SetData(deck);

    TowerStageData& tower = *UserData::sTowerStageData;
    // A reference, so the assignment below writes into the tower data itself. The floor rises by
    // one with each call, whatever the stage number, so a win may be noted only once.
    int& floor = isHard ? tower.nTowerHardFloor : tower.nTowerNormalFloor;
    int reached = floor + 1;
    // Going from 99 to 100 announces the top. At 100 already, reached is 101, nothing is announced
    // and the floor stays at 100.
    if (!isHard && reached == TOP) AnnounceTower(NORMAL_TOP);
    // The hard tower is also announced halfway, but only if the best floor so far is lower than
    // the one just reached.
    if (isHard && (reached == HALFWAY || reached == TOP) && tower.nTowerHardBestFloor < reached)
        AnnounceTower(reached == TOP ? HARD_TOP : HARD_HALFWAY);
    floor = std::min(reached, TOP);
    if (!isHard) return;
    tower.nTowerHardRewardBestFloor = std::max(tower.nTowerHardRewardBestFloor, floor);
    NetworkManager::ForgetTowerRankings();
}

int DifficultiesWithAllStars(const AreaRow& area) {
    return GetModeAllClear(area, 1) + GetModeAllClear(area, 2) + GetModeAllClear(area, 3);
}

void NoteStars(const Ptr<StageClearGrade>& grade, const AreaRow* area) {
    // Has to be counted before the new grade is stored. If it rises from 1 to 2 below, the area is
    // announced with star number 2; if it stays the same, nothing is.
    int before = area ? DifficultiesWithAllStars(*area) : 0;
    UserData::dStageClearGrades->SetData(grade);
    UserData::dStageClearAreaProgressDatas->SetData(grade);
    if (!area || DifficultiesWithAllStars(*area) <= before) return;
    PreLocalStatus::g_SelectStageInfo->Open_Clear_All_Stage_AreaId = area->excelData.ui_area_id;
    PreLocalStatus::g_SelectStageInfo->Open_Clear_All_Stage_Star = DifficultiesWithAllStars(*area);
}

}  // namespace

void NoteWin(BattleRewards& rewards, int areaBefore) {
    constexpr int OPENS_ARENA = 103;
    const BattleResultData& result = *rewards.sBattleResultData;
    int index = result.nStageIndex;
    // Holds only for the win that moves AreaClear to 103 from below, so the defence deck is set up
    // once and later wins leave the player's own choice alone. The deck of the stage just won is
    // its model.
    if (UserData::sCharacterData->AreaClear == OPENS_ARENA && areaBefore < OPENS_ARENA)
        UserData::sCharacterData->mStageDeckData->SetData(
            FirstArenaDefence(*DeckOfStage(index), UserData::dHeroDatas->Datas));
    // Fetched before NoteStars puts the new grade in its place. A stage without a grade counts as
    // 0 stars, so going from none to 1 or from 2 to 3 sets the flag, and from 3 to 3 does not.
    Ptr<StageClearGrade> before = UserData::dStageClearGrades->GetData(index);
    rewards.bStageMissionClear =
        rewards.sStageClearGrade->GetStarCount() > (before ? before->GetStarCount() : 0);

    auto stage = DataStage_StageBase::Instance()->FindResource(index);
    auto area = AreaOfStage(stage);
    // Without an area the mode is None, so the branches below that use the area's row are not
    // entered.
    AreaModeType mode = area ? area->eAreaModeType : AreaModeType::None;
    if (mode == AreaModeType::RiftDungeon && area->excelData.rift_enter_count > 0)
        if (auto rift = UserData::lRiftDungeonDatas->GetData(result.nRID)) rift->MyTicketCount++;
    if (stage && stage->excelData.time_record_on_off > 0) NoteBestTime(result);
    if (mode == AreaModeType::Explore) {
        // Only the first win announces what opens, so fighting the stage again does not bring the
        // news back.
        if (!before && rewards.bStageMissionClear) NoteWhatOpens(index, *area);
        UtilFunction::SaveLocalValue("LastClearExploreStage", std::to_string(index));
    }
    // Towers keep a floor in place of stars; their grade is not stored here.
    if (mode == AreaModeType::TowerDungeon)
        ClimbTower(index, area->excelData.difficulty != 0);
    else
        NoteStars(rewards.sStageClearGrade, area.Get());
}

bool GetModeAllClear(const AreaRow& sAreaBase, int nGrade) {
    if (sAreaBase.eAreaModeType != AreaModeType::Explore) return false;
    // The row is found by number: ui_area_id 3 at difficulty 2 is looked up as 203. Without such a
    // row there is no stage to fail the test, and the answer is true.
    auto area = DataStage_AreaBase::Instance()->FindResource(sAreaBase.excelData.ui_area_id + nGrade * 100);
    for (int i = 0; area && i < area->excelData.start_stage_vol; i++) {
        auto grade = UserData::dStageClearGrades->GetData(area->excelData.start_stage + i);
        // A stage without a grade has not been won and fails just as one with fewer than three
        // stars does.
        if (!grade || grade->GetStarCount() != 3) return false;
    }
    return true;
}

void AddToRepeatRun(const InventoryData& item, bool countsForGoal) {
    if (!GameManager::IsRepeatRun()) return;
    // The list gets its own copy, so the caller's item can go on to the inventory without the two
    // sharing an object.
    auto copy = UtilFunction::FieldDeepClone(item);
    copy->FindBaseData();
    UserData::lRepeatWarRewardDatas->AddData(copy);
    auto& choice = *PreLocalStatus::g_SelectStageInfo;
    // The goal grows by the amount and not by the entry: one item of 5 pieces adds 5.
    if (countsForGoal && choice.CheckAutoRepeatWarGetItemID(item.ItemID))
        choice.sRepeatWarSettingData->nCurrentGetHeroPieceCount += item.Amount;
}

}  // namespace StageProgress
