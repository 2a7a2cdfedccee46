/*
 * Checks who takes part in a battle and where: the player's heroes, a friend's hero, monsters,
 * bosses, summons and units that cover several fields. The account is logged in first; a test may
 * then edit stage or hero data, and Enter builds the teams from them. Several tests go on to play
 * the battle to its end and read the result, since a badly built team may show only there. The
 * last four are about the arrangement before the fight, where heroes change places by touch, and
 * about its countdown, selection and camera.
 */
#include "battle/camera/InGameCameraControl.h"
#include "battle/field/map/MapArrangement.h"
#include "battle/field/map/MapManager.h"
#include "battle/teams/Monsters.h"
#include "battle/teams/StageEffects.h"
#include "battle/teams/StartingPlaces.h"
#include "battle/terrain/HexTap.h"
#include "data/main/heroes/DataMain_HeroRewardExp.h"
#include "data/stage/DataStage_Empower.h"
#include "data/stage/DataStage_Roundgroup.h"
#include "engine/board/BoardCamera.h"
#include "engine/screen/input/Input.h"
#include "sandbox/world/OtherPlayers.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/SessionChoices.h"
#include "state/hero/DeckData.h"
#include "state/hero/HeroData.h"
#include "state/stage/LastBattleData.h"
#include "state/stage/PreLocalStatus.h"
#include "state/stage/StageStore.h"
#include "tests/battle/flow/BattleTest.h"
#include "ui/overlays/UITouchEffect.h"
#include "util/hero/InstantHero.h"

namespace {

class StageTeam : public BattleTest {
protected:
    static constexpr int STAGE = 100101, BOSS_STAGE = 100110;
    StageTeam() { LogIn(); }

