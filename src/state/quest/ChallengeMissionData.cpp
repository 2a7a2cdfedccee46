/*
 * Keeps the challenge missions by slot and answers which are open, new or ready to claim. Missions
 * arrive by decoding or through SetData, and both ways end in MarkIfNew, which marks the slot and
 * raises the count in sIndicatorData. Progress is not stored in the mission: it is read from
 * dOnceQuestValueDatas under the value key of the quest's table row. The lists for arena and boss
 * raid leave out completed missions and feed the counting methods.
 */
#include "state/quest/ChallengeMissionData.h"

#include "engine/base/Describe.h"
#include "engine/base/Random.h"
#include "framework/time/ServerTime.h"
#include "state/account/IndicatorData.h"
#include "state/account/LobbyStore.h"
#include "state/quest/QuestData.h"
#include "state/quest/QuestStore.h"

DESCRIBE(ChallengeMissionData, nSlot, nQuestIndex, nRegDate, nRewardIndex, nRewardCount, nCompleteDate,
         nRequire, LOCAL, nRefreshDate)
DESCRIBE(ChallengeMissionDatas, Datas, LOCAL, m_dNewQuest)

static DataQuest_Achievement::Quest QuestOf(const ChallengeMissionData& mission) {
    return DataQuest_Achievement::Instance()->GetResource(mission.nQuestIndex);
}

void ChallengeMissionDatas::OnDecoded() {
    for (auto& [slot, mission] : Datas) MarkIfNew(*mission);
}

void ChallengeMissionDatas::MarkIfNew(const ChallengeMissionData& mission) {
    constexpr int NEW_FOR_SECONDS = 300;
    // An exchanged mission counts from its exchange if that came later than its registration.
    int64_t dealt = std::max(mission.nRegDate, mission.nRefreshDate);
    // The distance is taken both ways, so a date slightly ahead of the clock is new as well. At
    // 299 seconds a mission is still new, at 300 it is old.
    bool isOld = std::abs(dealt - UtilFunction::GetNowGmTimeSecond()) >= NEW_FOR_SECONDS;
    if (isOld || mission.nCompleteDate > 0) return;
    m_dNewQuest.Set(mission.nSlot, 1);
    ++UserData::sIndicatorData->nAddChallengeMissionCount;
}

void ChallengeMissionDatas::SetData(const Ptr<ChallengeMissionData>& sData) {
    Datas.Set(sData->nSlot, sData);
    // The counter is found by the quest's key, so a mission whose quest has no table row leaves
    // the counters alone.
    if (auto quest = QuestOf(*sData)) UserData::dOnceQuestValueDatas->DeleteData(quest->sValueKey);
    MarkIfNew(*sData);
}

void ChallengeMissionDatas::SetDatas(const ChallengeMissionDatas& dDatas) {
    // Goes through SetData, so each mission taken over also drops its old counter and may be
    // marked as new.
    for (auto& [slot, mission] : dDatas.Datas) SetData(mission);
}

Ptr<ChallengeMissionData> ChallengeMissionDatas::GetDataByQuestIndex(int nQuestIndex) const {
    return FirstWith(Datas, &ChallengeMissionData::nQuestIndex, nQuestIndex);
}

Ptr<ChallengeMissionData> ChallengeMissionDatas::GetDataQuick(bool bossRaidOnly) const {
    Missions open;
    for (auto& [slot, mission] : Datas) {
        if (mission->nCompleteDate > 0) continue;
        if (auto quest = QuestOf(*mission)) {
            if (bossRaidOnly && !IsBossRaidQuest(quest)) continue;
            // With nRequire 3 and a count of 3 the mission is returned at once, and later slots
            // are not looked at.
            if (UserData::dOnceQuestValueDatas->GetCount(quest->sValueKey) >= mission->nRequire)
                return mission;
        }
        open.push_back(mission);
    }
    // Nothing can be claimed here, so one of the collected missions is drawn at random.
    return open.empty() ? nullptr : open[Random::Range(0, static_cast<int>(open.size()))];
}

