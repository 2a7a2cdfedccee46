/*
 * Checks the rules that turn table rows and a player's state into a hero's strength, costume
 * bonus, voice, skill texts, deck conflicts and warnings. Each test writes just the table columns
 * and settings it needs, builds heroes and player data with the shared fixture, and then calls the
 * function in question. Several repeat one call while the state changes step by step, so the order
 * of their lines matters.
 */
#include "data/voice/DataVoice_HeroVoice.h"
#include "state/guild/GuildPVPUserData.h"
#include "state/guild/GuildStore.h"
#include "state/hero/HeroCostumeData.h"
#include "state/stage/BossRaidData.h"
#include "state/stage/StageStore.h"
#include "tests/state/BelongingsTest.h"
#include "util/hero/HeroChecks.h"
#include "util/hero/HeroStat.h"
#include "util/hero/HeroVoice.h"
#include "util/hero/InstantHero.h"
#include "util/hero/SkillDesc.h"

namespace {

using namespace UtilFunction;

// Growth is geometric: with a divisor of 4 the first kind has 500 attack at level 1 and 2000 at
// level 71, and halfway, at 36, twice the start, 1000. Awakening swaps the factor 10 for 12, and a
// least star count of 2 takes the 20 of grade 2, which gives 2400 and 4000.
TEST_F(BelongingsTest, StrengthGrowsWithLevelAndStars) {
    Table("DataMain_Grade",
          R"([{"Grade": 1, "Unawaken_star_grade_factor": 10, "Awaken_star_grade_factor": 12},
        {"Grade": 2, "MaxLv": 71, "MaxLv_div_by_StartLv": 4, "Star_grade_ref_status": 400, "MaxLv_div_by_StartLv_Enemy": 16,
         "Star_grade_ref_status_Enemy": 800, "Unawaken_star_grade_factor": 20}])");
    Table("DataHero_HeroBase",
          R"([{"id": 1, "type": 1, "stargrade": 1, "attack": 15000, "defense": 7500, "hp": 30000},
        {"id": 2, "type": 2, "stargrade": 1, "attack": 15000, "defense": 7500, "hp": 30000},
        {"id": 3, "type": 5, "stargrade": 1, "attack": 15000, "defense": 7500, "hp": 777}])");
    Table("DataMain_EnemyStat_Labyrinth",
          R"([{"Level": 1, "sum_of_status": 1000, "star_1": 1, "star_2": 2, "rate_HP": 50,
        "rate_ATK": 100, "rate_DEF": 150}])");
    Tune({{"c_hero_stat_factor_hp", 2}, {"c_status_rate_after_sixty", 1.5}});
    struct Case {
        int kind, level, awaken, leastStars;
        bool isLabyrinth;
        std::array<int, 3> stats;
    };
    // The second kind is measured by the _Enemy columns: the divisor of 16 puts level 36 at a
    // quarter of the full 4000, and level 71 gets the rate of 1.5 on top. The third takes its HP
    // from its row as it stands, which the labyrinth's 50 percent turns into 388. A kind without a
    // row gets zeros.
    const Case cases[] = {
        {1, 71, 0, 0, false, {2000, 1000, 8000}},  {1, 1, 0, 0, false, {500, 250, 2000}},
        {1, 36, 0, 0, false, {1000, 500, 4000}},   {1, 71, 1, 0, false, {2400, 1200, 9600}},
        {1, 71, 0, 2, false, {4000, 2000, 16000}}, {2, 36, 0, 0, false, {1000, 500, 4000}},
        {2, 70, 0, 0, false, {4000, 2000, 16000}}, {2, 71, 0, 0, false, {6000, 3000, 24000}},
        {3, 70, 0, 0, false, {4000, 2000, 777}},   {9, 1, 0, 0, false, {0, 0, 0}},
        {2, 1, 0, 0, true, {500, 375, 1000}},      {3, 1, 0, 2, true, {1000, 750, 388}},
    };
    for (auto& c : cases) {
        auto hero = Hero(1, c.kind, 2, c.level);
        hero->Awaken = c.awaken;
        InstantHero unit;
        (c.isLabyrinth ? NewCalculateHeroStat : CalculateHeroStat)(*hero, unit, c.leastStars);
        EXPECT_EQ((std::array{unit.m_nAtk, unit.m_nDef, unit.m_nInitHP}), c.stats) << &c - cases;
    }
}

