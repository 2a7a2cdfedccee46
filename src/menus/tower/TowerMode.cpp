/*
 * Turns a tower's number into what the tower menus show of it: its area row, floor count,
 * progress, opening days, seals and the prizes on its floors. TowerMode holds only that number, so
 * its answers are worked out anew at each call from the data tables, the player's records in
 * UserData and the server's time. The chosen tower and the floor to focus are kept in UserPrefs.
 * FloorsOf builds the floors in order, so that a floor's index in the list is also its nSeqno.
 */
#include "menus/tower/TowerMode.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/quest/DataQuest_Achievement.h"
#include "data/quest/QuestCategory.h"
#include "data/quest/QuestType.h"
#include "data/stage/DataStage_AreaBase.h"
#include "data/stage/DataStage_StageBase.h"
#include "data/stage/DataStage_Tower_Floor.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/settings/Region.h"
#include "framework/settings/UserPrefs.h"
#include "framework/time/ServerTime.h"
#include "menus/shared/Countdown.h"
#include "net/Tuning.h"
#include "state/hero/CurrentHero.h"
#include "state/quest/QuestData.h"
#include "state/quest/QuestStore.h"
#include "state/stage/StageClearAreaProgressData.h"
#include "state/stage/StageStore.h"
#include "state/stage/TowerStageData.h"
#include "ui/popups/Ask.h"
#include "util/stage/Seasons.h"
#include "util/stage/TowerSeasons.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

static constexpr char CHOSEN_TOWER[] = "UserPrefs_SelectTowerMode";

static std::string FocusKeyOf(TowerMode mode) {
    return "UserPrefs_SelectTower_ChoiceFloor_" + std::to_string(mode.number);
}

TowerMode TowerMode::Chosen() {
    TowerMode stored{UserPrefs::PreGetInt(CHOSEN_TOWER)};
    // The half that was stored may be over by now, so a stored 1 becomes 2 once the second half
    // has begun.
    return stored.IsHard() ? HardNow() : stored;
}

TowerMode TowerMode::HardNow() {
    return {TowerSeasons::HalfOfMonth(GetNowGmTimeSecond())};
}

void TowerMode::Choose() const {
    UserPrefs::PreSetInt(CHOSEN_TOWER, number);
}

int TowerMode::FloorToFocus() const {
    return UserPrefs::PreGetInt(FocusKeyOf(*this));
}

void TowerMode::SetFloorToFocus(int floor) const {
    UserPrefs::PreSetInt(FocusKeyOf(*this), floor);
}

Ptr<const DataStage_AreaBase::groupData> TowerMode::Area() const {
    constexpr int NORMAL_AREA = 50001;
    // The normal tower has area 50001 and the hard ones 50002 and 50003, while an element's number
    // is its area already. Other numbers ask for row 0.
    return RowOf<DataStage_AreaBase>(IsElement()              ? number
                                     : IsNormal() || IsHard() ? NORMAL_AREA + number
                                                              : 0);
}

int TowerMode::Floors() const {
    auto area = Area();
    return area ? area->excelData.start_stage_vol : 0;
}

int TowerMode::ClearedFloors() const {
    if (IsNormal()) return UserData::sTowerStageData->nTowerNormalFloor;
    // Both halves share this one counter.
    if (IsHard()) return UserData::sTowerStageData->nTowerHardFloor;
    auto progress = UserData::dStageClearAreaProgressDatas->GetData(number);
    // The last three digits of the highest stage are its floor: 531012 gives 12. Without a record
    // nothing counts as cleared.
    return progress ? progress->nHighStageIndex % 1000 : 0;
}

int TowerMode::Weekdays() const {
    auto area = Area();
    return area ? area->excelData.prev_stage : 0;
}

int TowerMode::Opening() const {
    return TowerSeasons::NextOpening(Weekdays(), GetNowGmTimeSecond());
}

bool TowerMode::IsOpenToday() const {
    return Opening() <= GetNowGmTimeSecond();
}

bool TowerMode::IsSealed(int nSeqno) const {
    int interval = IsHard()      ? Tuning("c_tower_hard_seal_interval")
                   : IsElement() ? Tuning("c_tower_elemental_seal_interval")
                                 : 0;
    // With an interval of 10 and 23 floors cleared, (23 / 10 + 1) * 10 is 30, so places 30 and up
    // are sealed. The thirtieth clear moves that to 40. An interval of 0 seals nothing, as in the
    // normal tower.
    return interval > 0 && nSeqno >= (ClearedFloors() / interval + 1) * interval;
}

