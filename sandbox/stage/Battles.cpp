/*
 * Keeps the one unfinished battle of each account and books what a battle brings. BeginBattle
 * overwrites the record, Resumes compares with it, and EndBattle hands out a copy and clears it,
 * so a battle can be ended once. The counting functions and TrainDeck then pass a battle's results
 * on to quests and heroes.
 */
#include "sandbox/stage/Battles.h"

#include <set>

#include "data/quest/DataQuest_Achievement.h"
#include "sandbox/account/LoginState.h"
#include "sandbox/hero/Growth.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/quest/Quests.h"
#include "sandbox/server/Answer.h"
#include "state/ValueData.h"
#include "state/hero/DeckData.h"
#include "state/quest/QuestData.h"
#include "state/stage/LastBattleData.h"
#include "util/stage/StageDeeds.h"

// Each member is built from the one before, so their declaration order in the class matters.
StageOfArea::StageOfArea(int index)
    : stage(*Need(DataStage_StageBase::Instance()->FindResource(index))),
      area(*Need(DataStage_AreaBase::Instance()->FindResource(stage.excelData.area))),
      mode(area.eAreaModeType) {}

LastBattleData& UnfinishedBattle(Account& player) {
    return player.Part<LastBattleData>();
}

bool Resumes(Account& player, int stage, int key) {
    const LastBattleData& battle = UnfinishedBattle(player);
    return battle.StageIndex == stage && battle.DungeonSN == key;
}

LastBattleData& BeginBattle(Account& player, int stage, int key, const Ptr<DeckData>& deck) {
    LastBattleData& battle = UnfinishedBattle(player);
    battle.ClearData();
    battle.StageIndex = stage;
    battle.DungeonSN = key;
    // A copy, so that later changes to the given deck don't reach the battle.
    battle.sLastDeckData = new DeckData(*deck);
    return battle;
}

Ptr<LastBattleData> EndBattle(Account& player, int stage) {
    LastBattleData& battle = UnfinishedBattle(player);
    // Stage 0 is refused even if the record holds 0.
    Need(stage > 0 && battle.StageIndex == stage, Refusal::NOT_NOW);
    Ptr<LastBattleData> ended = new LastBattleData(battle);
    battle.ClearData();
    return ended;
}

// The reads follow the order of the packet and can't be rearranged.
BattleReport::BattleReport(InPacket& request)
    : result(Read<BattleResultData>(request)), questCounters(Read<ValueDatas>(request)) {
    isEscape = request.Decode4() != 0;
    isContinued = request.Decode4() != 0;
    isAuto = request.Decode4() != 0;
    slotOrder = request.DecodeStr();
}

void CountBattleQuests(Account& player, const ValueDatas& questCounters) {
    QuestsOf quests(player);
    std::set<QuestValueData*> counted;  // quests may share a counter, and each reports all that it got
    for (auto& [index, advance] : questCounters.Datas) {
        auto quest = Need(DataQuest_Achievement::Instance()->FindResource(index));
        Need(advance->nValueNum > 0);
        QuestValueData& counter = quests->StoresOf(quest->Type()).counters.Counter(quest->sValueKey);
        // Two quests that share a counter and both report 3 raise it by 3, not 6.
        if (counted.insert(&counter).second) counter.Count += advance->nValueNum;
    }
}

void Count(Account& player, const std::vector<CountedDeed>& deeds) {
    // A level sets a minimum, while other deeds add up.
    for (const auto& [deed, count, isLevel] : deeds)
        isLevel ? CountAtLeast(player, deed, count) : Count(player, deed, count);
}

HeroDatas TrainDeck(Account& player, const DeckData& deck, int exp) {
    HeroDatas trained;
    for (const SelectDeckHeroData& slot : deck.aSlotHero) {
        // Heroes lent by friends gain nothing here.
        Ptr<HeroData> hero = slot.nFriendCSN < 1 ? DataAt(Heroes(player), slot.nSlotHSN) : nullptr;
        if (!hero) continue;
        int level = hero->Level;
        AddExp(*hero, exp);
        if (hero->Level > level) Count(player, DeedsOfNewLevel(*hero, IsEventHero(player, hero->HSN)));
        // Heroes that gained no level are returned too.
        trained.Datas.Set(hero->HSN, hero);
    }
    return trained;
}

ANSWER(CI_CancelCrashStartExplore, PLAIN) {
    // Afterwards the battle can't be resumed or ended.
    UnfinishedBattle(player).ClearData();
}

AT_LOGIN(UnfinishedBattle) {
    login.sLastBattleData = player.Part<LastBattleData>();
}
