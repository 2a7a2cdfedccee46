/*
 * Rebuilds the numbers about quests in one walk over the quest table: tallies by type, claimable
 * star quests by area, and the current and claimable guide quest of each season. `GetQuestCount`
 * resets them and hands each row to a `Recount`, which holds the player's state for that walk. The
 * getters read the tallies, so their answers are as old as the last walk, while
 * `Check_MainQuest_StepComplete` looks at the finished quests directly. Quests to announce are
 * gathered in `dCompleteQuestDatas`, which the walk adds to but does not empty.
 */
#include "util/quest/QuestCounts.h"

#include "data/ResManagerMessage.h"
#include "data/item/events/DataItem_event_Pass.h"
#include "data/stage/DataStage_AreaBase.h"
#include "net/requests/quest/QuestCounters.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/event/EventValueData.h"
#include "state/event/GMEventData.h"
#include "state/guild/GuildDungeonData.h"
#include "state/guild/GuildStore.h"
#include "state/quest/ChallengeMissionData.h"
#include "state/quest/QuestStore.h"
#include "state/stage/StageClearGrade.h"
#include "util/event/EventDays.h"
#include "util/guild/GuildLock.h"
#include "util/quest/QuestGates.h"
#include "util/quest/QuestRules.h"
#include "util/stage/Seasons.h"

namespace NetworkManager {

UserValue<int> nTarrowPassQuestClearCount, nEventGrowUpQuestClearCount;
// In these six, 0 means that there is no such quest.
UserValue<int> CurSeason1_MainQuestIndex, ClearSeason1_MainQuestIndex;
UserValue<int> CurSeason2_MainQuestIndex, ClearSeason2_MainQuestIndex;
UserValue<int> CurGuideQuestIndex, ClearGuideQuestIndex;
UserRecord<QuestDatas> dCompleteQuestDatas;

namespace {

// `total` and `finished` leave out the quests about clearing other quests; `claimable` includes
// them.
struct Tally {
    int total = 0, finished = 0, claimable = 0;
};
struct Tallies {
    std::map<_tagQUESTTYPE, Tally> byType;
    // Keyed by the `value0` of the quests, and holds only those that can be claimed.
    std::map<int, int> starQuestsByArea;
};
Static<Tallies> s_tallies;

/// One walk over the quest table.
class Recount {
public:
    using Row = DataQuest_Achievement::groupData;

    // An event quest that is locked is dropped here at once. One that is unlocked is counted for
    // its event and may be counted for a list as well.
    void Count(const Row& quest) {
        // Stands before the tests, so it runs for each row, also for those that are dropped below.
        SetForceQuestValueData(quest.Category(), quest.sValueKey);
        if (QuestRules::IsOfSeasonPass(quest)) {
            if (!m_pass || m_pass->nType != quest.excelData.event_check || !IsUnlocked(quest)) return;
            CountForSeasonPass(quest);
        } else if (m_growUp && m_growUp->nType == quest.excelData.event_check) {
            if (!IsUnlocked(quest)) return;
            CountForGrowUp(quest);
        }
        if (IsListed(quest)) CountForList(quest);
    }

private:
    /// What no list shows nobody can claim: its red dot would stay.
    bool IsListed(const Row& quest) const {
        using enum _tagQUESTTYPE;
        _tagQUESTTYPE type = quest.Type();
        if (quest.excelData.reveal == 0 || m_level < quest.excelData.lv_limit) return false;
        if (type == GUILD_QUEST || type == GUILDDUNGEON_QUEST) return m_hasGuild;
        return type == DAILY_QUEST || type == PLAYER_LEVEL || type == TOTAL_LOGIN || type == ONCE_QUEST ||
               type == STAGE_QUEST || type == CHALLENGE_MISSION || IsGuideQuest(type);
    }

    bool IsUnlocked(const Row& quest) const { return QuestRules::MeetsPreConditions(m_player, quest); }
    Ptr<QuestValueData> CounterOf(const Row& quest) const {
        return m_player.StoresOf(quest.Type()).counters.GetData(quest.sValueKey);
    }
    // A quest without a counter is not reached, even if it requires 0.
    bool IsReached(const Row& quest) const {
        auto counter = CounterOf(quest);
        return counter && counter->Count >= quest.excelData.require;
    }
    // Uses the player's level itself, so no counter is needed.
    bool HasLevelFor(const Row& quest) const { return m_level >= quest.excelData.require; }

    // An entry that is there already is left alone, so a further walk does not set it again.
    static void Announce(const Row& quest) {
        if (!dCompleteQuestDatas->Datas.Has(quest.excelData.index))
            dCompleteQuestDatas->SetIndex(quest.excelData.index);
    }

    void CountForSeasonPass(const Row& quest) {
        if (m_player.HasFinished(quest) || !IsReached(quest)) return;
        nTarrowPassQuestClearCount = nTarrowPassQuestClearCount + 1;
        // At the highest level of the pass the quest still counts, but is no longer announced.
        if (GetTarrowPassLevel() < DataItem_event_Pass::Instance()->GetMaxLevel()) Announce(quest);
    }

