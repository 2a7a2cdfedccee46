/*
 * Plays whole battles between randomly drawn teams and checks that they end, that the field stays
 * consistent from turn to turn, and that frame rate, speed and camera do not change their course.
 * Fight seeds the chances from a number, draws the teams, prepares one kind of battle and plays
 * it, while CheckTheField listens for decided turns. The test fights each number twice and
 * compares the digests. Meanwhile UnfiredRules strikes out what has fired, so that a long run
 * shows which rules were not reached.
 */
#include <fstream>
#include <random>
#include <set>

#include "battle/field/BattleChance.h"
#include "battle/field/FlowCues.h"
#include "battle/field/map/Hex.h"
#include "battle/rules/effects/Conditions.h"
#include "battle/rules/effects/InstantEffects.h"
#include "battle/teams/SampleBattles.h"
#include "battle/teams/Teams.h"
#include "data/stage/DataStage_Roundgroup.h"
#include "data/stage/DataStage_StageMonsterGroupBase.h"
#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "framework/settings/UserPrefs.h"
#include "state/Defaults.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/guild/GuildPVPUserData.h"
#include "state/guild/GuildRaidData.h"
#include "state/guild/GuildStore.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"
#include "state/stage/PreLocalStatus.h"
#include "tests/battle/end/ModeTest.h"
#include "util/hero/EffectKinds.h"
#include "util/hero/Fired.h"

namespace {

/// Every kind of effect, condition and push, until it has fired.
class UnfiredRules : Fired::Listener {
public:
    UnfiredRules() {
        using Push = DataHero_SkillBase::SkillPosType;
        for (auto& kind : StructSystemEffect::AllEffectKinds()) m_effects.insert(kind.key);
        for (auto& kind : StructSystemEffect::AllConditionKinds()) m_effects.insert(kind.key);
        for (auto key : InstantEffects::All()) m_effects.insert(key);
        m_effects.insert(PlayerManager::SUMMON_EFFECT);
        m_effects.erase("State_cri_revenge");  // no rule reads it, and no skill brings it
        for (auto type : Conditions::All()) m_conditions.insert(type);
        for (auto type :
             {Push::Knockback, Push::Push, Push::Pull, Push::Pass, Push::Dodge, Push::Draw, Push::StepBack})
            m_pushes.insert(static_cast<int>(type));
        // Fired has room for a single listener, so only one of these objects can listen at a time.
        Fired::listener = this;
    }
    // Without this, Fired would go on calling an object that no longer exists.
    ~UnfiredRules() { Fired::listener = nullptr; }

    size_t Count() const { return m_effects.size() + m_conditions.size() + m_pushes.size(); }
    std::string Names() const {
        std::string names;
        for (auto key : m_effects) names += std::string(key) + "; ";
        for (auto type : m_conditions) names += Format("condition {0}; ", static_cast<int>(type));
        for (int type : m_pushes) names += Format("push {0}; ", type);
        return names;
    }

private:
    void OnEffect(std::string_view key) override { m_effects.erase(key); }
    void OnCondition(SystemEffectConditionType type) override { m_conditions.erase(type); }
    void OnPush(int type) override { m_pushes.erase(type); }
    // A passive arrives without its key, so it is found by address: the owner's condition lists
    // are searched for the very entry that was passed. The caller must therefore pass the element
    // of the list itself, as a copy would match nothing and its rule would stay unfired.
    void OnPassive(const InstantHero& owner, const Fired::ConditionPassive& passive) override {
        for (auto& kind : StructSystemEffect::AllConditionKinds())
            if (auto* list = std::get_if<InstantHero::ConditionList InstantHero::*>(&kind.what))
                for (auto& entry : owner.**list)
                    if (&entry == &passive) OnEffect(kind.key);
    }

