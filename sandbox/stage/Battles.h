#pragma once
#include "data/stage/DataStage_AreaBase.h"
#include "data/stage/DataStage_StageBase.h"
#include "sandbox/item/Grant.h"
#include "state/ValueData.h"
#include "state/stage/BattleResultData.h"

class InPacket;
struct CountedDeed;
struct DeckData;
struct LastBattleData;

// What the answers of all modes do when a battle begins and when it ends.

/// A stage with its area. Refuses one that does not exist.
struct StageOfArea {
    explicit StageOfArea(int index);

    const DataStage_StageBase::groupData& stage;
    const DataStage_AreaBase::groupData& area;
    AreaModeType mode;
};

/// The battle that was begun and not reported; it is told at the login. `StageIndex` 0: there is none.
LastBattleData& UnfinishedBattle(Account& player);
/// Whether a start goes on with that battle: then it costs nothing again.
bool Resumes(Account& player, int stage, int key);
LastBattleData& BeginBattle(Account& player, int stage, int key, const Ptr<DeckData>& deck);
/// Refuses unless that is the battle under way, and forgets it.
Ptr<LastBattleData> EndBattle(Account& player, int stage);

/// What stages and raids report.
struct BattleReport {
    explicit BattleReport(InPacket& request);

    Ptr<BattleResultData> result;
    Ptr<ValueDatas> questCounters;
    bool isEscape = false, isContinued = false, isAuto = false;
    std::string slotOrder;

    bool IsWin() const { return result->eResult == _tagGAME_RESULT_TYPE::WIN; }
};

/// Takes over what the client has counted for quests during the fight.
void CountBattleQuests(Account& player, const ValueDatas& questCounters);
void Count(Account& player, const std::vector<CountedDeed>& deeds);
/// Gives each of the player's own heroes in that deck so much experience; answers with them.
HeroDatas TrainDeck(Account& player, const DeckData& deck, int exp);