bool ChallengeMissionDatas::IsBossRaidQuest(const DataQuest_Achievement::Quest& row) {
    // The quest type has to be checked too: BOSSRAID_ALL is 0, so another quest with 0 in that
    // field would pass.
    return row && row->Type() == _tagQUESTTYPE::CHALLENGE_MISSION &&
           IsBossRaidQuest(row->excelData.challenge_mission_type);
}

bool ChallengeMissionDatas::IsBossRaidQuest(int nChallengeMissionType) {
    using enum _tagQUEST_CHALLENGEMISSIONTYPE;
    auto type = static_cast<_tagQUEST_CHALLENGEMISSIONTYPE>(nChallengeMissionType);
    // Relies on the boss raid values being consecutive, 0 to 5; ARENA, 10, lies outside.
    return type >= BOSSRAID_ALL && type <= BOSSRAID_DARK;
}

bool ChallengeMissionDatas::IsAranaQuest(int nChallengeMissionType) {
    return nChallengeMissionType == static_cast<int>(_tagQUEST_CHALLENGEMISSIONTYPE::ARENA);
}

bool ChallengeMissionDatas::IsSelectedTabQuest(int nQuestIndex, int nSubTabType) {
    constexpr int ARENA_TAB = 0, BOSS_RAID_TAB = 1;
    auto quest = DataQuest_Achievement::Instance()->GetResource(nQuestIndex);
    if (!quest) return false;
    int type = quest->excelData.challenge_mission_type;
    return (nSubTabType == ARENA_TAB && IsAranaQuest(type)) ||
           (nSubTabType == BOSS_RAID_TAB && IsBossRaidQuest(type));
}

bool ChallengeMissionDatas::IsActivetedQuest(int nQuestIndex) const {
    // A completed mission does not end the search, as another slot may hold the same quest still
    // open.
    for (auto& [slot, mission] : Datas)
        if (mission->nQuestIndex == nQuestIndex && mission->nCompleteDate == 0) return true;
    return false;
}

void ChallengeMissionDatas::ClearNewChallengeMissionInfo(int nSlot) {
    // The count drops only if the slot was marked, so a second call for it changes nothing.
    if (m_dNewQuest.Remove(nSlot)) --UserData::sIndicatorData->nAddChallengeMissionCount;
}

void ChallengeMissionDatas::ClearNewChallengeMissionInfoAll() {
    UserData::sIndicatorData->nAddChallengeMissionCount = 0;
    m_dNewQuest.Clear();
}

int ChallengeMissionDatas::Count() const {
    int count = 0;
    for (auto& [slot, mission] : Datas) count += mission->nCompleteDate == 0;
    return count;
}

ChallengeMissionDatas::Missions ChallengeMissionDatas::GetQuestList(
    const std::function<bool(int)>& predicate) const {
    Missions list;
    for (auto& [slot, mission] : Datas) {
        if (mission->nCompleteDate > 0) continue;
        auto quest = QuestOf(*mission);
        // Missions without a table row are left out, so the list can be shorter than Count() says.
        if (quest && predicate(quest->excelData.challenge_mission_type)) list.push_back(mission);
    }
    return list;
}

ChallengeMissionDatas::Missions ChallengeMissionDatas::GetArenaQuestList() const {
    return GetQuestList(IsAranaQuest);
}

ChallengeMissionDatas::Missions ChallengeMissionDatas::GetBossRaidQuestList() const {
    // The lambda picks the overload that takes an int; the bare name would be ambiguous.
    return GetQuestList([](int type) { return IsBossRaidQuest(type); });
}

int ChallengeMissionDatas::GetQuestClearCount(const Missions& list) {
    int count = 0;
    for (auto& mission : list) {
        auto quest = QuestOf(*mission);
        auto counter = quest ? UserData::dOnceQuestValueDatas->GetData(quest->sValueKey) : nullptr;
        // Without a counter a mission is not clear, even if it requires 0.
        count += counter && counter->Count >= mission->nRequire;
    }
    return count;
}

int ChallengeMissionDatas::GetNewQuestCount(const Missions& list) const {
    int count = 0;
    // Completing a mission does not remove its mark here, so both conditions are tested.
    for (auto& mission : list) count += mission->nCompleteDate == 0 && IsNewChallengeMission(mission->nSlot);
    return count;
}