    // The views do not own their text, so the keys must outlive this object. Erasing a key that
    // has already gone does nothing, so a rule may fire many times.
    std::set<std::string_view> m_effects;
    std::set<SystemEffectConditionType> m_conditions;
    std::set<int> m_pushes;
};

/// Whole battles whose teams are drawn from all heroes and monsters. The same number gives the same battle.
/// The server has not been told of them, and refuses their results.
class RandomTeams : public ModeTest {
protected:
    enum Kind { STAGE, ARENA, GUILD_WAR, BOSS_STAGE, BOSS_RAID, GUILD_RAID };
    // The order matters for short runs: battles 0 to 3 are a stage, a guild war, a boss raid and
    // an arena. The kind repeats after 8 numbers and the map number after 13, so it takes 104
    // numbers until a pair comes again.
    static constexpr Kind KINDS[] = {STAGE,      GUILD_WAR, BOSS_RAID, ARENA,
                                     BOSS_STAGE, STAGE,     ARENA,     GUILD_RAID};
    static constexpr int FIRST_MAP = 101, MAPS = 13, TEAM = 4, LEVEL = 60, STARS = 6;

    RandomTeams() {
        g_Flow->TurnDecided.Add([this] { CheckTheField(); });
    }

    void Fight(int number, const FrameSeconds& frame) {
        LogIn();
        // One fixture fights many battles, and each must be able to report a first fault of its
        // own.
        m_hasFault = false;
        // Both generators have to be seeded before DrawHeroes, which makes the first draws.
        m_chance.seed(static_cast<uint32_t>(number));
        BattleChance::Seed(static_cast<uint32_t>(number));
        DrawHeroes();
        Prepare(KINDS[static_cast<size_t>(number) % std::size(KINDS)], FIRST_MAP + number % MAPS);
        UserPrefs::PreSetString("Ingame_Speed", speed);
        UserPrefs::PreSetString("Ingame_CameraMoving", camera);
        Begin();
        auto isOver = [this] {
            // Throwing ends a battle that would otherwise run on, and the last digest shows where
            // it got stuck.
            constexpr size_t MOST_TURNS = 2000;
            if (digests.size() > MOST_TURNS) throw std::runtime_error("It never ends:\n" + digests.back());
            // A last archer who is walled in is asked whether to give up.
            if (SSSceneManager::IsSceneActive("OpTypedPopup") && IsShown("NoButton")) Tap("NoButton");
            return result->nRecordEndTime != 0 && Game().m_bGameOver;
        };
        PlayUntil(isOver, frame);
        AwaitReply();
        Leave();
    }

    std::string speed, camera;

private:
    // Gives the end of a sentence that starts with the hero's id, or null if there is no fault.
    // The set gathers the fields of the units seen so far, so one sweep must share it. Dead units
    // stay out, or the field where one fell could count as taken.
    static const char* FaultOf(PlayerBase& unit, std::set<const Hex*>& taken) {
        if (!taken.insert(&*unit.m_sCurHex).second) return " shares its field";
        const InstantHero& hero = *unit.m_sInstantHero;
        if (hero.m_nCurHP > hero.GetMaxHP(false, false)) return " has more health than it can hold";
        // Only a unit in its own right must have health left. A part is checked for standing where
        // its body puts it.
        if (!unit.IsDummy()) return hero.m_nCurHP < 1 ? " lives without health" : nullptr;
        return unit.m_sCurHex != unit.DummyHexFor(*unit.Whole()->m_sCurHex) ? " has lost its body" : nullptr;
    }

    /// Tells the first fault of a battle, with the turn that has brought it.
    void CheckTheField() {
        std::set<const Hex*> taken;
        for (const Ref<PlayerBase>& unit : All().UnitsAndTowers()) {
            const char* fault = unit->bDead ? nullptr : FaultOf(*unit, taken);
            // The exchange runs only when there is a fault, so the flag stays false until the
            // first one and then mutes the rest.
            if (!fault || std::exchange(m_hasFault, true)) continue;
            // Shows the last two digests: with five of them these are 3 and 4. With a single one
            // the index stays at 0, and the same digest appears twice.
            ADD_FAILURE() << unit->HeroID() << fault << ":\n"
                          << digests[std::max<size_t>(digests.size(), 2) - 2] << digests.back();
        }
    }

    // The standard fixes what std::mt19937 yields, but not what std::uniform_int_distribution
    // makes of it, so a plain remainder gives the same teams with any library. The count must be
    // above 0.
    int Draw(int count) { return static_cast<int>(m_chance() % static_cast<unsigned>(count)); }

