#include "engine/screen/Label.h"
#include "engine/screen/controls/Slider.h"
#include "framework/UtilEventManager.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "menus/shared/cells/SlotSkillCard.h"
#include "state/guild/GuildPVPUserData.h"
#include "state/hero/CurrentHero.h"
#include "state/hero/HeroStore.h"
#include "state/item/ItemStore.h"
#include "tests/ui/UiTest.h"
#include "ui/tooltips/bl_ToolTipItem.h"

namespace {

class CardsTest : public UiTest {
protected:
    CardsTest() { Screen("KitPage"); }

    static Ptr<HeroData> OwnHero(int level) {
        auto hero = New<HeroData>();
        hero->HSN = 7;
        hero->HeroID = 1101;
        hero->StarGrade = 6;
        hero->Level = level;
        hero->FindBaseData();
        UserData::dHeroDatas->Datas[7] = hero;
        return hero;
    }
};

TEST_F(CardsTest, AHerosCardAndTheCurrentHeroFollowTheHero) {
    Get<SlotHeroCard>("Hero_001")->SetHero(OwnHero(1));
    Frames();
    EXPECT_EQ(Text("Hero_001/Level"), "Lv.1");
    int highest = OwnHero(1)->GetMaxLevel();
    OwnHero(highest);
    UtilEventManager::hitCheckHero(7);
    Frames();
    EXPECT_EQ(Text("Hero_001/Level"), "Max" + std::to_string(highest));
    EXPECT_EQ(CurrentHero::selectHero()->Level, highest);
}

TEST_F(CardsTest, AHeroWhoCannotBeChosenTakesNoTap) {
    Ref<SlotHeroCard> card = Get<SlotHeroCard>("Hero_001");
    int taps = 0;
    bool isDisabled = true;
    card->slotClickHandler = [&](auto&) { ++taps; };
    card->checkDisableHandler = [&](auto&) { return isDisabled; };
    card->SetHero(OwnHero(1));
    Tap("Hero_001");
    EXPECT_EQ(taps, 0);

    isDisabled = false;
    card->MarkDue();
    Tap("Hero_001");
    EXPECT_EQ(taps, 1);

    card->isUseRequestMissionLock = true;
    card->heroShowData->RequestMissionStatus = 1;
    Tap("Hero_001");
    EXPECT_EQ(taps, 1);
}

TEST_F(CardsTest, ACardThatIsUsedAgainKeepsNoWounds) {
    Ref<SlotHeroCard> card = Get<SlotHeroCard>("Hero_001");
    for (int health : {30, 0, 100}) {
        auto hero = New<HeroShowData>(OwnHero(1));
        hero->guildPvpHeroData = New<GuildPVPHeroData>();
        hero->guildPvpHeroData->nRemainHP = health;
        card->SetCardData(hero);
        Frames();
        EXPECT_EQ(card->heroDamageSlider->GetValue(), health == 30 ? 70 : 0);
        for (const char* part : {"Hero_001/Dead", "Hero_001/Disable", "Hero_001/Lock"})
            EXPECT_EQ(IsShown(part), health == 0) << part << " at " << health;
    }
}

TEST_F(CardsTest, WhatAnItemsCardSaysOfTheAmount) {
    constexpr int RUNE = 561014, GEM = 3130101;
    struct Case {
        int item, amount, level, before;
        const char* text;
    };
    for (auto [item, amount, level, before, text] : {Case{10, 12845, 0, 0, "12,845"},
                                                     {10, 0, 0, 0, ""},
                                                     {RUNE, 1, 0, 0, ""},
                                                     {RUNE, 1, 12, 0, "+12"},
                                                     {GEM, 7, 0, 10, "10(<color=#FF0000>-3</color>)"}}) {
        auto shown = New<ItemShowData>(item, amount);
        shown->sRuneData->RuneLevel = level;
        shown->nOriginAmount = before;
        Get<SlotItemCard>("Item_1")->SetCardData(shown);
        Frames();
        EXPECT_EQ(Text("Item_1/Count"), text);
    }
}

TEST_F(CardsTest, AnItemThatWasTappedIsNoLongerNew) {
    Ptr<InventoryData> held = New<ItemShowData>(10, 5);
    held->ISN = 3;
    held->isNewItem = true;
    UserData::dInventoryDatas->Datas[3] = held;
    Get<SlotItemCard>("Item_1")->SetStack(held);
    Frames();
    EXPECT_TRUE(IsShown("Item_1/New"));
    Tap("Item_1");
    EXPECT_FALSE(IsShown("Item_1/New"));
    EXPECT_FALSE(held->isNewItem);
}

TEST_F(CardsTest, ABossesPlanStaysWithTheCardAndADisabledSkillTakesNoTap) {
    Ref<SlotSkillCard> card = Get<SlotSkillCard>("Skill_1");
    int taps = 0;
    card->slotClickHandler = [&](auto&) { ++taps; };
    card->SetBossRaidSkillState(-1);
    card->SetSkill(110120);
    Tap("Skill_1");
    EXPECT_TRUE(IsShown("Skill_1/Rest"));
    card->SetSliderCooltime(0.5f);
    card->SetCardDisable(true);
    Tap("Skill_1");
    EXPECT_FALSE(IsShown("Skill_1/Rest"));
    EXPECT_EQ(taps, 1);
}

TEST_F(CardsTest, ASkillsMarkCanFollowItsTooltip) {
    Ref<SlotSkillCard> card = Get<SlotSkillCard>("Skill_1");
    bool isMarked = false;
    card->slotChoiceHandler = [&](auto&) { return isMarked = card->IsShowTooltip(); };
    card->SetSkill(110120);
    card->SetTooltip(true);
    Frames(2);
    auto tooltip = card->GetObject().FindIn<bl_ToolTipItem>();
    for (bool isShown : {true, false}) {
        isShown ? tooltip->OnPress({}) : tooltip->OnRelease({});
        Frames(2);
        EXPECT_EQ(isMarked, isShown);
    }
}

}  // namespace
