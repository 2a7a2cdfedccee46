// The rewards of the steps of the main quest, and how far the sample account is with all its quests.
#include "data/quest/DataQuest_MainQuest.h"
#include "sandbox/account/Character.h"
#include "sandbox/item/Grant.h"
#include "sandbox/player/Moments.h"
#include "sandbox/quest/QuestClaims.h"
#include "sandbox/quest/Quests.h"
#include "sandbox/server/Answer.h"
#include "sandbox/stage/Progress.h"

/// Moves the player on; answers with the acts that are done, and the steps of the next.
static std::pair<int, int> FinishMainQuestStep(CharacterData& character, _tagMAINQUEST_SEASON season) {
    bool isFirst = season == _tagMAINQUEST_SEASON::SEASON_1;
    // These are references, so the changes below go straight into the character. Any season but
    // SEASON_1 uses the second pair.
    int& acts = isFirst ? character.MainQuestAct : character.MainQuestAct2;
    int& steps = isFirst ? character.MainQuestStep : character.MainQuestStep2;
    ++steps;
    // The lookup sees the step just raised, so finding nothing means that the act has run out. In
    // an act of three steps, act 0 step 2 becomes step 3, finds none, and ends as act 1 step 0.
    if (!QuestRules::MainQuestStep(character, season)) {
        ++acts;
        steps = 0;
    }
    return {acts, steps};
}

ANSWER(CI_MainQuestReward, RESULT) {
    int number = request.Decode4();
    auto season = static_cast<_tagMAINQUEST_SEASON>(number);
    auto quests = Need(QuestRules::MainQuestStep(Character(player), season), Refusal::ALREADY_DONE);
    // Each quest of the step must be on record as finished; a counter that has merely reached its
    // goal is not enough.
    for (int quest : *quests) Need(QuestsOf(player)->once.finished.Datas.Has(quest), Refusal::NOT_NOW);

    // Read before FinishMainQuestStep below, which changes the position that this is worked out
    // from; afterwards the reward of a later step would be looked up.
    auto [act, step] = QuestRules::NextMainQuestStep(Character(player), season);
    auto& row = NeedRow<DataQuest_MainQuest>(number, act, step);
    Gains gains = Grant(player, row.rewardItem, row.Count);
    // The reply carries the position after the move, not the act and step that the reward was
    // found by.
    auto [acts, steps] = FinishMainQuestStep(Character(player), season);
    reply << number << acts << steps << row.rewardItem;
    if (row.isHeroReward >= 1)
        reply << gains.heroes;
    else
        reply << gains.Item();
}

/// It has played for weeks, and claimed most of what that has won: each list has something left.
ON(ADVANCED_SAMPLE, Quests) {
    using enum _tagQUESTCATEGORY;
    constexpr std::pair<int, int> COUNTS[] = {
        {60001, 5},   {60002, 1},   {60004, 1},    {60005, 1},   {60009, 1},  // today
        {60103, 10},  {60104, 340}, {60105, 20},   {60106, 6},                // this week
        {60201, 420}, {60502, 40},  {729031, 18},  {729401, 60}, {729441, 12}, {729442, 8},
        {729443, 3},  {729481, 25}, {729502, 120}, {729504, 64}, {729503, 9},  {729406, 12},
    };
    // The last loop passes these over, so that their rewards stay open. 60001, for example, has
    // its counter set to 5 above, but is not filed there.
    constexpr int LEFT_TO_CLAIM[] = {60001, 60004, 60103, 729012, 729443, 60517};
    constexpr int MAIN_STEPS = 5;

    auto& table = *DataQuest_Achievement::Instance();
    QuestsOf quests(player);
    for (auto [index, count] : COUNTS) {
        // The row itself names the store and the key, so the count lands where
        // QuestClaims::IsReached reads it.
        auto quest = table.GetResource(index);
        quests->StoresOf(quest->Type()).counters.SetData(quest->sValueKey, count);
    }
    for (auto& [stage, grade] : ClearedStages(player).Datas)
        Count(player, QuestDeed{EXPLORE_CLEAR_STAGE, stage});

    for (int steps = 0; steps < MAIN_STEPS; ++steps) {
        auto step = QuestRules::MainQuestStep(Character(player), _tagMAINQUEST_SEASON::SEASON_1);
        // The quests are filed before the position moves on, because the next round asks for the
        // step at the new position. Finish gives no rewards.
        for (int index : *step) QuestClaims::Finish(player, *table.GetResource(index));
        FinishMainQuestStep(Character(player), _tagMAINQUEST_SEASON::SEASON_1);
    }
    // This comes last because IsReached depends on the counters and on the main quest's position,
    // both set above.
    for (auto& quest : table.GetResEnumerator()) {
        auto& row = quest.excelData;
        bool isListed =
            ClaimCategoryOf(quest.Type()) != _tagQUESTCATEGORY::NONE || IsGuideQuest(quest.Type());
        if (isListed && row.reveal > 0 && row.event_check == 0 &&
            !std::ranges::count(LEFT_TO_CLAIM, row.index) && !quests->HasFinished(quest) &&
            QuestClaims::IsReached(player, quest))
            QuestClaims::Finish(player, quest);
    }
}