    // The draw is an index into the fitting rows in table order, so adding or moving a row changes
    // the teams that a number stands for. At least one row must fit, since Draw cannot take 0.
    const DataHero_HeroBase::groupData& DrawUnit() {
        using enum DataHero_HeroBase::eHeroType;
        std::vector<const DataHero_HeroBase::groupData*> rows;
        for (auto& row : DataHero_HeroBase::Instance()->GetResEnumerator())
            if ((row.heroType == Player && row.excelData.book > 0) ||
                (row.heroType == Monster && row.listSkill[0] > 0))
                rows.push_back(&row);
        return *rows[static_cast<size_t>(Draw(static_cast<int>(rows.size())))];
    }

    /// The player's team, and those whom the samples give to his opponent.
    void DrawHeroes() {
        UserData::dHeroDatas->Datas.Clear();
        for (int hsn = 1; hsn <= 2 * TEAM; hsn++) {
            // The unit needs a statement of its own. As arguments of one call, this draw and
            // Draw(2) could run in either order, and the number would no longer settle the team.
            const auto& row = DrawUnit();
            UserData::dHeroDatas->Datas.Set(hsn, Teams::MakeHero(row, hsn, LEVEL, STARS, Draw(2)));
        }
    }

    void DrawMonsters(int stageIndex, bool haveBoss) {
        using enum GameManager::StageClearType;
        auto& stage = Edit<DataStage_StageBase>(stageIndex);
        stage.eStageClearType = haveBoss ? BOSS_WAR : NORMAL;
        stage.excelData.monsterlv = LEVEL;
        stage.excelData.monsterstargrade = STARS;
        auto& group = Edit<DataStage_StageMonsterGroupBase>(FirstRound().monstergroup_id);
        group.excelData.mon_leader = 1;
        // Slots count from 0 but positions from 1, so slot 3 stands at position 4.
        for (int slot = 0; slot < TEAM; slot++) {
            auto& monster = group.listStageMonsterInfo[static_cast<size_t>(slot)];
            monster.nIndex = DrawUnit().excelData.id;
            monster.nRespawn_pos = slot + 1;
        }
    }

    void DrawTowers() {
        constexpr int TOWERS = 4;
        auto towersOf = [](GuildPVPUserData& side, int deck) -> auto& {
            return side.mGuildPVPDeckData->GetData(deck)->aSlotTowerID;
        };
        // Only the first slot of the player's attack deck gets a tower, while each slot of the
        // opponent's fixed deck does. The ids run from 1 to 4, never 0.
        towersOf(*UserData::sMyGuildPVPUserData, _tagDEFAULT::GUILD_PVP_ATTACK_DECK_INDEX)[0] =
            1 + Draw(TOWERS);
        for (int& tower :
             towersOf(*UserData::sSelectGuildPVPUserData, _tagDEFAULT::GUILD_PVP_FIXED_DECK_INDEX))
            tower = 1 + Draw(TOWERS);
    }

    /// On foot their parts find no field to step on.
    static void LetBigUnitsRoam(int fly) {
        using enum DataHero_HeroBase::eHeroType;
        // The value is written for 0 as well as for 1, so that one from an earlier battle cannot
        // linger.
        for (auto& row : DataHero_HeroBase::Instance()->GetResEnumerator())
            if (row.heroType == BossRaid || row.heroType == BigHero)
                Edit<DataHero_HeroBase>(row.excelData.id).excelData.movetype = fly;
    }

    static void Choose(int stage) {
        UserData::sCharacterData->mStageDeckData->SetData(Deck(stage, TEAM));
        PreLocalStatus::g_SelectStageInfo->nStageIndex = stage;
    }
    // Returns a reference into the edited row, so assigning through it, as Prepare does with the
    // map, changes the round itself.
    static decltype(DataStage_Roundgroup::groupData::excelData)& FirstRound() {
        return Edit<DataStage_Roundgroup>(PreLocalStatus::g_SelectStageInfo->choice_RoundId, 1).excelData;
    }

