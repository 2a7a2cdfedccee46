/*
 * Checks which figure a hero is drawn with, and how that figure is put into a place on the screen.
 * The choice depends on the hero, the costume, its owner and, for a lent costume, the time.
 * Placing a figure replaces the earlier one, and the still picture has to agree with the moving
 * one.
 */
#include "util/HeroSpine.h"

#include "data/hero/DataHero_Costume.h"
#include "data/hero/DataHero_HeroBase.h"
#include "engine/motion/Portrait.h"
#include "engine/screen/Image.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/hero/HeroCostumeData.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"
#include "tests/Client.h"
#include "tests/data/TablesTest.h"

namespace {

TEST_F(TablesTest, AHeroIsSeenInACostumeForAsLongAsItIsHis) {
    Table<DataHero_HeroBase>(R"([{"id": 5, "type": 1, "heroSpine": "Plain"}])");
    Table<DataHero_Costume>(R"([{"id": 7, "heroSpine": "Silk"}, {"id": 9},
                                {"id": 8, "heroSpine": "Lent", "costume_period_limit": 1}])");
    UserData::sCharacterData->CSN = 42;
    // The clock stands at 1000, so a loan until 1001 still runs and one until 999 is over.
    Clock::SetTestDate(1000);
    // Builds the player's list for hero 5 anew, so that nothing of the case before is left in it.
    auto lend = [](int until) {
        auto costume = New<HeroCostumeData>();
        costume->ExpireTime = until;
        UserData::dMyHeroCostumeListDatas->Datas[5] = New<HeroCostumeDatas>();
        UserData::dMyHeroCostumeListDatas->Datas[5]->Datas[8] = costume;
    };
    struct Case {
        int hero, costume, owner, lentUntil;
        const char* spine;
    };
    // Without a costume, with the unknown costume 1 and with costume 9, which has no figure, the
    // hero's own figure is used. Costume 8 has a time limit, which is checked against the player's
    // own list: owner 43 is someone else, so the same expired loan does not matter there. Hero 6
    // is not in the table and gives an empty name.
    const Case cases[] = {
        {5, 0, 42, 0, "Plain"},   {5, 1, 42, 0, "Plain"},   {5, 7, 42, 0, "Silk"},   {5, 9, 42, 0, "Plain"},
        {5, 8, 42, 1001, "Lent"}, {5, 8, 42, 999, "Plain"}, {5, 8, 43, 999, "Lent"}, {6, 7, 42, 0, ""},
    };
    for (const Case& c : cases) {
        lend(c.lentUntil);
        HeroData hero;
        hero.HeroID = c.hero;
        hero.HeroCostume = c.costume;
        hero.UserCSN = c.owner;
        EXPECT_EQ(hero.GetHeroSpine(), c.spine) << c.costume << " until " << c.lentUntil;
    }
}

TEST_F(Client, AHeroTakesThePlaceOfTheLast) {
    Ref<Object> place = Object::Make("Place");
    // The place has a picture of its own, which must be switched off or it would be seen along
    // with the hero.
    place->Add<Image>()->SetColor({1, 0, 0, 1});
    UtilFunction::FindHeroSpine(place, 1101);
    UtilFunction::FindHeroSpine(place, 1102);
    ASSERT_EQ(place->ChildCount(), 1);
    EXPECT_TRUE(place->Child(0)->FindIn<Portrait>());
    EXPECT_FALSE(place->Get<Image>()->IsEnabled());
    // No hero empties the place instead of leaving the last one in it.
    UtilFunction::FindHeroSpine(place, Ptr<HeroData>());
    EXPECT_EQ(place->ChildCount(), 0);
}

TEST_F(Client, TheStillPictureIsInCostumeToo) {
    auto hero = New<HeroData>();
    hero->HeroID = 1201;
    // Must be taken before the costume is set, as the same hero object is changed afterwards.
    Ptr<Sprite> plain = UtilFunction::PictureOf(hero);
    hero->HeroCostume = 722005;
    Ref<Object> place = Object::Make("Place");
    UtilFunction::FindHeroSpine(place, hero);
    EXPECT_EQ(UtilFunction::PictureOf(hero), place->FindIn<Portrait>()->GetSprite());
    EXPECT_NE(UtilFunction::PictureOf(hero), plain);
}

}  // namespace
