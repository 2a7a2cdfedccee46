/*
 * Gathers and orders the quest rows for the lists, the claims for one request, and the window of
 * reward steps for a claimed count. Rows get their status from RowFor, where a challenge mission's
 * own record overrules the quest's. Listed puts claimable rows first, and GetClearQuestList
 * depends on that order. The reward steps are quests too, but IsListed keeps them out of the rows;
 * they are found by category and flow.
 */
#include "menus/quests/lists/QuestLists.h"

#include "data/RowOf.h"
#include "menus/shared/QuestStatus.h"
#include "net/Tuning.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/quest/ChallengeMissionData.h"
#include "state/quest/QuestStore.h"
#include "util/quest/QuestRules.h"

namespace QuestLists {

namespace {

using Quest = DataQuest_Achievement::groupData;
using enum _tagQUESTSTATUS;

constexpr int STEPS_IN_VIEW = 3;

bool IsListed(const Quest& quest, _tagQUESTTYPE type) {
    using enum _tagQUESTCATEGORY;
    _tagQUESTCATEGORY category = quest.Category();
    return quest.Type() == type && quest.excelData.reveal != 0 && category != QUEST_CLEAR_DAILY &&
           category != QUEST_CLEAR_ONCE && category != QUEST_CLEAR_GUILD &&
           UserData::sCharacterData->GetPlayerLevel() >= quest.excelData.lv_limit;
}

Ptr<ChallengeMissionData> MissionOf(int quest) {
    return UserData::dChallengeMissionDatas->GetDataByQuestIndex(quest);
}

Ptr<QuestValueData> StepCounterOf(_tagQUESTTYPE type) {
    return ThisPlayer().StoresOf(type).counters.GetData(QuestValueKey(ClaimCategoryOf(type)));
}

DataQuest_Achievement::Quest StepOf(_tagQUESTTYPE type, int flow) {
    return DataQuest_Achievement::Instance()->GetResourceByCategory(
        static_cast<int>(type), static_cast<int>(ClaimCategoryOf(type)), flow);
}

// Follows a chain of quests with successive indexes, so one request can claim a quest and those
// that wait for it. If 102 has 101 as its first precondition and is CLEAR, it is added after 101;
// the first gap or quest that is not CLEAR ends the chain.
void CheckAndAddNextQuest(int index, std::vector<int>& claims) {
    auto next = FindRowOf<DataQuest_Achievement>(index + 1);
    if (!next || next->excelData.pre_quest_condition1 != index || StatusOf(*next) != CLEAR) return;
    claims.push_back(index + 1);
    CheckAndAddNextQuest(index + 1, claims);
}

size_t MostClaimsAtOnce() {
    constexpr size_t MAX_QUEST_COUNT = 50;
    int tuned = Tuning("c_quests_receive_at_once");
    return tuned > 0 ? static_cast<size_t>(tuned) : MAX_QUEST_COUNT;
}

}  // namespace

Ptr<QuestData> RowFor(const Quest& quest) {
    auto row = New<QuestData>();
    row->QuestIndex = quest.excelData.index;
    row->QuestType = quest.excelData.type;
    row->Category = quest.excelData.category;
    row->Flow = quest.excelData.flow;
    row->Count = ProgressOf(quest);
    row->eStatus = StatusOf(quest, row->Count);
    // A mission has its own required count and completion date: with nRequire 5, a count of 5 is
    // CLEAR, and a completion date other than 0 makes it FINISH.
    if (auto mission = MissionOf(row->QuestIndex))
        row->eStatus = mission->nCompleteDate != 0       ? FINISH
                       : row->Count >= mission->nRequire ? CLEAR
                                                         : PROGRESS;
    return row;
}

Rows Listed(_tagQUESTTYPE type) {
    Rows rows;
    if (type == _tagQUESTTYPE::GUILD_QUEST && UserData::sCharacterData->GuildSN == 0) return rows;
    QuestPlayer player = ThisPlayer();
    // Finished quests stay listed except one-time ones; unfinished ones must meet their
    // preconditions.
    for (auto& quest : DataQuest_Achievement::Instance()->GetResEnumerator())
        if (IsListed(quest, type) &&
            (player.HasFinished(quest) ? type != _tagQUESTTYPE::ONCE_QUEST
                                       : QuestRules::MeetsPreConditions(player, quest)))
            rows.push_back(RowFor(quest));
    // false sorts before true, so the order is CLEAR, under way, FINISH, and by index within each.
    std::ranges::sort(rows, {}, [](auto& row) {
        return std::tuple(row->eStatus != CLEAR, row->eStatus == FINISH, row->QuestIndex);
    });
    return rows;
}

Rows Missions(int subTab) {
    Rows rows;
    for (auto& [slot, mission] : UserData::dChallengeMissionDatas->Datas) {
        auto quest = FindRowOf<DataQuest_Achievement>(mission->nQuestIndex);
        if (quest && mission->nCompleteDate == 0 && IsListed(*quest, _tagQUESTTYPE::CHALLENGE_MISSION) &&
            ChallengeMissionDatas::IsSelectedTabQuest(mission->nQuestIndex, subTab))
            rows.push_back(RowFor(*quest));
    }
    // Claimable missions come first, then the latest registered, then the higher slot.
    std::ranges::sort(rows, std::greater(), [](auto& row) {
        auto mission = MissionOf(row->QuestIndex);
        return std::tuple(row->eStatus == CLEAR, mission->nRegDate, mission->nSlot);
    });
    return rows;
}

std::vector<int> GetClearQuestList(_tagQUESTTYPE type) {
    std::vector<int> claims;
    if (ClaimCategoryOf(type) == _tagQUESTCATEGORY::NONE) return claims;
    for (auto& row : Listed(type)) {
        if (row->eStatus != CLEAR) break;
        claims.push_back(row->QuestIndex);
        CheckAndAddNextQuest(row->QuestIndex, claims);
    }

    auto counter = StepCounterOf(type);
    // Counts this request's claims as if already made: with 8 claimed and 3 to claim, a step that
    // asks for 10 goes along.
    int claimed = static_cast<int>(claims.size()) + (counter ? counter->Count : 0);
    for (int ahead = 1; ahead <= STEPS_IN_VIEW; ++ahead)
        if (auto step = StepOf(type, (counter ? counter->Flow : 0) + ahead);
            step && StatusOf(*step, claimed) == CLEAR)
            claims.push_back(step->excelData.index);
    // The steps stand last, so the cut drops them before the quests their count rests on.
    claims.resize(std::min(claims.size(), MostClaimsAtOnce()));
    return claims;
}

ClearRate ClearRateOf(_tagQUESTTYPE type) {
    auto counter = StepCounterOf(type);
    int reached = counter ? counter->Flow : 1;
    // With seven steps and a Flow of 2, steps 3 to 5 exist, before becomes -1 + 3 = 2, and 3 to 5
    // are in view. With a Flow of 6, step 7 alone lies ahead, before becomes 3 + 1 = 4, and 5 to 7
    // are in view.
    int before = reached - STEPS_IN_VIEW;  // near its end, the chain's last step stays the last in view
    for (int ahead = 1; ahead <= STEPS_IN_VIEW; ++ahead) before += StepOf(type, reached + ahead) != nullptr;

    ClearRate rate;
    rate.count = counter ? counter->Count : 0;
    if (auto step = StepOf(type, before)) rate.from = step->excelData.require;
    for (int ahead = 1; ahead <= STEPS_IN_VIEW; ++ahead)
        if (auto step = StepOf(type, before + ahead)) rate.steps.push_back(step);
    rate.hasMore = StepOf(type, before + STEPS_IN_VIEW + 1) != nullptr;
    return rate;
}

}  // namespace QuestLists
