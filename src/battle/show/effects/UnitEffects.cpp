/*
 * Keeps the effects that belong to one unit and passes the battle's cues to them. `UnitEffectCues`
 * hears the cues for all units and hands each to the `UnitEffects` of the unit concerned. That
 * holds lasting effects by name in `m_lBuffEffectManager`, made once and then only shown and
 * hidden, while dust and skill effects are borrowed from the `SkillEffectManager` and go back to
 * it. `Node` and `Attach` decide where on the figure an effect sits.
 */
#include "battle/show/effects/UnitEffects.h"

#include "battle/field/MapCues.h"
#include "battle/field/PlayerManager.h"
#include "battle/field/ShowCues.h"
#include "battle/rules/attack/Pincer.h"
#include "battle/show/UnitFigure.h"
#include "battle/show/effects/SkillEffectManager.h"
#include "battle/show/scripts/ZP_VFXDeActive.h"
#include "data/ResManager.h"
#include "engine/motion/Particles.h"
#include "engine/objects/ComponentClass.h"
#include "framework/AudioController.h"
#include "framework/elements/Hierarchy.h"
#include "util/hero/InstantHero.h"

COMPONENT(UnitEffects, Component);
COMPONENT(UnitEffectCues, Component);

UnitEffects& UnitEffects::Of(PlayerBase& unit) {
    // Added at the first call, so units need not carry one from the start.
    return *unit.GetObject().GetOrAdd<UnitEffects>();
}

/// What passes must not begin anew when the unit comes back from another's cut scene.
void UnitEffects::OnDisable() {
    // Effects without a `ZP_VFXDeActive` keep their state and show again with the unit.
    for (auto& [name, effect] : m_lBuffEffectManager)
        if (effect && effect->Get<ZP_VFXDeActive>()) effect->SetActive(false);
}

Object& UnitEffects::Node(NodeType type) const {
    static const char* const NAMES[] = {"Node_Foot", "Node_Body", "Node_Weapon", "Node_Head"};
    // The remainder lets types four apart share a name: 1 and 5 both give `Node_Body`. Where that
    // node is not found, the unit itself stands in for it.
    Ref<Object> node = GetObject().Find(NAMES[static_cast<size_t>(type) % std::size(NAMES)], Object::ACTIVE);
    return node ? *node : GetObject();
}

void UnitEffects::Attach(Object& effect, NodeType type, bool isSecondWeapon) {
    Ref<Object> node = isSecondWeapon ? GetObject().Find("Node_Weapon2nd", Object::ACTIVE) : nullptr;
    if (!node) node = &Node(type);
    // Below `CHILD_FOOT` the parent is the unit itself, so the effect goes along with the unit but
    // not with the movement of its node.
    effect.SetParent(type >= NodeType::CHILD_FOOT ? node : Ref<Object>(&GetObject()));
    effect.SetLayer(GetObject().Layer());
    effect.SetWorldPosition(node->WorldPosition());
}

void UnitEffects::ShowBuffEffect(float nDealyTime, const std::string& nKey, NodeType sNodeType) {
    if (nKey.empty() || !IsActive()) return;
    if (nDealyTime <= 0.01f) return DirectBuffEffect(nKey, sNodeType);
    StartRoutine(BuffEffect(nDealyTime, nKey, sNodeType));
}

// The name is taken by value: the routine outlives the call, and a reference might point to a
// string that is gone.
Routine UnitEffects::BuffEffect(float nDealyTime, std::string nKey, NodeType sNodeType) {
    co_await Seconds(nDealyTime);
    DirectBuffEffect(nKey, sNodeType);
}

void UnitEffects::DirectBuffEffect(const std::string& nKey, NodeType sNodeType) {
    Ref<Object> parent = sNodeType >= NodeType::CHILD_FOOT ? &Node(sNodeType) : &GetObject();
    // One copy per name: showing an effect twice shows the same object, not two.
    Ref<Object>& effect = m_lBuffEffectManager[nKey];
    if (!effect) effect = UtilFunction::AddChild(parent, ResManager::GetResPrefab(nKey));
    if (!effect) return;
    effect->SetName(nKey);
    if (effect->Parent() != parent) effect->SetParent(parent);  // a new phase has other nodes
    effect->SetActive(true);
}

void UnitEffects::BuffEffectActive(const std::string& nKey, bool bActive) {
    // A search, as `[]` would add an empty entry for a name the unit never had.
    auto known = m_lBuffEffectManager.find(nKey);
    if (known != m_lBuffEffectManager.end()) UtilFunction::SetActiveObject(known->second, bActive);
}

void UnitEffects::BuffEffectAllDisable() {
    for (auto& [name, effect] : m_lBuffEffectManager) UtilFunction::SetActiveObject(effect, false);
}

