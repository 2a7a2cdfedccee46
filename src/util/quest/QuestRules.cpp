/*
 * Decides which quests a deed counts for, changes their counters and files claimed quests. Match
 * walks the rows of the deed's category and tests subject, type, event and progress; Add, Raise
 * and Set change the counters of what is left. File stores a claim and may send it back through
 * Add as a deed of its own, so quests that count claims move on as well. QuestPlayer holds
 * references, so each change lands directly in the stores it was built from.
 */
#include "util/quest/QuestRules.h"

#include "data/quest/DataQuest_MainQuest.h"
#include "framework/time/ServerTime.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/event/EventStore.h"
#include "state/event/EventValueData.h"
#include "state/event/GMEventData.h"
#include "state/quest/QuestData.h"
#include "state/quest/QuestStore.h"
#include "state/stage/StageClearGrade.h"
#include "state/stage/StageStore.h"
#include "util/event/EventDays.h"
#include "util/guild/GuildLock.h"

// Every type other than daily and guild quests shares the `once` stores.
QuestPlayer::Stores QuestPlayer::StoresOf(_tagQUESTTYPE type) const {
    return type == _tagQUESTTYPE::DAILY_QUEST ? daily : type == _tagQUESTTYPE::GUILD_QUEST ? weekly : once;
}

bool QuestPlayer::HasFinished(const DataQuest_Achievement::groupData& quest) const {
    return StoresOf(quest.Type()).finished.GetDataAt(quest.excelData.index, now) != nullptr;
}

QuestPlayer ThisPlayer() {
    using namespace UserData;
    // Each store is dereferenced here, so all of them must exist before the first call.
    return {
        .now = UtilFunction::GetNowGmTimeSecond(),
        .character = *sCharacterData,
        .clearedStages = *dStageClearGrades,
        .events = *lGMEventDatas,
        .eventValues = *mEventValueDatas,
        .once = {*dOnceQuestDatas, *dOnceQuestValueDatas},
        .daily = {*dDailyQuestDatas, *dDailyQuestValueDatas},
        .weekly = {*dWeeklyQuestDatas, *dWeeklyQuestValueDatas},
    };
}

_tagQUESTCATEGORY ClaimCategoryOf(_tagQUESTTYPE type) {
    if (type == _tagQUESTTYPE::DAILY_QUEST) return _tagQUESTCATEGORY::QUEST_CLEAR_DAILY;
    if (type == _tagQUESTTYPE::GUILD_QUEST) return _tagQUESTCATEGORY::QUEST_CLEAR_GUILD;
    return type == _tagQUESTTYPE::ONCE_QUEST ? _tagQUESTCATEGORY::QUEST_CLEAR_ONCE : _tagQUESTCATEGORY::NONE;
}

