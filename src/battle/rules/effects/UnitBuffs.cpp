/*
 * Moves, copies, adds and ends effects on units, and tells what a unit's state keeps it from
 * doing. Stealing and giving share Move, copying shares Copy, and both pick effects by the same
 * two tests and add them through AddLike. Provoke and damage sharing depend on another unit, whose
 * slot is kept in the hero; UpdateBuffIcon first ends those whose other unit is lost and then
 * refreshes the display. The moving and copying functions leave that refresh to their caller.
 */
#include "battle/rules/effects/UnitBuffs.h"

#include "battle/field/Reports.h"
#include "battle/rules/RuleTerms.h"
#include "battle/rules/Say.h"
#include "data/quest/QuestCategory.h"
#include "state/stage/BattleReportData.h"
#include "util/hero/EffectRules.h"

namespace UnitBuffs {
namespace {

using namespace RuleTerms;
using Effect = StructSystemEffect::CSystemEffectPassive;

// Effects from passives and provoke stay with their owner.
bool CheckPassStealBuffEffect(const Effect& effect, BuffType type) {
    return !effect.isPassiveBuff() && effect.m_eBuffType == type && effect.m_sEffectID != "State_provoke";
}

// True means that the effect may be handed on.
bool CheckNotStealBuffEffect(const Effect& effect) {
    return effect.m_sEffectID != "State_dmg_share";
}

void AddLike(const Effect& effect, const PlayerBase& receiver, int turns, PlayerBase& caster) {
    EffectsOf(receiver).AddBuff(HeroOf(receiver), effect.m_sEffectID, effect.m_nParam, effect.m_nParam2,
                                effect.m_nParam3, turns, false, BattleReportData::GetHeroReportSN(&caster));
}

int Move(BuffType type, int most, PlayerBase& from, PlayerBase& to, int moreTurns, PlayerBase& caster) {
    // Adding to the list that is being walked would feed the loop its own copies.
    if (&from == &to) return 0;
    auto& effects = EffectsOf(from).GetSystemEffectList();
    int moved = 0;
    for (size_t place = 0; place < effects.size() && moved < most;) {
        const Effect& effect = effects[place];
        if (!CheckPassStealBuffEffect(effect, type)) {
            ++place;
            continue;
        }
        // Damage sharing is taken away and counted, but the receiver does not get it. The copy
        // must come before RemoveAt, since `effect` refers into the list.
        if (CheckNotStealBuffEffect(effect)) AddLike(effect, to, effect.m_nRemainTurn + moreTurns, caster);
        // `place` stays, because the next effect moves up into the gap.
        EffectsOf(from).RemoveAt(HeroOf(from), place);
        ++moved;
    }
    return moved;
}

int Copy(BuffType type, int most, const PlayerBase& from, PlayerBase& to, int turns) {
    int copied = 0;
    for (auto effects = EffectsOf(from).GetSystemEffectList(); auto& effect : effects) {  // both may be one
        if (copied >= most) break;
        if (!CheckPassStealBuffEffect(effect, type) || !CheckNotStealBuffEffect(effect)) continue;
        // ALL keeps the turns that are left, so 4 become 5; a given number of 2 becomes 3 whatever
        // was left.
        AddLike(effect, to, (turns == ALL ? effect.m_nRemainTurn : turns) + 1, to);
        ++copied;
    }
    return copied;
}

/// True when it has just ended.
bool EndLostProvoke(PlayerBase& unit) {
    InstantHero& hero = HeroOf(unit);
    int slot = hero.m_nState_provoke;
    // The provoker is looked up on the other team. Slot 0 is a real slot, so only a negative one
    // means that there is none.
    if (slot < 0 || PlayerManager::GetInstance()->GetHeroBySlot(!unit.m_bPlayerTeam, slot)) return false;
    EffectsOf(unit).DispelTargetBuff(hero, "State_provoke");
    // Callers read this right afterwards to learn whether the unit is still provoked.
    hero.m_nState_provoke = -1;
    return true;
}

bool EndLostShare(PlayerBase& unit) {
    InstantHero& hero = HeroOf(unit);
    if (hero.m_nState_dmg_share_slot < 0) return false;
    auto guardian =
        PlayerManager::GetInstance()->GetHeroBySlot(unit.m_bPlayerTeam, hero.m_nState_dmg_share_slot);
    // The guardian is on the unit's own team, and his death ends the sharing just as his absence
    // does.
    if (guardian && !guardian->bDead) return false;
    EffectsOf(unit).DispelTargetBuff(hero, "State_dmg_share");
    hero.m_nState_dmg_share_slot = -1;
    hero.m_nState_dmg_share = hero.m_nState_dmg_share_Other = 0;
    return true;
}

}  // namespace

void UpdateBuffIcon(PlayerBase& unit) {
    EndLostProvoke(unit);
    EndLostShare(unit);
    g_Hud->UpdateBuffIcon(&unit);
}

int AddStealBuff(PlayerBase& thief, PlayerBase& sTarget, int nStealCount, int nAddTurn) {
    // With 2 turns left and 1 to add, the thief gets 2 + 1 + 1 = 4.
    return Move(BuffType::BUFF, nStealCount, sTarget, thief, nAddTurn + 1, thief);
}

int AddCopyBuff(PlayerBase& unit, const PlayerBase& sTarget, int nCopyCount, int nRemainTurn) {
    return Copy(BuffType::BUFF, nCopyCount, sTarget, unit, nRemainTurn);
}

int AddCopyDeBuff(PlayerBase& unit, const PlayerBase& sTarget, int nCopyCount, int nRemainTurn) {
    return Copy(BuffType::DEBUFF, nCopyCount, sTarget, unit, nRemainTurn);
}

// Empty means that the target's reflection stopped it, while 0 means that nothing was moved.
// Reflection is asked about only if there is a debuff to give, and it works here without a roll.
std::optional<int> GiveDebuff(PlayerBase& giver, PlayerBase& sTarget, int nGiveCount, int nAddRemainTurn) {
    bool hasOne = std::ranges::any_of(EffectsOf(giver).GetSystemEffectList(), [](auto& effect) {
        return CheckPassStealBuffEffect(effect, BuffType::DEBUFF);
    });
    if (hasOne && nGiveCount >= 1 && HeroOf(sTarget).m_nState_debuff_reflect >= 1) return {};
    return Move(BuffType::DEBUFF, nGiveCount, giver, sTarget, nAddRemainTurn, giver);
}

void ShareBuff(PlayerBase& giver, int on, int keeps, SystemEffectTargetType eTargetType) {
    if (on < 1) return;
    // Either way this is a list of its own. Without `keeps` the giver loses his buffs even when
    // the target type then gives them to nobody.
    auto effects = keeps ? EffectsOf(giver).GetSystemEffectList()
                         : EffectsOf(giver).DispelBuff(HeroOf(giver), BuffType::BUFF, ALL);
    if (eTargetType != SystemEffectTargetType::AttackerTeam) return;
    for (auto& effect : effects) {
        // The kept list also holds debuffs and effects of passives, which are not shared.
        if (effect.isPassiveBuff() || !effect.Is(BuffType::BUFF)) continue;
        for (auto& mate : PlayerManager::GetAllUnit())
            if (AreAllies(*mate, giver) && mate != &giver)
                AddLike(effect, *mate, effect.m_nRemainTurn, giver);
    }
}

int AddBuffCoolTime(PlayerBase& unit, int nBuffType, int nAddBuffCoolTime) {
    auto type = static_cast<BuffType>(nBuffType);
    // Any other number means both kinds.
    if (type != BuffType::BUFF && type != BuffType::DEBUFF) type = BuffType::ALL;
    int changed = 0;
    for (auto& effect : EffectsOf(unit).m_lInGameBuffSystemEffect) {
        if (!effect.m_bShown || effect.isPassiveBuff() || !effect.Is(type)) continue;
        effect.AddRemainTurn(nAddBuffCoolTime);
        ++changed;
    }
    // Left until after the loop, as removing effects inside it would upset the walk through the
    // list. A negative change can use up an effect's turns.
    EffectsOf(unit).CheckDelAllBuff(HeroOf(unit));
    return changed;
}

bool ShrugsOff(const PlayerBase& unit, std::string_view key, const PlayerBase& caster) {
    // A boss is steadfast against his enemies but not against his own side, and even then just for
    // the kinds of effect tested below.
    bool isSteadfast = HeroOf(unit).m_State_cc_immune >= 1 || (unit.m_bBoss && !AreAllies(unit, caster));
    return isSteadfast && UtilFunction::CheckBossImmuneStunTypebuff(key);
}

bool AddInstantState(PlayerBase& caster, std::string_view sState, PlayerBase& sTarget, float nDelayTime,
                     int nAddTurn, float nParam1) {
    using enum _tagQUESTCATEGORY;
    auto effect = DataMain_SystemEffect::Instance()->GetResource(sState);
    if (!effect) return false;
    int index = effect->excelData.index;
    // Counted before the refusals, so an attempt on an immune unit counts too.
    if (caster.m_bPlayerTeam)
        Reports::CountInModeAndArea(sTarget.m_bPlayerTeam ? CAST_TO_ALLIES : CAST_TO_ENEMY, index);

    bool isUnaffected = sTarget.m_bTowerHero || ShrugsOff(sTarget, sState, caster);
    if (isUnaffected || HeroOf(sTarget).IsImmuneTo(index)) {
        Say::Text(Say::Over(sTarget, *effect), isUnaffected ? Say::UNAFFECTED : Say::IMMUNE, TextType::IMMUNE,
                  nDelayTime);
        return false;
    }
    // The checks end here; the function below adds the state without asking about immunity, so
    // whoever calls it directly must have settled that.
    return AddDebuffReflectInstantState(caster, sState, sTarget, nDelayTime, nAddTurn, nParam1);
}

bool AddDebuffReflectInstantState(PlayerBase& caster, std::string_view sState, PlayerBase& sTarget,
                                  float nDelayTime, int nAddTurn, float nParam1) {
    auto effect = DataMain_SystemEffect::Instance()->GetResource(sState);
    if (!effect) return false;
    // One turn more than asked for: 1 becomes 2.
    EffectsOf(sTarget).AddBuff(HeroOf(sTarget), sState, nParam1, 0, 0, nAddTurn + 1);
    Say::EffectName(sTarget, *effect, nDelayTime);
    UpdateBuffIcon(sTarget);
    Reports::AddEffectReportData(&caster, &sTarget, effect->excelData, 1, SystemEffectTargetType::None);
    return true;
}

bool stateBuff(const PlayerBase& unit) {
    if (!HeroOf(unit).IsHelpless()) return false;
    // A unit that is both stunned and asleep is shown as stunned.
    Say::Text(Say::AtHex(unit), HeroOf(unit).m_nState_stun >= 1 ? Say::STUNNED : Say::ASLEEP,
              TextType::DEBUFF);
    return true;
}

bool UpdatePanicBuff(const PlayerBase& unit) {
    if (HeroOf(unit).m_nState_Panic < 0) return false;
    Say::Text(Say::AtHex(unit), Say::IN_PANIC, TextType::DEBUFF_DAMAGE_TEXT);
    return true;
}

bool UpdateProvokeBuff(PlayerBase& unit, bool bShowMessage) {
    if (EndLostProvoke(unit)) UpdateBuffIcon(unit);
    // Without the message the answer is false even for a provoked unit, so such a call serves just
    // to end a lost provoke.
    if (HeroOf(unit).m_nState_provoke < 0 || !bShowMessage) return false;
    Say::Text(Say::AtHex(unit), Say::PROVOKED, TextType::DEBUFF_DAMAGE_TEXT);
    return true;
}

bool UpdateDmgShareBuff(PlayerBase& unit) {
    if (EndLostShare(unit)) UpdateBuffIcon(unit);
    return HeroOf(unit).m_nState_dmg_share_slot >= 0;
}

bool GetPassBuffState(const PlayerBase& unit) {
    return HeroOf(unit).m_nState_stun != 0 || HeroOf(unit).m_nState_sleep != 0;
}

// True for the last hero of the player's team if it neither flies nor is a tower hero and has no
// unlocked, active attack skill with a distance below 2. A skill without a row does not help it,
// and an empty skill list gives true.
bool checkAttackStopped(const PlayerBase& unit) {
    if (!unit.m_bPlayerTeam || HeroOf(unit).GetFly() > 0 || unit.m_bTowerHero) return false;
    if (PlayerManager::GetInstance()->GetReaminHeroCount(true) > 1) return false;
    return std::ranges::none_of(unit.m_lSkillData, [](const UnitSkillData& slot) {
        auto skill = DataHero_SkillBase::Instance()->GetResource(slot.nSkillID);
        return skill && !slot.m_bLock && skill->excelData.is_passive < 1 &&
               skill->eSkillType == SkillType::Attack && skill->excelData.distance < 2;
    });
}

}  // namespace UnitBuffs
