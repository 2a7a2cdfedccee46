/*
 * Checks the popup in which a team is chosen and a battle begun: its slots, filters and helpers,
 * its price, its refusals and the settings of a series. The tests start at home and open the popup
 * with OpenStartOf. Some first change rows of the tables or the player's data, on the client or on
 * the server. A change on the server becomes visible to the client only after a new login or a
 * refresh.
 */
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/ItemID.h"
#include "data/stage/AreaModeType.h"
#include "data/stage/DataStage_AreaBase.h"
#include "data/stage/DataStage_StageCorrectionBase.h"
#include "data/stage/DataStage_StageMonsterGroupBase.h"
#include "engine/base/Format.h"
#include "engine/sound/Sounds.h"
#include "menus/adventure/start/EnemyLineUp.h"
#include "menus/adventure/start/StartPlan.h"
#include "menus/adventure/start/TeamSlots.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "menus/shared/heroes/HeroItemList.h"
#include "menus/tower/TowerMode.h"
#include "net/NetworkManager.h"
#include "net/requests/stage/StageRequests.h"
#include "sandbox/account/Tickets.h"
#include "sandbox/item/Pay.h"
#include "sandbox/stage/Helpers.h"
#include "sandbox/world/EventCalendar.h"
#include "state/UserData.h"
#include "state/account/AccountStore.h"
#include "state/account/AutoWarSettingData.h"
#include "state/account/TicketData.h"
#include "state/guild/GuildPVPGuildData.h"
#include "state/guild/GuildStore.h"
#include "state/hero/DeckData.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"
#include "state/hero/SaveDeckData.h"
#include "state/social/RequestFriendHeroData.h"
#include "state/social/SocialStore.h"
#include "state/stage/BossRaidData.h"
#include "state/stage/LastBattleData.h"
#include "state/stage/PreLocalStatus.h"
#include "state/stage/SpecialDungeonTicketData.h"
#include "state/stage/StageStore.h"
#include "tests/menus/adventure/AdventureTest.h"
#include "util/item/UseItem.h"
#include "util/stage/Seasons.h"

using PreLocalStatus::g_SelectStageInfo;
using ResManagerMessage::GetMsg;

namespace {

class TeamStart : public AdventureTest {
protected:
    // A stage of area 101, so that PlayFirstAreaAs and the edits of that row apply to it.
    static constexpr int STAGE = 100104;

