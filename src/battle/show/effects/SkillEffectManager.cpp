/*
 * Answers the battle's cues by showing copies of effect templates, and uses hidden copies again.
 * Each comes from `Take`, which finds a free one in the pool of its name or makes one; the caller
 * then places, turns and shows it. Copies that move with a unit are hung below it by
 * `UnitEffects::Attach`, the others stay below this object. `PreLoadSkillEffect` fills the pools
 * while the battle loads. Cues with a delay wait in a routine of this object, so the effect still
 * comes when its unit is gone.
 */
#include "battle/show/effects/SkillEffectManager.h"

#include "battle/field/GameManager.h"
#include "battle/field/PlayerManager.h"
#include "battle/field/ShowCues.h"
#include "battle/flow/FinaleCues.h"
#include "battle/show/UnitFigure.h"
#include "battle/show/effects/ArrowObject.h"
#include "battle/show/effects/FX_VFX_Resource.h"
#include "battle/show/effects/UnitEffects.h"
#include "data/ResManager.h"
#include "data/hero/DataHero_HeroBase.h"
#include "data/stage/DataStage_Roundgroup.h"
#include "data/stage/DataStage_StageMonsterGroupBase.h"
#include "data/vfx/DataVFX_VFX.h"
#include "engine/objects/ComponentClass.h"
#include "framework/elements/Hierarchy.h"

COMPONENT(SkillEffectManager, Component);

namespace {

using EffectNode = DataHero_SkillBase::SkillEffectNodeType;

Ref<SkillEffectManager> s_effectManager;

/// Three numbers of a table are the axis of a half turn.
glm::quat HalfTurn(int x, int y, int z) {
    glm::vec3 axis(x, y, z);
    // A quaternion with w = 0 is a turn by 180 degrees, and only the direction of the axis counts:
    // (0, 1, 0) and (0, 90, 0) are the same. Three zeros mean no turn; they could not be
    // normalised.
    return axis == glm::vec3(0) ? glm::quat(1, 0, 0, 0) : glm::quat(0, glm::normalize(axis));
}

Routine CallAfter(float delay, std::function<void()> call) {
    if (delay > 0) co_await Seconds(delay);
    call();
}

}  // namespace

Ref<SkillEffectManager> SkillEffectManager::GetInstance() {
    return s_effectManager;
}

void SkillEffectManager::OnCreate() {
    s_effectManager = this;
}

void SkillEffectManager::OnEnable() {
    Listen(g_Show->PreLoadSkillEffect, &SkillEffectManager::PreLoadSkillEffect);
    Listen(g_Show->SummonSKillEffect, &SkillEffectManager::SummonSKillEffect);
    Listen(g_Strike->AttackerSkillEffect, &SkillEffectManager::AttackerSkillEffect);
    Listen(g_Strike->TargetSKillEffect, &SkillEffectManager::TargetSKillEffect);
    Listen(g_Strike->HexSKillEffect, &SkillEffectManager::HexSKillEffect);
    Listen(g_Strike->CutscenceSkillEffect, &SkillEffectManager::CutscenceSkillEffect);
    Listen(g_Strike->ShootArrow, &SkillEffectManager::ShootArrow);
    Listen(g_Strike->showDeadEffect, &SkillEffectManager::showDeadEffect);
    Listen(g_Strike->showResouceEffect, &SkillEffectManager::showResouceEffect);
    Listen(g_Strike->showResouceGroupEffect, &SkillEffectManager::showResouceGroupEffect);
    Listen(g_Finale->DisibleResourceAmount, &SkillEffectManager::DisibleResourceAmount);
}

// The pools.

Ref<Object> SkillEffectManager::Take(const std::string& name) {
    // Keeps an empty table cell from making a pool of its own.
    if (name.empty()) return {};
    std::vector<Ref<Object>>& pool = m_pools[name];
    // A copy that was hung on a unit goes with it and leaves an empty reference here, which the
    // search below must not follow.
    std::erase_if(pool, [](auto& effect) { return !effect; });
    auto free = std::ranges::find_if(pool, [](auto& effect) { return !effect->ActiveSelf(); });
    if (free == pool.end()) {
        Ref<Object> original = ResManager::GetResPrefab(name);
        if (!original) return {};
        free = pool.insert(pool.end(), UtilFunction::AddChild(this, original));
        (*free)->SetName(name);
    }
    // The copy counts as free until the caller shows it, so a second `Take` of the name before
    // that returns the same one. Preloading ten units with one skill therefore leaves one copy in
    // the pool.
    Ref<Object> effect = *free;
    HandBack(effect);
    // An earlier use may have left the scale and turn of a unit, as `TargetSKillEffect` does.
    effect->SetScale(glm::vec3(1));
    effect->SetRotation({1, 0, 0, 0});
    return effect;
}

