/*
 * Decides whether a blow is critical, glancing, smashing or normal. Each kind has a chance, made
 * of the attacker's rate and a tuning value for the element relation, and is compared with a roll
 * of the target for that kind. The kinds are tried one after another and the first that lands
 * wins, so their order is part of the rule.
 */
#include "battle/rules/attack/AttackState.h"

#include "battle/rules/RuleTerms.h"
#include "battle/rules/attack/DamageLog.h"

namespace UtilFunction {

AttackStateType GetAttackStateType(ElementRelationType eElementRelationType, const PlayerBase& sAttacker,
                                   const PlayerBase& sOtherPlayer) {
    using enum AttackStateType;
    struct Corrections {
        std::string_view critical, glancing, smashing;
    };
    static constexpr Corrections NEUTRAL{"c_cri_rate_correction_att_neutral",
                                         "c_glancing_correction_att_neutral",
                                         "c_smashing_correction_att_neutral"};
    static constexpr Corrections STRONG{"c_cri_rate_correction_att_strong",
                                        "c_glancing_correction_att_strong",
                                        "c_smashing_correction_att_strong"};
    static constexpr Corrections WEAK{"c_cri_rate_correction_att_weak", "c_glancing_correction_att_weak",
                                      "c_smashing_correction_att_weak"};

    bool isWeak = eElementRelationType == ElementRelationType::PENALTY;
    // Any relation other than the two named here counts as neutral.
    auto& more = isWeak ? WEAK : eElementRelationType == ElementRelationType::ADVANTAGEOUS ? STRONG : NEUTRAL;
    const InstantHero& hero = *sAttacker.m_sInstantHero;
    auto lands = [&](AttackStateType state, _tagRT kind, int rate, std::string_view correction) {
        // A rate of 30 with a correction of -10 gives a chance of 20: a roll of 20 lands, a roll
        // of 21 does not.
        int chance = rate + Tuning(correction), roll = Rolls::GetRandomSeed(sOtherPlayer, kind);
        DamageLog("Damage Flow 0 - 1 ElementRelationType {0} {1}Rate {2}{3} random {4}",
                  static_cast<int>(eElementRelationType), NameOf(state), chance,
                  isWeak && state == Smashing ? " " : "", roll);
        return chance >= roll;
    };
    auto glances = [&] { return lands(Glancing, _tagRT::Glancing, hero.GetGlancingRate(), more.glancing); };

    // Only against the stronger element do passives with a condition add to the critical rate.
    if (isWeak && glances()) return Glancing;
    int criticalRate = isWeak ? hero.GetCriticalRate(sAttacker, &sOtherPlayer) : hero.GetCriticalRate();
    if (lands(Critical, _tagRT::Critical, criticalRate, more.critical)) return Critical;
    if (!isWeak && glances()) return Glancing;
    // Normal is what remains when none of the three lands.
    return lands(Smashing, _tagRT::Smashing, hero.GetSmashingRate(), more.smashing) ? Smashing : Normal;
}

std::string_view NameOf(AttackStateType state) {
    // Indexed by the value of the enum, so the order must match it; a value past the end makes
    // `at` throw.
    static constexpr std::array NAMES = {"Normal", "Smashing", "Critical", "Glancing"};
    return NAMES.at(static_cast<size_t>(state));
}

}  // namespace UtilFunction
