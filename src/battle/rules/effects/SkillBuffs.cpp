/*
 * Carries a side effect of a skill or passive from its conditions to the units it reaches. Both
 * entry points find the effect's row, ask Conditions whether it runs, let BuffTargets choose the
 * units and hand them to a Delivery. That takes each unit through refusal, resistance and
 * reflection, then tries the effect as an instant one and otherwise adds it as a lasting one. The
 * text counter belongs to the caller and is shared by reference, so the delays grow across all
 * deliveries that are given the same counter.
 */
#include "battle/rules/effects/SkillBuffs.h"

#include "battle/field/Reports.h"
#include "battle/rules/RuleTerms.h"
#include "battle/rules/Say.h"
#include "battle/rules/effects/BuffTargets.h"
#include "battle/rules/effects/InstantEffects.h"
#include "battle/rules/effects/Passives.h"
#include "battle/rules/effects/UnitBuffs.h"
#include "data/quest/QuestCategory.h"
#include "state/stage/BattleReportData.h"

namespace SkillBuffs {
namespace {

using namespace RuleTerms;
using InstantEffects::Occasion;

/// Brings one effect to the units that were chosen for it.
struct Delivery {
    PlayerBase& caster;
    const stCheckSystemEffect& act;
    const EffectRow& row;
    Occasion occasion;
    _tagRT resistanceRoll;
    float firstDelay;
    int& texts;

    // These are initialised in the order of their declaration from the members above, so `effect`
    // must stay before `key`, and `act`, `row` and `occasion` before what is derived from them.
    const stSystemEffect& effect = *act.sSystemEffect;
    const std::string& key = effect.SystemEffectID;
    const int index = row.excelData.index;
    const bool isBuff = row.eBuffType == BuffType::BUFF, isDebuff = row.eBuffType == BuffType::DEBUFF;
    const bool isBySkill = occasion == Occasion::SKILL || occasion == Occasion::COUNTER_ATTACK;
    const float perText = PlayerManager::GetInstance()->nSuccessBuffDelay;

    bool ToAll(const Units& units) {
        bool reached = false;
        // The |= does not stop at the first success, so each unit gets its turn. Units that are
        // reached share one step of the counter, while each refusal takes its own.
        for (auto& unit : units) reached |= To(*unit);
        if (reached) ++texts;
        return reached;
    }

    // The order matters to the quest counts: a tower hero is turned away before the attempt is
    // counted, while immune and resisting units count as attempts but not as successes. True means
    // that the unit was reached.
    bool To(PlayerBase& unit) {
        if (unit.m_bTowerHero) return Refuse(unit, Say::UNAFFECTED);
        CountAttempt(unit);
        if (auto reason = ImmunityOf(unit)) return Refuse(unit, *reason);
        if (UnitBuffs::ShrugsOff(unit, key, caster)) return Refuse(unit, Say::UNAFFECTED);
        if (IsResistedBy(unit)) return Refuse(unit, Say::RESISTED);
        if (IsReflectedBy(unit)) return ThrowBack(unit);
        CountSuccess(unit);
        // The caster cannot share damage with himself, so he is passed over without a text.
        if (key == "State_dmg_share" && &unit == &caster) return false;
        if (isDebuff && isBySkill)
            Reports::AddReportData(_tagArenaReportType::HitBuff, caster.m_bPlayerTeam, 1);

        auto instant = InstantEffects::Apply({caster, unit, row, effect, occasion, Delay()});
        if (instant && instant->isRefused) return Refuse(unit, Say::IMMUNE);
        // An instant effect must not be added as a lasting one as well, so AddLasting runs only
        // when Apply gave no outcome.
        bool isApplied = instant || AddLasting(unit);
        UnitBuffs::UpdateBuffIcon(unit);
        if (!isApplied) return true;
        if (!unit.IsDummy())
            Say::Effect(unit, instant ? instant->visual : row.excelData.buff_vfx,
                        (isBySkill ? perText : 0.1f) * ToFloat(texts));
        Reports::AddEffectReportData(&caster, &unit, row.excelData, 1, effect.eSystemEffectTarget);
        return true;
    }

    // With 0.5 seconds per text, two texts so far and a first delay of 0.4, the next comes after
    // 1.4 seconds.
    float Delay() const { return perText * ToFloat(texts) + firstDelay; }

    // Returns false so that the caller can pass it on as "not reached".
    bool Refuse(const PlayerBase& unit, Say::Message reason) {
        Say::Text(Say::Over(unit, row), reason,
                  reason == Say::BUFF_BLOCKED ? TextType::DEBUFF : TextType::IMMUNE, Delay());
        ++texts;
        return false;
    }

