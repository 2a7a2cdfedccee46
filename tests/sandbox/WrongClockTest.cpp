#include "data/item/ItemID.h"
#include "engine/base/TimeSpans.h"
#include "menus/shared/Prices.h"
#include "net/requests/Request.h"
#include "net/wire/PacketProtocol.h"
#include "sandbox/account/Character.h"
#include "sandbox/account/Mailbox.h"
#include "sandbox/guild/OwnGuild.h"
#include "sandbox/guild/war/War.h"
#include "sandbox/world/Now.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/arena/ArenaData.h"
#include "state/arena/ArenaStore.h"
#include "state/event/EventStates.h"
#include "state/event/EventStore.h"
#include "state/event/EventValueData.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildDungeonData.h"
#include "state/guild/GuildPVPGuildData.h"
#include "state/guild/GuildRaidData.h"
#include "state/guild/GuildStore.h"
#include "state/labyrinth/LabyrinthData.h"
#include "state/labyrinth/LabyrinthStore.h"
#include "state/labyrinth/LabyrinthTalismanData.h"
#include "state/quest/PromotionMissionData.h"
#include "state/quest/QuestData.h"
#include "state/quest/QuestStore.h"
#include "state/shop/ShopData.h"
#include "state/shop/ShopStore.h"
#include "state/stage/StageStore.h"
#include "state/stage/TowerStageData.h"
#include "tests/GameTest.h"

namespace {

using enum PacketProtocol::ECLIENTINTER;

class WrongClock : public GameTest {
protected:
    static constexpr int CARD_OF_A_MONTH = 1150;

    template <class... Args>
    void Request(PacketProtocol::ECLIENTINTER request, Args... args) {
        NetworkManager::SendRequest(request, args...);
        AwaitReply();
    }
    /// Looks in wherever something catches up with the time.
    void LookAround() {
        for (auto request : {CI_MyGuildInfo, CI_Labylinth_Enter, CI_TowerMode_Hard_Info, CI_RiftList})
            Request(request);
        Request(CI_TowerMode_Info, 0);
    }
    /// With a card for the month, an attack in the guild's war that is under way, and a rift of the guild's.
    void Begin() {
        LogIn("advanced");
        Request(CI_ItemBuy, CARD_OF_A_MONTH, 1);
        LookAround();
        OnServer([](Account& player) {
            OwnGuild(player).GuildRiftRunoutTime = Now() + AN_HOUR;
            Combatant& own = player.Part<Combatant>();
            BeginAttack(player, own, *CombatantsOf(player, *player.Part<GuildWar>().enemy).back(), Now());
        });
        LogInAgain();
    }
    void LogInWithClockWrongBy(int64_t seconds) {
        PassTime(seconds);
        LogInAgain();
        LookAround();
        PassTime(-seconds);
        LogInAgain();
        LookAround();
        LogInAgain();
    }

    /// What the player has reached and paid for; none of it may become less.
    std::map<std::string, int64_t> Reached() {
        using namespace UserData;
        std::map<std::string, int64_t> reached{
            {"season pass", sEventTarrowPassData->nGetTarrowPassExp},
            {"claimed of the pass", sEventTarrowPassData->nGetNormalRewardLevel},
            {"place on the board", sEventMarbleData->nNowSlot},
            {"bingo", sEventBingoData->dPieceDatas->Datas.Count()},
            {"arena", sArenaData->nArenaPoint},
            {"stars of the arena", sArenaData->nArenaStar},
            {"tower", sTowerStageData->nTowerNormalFloor},
            {"hard tower", sTowerStageData->nTowerHardFloor},
            {"labyrinth", sLabyrinthData->nLabyrinthFloor},
            {"blessings", dLabyrinthTalismanDatas->Datas.Count()},
            {"points for blessings", AmountOwned(_tagITEMID::TALISMAN_POINT)},
            {"dungeon of the guild", mMyGuildDungeonDatas->GetData(1)->nShowMyBestRound},
            {"gifts for a star", std::ssize(lPromotionMissionData->Datas)},
            {"the journey's beginning", mEventValueDatas->GetData(86)->nParam1},
            {"events for beginners", sCharacterData->RegDate},
            {"card of the month", dShopBuyDatas->PaidUntil(CARD_OF_A_MONTH)},
            {"rift of the guild", sGuildData->GuildRiftRunoutTime > Now()},
            {"war of the guild", sMyGuildPVPGuildData->eRewardStatus != _tagGUILDPVPREWARDSTATUS::END_REWARD},
            {"letters", std::ssize(Mails(sandbox.account))},
        };
        for (auto& [index, stage] : dMyGuildRaidDatas->Datas) reached["raid of the guild"] += stage->nScore;
        OnServer([&](Account& player) {
            for (Combatant* enemy : CombatantsOf(player, *player.Part<GuildWar>().enemy))
                reached["attack"] += enemy->nLastOtherAttakerCSN == Character(player).CSN;
        });
        for (auto [period, claims, counters] : {std::tuple("once", &*dOnceQuestDatas, &*dOnceQuestValueDatas),
                                                {"daily", &*dDailyQuestDatas, &*dDailyQuestValueDatas},
                                                {"weekly", &*dWeeklyQuestDatas, &*dWeeklyQuestValueDatas}}) {
            for (auto& [index, claim] : claims->Datas)
                reached[std::string(period) + " quest " + std::to_string(index)] = 1;
            for (auto& [key, counter] : counters->Datas)
                reached[std::string(period) + " count " + key] = counter->Count;
        }
        return reached;
    }
};

TEST_F(WrongClock, TakesNothingFromThePlayer) {
    for (int seconds : {-35 * A_DAY, -3 * A_DAY, -180, 180, 3 * A_DAY, 35 * A_DAY}) {
        Begin();
        auto before = Reached();
        LogInWithClockWrongBy(seconds);
        auto after = Reached();
        for (auto& [what, value] : before)
            EXPECT_GE(after[what], value) << what << ", after a clock that was wrong by " << seconds;
    }
}

TEST_F(WrongClock, LetsAWarEndOnlyOnce) {
    auto wars = [] {
        const GuildData& guild = *UserData::sGuildData;
        return guild.GuildPVPWinCount + guild.GuildPVPLoseCount + guild.GuildPVPDrawCount;
    };
    Begin();
    int before = wars();
    LogInWithClockWrongBy(3 * A_DAY);
    PassTime(3 * A_DAY);
    LogInAgain();
    LookAround();
    EXPECT_EQ(wars(), before + 1);
}

}  // namespace
