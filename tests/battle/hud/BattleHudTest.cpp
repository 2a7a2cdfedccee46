/*
 * Plays battles through the screen: it taps hexes, cards and buttons, and checks what the
 * overlays, panels and popups show and what they leave alone. BeginByHand is the usual start; it
 * logs in, enters with a fixed seed, takes the team over from the automatic play, and waits for
 * the first turn of a hero. From there a test taps, lets time pass, and reads texts, sliders and
 * icons, or the state of the battle behind them. Waiting matters throughout, because walks, popups
 * and bars need some frames before they can be judged.
 */
#include "battle/camera/InGameCameraControl.h"
#include "battle/field/BattleChance.h"
#include "battle/field/HudCues.h"
#include "battle/field/Reports.h"
#include "battle/field/TurnDigest.h"
#include "battle/field/TurnManager.h"
#include "battle/field/map/MapManager.h"
#include "battle/flow/ScreenCues.h"
#include "battle/hud/controls/SkillManager.h"
#include "battle/hud/overlays/UITextOverlayManager.h"
#include "battle/hud/overlays/UIUnitOverlay.h"
#include "battle/hud/overlays/UIUnitOverlayManager.h"
#include "battle/hud/panels/HeroScoreManager.h"
#include "battle/rules/effects/UnitBuffs.h"
#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/quest/DataQuest_TutorialBE_Tip.h"
#include "data/stage/DataStage_Roundgroup.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/board/BoardCamera.h"
#include "engine/draw/Picture.h"
#include "engine/screen/CanvasGroup.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/Screens.h"
#include "engine/screen/input/Input.h"
#include "engine/screen/input/Touch.h"
#include "menus/shared/cells/SlotSkillCard.h"
#include "net/Tuning.h"
#include "state/account/SessionChoices.h"
#include "state/hero/DeckData.h"
#include "state/hero/HeroStore.h"
#include "state/stage/HeroReportData.h"
#include "state/stage/PreLocalStatus.h"
#include "state/stage/StageClearGrade.h"
#include "state/stage/StageStore.h"
#include "tests/battle/flow/BattleTest.h"
#include "tests/tours/ScreenCheck.h"
#include "ui/overlays/UIToastMsg.h"
#include "ui/overlays/UITouchEffect.h"
#include "util/hero/InstantHero.h"

namespace {

constexpr int MEADOW = 100101, DRAGONS_LAIR = 100110;
constexpr int RECRUITS = 16;  // the sample's heroes from this place on wear no runes

class BattleHud : public BattleTest {
protected:
    void EnterByHand(int stage = MEADOW, const Ptr<DeckData>& deck = {}) {
        BattleChance::Seed(7);
        Enter(stage, deck);
        // Enter switches the automatic play on, so it can only be switched off afterwards, and the
        // screen has to be told.
        UserData::m_bSaveIngameAuto = false;
        g_Screen->ReloadAutoInfo(true);
    }
    // The GameManager vanishes with its scene, so it is asked for before its flag is read. The
    // flag is also up between two rounds.
    static bool IsOver() { return !GameManager::GetInstance() || Game().m_bGameOver; }
    void AwaitOwnTurn() {
        // The button is there while a hero is played by hand. The battle may end before that
        // happens, so callers that play on have to ask IsOver. The half second lets the screen
        // settle.
        PlayUntil([&] { return IsOver() || IsShown("PassButton"); });
        Seconds(0.5f);
    }
    void BeginByHand() {
        LogIn();
        EnterByHand();
        AwaitOwnTurn();
    }
    static PlayerBase& Acting() { return *All().GetCurrentTurnPlayer(); }
    static Ref<PlayerBase> Enemy() {
        // There has to be an enemy on the list, for the search result is used without a check.
        return *std::ranges::find_if(PlayerManager::GetAllUnit(),
                                     [](auto& unit) { return !unit->m_bPlayerTeam; });
    }
    static void Give(PlayerBase& unit, const char* effect, float amount, int turns) {
        InstantHero& hero = *unit.m_sInstantHero;
        ASSERT_TRUE(hero.m_SystemEffects.AddBuff(hero, effect, amount, 0, 0, turns));
        // The effect alone does not renew the icons over the head.
        UnitBuffs::UpdateBuffIcon(unit);
    }
    // Some buttons open with the victory at a certain stage; without its entry they are locked
    // again.
    static void ForgetVictory(int stage) { UserData::dStageClearGrades->Datas.Remove(stage); }

    void TapAndWalk(const Ref<Hex>& hex) {
        TapHex(hex);
        PlayUntil([] { return Acting().m_sAct != ACT::MOVEING; });
        Seconds(0.3f);
    }

