/*
 * Lets a guild fight wars one after the other and checks that their outcome stays open and that
 * the sides are of equal size. The player either founds a guild that everybody without one joins,
 * or enters an existing guild together with them. GoToWar searches for an enemy and moves the
 * clock until the war has begun; after further days the result can be read from the GuildWar part.
 * The wars share one account, so each starts from what the earlier ones have left.
 */
#include "engine/base/TimeSpans.h"
#include "sandbox/account/Character.h"
#include "sandbox/account/Days.h"
#include "sandbox/guild/Membership.h"
#include "sandbox/guild/war/War.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/world/Now.h"
#include "sandbox/world/OtherPlayers.h"
#include "state/Defaults.h"
#include "tests/GameTest.h"

namespace {

/// The wars of a beginner's guild, one after the other.
class GuildWars : public GameTest {
protected:
    static constexpr int WARS = 30, FOUNDED = OTHER_GUILDS + 1, FOR_BEGINNERS = 6;

    void LogInWithDefence() {
        LogIn("ordinary", [](Account& player) {
            auto deck = New<GuildPVPDeckData>();
            deck->nKey = _tagDEFAULT::GUILD_PVP_DEFENSE_DECK_INDEX;
            // The first heroes in the list fill the slots until the deck is full; with fewer
            // heroes the other slots keep their default.
            for (size_t slot = 0; auto& [serial, hero] : Heroes(player))
                if (slot < deck->aSlotHeroHSN.size()) deck->aSlotHeroHSN[slot++] = serial;
            player.Part<GuildPVPDeckDatas>().SetData(deck);
        });
    }
    /// Everybody who has no guild has joined it, too.
    static void Join(Account& player, const GuildData& guild, _tagGUILDAUTHORITY authority) {
        // The old guild must be left first, as one test joins a second guild after founding its
        // own.
        LeaveGuild(player);
        EnterGuild(player, guild, authority);
        // This swells the guild by all players whose guildSN is 0, which makes the existing guild
        // a crowd.
        for (auto& other : OtherPlayers())
            if (other.guildSN == 0) PutOnList(OwnGuild(player), other, _tagFRIENDSTATUS::ACCEPTED);
    }
    static void Found(Account& player) {
        GuildData guild;
        guild.GuildSN = FOUNDED;
        guild.GuildPVPScore = 1000;
        Join(player, guild, _tagGUILDAUTHORITY::MASTER);
    }

    void GoToWar(Account& player) {
        BeginSearch(player);
        // The search needs time before an enemy is there. The account catches up first and the war
        // after it, in the same order as at the end of a war.
        PassTime(6 * AN_HOUR);
        CatchUp(player);
        CatchUpWithWar(player);
    }
    /// The weakest that still stands.
    static void TakeAFort(Account& player) {
        auto targets = CombatantsOf(player, *player.Part<GuildWar>().enemy);
        // Drops those who are beaten already and those whom another player has attacked.
        std::erase_if(targets, [](Combatant* one) {
            return one->nAllTotalHPGauge < 1 || one->nLastOtherAttakerCSN != 0;
        });
        // At least one target must be left, since std::ranges::min needs a range that is not
        // empty.
        Combatant& target = *std::ranges::min(targets, {}, &Combatant::nTotalPower);
        BeginAttack(player, player.Part<Combatant>(), target, Now());
        // HealthOf can hold null pointers, which are skipped. The health must be gone before
        // EndAttack, so that the target agrees with the reported win.
        for (int* health : HealthOf(target))
            if (health) *health = 0;
        EndAttack(player, target, _tagGAME_RESULT_TYPE::WIN, Now());
    }
    int CountWonWars(Account& player, int fortsThatThePlayerTakes) {
        int won = 0;
        for (int war = 0; war < WARS; ++war) {
            GoToWar(player);
            for (int fort = 0; fort < fortsThatThePlayerTakes; ++fort) TakeAFort(player);
            // Two days carry the clock past the end of the war, so that catching up settles its
            // result.
            PassTime(2 * A_DAY);
            CatchUp(player);
            CatchUpWithWar(player);
            won += player.Part<GuildWar>().own->eGuildPVPResult == _tagGAME_RESULT_TYPE::WIN;
        }
        return won;
    }
    static void ExpectOpen(int won) {
        // With 30 wars the bounds are 3 and 22, the latter rounded down from 22.5. Between 4 and
        // 21 wins count as open.
        EXPECT_GT(won, WARS / 10);
        EXPECT_LT(won, WARS * 3 / 4);
    }
};

TEST_F(GuildWars, OfAHandfulOfBeginnersAreOpen) {
    LogInWithDefence();
    OnServer([&](Account& player) {
        Found(player);
        // The player takes one fort in each war. In the next test he takes none, and the crowd has
        // to win its share alone.
        ExpectOpen(CountWonWars(player, 1));
    });
}

TEST_F(GuildWars, OfACrowdAreOpenWithoutThePlayer) {
    LogInWithDefence();
    OnServer([&](Account& player) {
        Join(player, *OtherGuild(player, FOR_BEGINNERS), _tagGUILDAUTHORITY::NORMAL);
        ExpectOpen(CountWonWars(player, 0));
    });
}

TEST_F(GuildWars, LeaveTheStrongestEnemiesOrTheWeakestOfACrowdAtHome) {
    struct Powers {
        std::vector<int> here, atHome;
    };
    auto powersOf = [](Account& player, const GuildPVPGuildData& side) {
        Powers powers;
        Ptr<GuildData> guild = FindGuild(player, side.nGuildSN);
        for (auto& [csn, member] : guild->dMemberDatas->Datas)
            if (FindOtherPlayer(csn))
                (FindCombatant(player, csn) ? powers.here : powers.atHome)
                    .push_back(EnlistOther(*member, side)->nTotalPower);
        return powers;
    };
    LogInWithDefence();
    OnServer([&](Account& player) {
        // A reference to the part, so after the second GoToWar it shows the new war.
        const GuildWar& war = player.Part<GuildWar>();
        Found(player);
        GoToWar(player);
        Powers own = powersOf(player, *war.own), enemies = powersOf(player, *war.enemy);
        EXPECT_TRUE(own.atHome.empty());
        EXPECT_EQ(war.own->nEnterUserCount, own.here.size() + 1) << "with the player";
        EXPECT_EQ(war.enemy->nEnterUserCount, enemies.here.size());
        // The larger enemy guild sends its weaker members: even the weakest at home is no weaker
        // than the strongest who fights.
        EXPECT_GE(std::ranges::min(enemies.atHome), std::ranges::max(enemies.here));

        Join(player, *OtherGuild(player, FOR_BEGINNERS), _tagGUILDAUTHORITY::NORMAL);
        GoToWar(player);
        own = powersOf(player, *war.own);
        EXPECT_TRUE(powersOf(player, *war.enemy).atHome.empty());
        EXPECT_EQ(war.own->nEnterUserCount, own.here.size() + 1);
        // With the crowd on the player's side it is the other way round. The enemy comes complete,
        // and the crowd leaves its weakest at home.
        EXPECT_LE(std::ranges::max(own.atHome), std::ranges::min(own.here));
    });
}

}  // namespace
