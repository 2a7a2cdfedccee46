/*
 * Drives a logged-in battle through the effect, figure and cut-scene calls behind g_Strike, g_Show
 * and g_Screen, and checks what then stands in the scene. Most tests first call Stand, which
 * enters a stage and freezes the turn flow, so that what changes afterwards comes from the test's
 * own calls. They let game time pass with Frames, Seconds or Until, then count objects by name or
 * read figures, materials and texts. The last two tests play whole battles instead: one compares
 * digests with the show on and off, the other looks for objects and memory left behind.
 */
#include "battle/field/BattleChance.h"
#include "battle/field/MapCues.h"
#include "battle/field/ShowCues.h"
#include "battle/flow/AttackSequence.h"
#include "battle/flow/BattleParts.h"
#include "battle/flow/ScreenCues.h"
#include "battle/rules/BossParts.h"
#include "battle/show/BossCutScenes.h"
#include "battle/show/PartTiles.h"
#include "battle/show/UnitFigure.h"
#include "battle/show/UnitLooks.h"
#include "battle/show/effects/ArrowObject.h"
#include "battle/show/effects/SkillEffectManager.h"
#include "battle/show/effects/UnitEffects.h"
#include "data/item/ItemID.h"
#include "data/vfx/DataVFX_VFX.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/board/BoardCamera.h"
#include "engine/board/FigureOnBoard.h"
#include "engine/board/PictureOnBoard.h"
#include "engine/board/TextOnBoard.h"
#include "engine/objects/Scenes.h"
#include "engine/screen/Canvas.h"
#include "framework/settings/PlayerPrefManager.h"
#include "sandbox/item/Grant.h"
#include "state/hero/DeckData.h"
#include "state/stage/PreLocalStatus.h"
#include "tests/battle/flow/BattleTest.h"
#include "util/hero/InstantHero.h"

#include <malloc.h>

namespace {

class BattleShow : public BattleTest {
protected:
    static constexpr int STAGE = 100101, BLADE = 1, ARROW = 2;
    using Node = DataHero_SkillBase::SkillEffectNodeType;

    /// The teams stand, and nobody acts.
    void Stand() {
        LogIn();
        Enter(STAGE);
        // With auto off, the unit whose turn comes stops and awaits orders, which is the moment
        // that the next line waits for. Only then is the turn flow stopped, so the battle freezes
        // between actions and not in the middle of one.
        for (const Ref<PlayerBase>& unit : All().m_lPlayers) unit->m_bAuto = false;
        Until([] { return All().m_sCurrentPlayer && All().m_sCurrentPlayer->IsAwaitingOrders(); }, 20);
        BesideUnits<TurnFlow>()->StopAllRoutines();
        hero = All().GetHeroBySlot(true, 0);
        monster = All().GetHeroBySlot(false, 0);
    }
    // Compares the whole name and counts active objects unless told otherwise. With Object::ALL
    // the switched-off ones count as well, which tells an effect kept for later use from one that
    // was destroyed.
    static int Count(std::string_view name, Object::Which which = Object::ACTIVE) {
        int count = 0;
        All().GetObject().Root().Visit(which, [&](Object& object) { count += object.Name() == name; });
        return count;
    }
    // Dereferences what it finds without a check, so the unit must still have its figure in the
    // scene.
    static FigureOnBoard& FigureOf(const Ref<PlayerBase>& unit) {
        return *unit->GetObject().FindIn<FigureOnBoard>();
    }

