/*
 * Shifts the units of a blow to other hexes. A request first has to pass the check on the target,
 * then the kind of move decides who goes where, and only a move that placed somebody is announced
 * and has the raid target range drawn again. New places are worked out from the hexes on which
 * both stood before the move.
 */
#include "battle/rules/attack/Knockback.h"

#include "battle/field/ShowCues.h"
#include "battle/field/map/MapTargets.h"
#include "battle/rules/RuleTerms.h"
#include "util/hero/Fired.h"

namespace Knockback {
namespace {

using Type = DataHero_SkillBase::SkillPosType;

constexpr int LONGEST_PUSH = 100;  // numbers above are patterns

// Dodging moves only the attacker, so nothing about the target can prevent it. Passing ignores a
// hold on the target, but a big unit or a dummy still blocks it.
bool CanMove(const PlayerBase& target, Type type) {
    if (type == Type::Dodge) return true;
    if (target.IsBig() || target.IsDummy()) return false;
    return type == Type::Pass || RuleTerms::HeroOf(target).m_nState_posfunc_hold <= 0;
}

// Without a hex the unit stays where it is, and the answer tells the caller so.
bool Place(PlayerBase& unit, const Ref<Hex>& hex) {
    if (hex) unit.PlaceOn(hex);
    return hex != nullptr;
}

/// Beyond `to`, as seen from `from`.
Ref<Hex> Beyond(const Ref<Hex>& from, const Ref<Hex>& to, int range) {
    return range > LONGEST_PUSH ? MapTargets::GetRangeCodePos(from, to, range)
                                : MapTargets::GetKnockbackPos(from, to, range);
}

/// One goes away from the other, who follows.
bool MoveInFile(PlayerBase& first, PlayerBase& follower, int range) {
    // Both hexes are kept before anybody moves, because placing the first unit changes its current
    // hex.
    Ref<Hex> front = first.m_sCurHex, back = follower.m_sCurHex;
    if (!Place(first, MapTargets::GetKnockbackPos(back, front, range))) return false;
    // The follower ends one hex short of the first: after a push of 3 it stands 2 beyond the
    // target's old hex. If there is no such hex, it takes the old one, which has just become free.
    if (!Place(follower, MapTargets::GetKnockbackPos(back, front, range - 1))) Place(follower, front);
    return true;
}

bool Move(PlayerBase& attacker, PlayerBase& target, Type type, int range, bool isFirstTarget) {
    Ref<Hex> from = attacker.m_sCurHex, at = target.m_sCurHex;
    switch (type) {
        case Type::Knockback:
            return Place(target, Beyond(from, at, range));
        case Type::Push:
            return MoveInFile(target, attacker, range);
        case Type::Pull:
            return MoveInFile(attacker, target, range);
        case Type::Pass:
            return Place(attacker, Beyond(from, at, range));
        case Type::Dodge:
            return Place(attacker, MapTargets::GetKnockbackPos(at, from, range));
        case Type::Draw:
            return Place(target, MapTargets::GetRangeCodePos(from, at, range));
        // The attacker steps back for the first target only, or a skill with several targets would
        // move him again for each. Both moves run before the answers are joined, so a target that
        // moved does not keep the attacker in place.
        case Type::StepBack: {
            bool targetMoved = Place(target, Beyond(from, at, range));
            bool attackerMoved = isFirstTarget && Place(attacker, Beyond(at, from, range));
            return targetMoved || attackerMoved;
        }
        default:
            return false;
    }
}

}  // namespace

bool KnockbackSkill(PlayerBase& sAttackerUnit, PlayerBase& sDefenderUnit, Type eSkillPosType, int nRange,
                    int curIndex) {
    if (&sAttackerUnit == &sDefenderUnit || !CanMove(sDefenderUnit, eSkillPosType)) return false;
    if (!Move(sAttackerUnit, sDefenderUnit, eSkillPosType, nRange, curIndex == 0)) return false;
    Fired::Push(static_cast<int>(eSkillPosType));
    g_Show->DrawBossRaidTargetRange();
    return true;
}

}  // namespace Knockback