    /// Big bosses and the war's towers stay on the maps that have room for them.
    void Prepare(Kind kind, int map) {
        constexpr int MEADOW = 100101, FIRST_RAID = 120001, RAIDS = 5, FIRST_GUILD_RAID = 160000,
                      GUILD_RAIDS = 4;
        UserData::dMyGuildRaidDatas->Datas.Clear();  // the sample's guild has hurt them already
        // These draws follow those for the heroes, so adding or moving one changes the battles
        // that the numbers stand for.
        if (kind == BOSS_RAID || kind == GUILD_RAID) LetBigUnitsRoam(Draw(2));
        if (kind == BOSS_RAID) return Choose(FIRST_RAID + Draw(RAIDS));
        if (kind == GUILD_RAID) return Choose(FIRST_GUILD_RAID + Draw(GUILD_RAIDS));
        // The comma operator runs PrepareGuildWar first, so the sample cannot overwrite the towers
        // drawn after it.
        if (kind == GUILD_WAR) return SampleBattles::PrepareGuildWar(), DrawTowers();
        if (kind == ARENA) {
            SampleBattles::PrepareArena();
        } else {
            Choose(MEADOW);
            DrawMonsters(MEADOW, kind == BOSS_STAGE);
        }
        // Assigns from right to left, so the round and the selection hold the same map. Only
        // arenas and stages get this far.
        PreLocalStatus::g_SelectStageInfo->choice_MapItemId = FirstRound().map_id = map;
    }

    std::mt19937 m_chance;
    bool m_hasFault = false;
};

// TARROWIND_BATTLES=2000 ./test RandomTeams for a long run, and FIRST_BATTLE=2000 for others.
// BATTLE_DIGESTS names a file for all their digests, which tools/same-battles compares between two builds.
TEST_F(RandomTeams, FightToTheEndAndTheSameAtAnyFrameRateSpeedAndCamera) {
    constexpr int ENOUGH_FOR_ALL_RULES = 1000;
    constexpr const char *SPEEDS[] = {"SPEED_1", "SPEED_2", "SPEED_3"},
                         *CAMERAS[] = {"None", "Only_CutScene", "All_Moving"};
    const char *asked = std::getenv("TARROWIND_BATTLES"), *from = std::getenv("FIRST_BATTLE"),
               *file = std::getenv("BATTLE_DIGESTS");
    // For text that is not a number std::atoi gives 0, and with 0 battles the loop does not run at
    // all.
    const int first = from ? std::atoi(from) : 0, battles = asked ? std::atoi(asked) : 4;
    std::ofstream kept(file ? file : "");
    // Lives outside the loop, so that what fired in one battle stays struck out for the rest of
    // the run.
    UnfiredRules unfired;
    const size_t rules = unfired.Count();

    for (int number = first; number < first + battles; ++number) {
        SCOPED_TRACE(number);
        speed = "SPEED_3", camera = "None";
        Fight(number, [] { return 1 / 3.0; });
        // A copy is needed, since the second Fight fills the digests anew.
        auto expected = digests;
        // The speed changes with each number and the camera with every third, so nine battles in a
        // row cover all nine pairs. Battle 4 gets SPEED_2 and Only_CutScene.
        speed = SPEEDS[number % 3], camera = CAMERAS[number / 3 % 3];
        // Frame lengths come from Random and not from m_chance, so they leave the team draws
        // alone.
        Fight(number, [] { return double{Random::Range(0.004f, 0.2f)}; });
        // Turns are compared before the sizes, so a failure names the first turn that differs and
        // not just a battle that lasted longer.
        for (size_t turn = 0; turn < std::min(expected.size(), digests.size()); ++turn)
            ASSERT_EQ(digests[turn], expected[turn]) << "turn " << turn;
        ASSERT_EQ(digests.size(), expected.size());
        ASSERT_EQ(log, std::vector<std::string>());
        // A failed ASSERT leaves the test, so only battles whose two runs agree are written.
        for (const std::string& digest : digests) kept << "battle " << number << ", " << digest;
    }
    if (asked)
        std::printf("%zu of %zu rules have not fired: %s\n", unfired.Count(), rules, unfired.Names().c_str());
    // A short run cannot be expected to reach each rule, so unfired ones count as a failure only
    // from 1000 battles on.
    if (battles >= ENOUGH_FOR_ALL_RULES) {
        EXPECT_EQ(unfired.Names(), "") << "never fired";
    }
}

}  // namespace
