/*
 * Draws health many times larger than the bar as coloured lines laid one on another. Draw notices
 * a change of the real health and for SLIDE_SECONDS moves a displayed health from the former value
 * to the new one; DrawLines turns both into layers and shares through HealthLine::Of. The front
 * slider, the trailing slider and the two colours follow from these.
 */
#include "battle/hud/overlays/UIBossRaidUnitOverlay.h"

#include "battle/field/GameManager.h"
#include "battle/hud/overlays/HealthBars.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/Logging.h"
#include "util/hero/InstantHero.h"

COMPONENT(UIBossRaidUnitOverlay, UIBossUnitOverlay)
FIELDS(sliderHP, smoothSliderHP, sliderHPHandle, m_imgCurrentHP, m_imgNextHP, m_curHpRate)
NEEDS(sliderHP, smoothSliderHP, sliderHPHandle, m_imgCurrentHP, m_imgNextHP, m_curHpRate);

HealthLine HealthLine::Of(float health, int pointsPerLine) {
    if (health <= 0) return {-1, 0};
    // 2500 points at 1000 a line give 2.5 lines: layer 2, half full. 2000 give layer 1 with share
    // 1, not layer 2 with share 0, because of the ceil.
    double lines = double{health} / pointsPerLine;
    double below = std::ceil(lines) - 1;
    return {static_cast<int>(below), static_cast<float>(lines - below)};
}

int UIBossRaidUnitOverlay::HP_PER_LINE() const {
    int line = unit->m_sInstantHero->GetMaxHP(true, false);
    // Never below 1, as HealthLine::Of divides by it.
    return line >= 1 ? line : std::max(unit->m_sInstantHero->GetMaxHP(false, false), 1);
}

const char* UIBossRaidUnitOverlay::GetHPColorSprite(int layer) {
    constexpr std::array COLORS{"GaugeRed", "GaugePurple", "GaugeBlue", "GaugeGreen"};
    // Layer -1, when nothing is left, counts as 0; layer 4 begins again with red.
    return COLORS[static_cast<size_t>(std::max(layer, 0)) % COLORS.size()];
}

void UIBossRaidUnitOverlay::PrintBossInfo() const {
    const InstantHero& hero = *unit->m_sInstantHero;
    UtilFunction::LogWarning(Format("nCurrentTurn : {0}", unit->GetTurnRatio()));
    UtilFunction::LogWarning(Format("nCurrentHP : {0}", unit->GetHPRatio(true)));
    UtilFunction::LogWarning(Format("nCurretRealHP : {0}", hero.GetHP(false)));
    UtilFunction::LogWarning(
        Format("unit.m_sInstantHero.m_nMax_Single_bossRaid_Value : {0}", hero.m_nMax_Single_bossRaid_Value));
}

void UIBossRaidUnitOverlay::SetUnit(Ref<PlayerBase> tgtUnit) {
    m_nPrevRealHP = tgtUnit->m_sInstantHero->GetHP(false);
    UIBossUnitOverlay::SetUnit(tgtUnit);
    DrawLines(static_cast<float>(m_nPrevRealHP));
}

void UIBossRaidUnitOverlay::Draw() {
    UIBossUnitOverlay::Draw();
    if (int health = unit->m_sInstantHero->GetHP(false); health != m_nPrevRealHP) {
        m_from = static_cast<float>(std::exchange(m_nPrevRealHP, health));
        m_secondsLeft = HealthBars::SLIDE_SECONDS;
    }
    if (m_secondsLeft <= 0) return;
    m_secondsLeft = std::max(m_secondsLeft - Clock::Delta(), 0.f);
    DrawLines(
        std::lerp(static_cast<float>(m_nPrevRealHP), m_from, m_secondsLeft / HealthBars::SLIDE_SECONDS));
}

/// `health` is on its way to the real one. Of a loss the line shows at once what will be left of it.
void UIBossRaidUnitOverlay::DrawLines(float health) {
    auto real = static_cast<float>(m_nPrevRealHP);
    HealthLine now = HealthLine::Of(health, HP_PER_LINE()), goal = HealthLine::Of(real, HP_PER_LINE());
    // With 1000 a line, a fall from 2300 to 1800 first shows 0 in front and 0.3 trailing, as layer
    // 2 will be gone; once the displayed health reaches 1900, it is 0.8 in front and 0.9 trailing.
    sliderHP->SetValue(health <= real ? now.share : now.layer == goal.layer ? goal.share : 0);
    constexpr float NEARLY_FULL = 0.95f;
    sliderHPHandle->SetActive(sliderHP->GetValue() < NEARLY_FULL);
    smoothSliderHP->SetValue(health > real ? now.share : 0);
    m_imgCurrentHP->SetSprite(GetHPColorSprite(now.layer));
    m_imgNextHP->SetSprite(GetHPColorSprite(now.layer - 1));
    // Under the last line there is nothing to show.
    m_imgNextHP->SetEnabled(now.layer > 0);

    auto most = static_cast<float>(std::max(unit->m_sInstantHero->GetMaxHP(false, false), 1));
    bool hasRate = GameManager::Mode() == AreaModeType::Guild_Raid;
    // Taken from the real health, so the figure jumps while the bars slide.
    m_curHpRate->SetText(hasRate ? Format("{0:0.0}%", real / most * 100) : "");
}
