/*
 * Plays one small animation at a time on a hero and on a unit, shows the reset times of a region
 * and centres a map on a place. Each effect begins by putting its target back to rest, so that
 * effects never build on a half-finished one. Time scale, ambient light and region reach beyond
 * the page, which is why OnDisable puts them back.
 */
#include "tools/EffectsPage.h"

#include "data/hero/DataHero_HeroBase.h"
#include "engine/base/Clock.h"
#include "engine/board/FigureOnBoard.h"
#include "engine/motion/Animator.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/ScrollView.h"
#include "engine/screen/controls/Slider.h"
#include "framework/elements/Hierarchy.h"
#include "framework/elements/ScreenSpace.h"
#include "framework/elements/TimedRoutines.h"
#include "framework/elements/UiElements.h"
#include "framework/settings/Region.h"
#include "framework/time/ServerTime.h"
#include "util/HeroSpine.h"

using namespace UtilFunction;

COMPONENT(EffectsPage, Component)
FIELDS(m_Hero, m_HeroName, m_Gauge, m_Unit, m_Map, m_Now, m_Day, m_Week, m_Month)
HANDLERS(OnHero, OnHeroEffect, OnUnitEffect, OnUnitShown, OnRegion, OnMap)
NEEDS(m_Hero, m_HeroName, m_Gauge, m_Unit, m_Map, m_Now, m_Day, m_Week, m_Month);

void EffectsPage::OnEnable() {
    // Remembered before anything on the page can change it; OnDisable restores it.
    m_region = Region_Server();
    OnHero(0);
    OnMap("Castle");
}
void EffectsPage::OnUpdate() {
    if (std::exchange(m_shownTime, GetNowGmTimeSecond()) != m_shownTime) ShowTimes();
}
void EffectsPage::OnDisable() {
    RestHero();
    RestUnit();
    Set_Region_Server(m_region);
}

// The hero

void EffectsPage::OnHero(int way) {
    // The list is gathered anew at each call, so m_place counts only player heroes that have a
    // spine, not rows of the table. With none of them, the page stays as it is.
    std::vector<Ptr<const DataHero_HeroBase::groupData>> heroes;
    if (auto& table = DataHero_HeroBase::Instance())
        for (auto& hero : table->GetResEnumerator())
            if (hero.heroType == DataHero_HeroBase::eHeroType::Player && !hero.excelData.heroSpine.empty())
                heroes.emplace_back(&hero);
    if (heroes.empty()) return;
    // The size is added so that a step back from the first hero wraps round: with 5 heroes, place
    // 0 and way -1 give 4. The unsigned sum passes through a wrapped value, but comes out right.
    m_place = (m_place + way + heroes.size()) % heroes.size();
    // Before the change, so the next hero doesn't inherit a half-faded or turned state.
    RestHero();
    FindHeroSpine(m_Hero, heroes[m_place]->excelData.id);
    SetUI_Text(m_HeroName, heroes[m_place]->excelData.name);
}

void EffectsPage::OnHeroEffect(const std::string& effect) {
    RestHero();
    m_heroMoves = CheckEnableStartCoroutine(this, MoveHero(effect));
}

// The routine is stopped first, or it would overwrite these values on its next step. The gauge
// isn't reset, so wounds add up from one effect to the next.
void EffectsPage::RestHero() {
    SetUI_StopCoroutine(m_heroMoves);
    Object& hero = m_Hero->GetObject();
    m_Hero->SetAlpha(1);
    hero.SetScale(glm::vec3(1));
    hero.SetAngle(0);
    hero.SetAnchors({});
}

// Takes the name by value: the routine outlives the call that started it, and a reference could
// dangle after the first wait. An unknown name ends it without any effect.
Routine EffectsPage::MoveHero(std::string effect) {
    if (effect == "Fade") {
        co_await FadeOutRoutine(0, 0.4f, m_Hero);
        co_await FadeInRoutine(0.2f, 0.4f, m_Hero);
    } else if (effect == "Turn") {
        co_await TurnRotationRoutine(0, 0.6f, -360, m_Hero);
    } else if (effect == "Grow") {
        co_await ScaleRoutine(0, 0.15f, 1.15f, m_Hero);
        co_await ScaleRoutine(0, 0.25f, 1, m_Hero);
    } else if (effect == "Jump") {
        co_await MoveRoutine(0, 0.12f, m_Hero, 0, 40, 0, 0);
        co_await MoveRoutine(0, 0.12f, m_Hero, 0, -40, 0, 40);
    } else if (effect == "Wound") {
        // Counts from the present value: a full gauge goes to 0.65 and, after a second wound, to
        // 0.3. Heal brings it back to 1.
        co_await UnitHPGaugeRoutine(0, 0.7f, m_Gauge, m_Gauge->GetValue() - 0.35f);
    } else if (effect == "Heal") {
        co_await UnitHPGaugeRoutine(0, 0.7f, m_Gauge, 1);
    }
}

