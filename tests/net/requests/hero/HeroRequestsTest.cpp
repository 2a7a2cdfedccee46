/*
 * Plays the hero requests against scripted replies: levelling, skills, awakening, latent
 * abilities, list size, locks, other players' heroes and saved decks. A test sets up heroes and
 * items, names the quests to watch with AskFor, sends a packet and lets Exchange check the request
 * and hand in the reply. The effects are then read from UserData, from the quest counts and from
 * the announcements, written as code and result. Counts gives the progress in the order of AskFor,
 * so the two lists have to be changed together.
 */
#include "net/requests/hero/HeroGrowth.h"
#include "net/requests/hero/HeroRequests.h"
#include "net/wire/PacketProtocol.h"
#include "state/hero/HeroBookData.h"
#include "state/hero/HeroCostumeData.h"
#include "state/hero/SaveDeckData.h"
#include "state/stage/PreLocalStatus.h"
#include "tests/net/requests/ScriptedTest.h"
#include "util/item/StorageLimits.h"

namespace {

using namespace NetworkManager;
using enum PacketProtocol::ECLIENTINTER;
using enum _tagQUESTCATEGORY;
using UserData::dHeroDatas;

TEST_F(ScriptedTest, ALevelUpUsesUpItsMaterials) {
    AskFor({{HERO_LEVELUP_COUNT},
            {HERO_LEVELUP_BY_EXPFAIRY},
            {HERO_LEVELUP_STARGRADE4},
            {HERO_LEVELUP_STARGRADE5},
            {HERO_MAXLEVEL, 4},
            {HERO_GET_40LV},
            {SELECTHERO_LEVELUP}});
    Schedule(21);
    // Hero 1 is the event's hero as well, which lets the last quest of the list follow its level.
    UserData::sCharacterData->EventHeroSN = Own(Hero(1, KNIGHT, 4, 30))->HSN;
    Give(SILVER, 100);
    SendPacket_LevelUpHero(
        1, {New<HeroShowData>(Own(Hero(2, SQUIRE))), New<HeroShowData>(Own(Hero(3, EXP_FAIRY)))}, true);
    // The flag travels as one byte, hence uint8_t; a plain 1 would be an int. The reply names the
    // two heroes used up, 2 and 3.
    Exchange(CI_LevelUpHero, Fields(1, 2, 2, 3, uint8_t{1}),
             Fields(0, Hero(1, KNIGHT, 4, 40), Stack(SILVER, 30), 2, 2, 3, 0));
    EXPECT_EQ(dHeroDatas->Datas.Count(), 1);
    // The stack in the reply is the price and not the remainder: 100 - 30 = 70.
    EXPECT_EQ(Held(SILVER), 70);
    // Two materials count twice for the first quest and for grade 4, but not for grade 5; one of
    // them is an EXP_FAIRY. The last quest holds the level reached, 40.
    EXPECT_EQ(Counts(), (std::vector{2, 1, 2, 0, 1, 1, 40}));
    EXPECT_EQ(Announced(), "500:0");

    Reply(CI_LevelUpHero, Fields(20001));
    EXPECT_EQ(Question(), "20001");
    EXPECT_EQ(Announced(), "500:20001");
}

TEST_F(ScriptedTest, ASkillUpEndsWhenItsPopupCloses) {
    Scene("ZiVuriPopup_HeroSkillUpResult");
    AskFor({{HERO_SKILLLEVEL}, {HERO_SKILLLEVEL_ALL_MAX}});
    auto master = Hero(1);
    // A skill at its last level lets the second quest count as well.
    master->SkillID[0] = LAST_SKILL;
    SendPacket_HeroSelectSkillLevelUp(1, {New<HeroShowData>(Own(Hero(2)))}, 101);
    Exchange(CI_HeroSelectSkillLevelUp, Fields(1, 1, 2, 101),
             Fields(0, master, Stack(SILVER, 1), 1, 2, 1, 2, 1, 3));
    EXPECT_FALSE(dHeroDatas->GetData(2));
    EXPECT_EQ(Counts(), (std::vector{1, 1}));
    // The reply is announced at once, but "skill" waits until the result popup has closed. A
    // refusal has no such popup, so further down both come together.
    EXPECT_EQ(Announced(), "507:0");
    Close("ZiVuriPopup_HeroSkillUpResult");
    EXPECT_EQ(m_given["ZiVuriPopup_HeroSkillUpResult"].As<List>()[3].As<List>()[0].As<int>(), 3);
    EXPECT_EQ(Announced(), "skill:0");

    Reply(CI_HeroSkillLevelUp, Fields(20001));
    Answer(true);
    EXPECT_EQ(Announced(), "507:20001 skill:20001");
}

TEST_F(ScriptedTest, AnAwakeningMarksTheHeroAndTheBook) {
    AskFor({{HERO_AWAKEN}, {HERO_AWAKEN_STARGRADE5}});
    dHeroDatas->SetData(Hero(1), true);
    Give(SHARD, 9);
    SendPacket_HeroAwaken(1, 0);
    Exchange(CI_AwakenHero, Fields(1, 0), Fields(0, 1, Stacks({Stack(SHARD, 5)})));
    // The price is taken and the reply announced all the same; the quests do not count it. The
    // shards go 9 - 5 - 1 = 3.
    Reply(CI_AwakenHero,
          Fields(0, 99, Stacks({Stack(SHARD, 1)})));  // of a hero that the client does not know
    EXPECT_EQ(dHeroDatas->GetData(1)->HeroCostume, HeroData::AWAKENED_LOOK);
    EXPECT_EQ(UserData::dHeroBookDatas->GetData(KNIGHT)->Awaken, 1);
    EXPECT_EQ(Held(SHARD), 3);
    EXPECT_EQ(Counts(), (std::vector{1, 1}));
    EXPECT_EQ(Announced(), "506:0 506:0");
}

TEST_F(ScriptedTest, LatentAbilitiesTakeAHeroAndGiveItBack) {
    Scene("ZiVuriPopup_GetItems");
    AskFor({{HERO_LATENT_STARGRADE3}, {HERO_LATENT_STARGRADE5}});
    Own(Hero(1));
    Own(Hero(2));
    // Hero 1 gains ability 101, and hero 2 is used up for it.
    SendPacket_HeroLatentAbility(1, 101, 2);
    Exchange(CI_LatentAbilityHero, Fields(1, 101, 2), Fields(0, 101, Hero(1), Stacks({}), 2));
    EXPECT_FALSE(dHeroDatas->GetData(2));
    EXPECT_EQ(Counts(), (std::vector{1, 1}));

    auto& alarms = PreLocalStatus::g_SelectStageInfo->lLatentAbilityQuestAlarmIndex;
    // "11_105" contains "1_105", so an alarm has to be matched by its whole hero number: resetting
    // hero 1 must leave that of hero 11.
    alarms = {"1_105", "11_105"};
    SendPacket_HeroLatentAbilityReset(1);
    Exchange(
        CI_LatentAbilityHeroReset, Fields(1),
        Fields(0, Stack(SILVER, 1), Rewards({Stack(BOX, 1), Stack(SHARD, 4)}), Heroes({Hero(3)}), Hero(1)));
    ASSERT_TRUE(IsOpen("ZiVuriPopup_GetItems"));
    std::vector<int> shown;
    for (auto& gain : m_given["ZiVuriPopup_GetItems"].As<List>()[0].As<Ptr<ListInventoryDatas>>()->Datas)
        shown.push_back(gain->ItemID);
    // The returned hero appears as its card among the items, and the order shown differs from that
    // of the reply, which names the box before the shards.
    EXPECT_EQ(shown, (std::vector{SHARD, KNIGHT_CARD, BOX}));
    EXPECT_TRUE(dHeroDatas->GetData(3));
    EXPECT_EQ(alarms, std::vector<std::string>{"11_105"});
}

TEST_F(ScriptedTest, AFullHeroListOffersMoreRoom) {
    Tune({{"c_unit_slot_max", 9}, {"c_unit_slot_extend_price", 100}, {"c_unit_slot_extend_max_price", 999}});
    UserData::sCharacterData->HeroInventorySlotLimitCount = 1;
    // With 99 silver the price of 100 cannot be paid, and agreeing leads to another question
    // instead of a request. With 100 the request goes out, and it is exchanged after the loop.
    for (int silver : {99, 100}) {
        UserData::dInventoryDatas->SetData(Stack(SILVER, silver));
        EXPECT_TRUE(UtilFunction::CheckMaxHeroInventory(0, 2, 1));
        Answer(true);
        EXPECT_EQ(Question(), silver == 99 ? "21185" : "");
        if (silver == 99) Answer(false);
    }
    Exchange(CI_UpgradeHeroSlot, {}, Fields(0, 6, Stack(SILVER, 100)));
    EXPECT_EQ(UserData::sCharacterData->HeroInventorySlotLimitCount, 6);
    EXPECT_EQ(UserData::myUserInfo->MyPoint_Silver, 0);
}

TEST_F(ScriptedTest, ADefenderIsLockedAndCountsOnce) {
    AskFor({{CHANGE_DEFENDERHERO}, {CHANGE_LOBBYHERO}});
    auto hero = Own(Hero(1));
    // Naming the same defender twice counts once for the defender quest, but twice for the lobby
    // hero.
    for (int times = 0; times < 2; ++times) {
        SendPacket_ChangeDefenderHero(1, 2);
        Exchange(CI_ChangeDefenderHero, Fields(1, 2), Fields(0, 1, 2));
    }
    EXPECT_EQ(hero->Lock, 1);
    EXPECT_EQ(Counts(), (std::vector{1, 2}));

    // Empties the announcements, so the last check sees what follows from here.
    Announced();
    SendPacket_HeroLock(1, 0);
    Exchange(CI_HeroLock, Fields(1, 0), Fields(20001));
    EXPECT_EQ(Question(), "") << "it is a toast";
    Reply(CI_HeroLock, Fields(0, 1, 0));
    SendPacket_HeroCostume(1, 7, 1);
    Exchange(CI_CostumeHero, Fields(1, 7, 1), Fields(0, 1, 7));
    // The pointer from Own still shows the new lock and costume, so these replies change the
    // stored hero in place.
    EXPECT_EQ(std::pair(hero->Lock, hero->HeroCostume), std::pair(0, 7));
    EXPECT_EQ(Announced(), "509:20001 509:0 517:0");
}

TEST_F(ScriptedTest, AnotherPlayersHeroStaysTheirs) {
    Scene("ZiVuriPopup_HeroInfo_Detail01");
    auto theirs = Hero(8);
    theirs->UserCSN = 77;
    SendPacket_HeroInfo(77, 8);
    // The account values and costumes go into the stores for other players under 77; hero 8 must
    // not enter the own list. The third value after the 77 is the health, 3.
    Exchange(CI_HeroDataInfo, Fields(77, 8), Fields(0, theirs, 77, 1, 2, 3, 4, 5, 1, 7, 7, KNIGHT, 0, 0));
    EXPECT_TRUE(IsOpen("ZiVuriPopup_HeroInfo_Detail01"));
    EXPECT_FALSE(dHeroDatas->GetData(8));
    EXPECT_EQ(UserData::dOtherHeroAccountStat->GetData(77)->nAccountHP, 3);
    EXPECT_EQ(UserData::dOtherHeroCostumeListDatas->CSN, 77);
    EXPECT_TRUE(UserData::dOtherHeroCostumeListDatas->GetDatabyCostumeID(KNIGHT, 7));
}

TEST_F(ScriptedTest, ASavedDeckComesBack) {
    // The same bytes serve as request and reply. Deck 2 has six slots, and its third holds hero 3.
    Bytes deck = Fields(2, "Raid", 1, 2, 3, 0, 0, 0);
    SendPacket_SaveDeckData(Decoded<SaveDeckData>(deck), 1);
    Exchange(CI_SaveDeckData, Fields(deck, 1), Fields(0, deck, 1));
    EXPECT_EQ(UserData::dSaveDeckDatas->GetData(2)->GetSlotNumber(3), 3);
}

}  // namespace
