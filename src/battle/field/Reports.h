#pragma once
#include <string>

#include "battle/field/PlayerBase.h"

enum class _tagBattleReportType;
enum class _tagQUESTCATEGORY;
namespace StructResource {
struct stResData_SystemEffect;
}

enum class _tagArenaReportType { USE_TURN, HitBuff, MutilHit, Arena_Damage, totalDamage, maxDamage };

/// What a battle counts for its result, its score panel and the player's quests. The numbers are kept by the
/// `GameManager`; without one nothing is counted. Nothing here decides a fight.
namespace Reports {

/// Only while the round is played. With `maxDamage`, `nHSN` is the hero's id and `nBufferValue` the skill.
void AddReportData(_tagArenaReportType eReportType, bool bPlayerTeam, int nAddCount, int nHSN = 0,
                   int nBufferValue = 0);
void ChangeRoundResetReport();

void AddBattleReportData(const Ref<PlayerBase>& unit, _tagBattleReportType eType, int nAddCount);
void AddBattleReportData(bool bPlayerTeam, int nHSN, _tagBattleReportType eType, int nAddCount);
void AddBattleReportData(int nHRSN, _tagBattleReportType eType, int nAddCount);
void AddEffectReportData(const Ref<PlayerBase>& attacker, const Ref<PlayerBase>& target,
                         const StructResource::stResData_SystemEffect& systemEffect, int count,
                         SystemEffectTargetType targetType);

/// Counts an event for the quests that it advances.
void GetBattleQuestData(_tagQUESTCATEGORY eCategory, int nValue0, int nValue1, int nValue2, int nCount = 1,
                        int nValueHigh = 0);
/// Counts it twice: for quests that ask for the battle's mode, and for those that ask for its area.
void CountInModeAndArea(_tagQUESTCATEGORY eCategory, int nValue2 = 0, int nValueHigh = 0);

}  // namespace Reports