void SkillEffectManager::HandBack(const Ref<Object>& effect) {
    effect->SetActive(false);
    // Only a copy hung elsewhere has to come home; its layer is still that of the unit it was on.
    if (effect->Parent() == &GetObject()) return;
    effect->SetParent(&GetObject());
    effect->SetLayer(GetObject().Layer());
}

Ref<Object> SkillEffectManager::ShowAt(const std::string& name, glm::vec3 place) {
    Ref<Object> effect = Take(name);
    if (!effect) return {};
    // Placed while hidden, so that whatever starts with `OnEnable` finds the right place.
    effect->SetWorldPosition(place);
    effect->SetActive(true);
    return effect;
}

void SkillEffectManager::PreLoadSkillEffect() {
    for (const Ref<PlayerBase>& unit : PlayerManager::GetAllUnit())
        for (const UnitSkillData& slot : unit->m_lSkillData) PreLoad(slot.nSkillID, slot.nVFXID);
    Take(UnitEffects::DUST);

    // The monsters of the rounds to come.
    const GameManager& game = *GameManager::GetInstance();
    // The units already in the field are done above, so the count begins at 2: with a last round
    // of 3, rounds 2 and 3 are read. The first missing row ends the whole preload.
    for (int number = 2; game.Stage() && number <= game.m_nLastRoundStage; number++) {
        auto round =
            DataStage_Roundgroup::Instance()->GetResource(game.Stage()->excelData.roundgroup_id, number);
        if (!round) return;
        auto group =
            DataStage_StageMonsterGroupBase::Instance()->FindResource(round->excelData.monstergroup_id);
        if (!group) return;
        for (const auto& monster : group->listStageMonsterInfo) {
            auto hero = DataHero_HeroBase::Instance()->FindResource(monster.nIndex);
            if (!hero) continue;
            for (int skillID : hero->listSkill) PreLoad(skillID, 0);
        }
    }
}

/// Without a key, the skill's own.
void SkillEffectManager::PreLoad(int skillID, int effectKey) {
    auto skill = DataHero_SkillBase::Instance()->FindResource(skillID);
    if (!skill) return;
    // Taken before the look is checked, so that a skill without a row in that table still has its
    // cut scene ready.
    Take(skill->excelData.cutscene_efx);
    auto look = DataVFX_VFX::Instance()->FindResource(effectKey > 0 ? effectKey : skill->excelData.VFXID);
    if (!look) return;
    Take(look->excelData.VFX_my);
    Take(look->excelData.VFX_tg);
    Take(look->excelData.VFX_bullet);
}

// Skills.

void SkillEffectManager::AttackerSkillEffect(Unit attacker, int effectKey, bool isSecondWeapon) {
    auto look = DataVFX_VFX::Instance()->FindResource(effectKey);
    Ref<Object> effect = look && attacker ? Take(look->excelData.VFX_my) : nullptr;
    if (!effect) return;
    const auto& row = look->excelData;
    UnitEffects& effects = UnitEffects::Of(*attacker);
    // `Attach` comes first, as the turn that follows is relative to the new parent.
    effects.Attach(*effect, look->eSkillEffectMyNodeType, isSecondWeapon);
    effect->SetRotation(HalfTurn(row.VFX_my_angle_x, row.VFX_my_angle_y, row.VFX_my_angle_z));
    effect->SetActive(true);
    effects.setMyAttackSkillEffect(effect);
}

void SkillEffectManager::TargetSKillEffect(Unit, Unit target, int effectKey) {
    auto look = DataVFX_VFX::Instance()->FindResource(effectKey);
    Ref<Object> effect = look && target ? Take(look->excelData.VFX_tg) : nullptr;
    if (!effect) return;
    const auto& row = look->excelData;
    UnitEffects& effects = UnitEffects::Of(*target);
    // From `CHILD_FOOT` on, the effect hangs on the node and moves with it. Below that it is only
    // put where the node stands now, and stays there when the unit moves on.
    if (look->eSkillEffectTargetNodeType >= EffectNode::CHILD_FOOT) {
        effects.Attach(*effect, look->eSkillEffectTargetNodeType);
        effect->SetRotation(HalfTurn(row.VFX_tg_angle_x, row.VFX_tg_angle_y, row.VFX_tg_angle_z));
        effects.setTargetAttackSkillEffect(effect);
    } else {
        effect->SetWorldPosition(effects.Node(look->eSkillEffectTargetNodeType).WorldPosition());
        if (row.VFX_hex_rotation >= 1) {
            effect->SetScale(target->GetObject().Scale());
            effect->SetRotation(target->GetObject().Rotation());
        }
    }
    effect->SetActive(true);
}

