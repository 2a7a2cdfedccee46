/*
 * Hands out the effects that a stage or the player's talismans add to a battle. Effects meant for
 * one unit are offered to each fitting unit as a passive, while an enemy power for a whole team
 * goes once into the enemy team's common list. Units are read from PlayerManager at the moment of
 * the call, so those who enter later get no passive from here. Effects whose ID has no row in the
 * effect table are passed over.
 */
#include "battle/teams/StageEffects.h"

#include "battle/field/PlayerManager.h"
#include "data/labyrinth/DataLabyrinth_Labyrinth_Talisman.h"
#include "data/stage/DataStage_Empower.h"
#include "data/stage/DataStage_Empower_Group.h"
#include "state/labyrinth/LabyrinthStore.h"
#include "state/labyrinth/LabyrinthTalismanData.h"
#include "util/hero/InstantHero.h"

namespace StageEffects {
namespace {

using enum SystemEffectTargetType;

bool IsKnown(const stCheckSystemEffect& effect) {
    return DataMain_SystemEffect::Instance()->GetResource(effect.sSystemEffect->SystemEffectID) != nullptr;
}

// The first test relies on the enum's order: every value from CommonAttackerTeam to
// CommonOtherTeam counts as a team target.
bool IsForWholeTeam(SystemEffectTargetType target) {
    return (target >= CommonAttackerTeam && target <= CommonOtherTeam) ||
           DataHero_SkillBase::CheckCommonAttakerTeamElement(target) ||
           DataHero_SkillBase::CheckCommonAttakerTeamClass(target);
}

// Builds a new passive for every call, so units that get the same effect do not share one.
void Give(PlayerBase& unit, const stCheckSystemEffect& effect) {
    auto passive = StructSystemEffect::CSystemEffectConditionPassive::Of(effect, 0);
    passive.m_bIsItemPassive = true;
    InstantHero& hero = *unit.m_sInstantHero;
    hero.m_SystemEffects.Offer(hero, effect.sSystemEffect->SystemEffectID, passive);
}

// Goes from the group to its powers and from each power to its effects. A member whose power has
// no row is skipped, and the others still count.
void Empower(int group, bool onlyBigOnes) {
    Units enemies = PlayerManager::GetAllUnit();
    std::erase_if(enemies,
                  [=](auto& unit) { return unit->m_bPlayerTeam || (onlyBigOnes && !unit->IsBig()); });
    for (const auto& member : DataStage_Empower_Group::Instance()->GetMultiKeyEnumerator(group)) {
        auto power = DataStage_Empower::Instance()->GetResource(member.excelData.empower_index);
        if (!power) continue;
        for (const Ptr<stCheckSystemEffect>& effect : power->listSystemEffect) {
            if (!IsKnown(*effect)) continue;
            if (IsForWholeTeam(effect->sSystemEffect->eSystemEffectTarget)) {
                // Copied because the parent is written into it, and the original belongs to the
                // table and is used again by later battles.
                auto common = New<stCheckSystemEffect>(*effect);
                // The first enemy left after the filter stands as the source, so for a boss raid
                // it is a big one. Without enemies there is no parent, but the effect is still
                // listed.
                common->sParentPlayer = enemies.empty() ? nullptr : enemies.front();
                PlayerManager::GetInstance()->m_lEnemyteamCommonSystemEffect.push_back(common);
            } else {
                for (const Ref<PlayerBase>& unit : enemies) Give(*unit, *effect);
            }
        }
    }
}

bool TalismanFits(SystemEffectTargetType target, const InstantHero& hero) {
    // Turns a target into a number counted from 1: the first element target gives 1 and the one
    // two further on gives 3. This holds only while the targets stand in the same order as the
    // hero's elements and classes.
    auto counted = [=](SystemEffectTargetType first) {
        return static_cast<int>(target) - static_cast<int>(first) + 1;
    };
    if (DataHero_SkillBase::CheckCommonAttakerTeamElement(target))
        return static_cast<int>(hero.GetHeroElement()) == counted(CommonAttackerTeam_WATER);
    if (DataHero_SkillBase::CheckCommonAttakerTeamClass(target))
        return static_cast<int>(hero.GetHeroClass()) == counted(CommonAttackerTeam_Guardian);
    // A target that names neither an element nor a class fits every hero.
    return true;
}

}  // namespace

void AddStageSystemEffect(int nEmPowerGroup) {
    Empower(nEmPowerGroup, false);
}

void AddBossRaidStageSystemEffect(int nEmPowerGroup) {
    Empower(nEmPowerGroup, true);
}

void AddLabyrintyTalismanSystemEffect() {
    for (const auto& [key, held] : UserData::dLabyrinthTalismanDatas->Datas) {
        auto talisman =
            DataLabyrinth_Labyrinth_Talisman::Instance()->GetResource(held->nTalismanUpgradeIndex);
        if (!talisman) continue;
        for (const Ptr<stCheckSystemEffect>& effect : talisman->listSystemEffect) {
            if (!IsKnown(*effect)) continue;
            // The talisman's own target decides who gets the effect; the target written in the
            // effect is not asked.
            for (const Ref<PlayerBase>& unit : PlayerManager::GetAllUnit())
                if (unit->m_bPlayerTeam &&
                    TalismanFits(talisman->eApplyTalismanTarget, *unit->m_sInstantHero))
                    Give(*unit, *effect);
        }
    }
}

}  // namespace StageEffects
