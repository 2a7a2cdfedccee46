/*
 * Changes a unit's speed gauge, its cooldowns and some related counters, and keeps them within
 * their bounds. A cooldown change goes one of two ways: MoveNow alters nRemainTurn at once, while
 * HoldFor and HoldForAll gather it in nTempAddSkillCool. UpdateUsedMagicRemainTurn later pays out
 * what was held, starts the cooldown of the used skill and counts the others down. Locked slots
 * keep their turns throughout.
 */
#include "battle/rules/Gauges.h"

#include "battle/rules/RuleTerms.h"
#include "battle/rules/Say.h"
#include "battle/rules/attack/DamageLog.h"

namespace Gauges {
namespace {

using namespace RuleTerms;

constexpr int FULL_COOLDOWN = 99;  // so long a change is not even counted down in its first turn

int Moved(const UnitSkillData& slot, int turns) {
    // With 2 turns left of 5, a change of -3 gives 0 and one of +99 gives 5.
    return std::min(std::max(slot.nRemainTurn + turns, 0), slot.nCoolTime);
}

bool HasCooldown(const Ptr<const SkillRow>& skill) {
    return skill && skill->excelData.skill_cool > 0;
}

bool MoveNow(UnitSkillData& slot, int turns) {
    if (slot.m_bLock) return false;
    int before = std::exchange(slot.nRemainTurn, Moved(slot, turns));
    return slot.nRemainTurn != before;
}

bool HoldForAll(PlayerBase& unit, int turns) {
    // The selected skill begins its cooldown when the turn ends, so a held change can reach it
    // although its slot shows nothing to change yet.
    bool willChange = HasCooldown(unit.SelectedSkill());
    for (auto& slot : unit.m_lSkillData) {
        if (!slot.m_bLock) slot.nTempAddSkillCool += turns;
        // Judges the whole amount held so far: +2 after an earlier -2 leaves 0, which changes
        // nothing.
        willChange |= Moved(slot, slot.nTempAddSkillCool) != slot.nRemainTurn;
    }
    return willChange;
}

bool HoldFor(const PlayerBase& unit, UnitSkillData& slot, int turns) {
    if (slot.m_bLock) return false;
    // The amount is held from here on; the lines below only work out the answer.
    slot.nTempAddSkillCool += turns;
    auto skill = DataHero_SkillBase::Instance()->GetResource(slot.nSkillID);
    if (!skill) return false;
    if (slot.nSkillID == unit.m_nSelectSkillID) return HasCooldown(skill);
    // A rise has room only below the full cooldown, a fall only above 0.
    return turns > 0 ? slot.nRemainTurn < slot.nCoolTime : slot.nRemainTurn > 0;
}

}  // namespace

void AddTurnSpeedGauge(PlayerBase& unit, int nAddGauge) {
    unit.m_nTurnValue = std::max(unit.m_nTurnValue + ToFloat(nAddGauge), 0.f);
}

void AddTurnSpeedGauge_Lost_HP(PlayerBase& unit, int nAddGauge) {
    UtilFunction::DamageLog(
        "====================================AddTurnSpeedGauge_Lost_HP Start "
        "===============================");
    UtilFunction::DamageLog("AddTurnSpeedGauge_Lost_HP  UpValue: {0}", nAddGauge);
    Say::Effect(unit, "Ef_Buff_GuageUp");
    AddTurnSpeedGauge(unit, nAddGauge);
}

void AddInstantTurnSpeedValue(PlayerBase& unit, int nAddValue, int nAddGague) {
    int& speed = HeroOf(unit).m_nInstantTurnSpeed;
    // What the floor cuts off is not passed on to the gauge: a speed of 10 changed by -15 becomes
    // 0, and the gauge moves by its own amount.
    speed = std::max(speed + nAddValue, 0);
    AddTurnSpeedGauge(unit, nAddGague);
}

void CheckAllUnitAddCommonCount(const PlayerBase& gainer, int nAddGauge) {
    using enum StructSystemEffect::ConditionCommonCountPassive::Condition;
    if (nAddGauge < 1) return;
    for (auto& unit : PlayerManager::GetAllUnit()) {
        auto& count = HeroOf(*unit).m_sCnd_add_common_count;
        // The second condition leaves out a gain that amounts to a further turn: 399 feeds it, 400
        // does not.
        bool feeds = count.eCondition == OtherTeam_Speed_GagueUp_All ||
                     (count.eCondition == OtherTeam_Speed_GagueUp_Only && nAddGauge < ONE_MORE_TURN);
        if (feeds && !AreAllies(*unit, gainer)) count.increaseCommonCount(1);
    }
}

bool AddInstantnMaxhpDecreaseValue(PlayerBase& unit, int nAddValue, const PlayerBase& sAttacker) {
    bool inArena = GameManager::Mode() == AreaModeType::PVPDungeon;
    float share = Tuned(inArena ? "c_state_final_maxhp_value_arena" : "c_state_final_maxhp_value") / 100;
    if (HeroOf(sAttacker).m_nIgnore_limit_Cnd_H_maxhp_decrease >= 1) share = 0.99f;

    float& broken = HeroOf(unit).m_nH_State_Final_maxhp_value;
    // The limit binds the sum of all that has been broken. With a share of 0.5 and a maximum of
    // 1000, 400 broken before and 200 now stop at 500.
    float grown = std::min(broken + ToFloat(nAddValue), share * ToFloat(unit.m_nIncludeEffectInitMaxHP));
    // A sum already above this attacker's limit, as one with the 0.99 share can leave behind,
    // stays as it is instead of being lowered.
    if (grown <= broken) return false;
    broken = grown;
    g_Hud->showEffectMaxhpBroken(&unit);
    return true;
}

bool checkCannotMove(const PlayerBase& unit) {
    const InstantHero& hero = HeroOf(unit);
    // Having no range left is not enough: the debuff must be there as well, and towers are exempt.
    if (hero.GetMoveRange() > 0 || unit.IsArenaTower() || unit.m_bTowerHero) return false;
    if (!hero.CheckIngameBuff("H_move_down_add")) return false;
    Say::Text(Say::AtHex(unit), Say::CANNOT_MOVE, TextType::DEBUFF_DAMAGE_TEXT);
    return true;
}

bool AddSkillCoolTime(PlayerBase& unit, int nSlot, int nAddCoolTime, bool bKeepCoolTime) {
    if (nAddCoolTime == 0) return false;
    auto& slots = unit.m_lSkillData;
    if (nSlot == ALL_SLOTS) {
        if (bKeepCoolTime) return HoldForAll(unit, nAddCoolTime);
        bool changed = false;
        // MoveNow has to run for every slot, so its answer is joined with |= and not with a test
        // that stops at the first true.
        for (auto& slot : slots) changed |= MoveNow(slot, nAddCoolTime);
        return changed;
    }
    if (nSlot < 1 || nSlot > std::ssize(slots)) return false;
    auto& slot = slots[static_cast<size_t>(nSlot - 1)];
    return bKeepCoolTime ? HoldFor(unit, slot, nAddCoolTime) : MoveNow(slot, nAddCoolTime);
}

void UpdateUsedMagicRemainTurn(PlayerBase& unit) {
    auto selected = unit.SelectedSkill();
    // Without a selected skill the flag stays unset, because the exchange is not reached. Once it
    // is set, further calls do nothing.
    if (!selected || std::exchange(unit.m_bUsedSkillCoolTimeUpdate, true)) return;
    bool restarts = unit.m_bUsedSkill;
    for (auto& slot : unit.m_lSkillData) {
        if (slot.m_bLock) continue;
        int held = std::exchange(slot.nTempAddSkillCool, 0);
        // Cleared at the first match, so that a skill found in two slots restarts in one; the
        // other counts down as usual.
        if (restarts && slot.nSkillID == unit.m_nSelectSkillID) {
            restarts = false;
            slot.nRemainTurn = selected->excelData.skill_cool;
            // The new cooldown is not counted down in this turn: 4 turns with -1 held begin at 3.
            slot.nRemainTurn = Moved(slot, held);
            continue;
        }
        // What was held comes first, then the turn that has passed: 2 left of 5 with +2 held gives
        // 4, then 3.
        if (held != 0) slot.nRemainTurn = Moved(slot, held);
        if (held < FULL_COOLDOWN) slot.nRemainTurn = std::max(slot.nRemainTurn - 1, 0);
    }
}

int SkillRemainCoolTimeCount(const PlayerBase& unit) {
    int turns = 0;
    for (auto& slot : unit.m_lSkillData) {
        if (slot.m_bLock || slot.nRemainTurn < 1) continue;
        auto skill = DataHero_SkillBase::Instance()->GetResource(slot.nSkillID);
        // Passive skills and slots without a table row add nothing.
        if (skill && skill->excelData.is_passive < 1) turns += slot.nRemainTurn;
    }
    return turns;
}

}  // namespace Gauges
