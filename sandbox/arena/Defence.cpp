// The player's defence in the arena: its team and its towers.
#include <set>

#include "data/hero/DataHero_HeroBase.h"
#include "data/hero/DataHero_Tower.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/item/Pay.h"
#include "sandbox/player/Moments.h"
#include "sandbox/quest/Quests.h"
#include "sandbox/server/Answer.h"
#include "state/Defaults.h"
#include "state/arena/GuardTowerData.h"
#include "state/hero/DeckData.h"

// Puts a new record in place of the tower's old one, then hands the quest the total over the
// towers. The total must be taken after SetData, or the level just gained would be missing from
// it.
static void SetTowerLevel(Account& player, int key, int level) {
    auto tower = New<GuardTowerData>();
    tower->GuardTowerDataIndex = key;
    tower->Level = level;
    auto& towers = player.Part<GuardTowerDatas>();
    towers.SetData(tower);
    CountAtLeast(player, QuestDeed{_tagQUESTCATEGORY::PVP_UPGRADE_TOWER}, towers.GetTotalLevel());
}

ANSWER(CI_Arena_Save_Defense_Deck, FLAG) {
    constexpr int NOBODY_DEFENDS = 20792, DEFENDERS = 4, HEXES = 9, GUARDIAN = 1, PRIEST = 5;
    Ptr<DeckData> deck = ReadOwnDeck(player, request);
    Need(deck->nKey == _tagDEFAULT::ARENA_DEFENSE_DECK_INDEX);
    std::set<int> kinds, hexes, classes;
    for (int slot = 0; slot < DeckData::SLOTS; ++slot) {
        const SelectDeckHeroData& member = deck->aSlotHero[static_cast<size_t>(slot)];
        if (member.nSlotHSN < 1) continue;
        HeroData& hero = OwnHero(player, member.nSlotHSN);
        int hex = deck->GetSlotOrder(hero.HSN);
        // Defenders stand in the first four slots, are no friend's heroes and differ in kind:
        // insert gives false for a HeroID that is already in the set.
        Need(slot < DEFENDERS && member.nFriendCSN < 1 && kinds.insert(hero.HeroID).second);
        Need(hex >= 1 && hex <= HEXES && hexes.insert(hex).second);
        classes.insert(NeedRow<DataHero_HeroBase>(hero.HeroID).classtype);
        hero.Lock = 1;
    }
    // A deck without heroes passes the loop above, so it is refused here, with a code of its own.
    Need(!kinds.empty(), NOBODY_DEFENDS);
    if (kinds.size() == DEFENDERS && classes.contains(GUARDIAN) && classes.contains(PRIEST))
        Count(player, _tagQUESTCATEGORY::PVP_DEFENCE_GUARDIAN_PRIEST);
    SetDeck(player, deck);
    reply << deck;
}

ANSWER(CI_Arena_LevelUp_Tower, RESULT) {
    int key = request.Decode4();
    const std::vector<int>& costs = Need(DataHero_Tower::Instance()->FindResource(key))->lLevelupCostValue;
    auto tower = player.Part<GuardTowerDatas>().GetData(key);
    // A tower without a record stands at level 0. The costs are indexed by the level to be
    // reached, so going from 3 to 4 takes costs[4]; the end of the table or a price of 0 is the
    // limit.
    auto next = static_cast<size_t>(tower ? tower->Level + 1 : 1);
    Need(next < costs.size() && costs[next] > 0, Refusal::LIMIT_REACHED);
    SetTowerLevel(player, key, static_cast<int>(next));
    reply << key << player.Part<GuardTowerDatas>() << Pay(player, _tagITEMID::HONORPOINT, costs[next]);
}

ON(ADVANCED_SAMPLE, ArenaTowers) {
    constexpr int LEVELS[] = {4, 10, 2};
    // Keys 1, 2 and 3 get the levels 4, 10 and 2.
    for (int key = 1; int level : LEVELS) SetTowerLevel(player, key++, level);
}