    void SetUp() override {
        GoHome();
        g_SelectStageInfo->sLeaderSkillWarnning = "1";
    }
    // The row holds the mode twice, as the enum and as a plain number, and both have to agree.
    static void PlayFirstAreaAs(AreaModeType mode) {
        Edit<DataStage_AreaBase>(101).eAreaModeType = mode;
        Edit<DataStage_AreaBase>(101).excelData.mode = static_cast<int>(mode);
    }
    // Looked up anew at each call, since OpenStartOf closes the popup and opens it again, and a
    // kept reference might not outlast that.
    TeamSlots& Team() { return *Get<TeamSlots>(START); }
    int Members() {
        // An empty slot is a null entry in the list, so its size alone would not tell how many
        // have joined.
        return static_cast<int>(
            std::ranges::count_if(Team().Heroes(), [](auto& hero) { return hero != nullptr; }));
    }
    void TapSlot(int slot) { Tap(Format("MyTeam/SlotHeroSmall_{0}", slot)); }
    // A tap on a filled slot takes its hero out, so this expects a full team.
    void EmptyTeam() {
        for (int slot = 0; slot < 4; slot++) TapSlot(slot);
    }
    // The reply has to come first, as only then does the client know which battle was begun.
    bool HasStarted() { return AwaitReply() && UserData::sLastBattleData->StageIndex == STAGE; }
};

TEST_F(TeamStart, HeroesTakeTheFirstFreeSlotAndTheTeamIsKept) {
    OpenStartOf(STAGE);
    ASSERT_EQ(Members(), 4);
    Tap("HeroItem_003");
    EXPECT_EQ(Toast(), "The team is full.");
    // Lets the toast go before the next step.
    Seconds(3);
    // The gap is in the middle, so the next hero has to go there and not to the end.
    TapSlot(2);
    EXPECT_TRUE(IsShown("Third/UIFX_slot_effect"));
    Tap("HeroItem_003");
    int serial = Get<SlotHeroCard>("HeroItem_003")->heroShowData->HSN;
    EXPECT_EQ(Team().Heroes()[2]->HSN, serial);

    Back();
    // Another stage opens with the same team, so the team does not belong to one stage.
    OpenStartOf(100201);
    EXPECT_EQ(Team().Heroes()[2]->HSN, serial);

    TapSlot(2);
    SSSceneManager::CheckAddScreen(START);  // as a way to another battle does
    Seconds(1);
    // The slot that was emptied stays empty this way too, though the popup was not left with Back.
    EXPECT_EQ(Members(), 3);
}

TEST_F(TeamStart, AFilterForAnElementsFloorStaysThere) {
    // A floor of the water tower, whose filter is to be separate from that of the story.
    int floor = TowerFloor({TowerMode::WATER}, 0).stage;
    auto shown = [this] { return Get<HeroItemList>("Heroes")->listHeroShow.size(); };
    auto filterBy = [this](const char* chip) {
        Tap("Filter/MoreButton");
        Tap(chip);
        // Closes the choice of filters again; the filter itself stays.
        Back();
    };
    OpenStartOf(STAGE);
    filterBy("BtnClass_1");
    size_t ofStory = shown();
    OpenStartOf(floor, 1);
    filterBy("BtnClass_2");
    // The two classes have to differ in number here, or the last comparison could not tell which
    // filter is in force.
    EXPECT_NE(shown(), ofStory);
    OpenStartOf(STAGE);
    EXPECT_EQ(shown(), ofStory);
    EXPECT_TRUE(IsShown("Filter/MoreButton/SelectImage"));
}

TEST_F(TeamStart, OneHelperJoinsForOneBattleADay) {
    OpenStartOf(STAGE);
    // Empties the slots first, so that the count below is that of helpers alone.
    EmptyTeam();
    Tap("Helper_000/Hero");
    // The second helper takes the place of the first, and does not join as another.
    Tap("Helper_001/Hero");
    ASSERT_EQ(Members(), 1);
    int lender = Get<SlotHeroCard>("Helper_001")->heroShowData->CSN;
    EXPECT_EQ(Team().Heroes()[0]->CSN, lender);

    // Kept with the helper in it, because the popup has forgotten the helper when it opens again.
    Ptr<DeckData> deck = Team().Deck();
    Back();
    OpenStartOf(STAGE);
    EXPECT_EQ(Members(), 0);

    // Marks the helper as used on the server only; the client learns of it from the refresh below.
    OnServer([&](Account& player) { UseHelper(player, lender); });
    Seconds(1);
    Tap("RefreshButton");
    AwaitReply();
    EXPECT_EQ(UserData::lRequestFriendHeroDatas->GetData(lender)->nUse, 1);
    // Sent without the popup, to show that the server itself refuses a helper who was used today.
    NetworkManager::SendPacket_StartExploreStage(STAGE, 0, *deck);
    EXPECT_FALSE(HasStarted());
}

TEST_F(TeamStart, AnEmptyTeamStaysAndAnEmptySlotIsAskedAboutUntilAYes) {
    OpenStartOf(STAGE);
    EmptyTeam();
    Tap("StartButton");
    EXPECT_TRUE(IsTold(20204));
    TapWhenReady("OkButton");
    // One hero is enough to start, but three slots are still empty, so a question comes in place
    // of the refusal.
    TapWhenReady("HeroItem_001");
    Tap("StartButton");
    EXPECT_TRUE(IsTold(20944));
    TapWhenReady("NoButton");
    int energy = UserData::sTicketData->AP;
    g_SelectStageInfo->sLeaderSkillWarnning.clear();
    // A no is not remembered: the same question comes again.
    TapWhenReady("StartButton");
    EXPECT_TRUE(IsTold(20944));
    // Stop tells whether the sound was playing, so false means that the start has not been heard
    // yet.
    EXPECT_FALSE(Sounds::Stop("FE_start")) << "it only asks";
    TapWhenReady("YesButton");
    EXPECT_TRUE(HasStarted());
    // The price of 4 is taken once, after the yes and not for the attempts before.
    EXPECT_EQ(UserData::sTicketData->AP, energy - 4);
}

TEST_F(TeamStart, ASeriesThatWasTooDearIsForgottenWhenItsSettingsClose) {
    // Pays away all but 10, too little for the series that is offered.
    OnServer([](Account& player) { Pay(player, _tagITEMID::AP, Tickets(player).AP - 10); });
    LogInAgain();
    OpenStartOf(100101);
    Tap("RepeatWarButton");
    TapWhenReady("ZiVuriPopup_AutoWarSetting/StartButton");
    Until([&] { return IsOpen("ZiVuriPopup_ItemBuyAp"); });
    Seconds(1);
    EXPECT_GT(NetworkManager::autoWarCnt, 10);
    // The first Back leaves the purchase, the second the settings, and it is with these that the
    // series is forgotten.
    for (int popup = 0; popup < 2; ++popup) Back(), Seconds(1);
    EXPECT_EQ(NetworkManager::autoWarCnt, 0) << "a later purchase would offer more";
}

TEST_F(TeamStart, AnEventLowersThePriceAndTooLittleEnergyIsOffered) {
    OnServer([](Account& player) {
        // Read as a percentage, 33 off the usual 4 leaves 2.68, which is shown as 2.
        StartEvent(player, _tagGMEVENT_TYPE::AP_PRICE).nValue1 = 33;
        // Leaves 1, which is less than even the lowered price.
        Pay(player, _tagITEMID::AP, Tickets(player).AP - 1);
    });
    LogInAgain();
    OpenStartOf(STAGE);
    EXPECT_EQ(Text("Cost/EventCost"), "2");
    Tap("StartButton");
    AwaitReply();
    EXPECT_TRUE(IsOpen("ZiVuriPopup_ItemBuyAp"));

    // The event does not touch this stage, so only its ordinary price is shown.
    OpenStartOf(600100);
    EXPECT_FALSE(IsShown("Cost/EventCost"));
    EXPECT_EQ(Text("Cost/Amount"), "1");
}

TEST_F(TeamStart, EachModeSaysWhyItCannotBeEntered) {
    using enum AreaModeType;
    // Two entries are allowed, and the record below says that two were used. The group 101 set
    // next is the key under which that record is looked up.
    Edit<DataStage_AreaBase>(101).excelData.rift_enter_count = 2;
    Edit<DataStage_AreaBase>(101).excelData.area_group = 101;
    // In a guild dungeon this field is compared with the weekday. One day on, modulo 7, is never
    // today: 6 becomes 0.
    Edit<DataStage_AreaBase>(101).excelData.prev_stage = (GuildDungeonWeekday() + 1) % 7;
    UserData::dSpecialDungeonTicketDatas->GetData(101)->nEnterCount = 2;
    UserData::sTicketData->nArenaTicket = 0;
    UserData::sMyGuildPVPGuildData = New<GuildPVPGuildData>();
    // Each mode with the number of the message it has to answer with.
    const std::pair<AreaModeType, int> CASES[] = {
        {RiftDungeon, 20500},     {SpecialDungeon, 21107},    {ElementDungeon, 21107}, {GuildDungeon, 20500},
        {BossRaidDungeon, 93644}, {Guild_PVP_Dungeon, 22202}, {PVPDungeon, 20811}};
    for (auto [mode, message] : CASES) {
        PlayFirstAreaAs(mode);
        OpenStartOf(STAGE);
        // The arena is passed over while either check holds, so its message is looked for only
        // when neither does.
        if (mode == PVPDungeon &&
            (UtilFunction::checkArenaCalculate() || UtilFunction::checkArenaRewardCalulate() > 0))
            continue;
        Tap("StartButton");
        EXPECT_TRUE(IsTold(message)) << static_cast<int>(mode);
    }
}

TEST_F(TeamStart, PracticeLetsThoseInWhoHaveHadTheirTurn) {
    PlayFirstAreaAs(AreaModeType::BossRaidDungeon);
    OpenStartOf(STAGE);
    auto use = New<BossRaidDeckUseData>();
    // The first hero in the list counts as having fought already, so only practice may let that
    // hero in.
    use->nHeroID = Get<SlotHeroCard>("HeroItem_001")->heroShowData->HeroID;
    use->UseCount = 1;
    UserData::dBossRaidDeckUseDatas->SetData(use);
    // The first tap on the button turns practice on: the used hero may join and the price is 0.
    // The second turns it off, which sends the hero out again and brings back the price of 1.
    for (int members : {1, 0}) {
        Tap("PracticeButton");
        Seconds(3);
        if (members > 0) Tap("HeroItem_001");
        EXPECT_EQ(Members(), members);
        EXPECT_EQ(Text("Cost/Amount"), members > 0 ? "0" : "1");
    }

    PlayFirstAreaAs(AreaModeType::Explore);
    OpenStartOf(STAGE);
    EXPECT_FALSE(IsShown("PracticeButton"));
    EXPECT_TRUE(IsShown("Enemies/SlotHeroSmall_2"));
    EXPECT_TRUE(IsShown("HelpButton"));
}

TEST_F(TeamStart, LeadersCountByTheirPlaceAndHaveTheNumbersOfTheBoss) {
    auto& group = Edit<DataStage_StageMonsterGroupBase>(1002062);
    // Compared before the row is changed: the one in front has the boss's numbers from the stage's
    // correction row.
    EXPECT_EQ(EnemyLineUp::Of(StartPlan(100206, 0)).front()->sHeroUnitData->nCorrectionHP,
              RowOf<DataStage_StageCorrectionBase>(100206)->excelData.boss_hp);
    // Takes the monster out of the first place, so two are left, and they stand in the second and
    // third.
    group.listStageMonsterInfo[0].nIndex = 0;
    // With 1, only the empty first place is a leader's, so nobody leads. With 2, the second place
    // counts too, and whoever stands there is first in the list: nLeader is 0, then 1.
    for (int leaders : {1, 2}) {
        group.excelData.mon_leader = leaders;
        auto enemies = EnemyLineUp::Of(StartPlan(100206, 0));
        ASSERT_EQ(enemies.size(), 2u);
        EXPECT_EQ(enemies[0]->sHeroUnitData->nLeader, leaders - 1);
        // The third place is never a leader's here, so it keeps the plain 100.
        EXPECT_EQ(enemies[1]->sHeroUnitData->nCorrectionHP, 100);
    }
}

TEST_F(TeamStart, ARunningSeriesIsShortenedNoFurtherThanItHasCome) {
    // This stage allows no series and says so in a toast.
    OpenStartOf(120507);
    Tap("RepeatWarButton");
    EXPECT_EQ(Toast(), GetMsg(21292));

    OpenStartOf(STAGE);
    AutoWarSettingData& series = *g_SelectStageInfo->sRepeatWarSettingData;
    // Of 12 battles 7 remain, so 5 have been fought, and the series cannot become shorter than
    // that.
    series.nSaveAutoCount = 12;
    g_SelectStageInfo->UpdateRepeatWarStatus(_tagREPEATWAR_STATUS_TYPE::AUTO);
    series.nRemainRepeatWarCount = 7;
    PopUp("ZiVuriPopup_AutoWarSetting", List{STAGE, 0});
    // 12 less 10 would be 2, but the count stops at 5.
    Tap("TenLessButton");
    EXPECT_EQ(Text("Stepper/Box/Count"), "5");
    Tap("Stepper/PlusButton");
    // The count was changed, so closing has to ask first.
    Back();
    EXPECT_TRUE(IsTold(21326));
    TapWhenReady("YesButton");
    Seconds(1);
    EXPECT_FALSE(IsOpen("ZiVuriPopup_AutoWarSetting"));
    // The plus made it 6, and with 5 of them fought 1 remains.
    EXPECT_EQ(std::pair(series.nSaveAutoCount, series.nRemainRepeatWarCount), std::pair(6, 1));
}

TEST_F(TeamStart, ASeriesThatTakesEveryEntryKeepsItsLength) {
    PlayFirstAreaAs(AreaModeType::SpecialDungeon);
    // Three entries a day, of which one is used below. The series of 3 has 2 left, just as many as
    // there are entries. If the battle already fought were not added to those, the count would
    // drop to 2.
    Edit<DataStage_AreaBase>(101).excelData.rift_enter_count = 3;
    OpenStartOf(STAGE);
    AutoWarSettingData& series = *g_SelectStageInfo->sRepeatWarSettingData;
    series.nSaveAutoCount = 3;
    g_SelectStageInfo->UpdateRepeatWarStatus(_tagREPEATWAR_STATUS_TYPE::AUTO);
    series.nRemainRepeatWarCount = 2;
    // The tickets are kept by the area's group and not by its index.
    int group = RowOf<DataStage_AreaBase>(101)->excelData.area_group;
    UserData::dSpecialDungeonTicketDatas->GetData(group)->nEnterCount = 1;
    PopUp("ZiVuriPopup_AutoWarSetting", List{STAGE, 0});
    EXPECT_EQ(Text("Stepper/Box/Count"), "3");
    Back();
    // Nothing was changed, so closing asks nothing.
    EXPECT_FALSE(IsTold(21326));
}

TEST_F(TeamStart, ASavedTeamShowsWhoIsMadeStronger) {
    auto preset = New<SaveDeckData>();
    preset->nKey = 1;
    // Takes a hero of fewer than five stars, as one who can still be made stronger; if there are
    // several, the last one found stays.
    for (auto& [serial, hero] : UserData::dHeroDatas->Datas)
        if (hero->heroBaseData->excelData.stargrade < 5) preset->aSaveSlotHSN[0] = serial;
    // Stored under 1, the same as its nKey.
    UserData::dSaveDeckDatas->Datas[1] = preset;
    for (auto mode : {AreaModeType::ElementDungeon, AreaModeType::TowerDungeon}) {
        PlayFirstAreaAs(mode);
        OpenStartOf(STAGE);
        Tap("PresetsTab");
        Seconds(0.5f);
        // Only the element dungeon marks the hero; the tower does not, though the preset is the
        // same.
        EXPECT_EQ(IsShown("Presets/SlotHeroSmall_0/SlotCustom_PowerUp"),
                  mode == AreaModeType::ElementDungeon);
    }
}

}  // namespace