TEST_F(BelongingsTest, AllCostumesOfAHeroAddUp) {
    Table(
        "DataHero_Costume",
        R"([{"id": 2, "option_index_1": 1, "option_index_2": 2}, {"id": 3, "option_index_1": 1}, {"id": 4, "option_index_1": 1}])");
    Table(
        "DataHero_Costume_Option",
        R"([{"option_index": 1, "costume_option_system_efx": "H_atk_up_add", "costume_option_lv0": 5, "costume_option_lv20": 50},
        {"option_index": 2, "costume_option_system_efx": "State_vampire", "costume_option_lv0": 3}])");
    // The costumes have levels 0, 20 and 21. The first two give 5 and 50, hence 55; level 21 has
    // no column in the options and adds nothing.
    UserData::dHelpFriendHeroCostumeListDatas = Decoded<HeroCostumeListDatas>(
        Fields(77, 1, KNIGHT, 3, 2, 2, KNIGHT, 0, 0, 3, 3, KNIGHT, 20, 0, 4, 4, KNIGHT, 21, 0));
    auto stat = GetHeroCostumeStat(GetHeroCostumeDatasByCSN(77, KNIGHT));
    EXPECT_EQ(stat->nCostumeAtk, 55);
    EXPECT_EQ(stat->nCostumeVampire, 3);
    EXPECT_FALSE(GetHeroCostumeDatasByCSN(78, KNIGHT));
}

TEST_F(BelongingsTest, ACostumeWithACryOfItsOwnSilencesTheRest) {
    Table("DataHero_Costume_Sound",
          R"([{"hero_id": 1, "costume_id": 7, "dead_sound_change_kr": "kr", "dead_sound_change_jp": "jp"}])");
    // The row replaces the voice that it has a column for and mutes the others, while a costume
    // without a row keeps the usual one.
    EXPECT_EQ(GetHeroVoiceAudioID(KNIGHT, 7, DataVoice_HeroVoice::battle_death, "usual"), "jp");
    EXPECT_EQ(GetHeroVoiceAudioID(KNIGHT, 8, DataVoice_HeroVoice::battle_death, "usual"), "usual");
    EXPECT_EQ(GetHeroVoiceAudioID(KNIGHT, 7, DataVoice_HeroVoice::lobby02, "usual"), "");
}

TEST_F(BelongingsTest, EachLevelOfASkillNamesItsFirstChange) {
    std::map<std::string, std::string> texts;
    // Each text repeats its own key, so a result such as 20366:1 shows both which text was picked
    // and which number went in.
    for (int id : {20366, 20367, 20368, 20369, 20370, 20371, 20506, 20508, 20516, 20517, 20522})
        texts[std::to_string(id)] = std::to_string(id) + ":{0}";
    Texts(texts);
    Table("DataMain_SystemEffect",
          R"([{"system_effect": "Crit", "index": 104}, {"system_effect": "Gauge", "index": 401},
        {"system_effect": "State_hp_shield", "index": 204}, {"system_effect": "Odd", "index": 999}])");
    // The first part goes into both rows and the second only into the later one, so a column
    // missing from the earlier row counts as zero. Where several things change, one wins: cooldown
    // before duration, duration before probability, probability before damage. A text of the
    // skill's own comes even before the cooldown.
    struct Case {
        std::string both, change, text;
    };
    const Case cases[] = {
        {R"("sub_act1_system_efx":"Gauge")", R"("skill_cool":-1,"sub_act1_duration":2)", "20366:1"},
        {R"("sub_act1_system_efx":"Gauge")", R"("sub_act1_duration":2,"sub_act1_prob":5)", "20367:2"},
        {R"("sub_act1_system_efx":"Gauge")", R"("sub_act1_prob":5,"skill_lv_up_dmg_mul":9)", "20368:5"},
        {R"("skill_type":0)", R"("skill_lv_up_dmg_mul":9)", "20369:9"},
        {R"("skill_type":3)", R"("skill_lv_up_dmg_mul":9)", "20370:9"},
        {R"("skill_type":1)", R"("skill_lv_up_dmg_mul":9)", ""},
        {R"("sub_act2_system_efx":"State_hp_shield")", R"("sub_act2_system_efx_param3":4)", "20371:4"},
        {R"("skill_type":0)", R"("pos_function":2)", "20506:20524"},
        {R"("pre_act2_system_efx":"Crit")", R"("pre_act2_system_efx_param1":6)", "20508:6"},
        {R"("sub_act1_system_efx":"Gauge")", R"("sub_act1_system_efx_param1":79)", "20516:79"},
        {R"("sub_act1_system_efx":"Gauge")", R"("sub_act1_system_efx_param1":80)", "20517:80"},
        {R"("sub_act1_system_efx":"Odd")", R"("sub_act1_system_efx_param1":3)", "20522:3"},
        {R"("skill_type":0)", R"("main_act_stat1_dmg_mul":1,"main_act_stat2_dmg_mul":2)", "20370:2"},
        {R"("skill_type":0)", R"("skill_cool":-1,"skill_lv_up_spec_text":"Mine")", "Mine"},
    };
    auto& skills = *DataHero_SkillBase::Instance();
    for (auto& c : cases) {
        Table("DataHero_SkillBase",
              R"([{"id":10,)" + c.both + R"(},{"id":11,)" + c.both + "," + c.change + "}]");
        // The rows are fetched anew in each round because Table has just replaced them; a pointer
        // kept from the round before could be stale.
        EXPECT_EQ(SkillLevelChange(*skills.GetResource(10), *skills.GetResource(11)), c.text) << c.change;
    }
}

