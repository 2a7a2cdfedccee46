/*
 * Checks the arena battles that other players fight against the account, and the strength of the
 * rivals it can meet. The first test lets a day of attacks happen twice, with a strong and a weak
 * defence, and follows the points from one battle to the next. The second builds a rival and a
 * player with equal points through the same function and compares them. Everything that touches
 * the account runs inside OnServer.
 */
#include "sandbox/arena/ArenaLog.h"

#include "sandbox/account/Character.h"
#include "sandbox/arena/Opponents.h"
#include "sandbox/arena/Standing.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/world/Now.h"
#include "sandbox/world/OtherPlayers.h"
#include "state/Defaults.h"
#include "state/social/PlayerLevel.h"
#include "tests/GameTest.h"

namespace {

using ArenaLog = GameTest;

/// With the log emptied before, so that it tells of one day alone.
std::vector<Ptr<ArenaResultData>> AttacksOfADay(Account& player) {
    auto& attacks = player.Part<ArenaAttacks>();
    attacks.log->Datas.Clear();
    // Moves the last attack back by a day, which LetOthersAttack then makes up for.
    attacks.lastTime = Now() - A_DAY;
    LetOthersAttack(player);
    std::vector<Ptr<ArenaResultData>> log;
    for (auto& [serial, attack] : attacks.log->Datas) log.push_back(attack);
    // The log is kept by serial, but the points can only be followed in the order of the battles.
    std::ranges::sort(log, {}, &ArenaResultData::tBattleTime);
    return log;
}

TEST_F(ArenaLog, TheStrongerTeamWinsAndThePointsAddUp) {
    LogIn();
    OnServer([](Account& player) {
        // The strong defence has to come first, since setting the heroes to level 1 is not undone.
        for (bool isDefenceStrong : {true, false}) {
            SCOPED_TRACE(isDefenceStrong);
            auto& deck =
                *DataAt(Character(player).mStageDeckData->Datas, _tagDEFAULT::ARENA_DEFENSE_DECK_INDEX);
            // A slot whose serial leads to no hero is skipped. The levels are changed on the
            // account's own heroes, so the deck itself stays as it is.
            for (auto& slot : deck.aSlotHero)
                if (auto hero = DataAt(Heroes(player), slot.nSlotHSN); hero && !isDefenceStrong)
                    SetLevel(*hero, 1);
            auto log = AttacksOfADay(player);
            // An assertion, because the loop below would prove nothing for an empty log.
            ASSERT_EQ(log.size(), 6);
            for (size_t i = 0; i < log.size(); ++i) {
                EXPECT_EQ(log[i]->eResult,
                          isDefenceStrong ? _tagGAME_RESULT_TYPE::LOSE : _tagGAME_RESULT_TYPE::WIN);
                // The defender gains points only when he holds his ground; a lost defence brings 0
                // or less.
                EXPECT_EQ(log[i]->nDefenderGetPoint > 0, isDefenceStrong);
                if (i == 0) continue;
                // An entry holds the points from before its battle. With 1000 points and a gain of
                // 8, the next entry must begin at 1008. The first entry has none before it to
                // compare with.
                EXPECT_EQ(log[i]->nDefenderArenaPoint,
                          log[i - 1]->nDefenderArenaPoint + log[i - 1]->nDefenderGetPoint);
            }
        }
    });
}

// Takes the same path for rivals and players, so that two opponents differ only in what the offer
// says.
Ptr<ArenaMatchUserData> Meet(const Account& player, int csn, int points, bool isRival = false) {
    ArenaOffer offer;
    offer.csn = csn;
    offer.isNPC = isRival;
    offer.points = points;
    return ArenaOpponent(player, offer, 1);
}

TEST_F(ArenaLog, ARivalIsNoEasierThanThePlayersWhoHaveHisPoints) {
    static constexpr int CAPTAIN = 1, HIS_LEVEL = 10, HIS_STARS = 3;
    LogIn("new");
    OnServer([](Account& player) {
        // At the points with which the arena begins, the captain has his base strength: level 10,
        // three stars and no runes.
        auto first = Meet(player, CAPTAIN, ARENA_FIRST_POINTS, true);
        EXPECT_EQ(PlayerLevelOf(first->nPlayerExp), HIS_LEVEL);
        for (auto& [serial, hero] : first->mHeroDatas->Datas)
            EXPECT_EQ(std::tuple(hero->Level, hero->StarGrade, hero->dRuneDatas->Datas.Count()),
                      std::tuple(HIS_LEVEL, HIS_STARS, 0));

        auto strength = [](const ArenaMatchUserData& opponent) {
            int heroes = 0, runes = 0;
            for (auto& [serial, hero] : opponent.mHeroDatas->Datas) {
                heroes += StrengthOf(*hero);
                for (auto& [slot, rune] : hero->dRuneDatas->Datas) runes += rune->RuneLevel;
            }
            // Three separate measures, compared one by one, so many runes cannot make up for weak
            // heroes.
            return std::array{PlayerLevelOf(opponent.nPlayerExp), heroes, runes};
        };
        for (const OtherPlayer& other : OtherPlayers()) {
            // The rival is built with the points of the player he is compared with. Only at equal
            // points must he be at least as strong.
            auto theirs = strength(*Meet(player, other.CSN, other.arenaPoints)),
                 his = strength(*Meet(player, CAPTAIN, other.arenaPoints, true));
            for (size_t i = 0; i < his.size(); ++i) EXPECT_GE(his[i], theirs[i]) << other.name << ", " << i;
        }
    });
}

}  // namespace
