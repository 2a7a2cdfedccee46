// Challenge missions: a few are dealt each day, into a number of slots.
#include "sandbox/quest/Challenges.h"

#include "data/quest/DataQuest_Challenge_Mission.h"
#include "net/Tuning.h"
#include "sandbox/account/Character.h"
#include "sandbox/account/LoginState.h"
#include "sandbox/item/Pay.h"
#include "sandbox/player/Chance.h"
#include "sandbox/player/Moments.h"
#include "sandbox/quest/Quests.h"
#include "sandbox/server/Answer.h"
#include "sandbox/stage/Progress.h"
#include "sandbox/world/Now.h"
#include "state/quest/ChallengeMissionData.h"

namespace {

using MissionQuest = DataQuest_Achievement::Quest;

ChallengeMissionDatas& Challenges(Account& player) {
    return player.Part<ChallengeMissionDatas>();
}

MissionQuest QuestOfMission(const ChallengeMissionData& mission) {
    return DataQuest_Achievement::Instance()->FindResource(mission.nQuestIndex);
}

/// Of the player's level and of a mode that is open; none that counts what a held mission counts.
std::vector<MissionQuest> MissionsToDeal(Account& player) {
    // Without a row for the player's level no quest matches, and the list comes out empty.
    auto level = DataQuest_Challenge_Mission::Instance()->GetResourceByUserLevel(LevelOf(player));
    std::vector<MissionQuest> quests;
    for (auto& quest : DataQuest_Achievement::Instance()->GetResEnumerator())
        if (quest.Type() == _tagQUESTTYPE::CHALLENGE_MISSION && level &&
            quest.excelData.challenge_mission_level == level->excelData.challenge_mission_level &&
            IsCleared(player, quest.excelData.stage_limit))
            quests.push_back(&quest);
    // Progress is counted under the quest's value key, so two missions with one key would share a
    // counter. Closed missions that still hold a slot rule out their key as well.
    for (auto& [slot, mission] : Challenges(player).Datas)
        if (MissionQuest held = QuestOfMission(*mission))
            std::erase_if(quests, [&](auto& quest) { return quest->sValueKey == held->sValueKey; });
    return quests;
}

/// The more it asks for, the more it pays.
Ptr<ChallengeMissionData> DealMission(Account& player, int slot, const std::vector<MissionQuest>& quests) {
    // Draws by the weight in each row; callers make sure that the list is not empty.
    MissionQuest quest =
        Dice(player).OneOf(quests, [](auto& one) { return one->excelData.challenge_mission_probability; });
    auto& row = quest->excelData;
    auto mission = New<ChallengeMissionData>();
    mission->nSlot = slot;
    mission->nQuestIndex = row.index;
    mission->nRegDate = Now();
    mission->nRequire =
        Dice(player).Between(row.challenge_mission_require_min, row.challenge_mission_require_max);
    mission->nRewardIndex = row.rewarditem;
    // Scales the row's reward with the number drawn, rounding down: a row that pays 10 for 5 pays
    // 16 when 8 are asked for. The lower bound of 1 keeps a row without a requirement from
    // dividing by zero.
    mission->nRewardCount = row.count * mission->nRequire / std::max(row.require, 1);
    Challenges(player).Datas.Set(slot, mission);
    // Whatever was counted under this key before must not count towards the new mission.
    QuestsOf(player)->once.counters.DeleteData(quest->sValueKey);
    return mission;
}

// Fills free slots from the lowest up until `count` are dealt. The choice is made anew for every
// slot, because the mission just dealt rules out others with its key. Once nothing is left to
// choose from, later slots would fare no better, so it stops.
void DealMissions(Account& player, int count, bool (*isWanted)(const MissionQuest&) = nullptr) {
    for (int slot = 1; slot <= Tuning("c_challenge_mission_max_slot") && count > 0; ++slot) {
        if (Challenges(player).Datas.Has(slot)) continue;
        auto quests = MissionsToDeal(player);
        if (isWanted) std::erase_if(quests, std::not_fn(isWanted));
        if (quests.empty()) return;
        DealMission(player, slot, quests);
        --count;
    }
}

}  // namespace

