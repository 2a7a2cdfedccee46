#pragma once
#include "data/stage/DataStage_AreaBase.h"
#include "data/stage/DataStage_StageBase.h"
#include "framework/StageChecks.h"

struct GMEventData;
struct HeroData;
struct HeroUnitData;
struct SpecialDungeonTicketData;

/// What waits in a stage, and what the player's progress has opened.
namespace UtilFunction {

/// Fills in the leader of the stage's last round; without one the hero stays as it is.
void GetStageLeaderHero(int nStageIndex, HeroData& sHeroData);
int GetStageTotalMonsterCount(int nStageIndex);  // of all rounds
/// The boss that the guild has to fight there now, or empty.
Ptr<HeroUnitData> GetGuildRaidBossHeroUnitData(int nStageIndex);
Ptr<HeroUnitData> GetGuildRaidBossHeroUnitData(int nStageIndex, int heroID, int level);  // this one there

bool IsStageCleared(int stage);
/// Whether all stages have three stars in the area that opens this one.
bool CheckAllClearArea(int nAreaID);
/// Whether the stage before it was cleared; for the first one of a higher difficulty, whether the area below
/// has all its stars.
bool IsStageOpen(const DataStage_StageBase::groupData& stage);
bool DifficultyCheckAllClearArea(int nDifficulty);  // for any area of that difficulty
bool CheckGame_OpenContents(int areaIndex);
/// Whether the player may summon: after a stage, or as soon as the lesson about summoning is done.
bool CheckGame_OpenGacha(bool isMsgPopup);

bool checkRepeatWarMode(
    const Ptr<const DataStage_AreaBase::groupData>& sAreaBase);  // its battles can be repeated
/// Tickets are only ever reset by the server.
inline bool CheckResetCalculateSpecialDungeonTicket(const Ptr<SpecialDungeonTicketData>&,
                                                    const Ptr<GMEventData>&) {
    return false;
}

inline constexpr int A_NEW_DAY_HAS_BEGUN = 21526;  // a text
/// When a new day has begun: true, and a message that leads to the home screen, which asks for the day's
/// news.
bool CheckDailyDataUpdateGotoLobby(int nMessage = A_NEW_DAY_HAS_BEGUN);
/// A message that leads to the world map.
void gotoArea(int ErrorCode);

}  // namespace UtilFunction
