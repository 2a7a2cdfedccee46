/*
 * Checks what a hero carries and what its arrival sets off: quest counts, the book of heroes, shop
 * offers and costumes, then what it can still grow into and which deck it fights in. Most tests
 * put heroes, items and tables into the player's belongings through the fixture and then ask the
 * hero or the collection. Several follow one hero through successive states, so their steps can't
 * be reordered.
 */
#include "state/account/IndicatorData.h"
#include "state/account/LobbyStore.h"
#include "state/account/PopupData.h"
#include "state/guild/GuildPVPUserData.h"
#include "state/guild/GuildStore.h"
#include "state/hero/HeroBookData.h"
#include "state/hero/HeroCostumeData.h"
#include "state/hero/HeroStatsData.h"
#include "state/quest/QuestData.h"
#include "state/quest/QuestStore.h"
#include "state/shop/ShopData.h"
#include "state/shop/ShopStore.h"
#include "tests/state/BelongingsTest.h"

namespace {

using enum _tagQUESTCATEGORY;

TEST_F(BelongingsTest, AHeroTravelsWithItsRunes) {
    Bytes runes = Fields(5);
    // Each turn appends a slot and its rune behind the count of 5, the way a map travels.
    for (int slot = 1; slot <= 5; ++slot) runes = Fields(runes, slot, Rune(slot, slot));
    auto hero = Decoded<HeroData>(Fields(ME, 7, KNIGHT, 5, 900, 30, 1, 1, 0, 77, 2, 100, 0, 0, 0, runes, 1,
                                         104, 104, 0, 11, 12, "Swift"));
    EXPECT_EQ(std::tuple(hero->HeroCostume, hero->RequestMissionStatus, hero->SkillID[0]),
              std::tuple(77, 2, 100));
    EXPECT_EQ(hero->listRuneSet.size(), 2u);
    EXPECT_TRUE(hero->dLatentAbilityDatas->GetData(104));
    // A clone shares the rune collection with its hero, so a change made through one is seen in
    // both. HeroShowData below has runes of its own: raising one to 9 leaves the hero's at 0.
    EXPECT_EQ(hero->Clone()->dRuneDatas, hero->dRuneDatas);

    auto shown = New<HeroShowData>(hero);
    shown->dRuneDatas->GetData(1)->RuneLevel = 9;
    EXPECT_EQ(hero->dRuneDatas->GetData(1)->RuneLevel, 0);
    EXPECT_EQ(shown->listRuneSet.size(), 2u);
    EXPECT_EQ(shown->heroSkillLevelBase->excelData.id, LAST_SKILL);
}

TEST_F(BelongingsTest, ACardOfAMonsterHasTheStarsOfItsLevel) {
    // The grade passed in is 1; the three stars come from level 35.
    auto shown = New<HeroShowData>(Hero(0, 10001, 1, 35));
    EXPECT_EQ(shown->StarGrade, 3);
    shown->isRedDot = shown->isRareFX = true;
    // A card made from another takes over the rare effect but not the red dot.
    auto again = New<HeroShowData>(shown);
    EXPECT_TRUE(again->isRareFX);
    EXPECT_FALSE(again->isRedDot);
    EXPECT_EQ(New<HeroShowData>(Hero(0, EXP_FAIRY))->nSkillFairy, 3);
}

TEST_F(BelongingsTest, ACommentHasItsKindInOneByte) {
    auto comment =
        Decoded<HeroStatsMessageData>(Fields(1, 2, 3, "Ann", 4, 10, 6, "Good", 7, 0, 1, uint8_t{2}));
    EXPECT_EQ(comment->eMessageType, _tagHeroStatsMessageType::ADMIN_CHOICE);
    EXPECT_EQ(comment->nHeroID, 0);
}

TEST_F(BelongingsTest, OnlyAHeroThatIsNewCountsForQuests) {
    AskFor({{HERO_GET_TOTAL},
            {HERO_GET_HEROID, KNIGHT},
            {HERO_GET_ELEMENT_STARGRADE4, 2},
            {HERO_GET_ELEMENT_STARGRADE5, 2}});
    // A hero without a serial number is not counted as gained.
    UserData::dHeroDatas->SetData(Hero(0), true);
    EXPECT_EQ(UserData::sIndicatorData->addHeroCount, 0);
    UserData::dHeroDatas->SetData(Hero(1, KNIGHT, 4, 10), true);
    // The same serial again is growth and not a gain, so the quests stay as they are. The unknown
    // kind after it adds only to the total, which gives 2, 1, 1, 0.
    auto grown = Hero(1, KNIGHT, 3, 11);
    grown->SkillID = {103, 202, 0, 0};
    UserData::dHeroDatas->SetData(grown, true);
    UserData::dHeroDatas->SetData(Hero(2, 999), true);  // of a kind that the table lacks

    EXPECT_EQ(Counts(), (std::vector{2, 1, 1, 0}));
    EXPECT_TRUE(grown->isLevelUp);
    EXPECT_EQ(grown->nPrevLevel, 10);
    // The book keeps the best of each value separately: grade 4 from the first state of the hero,
    // level 11 from the second.
    auto best = UserData::dHeroBookDatas->GetData(KNIGHT);
    EXPECT_EQ(std::tuple(best->HighGrade, best->HighLevel, best->SkillUpCount), std::tuple(4, 11, 5));
}

TEST_F(BelongingsTest, FiveStarsBringOneOfferAtATime) {
    Table(
        "DataItem_shop",
        R"([{"ID": 36, "periodlimit_piece": 1, "exposelimit_time": 2}, {"ID": 41, "exposelimit_time": 1}])");
    auto& notices = NetworkManager::m_lAfterLoginPopupDatas->Datas;
    UserData::dHeroDatas->SetData(Hero(1), true);
    // The offer opened by the first hero still runs, so the second brings no further notice,
    // though it is recorded in dAwakenHeroList. The expiry lies as many days ahead as
    // exposelimit_time says.
    UserData::dHeroDatas->SetData(Hero(2), true);
    ASSERT_EQ(notices.size(), 1u);
    EXPECT_EQ(notices[0]->parms.As<List>()[0].As<int>(), 41);
    EXPECT_EQ(UserData::dShopBuyDatas->GetData(36)->nExpireTime, MONDAY + 2 * DAY);
    EXPECT_EQ(UserData::sCharacterData->dAwakenHeroList->GetData(2)->nValueNum, KNIGHT);

    // Offer 36 allows one purchase. Marking it as bought lets the third hero open 41, and the
    // fourth again finds an offer running.
    UserData::dShopBuyDatas->GetData(36)->nBuyAmount = 1;
    UserData::dHeroDatas->SetData(Hero(3), true);
    UserData::dHeroDatas->SetData(Hero(4), true);
    EXPECT_EQ(notices.size(), 2u);
    EXPECT_EQ(UserData::dShopBuyDatas->GetData(41)->nExpireTime, MONDAY + DAY);
}

TEST_F(BelongingsTest, ALentCostumeComesOffWhenItsTimeIsOver) {
    Table("DataHero_Costume", R"([{"id": 900001, "basehero": 1, "costume_period_limit": 1}])");
    UserData::dInventoryDatas->AddData(Stack(SILK_ROBE, 1), true);
    Own(Hero(1))->HeroCostume = Own(Hero(2))->HeroCostume = 900001;
    // Hero 2 now belongs to another player. The costume that ran out is taken off the player's own
    // heroes only.
    DataAt(UserData::dHeroDatas->Datas, 2)->UserCSN = ME + 1;
    SetNow(MONDAY + 2 * HOUR - 1);
    EXPECT_EQ(UserData::dHeroDatas->GetData(1)->HeroCostume, 900001);
    EXPECT_EQ(UserData::dMyHeroCostumeListDatas->GetData(KNIGHT)->Datas.Count(), 1);
    // At this second the time is already over. No call is made to end the loan: reading the hero
    // and the costume list is enough to see it gone.
    SetNow(MONDAY + 2 * HOUR);
    EXPECT_EQ(UserData::dHeroDatas->GetData(1)->HeroCostume, 0);
    EXPECT_EQ(UserData::dHeroDatas->GetData(2)->HeroCostume, 900001);
    EXPECT_EQ(UserData::dMyHeroCostumeListDatas->GetData(KNIGHT)->Datas.Count(), 0);
}

TEST_F(BelongingsTest, ACostumeThatComesTwiceKeepsItsLevel) {
    Table("DataHero_Costume", R"([{"id": 900001, "basehero": 1}])");
    // The costume is already owned at level 7 when the robe brings it once more.
    UserData::dMyHeroCostumeListDatas->SetData(Decoded<HeroCostumeData>(Fields(900001, KNIGHT, 7, 0)));
    UserData::dInventoryDatas->AddData(Stack(SILK_ROBE, 1), true);
    EXPECT_EQ(UserData::dMyHeroCostumeListDatas->GetDatabyCostumeID(KNIGHT, 900001)->CostumeLevel, 7);
}

TEST_F(BelongingsTest, PromotionTakesAsManyFreeHeroesAsStars) {
    auto hero = Own(Hero(1, KNIGHT, 2, 20));
    // Two stars ask for two heroes of two stars that can be spared. Only this one qualifies: the
    // next is locked, 4 is the defender, 5 is a fairy and 6 has three stars. Hero 7 makes up the
    // number. Level 20 is needed as well, so 19 fails with the same heroes at hand.
    Own(Hero(2, SQUIRE, 2));
    Own(Hero(3, SQUIRE, 2))->Lock = 1;
    UserData::sCharacterData->DefenderHero = Own(Hero(4, SQUIRE, 2))->HSN;
    Own(Hero(5, EXP_FAIRY, 2));
    Own(Hero(6, SQUIRE, 3));
    EXPECT_FALSE(hero->GetPossibleGradeUp());
    Own(Hero(7, SQUIRE, 2));
    EXPECT_TRUE(hero->GetPossibleGradeUp());
    hero->Level = 19;
    EXPECT_FALSE(hero->GetPossibleGradeUp());
}

TEST_F(BelongingsTest, AHeroKnowsHowItCanGrow) {
    Table("DataMain_Awaken", R"([{"awakenid": 1, "material_1": 100, "material_1_count": 5}])");
    Table("DataItem_Item_Upgrade_Cost", R"([{"item_level": 15, "powerup_cost_5star": 500}])");
    auto hero = Own(Hero(1));
    auto can = [&] {
        return std::vector<int>{hero->GetPossibleSkillUp(), hero->GetPassibleAwaken(),
                                hero->GetPassibleEquipRune(), hero->GetPassibleRuneUpgrade(),
                                hero->GetPassibleExpUpgrade()};
    };
    // Every way is just short: four shards of five, 499 silver of the 500 for rune level 15, a
    // spare rune only for the slot already taken, no second hero of the kind and no fairy.
    hero->dRuneDatas->SetData(Rune(8, 1, 14));
    Give(SHARD, 4);
    Give(SILVER, 499);
    UserData::dInventoryDatas->SetData(Stack(Rune(9, 1)));
    EXPECT_EQ(can(), std::vector(5, 0));

    // Now each lack is made good: a second hero for the skill, the fifth shard, the silver, a rune
    // for slot 2 and a fairy, which serves even when locked.
    Own(Hero(2));
    Give(SHARD, 5);
    Give(SILVER, 500);
    UserData::dInventoryDatas->SetData(Stack(Rune(12, 2)));
    Own(Hero(3, EXP_FAIRY))->Lock = 1;
    EXPECT_EQ(can(), std::vector(5, 1));

    // The means are still there, but the hero has reached its limits: last skill, awakened, both
    // slots filled with runes of level 15, and level 50.
    hero->SkillID[0] = LAST_SKILL;
    hero->Awaken = 1;
    hero->dRuneDatas->SetData(Rune(8, 1, 15));
    hero->dRuneDatas->SetData(Rune(11, 2, 15));
    hero->Level = 50;
    EXPECT_EQ(can(), std::vector(5, 0));
    EXPECT_TRUE(hero->GetPossibleHeroMix(5));
    EXPECT_FALSE(Hero(9, KNIGHT, 6, 49)->GetPossibleHeroMix(5));
    EXPECT_EQ(Hero(9, KNIGHT, 7)->GetMaxExp(), 0);
}

TEST_F(BelongingsTest, ALatentQuestCountsFromWhereItBegan) {
    AskFor({{PVP_WIN_TOTAL}});
    Table("DataHero_LatentAbility",
          R"([{"hero_id": 1, "latent_ability_group_id": 1, "latent_ability_group_index": 105,
        "open_condition_quest_id": 1, "open_condition_quest_value": 10}])");
    auto hero = Hero(1, KNIGHT, 6);
    EXPECT_FALSE(hero->GetHeroLatentQuest());
    hero->Awaken = 1;
    EXPECT_TRUE(hero->GetHeroLatentQuest());

    // With 102 to 104 learned, ability 105 is next. Its quest asks for 10 wins beyond the 5 stored
    // as the starting point, so 14 in all are too few and 15 suffice.
    for (int ability : {102, 103, 104})
        hero->dLatentAbilityDatas->SetData(Decoded<HeroLatentAbilityData>(Fields(ability)));
    hero->nLatentAbilityQuestOffSetValue1 = 5;
    for (int wins : {14, 15}) {
        UserData::dOnceQuestValueDatas->SetData("701|0|0|0|0", wins);
        EXPECT_EQ(hero->GetHeroLatentQuest(), wins == 15);
    }
}

