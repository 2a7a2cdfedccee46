/*
 * Turns a hero's experience and its latest gain into positions on a bar and animates them.
 * HeroData already holds the gain, so ExpRun::Of works backwards, subtracting from the present
 * value to find where the bar stood. Show sets m_prevSlider to that start at once, then moves the
 * other two sliders from it to the shares without and with the boosters' part.
 */
#include "menus/results/battle/ResultHeroDeck.h"

#include "data/RowOf.h"
#include "data/main/heroes/DataMain_Grade.h"
#include "data/main/heroes/DataMain_HeroExp.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/controls/Slider.h"
#include "framework/components/NumberAction.h"
#include "framework/elements/TimedRoutines.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "util/item/HeldItems.h"

using namespace UtilFunction;

COMPONENT(ResultHeroDeck, Component)
FIELDS(slotCard, m_expSlider, m_prevSlider, m_boostSlider, m_expAddText, m_transferExp, m_levelUpFX,
       m_boosterMark)
NEEDS(slotCard, m_expSlider, m_prevSlider, m_boostSlider);

bool IsAtHighestLevel(const HeroData& hero) {
    auto grade = FindRowOf<DataMain_Grade>(hero.StarGrade);
    // A hero whose grade has no row counts as not yet at its highest level.
    return grade && hero.Level >= grade->excelData.MaxLv;
}

int ExpRun::BoosterShare(int gained, float boosterRatio) {
    // The gain includes the bonus, so dividing gives the plain part: 300 at a ratio of 1.5 is 200
    // plain and 100 from boosters. A ratio of 1 or less gives 0 and is never divided by.
    return boosterRatio > 1 ? gained - ToInt(static_cast<float>(gained) / boosterRatio) : 0;
}

std::optional<ExpRun> ExpRun::Of(const HeroData& hero, int gained, float boosterRatio) {
    auto level = FindRowOf<DataMain_HeroExp>(hero.Level);
    // StarGrade serves as an index into listGrade, so it is checked at both ends before use.
    if (IsAtHighestLevel(hero) || !level || hero.StarGrade < 0 ||
        hero.StarGrade >= std::ssize(level->listGrade))
        return {};
    const auto& row = level->listGrade[static_cast<size_t>(hero.StarGrade)];
    // Keeps the division below from meeting a zero.
    if (row.nNeedExp < 1) return {};
    auto without = [&](int exp) {
        return static_cast<float>(hero.Exp - row.nExp - exp) / static_cast<float>(row.nNeedExp);
    };
    // With Exp 1500, nExp 1000, nNeedExp 1000, a gain of 300 and a ratio of 1.5, the shares are
    // 0.2 before, 0.4 without boosters and 0.5 with them. A gain of 600 would start at -0.1.
    return ExpRun{without(gained), without(BoosterShare(gained, boosterRatio)),
                  boosterRatio > 1 ? without(0) : 0};
}

void ResultHeroDeck::Show(const Gain& gain) {
    float ratio = gain.isBoosted ? NetworkManager::GetExpBoosterRatio() : 1;
    int boost = ExpRun::BoosterShare(gain.nAddExp, ratio);
    slotCard->SetCardData(gain.showData);
    SetUI_ActiveSelf(m_levelUpFX, gain.isAddLevel);
    SetUI_ActiveSelf(m_boosterMark, ratio > 1);
    SetUI_ActiveSelf(m_transferExp, gain.hasPassedOn);
    SetUI_ActiveSelf(m_expAddText, !gain.hasPassedOn);
    if (m_expAddText) {
        m_expAddText->SetAddString(ratio > 1 ? Format("<color=#ff6c00>(+{0:#,0})</color>", boost) : "",
                                   false);
        m_expAddText->SetAnimationText(0, gain.nAddExp, 1);
    }

    // Used where there is no run: the bar stands full at the highest level, and empty when rows
    // are missing.
    float rest = IsAtHighestLevel(*gain.showData) ? 1 : 0;
    ExpRun run = ExpRun::Of(*gain.showData, gain.nAddExp, ratio).value_or(ExpRun{rest, rest, 0});
    m_prevSlider->SetValue(run.before);
    StartLasting(Animate(gain.delay, 1, this, [this, run](float share) {
        m_expSlider->SetValue(std::lerp(run.before, run.next, share));
        // Without a booster boosted is 0, and this slider then stays at zero instead of running
        // backwards.
        m_boostSlider->SetValue(run.boosted > run.next ? std::lerp(run.before, run.boosted, share) : 0);
    }));
}