    // Empty means that nothing stands in the way. For a buff the block is looked at before the
    // general immunity, and it is the one refusal shown as a debuff text.
    std::optional<Say::Message> ImmunityOf(const PlayerBase& unit) const {
        // What a boss's own side does to him for good, or at once, always works.
        if (unit.m_bBoss && act.sub_act_duration < 1 && AreAllies(unit, caster)) return {};
        const InstantHero& hero = HeroOf(unit);
        if (isDebuff && hero.IsImmuneTo(index)) return Say::IMMUNE;
        if (isBuff && hero.m_nState_buff_immune >= 1) return Say::BUFF_BLOCKED;
        if (isBuff && hero.m_nState_All_buff_immune >= 1) return Say::IMMUNE;
        return {};
    }

    bool IsResistedBy(const PlayerBase& unit) const {
        if (AreAllies(unit, caster) || isBuff || key == "Instant_heal_guildDungeon") return false;
        int chance = HeroOf(unit).GetResistance(unit, &caster) - HeroOf(caster).GetAccuracy(caster, &unit);
        // The tuned minimum keeps accuracy from wiping out resistance: 40 against 60 gives -20,
        // and with a minimum of 15 the unit still resists on rolls up to 15.
        return std::max(chance, Tuning("c_resistance_correction_defender")) >=
               GetRandomSeed(unit, resistanceRoll);
    }

    // The roles are swapped for Passives: the unit that was hit is the one that reflects, and the
    // caster is its `other`.
    bool IsReflectedBy(const PlayerBase& unit) const {
        return isBySkill && isDebuff && key != "State_provoke" && !row.excelData.buff_efx_image.empty() &&
               Passives::GetDebuffReflect(unit, caster);
    }

    bool ThrowBack(PlayerBase& unit) {
        // When the caster is immune, that call has already shown both texts, and nothing is added
        // to anyone. Otherwise the unit becomes the source of the effect, and a duration of 2 goes
        // on as 3.
        if (!Passives::GetDebuffReflectCheckImmune(key, unit, caster, Delay())) {
            Put(caster, effect.SystemEffectValue1, act.sub_act_duration + 1, unit);
            g_Hud->UpdateBuffIcon(&caster);
            Say::Text(Say::Over(unit), Say::DEBUFF_REFLECTED, TextType::BUFF, Delay());
        }
        ++texts;
        return false;
    }

    bool AddLasting(PlayerBase& unit) const {
        int turns = act.sub_act_duration;
        bool atOwnTurnEnd = occasion == Occasion::TURN_END && &unit == &caster;
        // Must come before Put, so that it deals with the effects that were there before the new
        // one.
        if (atOwnTurnEnd) EffectsOf(unit).TurnEndSkillPreShieldDispel(HeroOf(unit), key, turns + 1);
        // The end of this turn will count it down at once.
        if (turns >= 1 && (isBySkill ? HasTheTurn(unit) : atOwnTurnEnd)) ++turns;
        // These two have to name a unit, so the caster's slot takes the place of the effect's
        // first value.
        bool namesCaster = key == "State_provoke" || key == "State_dmg_share";
        return Put(unit, namesCaster ? caster.m_nInitSlot : effect.SystemEffectValue1, turns, caster);
    }

    // The name is shown only if the effect was really added.
    bool Put(const PlayerBase& unit, int firstValue, int turns, PlayerBase& from) const {
        bool isAdded = EffectsOf(unit).AddBuff(
            HeroOf(unit), key, ToFloat(firstValue), ToFloat(effect.SystemEffectValue2),
            ToFloat(effect.SystemEffectValue3), turns, false, BattleReportData::GetHeroReportSN(&from));
        if (isAdded) Say::EffectName(unit, row, Delay());
        return isAdded;
    }

    // For the enemy's casts, just those on his own boss are counted.
    void CountAttempt(const PlayerBase& unit) const {
        using enum _tagQUESTCATEGORY;
        if (caster.m_bPlayerTeam)
            Reports::CountInModeAndArea(unit.m_bPlayerTeam ? CAST_TO_ALLIES : CAST_TO_ENEMY, index);
        else if (unit.m_bBoss && !unit.m_bPlayerTeam)
            Reports::CountInModeAndArea(BOSSRAID_RUSTY_THORN_BOMB, index);
    }