TowerFloor::TowerFloor(TowerMode mode, int nSeqno) : nSeqno(nSeqno) {
    constexpr int ELEMENT_TO_THOUSANDS = 49480;
    auto area = mode.Area();
    if (!area) return;
    // A start that ends in 1 is the first floor itself; any other is taken as the number before
    // it. So 1001 and 1000 both give 1001 for place 0.
    int first = area->excelData.start_stage, index = first + nSeqno + (first % 10 == 1 ? 0 : 1);
    auto row = mode.IsElement() ? nullptr : DataStage_Tower_Floor::Instance()->GetResource(index);
    if (!row) {
        number = index % 1000;
        // An index above 1000 is the stage already. For an element a smaller one is put behind a
        // prefix: 50011 - 49480 is 531, so index 12 of that tower is stage 531012.
        stage = index > 1000       ? index
                : mode.IsElement() ? (mode.number - ELEMENT_TO_THOUSANDS) * 1000 + index
                                   : 0;
        if (auto base = mode.IsElement() ? RowOf<DataStage_StageBase>(stage) : nullptr)
            reward = {base->excelData.first_reward_id, base->excelData.first_reward_count};
        return;
    }
    auto thisMonth = [month = UserData::sTowerStageData->nTowerCurrentMonth](const std::vector<int>& list) {
        // The lists are indexed by the month. A month outside a list gives 0, which later reads as
        // no stage, no powers or no prize.
        return month >= 0 && month < std::ssize(list) ? list[static_cast<size_t>(month)] : 0;
    };
    number = row->excelData.floor;
    stage = thisMonth(row->listStageMonsterInfo);
    powerGroup = thisMonth(row->listStageEmpowerInfo);
    reward = {thisMonth(row->listStageRewardDrawInfo), thisMonth(row->listStageRewardDrawCountInfo)};
    if (auto first = mode.IsHard() ? RowOf<DataQuest_Achievement>(row->excelData.quest_index) : nullptr) {
        quest = first->excelData.index;
        firstReward = {first->excelData.rewarditem, first->excelData.count};
    }
}

bool TowerFloor::IsFirstRewardTaken() const {
    return UserData::dOnceQuestDatas->Datas.Has(quest);
}

bool TowerFloor::CanTakeFirstReward() const {
    return firstReward && !IsFirstRewardTaken() &&
           UserData::sTowerStageData->nTowerHardRewardBestFloor >= number;
}

std::vector<TowerFloor> FloorsOf(TowerMode mode) {
    std::vector<TowerFloor> floors;
    for (int place = 0, count = mode.Floors(); place < count; place++) floors.emplace_back(mode, place);
    return floors;
}

int ClearedElementFloors() {
    int sum = 0;
    for (int number = TowerMode::WATER; number <= TowerMode::DARK; number++)
        sum += TowerMode{number}.ClearedFloors();
    return sum;
}

std::vector<Ptr<const DataQuest_Achievement::groupData>> ElementTotalQuests() {
    std::vector<Ptr<const DataQuest_Achievement::groupData>> quests;
    if (Tuning("c_tower_elemental_total_reward_enable") == 0) return quests;
    for (auto& quest : DataQuest_Achievement::Instance()->GetResEnumerator())
        if (quest.Type() == _tagQUESTTYPE::TOWER_ELEMENT_QUEST &&
            quest.Category() == _tagQUESTCATEGORY::TOWER_ELEMENT_TOTAL_CLEAR)
            quests.push_back(&quest);
    return quests;
}

bool IsHardTowerLocked() {
    return Region_Server() != "kr" && Tuning("c_lock_tower_hard") > 0;
}

TowerSeasons::HardSeason HardSeasonNow() {
    return TowerSeasons::HardSeasonAt(GetNowGmTimeSecond(), Tuning("c_towerhard_begin_time"));
}

bool TellIfTowerIsCounted() {
    constexpr int IS_COUNTED = 20958;
    if (!checkTowerStageCalculate(UserData::sTowerStageData->nNextResetTime)) return false;
    // The division comes before the doubling, so with whole numbers 600 gives 20, and 659 does
    // too.
    Tell(GetMsg(IS_COUNTED, {Tuning("c_arena_calculate_time") / 60 * 2}));
    return true;
}

void ShowHardSeasonTime(const Ref<Label>& status, Countdown& time, const TowerSeasons::HardSeason& season,
                        std::function<void()> turned) {
    constexpr int ENDS_IN = 23540, BEGINS_IN = 23541;
    bool isOpen = season.IsOpenAt(GetNowGmTimeSecond());
    SetUI_Text(status, GetMsg(isOpen ? ENDS_IN : BEGINS_IN));
    // The text and the target both follow from isOpen, read once, so that they agree even at the
    // very turn of the season.
    time.Until(isOpen ? season.end : season.start, std::move(turned));
}