    Ref<PlayerBase> hero, monster;
};

TEST_F(BattleShow, EffectsAreUsedAgainOnceTheyHaveEnded) {
    Stand();
    for (int round = 0; round < 3; round++) {
        g_Strike->TargetSKillEffect(hero, monster, BLADE);
        g_Strike->TargetSKillEffect(monster, hero, BLADE);
        EXPECT_EQ(Count("Blow_Slash"), 2);
        Seconds(1);
        EXPECT_EQ(Count("Blow_Slash"), 0);
    }
    // Six blows were shown, two in each round. Two objects, counting the inactive ones, mean that
    // the later rounds took up those of the first instead of making four more.
    EXPECT_EQ(Count("Blow_Slash", Object::ALL), 2);
}

TEST_F(BattleShow, AUnitHandsBackOnlyWhatIsStillItsOwn) {
    constexpr int HEALING = 6;
    Stand();
    g_Strike->AttackerSkillEffect(hero, HEALING, false);
    Seconds(2);
    g_Strike->AttackerSkillEffect(monster, HEALING, false);
    // The hero's cast has had two seconds to end before the monster begins the same one. Handing
    // back the hero's effects now must not take away the one that the monster is using, so one
    // stays active.
    g_Show->InitMyAttackSkillEffect(hero);
    EXPECT_EQ(Count("Cast_Nature"), 1);
    g_Show->InitMyAttackSkillEffect(monster);
    EXPECT_EQ(Count("Cast_Nature"), 0);
    // Find returns inactive objects too, so this asks for more than the count above: the effect
    // has to leave the monster's tree, not just be switched off.
    EXPECT_FALSE(monster->GetObject().Find("Cast_Nature"));
}

TEST_F(BattleShow, AllEffectsOfStatesGoWithTheDead) {
    Stand();
    for (const char* name : {"ZP_Debuff_Stun", "ZP_Debuff_Stun", "Ef_debuff_tox"})
        g_Show->ShowBuffEffect(monster, 0, name, Node::CHILD_HEAD);
    // The stun was shown twice with the same arguments, yet it stands there once: showing a state
    // again must not stack a second object on the unit.
    EXPECT_EQ(Count("ZP_Debuff_Stun"), 1);
    EXPECT_EQ(monster->GetObject().Find("Ef_debuff_tox")->Parent()->Name(), "Node_Head");
    g_Show->BuffEffectAllDisable(monster);
    EXPECT_EQ(Count("ZP_Debuff_Stun") + Count("Ef_debuff_tox"), 0);
}

TEST_F(BattleShow, AfterACutSceneOnlyLastingEffectsComeBack) {
    Stand();
    for (const char* name : {"Ef_Buff_Up", "Ef_debuff_tox"})
        g_Show->ShowBuffEffect(monster, 0, name, Node::BODY);
    // Hides and shows again at once, with no frame in between. Ef_Buff_Up is therefore missing
    // below because of the hiding, not because its time ran out.
    for (bool isShown : {false, true}) AttackSequence::ShowPlayer(hero, isShown);
    EXPECT_FALSE(monster->GetObject().Find("Ef_Buff_Up", Object::ACTIVE));
    EXPECT_TRUE(monster->GetObject().Find("Ef_debuff_tox", Object::ACTIVE));
}

TEST_F(BattleShow, APushedUnitSlidesAndLeavesGhostsThatGo) {
    Stand();
    glm::vec3 place = monster->GetObject().WorldPosition();
    // The unit's own object is already at its place; only the figure starts 3 to the left and
    // catches up. That is why the checks read the figure's position and compare it with the place
    // noted before.
    UnitFigure::Of(*monster).SlideFrom(place - glm::vec3(3, 0, 0));
    Frames(6);
    EXPECT_LT(FigureOf(monster).GetObject().WorldPosition().x, place.x - 0.5f);
    EXPECT_GT(Count("VFX_UnitGhost"), 1);
    Seconds(1);
    EXPECT_NEAR(FigureOf(monster).GetObject().WorldPosition().x, place.x, 0.01f);
    // Object::ALL makes this strict: the ghosts have to leave the scene and may not wait there
    // switched off, unlike the slashes in the first test.
    EXPECT_EQ(Count("VFX_UnitGhost", Object::ALL), 0);
}

TEST_F(BattleShow, APartOfARaidBossShowsHowCrackedItIs) {
    Stand();
    Game().m_nBossRaidWeekStage = 1;
    InstantHero& part = *monster->m_sInstantHero;
    // Each flag accounts for one picture: the first tile shows the state of the part, the second
    // its weak point. With only one flag set, the assertion on two tiles would stop the test
    // before tiles[1] is read.
    part.m_bossRaidDummy = part.m_bWeakDummy = true;
    g_Show->AllShowTouchPartTile(true);
    ASSERT_EQ(Count("PartTiles"), 1);
    auto tiles =
        monster->GetObject().FindIn<PartTiles>()->GetObject().FindAllIn<PictureOnBoard>(Object::ACTIVE);
    ASSERT_EQ(tiles.size(), 2u) << "its state and its weak point";
    EXPECT_EQ(tiles[0]->sprite->name,
              "Fx_Part" + std::to_string(BossParts::GetPartTileStatusIndex(*monster)));
    g_Show->AllShowTouchPartTile(false);
    // Asks the pictures collected earlier, because a new search for active ones would just come
    // back empty and could not tell hidden tiles from lost ones.
    EXPECT_FALSE(tiles[0]->IsActive() || tiles[1]->IsActive());
}

TEST_F(BattleShow, AMissileArrivesWhenTheAttackExpectsIt) {
    Stand();
    glm::vec3 from = UnitEffects::Of(*hero).Node(Node::WEAPON).WorldPosition();
    glm::vec3 to = UnitEffects::Of(*monster).Node(Node::BODY).WorldPosition();
    // The forecast gets the same 0.2 and 20 as the shot below, and the distance between the same
    // two nodes, weapon and body. If one of these changes, the other call has to follow, or the
    // times no longer belong together.
    double expected = ArrowObject::FlightSeconds("Missile_Arrow", glm::distance(from, to), 0.2f, 20);
    double shot = Clock::GameTime();
    g_Strike->ShootArrow({hero, monster, 0, ARROW, Node::BODY, 20, 0.2f});
    ASSERT_EQ(Count("Missile_Arrow"), 1);
    Until([] { return Count("Missile_Arrow") == 0; });
    // Keeps the comparison below meaningful: with a flight close to zero, a missile that vanished
    // at once would also lie within the tolerance of 0.07.
    EXPECT_GT(expected, 0.3);
    EXPECT_NEAR(Clock::GameTime() - shot, expected, 0.07);
}

TEST_F(BattleShow, AHitFlashesOnlyItsUnitAndOnlyTheOwnTeamIsOutlined) {
    Stand();
    g_Show->UnitAnimation(monster, UnitAniType::DAMAGE, true);
    Frames(2);
    EXPECT_EQ(FigureOf(monster).GetMaterial()->GetFloat("_RimPower"), 1);
    // The neighbour has the same kind of material but must stay dark, so the flash has to be
    // written to the unit's own copy and not to a shared one.
    EXPECT_EQ(FigureOf(All().GetHeroBySlot(false, 1)).GetMaterial()->GetFloat("_RimPower"), 0);
    // The blow also shakes the figure: it is off its unit by more than 0.05 while the unit's
    // object keeps its place.
    EXPECT_GT(
        glm::distance(FigureOf(monster).GetObject().WorldPosition(), monster->GetObject().WorldPosition()),
        0.05f);
    Seconds(0.6f);
    EXPECT_EQ(FigureOf(monster).GetMaterial()->GetFloat("_RimPower"), 0);

    for (const Ref<PlayerBase>& unit : {hero, monster}) g_Show->SetCurrentTurnOutLineEffect(unit, true);
    // Material 1 is the outline, drawn in addition to the figure's usual material. Both units were
    // passed with true, so it is the team that decides.
    EXPECT_TRUE(FigureOf(hero).GetMaterial(1));
    EXPECT_FALSE(FigureOf(monster).GetMaterial(1));
}

TEST_F(BattleShow, DropsGiveWayToTheirAmountsThoughTheirUnitIsGone) {
    Stand();
    for (int round = 0; round < 2; round++) {
        // Takes slot 0 in the first round and slot 1 in the second, because each round removes its
        // unit from the battle.
        Ref<PlayerBase> fallen = All().GetHeroBySlot(false, round);
        g_Strike->showResouceGroupEffect(0.1f, "ItemDrop_Group", fallen, {.nSilver1 = 70, .nCrystal = 5});
        g_Strike->showResouceEffect(0.1f, "ItemDrop_AP", fallen, 2, "DROP_ap");
        // The unit goes before a single frame has run, so the drops have to finish from what they
        // were given at the call.
        All().RemovePlayer(fallen);
        Until([] { return Count("ItemGet_Energy") > 0; });
        std::set<std::string> read;
        for (auto& text : All().GetObject().Root().FindAllIn<TextOnBoard>(Object::ACTIVE))
            read.insert(text->text);
        // The read covers active texts of the whole board, so this also proves that no other text
        // is showing. The amounts are 70 silver, 5 crystals and 2 from the separate drop.
        EXPECT_EQ(read, (std::set<std::string>{"+2", "+5", "+70"}));
        // Lets the amounts vanish. An ItemGet_Energy left from the first round would end the wait
        // of the second at once, before its own drops had turned into amounts.
        Seconds(2);
    }
}

TEST_F(BattleShow, EveryEffectThatTheRulesNameIsThereAndEndsOrStays) {
    const std::vector<std::string> passing = {
        "Ef_Buff_GuageUp",   "Ef_Buff_Recovery", "Ef_Buff_Dispell_new", "Ef_Buff_OneMore",
        "Ef_buff_revimpact", "ZP_Buff_Shield",   "Ef_Summon_Monster",   "Ef_Dead",
        "hexguard1",         "hexguard2",        "hexguard3",           "hexbrake1",
        "hexbrake2",         "hexbrake3",        "ItemDrop_Coin",       "ItemDrop_Cash"};
    const std::vector<std::string> lasting = {"Ef_guard_shield",     "Ef_Debuff_Sleep", "ZP_Debuff_Stun",
                                              "Ef_Debuff_Restraint", "Ef_debuff_tox",   "Ef_buff_revcons",
                                              "Ef_stealth",          "Ef_buff_coop",    "VFX_TargetAtk"};
    Stand();
    std::vector<std::pair<Ref<Object>, bool>> shown;
    // The address of the list doubles as the expectation: an effect taken from the second list is
    // noted as one that stays. A new effect only needs its name in the right list.
    for (auto* names : {&passing, &lasting})
        for (const std::string& name : *names)
            shown.emplace_back(SkillEffectManager::GetInstance()->ShowAt(name, {}), names == &lasting);
    Seconds(2);
    for (auto& [effect, stays] : shown) EXPECT_EQ(effect->ActiveSelf(), stays) << effect->Name();
}

TEST_F(BattleShow, AChangeOfPhaseIsTheSameSeenSkippedOrLeftOut) {
    constexpr int STAGED_SKILL = 210320;
    for (std::string way : {"seen", "skipped", "plain"}) {
        Stand();
        // A skill of 0 means a change without a cut scene. The other two ways use the staged skill
        // and differ only in whether the stage is on the skip list, which the next two lines
        // settle.
        Edit<DataHero_PhaseChangeInfo>(1).excelData.cutscene_skillid = way == "plain" ? 0 : STAGED_SKILL;
        PreLocalStatus::g_SelectStageInfo->lBossPhaseSkipStageIndex.clear();
        if (way == "skipped") PreLocalStatus::g_SelectStageInfo->SaveBossPhaseSkipStageIndex(STAGE);
        PlayerPrefManager::Setting_RaidAni_Type = 1;
        std::function<void()> skip;
        // The game hands over a function that skips the scene, and later an empty one to withdraw
        // the offer. That is why skip has to be empty again at the end of each way.
        g_Screen->ShowChangeUnitSkipActive.Add([&](std::function<void()> call) { skip = call; });

        monster->m_sInstantHero->m_nChangePhase_index = 1;
        g_Screen->TuronOverChangeUnit(monster, false, 0);
        Seconds(1.2f);
        EXPECT_EQ(hero->GetObject().ActiveSelf(), way == "plain") << way;
        EXPECT_EQ(IsShown("Caption"), way != "plain") << way;
        auto camera = BoardCamera::Showing(*All().GetObject().FindAbove<Board>());
        EXPECT_LE(camera->Depth(), All().GetObject().FindAbove<Canvas>()->Order())
            << "the board covers the HUD";
        EXPECT_EQ(static_cast<bool>(skip), way == "skipped") << way;
        if (skip) skip();
        // A scene that is watched ends within 2.8 seconds of its start, 1.2 above and 1.6 here. A
        // skipped or plain change must be complete after another tenth of a second.
        Seconds(way == "seen" ? 1.6f : 0.1f);
        EXPECT_FALSE(skip) << way;
        EXPECT_TRUE(hero->GetObject().ActiveSelf()) << way;
        // From here on the ways must agree: the attack bonus of the new phase arrives even if the
        // scene was cut short or never played, and the staged skill does not stay selected.
        EXPECT_EQ(monster->m_sInstantHero->m_nH_Final_Atk_up_mul, 20) << way;
        EXPECT_NE(monster->m_nSelectSkillID, STAGED_SKILL) << way;
        // The listener holds a reference to skip, which dies with this turn of the loop. Left in
        // place, it would write to a dead variable during the next one.
        g_Screen->ShowChangeUnitSkipActive.RemoveAll();
        Leave();
    }
}

TEST_F(BattleShow, TheEntranceOfABossCanBeSkippedFromItsSecondTimeOn) {
    Stand();
    // The order matters: the first pass is what makes the entrance a known one, and only then is
    // the button offered.
    for (bool wasSeen : {false, true}) {
        g_Screen->BossRaidIntroCutscene(monster, 210320);
        Seconds(0.5f);
        EXPECT_TRUE(IsShown("BlackPanel"));
        Seconds(0.4f);
        EXPECT_FALSE(hero->GetObject().ActiveSelf());
        // Asserted rather than expected, because the next line taps the button. Unskipped, the
        // scene runs its 2.2 seconds in total; skipped, the hero has to be back two frames after
        // the tap.
        ASSERT_EQ(IsShown("CutScene/SkipButton"), wasSeen);
        wasSeen ? Tap("CutScene/SkipButton") : Seconds(1.3f);
        Frames(2);
        EXPECT_TRUE(hero->GetObject().ActiveSelf());
    }
}

TEST_F(BattleShow, NeverChangesADigest) {
    constexpr int RECRUITS = 16;  // from here on heroes wear no runes, which each account draws anew
    std::vector<std::string> shown;
    for (bool isShown : {true, false}) {
        LogInAtLevel(12);
        // Seeded before Enter in both passes, so that the two battles draw the same chances and
        // only the show differs between them.
        BattleChance::Seed(3);
        Enter(100104, Deck(100104, 4, RECRUITS));
        Game().m_bPassRandomPlayCutScene = isShown;
        // The second pass switches off effects, looks and cues. If one of them drew from the
        // battle's chances or changed a unit, the digests of the two passes would part.
        SkillEffectManager::GetInstance()->SetEnabled(isShown);
        BesideUnits<UnitLooks>()->SetEnabled(isShown);
        BesideUnits<UnitEffectCues>()->SetEnabled(isShown);
        PlayToEnd();
        Leave();
        if (isShown) shown = digests;
    }
    // Without this, two battles that recorded nothing would compare as equal and the test would
    // pass for no reason.
    ASSERT_GT(shown.size(), 4u);
    EXPECT_TRUE(digests == shown);
}

/// BATTLES=50 is the long form.
TEST_F(BattleShow, BattlesInARowLeaveNothingBehind) {
    const char* asked = std::getenv("BATTLES");
    const int battles = asked ? std::atoi(asked) : 3;
    auto objects = [] {
        int count = 0;
        // Walks all roots and includes inactive objects, so effects kept for later use count as
        // well.
        for (const Ref<Object>& root : Scenes::Roots()) root->Visit(Object::ALL, [&](Object&) { count++; });
        return count;
    };
    LogIn("advanced", [](Account& player) { Grant(player, _tagITEMID::AP, 500); });
    int firstObjects = 0;
    size_t firstBytes = 0;
    for (int battle = 1; battle <= battles; battle++) {
        Random::Seed(3);  // the loading screen draws a hero to show, and each one's template is kept
        BattleChance::Seed(3);
        Enter(STAGE);
        PlayToEnd();
        Leave();
        Seconds(3);
        // The first battle is the yardstick. Whatever it loads and keeps for reuse is allowed;
        // later battles with the same seeds may not add to it.
        if (battle > 1) continue;
        firstObjects = objects();
        firstBytes = mallinfo2().uordblks;
    }
    EXPECT_LE(objects(), firstObjects);
    // The subtraction is unsigned and wraps when memory has shrunk; the cast turns it back into a
    // negative number, so 100 bytes fewer become -100 and pass the limit.
    auto grown = static_cast<int64_t>(mallinfo2().uordblks - firstBytes);
    if (asked) std::printf("%d objects; %ld bytes more than %zu\n", firstObjects, grown, firstBytes);
    EXPECT_LT(grown, 100'000);  // what the allocator keeps at hand counts as used
}

}  // namespace
