/*
 * Carries one blow from its judgement to its consequences. The attack state is settled first, the
 * formula gives the damage, a guardian may take a share, and then health, reports, texts and death
 * follow in that order. Forecasts use the same formula without making the attacker pay. Shared and
 * reflected damage skip the formula and take a shorter path of their own, which also ends with the
 * check for death.
 */
#include "battle/rules/attack/UnitDamage.h"

#include "battle/field/Reports.h"
#include "battle/rules/BossParts.h"
#include "battle/rules/Death.h"
#include "battle/rules/Health.h"
#include "battle/rules/Revival.h"
#include "battle/rules/RuleTerms.h"
#include "battle/rules/Say.h"
#include "battle/rules/UnitSetUp.h"
#include "battle/rules/attack/AttackState.h"
#include "battle/rules/attack/DamageFormula.h"
#include "battle/rules/attack/DamageLog.h"
#include "data/quest/QuestCategory.h"
#include "state/stage/HeroReportData.h"

namespace UnitDamage {
namespace {

using namespace RuleTerms;
using UtilFunction::DamageLog;

// The attack state is judged for this call alone and then dropped, so the real blow makes its own
// judgement.
int Forecast(const PlayerBase& target, PlayerBase& attacker, float pincer) {
    auto relation = UtilFunction::GetElementRelationType(HeroOf(attacker), HeroOf(target));
    InGameAttackTargetState state{.eAttackStateType = GetAttackStateType(relation, attacker, target)};
    return DamageFormula::GetDamage(attacker.m_nSelectSkillID, relation, attacker, target, state, pincer,
                                    true);
}

/// For the show, which asks often: the log stays silent.
int QuietForecast(const PlayerBase& target, PlayerBase& attacker, float pincer) {
    // The switch is shared by the whole game, so it must get its old value back before this
    // returns; an early exit in between would leave the log off.
    bool& logs = GameManager::GetInstance()->m_IsDebugDamageLog;
    bool before = std::exchange(logs, false);
    int damage = Forecast(target, attacker, pincer);
    logs = before;
    return damage;
}

/// Judges the blow into `state`, and answers with its damage.
int Strike(const PlayerBase& target, PlayerBase& attacker, InGameAttackTargetState& state, int forecast,
           float pincer) {
    const InstantHero &striker = HeroOf(attacker), &struck = HeroOf(target);
    auto relation = UtilFunction::GetElementRelationType(striker, struck);
    DamageLog("====================================Damage Flow Start ===============================");
    DamageLog("Damage Flow Data AttackerID {0}  DefenderID {1} SkillID {2}", striker.m_nHeroID,
              struck.m_nHeroID, attacker.m_nSelectSkillID);
    DamageLog("Damage Flow 0 ElementRelationType {0} Element Attacker {1}  Defender {2}",
              static_cast<int>(relation), static_cast<int>(striker.GetHeroElement()),
              static_cast<int>(struck.GetHeroElement()));
    // This has to come before the formula, which reads the state to choose its factor.
    state.eAttackStateType = GetAttackStateType(relation, attacker, target);
    DamageLog("Damage Flow 0 - 3 ResultAttackStateType {0}", NameOf(state.eAttackStateType));
    int damage =
        DamageFormula::GetDamage(attacker.m_nSelectSkillID, relation, attacker, target, state, pincer, false);
    // With this setting the earlier forecast replaces the new number. The formula has still run,
    // so the attacker has paid his health and the newly judged state stands.
    return Tuning("c_before_attack_dmg_remember") >= 1 ? forecast : damage;
}

// A shield blocks only when it holds the whole blow: 500 stops 500 but not 501. A blow of 0 is
// blocked by invincibility alone.
bool IsBlocked(const InstantHero& hero, int damage) {
    return hero.m_nState_invincible >= 1 || (damage >= 1 && hero.m_nState_hp_shield >= ToFloat(damage));
}

/// Leaves in `damage` what the unit keeps, and answers with what its guardian lost.
int PassOnShare(const PlayerBase& unit, int& damage, PlayerBase& attacker) {
    // The two percentages are independent. With 60 for the unit and 40 for the guardian, 1000 is
    // split into 600 and 400.
    const InstantHero& hero = HeroOf(unit);
    if (damage < 1 || hero.m_nState_dmg_share_slot < 0) return 0;
    if (hero.m_nState_dmg_share <= 0 && hero.m_nState_dmg_share_Other <= 0) return 0;
    int share = ToInt(PercentOf(hero.m_nState_dmg_share_Other, damage));
    int kept = ToInt(PercentOf(hero.m_nState_dmg_share, damage));
    DamageLog("Damage Flow shareDamage Damage{0}, ShareDamage{1}, RealTargetDamage{2}", damage, share, kept);
    // The unit's part is settled before the guardian is looked up, so a missing or dead guardian
    // does not change it; the answer is then 0.
    damage = kept;
    auto guardian =
        PlayerManager::GetInstance()->GetHeroBySlot(unit.m_bPlayerTeam, hero.m_nState_dmg_share_slot);
    return share >= 1 && guardian && !guardian->bDead ? ShareDamage(*guardian, share, attacker) : 0;
}

void Credit(PlayerBase& dealer, int amount, bool isCritical, bool onBigUnit) {
    using enum _tagBattleReportType;
    Reports::AddReportData(_tagArenaReportType::Arena_Damage, dealer.m_bPlayerTeam, amount, dealer.m_nHSN);
    Reports::AddBattleReportData(&dealer, isCritical ? Attack_Critical : Attack_Normal, amount);
    // A blow on a big unit is entered twice, once as an ordinary hit and once under the raid boss
    // kind.
    if (onBigUnit)
        Reports::AddBattleReportData(&dealer, isCritical ? Attack_Critical_RaidBoss : Attack_Normal_RaidBoss,
                                     amount);
}

void ReportBlow(const PlayerBase& unit, PlayerBase& attacker, AttackStateType state, int amount) {
    Credit(attacker, amount, state == AttackStateType::Critical, unit.IsBig() || unit.IsDummy());
    if ((unit.m_bBoss || unit.IsDummy()) && HeroOf(attacker).m_nInstant_destruction_self >= 1)
        Reports::CountInModeAndArea(_tagQUESTCATEGORY::BOSSRAID_SUICIDE_BOMBING_DAMAGE);
}

void ShowBlow(const PlayerBase& unit, AttackStateType state, int damage, float delay) {
    using enum AttackStateType;
    if (state != Normal) {
        // Normal hits have been ruled out above, so what is neither critical nor smashing is named
        // glancing.
        auto name = state == Critical   ? Say::CRITICAL_HIT
                    : state == Smashing ? Say::SMASHING_HIT
                                        : Say::GLANCING_HIT;
        Say::Text(Say::Over(unit), name, TextType::HIT_TYPE_TEXT, delay);
    }
    // The number comes slightly later than the word, whether or not there was a word.
    Say::Number(Say::AtBody(unit), damage, TextType::DAMAGE, delay + 0.1f);
}

// A part has its blow worked out against the whole unit, which also loses the health. The part
// keeps a record of the same damage, while reports and texts refer to the part.
bool runDummyDamage(PlayerBase& part, PlayerBase& attacker, InGameAttackTargetState& state, int forecast,
                    float delay, float pincer) {
    PlayerBase& boss = *part.Whole();
    // The inner call fills in the attack state, which the report and the text below rely on.
    state.nDamage = BossParts::DamageThrough(part, Strike(boss, attacker, state, forecast, pincer));
    Health::SetPartDamage(HeroOf(part), state.nDamage);
    if (IsBlocked(HeroOf(boss), state.nDamage)) Say::ShieldTakesIt(part);
    Health::Change change = Health::SetDamage(boss, state.nDamage);
    ReportBlow(part, attacker, state.eAttackStateType, change.lost);
    ShowBlow(part, state.eAttackStateType, change.nDamage, delay);
    BossParts::UpdateShowTouchPartTileMeterial(part, 1);
    return state.bDead = Death::DieIfSpent(boss, nullptr);
}

}  // namespace

bool runDamage(PlayerBase& unit, PlayerBase& attacker, InGameAttackTargetState& sAttackState, int nPreDamage,
               float nAddDamageDelayTime, float nPincerAttackValue, bool bShowDamage) {
    // Counted before the blow is worked out, so a bonus per count already includes this blow.
    auto& count = HeroOf(unit).m_sCnd_add_common_count;
    if (count.eCondition == StructSystemEffect::ConditionCommonCountPassive::Condition::Damaged)
        count.increaseCommonCount(1);
    // Parts leave here, so guardians, revival and the choice to hide the numbers do not apply to
    // them.
    if (unit.IsDummy())
        return runDummyDamage(unit, attacker, sAttackState, nPreDamage, nAddDamageDelayTime,
                              nPincerAttackValue);

    int damage = Strike(unit, attacker, sAttackState, nPreDamage, nPincerAttackValue);
    // This lowers the damage to what the unit keeps, so it has to come before the value is stored
    // and taken from the health.
    int shared = PassOnShare(unit, damage, attacker);
    sAttackState.nDamage = damage;
    // Asked before the health changes, while the shield still has the strength that met the blow.
    if (IsBlocked(HeroOf(unit), damage)) Say::ShieldTakesIt(unit);
    Health::Change change = Health::SetDamage(unit, damage, &attacker);
    sAttackState.bRevive = change.revive != _tagREVIVE_MAGIC_TYPE::NONE;
    Revival::FallIfSpared(unit, change.revive);

    AttackStateType state = sAttackState.eAttackStateType;
    // The attacker gets credit for the guardian's loss as well: 600 lost here and 400 there count
    // as 1000.
    ReportBlow(unit, attacker, state, change.lost + shared);
    if (UtilFunction::IsDebugLog())
        UtilFunction::Log(Format("RunDamage : {0} {1} {2}",
                                 PlayerManager::GetInstance()->m_nCurrentRandomSeedIndex, NameOf(state),
                                 change.nDamage));
    if (bShowDamage) ShowBlow(unit, state, change.nDamage, nAddDamageDelayTime);

    sAttackState.bDead = Death::DieIfSpent(unit, &attacker);
    // A unit that survives has its hidden state set anew, unless the blow came from a tower.
    if (!sAttackState.bDead && !attacker.m_bTowerHero && !attacker.IsArenaTower())
        UnitSetUp::InitHideSkillState(unit);
    return sAttackState.bDead;
}

int GetPreDamage(PlayerBase& unit, PlayerBase& attacker, float nPincerAttackValue) {
    // For a part the forecast is made against the whole unit. The log stays as it is set, unlike
    // in the two questions below.
    return Forecast(*unit.Whole(), attacker, nPincerAttackValue);
}

// The shield is taken off first: 700 damage against a shield of 300 leaves 400, which is deadly
// for a unit with 400 health.
bool GetPreDead(PlayerBase& unit, PlayerBase& attacker, float nPincerAttackValue) {
    const InstantHero& hero = HeroOf(unit);
    int damage = QuietForecast(unit, attacker, nPincerAttackValue);
    if (damage >= 1 && hero.m_nState_hp_shield > 0)
        damage = std::max(damage - ToInt(hero.m_nState_hp_shield), 0);
    return damage >= hero.m_nCurHP;
}

bool GetPreShield(PlayerBase& unit, PlayerBase& attacker, float nPincerAttackValue) {
    return IsBlocked(HeroOf(unit), QuietForecast(unit, attacker, nPincerAttackValue));
}

// Death is left to the callers, because they enter the loss in the reports first and differ in
// what they do with it.
int Suffer(PlayerBase& unit, int damage, glm::vec3 place, Say::Message why) {
    const InstantHero& hero = HeroOf(unit);
    // Here a shield of any strength brings up the message, even when it cannot hold all of the
    // damage.
    if (hero.m_nState_invincible >= 1 || (damage >= 1 && hero.m_nState_hp_shield > 0))
        Say::ShieldTakesIt(unit);
    Health::Change change = Health::SetDamage(unit, damage);
    Revival::FallIfSpared(unit, change.revive);
    Say::Number(place, change.nDamage, TextType::DEBUFF_DAMAGE);
    Say::Text(place, why, TextType::DEBUFF_DAMAGE_TEXT);
    return change.lost;
}

int ShareDamage(PlayerBase& unit, int nDamage, PlayerBase& attacker) {
    int lost = Suffer(unit, nDamage, Say::AtHex(unit), Say::DAMAGE_SHARED);
    // The loss is entered for the guardian's own team; the credit for the attacker comes from the
    // value returned.
    if (lost >= 1) Reports::AddReportData(_tagArenaReportType::totalDamage, unit.m_bPlayerTeam, lost);
    Death::DieIfSpent(unit, &attacker);
    return lost;
}

// The unit that suffers here is the one whose blow came back. The reflector is credited as for a
// normal hit and is named as the killer if the unit dies.
bool ReflectDamage(PlayerBase& unit, PlayerBase& sReflector, int nRefiectDamage) {
    int lost = Suffer(unit, nRefiectDamage, Say::AtBody(unit), Say::DAMAGE_REFLECTED);
    Credit(sReflector, lost, false, unit.IsBig());
    return Death::DieIfSpent(unit, &sReflector);
}

}  // namespace UnitDamage
