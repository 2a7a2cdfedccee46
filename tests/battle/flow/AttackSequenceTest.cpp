/*
 * Plays the first turn of a duel and checks what happens within it: push, damage, counterattack
 * and glide. Begin builds a battle with a fixed outcome, a test then adjusts the hero's skill or
 * the states of the two units, and PlayFirstTurn runs the frames. The adjustments have to come
 * after Begin, which enters the stage anew, and before the frames run.
 */
#include "battle/field/BattleChance.h"
#include "battle/field/FlowCues.h"
#include "battle/field/HudCues.h"
#include "battle/field/map/MapManager.h"
#include "battle/show/UnitFigure.h"
#include "engine/motion/Animator.h"
#include "state/hero/DeckData.h"
#include "tests/battle/flow/BattleTest.h"
#include "util/hero/InstantHero.h"

namespace {

/// One hero and one monster that cannot fell each other, side by side; the hero acts first.
class Duel : public BattleTest {
protected:
    static constexpr int STAGE = 100101;

    void Begin() {
        LogIn();
        BattleChance::Seed(5);
        // Chance is seeded before the stage is entered, so that whatever is drawn on the way in is
        // also the same each time.
        Enter(STAGE, Deck(STAGE, 1));
        hero = All().GetHeroBySlot(true, 0);
        monster = All().GetHeroBySlot(false, 0);
        for (int slot : {1, 2}) All().RemovePlayer(All().GetHeroBySlot(false, slot));
        hero->PlaceOn(MapManager::GetInstance()->GetHex(3, 2));
        monster->PlaceOn(MapManager::GetInstance()->GetHex(4, 2));
        // A gauge of 100 is enough to act, so 200 puts the hero ahead.
        hero->m_nTurnValue = 200;
        for (const Ref<PlayerBase>& unit : {hero, monster}) {
            // With one skill left there is nothing to choose between, and the health is far beyond
            // what a blow takes.
            unit->m_lSkillData.resize(1);
            unit->m_sInstantHero->m_nInitHP = unit->m_sInstantHero->m_nCurHP = 1'000'000;
        }
        Skill().excelData.distance = 1;
    }
    // The row belongs to the table and not to the hero: whoever uses the same skill is changed
    // along with him.
    DataHero_SkillBase::groupData& Skill() {
        return Edit<DataHero_SkillBase>(hero->m_lSkillData[0].nSkillID);
    }
    void PlayFirstTurn(double frame = 0.1) {
        // The first entry is written when the turn is decided, the second when the next one is, or
        // at the end. Two entries therefore mean that the first turn is over.
        PlayUntil([&] { return digests.size() > 1; }, [=] { return frame; });
    }
    static bool IsHurt(const Ref<PlayerBase>& unit) { return unit->m_sInstantHero->m_nCurHP < 1'000'000; }

    Ref<PlayerBase> hero, monster;
};

TEST_F(Duel, PushAndDamageKeepTheOrderOfTheirDelaysInALongFrame) {
    // A frame of a third of a second swallows all three delays, so push and text fall due
    // together. They must still go by their delays against the text's 0.3, and at a tie the push
    // comes first.
    for (auto [pushAt, isPushedFirst] : {std::pair{0.29f, true}, {0.3f, true}, {0.31f, false}}) {
        Begin();
        Skill().eSkillPosType = DataHero_SkillBase::SkillPosType::Knockback;
        Skill().excelData.pos_function_distance = 1;
        hero->m_lSkillData[0].lVFX_tg_motion_delay = {pushAt};
        hero->m_lSkillData[0].nVFX_tg_text_delay = 0.3f;
        Ref<Hex> before = monster->m_sCurHex, struckOn;
        g_Hud->drawIngameText.Add([&](float, glm::vec3, std::string, TextType type, std::string) {
            if (type == TextType::DAMAGE) struckOn = monster->m_sCurHex;
        });
        PlayFirstTurn(1 / 3.0);
        // The handler writes to a variable of this pass of the loop and must be gone before that
        // ends.
        g_Hud->drawIngameText.RemoveAll();
        ASSERT_NE(monster->m_sCurHex, before);
        EXPECT_EQ(struckOn, isPushedFirst ? monster->m_sCurHex : before) << pushAt;
        Leave();
    }
}

TEST_F(Duel, TheTurnEndsOnceAfterACounterAttack) {
    Begin();
    monster->m_sInstantHero->m_nState_revenge = 100;
    Skill().listSystemEffect.clear();
    PlayFirstTurn();
    EXPECT_TRUE(IsHurt(monster));
    EXPECT_TRUE(IsHurt(hero));
    EXPECT_EQ(hero->m_nRunActionTurnCount, 1);
    // Striking back is not a turn of one's own and does not count as one.
    EXPECT_EQ(monster->m_nRunActionTurnCount, 0);
}

TEST_F(Duel, ABlowLandsWithoutItsLookAndWithAClipThatSaysNothing) {
    Begin();
    hero->m_lSkillData[0].nVFXID = 987654;
    // At speed 0 the animation stands still and cannot report the moment of the blow, which has to
    // land all the same.
    UnitFigure::Of(*hero).m_sUnitAction()->SetSpeed(0);
    int recorded = 0;
    g_Flow->AddActionData_Skill.Add([&](Ref<PlayerBase>, int, Ref<Hex>) { recorded++; });
    PlayFirstTurn();
    EXPECT_TRUE(IsHurt(monster));
    EXPECT_EQ(recorded, 1);
}

TEST_F(Duel, AUnitThatGlidesArrives) {
    Begin();
    monster->PlaceOn(MapManager::GetInstance()->GetHex(6, 2));
    hero->m_sInstantHero->m_nState_move_direct = 1;
    PlayFirstTurn();
    EXPECT_TRUE(IsHurt(monster));
    glm::vec3 off = hero->GetObject().WorldPosition() - hero->m_sCurHex->WorldPosition();
    EXPECT_NEAR(off.x, 0, 0.001);
    // A unit at rest stands 0.3 off the middle of its hex along z, so this is arrival and not a
    // remainder of the way.
    EXPECT_NEAR(off.z, -0.3, 0.001);
}

}  // namespace
