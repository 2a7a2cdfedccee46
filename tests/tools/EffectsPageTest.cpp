/*
 * Checks that the effects page leaves no traces, neither on a hero whose effects cut each other
 * short nor in global state once another page opens.
 */
#include "engine/base/Clock.h"
#include "engine/board/Board.h"
#include "engine/board/ModelView.h"
#include "engine/screen/CanvasGroup.h"
#include "framework/settings/Region.h"
#include "tests/ui/UiTest.h"

namespace {

TEST_F(UiTest, EffectsThatInterruptEachOtherLeaveTheHeroAsHeWas) {
    Screen("EffectsPage");
    Ref<CanvasGroup> hero = Get<CanvasGroup>("Place/Hero");
    // There is no wait between the taps, so an effect can begin while the one before still moves
    // the hero.
    for (const char* effect : {"Fade", "Grow", "Jump", "Turn", "Jump", "Jump"})
        Tap(std::string("HeroEffects/") + effect);
    Tap("HeroPanel/After");
    Seconds(1);
    EXPECT_EQ(hero->Alpha(), 1);
    EXPECT_EQ(hero->GetObject().Scale(), glm::vec3(1));
    EXPECT_EQ(hero->GetObject().GetAnchors(), Anchors());
    EXPECT_EQ(hero->GetObject().ChildCount(), 1);
}

TEST_F(UiTest, EffectsOnTheUnitEndWithThePage) {
    Screen("EffectsPage");
    Tap("UnitEffects/Shown");
    EXPECT_FALSE(IsShown("UnitPanel/Unit"));
    Tap("UnitEffects/Slow");  // brings it back
    EXPECT_TRUE(Get<ModelView>("UnitPanel/Unit")->Model());
    EXPECT_LT(Clock::TimeScale(), 1);
    Tap("UnitEffects/Night");
    Tap("Regions/gl");
    Screen("KitPage");
    // Time scale, ambient light and server region outlive the page, so it has to put them back
    // itself.
    EXPECT_EQ(Clock::TimeScale(), 1);
    EXPECT_EQ(Board::AmbientLight(), Color());
    EXPECT_EQ(UtilFunction::Region_Server(), "kr");
}

}  // namespace
