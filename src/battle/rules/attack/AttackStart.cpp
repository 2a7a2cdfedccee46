/*
 * Accepts or refuses an order to attack and starts the attack sequence. Both public methods check
 * that the attacker is ready, and `AttackPlayer` also checks the reach; then `Begin` writes the
 * attacker and the target into `PlayerManager`, where the landing of the blow reads them later. A
 * cut scene is decided here too, before any damage is dealt.
 */
#include "battle/field/FlowCues.h"
#include "battle/field/map/MapManager.h"
#include "battle/rules/RuleTerms.h"
#include "battle/rules/attack/Attack.h"
#include "battle/rules/attack/AttackState.h"
#include "state/account/SessionChoices.h"

namespace Attack {
namespace {

using namespace RuleTerms;

// `Begin` uses the selected skill without a check of its own and relies on this one.
bool IsReady(const Ref<PlayerBase>& attacker, const Ref<PlayerBase>& target) {
    return attacker && target && attacker->m_sAct == ACT::ATTACKHILIGHT && attacker->SelectedSkill();
}

bool LoseTurn(const Ref<PlayerBase>& attacker) {
    if (attacker) attacker->SetPlayerAction(ACT::PASS);
    return false;
}

/// Now and then after a good blow; when it is aimed, the rarer such blows are for him, the more often.
bool DeservesCutScene(const PlayerBase& attacker, const PlayerBase& target, bool isAimed) {
    auto game = GameManager::GetInstance();
    if (isAimed && game->m_eCameraMoving == StageGameCameraMovingType::None) return false;
    if (isAimed && game->m_eAreaModeType == AreaModeType::TrainnigStage) return true;

    // From here it takes a critical or smashing blow, as judged by the same rule that rates real
    // blows.
    const InstantHero& hero = HeroOf(attacker);
    auto state =
        GetAttackStateType(UtilFunction::GetElementRelationType(hero, HeroOf(target)), attacker, target);
    bool isCritical = state == AttackStateType::Critical;
    if (!isCritical && state != AttackStateType::Smashing) return false;
    int chance = isCritical ? game->m_nCutScenePlayCriticalRatio : game->m_nCutScenePlaySmashingRatio;
    if (isAimed) {
        int rate = isCritical ? hero.GetCriticalRate() : hero.GetSmashingRate();
        // With a ratio of 20, a rate of 30 gives 100 / 50 * 50 = 100, and a rate of 180 gives 100
        // / 200 * 50 = 25. The lower bound of 1 prevents a division by zero.
        chance = ToInt(100 / ToFloat(std::max(chance + rate, 1)) * 50);
    }
    return chance >= GetRandomSeed(attacker, _tagRT::Extra_1);
}

bool Begin(const Ref<PlayerBase>& attacker, const Ref<PlayerBase>& target, bool isAimed) {
    auto units = PlayerManager::GetInstance();
    units->m_sAttackPlayer = attacker;
    units->m_sDefenderPlayer = target;
    attacker->SetPlayerAction(ACT::ATTACK);
    bool hasCutScene = !attacker->SelectedSkill()->excelData.animaiton_cutscene.empty();
    // A skill without a cut scene never gets one; the flag only spares the others the roll.
    g_Flow->RunAttackAnimation(hasCutScene && (GameManager::GetInstance()->m_bPassRandomPlayCutScene ||
                                               DeservesCutScene(*attacker, *target, isAimed)));
    return true;
}

}  // namespace

bool AttackPlayer(const Ref<PlayerBase>& sAttackerUnit, const Ref<PlayerBase>& sDefenderUnit) {
    // An order that comes too early is ignored and the turn is kept, unlike in
    // `AttackAllOtherTeamPlayer`, where it makes the attacker pass.
    if (!IsReady(sAttackerUnit, sDefenderUnit)) return false;
    const Ref<Hex>& at = sDefenderUnit->m_sCurHex;
    // A target exactly at the attack range is still in reach.
    if (MapManager::GetDistance(sAttackerUnit->m_sCurHex, at) > sAttackerUnit->m_nAttackRange ||
        !MapManager::CheckHexUnitObject(at, true, false, sAttackerUnit->checkUseSkillTeam()))
        return LoseTurn(sAttackerUnit);
    return Begin(sAttackerUnit, sDefenderUnit, true);
}

bool AttackAllOtherTeamPlayer(const Ref<PlayerBase>& sAttackerUnit, const Ref<PlayerBase>& sDefenderUnit) {
    if (!IsReady(sAttackerUnit, sDefenderUnit)) return LoseTurn(sAttackerUnit);
    return Begin(sAttackerUnit, sDefenderUnit, false);
}

}  // namespace Attack