    void CountForGrowUp(const Row& quest) {
        if (m_player.HasFinished(quest)) return;
        // This category is measured by `nParam2` of the event's own value. It does not wait for a
        // day and is not announced.
        if (quest.Category() == _tagQUESTCATEGORY::QUEST_CLEAR_GROWUP) {
            auto progress = m_player.eventValues.GetData(m_growUp->nType);
            if (!progress || progress->nParam2 < quest.excelData.require) return;
        } else {
            bool isReached =
                quest.Category() == _tagQUESTCATEGORY::PLAYER_LEVEL ? HasLevelFor(quest) : IsReached(quest);
            // A quest with `mission_tap` 3 counts from day 3 on, even if it was reached on day 1.
            if (!isReached ||
                EventDays::GrowUpDay(m_player.eventValues, m_player.now) < quest.excelData.mission_tap)
                return;
            Announce(quest);
        }
        nEventGrowUpQuestClearCount = nEventGrowUpQuestClearCount + 1;
    }

    void CountForList(const Row& quest) {
        using enum _tagQUESTCATEGORY;
        Tally& tally = s_tallies->byType[quest.Type()];
        bool isFinished = m_player.HasFinished(quest);
        _tagQUESTCATEGORY category = quest.Category();
        // Nine ordinary daily quests and one QUEST_CLEAR_DAILY make a total of 9, yet all ten can
        // be claimable.
        if (category != QUEST_CLEAR_DAILY && category != QUEST_CLEAR_ONCE && category != QUEST_CLEAR_GUILD) {
            ++tally.total;
            tally.finished += isFinished;
        }
        // By now a locked quest is part of the total; it just cannot be claimed.
        if (!IsUnlocked(quest)) return;
        if (quest.Type() == _tagQUESTTYPE::CHALLENGE_MISSION)  // it can be dealt again
            tally.claimable += NoteChallengeMission(quest);
        else if (!isFinished)
            tally.claimable += NoteOpenQuest(quest);
    }

    // Each `Note…` files the quest where it belongs, and says whether it can be claimed.

    bool NoteOpenQuest(const Row& quest) {
        using enum _tagQUESTTYPE;
        auto& row = quest.excelData;
        switch (quest.Type()) {
            case DAILY_QUEST:
            case ONCE_QUEST:
            case GUILD_QUEST:
                if (!IsReached(quest)) return false;
                // The quest of the type's claim category can be claimed like the others, but is
                // not announced.
                if (quest.Category() != ClaimCategoryOf(quest.Type())) Announce(quest);
                return true;
            case PLAYER_LEVEL:
                return quest.Category() == _tagQUESTCATEGORY::PLAYER_LEVEL && HasLevelFor(quest);
            case STAGE_QUEST:
                // Measured by the stars earned in the area, not by a counter: where 30 are
                // required, 29 are too few.
                if (m_player.clearedStages.GetAreaStarGradeCount(row.value0) < row.require) return false;
                ++s_tallies->starQuestsByArea[row.value0];
                return true;
            case GUILDDUNGEON_QUEST:
                return row.reveal == 1 && IsReachedInTodaysGuildDungeon(quest);
            // A type that has no case and is no guide quest adds to the totals, but never to what
            // can be claimed.
            default:
                return IsGuideQuest(quest.Type()) && NoteGuideQuest(quest);
        }
    }

    bool IsReachedInTodaysGuildDungeon(const Row& quest) const {
        int today = Seasons::Weekday(m_player.now);
        auto area = DataStage_AreaBase::Instance()->GetResource(quest.excelData.value0);
        // For these areas `prev_stage` is compared with the weekday, so the quest can be claimed
        // only on the day of its dungeon.
        if (!area || area->excelData.prev_stage != today) return false;
        auto dungeon = UserData::mMyGuildDungeonDatas->GetData(today);
        return dungeon && dungeon->nAllSeasonBestRound >= quest.excelData.require;
    }

    bool NoteGuideQuest(const Row& quest) {
        if (!isOpenGuideQuest(quest.excelData.type) ||
            !QuestRules::IsOfCurrentStep(m_player.character, quest))
            return false;
        bool isReached = IsReached(quest);
        if (isReached) Announce(quest);

        // The order of the table decides. The first reached quest becomes the claimable one and
        // also the current one; until then the first quest seen is current. If 11 is not reached
        // but 12 and 13 are, `current` goes from 11 to 12, and both end at 12. This relies on both
        // having started at 0.
        auto offer = [&](UserValue<int>& current, UserValue<int>& claimable) {
            if (isReached && claimable == 0) claimable = quest.excelData.index;
            if (current == 0 || claimable == quest.excelData.index) current = quest.excelData.index;
        };
        switch (MainQuestSeason(quest.Type())) {
            case _tagMAINQUEST_SEASON::SEASON_1:
                offer(CurSeason1_MainQuestIndex, ClearSeason1_MainQuestIndex);
                break;
            case _tagMAINQUEST_SEASON::SEASON_2:
                offer(CurSeason2_MainQuestIndex, ClearSeason2_MainQuestIndex);
                break;
            case _tagMAINQUEST_SEASON::NONE:
                offer(CurGuideQuestIndex, ClearGuideQuestIndex);
                break;
        }
        // Each reached quest of the step adds to the tally, though only one index is kept as
        // claimable.
        return isReached;
    }