void SkillEffectManager::HexSKillEffect(Unit attacker, Ref<Hex> hex, int effectKey) {
    auto look = DataVFX_VFX::Instance()->FindResource(effectKey);
    Ref<Object> effect = look && hex ? ShowAt(look->excelData.VFX_tg, hex->WorldPosition()) : nullptr;
    if (effect && attacker && look->excelData.VFX_hex_rotation > 0)
        effect->SetRotation(attacker->GetObject().Rotation());
}

void SkillEffectManager::CutscenceSkillEffect(Unit unit) {
    auto skill = unit ? unit->SelectedSkill() : nullptr;
    Ref<Object> effect = skill ? Take(skill->excelData.cutscene_efx) : nullptr;
    if (!effect) return;
    UnitEffects::Of(*unit).Attach(*effect, skill->eSkillEffectCutsceneNodeType);
    effect->SetActive(true);
    UnitEffects::Of(*unit).setMyAttackSkillEffect(effect);
}

void SkillEffectManager::ShootArrow(Missile missile) {
    auto look = DataVFX_VFX::Instance()->FindResource(missile.effectKey);
    if (!look || !missile.shooter || !missile.target) return;
    glm::vec3 from = UnitEffects::Of(*missile.shooter).Node(look->eSkillEffectMyNodeType).WorldPosition();
    Ref<Object> bullet = ShowAt(look->excelData.VFX_bullet, from);
    if (!bullet) return;
    // The aim is read once, so the missile flies to where the target stood at the shot. A template
    // without an `ArrowObject` gets one that flies straight with a modifier of 1, which is also
    // what `FlightSeconds` assumes.
    bullet->GetOrAdd<ArrowObject>()->Shoot(UnitEffects::Of(*missile.target).Node(missile.aim).WorldPosition(),
                                           missile.hitDistance, missile.speed);
}

void SkillEffectManager::After(float delay, std::function<void()> show) {
    StartRoutine(CallAfter(delay, std::move(show)));
}

void SkillEffectManager::SummonSKillEffect(float delay, std::string name, Ref<Hex> hex) {
    After(delay, [=, this] {
        if (hex) ShowAt(name, hex->WorldPosition());
    });
}

// The fallen, and what they leave. They may be gone before it is seen.

void SkillEffectManager::showDeadEffect(float delay, std::string name, Unit unit, std::string sound) {
    // The place is read at the call, while the unit still stands, and the routine keeps only that
    // point. The unit must therefore exist when the cue comes, but not when the delay ends.
    After(delay, [=, this, place = UnitEffects::Of(*unit).Node(EffectNode::FOOT).WorldPosition()] {
        PlayIfNamed(sound);
        ShowAt(name, place);
    });
}

void SkillEffectManager::showResouceEffect(float delay, std::string name, Unit unit, int amount,
                                           std::string sound) {
    After(delay, [=, this, place = UnitEffects::Of(*unit).Node(EffectNode::BODY).WorldPosition()] {
        PlayIfNamed(sound);
        auto drop = UtilFunction::FindChildByComponent<FX_VFX_Resource>(ShowAt(name, place));
        // Still in time: the drop hands on its amount only when it closes.
        if (drop) drop->nAmount = amount;
    });
}

void SkillEffectManager::showResouceGroupEffect(float delay, std::string name, Unit unit,
                                                IngameRewardGroupData group) {
    After(delay, [=, this, place = UnitEffects::Of(*unit).Node(EffectNode::BODY).WorldPosition()] {
        auto drops = UtilFunction::FindChildByComponent<FX_VFX_Resource_Group>(ShowAt(name, place));
        if (drops) drops->SetResourceData(group);
    });
}

// Called by a drop as it closes; the amount is written anew, since a reused copy may hold an old
// one.
void SkillEffectManager::ResouceGetEffect(const std::string& name, glm::vec3 place, int amount) {
    auto text = UtilFunction::FindChildByComponent<FX_VFX_Resource_Get>(ShowAt(name, place));
    if (text) text->SetAmount(amount);
}

void SkillEffectManager::DisibleResourceAmount() {
    // Hidden copies need no clearing, as `SetAmount` writes their text at the next use.
    for (auto& text : GetObject().FindAllIn<FX_VFX_Resource_Get>(Object::ACTIVE)) text->DisibleAmount();
}
