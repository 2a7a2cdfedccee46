/*
 * Carries the cues about light and colour to the UnitLook or PartTiles of the units concerned, and
 * holds what concerns them all: the light of the land and the dimming while a blow is shown. The
 * land's picture is kept, so that units placed after the theme changed receive it too. Dimming
 * changes the ambient light and the units' own shades together, over the same time.
 */
#include "battle/show/UnitLooks.h"

#include "battle/field/GameManager.h"
#include "battle/field/HudCues.h"
#include "battle/field/MapCues.h"
#include "battle/field/PlayerManager.h"
#include "battle/field/ShowCues.h"
#include "battle/field/map/MapManager.h"
#include "battle/flow/ScreenCues.h"
#include "battle/show/PartTiles.h"
#include "battle/show/UnitLook.h"
#include "data/ResManager.h"
#include "engine/board/Board.h"
#include "engine/motion/Animator.h"
#include "engine/objects/ComponentClass.h"
#include "framework/elements/TimedRoutines.h"
#include "framework/elements/UiElements.h"

COMPONENT(UnitLooks, Component);

void UnitLooks::OnEnable() {
    Listen(g_Show->SetCurrentTurnOutLineEffect, &UnitLooks::OnOutline);
    Listen(g_Show->SetDamageMaterialRange, &UnitLooks::OnFlash);
    Listen(g_Show->AddRageEffect, &UnitLooks::OnRage);
    Listen(g_Show->HighlightUnit, &UnitLooks::HighlightUnit);
    Listen(g_Show->FreezeEnemyTeam, &UnitLooks::FreezeEnemyTeam);
    Listen(g_Show->ChangeEnvTheme, &UnitLooks::OnLandLight);
    Listen(g_Show->UnitPlaced, &UnitLooks::OnUnitPlaced);
    Listen(g_Map->AllShowPartTile, &UnitLooks::AllShowPartTile);
    Listen(g_Show->AllShowTouchPartTile, &UnitLooks::AllShowTouchPartTile);
    Listen(g_Show->UpdateShowTouchPartTileMeterial, &UnitLooks::OnPartChanged);
}

void UnitLooks::OnOutline(Ref<PlayerBase> unit, bool isShown) {
    if (unit) UnitLook::Of(*unit).SetCurrentTurnOutLineEffect(isShown);
}

void UnitLooks::OnFlash(Ref<PlayerBase> unit, int kind) {
    // A part flashes as the whole unit to which it belongs.
    if (unit) UnitLook::Of(*unit->Whole()).SetDamageMaterialRange(kind);
}

void UnitLooks::OnRage(Ref<PlayerBase> unit) {
    if (unit) UnitLook::Of(*unit).AddRageEffect();
}

void UnitLooks::OnLandLight(std::string picture) {
    m_landLight = ResManager::GetResSprite(picture);
    for (const Ref<PlayerBase>& unit : PlayerManager::GetAllUnit()) OnUnitPlaced(unit);
}

/// Those of later rounds, and who is summoned, come into the same light.
void UnitLooks::OnUnitPlaced(Ref<PlayerBase> unit) {
    // Without a picture the units are left as they are, so an earlier light is not taken away.
    if (unit && m_landLight) UnitLook::Of(*unit).SetLandLight(m_landLight);
}

void UnitLooks::HighlightUnit(bool bEnable) {
    constexpr Color SHADE{0.5f, 0.5f, 0.5f, 1};
    constexpr Color LAND_SHADE{0.7f, 0.7f, 0.7f,
                               1};  // the land has no light but this, and some themes are dark
    constexpr float FADE = 0.3f;
    PlayerManager& all = *PlayerManager::GetInstance();
    bool isAutomatic = GameManager::GetInstance()->m_bAuto;
    // By hand nothing is dimmed, but a call to undim still goes through, so that light and gauges
    // are restored even if the mode changed in between.
    if (bEnable && !isAutomatic) return;

    UtilFunction::SetUI_StopCoroutine(m_dimming);
    Color light = bEnable ? all.m_InitRightColor * LAND_SHADE : all.m_InitRightColor;
    // Automatic play fades over 0.3 seconds; by hand the light is back at once, as are the units'
    // shades below.
    if (isAutomatic)
        m_dimming = StartRoutine(UtilFunction::AmbientLightColorRoutine(0, FADE, light));
    else
        Board::SetAmbientLight(light);

    // A copy, so that adding the attacker does not alter the map's own list of targets.
    Units acting = MapManager::GetInstance()->m_lAttackTargetUnits;
    acting.push_back(all.m_sAttackPlayer);
    g_Screen->ChangeAllUnitGaugeChildLayer(!bEnable);
    for (const Ref<PlayerBase>& unit : all.m_lPlayers) {
        bool acts =
            bEnable && std::ranges::any_of(acting, [&](auto& each) { return each && each->Whole() == unit; });
        UnitLook::Of(*unit).SetMaterialColor(bEnable && !acts ? SHADE : Color(), isAutomatic ? FADE : 0);
        if (acts) g_Hud->EnableGauge(unit, true);
    }
}

void UnitLooks::FreezeEnemyTeam(bool isFrozen) {
    for (const Ref<PlayerBase>& unit : PlayerManager::GetAllUnit()) {
        if (unit->m_bPlayerTeam) continue;
        // Big units and dummies keep their colour, because SetGrayColor passes over them, but
        // their particles and motions stop like the others'.
        UnitLook::Of(*unit).SetGrayColor(isFrozen);
        UnitLook::Of(*unit).SetActiveParticleSystem(!isFrozen);
        for (const Ref<Animator>& animator : unit->GetObject().FindAllIn<Animator>())
            animator->SetSpeed(isFrozen ? 0 : 1);
    }
}

void UnitLooks::AllShowPartTile(bool bEnable) {
    for (const Ref<PlayerBase>& unit : PlayerManager::GetAllUnit())
        if (Ref<PartTiles> tiles = PartTiles::Of(*unit)) tiles->ShowPartTile(bEnable);
}

void UnitLooks::AllShowTouchPartTile(bool bEnable) {
    for (const Ref<PlayerBase>& unit : PlayerManager::GetAllUnit())
        if (Ref<PartTiles> tiles = PartTiles::Of(*unit)) tiles->ShowTouchPartTile(bEnable);
}

void UnitLooks::OnPartChanged(Ref<PlayerBase> part, float) {
    if (Ref<PartTiles> tiles = PartTiles::Of(*part)) tiles->ShowStatus();
}