// Only names the prize; granting it is up to the caller. The mission keeps its slot with a
// completion date, which is how a second claim is refused, until the next new day frees it.
Prize CloseMission(Account& player, const DataQuest_Achievement::groupData& quest) {
    auto mission = Need(Challenges(player).GetDataByQuestIndex(quest.excelData.index));
    QuestValueDatas& counters = QuestsOf(player)->once.counters;
    Need(mission->nCompleteDate == 0, Refusal::ALREADY_DONE);
    Need(counters.GetCount(quest.sValueKey) >= mission->nRequire, Refusal::NOT_NOW);
    mission->nCompleteDate = Now();
    // Deleted only after the check above has read it.
    counters.DeleteData(quest.sValueKey);
    return {mission->nRewardIndex, mission->nRewardCount};
}

/// The new mission is of the same mode, so that it takes the place of the old one in its list.
ANSWER(CI_ChangeChallengeMission, RESULT) {
    auto old = Need(Challenges(player).GetDataBySlot(request.Decode4()));
    Need(old->nCompleteDate == 0, Refusal::ALREADY_DONE);
    bool isOfRaid = ChallengeMissionDatas::IsBossRaidQuest(QuestOfMission(*old));
    // The old mission is still held here, so its own key is ruled out and the player cannot be
    // dealt the same quest again.
    auto quests = MissionsToDeal(player);
    std::erase_if(quests,
                  [=](auto& quest) { return ChallengeMissionDatas::IsBossRaidQuest(quest) != isOfRaid; });
    Need(!quests.empty(), Refusal::LIMIT_REACHED);

    int& changes = Character(player).ChallengeMissionChangeCount;
    // Compares the count from before this change: if 3 are free, the counts 0, 1 and 2 cost
    // nothing and the fourth change is paid. The reply carries the raised count.
    bool isFree = changes++ < Tuning("c_challenge_mission_refresh");
    // Called with 0 for a free change too, since the reply has a place for the cost either way.
    auto cost = Pay(player, _tagITEMID::GEM, isFree ? 0 : Tuning("c_challenge_mission_refresh_cost"));
    reply << changes << DealMission(player, old->nSlot, quests) << cost;
}

ON(NEW_DAY, Challenges) {
    auto& missions = Challenges(player).Datas;
    // Goes by slot number rather than through the map, as it removes entries on the way. Missions
    // that are not closed stay for another day and keep their slots, so fewer than the daily
    // number may be dealt.
    for (int slot = 1; slot <= Tuning("c_challenge_mission_max_slot"); ++slot)
        if (auto mission = DataAt(missions, slot); mission && mission->nCompleteDate != 0)
            missions.Remove(slot);
    DealMissions(player, Tuning("c_challenge_mission_creation"));
}

/// Missions of both modes since yesterday, one of them done.
ON(ADVANCED_SAMPLE, Challenges) {
    DealMissions(player, 3, [](auto& quest) { return !ChallengeMissionDatas::IsBossRaidQuest(quest); });
    DealMissions(player, 2, ChallengeMissionDatas::IsBossRaidQuest);
    for (auto& [slot, mission] : Challenges(player).Datas) {
        mission->nRegDate -= A_DAY;
        // The first slot gets its full count and the later ones a smaller part: with 12 required,
        // slot 1 has 12, slot 2 has 6 and slot 3 has 4.
        QuestsOf(player)->once.counters.SetData(QuestOfMission(*mission)->sValueKey,
                                                mission->nRequire / slot);
    }
}

AT_LOGIN(Challenges) {
    login.dChallengeMissionDatas = player.Part<ChallengeMissionDatas>();
}