    /// Where its gauge hangs.
    static glm::vec2 AboveHeadOf(const PlayerBase& unit) {
        const BoardCamera& camera = *InGameCameraControl::GetInstance()->camera;
        // The offset is turned with the camera, so it points up on the screen and not in the
        // world, and it grows with the unit.
        const glm::vec3 up{0, 1.3f * unit.GetObject().Scale().y, 0};
        return camera.ToScreen(unit.GetObject().WorldPosition() + camera.Rotation() * up);
    }

    /// Strikes an enemy where it can; else comes nearer, and passes.
    void PlayTurn() {
        // Goes through a copy, because frames run inside the loop and the battle may change its
        // list meanwhile.
        for (Ref<PlayerBase> target : Units(PlayerManager::GetAllUnit())) {
            if (target->m_bPlayerTeam || !target->m_sCurHex->m_bAttackable) continue;
            // The first tap chooses the enemy and walks into range, the second strikes. That one
            // goes to the gauge above the head and not to the hex, as a player might do it.
            TapAndWalk(target->m_sCurHex);
            return TapAt(AboveHeadOf(*target));
        }
        // The list must not be empty. It can contain the hex the hero stands on, in which case he
        // stays and passes.
        Ref<Hex> nearest = std::ranges::min(MapManager::GetInstance()->m_lMoveAbleHexs, {}, [](auto& hex) {
            return glm::distance(hex->WorldPosition(), Enemy()->GetObject().WorldPosition());
        });
        if (nearest != Acting().m_sCurHex) TapAndWalk(nearest);
        Tap("PassButton");
    }
};

TEST_F(BattleHud, ABattleIsWonByTapsAlone) {
    BeginByHand();
    // The limit keeps a battle that gets nowhere from running forever.
    for (int turns = 0; turns < 30 && !IsOver(); turns++) {
        int turn = TurnManager::GetInstance()->m_nGlobalTurn;
        PlayTurn();
        // The button of the finished turn may still be on the screen, and waiting for it at once
        // would end too early. So the turn has to change first.
        PlayUntil([&] { return IsOver() || TurnManager::GetInstance()->m_nGlobalTurn != turn; });
        AwaitOwnTurn();
    }
    ASSERT_TRUE(IsOver());
    EXPECT_EQ(result->eResult, _tagGAME_RESULT_TYPE::WIN);
}

TEST_F(BattleHud, WhatHangsOverTheBoardLetsTapsThrough) {
    BeginByHand();
    Ref<PlayerBase> enemy = Enemy();
    // From here on everything that can hang over the board is put there at once: an effect, a
    // relation, a message, a number and a tip.
    Give(*enemy, "H_atk_down_mul", 10, 3);
    UIUnitOverlayManager::GetInstance()->OverlayOf(enemy)->ShowElementRelationIcon(
        UtilFunction::ElementRelationType::ADVANTAGEOUS, true);
    g_Hud->DrawUnitMessage(enemy, "Too far");
    g_Hud->drawIngameText(0, enemy->GetObject().WorldPosition(), "1234", TextType::DAMAGE, "");
    g_Hud->DrawIngameTip("Touch an enemy to strike it.", Color());
    // Hidden and shown again, since coming back must not make the overlays catch taps.
    for (bool isShown : {false, true}) g_Screen->ShowUnitOverlay(isShown);
    Seconds(0.3f);
    ASSERT_TRUE(IsShown("RelationWord"));

    // Wherever the camera is moved, a hex may come to lie under any of them.
    for (const char* layer : {"Heads", "Hud/Texts", "TipText"})
        for (const Ref<Graphic>& graphic : Find(layer)->FindAllIn<Graphic>(Object::ACTIVE))
            EXPECT_NE(Touch::Find(PixelsOf(graphic->GetObject()).Center()), graphic)
                << graphic->GetObject().Path();
}

TEST_F(BattleHud, LeavesEveryHexOfEveryMapInSight) {
    LogIn();
    for (int map = 101; map <= 113; ++map) {
        // Every map is put into the same stage, so that nothing but the ground changes.
        Edit<DataStage_Roundgroup>(MEADOW, 1).excelData.map_id = map;
        PreLocalStatus::g_SelectStageInfo->nStageIndex = 0;  // or it keeps the map that it has looked up
        EnterByHand();
        AwaitOwnTurn();
        // From nearly square to very wide, 1.33, 2.4 and 1.78 times as wide as high, because
        // panels at the edges cover different hexes each time.
        for (glm::vec2 window : {glm::vec2(1024, 768), glm::vec2(1536, 640), glm::vec2(1138, 640)}) {
            Screens::SetSize(window);
            Frames(2);
            const BoardCamera& camera = *InGameCameraControl::GetInstance()->camera;
            MapManager& grid = *MapManager::GetInstance();
            // Half the distance between two middles is the edge, so 0.45 stays just inside the
            // hex.
            const float reach =  // from a middle nearly to the edges
                0.45f * glm::distance(grid.GetHex(3, 3)->WorldPosition(), grid.GetHex(4, 3)->WorldPosition());
            for (auto& hex : grid.AllHexes()) {
                if (!hex->IsWalkable()) continue;
                for (glm::vec3 side :
                     {glm::vec3(-reach, 0, 0), {reach, 0, 0}, {0, 0, -reach}, {0, 0, reach}}) {
                    Ref<Graphic> cover = Touch::Find(camera.ToScreen(hex->WorldPosition() + side));
                    // The path is read only when the check fails, that is when there is a graphic;
                    // otherwise the reference is empty.
                    EXPECT_FALSE(cover) << map << ", " << window.x << " wide: " << cover->GetObject().Path();
                }
            }
        }
        Leave();
    }
}

TEST_F(BattleHud, TheBattleIsTheSameWithoutIt) {
    std::vector<std::string> withHud;
    for (bool hasHud : {true, false}) {
        LogInAtLevel(20);
        BattleChance::Seed(3);
        Enter(DRAGONS_LAIR, Deck(DRAGONS_LAIR, 4, RECRUITS));
        // Removed after the battle has been entered, so both passes start from the same state and
        // differ in this alone.
        if (!hasHud) Find("Hud")->DestroyNow();
        PlayToEnd();
        Leave();
        if (hasHud) withHud = digests;
    }
    // Two battles that ended at once would be equal as well.
    EXPECT_GT(digests.size(), 5u);
    EXPECT_EQ(digests, withHud);
}

TEST_F(BattleHud, CardsChooseTheirOwnSlotAndOnlyWhatIsReady) {
    BeginByHand();
    PlayerBase& hero = Acting();
    auto selected = [&] { return hero.getSkillSlot(hero.m_nSelectSkillID); };
    // Puts the locked skill into slot 1, which gets no card. Cards and slots now count
    // differently, and a card that used its own number would choose the wrong skill.
    std::swap(hero.m_lSkillData[1], hero.m_lSkillData[2]);
    hero.m_lSkillData[1].m_bLock = true;  // the second card is the third slot's
    g_Screen->OnUnitSelected(&hero);
    Frames();
    Tap("SkillList/Skill_1");
    EXPECT_EQ(selected(), 2);
    EXPECT_TRUE(Get<SlotSkillCard>("SkillList/Skill_1")->isSelect());
    // One slot is locked and others do not exist; the choice has to survive these calls unchanged.
    for (int slot : {-1, 1, 3, 99}) SkillManager::GetInstance()->ApplyAbility(slot);
    EXPECT_EQ(selected(), 2);

    // Back to the first slot, so that a tap on a card that is not ready would show as a change
    // from 0.
    Tap("SkillList/Skill_0");
    hero.m_lSkillData[2].nRemainTurn = 2;
    g_Screen->OnUnitSelected(&hero);
    Tap("SkillList/Skill_1");
    EXPECT_EQ(Text("SkillList/Skill_1/RemainTurn"), "2");
    EXPECT_EQ(selected(), 0);

    hero.m_lSkillData[2].nRemainTurn = 0;
    // This effect forbids skills, but the first slot stays usable, or the hero could do nothing at
    // all.
    Give(hero, "State_no_skilluse", 1, 2);
    g_Screen->OnUnitSelected(&hero);
    Tap("SkillList/Skill_1");
    EXPECT_TRUE(IsShown("SkillList/Skill_1/Disable"));
    EXPECT_FALSE(IsShown("SkillList/Skill_0/Disable"));
    EXPECT_EQ(selected(), 0);
}

TEST_F(BattleHud, AutoWaitsForTheWalkTakesOverAndGivesBack) {
    BeginByHand();
    Hexes reach = MapManager::GetInstance()->m_lMoveAbleHexs;
    // The farthest hex gives a walk long enough for the tap on the button to fall into it.
    TapHex(std::ranges::max(reach, {}, [](auto& hex) {
        return glm::distance(hex->WorldPosition(), Acting().GetObject().WorldPosition());
    }));
    Tap("AutoButton");
    ASSERT_EQ(Acting().m_sAct, ACT::MOVEING);
    // The wish is kept until the walk is done; taking over at once would move a unit that is
    // already moving.
    EXPECT_FALSE(Game().m_bAuto);

    size_t turns = digests.size();
    // A further digest means that the turn was finished without another tap.
    PlayUntil([&] { return digests.size() > turns; });
    EXPECT_TRUE(Game().m_bAuto);
    EXPECT_TRUE(IsShown("AutoTargetButton"));
    Tap("AutoButton");
    AwaitOwnTurn();
    EXPECT_FALSE(UserData::m_bSaveIngameAuto);
    EXPECT_TRUE(IsShown("PassButton"));
}

TEST_F(BattleHud, WhatIsLockedSaysSoAndChangesNothing) {
    BeginByHand();
    // The stage that opens the third speed is read from the settings, and the victory there is
    // forgotten.
    ForgetVictory(Tuning("c_button_ingame_x3_speed_open"));
    ForgetVictory(100103);
    std::vector<StageGameSpeedType> speeds;
    for (int taps = 0; taps < 3; taps++) {
        Tap("SpeedButton");
        speeds.push_back(Game().m_eGameSpeed);
    }
    using enum StageGameSpeedType;
    // The second tap would lead to the locked SPEED_3 and stays at SPEED_2; the third goes around
    // to the start.
    EXPECT_EQ(speeds, (std::vector{SPEED_2, SPEED_2, SPEED_1}));

    for (const char* button : {"AutoButton", "SettingButton"}) {
        // A hint left over from the button before would otherwise pass for this one's.
        UIToastMsg::Instance()->HideAtOnce();
        Tap(button);
        EXPECT_TRUE(UIToastMsg::IsShowingToolTip()) << button;
    }
    EXPECT_FALSE(Game().m_bAuto);
    EXPECT_FALSE(IsOpen("ZiVuriPopup_IngamePause"));
}

TEST_F(BattleHud, ThePauseHoldsTheBattleKeepsItsSpeedAndGivesItUp) {
    BeginByHand();
    Tap("SpeedButton");
    // Taken after the change, so that a return to the ordinary speed would be noticed.
    float speed = Clock::TimeScale();
    Back();
    ASSERT_TRUE(IsOpen("ZiVuriPopup_IngamePause"));
    EXPECT_EQ(Game().GetGamePlayerStatus(), GamePlayStutas::NoTouch);
    Seconds(1);
    // The popup has finished opening by now. From here on each pixel has to stay the same, which
    // means that nothing beneath it moves.
    Picture still = Capture();
    Frames(20);
    EXPECT_TRUE(Capture().pixels == still.pixels)
        << "what moves beneath it has the battle drawn all the time";
    Tap("ResumeButton");
    EXPECT_FALSE(IsOpen("ZiVuriPopup_IngamePause"));
    EXPECT_EQ(Game().GetGamePlayerStatus(), GamePlayStutas::Play);
    EXPECT_EQ(Clock::TimeScale(), speed);

    Tap("SettingButton");
    Seconds(1);
    Tap("ExitButton");
    Seconds(1);
    // Going back answers the question with no and closes nothing but the question; the pause
    // behind it stays open.
    Back();
    EXPECT_TRUE(IsOpen("ZiVuriPopup_IngamePause"));
    EXPECT_FALSE(Game().m_bGameOver);
    Tap("ExitButton");
    Seconds(1);
    // Giving up counts as a defeat, even with the whole team alive.
    Tap("YesButton");
    PlayToEnd();
    EXPECT_EQ(result->eResult, _tagGAME_RESULT_TYPE::LOSE);
}

TEST_F(BattleHud, TheScreenStaysLockedHoweverShortTheTapWas) {
    BeginByHand();
    Back();
    Seconds(1);
    glm::vec2 lock = PixelsOf(*Find("ScreenLockButton")).Center();
    // Down and up are queued together without a frame between them, the shortest tap there can be.
    for (auto kind : {InputEvent::TOUCH_DOWN, InputEvent::TOUCH_UP})
        Input::Add({.kind = kind, .x = lock.x, .y = lock.y});
    Seconds(2);
    EXPECT_TRUE(UITouchEffect::IsShowingWaiter());
    // A second tap is what opens the lock; time alone did not.
    TapAt(lock);
    Seconds(2);
    EXPECT_FALSE(UITouchEffect::IsShowingWaiter());
}

TEST_F(BattleHud, ThePauseHoldsAlsoWhatAnnouncesARound) {
    constexpr int TWO_ROUNDS = 100104;
    LogIn();
    for (bool isLaterRound : {false, true}) {
        BattleChance::Seed(7);
        Enter(TWO_ROUNDS);
        // Between the rounds the flag for the end is up while the settings button is shown, so the
        // second pass catches the moment before round two is announced.
        PlayUntil([&] { return IsShown("SettingButton") && Game().m_bGameOver == isLaterRound; });
        Seconds(1);
        float speed = Clock::TimeScale();
        Back();
        ASSERT_TRUE(IsOpen("ZiVuriPopup_IngamePause")) << isLaterRound;
        size_t turns = digests.size();
        // The team plays by itself here, so twenty seconds would bring several turns if the pause
        // did not hold.
        Seconds(20);
        EXPECT_EQ(digests.size(), turns) << "the battle went on";
        Tap("ResumeButton");
        EXPECT_EQ(Clock::TimeScale(), speed);

        Seconds(0.5f);
        Tap("SettingButton");
        Seconds(0.5f);
        Tap("ExitButton");
        Seconds(1);
        Tap("YesButton");
        PlayToEnd();
        EXPECT_EQ(result->eResult, _tagGAME_RESULT_TYPE::LOSE);
        // Giving up before round two is announced already counts as round two.
        EXPECT_EQ(result->nRound, isLaterRound ? 2 : 1);
        Leave();
    }
}

TEST_F(BattleHud, ScoutingShowsAnybodyAndLeavesAllAsItWas) {
    BeginByHand();
    // Another skill than the first, since a screen that falls back to the first slot would
    // otherwise go unnoticed.
    Tap("SkillList/Skill_1");
    Give(*Enemy(), "H_atk_up_add", 200, 2);
    // Noted after the effect has been given, because that changes the battle too.
    std::string digest = TurnDigest();
    int skill = Acting().m_nSelectSkillID;
    Hexes reach = MapManager::GetInstance()->m_lMoveAbleHexs;

    Tap("InfoButton");
    Seconds(2);
    EXPECT_FALSE(IsShown("PassButton"));
    TapHex(Enemy()->m_sCurHex);
    // The value shows what the effect adds, and the icon below counts its turns.
    EXPECT_NE(Text("Stats/Attack/Value").find("(+200)"), std::string::npos);
    EXPECT_EQ(Text("Sheet/BuffIcon1"), "2");
    Back();
    EXPECT_TRUE(IsShown("PassButton"));
    // Looking at somebody must leave no trace: battle, chosen skill and reachable hexes are
    // compared one by one.
    EXPECT_EQ(TurnDigest(), digest);
    EXPECT_EQ(Acting().m_nSelectSkillID, skill);
    EXPECT_EQ(MapManager::GetInstance()->m_lMoveAbleHexs, reach);
    EXPECT_EQ(Game().GetGamePlayerStatus(), GamePlayStutas::Play);
}

TEST_F(BattleHud, AHeadShowsWoundsAndEffects) {
    BeginByHand();
    Object& head = UIUnitOverlayManager::GetInstance()->OverlayOf(Enemy())->GetObject();
    auto bar = [&](const char* name) { return head.Find(name)->Get<Slider>()->GetValue(); };
    InstantHero& enemy = *Enemy()->m_sInstantHero;
    // Half the greatest health, so the bar has to stand at 0.5.
    enemy.m_nCurHP = enemy.GetMaxHP(false, false) / 2;
    Give(*Enemy(), "State_dot_dmg", 5, 3);
    Give(*Enemy(), "State_stun", 1, 1);
    Frames(2);
    EXPECT_NEAR(bar("Health"), 0.5f, 0.01f);
    // The trail follows slowly: after two frames it is still nearly full, and a second later it
    // has caught up with the health.
    EXPECT_GT(bar("Trail"), 0.9f);
    EXPECT_EQ(head.Find("BuffIcon2", Object::ACTIVE)->Get<Image>()->GetSprite(),
              ResManager::GetResSprite("Debuff_Stun"));
    Seconds(1);
    EXPECT_EQ(bar("Trail"), bar("Health"));

    enemy.m_SystemEffects.DispelTargetBuff(enemy, "State_dot_dmg");
    UnitBuffs::UpdateBuffIcon(*Enemy());
    // When the first effect goes, the next one moves up into its place and leaves no gap.
    EXPECT_EQ(head.Find("BuffIcon1", Object::ACTIVE)->Get<Image>()->GetSprite(),
              ResManager::GetResSprite("Debuff_Stun"));
    EXPECT_FALSE(head.Find("BuffIcon2", Object::ACTIVE));
}

TEST_F(BattleHud, GaugesMakeRoomForWhoStandsBehindThem) {
    BeginByHand();
    auto headOf = [](const Ref<PlayerBase>& unit) -> Object& {
        return UIUnitOverlayManager::GetInstance()->OverlayOf(unit)->GetObject();
    };
    auto size = [&](const Ref<PlayerBase>& unit) { return headOf(unit).Find("Gauges")->Scale().x; };
    Ref<PlayerBase> hero = &Acting(), enemy = Enemy();
    // Gives the hero an icon with a number, which is needed for the last check.
    Give(*hero, "State_guard", 1, 3);
    Ref<Hex> far = MapManager::GetInstance()->GetHex(5, 2), near = MapManager::GetInstance()->GetHex(5, 3);
    // The greater z lies farther from the viewer. Which of the two rows that is gets worked out
    // here rather than assumed.
    if (far->WorldPosition().z < near->WorldPosition().z) std::swap(far, near);
    for (bool isHeroInFront : {true, false}) {
        hero->PlaceOn(isHeroInFront ? near : far);
        enemy->PlaceOn(isHeroInFront ? far : near);
        Seconds(0.5f);
        // The one in front makes his gauges smaller and is drawn later, thus on top; the one
        // behind keeps the full size.
        EXPECT_EQ(size(hero) < 1, isHeroInFront);
        EXPECT_EQ(size(enemy) < 1, !isHeroInFront);
        EXPECT_EQ(headOf(hero).SiblingPlace() > headOf(enemy).SiblingPlace(), isHeroInFront);
        // Different from isHeroInFront means that the number is shown just when the hero stands
        // behind.
        EXPECT_NE(static_cast<bool>(headOf(hero).Find("BuffIcon1")->Find("Text", Object::ACTIVE)),
                  isHeroInFront)
            << "its number is too small to be read";
    }
}

TEST_F(BattleHud, GaugesOfNeighboursStandInTheOrderOfTheirUnits) {
    constexpr int LITTLE = 8001, TALL = 1101;
    LogIn();
    // A deck without heroes, whose first two slots are then filled by hand.
    auto deck = Deck(MEADOW, 0);
    deck->aSlotHero[0].nSlotHSN = UserData::dHeroDatas->GetDataByHeroID(LITTLE)->HSN;
    deck->aSlotHero[1].nSlotHSN = UserData::dHeroDatas->GetDataByHeroID(TALL)->HSN;
    EnterByHand(MEADOW, deck);
    AwaitOwnTurn();
    Ref<Hex> far = MapManager::GetInstance()->GetHex(5, 2), near = MapManager::GetInstance()->GetHex(5, 3);
    if (far->WorldPosition().z < near->WorldPosition().z) std::swap(far, near);
    Units pair = PlayerManager::GetAllUnit();
    std::erase_if(pair, [](auto& unit) { return !unit->m_bPlayerTeam; });
    // The little one stands behind the tall one. Hung by body height alone, his gauge could come
    // to lie below that of the unit in front.
    pair.at(0)->PlaceOn(far);
    pair.at(1)->PlaceOn(near);
    Seconds(0.5f);
    auto heightOf = [](const Ref<PlayerBase>& unit) {
        Ref<UIUnitOverlay> head = UIUnitOverlayManager::GetInstance()->OverlayOf(unit);
        return head->GetObject().Find("Gauges")->WorldPosition().y;
    };
    EXPECT_GT(heightOf(pair[0]), heightOf(pair[1]));
}

TEST_F(BattleHud, TextsComeAfterTheirDelayGoAndAreUsedAgain) {
    BeginByHand();
    // Lets the texts from the beginning of the battle pass, or they would be counted.
    Seconds(2);
    int made = 0;
    for (int volley = 0; volley < 2; volley++) {
        for (int blow = 0; blow < 12; blow++)
            g_Hud->drawIngameText(0.3f, Enemy()->m_UnitFixedBodyPos, "12345", TextType::DAMAGE, "");
        Frames(2);
        // Two frames are less than the delay of 0.3 seconds, so nothing may be seen yet.
        EXPECT_FALSE(IsShown("FloatingText"));
        Seconds(0.4f);
        EXPECT_EQ(Text("FloatingText"), "12345");
        Seconds(1);
        EXPECT_FALSE(IsShown("FloatingText"));
        // After the first volley there are as many texts as twelve blows need. The second volley
        // must make do with them, for a number that grew would keep growing through the battle.
        if (volley == 0) made = Find("Texts")->ChildCount();
    }
    EXPECT_EQ(Find("Texts")->ChildCount(), made);
}

/// While both can be read.
TEST_F(BattleHud, WordsAndNumbersOverAHeadDoNotCoverEachOther) {
    BeginByHand();
    Seconds(2);
    glm::vec3 head = Enemy()->m_UnitFixedBodyPos;
    g_Hud->drawIngameText(0, head, "1234", TextType::DAMAGE, "");
    g_Hud->drawIngameText(0, head, "Critical", TextType::HIT_TYPE_TEXT, "");
    g_Hud->drawIngameText(0.15f, head, "Shield", TextType::BUFF, "");
    g_Hud->drawIngameText(0.3f, head, "Invincible", TextType::BUFF, "");
    // Twelve looks, 0.05 seconds apart, cover the time in which the delayed words join the first
    // ones.
    for (int moment = 0; moment < 12; moment++) {
        Seconds(0.05f);
        std::vector<std::pair<std::string, Rect>> seen;
        for (auto& text : Find("Texts")->FindAllIn<TextOverlay>(Object::ACTIVE)) {
            // What has faded below half is no longer read and may be covered.
            if (text->m_group->Alpha() < 0.5f) continue;
            // The height is taken as 0.7 of the type size, about what the letters fill of their
            // line.
            glm::vec2 size = glm::vec2(text->m_text->PreferredWidth(), text->m_text->Style().size * 0.7f) *
                             text->GetObject().Scale().x;
            glm::vec2 middle = text->GetObject().Position();
            for (auto& [other, box] : seen) {
                // Two boxes are clear of each other when their middles are at least half of both
                // sizes apart in one direction. Widths of 100 and 60 need 80 across, or enough
                // room in height instead.
                glm::vec2 apart = glm::abs(box.Center() - middle), room = (box.Size() + size) / 2.f;
                EXPECT_TRUE(apart.x >= room.x || apart.y >= room.y)
                    << text->m_text->GetText() << " lies on " << other;
            }
            seen.push_back({text->m_text->GetText(), Rect{middle - size / 2.f, middle + size / 2.f}});
        }
    }
}

TEST_F(BattleHud, AnEffectThatOutlastsTheBattleCountsNoTurns) {
    BeginByHand();
    Give(*Enemy(), "H_def_up_mul", 20, 99);
    Give(*Enemy(), "H_atk_down_mul", 10, 3);
    UnitBuffs::UpdateBuffIcon(*Enemy());
    Object& head = UIUnitOverlayManager::GetInstance()->OverlayOf(Enemy())->GetObject();
    auto count = [&](const char* icon) { return head.Find(icon)->FindIn<Label>()->GetText(); };
    // An effect of 99 turns stands for one that stays, and its icon has no number; the other
    // counts its 3.
    EXPECT_EQ(std::pair(count("BuffIcon1"), count("BuffIcon2")), std::pair(std::string(), std::string("3")));
}

TEST_F(BattleHud, TheHerosPanelFollowsHisGreatestHealthToo) {
    BeginByHand();
    InstantHero& hero = *Acting().m_sInstantHero;
    hero.m_nCurHP = 100;
    // The panel shows the 100 before the effect comes. After that only the greatest health
    // changes, and the panel must notice this too.
    Frames(2);
    Give(Acting(), "H_maxhp_down_mul", 40, 2);
    Frames(2);
    EXPECT_EQ(Text("ActingHero/Health"), Format("100 / {0:#,0}", hero.GetMaxHP(false, false)));
}

TEST_F(BattleHud, ABeginnerHearsATipOnce) {
    LogIn();
    EnterByHand();
    // Lets the tips for beginners through, which the other tests here leave alone.
    Game().m_mIngameTutorialTipNoCheck = false;
    AwaitOwnTurn();
    auto& tip = Edit<DataQuest_TutorialBE_Tip>(2005).excelData;  // when the second skill is picked
    // Ties the tip to this stage and to the hero whose turn it is, as otherwise it would not be
    // due.
    tip.BE_tuto_stage_id = MEADOW;
    tip.BE_tuto_select_heroid = Acting().HeroID();
    // The third card has no part in this tip and must not set it off.
    Tap("SkillList/Skill_2");
    EXPECT_FALSE(IsShown("Speech"));
    Tap("SkillList/Skill_1");
    Seconds(2);
    EXPECT_EQ(Text("Speech"), tip.BE_desc_text);
    EXPECT_TRUE(IsShown("Pointer"));
    Until([&] { return !IsShown("Speech"); });
    // With the count back at 0 it cannot be what holds the tip back; that it has been heard must
    // be remembered elsewhere.
    Game().TutorialTooltip_Show_Count = 0;
    Tap("SkillList/Skill_0");
    Tap("SkillList/Skill_1");
    EXPECT_FALSE(IsShown("Speech"));
}

TEST_F(BattleHud, ABeginnerWhoReachesNobodyIsToldWhatToDo) {
    LogIn();
    EnterByHand();
    Game().m_mIngameTutorialTipNoCheck = false;
    auto letAllWalk = [](int range) {
        for (auto& unit : PlayerManager::GetAllUnit()) unit->m_sInstantHero->m_nMoveRange = range;
    };
    // Set before the turn begins, since the reach is worked out then. With one step nobody gets
    // near an enemy.
    letAllWalk(1);
    AwaitOwnTurn();
    EXPECT_EQ(Text("TipText"), ResManagerMessage::GetMsg("Battle_NobodyInReach"));
    // The tip leaves after some seconds and comes back later: after 6 it is gone, after 10 it is
    // there again.
    Seconds(6);
    EXPECT_FALSE(IsShown("TipText"));
    Seconds(4);
    EXPECT_TRUE(IsShown("TipText"));  // for who has missed it

    letAllWalk(9);
    const int& turn = TurnManager::GetInstance()->m_nGlobalTurn;
    Tap("PassButton");
    // The name turn refers to the running count, while last keeps a copy of it, so the two differ
    // as soon as the next turn starts.
    PlayUntil([&, last = turn] { return turn != last; });
    EXPECT_FALSE(IsShown("TipText")) << "it does not speak of the next one";
}

TEST_F(BattleHud, ALastArcherWhoCanDoNothingIsWarnedOnceATurnHoweverMuchHeScouts) {
    constexpr int HERO_IS_STUCK = 21943, WANT_TO_GIVE_UP = 21944;
    LogIn();
    EnterByHand(MEADOW, Deck(MEADOW, 1));
    Game().m_mIngameTutorialTipNoCheck = false;
    PlayerBase& archer = *PlayerManager::GetInstance()->GetPlayerTeamFirstPlayerBase();
    // He cannot walk, and he cannot be killed either, so the battle lasts until the question is
    // asked.
    Give(archer, "State_move_hold", 1, 99);
    Give(archer, "State_invincible", 1, 99);
    // With a distance of 20 his skills find no enemy from where he stands. The rows are those of
    // the tables, so the change holds for everyone with these skills.
    for (auto& slot : archer.m_lSkillData) Edit<DataHero_SkillBase>(slot.nSkillID).excelData.distance = 20;
    for (int turn = 1; turn <= Game().m_nRanged_hero_surrender; ++turn) {
        AwaitOwnTurn();
        EXPECT_EQ(Text("TipText"), ResManagerMessage::GetMsg(HERO_IS_STUCK));
        // Coming back from scouting shows the turn anew. If each return counted as another
        // warning, the question would come after too few turns.
        for (int times = 0; times < 3; ++times) {
            Tap("InfoButton");
            Seconds(1);
            Back();
            Seconds(1);
        }
        EXPECT_FALSE(IsOpen("OpTypedPopup")) << turn;
        Tap("PassButton");
        Seconds(1);
    }
    // The question comes once the set number of turns has been spent stuck, not during them.
    Until([&] { return IsOpen("OpTypedPopup"); }, 60);
    EXPECT_EQ(Text("Message/Text"), ResManagerMessage::GetMsg(WANT_TO_GIVE_UP));
}

TEST_F(BattleHud, ARaidShowsItsBossInLinesAndRanksTheHeroes) {
    BeginByHand();
    // The mode is changed while the battle runs, so the screen is told to start again further
    // down.
    Game().m_eAreaModeType = AreaModeType::BossRaidDungeon;
    InstantHero& boss = *Enemy()->m_sInstantHero;
    Enemy()->m_bBoss = boss.m_bossRaid = true;
    // One line of the bar holds 10000. A health of 25000 fills two lines and half of a third,
    // which is the 0.5 that is shown; 12000 leaves 2000 in the second line, 0.2.
    boss.m_nMax_Single_bossRaid_Value = 10000;
    boss.m_nCurHP = 25000;
    for (int place = 0, damages[] = {200, 500, 300}; int damage : damages)
        Reports::AddBattleReportData(PlayerManager::GetAllUnit().at(size_t(place++)),
                                     _tagBattleReportType::Attack_Normal_RaidBoss, damage);
    g_Screen->OnGameStart(true);
    g_Hud->SetHeadUpSkillSlot(Enemy(), 0);
    Frames();
    EXPECT_EQ(Get<Slider>("Bosses/Line")->GetValue(), 0.5f);
    boss.m_nCurHP = 12000;
    Tap("ScoreButton");
    Seconds(1);
    EXPECT_FLOAT_EQ(Get<Slider>("Bosses/Line")->GetValue(), 0.2f);
    EXPECT_EQ(Get<Image>("Bosses/Line")->GetSprite(), ResManager::GetResSprite("GaugePurple"));
    // The mark at the end has to sit on the right edge of the filled part, within two pixels.
    EXPECT_NEAR(PixelsOf(*Find("Line/End")).Center().x, PixelsOf(*Find("Line/Fill")).max.x, 2);

    EXPECT_EQ(Text("ScoreButton/Total"), "1,000");
    std::vector<float> shares;
    for (auto& bar : Find("Lines/Heroes")->FindAllIn<Slider>()) shares.push_back(bar->GetValue());
    // The shares are measured against the best hero and sorted: 500 of 500, 300 of 500 and 200 of
    // 500. The total on the button is their sum.
    EXPECT_EQ(shares, (std::vector{1.f, 0.6f, 0.4f}));
}

TEST_F(BattleHud, ScoutingWhileArrangingComesBackToIt) {
    LogIn();
    // Has to happen before the stage is entered. In this mode the battle waits for the player to
    // arrange the team.
    PlayFirstAreaAs(AreaModeType::ElementDungeon);
    EnterByHand();
    Until([&] { return IsShown("BattleStartButton"); }, 20);
    Seconds(1);
    EXPECT_FALSE(IsShown("AutoButton"));
    Tap("InfoButton");
    EXPECT_FALSE(IsShown("BattleStartButton"));
    // Leaving the scouting has to lead back to the arranging, with its start button, and not into
    // a running battle.
    Tap("ResumeButton");
    Tap("BattleStartButton");
    AwaitOwnTurn();
    EXPECT_TRUE(IsShown("AutoButton"));
}

}  // namespace
