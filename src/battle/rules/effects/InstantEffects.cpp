/*
 * Carries out effects that work at once instead of staying on the unit: dispels, heals, changes to
 * gauges and cooldowns, and moving effects between units. Apply finds the row for the effect's
 * key, wraps the cast in an Act and lets the row's function change the units. That function also
 * shows the text and adjusts the outcome, which starts with the visual of the effect's row. Apply
 * then reports the effect, refreshes the caster's icons where the row asks for it and hands the
 * outcome back.
 */
#include "battle/rules/effects/InstantEffects.h"

#include "battle/field/Reports.h"
#include "battle/rules/Gauges.h"
#include "battle/rules/Heals.h"
#include "battle/rules/RuleTerms.h"
#include "battle/rules/Say.h"
#include "battle/rules/effects/UnitBuffs.h"
#include "data/quest/QuestCategory.h"
#include "util/hero/Fired.h"

namespace InstantEffects {
namespace {

using namespace RuleTerms;
using Effects = StructSystemEffect::CSystemEffectManager::Effects;

/// One effect at work, with its first two values.
struct Act : Cast {
    int first = effect.SystemEffectValue1, second = effect.SystemEffectValue2;
    // A function that leaves this alone keeps the visual from the data.
    Outcome outcome{.visual = row.excelData.buff_vfx};