    bool NoteChallengeMission(const Row& quest) {
        auto mission = UserData::dChallengeMissionDatas->GetDataByQuestIndex(quest.excelData.index);
        // A mission that was not dealt or is already complete gets no counter here, and so cannot
        // be claimed.
        auto counter = mission && mission->nCompleteDate == 0 ? CounterOf(quest) : nullptr;
        if (!counter || counter->Count < 0) return false;
        // The alarm shows a mission's progress, too.
        if (quest.Category() != _tagQUESTCATEGORY::QUEST_CLEAR_ONCE)
            dCompleteQuestDatas->SetIndex(quest.excelData.index);
        // The dealt mission has its own requirement, which is used instead of the one in the row.
        return counter->Count >= mission->nRequire;
    }

    // Has to be declared first: members are initialised in this order, and those below read from
    // it.
    const QuestPlayer m_player = ThisPlayer();
    const Ptr<GMEventData> m_pass = m_player.events.GetTarrowPassGMEventData();
    const Ptr<GMEventData> m_growUp = m_player.events.GetData(_tagGMEVENT_TYPE::EVENTPAGE_GROWUP);
    const int m_level = m_player.character.GetPlayerLevel();
    // While guilds are locked, the player is treated as having none.
    const bool m_hasGuild = m_player.character.GuildSN > 0 && !AreGuildsLocked();
};

}  // namespace

void GetQuestCount() {
    *s_tallies = {};
    // The first two are added to during the walk, and the others are filled only while they are 0,
    // so old values would spoil the result.
    for (auto* number : {&nTarrowPassQuestClearCount, &nEventGrowUpQuestClearCount,
                         &CurSeason1_MainQuestIndex, &ClearSeason1_MainQuestIndex, &CurSeason2_MainQuestIndex,
                         &ClearSeason2_MainQuestIndex, &CurGuideQuestIndex, &ClearGuideQuestIndex})
        *number = 0;

    auto& table = DataQuest_Achievement::Instance();
    // Without the table all numbers stay at 0.
    if (!table) return;
    Recount recount;
    for (auto& quest : table->GetResEnumerator()) recount.Count(quest);
}

int GetQuestTotalCount(_tagQUESTTYPE type) {
    // Looking up a type that the walk has not met adds an empty tally, so the answer is 0.
    return s_tallies->byType[type].total;
}

int GetQuestFinishCount(_tagQUESTTYPE type) {
    return s_tallies->byType[type].finished;
}

int GetQuestClearCount(_tagQUESTTYPE type) {
    // A completed step counts as one thing to claim, whatever the tally says.
    return Check_MainQuest_StepComplete(MainQuestSeason(type)) ? 1 : s_tallies->byType[type].claimable;
}

bool IsGuideComplete(_tagQUESTTYPE type) {
    // The test for more than 0 keeps a type without any listed quests from passing as complete.
    return GetQuestTotalCount(type) > 0 && GetQuestFinishCount(type) == GetQuestTotalCount(type);
}

int GetStageQuestClearCount(int area) {
    return s_tallies->starQuestsByArea[area];
}

bool Check_MainQuest_StepComplete(_tagMAINQUEST_SEASON nSeason) {
    // No step gives false. A step with an empty list would count as complete, since `all_of` is
    // true for an empty range.
    auto step = QuestRules::MainQuestStep(*UserData::sCharacterData, nSeason);
    return step && std::ranges::all_of(
                       *step, [](int quest) { return UserData::dOnceQuestDatas->GetData(quest) != nullptr; });
}

std::string GetQuestTitle(_tagQUESTTYPE nType) {
    using enum _tagQUESTTYPE;
    constexpr int ACHIEVEMENTS = 20013;
    constexpr std::pair<_tagQUESTTYPE, int> TITLES[] = {
        {DAILY_QUEST, 20304},    {PLAYER_LEVEL, 20306},      {GUIDE_QUEST_1, 20528}, {GUIDE_QUEST_2, 75000},
        {GUIDE_QUEST_3, 20530},  {GUIDE_QUEST_4, 20531},     {GUIDE_QUEST_5, 20532}, {GUIDE_QUEST_6, 21048},
        {GUILD_QUEST, 20534},    {GUIDE_QUEST_7, 21047},     {GUIDE_QUEST_8, 25008}, {GUIDE_QUEST_9, 25009},
        {GUIDE_QUEST_10, 25013}, {CHALLENGE_MISSION, 21766},
    };
    // Types that are not in the table, such as STAGE_QUEST, get the general title.
    for (auto [type, title] : TITLES)
        if (type == nType) return ResManagerMessage::GetMsg(title);
    return ResManagerMessage::GetMsg(ACHIEVEMENTS);
}

}  // namespace NetworkManager