namespace QuestRules {

namespace {

using QuestRow = DataQuest_Achievement::groupData;

// The three values must be equal, zeros included: a row with value0 = 0 does not stand for any
// stage. Only the score is a lower bound, and below 1 it asks for nothing; a value_high of 50
// takes 50 and 60 but not 49.
bool IsAbout(const QuestRow& quest, const QuestDeed& deed) {
    auto& row = quest.excelData;
    return row.value0 == deed.value0 && row.value1 == deed.value1 && row.value2 == deed.value2 &&
           (row.value_high < 1 || deed.valueHigh >= row.value_high);
}

// A type that is neither named here nor a guide quest never matches, so no deed moves its counter.
bool TypeCounts(const QuestPlayer& player, _tagQUESTTYPE type) {
    using enum _tagQUESTTYPE;
    if (type == GUILD_QUEST) return player.character.GuildSN > 0 && !AreGuildsLocked();
    return type == DAILY_QUEST || type == ONCE_QUEST || type == MONTHLY_QUEST || type == CHALLENGE_MISSION ||
           type == GACHA_QUEST || IsGuideQuest(type);
}

bool SeasonPassAllows(const QuestPlayer& player, const QuestRow& quest) {
    constexpr int DAILY_PAGE = 1, WEEKLY_PAGE = 2;
    constexpr std::pair<int, int> STAGE_THAT_OPENS_TAB[] = {{2, 100506}, {3, 100306}, {4, 100301}};

    auto& row = quest.excelData;
    auto pass = player.events.GetTarrowPassAt(player.now);
    // The two passes have separate quests: those of the pass that is not running now are refused.
    if (!pass || pass->nType != row.event_check) return false;
    // A week's quests stay open once their week has come: mission_tap 3 is refused in week 2 and
    // allowed in weeks 3 and 4.
    if (row.mission_category_check == WEEKLY_PAGE)
        return EventDays::TarrowPassWeek(player.events, player.now) >= row.mission_tap;
    // A daily tab that the list does not name, such as 1, needs no stage and falls through to
    // true.
    if (row.mission_category_check == DAILY_PAGE)
        for (auto [tab, stage] : STAGE_THAT_OPENS_TAB)
            if (tab == row.mission_tap) return player.clearedStages.GetData(stage) != nullptr;
    return true;
}

bool EventAllows(const QuestPlayer& player, const QuestRow& quest) {
    using enum _tagGMEVENT_TYPE;
    auto event = static_cast<_tagGMEVENT_TYPE>(quest.excelData.event_check);
    bool isOfPack = event == EVENTPAGE_STAGECLEAR_PACK || event == EVENTPAGE_STAGECLEAR_PACK2 ||
                    event == EVENTPAGE_TOWER_PACK;  // these count before they are bought
    if (event <= NONE || isOfPack) return true;
    // Must come before the general event test, which knows nothing of pages, weeks and tabs.
    if (IsOfSeasonPass(quest)) return SeasonPassAllows(player, quest);
    if (!player.events.GetDataAt(event, player.now)) return false;
    // Here mission_tap is a day: a quest of day 3 does not count on day 2. Quests that count the
    // event's claims are exempt and count from the start.
    if (event == EVENTPAGE_GROWUP && quest.Category() != _tagQUESTCATEGORY::QUEST_CLEAR_GROWUP)
        return EventDays::GrowUpDay(player.eventValues, player.now) >= quest.excelData.mission_tap;
    return true;
}

bool ProgressAllows(const QuestPlayer& player, const QuestRow& quest) {
    auto& row = quest.excelData;
    // Below 1, the quest counts at once, whatever the player's level, earlier quests or main quest
    // step.
    if (row.quest_check_type < 1) return true;
    if (row.lv_limit > 0 && player.character.GetPlayerLevel() < row.lv_limit) return false;
    return MeetsPreConditions(player, quest) && IsOfCurrentStep(player.character, quest);
}

/// A claim does not change the counters of these.
bool IsFiledWithoutCounter(const QuestRow& quest) {
    using enum _tagQUESTTYPE;
    _tagQUESTTYPE type = quest.Type();
    if (type == TOTAL_LOGIN) return quest.Category() == _tagQUESTCATEGORY::TOTAL_LOGIN_7DAYS;
    return type == MONTHLY_QUEST || type == GUILDDUNGEON_QUEST || type == TOWER_HARD_QUEST ||
           type == TOWER_ELEMENT_QUEST || type == LABYRINTH_REWARD_QUEST || type == STAGE_QUEST;
}

void CountForEvent(const QuestPlayer& player, const QuestRow& quest) {
    auto& row = quest.excelData;
    if (row.event_check < 1 || !player.events.GetDataAt(row.event_check, player.now)) return;
    // Quests that count claims find the event's number in value0. For a season pass, page and tab
    // must match too; for other events value1 and value2 stay 0, so only rows with zeros there
    // match.
    QuestDeed claim{_tagQUESTCATEGORY::EVENT_QUEST_CLEAR_COUNT, row.event_check};
    if (IsOfSeasonPass(quest)) {
        claim.value1 = row.mission_category_check;
        claim.value2 = row.mission_tap;
    }
    // Goes through Match again, but ends there, since Add changes counters without filing
    // anything.
    Add(player, claim, 1);
}

/// Gives `change` each counter of the quests that match, once.
template <class F>
Quests ChangeCounters(const QuestPlayer& player, const QuestDeed& deed, const F& change) {
    Quests matched = Match(player, deed);
    std::vector<const QuestValueData*> changed;
    for (auto& quest : matched) {
        QuestValueData& counter = player.StoresOf(quest->Type()).counters.Counter(quest->sValueKey);
        // Quests with the same value key in the same store share a counter, recognised by its
        // address. Without this test, adding 5 for two such quests would take the counter from 3
        // to 13 instead of 8.
        if (std::ranges::find(changed, &counter) != changed.end()) continue;
        changed.push_back(&counter);
        // Has to precede the change, so that the deed is counted on top of what the new month
        // starts with.
        counter.BeginNewMonth(player.now);
        change(counter.Count);
    }
    return matched;
}

}  // namespace

Quests Match(const QuestPlayer& player, const QuestDeed& deed) {
    Quests matched;
    auto& table = DataQuest_Achievement::Instance();
    if (!table) return matched;
    for (auto& quest : table->GetResEnumerator(static_cast<int>(deed.category))) {
        if (quest.Category() != deed.category) break;  // the category has no quests
        if (IsAbout(quest, deed) && TypeCounts(player, quest.Type()) && EventAllows(player, quest) &&
            ProgressAllows(player, quest))
            matched.push_back(&quest);
    }
    return matched;
}

Quests Add(const QuestPlayer& player, const QuestDeed& deed, int count) {
    return ChangeCounters(player, deed, [=](int& counted) { counted += count; });
}

// A lower number changes nothing: a counter of 5 becomes 7 when raised to 7 and stays 5 when
// raised to 3.
Quests Raise(const QuestPlayer& player, const QuestDeed& deed, int count) {
    return ChangeCounters(player, deed, [=](int& counted) { counted = std::max(counted, count); });
}

// Overwrites, so it can also lower a counter, which Raise cannot.
Quests Set(const QuestPlayer& player, const QuestDeed& deed, int count) {
    return ChangeCounters(player, deed, [=](int& counted) { counted = count; });
}

void File(const QuestPlayer& player, const QuestRow& quest, const Ptr<QuestData>& finished,
          const Ptr<QuestValueData>& counter) {
    auto stores = player.StoresOf(quest.Type());
    _tagQUESTCATEGORY claims = ClaimCategoryOf(quest.Type());
    bool hasBonus = claims != _tagQUESTCATEGORY::NONE;
    // These types store both the finished quest and its counter; the next branch leaves the
    // counter alone. A type in neither branch stores nothing here, but its claim can still count
    // for an event below.
    if (hasBonus || quest.Type() == _tagQUESTTYPE::PLAYER_LEVEL || IsGuideQuest(quest.Type())) {
        stores.finished.SetData(finished);
        stores.counters.SetData(counter);
    } else if (IsFiledWithoutCounter(quest)) {
        stores.finished.SetData(finished);
    }
    // A claimed daily quest adds 1 to the daily claim counter. The quests that ask for those
    // claims are left out, or claiming one would advance its own counter; so are quests with
    // `reveal` below 1.
    if (hasBonus && quest.Category() != claims && quest.excelData.reveal > 0)
        stores.counters.AddData(QuestValueKey(claims), 1);
    CountForEvent(player, quest);
}

// Numbers below 1 are empty links, and a quest without links is a starting point that passes. With
// links 0, 12 and 15 and only 15 finished, this is true while MeetsPreConditions is false.
bool FollowsAnyFinished(const QuestPlayer& player, const QuestRow& quest) {
    auto& row = quest.excelData;
    bool isLinked = false;
    for (int before : {row.pre_quest_condition1, row.pre_quest_condition2, row.pre_quest_condition3}) {
        if (before > 0 && player.StoresOf(quest.Type()).finished.GetDataAt(before, player.now)) return true;
        isLinked |= before > 0;
    }
    return !isLinked;
}

bool MeetsPreConditions(const QuestPlayer& player, const QuestRow& quest) {
    auto& row = quest.excelData;
    // Earlier quests are looked up in the store of this quest's own type, so a link only works
    // between quests that share a store.
    for (int before : {row.pre_quest_condition1, row.pre_quest_condition2, row.pre_quest_condition3})
        if (before > 0 && !player.StoresOf(quest.Type()).finished.GetDataAt(before, player.now)) return false;
    return true;
}

// The character keeps the last act and step behind them, so 0 and 0 lead to act 1, step 1. Any
// season but the first is read as the second; MainQuestStep turns NONE away before it asks.
std::pair<int, int> NextMainQuestStep(const CharacterData& character, _tagMAINQUEST_SEASON season) {
    if (season == _tagMAINQUEST_SEASON::SEASON_1)
        return {character.MainQuestAct + 1, character.MainQuestStep + 1};
    return {character.MainQuestAct2 + 1, character.MainQuestStep2 + 1};
}

std::optional<std::vector<int>> MainQuestStep(const CharacterData& character, _tagMAINQUEST_SEASON season) {
    if (season == _tagMAINQUEST_SEASON::NONE) return {};
    auto [act, step] = NextMainQuestStep(character, season);
    auto row = DataQuest_MainQuest::Instance()->FindResource(static_cast<int>(season), act, step);
    if (!row) return {};
    return row->excelData.Quests();
}

bool IsOfCurrentStep(const CharacterData& character, const QuestRow& quest) {
    auto season = MainQuestSeason(quest.Type());
    if (season == _tagMAINQUEST_SEASON::NONE) return true;
    auto step = MainQuestStep(character, season);
    // Without a row for the step the season is over, and all its main quests are refused.
    return step && std::ranges::find(*step, quest.excelData.index) != step->end();
}

bool IsOfSeasonPass(const QuestRow& quest) {
    auto event = static_cast<_tagGMEVENT_TYPE>(quest.excelData.event_check);
    return event == _tagGMEVENT_TYPE::EVENTPAGE_TARROW_PASS ||
           event == _tagGMEVENT_TYPE::EVENTPAGE_TARROW_PASS2;
}

}  // namespace QuestRules