    void CountSuccess(const PlayerBase& unit) const {
        using enum _tagQUESTCATEGORY;
        if (!caster.m_bPlayerTeam) return;
        if (unit.m_bBoss)
            Reports::GetBattleQuestData(CAST_SKILL_OF_BOSS, GameManager::GetInstance()->AreaIndex(), index,
                                        0);
        if (!unit.m_bPlayerTeam) Reports::CountInModeAndArea(ARENA_CAST_TO_ENEMY_SUCCESS, index);
    }
};

}  // namespace

bool SkillAddBuff(int nEffectIndex, PlayerBase& sAttackerUnit, PlayerBase& sTarget,
                  InGameAttackTargetState& sTargetState, const stCheckSystemEffect& sCheckBuff,
                  float nBuffDealy, const Conditions::Successes& bAddBuffSuccess, int& nDrawEffectTextCount) {
    const stSystemEffect& effect = *sCheckBuff.sSystemEffect;
    auto row = DataMain_SystemEffect::Instance()->GetResource(effect.SystemEffectID);
    if (!row || sTarget.IsDummy()) return false;
    // Counted anew for each effect, so that the state handed to the conditions includes what
    // earlier effects of the same action have changed.
    sTargetState.nCurrentBuffCount = Buffs(sTarget);
    sTargetState.nCurrentDeBuffCount = Debuffs(sTarget);
    // A dead target stops an effect that is aimed at it; other target types may still find their
    // units.
    if (effect.eSystemEffectTarget == SystemEffectTargetType::Target && sTargetState.bDead) return false;
    if (!Conditions::CheckRunBuff(nEffectIndex, sCheckBuff, sAttackerUnit, sTarget, sTargetState,
                                  bAddBuffSuccess))
        return false;

    // Each effect of a skill has its own roll, so index 2 takes the one two places after the
    // first. The same kind of roll serves the choice of units and their resistance.
    _tagRT roll = _tagRT::Skill_Resistance1 + nEffectIndex;
    auto occasion = sTargetState.bRevengeAttack ? Occasion::COUNTER_ATTACK : Occasion::SKILL;
    Delivery delivery{sAttackerUnit, sCheckBuff, *row, occasion, roll, nBuffDealy, nDrawEffectTextCount};
    return delivery.ToAll(BuffTargets::Choose(effect, sAttackerUnit, &sTarget, GetRandomSeed(sTarget, roll)));
}

bool TurnSkillAddBuff(PlayerBase& sAttackerUnit, const stCheckSystemEffect& sCheckBuff,
                      int& nDrawEffectTextCount, bool bTurnEnd, int nEffectIndex) {
    const stSystemEffect& effect = *sCheckBuff.sSystemEffect;
    auto row = DataMain_SystemEffect::Instance()->GetResource(effect.SystemEffectID);
    if (!row || !Conditions::CheckTurnAddBuff(nEffectIndex, sCheckBuff, sAttackerUnit, bTurnEnd))
        return false;

    // Neither occasion counts as a skill, so such effects are never reflected and their visuals
    // follow each other by 0.1 seconds.
    auto occasion = bTurnEnd ? Occasion::TURN_END : Occasion::OTHER_EVENT;
    Delivery delivery{sAttackerUnit,   sCheckBuff,          *row, occasion, _tagRT::Skill_Resistance1,
                      TURN_TEXT_DELAY, nDrawEffectTextCount};
    int roll = GetRandomSeed(sAttackerUnit, _tagRT::Judge_AI);
    return delivery.ToAll(BuffTargets::Choose(effect, sAttackerUnit, nullptr, roll));
}

// The passive's first value is the index of the effect, so its second and third values move up to
// become the effect's first and second.
Ptr<stCheckSystemEffect> CastOf(const Passive& passive) {
    auto row = DataMain_SystemEffect::Instance()->GetResource(passive.m_nStatUpParam);
    if (!row) return {};
    auto cast = New<stCheckSystemEffect>();
    cast->sub_act_condition_id = passive.m_eConditionType;
    cast->sub_act_param1 = passive.m_nConditionValue1;
    cast->sub_act_param2 = passive.m_nConditionValue2;
    cast->sub_act_prob = passive.m_nStatUpProbability;
    cast->sub_act_duration = passive.m_nStatUpDuration;
    stSystemEffect& effect = *cast->sSystemEffect;
    effect.SystemEffectID = row->excelData.system_effect;
    effect.eSystemEffectTarget = passive.m_eBuffTarget;
    effect.SystemEffectTargetNumber = passive.m_nBuffTargetNumber;
    effect.SystemEffectValue1 = passive.m_nStatUpParam2;
    effect.SystemEffectValue2 = passive.m_nStatUpParam3;
    return cast;
}

}  // namespace SkillBuffs