// The unit

void EffectsPage::OnUnitEffect(const std::string& effect) {
    // The unit may have been hidden by OnUnitShown, so it is shown again before the effect starts.
    SetUIObject3d_ActiveSelfAndCleanup(m_Unit, true);
    RestUnit();
    m_unitMoves = CheckEnableStartCoroutine(this, MoveUnit(effect));
}
void EffectsPage::OnUnitShown() {
    RestUnit();
    SetUIObject3d_ActiveSelfAndCleanup(m_Unit, !GetUI_ActiveSelf(m_Unit));
}

void EffectsPage::RestUnit() {
    // Stopped before the time scale is set, since a running Slow would change it again.
    SetUI_StopCoroutine(m_unitMoves);
    Clock::SetTimeScale(1);
    Board::SetAmbientLight({});
    // Showing the template again replaces the model, and with it all changes of colour, size and
    // place that an effect has left.
    if (m_Unit) m_Unit->Show(m_Unit->Template());  // a new one
}

Routine EffectsPage::MoveUnit(std::string effect) {
    constexpr Color DARK{0.3f, 0.3f, 0.45f, 1}, LIGHT;
    Ref<Object> unit = m_Unit->Model();
    // There may be no model to show; then the effect ends before anything is touched.
    if (!unit) co_return;
    Ptr<Material> material(&unit->FindIn<FigureOnBoard>()->OwnMaterial());
    if (effect == "Flash") {
        material->SetColor("_RimColor", {1, 0.95f, 0.2f, 1});
        material->SetFloat("_RimRange", 1);
        material->SetFloat("_RimPower", 1);
        co_await RimPowerRoutine(material, 0, 0.6f, 0);
    } else if (effect == "Shade") {
        co_await UnitAmbientLightColorRoutine(material, 0, 0.4f, DARK);
        co_await UnitAmbientLightColorRoutine(material, 0.5f, 0.4f, LIGHT);
    } else if (effect == "Night") {
        // Unlike Shade, which changes this unit's material, Night changes the light of the board,
        // so RestUnit has to clear it separately.
        co_await AmbientLightColorRoutine(0, 0.4f, DARK);
        co_await AmbientLightColorRoutine(0.5f, 0.4f, LIGHT);
    } else if (effect == "Sink") {
        // Started without waiting, so that the unit sinks and shrinks at the same time; with
        // co_await, the shrinking would begin only after the sinking.
        StartRoutine(MoveRoutine(0, 0.8f, unit, 0, -1, 0, 0));
        co_await PlayerScaleRoutine(0.4f, 0.4f, 0, unit);
    } else if (effect == "Slow") {
        unit->FindIn<Animator>()->SetTrigger("triggerAttack1");
        // The second call returns the scale to 1. If the effect is broken off between the two,
        // RestUnit does so.
        co_await TimeScaleRoutine(0, 0.15f, 1, 0.25f);
        co_await TimeScaleRoutine(0.4f, 0.15f, 0.25f, 1);
    }
}

// The times and the map

void EffectsPage::OnRegion(const std::string& region) {
    Set_Region_Server(region);
    // Called directly, so the labels follow the new region at once.
    ShowTimes();
}

void EffectsPage::ShowTimes() {
    auto inRegion = GetNowGmTimeAddHour(0, GetResionOffSetTime());
    SetUI_Text(m_Now, FormatTime("yyyy-MM-dd HH:mm:ss", inRegion));
    SetUI_Text(m_Day, GetRemainTimeNumberStr(GetRemainTime(GetDailyInitTime())));
    SetUI_Text(m_Week, GetRemainTimeStr24(GetRemainTime(GetWeeklyInitTime())));
    SetUI_Text(m_Month, GetRemainTimeStr24(GetRemainTime(GetMonthlyInitTime())));
}

void EffectsPage::OnMap(const std::string& place) {
    CenterOnScrollRect(m_Map, FindChildByName(m_Map, place));
}
