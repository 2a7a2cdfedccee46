#pragma once
#include <string>

#include "data/stage/DataStage_StageBase.h"

struct FriendData;
struct HeroData;
struct HeroUnitDatas;
struct ReplayData;
struct ReplayInGameData;

namespace PreLocalStatus {

/// What one battle is fought with. `BattleEntry` writes all of it into `g_SelectStageInfo`, and the battle
/// takes a copy of its own, so it is not touched by what the menus choose meanwhile.
struct BattleChoice {
    explicit BattleChoice(int stageIndex = 0);
    BattleChoice(const BattleChoice& other);
    BattleChoice& operator=(const BattleChoice& other);
    ~BattleChoice();

    int StageIndex() const { return _stageIndex; }
    Ptr<const DataStage_StageBase::groupData> tableStageBase;           // empty when there is no such stage
    int choice_RoundId = 0, choice_MapItemId = 0, choice_MapTheme = 0;  // of its first round
    std::string choice_RoundKey;
    int nRID = 0;  // which rift, raid, opponent or floor; 0 for a plain stage

    Ptr<HeroUnitDatas> sHeroUnitDatas;  // the monsters of the round
    bool bUseFriend = false;
    Ptr<FriendData> sFriendData;
    Ptr<HeroData> sFriendHeroData;
    Ptr<ReplayData> sReplayData;  // set both after the stage
    Ptr<ReplayInGameData> sReplayInGameData;
    bool bReplayMode() const { return static_cast<bool>(sReplayData); }

    bool bPracticeGame = false;      // a raid that costs no ticket
    int nGuildWarMapThemeIndex = 0;  // above 0: in place of the stage's theme
    int nLastArenaWeekBuffIndex = 0;
    int nPreviewHeroID = 0, nPreviewHeroCostume = 0;  // tried on in the training stage

protected:
    void LookUpStage(int index);
    int _stageIndex = 0;
};

}  // namespace PreLocalStatus