    // The number of the starting place under the hero. The slot has to be filled, since an empty
    // one gives no hero to ask.
    static int PlaceOf(int slot) { return All().GetHeroBySlot(true, slot)->m_sCurHex->m_nRespownNumber; }
    void AwaitArrangement() {
        PlayUntil([] { return Game().GetGameReadyStatus() == GameReadyStatus::Arrange; });
    }
};

TEST_F(StageTeam, AFriendsHeroFightsInItsSlot) {
    const OtherPlayer& helper = OtherPlayers()[3];
    int lent = helper.Heroes()->GetBeginData()->HSN;
    Ptr<DeckData> deck = Deck(STAGE, 1);
    deck->aSlotHero[2].nSlotHSN = lent;
    // The account number beside the hero number is what marks the slot as a friend's.
    deck->aSlotHero[2].nFriendCSN = helper.CSN;
    Enter(STAGE, deck);

    // The gap stays a gap: slot 1 has no hero, and the friend is not moved up. The records below
    // are indexed by slot in the same way.
    EXPECT_FALSE(All().GetHeroBySlot(true, 1));
    EXPECT_TRUE(All().GetHeroBySlot(true, 2)->m_bFriend);
    const auto& records = result->aMyHeroData->aUnitDatas;
    EXPECT_EQ(records[2]->nFriendCSN, helper.CSN);
    EXPECT_EQ(records[2]->nFriendHSN, lent);
    // Two checks in one sum: with flags of 0 or 1, the total is 1 only if the own hero leads and
    // the friend does not. A leading friend alone would give 2, both together 3.
    EXPECT_EQ(records[0]->nLeader + 2 * records[2]->nLeader, 1);
    EXPECT_EQ(result->nPlayerTotalHP, records[0]->nStartHP + records[2]->nStartHP);
}

TEST_F(StageTeam, MonstersShareWhatTheStageGives) {
    Edit<DataStage_StageBase>(STAGE).excelData.exp_reward = 100;
    Enter(STAGE);
    int byLevel = DataMain_HeroRewardExp::Instance()->GetResource(2)->excelData.Monster_Reward_Exp;
    // The 33 is the stage's 100 divided among three monsters, with the remainder dropped. It is
    // added to what the monster's level yields.
    EXPECT_EQ(All().GetHeroBySlot(false, 0)->m_nMonsterRewardExp, byLevel + 33);
}

TEST_F(StageTeam, TheBossComesInTheLastRoundAndHisFallWins) {
    Enter(BOSS_STAGE);
    EXPECT_EQ(All().GetBossHeroCount(), 0);
    PlayUntil([] { return All().GetBossHeroCount() == 1; });
    // The boss's companions are made invincible, so the win below cannot come from clearing the
    // field; it has to follow from the boss's fall.
    for (const Ref<PlayerBase>& unit : All().m_lPlayers)
        if (!unit->m_bPlayerTeam && !unit->m_bBoss) unit->m_sInstantHero->m_nState_invincible = 1;
    All().GetHeroBySlot(false, 0)->m_sInstantHero->m_nState_dot_dmg = 100;
    PlayToEnd();
    EXPECT_EQ(result->eResult, _tagGAME_RESULT_TYPE::WIN);
    EXPECT_GT(result->aMonsterHeroData->aUnitDatas[0]->nStartHP, 0);
}

TEST_F(StageTeam, AContinuedBattleBeginsOnTheSamePlaces) {
    Enter(STAGE);
    StartingPlaces::Numbers first{PlaceOf(0), PlaceOf(1), PlaceOf(2)};
    UserData::sLastBattleData->isContinueGame = true;
    // Repeated because a single draw could hit the same places by luck. Only the first three
    // numbers are compared, one for each hero whose place was noted.
    for (int again = 0; again < 5; again++) {
        StartingPlaces::Numbers places = StartingPlaces::GetRespownPos(AreaModeType::Explore);
        EXPECT_TRUE(std::equal(first.begin(), first.begin() + 3, places.begin()));
    }

    // Slots beyond the map's places have taken some of them: the draw must end all the same.
    MapManager::GetInstance()->m_nMyTeamRespawnTotalCount = 3;
    StartingPlaces::Numbers crowded{0, 0, 0, 1, 2, 0};
    std::vector<int> chosen;
    StartingPlaces::LoadRandomRespownPos(crowded, chosen);
    // The places are 1 to 3, and 0 means none. Slots 3 and 4 already hold 1 and 2, so slot 0
    // receives 3, the only one left, and the others stay at 0.
    EXPECT_EQ(crowded, (StartingPlaces::Numbers{3, 0, 0, 1, 2, 0}));
}

TEST_F(StageTeam, SummonsTakeFreeFieldsUpToTheirLimitAndGrowStronger) {
    Enter(STAGE);
    PlayerBase& caller = *All().GetHeroBySlot(false, 0);
    MapManager& map = *MapManager::GetInstance();
    Hexes free = map.AllHexes();
    // Leaves fields that can be walked on and that nobody occupies. The at() calls further down
    // throw if a map should offer too few of them.
    std::erase_if(free,
                  [](auto& hex) { return !hex->IsWalkable() || All().FindAllPlayerByHexPos(hex, true); });
    // The caller's own field is among the targets on purpose. It is occupied, so a call for three
    // summons can place only two.
    map.m_lAttackTargetHexs = {caller.m_sCurHex, free.at(0), free.at(1)};
    DataHero_SkillBase::groupData skill;
    skill.excelData.pre_act1_system_efx = "State_summon_unlimit";
    // The most that may be summoned through this skill, while SystemEffectTargetNumber below is
    // how many one use asks for.
    skill.excelData.pre_act1_system_efx_param1 = 3;
    auto effect = skill.listSystemEffect.emplace_back(New<stCheckSystemEffect>());
    effect->sub_act_prob = 100;
    effect->sub_act_condition_id = SystemEffectConditionType::Pass;
    stSystemEffect& values = *effect->sSystemEffect;
    values.SystemEffectID = "Instant_summon";
    values.SystemEffectTargetNumber = 3;
    values.SystemEffectValue1 = 3001;
    values.SystemEffectValue3 = 5;

    Monsters::CreateSummonMonster(caller, skill);
    EXPECT_EQ(All().GetLiveSummonHeroCount(), 2);
    // Three allowed less two alive leaves one.
    EXPECT_EQ(All().GetPreCreateSummonMonsterCount(skill), 1);
    map.m_lAttackTargetHexs = {free.at(2), free.at(3)};
    Monsters::CreateSummonMonster(caller, skill);
    // The second use has two free fields, but only one summon is left under the limit, so the
    // total stops at 3.
    EXPECT_EQ(All().GetLiveSummonHeroCount(), 3);
    // Slot 22 holds one of the summoned. Its level is the caller's plus SystemEffectValue3, which
    // is 5, and it yields no experience, so summoning cannot raise the reward.
    EXPECT_EQ(All().GetHeroBySlot(false, 22)->m_sInstantHero->GetLevel(),
              caller.m_sInstantHero->GetLevel() + 5);
    EXPECT_EQ(All().GetHeroBySlot(false, 22)->m_nMonsterRewardExp, 0);
    PlayToEnd();
    EXPECT_EQ(result->eResult, _tagGAME_RESULT_TYPE::WIN);
}

TEST_F(StageTeam, ABigMonsterCoversSeveralFieldsAndFallsAsOne) {
    using enum DataHero_HeroBase::eHeroType;
    Edit<DataHero_HeroBase>(3003).heroType = BigHero;
    // Both types are edited before Enter, because the units are built there and become body and
    // part according to them.
    Edit<DataHero_HeroBase>(3004).heroType = BigHeroDummy;
    Enter(STAGE);
    EXPECT_FALSE(All().PartsOf(*All().GetHeroBySlot(false, 2)).empty());
    EXPECT_EQ(All().GetReaminHeroCount(false), 3);
    PlayToEnd();
    // Winning also shows that a part does not outlive its body and keep the battle open.
    EXPECT_EQ(result->eResult, _tagGAME_RESULT_TYPE::WIN);
}

TEST_F(StageTeam, AStagesPowersGoToEachEnemyOrToTheirTeam) {
    Enter(STAGE);
    auto power = [](SystemEffectTargetType target) {
        auto effect = New<stCheckSystemEffect>();
        effect->sSystemEffect->SystemEffectID = "H_atk_up_add";
        effect->sSystemEffect->SystemEffectValue1 = 50;
        effect->sSystemEffect->eSystemEffectTarget = target;
        return effect;
    };
    Edit<DataStage_Empower>(3).listSystemEffect = {power(SystemEffectTargetType::ALL_HERO),
                                                   power(SystemEffectTargetType::CommonAttackerTeam)};
    // Emptied so that the size checked below counts only what the next call adds.
    All().m_lEnemyteamCommonSystemEffect.clear();
    StageEffects::AddStageSystemEffect(2);
    for (const Ref<PlayerBase>& unit : All().m_lPlayers)
        EXPECT_EQ(unit->m_sInstantHero->GetAtk() - unit->m_nInitAtk, unit->m_bPlayerTeam ? 0 : 50);
    ASSERT_EQ(All().m_lEnemyteamCommonSystemEffect.size(), 1u);
    // A power for the team is stored once and needs a unit as its source; the enemy in slot 0
    // stands in for all.
    EXPECT_EQ(All().m_lEnemyteamCommonSystemEffect[0]->sParentPlayer, All().GetHeroBySlot(false, 0));
}

TEST_F(StageTeam, TheArrangementEndsByItselfUnlessThePlayerTouchesIt) {
    PlayFirstAreaAs(AreaModeType::ElementDungeon);
    Enter(STAGE);
    AwaitArrangement();
    EXPECT_TRUE(IsShown("Counter"));
    EXPECT_FALSE(IsShown("NextRoundButton"));
    UITouchEffect::SetBlackScreen(true, true);
    TapAt({500, 300});  // wakes the game, and is meant for nothing else
    EXPECT_TRUE(IsShown("Counter"));
    // Long enough for the countdown to run out. The touch on the black screen did not stop it, so
    // the arrangement closes by itself.
    Seconds(7);
    EXPECT_FALSE(IsShown("BattleStartButton"));
    PlayUntil([] { return Game().m_bGameStart; });
    Leave();

    Ptr<DeckData> deck = Deck(STAGE);
    deck->aSlotHero[1].nSlotHSN = 0;
    Enter(STAGE, deck);
    AwaitArrangement();
    // This touch does count: it stops the countdown, but a choice made during the arrangement is
    // not saved as the player's setting.
    Tap("AutoBattleButton");
    EXPECT_FALSE(UserData::m_bSaveIngameAuto);
    // The same seven seconds that ended the arrangement above. Now the counter is gone, and the
    // start button can still be tapped.
    Seconds(7);
    EXPECT_FALSE(IsShown("Counter"));
    MapArrangement::SwapRespawnPosition(PlaceOf(0), PlaceOf(2));
    // During the arrangement a tap on an enemy only opens its information. The last check makes
    // sure that it did not also become a target.
    HexTap::Tap(All().GetHeroBySlot(false, 0)->m_sCurHex);
    EXPECT_EQ(Text("HeroInfo/Name"), DataHero_HeroBase::Instance()->GetResource(3005)->excelData.name);
    Tap("BattleStartButton");
    // Reads as slot|place, joined by '~': after the swap, slot 0 stands on place 3 and slot 2 on
    // place 1. The empty slot 1 is left out.
    EXPECT_EQ(UserData::sCharacterData->mStageDeckData->GetDataByStageIndex(STAGE)->GetSlotOrderString(),
              "0|3~2|1");
    EXPECT_EQ(All().GetHeroBySlot(false, 0)->m_nTargetPoint, 0) << "marked for nobody";
    PlayUntil([] { return Game().m_bGameStart; });
}

TEST_F(StageTeam, AHeroIsPickedUpAlsoByHisHeadAndByHisMark) {
    PlayFirstAreaAs(AreaModeType::ElementDungeon);
    Enter(STAGE);
    AwaitArrangement();
    Seconds(1);
    const BoardCamera& camera = *InGameCameraControl::GetInstance()->camera;
    // Goes up along the camera's own upward axis and not the world's, so the point lies straight
    // above the hero's feet on the screen, however the camera is tilted.
    auto over = [&](int slot, float height) {
        PlayerBase& hero = *All().GetHeroBySlot(true, slot);
        return camera.ToScreen(hero.GetObject().WorldPosition() +
                               camera.Rotation() * glm::vec3(0, height, 0));
    };
    for (float height : {1.1f, 1.7f}) {
        SCOPED_TRACE(height);
        // Noted before the first tap, because the second one swaps the heroes. The next height
        // starts from the swapped places and therefore reads them again.
        const int places[] = {PlaceOf(0), PlaceOf(1)};
        TapAt(over(0, height));
        EXPECT_EQ(MapManager::GetInstance()->m_nSelectedRespawnNumber, places[0]);
        TapAt(over(1, 1.1f));
        EXPECT_EQ(PlaceOf(0), places[1]);
        EXPECT_EQ(PlaceOf(1), places[0]);
    }
}

/// A finger stays for a tenth of a second, while the marks over the places bounce.
TEST_F(StageTeam, WhoHoldsAHeroSetsHimDownWhereHeTouches) {
    PlayFirstAreaAs(AreaModeType::ElementDungeon);
    auto touch = [&](const Ref<Hex>& hex) {
        // The point is worked out once, before the finger goes down, and used again when it lifts.
        // What moves on the screen meanwhile must not change which field was meant.
        const glm::vec2 at = InGameCameraControl::GetInstance()->camera->ToScreen(hex->WorldPosition());
        Input::Add({.kind = InputEvent::TOUCH_DOWN, .x = at.x, .y = at.y});
        Seconds(0.1f);
        Input::Add({.kind = InputEvent::TOUCH_UP, .x = at.x, .y = at.y});
        Seconds(0.07f);
    };
    int touches = 0;
    for (int map : {101, 105, 107}) {
        Edit<DataStage_Roundgroup>(STAGE, 1).excelData.map_id = map;
        PreLocalStatus::g_SelectStageInfo->nStageIndex = 0;  // or it keeps the map that it has looked up
        // The last argument becomes 0, 4 or 6, so each map is tried with a different choice of
        // heroes.
        Enter(STAGE, Deck(STAGE, 5, map - 101));
        AwaitArrangement();
        Seconds(1);
        // A record of who stood where at the start. It serves as the expectation after each move
        // and as the way back.
        std::vector<std::pair<Ref<PlayerBase>, Ref<Hex>>> places;
        for (auto& unit : PlayerManager::GetAllUnit())
            if (unit->m_bPlayerTeam) places.emplace_back(unit, unit->m_sCurHex);
        for (auto [hero, from] : places)
            for (auto& place : MapArrangement::GetUserRespawnHexList(MapManager::LAST_OPEN_SLOT)) {
                if (place == from) continue;
                touch(from);
                ASSERT_EQ(MapArrangement::GetSelectedRespawnHex(), from)
                    << map << ": " << from->m_nRespownNumber;
                touch(place);
                for (auto [unit, before] : places) {
                    // Three cases: the hero held is on the new place, whoever stood there is on
                    // the hero's old one, and the rest have not moved. If A on 1 is set down on 2,
                    // where B stands, then A has 2, B has 1 and C keeps 3.
                    EXPECT_EQ(unit->m_sCurHex, unit == hero      ? place
                                               : before == place ? from
                                                                 : before)
                        << map << ": from " << from->m_nRespownNumber << " to " << place->m_nRespownNumber;
                    // Puts the unit back after its check, so that each move begins from the same
                    // arrangement.
                    unit->PlaceOn(before);
                }
                // If a selection remained, the first touch of the next move would count as setting
                // down and not as picking up.
                MapArrangement::ClearSelectedRespawnSlot();
                ++touches;
            }
        Leave();
    }
    // Makes sure that the loops did real work. Five heroes with seven places on three maps would
    // give 3 * 5 * 6 = 90 moves, so more places than that have to be open.
    EXPECT_GT(touches, 90);
}

TEST_F(StageTeam, TheArrangementOutlivesAPauseAndALookAround) {
    PlayFirstAreaAs(AreaModeType::ElementDungeon);
    Enter(STAGE);
    auto zoom = [] { return InGameCameraControl::GetInstance()->GetMoveAndZoomCamera().z; };
    // Read before the arrangement begins, because the arrangement changes the zoom. At the end the
    // camera must return to exactly this value.
    const float usual = zoom();
    AwaitArrangement();
    Back();
    Until([] { return SSSceneManager::IsSceneActive("ZiVuriPopup_IngamePause"); });
    // Longer than the countdown lasts. The arrangement is still on afterwards, so the pause has to
    // hold the countdown too.
    Seconds(7);
    Back();
    Until([] { return !SSSceneManager::IsSceneActive("ZiVuriPopup_IngamePause"); });
    EXPECT_EQ(Game().GetGamePlayerStatus(), GamePlayStutas::Arrange);

    Seconds(1);
    EXPECT_NE(zoom(), usual);
    Tap("InfoButton");
    Seconds(1);
    Tap("UnitInfo/ResumeButton");
    Tap("BattleStartButton");
    EXPECT_FALSE(IsShown("InfoButton")) << "it would do nothing";
    PlayUntil([] { return Game().m_bGameStart; });
    EXPECT_EQ(zoom(), usual);
}

}  // namespace