TEST_F(BelongingsTest, DecksKeepTheirOrderAsText) {
    // Pairs of slot and order, joined by ~. An empty text gives the default order. A pair that
    // isn't two numbers is dropped, while a space or a plus sign before a number is accepted. A
    // repeated slot keeps its first place but takes the last value, so 1 ends up with -3.
    const std::pair<const char*, const char*> cases[] = {
        {"", "0|1~1|2~2|3~3|4~4|5~5|6"}, {"0|3~1|x~2|1", "0|3~2|1"},   {"abc", ""},
        {"0|1|2~ 4|+2", "4|2"},          {"1|1~0|2~1|-3", "1|-3~0|2"},
    };
    for (auto [given, kept] : cases) {
        DeckData deck;
        deck.SetSlotOrders(std::string_view(given));
        EXPECT_EQ(deck.GetSlotOrderString(), kept);
    }
    // Six pairs of hero and friend follow the key. Hero 12 stands in slot 1, whose order is 1.
    // Empty slots hold 0 as well, yet asking for hero 0 gives -1.
    auto deck = Decoded<DeckData>(Fields(7, 11, 0, 12, 99, 0, 0, 0, 0, 0, 0, 0, 0, "0|2~1|1"));
    EXPECT_EQ(deck->aSlotHero[1].nFriendCSN, 99);
    EXPECT_EQ(deck->GetSlotOrder(12), 1);
    EXPECT_EQ(deck->GetSlotOrder(0), -1);
}