TEST_F(BelongingsTest, ASkillTellsWhichLevelsAreReached) {
    Texts({{"20324", "cool {0}"}, {"20366", "-{0}"}, {"20380", "[{0} {1}]"}, {"20381", "({0} {1})"}});
    Table("DataHero_SkillBase", R"([{"id": 10, "skill_lv": 1, "skill_cool": 5, "nextskill": 11},
        {"id": 11, "skill_lv": 2, "skill_cool": 4, "nextskill": 12, "skilldesc": "Hits"},
        {"id": 12, "skill_lv": 3, "skill_cool": 2, "nextskill": 11}, {"id": 20, "nextskill": 21}])");
    auto& skills = *DataHero_SkillBase::Instance();
    EXPECT_EQ(ShowInfo_SkillDesc(skills.GetResource(11), true, false, false), "Hits\ncool 4");
    // The walk begins a row earlier, as level 2 is described by its change from level 1: a
    // cooldown of 5 becomes 4, hence -1. Square brackets mark the levels reached, round ones those
    // to come. Row 12 leads back to 11, so the walk has to stop at a row already passed.
    EXPECT_EQ(ShowInfo_SkillDesc(skills.GetResource(11), false, true, false), "[2 -1]\n(3 -2)")
        << "and the circle ends";
    // Row 21 doesn't exist, and the text names it instead of failing.
    EXPECT_EQ(ShowInfo_SkillDesc(skills.GetResource(20), false, false, false),
              "\n<color=red>Error Table DataHero_SkillBase skillNum=21, nSkillCount=1</color>");
}

// All the reasons hold from the start, and the test takes them away one by one to show the next in
// rank. The level limit and the raid's own deck matter only in the raid's mode. With false as
// second argument the mission is passed over, and the answer is the number of a deck.
TEST_F(BelongingsTest, AHeroIsBusyForItsFirstReason) {
    Table("DataRaid_RaidBoss_Config",
          R"([{"raidboss_indexkey": "hero_select_condition", "raidboss_config_1": 30}])");
    auto hero = New<HeroShowData>(Hero(5, KNIGHT, 5, 29));
    hero->eAreaModeType = AreaModeType::BossRaidDungeon;
    hero->RequestMissionStatus = 1;
    UserData::sCharacterData->DefenderHero = 5;
    UserData::dBossRaidDeckUseDatas->SetData(Decoded<BossRaidDeckUseData>(Fields(KNIGHT, 1)));
    auto arena = UserData::sCharacterData->mStageDeckData->GetData(60001);
    arena->aSlotHero[3].nSlotHSN = 5;
    UserData::sMyGuildPVPUserData->mGuildPVPDeckData->GetData(70001)->aSlotHeroHSN[0] = 5;

    EXPECT_EQ(IsDeckHero(hero, true), DeckConflict::TOO_LOW_FOR_BOSS_RAID);
    hero->Level = 30;
    EXPECT_EQ(IsDeckHero(hero, true), DeckConflict::USED_IN_BOSS_RAID);
    hero->eAreaModeType = AreaModeType::Explore;
    EXPECT_EQ(IsDeckHero(hero, true), DeckConflict::DEFENDER);
    UserData::sCharacterData->DefenderHero = 0;
    EXPECT_EQ(IsDeckHero(hero, true), DeckConflict::ON_MISSION);
    EXPECT_EQ(IsDeckHero(hero, false), 60001);
    // The slot at index 4 doesn't count as use, so the search goes on to the guild's deck.
    std::swap(arena->aSlotHero[3], arena->aSlotHero[4]);
    EXPECT_EQ(IsDeckHero(hero, false), 70001);
}

TEST_F(BelongingsTest, EachWarningWantsItsYes) {
    Tune({{"c_meterial_use_popup_grade", 4},
          {"c_meterial_use_popup_rune", 5},
          {"c_meterial_use_popup_skill", 1}});
    auto precious = Hero(1, KNIGHT, 4), fairy = Hero(2, EXP_FAIRY);
    precious->dRuneDatas->SetData(Rune(1, 1));
    fairy->SkillID[0] = LAST_SKILL;
    std::vector chosen{New<HeroShowData>(precious), New<HeroShowData>(fairy)};
    int acted = 0;
    // The refusal has to come first: acted is 0 after that round and 1 after the other, so it
    // equals the answer both times. Each warning must be accepted before the next question
    // appears.
    for (bool lastAnswer : {false, true}) {
        CheckAction_HeroMessage(true, chosen, [&] { ++acted; }, "Sure?");
        for (const char* warning : {"21006\n21008", "21005\n21008"}) {
            EXPECT_EQ(Question(), warning);
            Answer(true);
        }
        EXPECT_EQ(Question(), "Sure?");
        Answer(lastAnswer);
        EXPECT_EQ(acted, lastAnswer);
        EXPECT_EQ(Question(), "");
    }
}

}  // namespace