/// One that has ended may be another unit's by now.
void UnitEffects::HandBack(std::vector<Ref<Object>>& effects) {
    // The list is emptied before the loop, so nothing is handed back twice.
    for (const Ref<Object>& effect : std::exchange(effects, {}))
        if (effect && effect->FindAbove<UnitEffects>() == this)
            SkillEffectManager::GetInstance()->HandBack(effect);
}

void UnitEffects::showDustEffect(bool isShown) {
    constexpr float SETTLES = 0.6f;
    auto particles = [this] {
        return m_dust.empty() ? std::vector<Ref<Particles>>() : m_dust.front()->FindAllIn<Particles>();
    };
    if (!isShown) {
        // The particles are stopped at once, but the object stays 0.6 seconds for what is still in
        // the air.
        for (auto& each : particles()) each->Stop();
        return CallLater("dust", SETTLES, [this] { HandBack(m_dust); });
    }
    // Without this, a unit that halts at 2.0 and walks on at 2.3 would lose its new dust at 2.6.
    CancelCall("dust");
    HandBack(m_dust);
    Ref<Object> dust = SkillEffectManager::GetInstance()->Take(DUST);
    if (!dust) return;
    Attach(*dust, NodeType::CHILD_FOOT);
    dust->SetActive(true);
    m_dust = {dust};
}

void UnitEffectCues::OnEnable() {
    Listen(g_Show->ShowBuffEffect, &UnitEffectCues::OnShow);
    Listen(g_Show->BuffEffectActive, &UnitEffectCues::OnSwitch);
    Listen(g_Show->BuffEffectAllDisable, &UnitEffectCues::OnHideAll);
    Listen(g_Show->InitMyAttackSkillEffect, &UnitEffectCues::OnAttackOver);
    Listen(g_Show->InitTargetSkillEffect, &UnitEffectCues::OnHitsOver);
    Listen(g_Show->showDustEffect, &UnitEffectCues::OnWalk);
    Listen(g_Map->showAutoTargetEffect, &UnitEffectCues::showAutoTargetEffect);
    Listen(g_Map->ShowPincerAttackEffect, &UnitEffectCues::ShowPincerAttackEffect);
    Listen(g_Map->ClearAllPincerAttackEffect, &UnitEffectCues::ClearAllPincerAttackEffect);
}

void UnitEffectCues::OnShow(Unit unit, float delay, std::string name, UnitEffects::NodeType node) {
    if (unit) UnitEffects::Of(*unit).ShowBuffEffect(delay, name, node);
}

void UnitEffectCues::OnSwitch(Unit unit, std::string name, bool isShown) {
    if (unit) UnitEffects::Of(*unit).BuffEffectActive(name, isShown);
}

void UnitEffectCues::OnHideAll(Unit unit) {
    if (unit) UnitEffects::Of(*unit).BuffEffectAllDisable();
}

void UnitEffectCues::OnAttackOver(Unit unit) {
    if (unit) UnitEffects::Of(*unit).InitMyAttackSkillEffect();
}

void UnitEffectCues::OnHitsOver(Unit unit) {
    if (unit) UnitEffects::Of(*unit).InitTargetSkillEffect();
}

void UnitEffectCues::OnWalk(Unit unit, bool walks) {
    // A flying unit counts as standing, which also ends dust it already has.
    if (unit) UnitEffects::Of(*unit).showDustEffect(walks && unit->m_sInstantHero->GetFly() < 1);
}

/// Without a unit, the marks of all go.
void UnitEffectCues::showAutoTargetEffect(Unit unit, bool isShown) {
    if (unit && isShown) {
        AudioController::PlayEffect("CLICK_focus_atk");
        return OnShow(unit, 0, UnitEffects::TARGET_MARK, UnitEffects::NodeType::FOOT);
    }
    // An empty unit clears all marks, even when `isShown` is true.
    for (const Unit& each : unit ? Units{unit} : PlayerManager::GetAllUnit())
        OnSwitch(each, UnitEffects::TARGET_MARK, false);
}

void UnitEffectCues::ShowPincerAttackEffect(Unit attacker, Unit target) {
    if (!attacker || !target) return;
    for (const Unit& partner : Pincer::GetPincerUnit(*attacker, *target)) {
        // Each partner is turned to the target as well as marked; `ClearAllPincerAttackEffect`
        // takes off only the marks.
        UnitFigure::Of(*partner).updateAttackRotation(*target);
        OnShow(partner, 0, UnitEffects::PINCER_MARK, UnitEffects::NodeType::FOOT);
    }
}

void UnitEffectCues::ClearAllPincerAttackEffect() {
    for (const Unit& unit : PlayerManager::GetAllUnit()) OnSwitch(unit, UnitEffects::PINCER_MARK, false);
}