    void Tell(Say::Message message, TextType type) const {
        Say::Text(Say::Over(unit, row), message, type, delay);
    }
    /// Neither text nor visual when it has changed nothing.
    void TellIf(bool worked, Say::Message message, TextType type) {
        if (worked)
            Tell(message, type);
        else
            outcome.visual.clear();
    }
};

void CountDispels(const PlayerBase& unit, const Effects& gone) {
    using enum _tagQUESTCATEGORY;
    auto game = GameManager::GetInstance();
    auto isDebuff = [](auto& effect) { return effect.Is(BuffType::DEBUFF); };
    // These quests count the player's own units in the last round only: the first once for each
    // effect gone, the second once for the whole dispel, however many debuffs went.
    if (unit.m_bPlayerTeam && game->checkLastRound()) {
        for (auto& effect : gone)
            Reports::GetBattleQuestData(LAST_PHASE_EFFECT_DISPEL, game->AreaIndex(), effect.m_nEffectIndex,
                                        0);
        if (std::ranges::any_of(gone, isDebuff))
            Reports::GetBattleQuestData(LAST_PHASE_DEBUFF_DISPEL, game->AreaIndex(), 0, 0);
    }
    for (auto& effect : gone) {
        if (unit.m_bPlayerTeam && isDebuff(effect)) Reports::CountInModeAndArea(MYTEAM_DEBUFF_DISPEL);
        if (!unit.m_bPlayerTeam && unit.m_bBoss)
            Reports::GetBattleQuestData(DISPEL_EFFECT_BOSS, unit.HeroID(), effect.m_nEffectIndex, 0);
    }
}

void Dispelled(Act& a, const Effects& gone) {
    CountDispels(a.unit, gone);
    // Has to come before TellIf, which clears the visual again when nothing was dispelled.
    if (AreAllies(a.unit, a.caster)) a.outcome.visual = "Ef_Buff_Dispell_new";
    a.TellIf(!gone.empty(), Say::DISPELLED, TextType::BUFF);
}

void DispelType(Act& a) {
    Dispelled(a, EffectsOf(a.unit).DispelBuff(HeroOf(a.unit), static_cast<BuffType>(a.first), a.second));
}

void DispelGroup(Act& a) {
    Dispelled(a, EffectsOf(a.unit).DispelTargetBuff(HeroOf(a.unit), a.first));
}

// The heal is a template argument, so one function fits each of the heals that take the same four
// arguments and can stand in the table as a plain pointer.
template <auto HEAL>
void Heal(Act& a) {
    HEAL(a.unit, a.caster, a.first, a.delay);
}

void HealWhatIsLacking(Act& a) {
    Heals::AddLeftHealDamage(a.unit, a.caster, a.first, a.delay, a.occasion == Occasion::OTHER_EVENT);
}

void FillGauge(Act& a) {
    Gauges::AddTurnSpeedGauge(a.unit, a.first);
    Gauges::CheckAllUnitAddCommonCount(a.unit, a.first);
    // An amount of at least ONE_MORE_TURN is shown as an extra turn, with a visual of its own; the
    // gauge is filled the same way either way.
    bool isATurn = a.first >= Gauges::ONE_MORE_TURN;
    if (isATurn) a.outcome.visual = "Ef_Buff_OneMore";
    a.Tell(isATurn ? Say::ONE_MORE_TURN : Say::GAUGE_UP, TextType::BUFF);
}

void DrainGauge(Act& a) {
    int amount = a.first;
    // The unit's own reduction comes first and the one for areas works on what is left. A drain of
    // 40 with a reduction of 25 becomes 30; an area reduction of 50 would then leave 15.
    if (float less = HeroOf(a.unit).m_State_spd_gauge_down_reduce; less > 0)
        amount = ToInt(PercentOf(100 - less, amount));
    // An area strikes a big unit once for each of its parts.
    if (a.IsBySkill() && a.unit.IsBig())
        if (auto skill = a.caster.SelectedSkill(); skill && skill->excelData.range_code != 0)
            amount = ToInt(PercentOf(100 - Tuned("c_partspdgauge_reduce_rangecode"), amount));
    Gauges::AddTurnSpeedGauge(a.unit, -amount);
    a.Tell(Say::GAUGE_DOWN, TextType::DEBUFF);
}

// Negative turns shorten the cooldown. The last argument is true only when a unit's skill works on
// the unit itself.
bool MoveCooldown(const Act& a, int turns) {
    return Gauges::AddSkillCoolTime(a.unit, a.first, turns,
                                    a.occasion == Occasion::SKILL && &a.unit == &a.caster);
}

void ShortenCooldown(Act& a) {
    a.TellIf(MoveCooldown(a, -a.second), Say::COOLDOWN_DOWN, TextType::BUFF);
}

void LengthenCooldown(Act& a) {
    // The cooldown must be moved on the left of the &&, or it would stay unchanged for ALL. With
    // ALL the change happens without text or visual.
    a.TellIf(MoveCooldown(a, a.second) && a.second != UnitBuffs::ALL, Say::COOLDOWN_UP, TextType::DEBUFF);
}

void CopyBuffs(Act& a) {
    // The text stands over the caster, who receives the copies, not over the unit they come from.
    if (UnitBuffs::AddCopyBuff(a.caster, a.unit, a.first, a.second) >= 1)
        Say::Text(Say::Over(a.caster, a.row), Say::BUFF_COPIED, TextType::BUFF, a.delay);
}

void GiveDebuffs(Act& a) {
    // True only when a counter attack works on the unit that is the current defender.
    bool oneMore =
        a.occasion == Occasion::COUNTER_ATTACK && PlayerManager::GetInstance()->m_sDefenderPlayer == &a.unit;
    // A refusal keeps Apply from reporting the effect as fired.
    a.outcome.isRefused = !UnitBuffs::GiveDebuff(a.caster, a.unit, a.first, oneMore);
}

void LengthenEffects(Act& a) {
    // When no effect was lengthened only the text is left out; the visual stays.
    if (UnitBuffs::AddBuffCoolTime(a.unit, a.first, a.second) < 1) return;
    auto type = static_cast<BuffType>(a.first);
    if (type == BuffType::DEBUFF) return a.Tell(Say::DEBUFFS_LONGER, TextType::DEBUFF);
    a.Tell(type == BuffType::BUFF ? Say::BUFFS_LONGER : Say::EFFECTS_LONGER, TextType::BUFF);
}

void ShortenEffects(Act& a) {
    if (UnitBuffs::AddBuffCoolTime(a.unit, a.first, -a.second) < 1) return;
    auto type = static_cast<BuffType>(a.first);
    // The text type is the reverse of that for lengthening: shorter buffs are bad news for the
    // unit, shorter debuffs good news.
    if (type == BuffType::BUFF) return a.Tell(Say::BUFFS_SHORTER, TextType::DEBUFF);
    a.Tell(type == BuffType::DEBUFF ? Say::DEBUFFS_SHORTER : Say::EFFECTS_SHORTER, TextType::BUFF);
}

// Bits that a row may combine, so each must stay a separate power of two.
enum Flags {
    MARKS_CASTER = 1,  // changes the caster's effects, too
    RATIONED = 2,      // a passive that casts it after blows has so many uses
    NOT_BY_SKILL = 4,
};

struct Kind {
    std::string_view key;
    void (*apply)(Act&);
    int flags = 0;
};

// clang-format off
constexpr Kind KINDS[] = {
    {"Instant_dispel_buff", DispelType},
    {"Instant_dispel_target", DispelGroup, RATIONED},
    {"Instant_heal", Heal<Heals::AddPerecntHealDamage>},
    {"Instant_heal_guildDungeon", Heal<Heals::AddPerecntHealDamage>},
    {"Instant_heal_self", Heal<Heals::AddAttacketPerecntHealDamage>},
    {"Instant_heal_friendly_high", Heal<Heals::AddFindMyTeamHighHPPerecntHealDamage>},
    {"Instant_heal_left", HealWhatIsLacking},
    {"Instant_parthp_recovery", [](Act& a) { Heals::AddPerecntPartHealDamage(a.unit, a.first, a.second); },
     RATIONED | NOT_BY_SKILL},
    {"Instant_spd_gauge_up", FillGauge},
    {"Instant_spd_gauge_down", DrainGauge},
    {"Instant_spd_up_add", [](Act& a) { Gauges::AddInstantTurnSpeedValue(a.unit, a.first, a.second); }},
    {"Instant_spd_down_add", [](Act& a) { Gauges::AddInstantTurnSpeedValue(a.unit, -a.first, -a.second); }},
    {"Instant_cool_decrease", ShortenCooldown},
    {"Instant_cool_increase", LengthenCooldown},
    {"Instant_steal_buff", [](Act& a) { UnitBuffs::AddStealBuff(a.caster, a.unit, a.first, a.second); },
     MARKS_CASTER},
    {"Instant_copy_buff", CopyBuffs, MARKS_CASTER},
    {"Instant_copy_debuff", [](Act& a) { UnitBuffs::AddCopyDeBuff(a.caster, a.unit, a.first, a.second); },
     MARKS_CASTER},
    {"Instant_give_debuff", GiveDebuffs, MARKS_CASTER},
    {"Instant_share_buff",
     [](Act& a) { UnitBuffs::ShareBuff(a.caster, a.first, a.second, a.effect.eSystemEffectTarget); },
     MARKS_CASTER},
    {"Instant_buff_cool_increase", LengthenEffects},
    {"Instant_buff_cool_decrease", ShortenEffects},
    {"Instant_common_increase",
     [](Act& a) { HeroOf(a.unit).m_sCnd_add_common_count.increaseCommonCount(a.first); }},
    {"Instant_common_discount",
     [](Act& a) { HeroOf(a.unit).m_sCnd_add_common_count.DecreaseCommonCount(a.first); }},
};
// clang-format on

const Kind* KindOf(std::string_view key) {
    auto found = std::ranges::find(KINDS, key, &Kind::key);
    return found == std::end(KINDS) ? nullptr : found;
}

}  // namespace

std::optional<Outcome> Apply(const Cast& cast) {
    const Kind* kind = KindOf(cast.effect.SystemEffectID);
    // Empty means that nothing was tried: the key has no row, or the row does not work by a skill.
    // A refused effect, in contrast, does give an outcome.
    if (!kind || (kind->flags & NOT_BY_SKILL && cast.IsBySkill())) return {};
    Act act{cast};
    kind->apply(act);
    if (!act.outcome.isRefused) Fired::Effect(kind->key);
    // Comes after the change, so that the icons show the caster's new effects.
    if (kind->flags & MARKS_CASTER) g_Hud->UpdateBuffIcon(&cast.caster);
    return act.outcome;
}

bool checkInstantSysteEffect(std::string_view sSystemEffectID) {
    const Kind* kind = KindOf(sSystemEffectID);
    // True for a row that is not rationed. The key compared at the end has no row, so it is
    // answered by name.
    return kind ? !(kind->flags & RATIONED) : sSystemEffectID == "Instant_dispel_buff_target";
}

std::vector<std::string_view> All() {
    std::vector<std::string_view> keys;
    for (auto& kind : KINDS) keys.push_back(kind.key);
    return keys;
}

}  // namespace InstantEffects
