/*
 * Writes the materials of all the figures under a unit, which are gathered once on creation. The
 * body's material carries the rim flash, the shade and the light of the land, each as its own
 * parameter, so they do not disturb each other. The outline and the grey share the overlay slot,
 * and m_isGray decides between them. Flashes and fades run as routines, and a new one stops the
 * one before.
 */
#include "battle/show/UnitLook.h"

#include "data/ResManagerDataVFX.h"
#include "engine/board/FigureOnBoard.h"
#include "engine/motion/Particles.h"
#include "engine/objects/ComponentClass.h"
#include "framework/elements/Hierarchy.h"
#include "framework/elements/TimedRoutines.h"
#include "framework/elements/UiElements.h"
#include "util/hero/InstantHero.h"

COMPONENT(UnitLook, Component);

UnitLook& UnitLook::Of(PlayerBase& unit) {
    return *unit.GetObject().GetOrAdd<UnitLook>();
}

void UnitLook::OnCreate() {
    m_unit = GetObject().Get<PlayerBase>();
    m_MultiSkinnedMesh = GetObject().FindAllIn<FigureOnBoard>();
    for (const Ref<FigureOnBoard>& figure : m_MultiSkinnedMesh)
        figure->SetMaterial(ResManagerDataVFX::Instance().RimEffectMaterial, BODY);
}

void UnitLook::OnDisable() {
    // A flash cut off by this would otherwise leave the rim lit when the unit comes back.
    SetRimPower(0);
}

void UnitLook::SetOverlay(const Ptr<Material>& material, Slot slot) {
    for (const Ref<FigureOnBoard>& figure : m_MultiSkinnedMesh) figure->SetMaterial(material, slot);
}

void UnitLook::SetCurrentTurnOutLineEffect(bool bEnable) {
    // A grey unit ignores its outline, since either order would replace the grey in the shared
    // slot.
    if (!m_unit || m_isGray) return;
    auto& shared = ResManagerDataVFX::Instance();
    SetOverlay(bEnable && m_unit->m_bPlayerTeam ? shared.OutLineEffectMaterial : shared.DefaultBlankMaterial,
               OVERLAY);
}

void UnitLook::SetGrayColor(bool bEnable) {
    if (!m_unit || m_unit->IsBig() || m_unit->IsDummy()) return;
    m_isGray = bEnable;
    auto& shared = ResManagerDataVFX::Instance();
    // One copy is made at each greying and shared by this unit's figures, apart from other units.
    SetOverlay(bEnable ? shared.UnitGrayMaterial->Copy() : shared.DefaultBlankMaterial, OVERLAY);
}

void UnitLook::AddRageEffect() {
    SetOverlay(ResManagerDataVFX::Instance().RageAddMaterial, RAGE);
}

void UnitLook::SetRimPower(float power) {
    for (const Ref<FigureOnBoard>& figure : m_MultiSkinnedMesh)
        if (figure) figure->OwnMaterial(BODY).SetFloat("_RimPower", power);
}

void UnitLook::SetDamageMaterialRange(int nType) {
    if (nType != HIT && nType != DEATH) return;
    for (const Ref<FigureOnBoard>& figure : m_MultiSkinnedMesh)
        figure->OwnMaterial(BODY).SetFloat("_RimRange", nType == HIT ? 1 : 0.5f);
    // A hit stays at full power until its last step and then goes out; a death fades evenly, at
    // half power when t is 0.5.
    auto hit = [this](float t) { SetRimPower(t < 1 ? 1 : 0); };
    auto death = [this](float t) { SetRimPower(1 - t); };
    UtilFunction::SetUI_StopCoroutine(m_flash);
    m_flash =
        StartRoutine(nType == HIT ? UtilFunction::Animate(0, 0.2f, hit) : UtilFunction::Animate(0, 1, death));
}

void UnitLook::SetMaterialColor(const Color& color, float seconds) {
    // m_bright follows each step, so a fade that interrupts another starts from the shade already
    // reached, without a jump.
    auto show = [this, color, from = m_bright](float t) {
        m_bright = Color::Between(from, color, t);
        for (const Ref<FigureOnBoard>& figure : m_MultiSkinnedMesh)
            figure->OwnMaterial(BODY).SetColor("_Bright", m_bright);
    };
    UtilFunction::SetUI_StopCoroutine(m_fade);
    if (color == m_bright) return;
    // An inactive unit takes the colour at once instead of starting a routine.
    if (seconds > 0 && IsActive())
        m_fade = StartRoutine(UtilFunction::Animate(0, seconds, show));
    else
        show(1);
}

void UnitLook::SetLandLight(const Ptr<Sprite>& light) {
    for (const Ref<FigureOnBoard>& figure : m_MultiSkinnedMesh) {
        Material& body = figure->OwnMaterial(BODY);
        body.SetFloat("_EnvPower", light ? 1 : 0);
        if (!light) continue;
        body.SetTexture("_EnvTex", light->texture);
        body.SetVector("_EnvFrame", {light->UvMin(), light->UvMax()});
    }
}

void UnitLook::SetActiveParticleSystem(bool bEnable) {
    // Only what is active now is remembered, so switching on again does not wake particles that
    // were already off.
    if (!bEnable)
        for (const Ref<Particles>& particles : GetObject().FindAllIn<Particles>(Object::ACTIVE))
            m_particleSystems.push_back(&particles->GetObject());
    for (const Ref<Object>& particles : m_particleSystems) UtilFunction::SetActiveObject(particles, bEnable);
    if (bEnable) m_particleSystems.clear();
}