TEST_F(BelongingsTest, EachStageFindsItsDeck) {
    Table("DataStage_AreaBase", R"([{"area_index": 101, "mode": 1}, {"area_index": 20001, "mode": 2},
        {"area_index": 600, "mode": 10}, {"area_index": 700, "mode": 7}])");
    Table("DataStage_StageBase",
          R"([{"Index": 1, "area": 101, "deck_slotcount": 4}, {"Index": 2, "area": 20001},
        {"Index": 3, "area": 600}, {"Index": 4, "area": 700, "deck_slotcount": 4}])");
    DeckDatas decks;
    for (auto& slot : decks.GetData(1)->aSlotHero) slot.nSlotHSN = 5;
    UserData::sMyGuildPVPUserData->mGuildPVPDeckData->GetData(70002)->aSlotHeroHSN = {6, 7, 8, 9};
    // LookAt comes first because it must change nothing. Stage 1 has four slots, so the fifth
    // reads as empty in what is returned, while the stored deck keeps its 5 and no deck is added.
    // Stage 5 has no row and gets key 0.
    for (auto [stage, key] : {std::pair{1, 1}, {2, 20001}, {3, 60000}, {4, 70002}, {5, 0}})
        EXPECT_EQ(decks.LookAt(stage)->nKey, key);
    EXPECT_EQ(decks.LookAt(1)->aSlotHero[4].nSlotHSN, 0);
    EXPECT_EQ(decks.GetData(1)->aSlotHero[4].nSlotHSN, 5) << "a look has changed it";
    EXPECT_EQ(decks.Datas.Count(), 1);
    // The same keys, but this call does alter the stored decks: the fifth slot of deck 1 is now
    // really emptied. Stage 4 takes its heroes from the guild war deck, hence the 9. Of the five
    // keys only three end up in Datas.
    for (auto [stage, key] : {std::pair{1, 1}, {2, 20001}, {3, 60000}, {4, 70002}, {5, 0}})
        EXPECT_EQ(decks.GetDataByStageIndex(stage)->nKey, key);
    EXPECT_EQ(decks.GetData(1)->aSlotHero[3].nSlotHSN, 5);
    EXPECT_EQ(decks.GetData(1)->aSlotHero[4].nSlotHSN, 0);
    EXPECT_EQ(decks.GetDataByStageIndex(4)->aSlotHero[3].nSlotHSN, 9);
    EXPECT_EQ(decks.Datas.Count(), 3);
}

}  // namespace
