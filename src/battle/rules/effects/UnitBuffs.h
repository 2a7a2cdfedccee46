#pragma once
#include <optional>

#include "util/hero/StructSystemEffect.h"

/// Effects that pass from unit to unit, and the states that take a unit's turn from it.
namespace UnitBuffs {

constexpr int ALL = 99;  // as a count in a table

/// After its effects have changed: ends a provoke or a share of damage whose other unit is gone, and has the
/// marks drawn anew.
void UpdateBuffIcon(PlayerBase& unit);

// These answer with how many. A provoke never passes; a share of damage is lost on the way.
int AddStealBuff(PlayerBase& thief, PlayerBase& sTarget, int nStealCount, int nAddTurn);
/// With `ALL` as its turns, a copy lasts as long as what it was made from.
int AddCopyBuff(PlayerBase& unit, const PlayerBase& sTarget, int nCopyCount, int nRemainTurn);
int AddCopyDeBuff(PlayerBase& unit, const PlayerBase& sTarget, int nCopyCount, int nRemainTurn);
/// None when there was one to give, and the target reflects debuffs.
std::optional<int> GiveDebuff(PlayerBase& giver, PlayerBase& sTarget, int nGiveCount, int nAddRemainTurn);
/// Hands all its buffs to its team, when `on` is 1 or more; it loses them unless it `keeps` them.
void ShareBuff(PlayerBase& giver, int on, int keeps, SystemEffectTargetType eTargetType);
/// Lets its marked effects of one type, or of any other number all, last longer or shorter.
int AddBuffCoolTime(PlayerBase& unit, int nBuffType, int nAddBuffCoolTime);

/// A state of one turn and `nAddTurn` that comes with a blow: no chance, no resistance. False, and a text,
/// when the target is immune.
bool AddInstantState(PlayerBase& caster, std::string_view sState, PlayerBase& sTarget, float nDelayTime,
                     int nAddTurn, float nParam1);
/// The same past all immunities.
bool AddDebuffReflectInstantState(PlayerBase& caster, std::string_view sState, PlayerBase& sTarget,
                                  float nDelayTime, int nAddTurn, float nParam1);
/// Whether bosses and the steadfast shrug off this effect from that caster.
bool ShrugsOff(const PlayerBase& unit, std::string_view key, const PlayerBase& caster);

// At the start of its turn: whether it is in that state, which it then says.
constexpr float STATE_TEXT_SECONDS = 0.5f;
bool stateBuff(const PlayerBase& unit);  // stunned or asleep
bool UpdatePanicBuff(const PlayerBase& unit);
/// Ends a provoke whose provoker is gone. True only when it was said.
bool UpdateProvokeBuff(PlayerBase& unit, bool bShowMessage);
/// Ends a share of damage whose guardian has fallen. True while it lasts.
bool UpdateDmgShareBuff(PlayerBase& unit);

/// Whether its passives rest: it is stunned or asleep.
bool GetPassBuffState(const PlayerBase& unit);
/// Whether it is the player's last hero, on foot and with nothing for close combat: he may be stuck.
bool checkAttackStopped(const PlayerBase& unit);

}  // namespace UnitBuffs
