/*
 * Fills a panel once when its unit is set, then redraws the gauges from the unit's current figures
 * late in each frame. SetUnit has to come before the first late update, since a panel without a
 * unit destroys itself there. Bars, sliders and the list of effects are tested before use, so
 * templates may leave them out.
 */
#include "battle/hud/overlays/UnitPanel.h"

#include "battle/hud/HudHelpers.h"
#include "battle/hud/overlays/BuffIconManager.h"
#include "battle/hud/overlays/HealthBars.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/HeroKindMarks.h"
#include "util/hero/InstantHero.h"

COMPONENT(UnitPanel, Component)
FIELDS(m_bars, sliderTurn, sliderCommonCount, CommonCountBarLine, m_buffs, ElementIcon, ClassIcon, LevelText,
       bossName);
COMPONENT(UITowerUnitOverlay, UnitPanel) FIELDS(m_mark) NEEDS(m_mark);

void UnitPanel::SetUnit(Ref<PlayerBase> tgtUnit) {
    unit = tgtUnit;
    GetObject().SetActive(true);
    ShowHeroKindMarks(ElementIcon, ClassIcon, unit->HeroID());
    UtilFunction::SetUI_Text(LevelText, std::to_string(unit->m_sInstantHero->m_nLevel));
    if (auto kind = KindOf(*unit)) UtilFunction::SetUI_Text(bossName, kind->excelData.name);
    if (m_bars) m_bars->SetFill(HealthSprite(*unit));
    UpdateBuffIcon();
    // Drawn at once, so that the gauges do not wait for the next late update with the template's
    // values.
    Draw();
}

void UnitPanel::UpdateBuffIcon() {
    if (m_buffs) m_buffs->DrawBuffIcon(*unit);
}

void UnitPanel::UpdateGamePlayStutus(GamePlayStutas status) {
    GetObject().SetActive(status == GamePlayStutas::Play);
}

void UnitPanel::OnLateUpdate() {
    unit ? Draw() : GetObject().Destroy();
}

void UnitPanel::Draw() {
    if (m_bars && m_bars->IsActive()) {
        // The length is set anew each frame because the maximum and the shield can change during
        // the battle.
        m_bars->SetLength(unit->GetMaxHPAndShield());
        m_bars->Show(unit->GetHPRatio(true), unit->GetShieldHPRatio());
    }
    if (sliderTurn) m_turn.Refill(*sliderTurn, unit->GetTurnRatio());
    if (sliderCommonCount) DrawCommonCount();
}

void UnitPanel::DrawCommonCount() {
    const auto& count = unit->m_sInstantHero->m_sCnd_add_common_count;
    bool counts = count.eCondition != DataMain_SystemEffect::SystemEffectAddCommonCountCondition::None;
    Object& gauge = sliderCommonCount->GetObject();
    // The notches are placed only when the gauge is about to appear, so this test must come before
    // SetActive below. A maximum of 5 gives a step of 0.2 and 4 notches; a maximum of 1 needs
    // none.
    if (counts && !gauge.ActiveSelf() && CommonCountBarLine && count.nCommon_Count_Max > 1)
        PlaceNotches(*CommonCountBarLine, 1 / static_cast<float>(count.nCommon_Count_Max),
                     count.nCommon_Count_Max - 1);
    gauge.SetActive(counts);
    if (counts) m_count.Refill(*sliderCommonCount, unit->GetCommonCountRatio());
}

void UITowerUnitOverlay::SetUnit(Ref<PlayerBase> tgtUnit) {
    // The base sets `unit`, which the next line reads.
    UnitPanel::SetUnit(tgtUnit);
    m_mark->SetSprite(unit->m_bPlayerTeam ? "Hud_OwnTower" : "Hud_EnemyTower");
}
