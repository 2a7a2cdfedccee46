// The player's attacks in the arena. The client's word on who has won is taken.
#include "sandbox/arena/Fights.h"

#include <set>

#include "data/quest/DataQuest_Achievement.h"
#include "data/quest/DataQuest_Arena_Star_Reward.h"
#include "data/stage/arena/DataStage_Arena_NPC_Deck.h"
#include "engine/base/Describe.h"
#include "sandbox/account/Character.h"
#include "sandbox/account/Mailbox.h"
#include "sandbox/account/Tickets.h"
#include "sandbox/account/Words.h"
#include "sandbox/arena/ArenaLog.h"
#include "sandbox/arena/Opponents.h"
#include "sandbox/arena/Standing.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/item/Grant.h"
#include "sandbox/item/Pay.h"
#include "sandbox/quest/Quests.h"
#include "sandbox/server/Answer.h"
#include "sandbox/stage/Battles.h"
#include "state/Defaults.h"
#include "state/account/TicketData.h"
#include "state/quest/QuestData.h"
#include "util/arena/ArenaChecks.h"
#include "util/arena/ArenaDeeds.h"
#include "util/quest/QuestRequire.h"

namespace {

/// The attack under way.
struct ArenaFight : Record {
    Ptr<ArenaOffer> opponent = New<ArenaOffer>();  // its serial is 0 while there is none
    int slot = 0;
    int avenges = 0;  // the serial of that attack
    int season = 0;
    Ptr<ReplayData> header =
        New<ReplayData>();  // for the log, should no end come; not every client sends one
};

// Checks the team and stores it as the attack deck before returning it, so that CI_Arena_Result
// can find it again under the same key. Slots past the fourth may be present but must be empty,
// and a friend's hero is refused in whatever slot it stands.
Ptr<DeckData> ReadAttackers(Account& player, InPacket& request) {
    constexpr int NOBODY_FIGHTS = 20204, ATTACKERS = 4;
    Ptr<DeckData> deck = ReadOwnDeck(player, request);
    Need(deck->nKey == _tagDEFAULT::ARENA_ATTACK_DECK_INDEX);
    std::set<int> kinds;
    for (int slot = 0; auto& member : deck->aSlotHero) {
        bool isUsable = slot++ < ATTACKERS;
        Need(member.nFriendCSN < 1);
        if (member.nSlotHSN > 0)
            Need(isUsable && kinds.insert(OwnHero(player, member.nSlotHSN).HeroID).second);
    }
    Need(!kinds.empty(), NOBODY_FIGHTS);
    SetDeck(player, deck);
    return deck;
}

// Slots count from 1, as the client numbers them, so slot 1 is element 0. What comes back is the
// stored offer itself: SettleFight changes points and isBeaten through it.
Ptr<ArenaOffer> OfferIn(Account& player, int slot) {
    auto& slots = player.Part<ArenaOffers>().slots;
    Need(slot >= 1 && slot <= std::ssize(slots));
    return slots[static_cast<size_t>(slot - 1)];
}

/// A streak that has met its quest is kept.
void BreakWinningStreak(Account& player) {
    // The streak falls to 0 only while it is short of the quest's requirement. If the quest asks
    // for 5 wins, a count of 3 is reset and a count of 5 stays.
    auto quest = DataQuest_Achievement::Instance()->FindResource(_tagDEFAULT::ARENA_STREAK_QUEST);
    if (!quest) return;
    QuestsOf quests(player);
    if (quests->StoresOf(quest->Type()).counters.Counter(quest->sValueKey).Count <
        UtilFunction::GetQuestRequire(quest))
        CountExactly(player, QuestDeed{_tagQUESTCATEGORY::PVP_WIN_CONTINUE}, 0);
}

/// Points, counts and the log. Answers with the points that the fight has brought apart from the bonus.
int SettleFight(Account& player, const ArenaFight& fight, _tagGAME_RESULT_TYPE result,
                const Ptr<ReplayData>& record, const Ptr<ReplayInGameData>& moves, int bonus = 0) {
    bool isWin = result == _tagGAME_RESULT_TYPE::WIN, isDraw = result == _tagGAME_RESULT_TYPE::DRAW;
    ArenaData& own = ArenaStanding(player);
    // Must come before AddArenaPoints, for the odds follow from the points before this fight. With
    // 1000 points against 1100, a win brings 20 and a defeat costs 6. A draw moves no points, yet
    // the next line counts it among the failed attacks.
    int points = isDraw ? 0 : PointsOfAttack(own.nArenaPoint, fight.opponent->points, isWin);
    ++(isWin ? own.nAttackSuccessCount : own.nAttackFailCount);
    AddArenaPoints(player, points + bonus);
    if (fight.avenges > 0) {
        auto& attacks = player.Part<ArenaAttacks>();
        // The attack may be missing from the log. Its status is then skipped, but the revenge
        // still counts for the day, whether won or lost. A draw is noted as a lost revenge.
        if (auto attack = attacks.log->GetData(fight.avenges))
            attack->eRevengeStatus = isWin ? _tagARENA_REVENGE_STATUS::WIN : _tagARENA_REVENGE_STATUS::LOSE;
        auto count = New<OtherUserCommonValueData>();
        count->nOtherCSN = fight.opponent->csn;
        count->nValue = attacks.revengesToday->GetData(count->nOtherCSN) + 1;
        attacks.revengesToday->SetData(count);
    } else {
        // CI_Arena_Match_List and CI_Arena_Match_Create settle an open fight before they deal new
        // offers, so the slot number still means the opponent who was fought.
        ArenaOffer& offer = *OfferIn(player, fight.slot);
        // The opponent loses what the player wins and the reverse: 20 points won take 20 from the
        // offer, 6 lost add 6. The bonus is no part of this exchange. A draw closes the offer just
        // as a win does.
        offer.points -= points;
        offer.isBeaten = isWin || isDraw;
        own.nAttackStage += offer.isBeaten;
    }
    // A record that does not name this player as the attacker stays out of the log, while the
    // points and counts above hold all the same.
    if (record->nAttackerCSN == Character(player).CSN) {
        record->nArenaResult = UtilFunction::GetArenaResultType(result, fight.avenges > 0);
        record->nAttackerGetPoint = points + bonus;
        KeepReplay(player, record, moves);
    }
    return points;
}

// Copies the fight and empties the stored one in the same step, so that a fight can be settled
// once only. A second result finds the serial 0 and is refused.
Ptr<ArenaFight> TakeFight(Account& player) {
    Ptr<ArenaFight> fight = new ArenaFight(player.Part<ArenaFight>());
    player.Part<ArenaFight>() = ArenaFight();
    return fight;
}

/// Those that the last so many stars have reached.
Gains GrantStarRewards(Account& player, int stars) {
    // The stars must already be in nArenaStar. If 3 stars have raised it to 12, before is 9, and
    // the steps that require 10, 11 or 12 are paid; the step at 9 was reached earlier.
    int before = ArenaStanding(player).nArenaStar - stars;
    Gains gains;
    for (auto& step : DataQuest_Arena_Star_Reward::Instance()->GetResEnumerator())
        if (before < step.excelData.require && step.excelData.require <= before + stars)
            gains += Grant(player, step.excelData.rewarditem, step.excelData.count);
    return gains;
}

/// The client only shows it, so it comes by mail.
ListInventoryDatas MailAllClearReward(Account& player) {
    ListInventoryDatas shown;
    if (!std::ranges::all_of(player.Part<ArenaOffers>().slots, [](auto& offer) { return offer->isBeaten; }))
        return shown;
    // The grade is the one held after the fight, since SettleFight has already moved the points.
    Prize prize = Draw(player, OwnArenaGrade(player)->excelData.complete_reward_draw2);
    SendMail(
        player,
        Words(player, "You have beaten all six in the arena.", "투기장의 상대 여섯 명을 모두 이겼습니다."),
        prize.itemID, prize.amount);
    InventoryData& item = *shown.Datas.emplace_back(New<InventoryData>());
    item.ItemID = prize.itemID;
    item.Amount = prize.amount;
    return shown;
}

void WritePrizes(Account& player, const ArenaFight& fight, bool isWin, OutPacket& reply) {
    Gains boxes = isWin ? GrantStarRewards(player, fight.opponent->stars) : Gains();
    if (!boxes.list.Datas.empty()) Count(player, _tagQUESTCATEGORY::PVP_GET_REWARDBOX);
    reply << boxes.list << boxes.heroes << Tickets(player);
    if (isWin) reply << fight.opponent->stars;
    // A revenge closes no offer, so it must not pay for the six again. Without a revenge this
    // comes once per deal, because a beaten offer cannot be attacked any more.
    reply << (fight.avenges > 0 ? ListInventoryDatas() : MailAllClearReward(player));
}

}  // namespace

DESCRIBE(ArenaFight, opponent, slot, avenges, season, header)

void LoseUnreportedFight(Account& player) {
    constexpr int BROKEN_OFF = 3;
    if (std::as_const(player).Part<ArenaFight>().opponent->csn == 0) return;
    // Taken before the season is compared, so a fight from a season that is over is dropped for
    // good and changes neither points nor counts.
    Ptr<ArenaFight> fight = TakeFight(player);
    if (fight->season != ArenaStanding(player).nSeason) return;
    fight->header->nReplayDataError = BROKEN_OFF;
    SettleFight(player, *fight, _tagGAME_RESULT_TYPE::LOSE, fight->header, New<ReplayInGameData>());
}

ANSWER(CI_Arena_Start, RESULT) {
    constexpr int NO_TICKET = 20811;
    int slot = request.Decode4(), csn = request.Decode4(), avenges = request.Decode4();
    Ptr<DeckData> deck = ReadAttackers(player, request);
    Ptr<ReplayData> header = request.BytesAvalable() > 0 ? Read<ReplayData>(request) : New<ReplayData>();
    NeedOpenArena();
    // The fight left open has to be settled before the offer is looked up. Its loss may alter the
    // points of the same slot, and its record is overwritten further down.
    LoseUnreportedFight(player);
    Ptr<ArenaOffer> opponent = avenges > 0 ? RevengeOn(player, avenges) : OfferIn(player, slot);
    // The client names both the slot and the serial. If they disagree, its list is out of date,
    // and the attack is refused before a ticket is spent.
    Need(opponent->csn == csn);
    Need(!opponent->isBeaten, Refusal::ALREADY_DONE);
    Pay(player, _tagITEMID::ARENA_TICKET, 1, NO_TICKET);
    Count(player, _tagQUESTCATEGORY::PVP_ENTER_TOTAL);

    auto& fight = player.Part<ArenaFight>();
    // A deep copy, for SettleFight changes the stored offer. The fight keeps the points and stars
    // that the opponent had at the start.
    fight.opponent = CopyDeep(opponent);
    fight.slot = slot;
    fight.avenges = avenges;
    fight.season = ArenaStanding(player).nSeason;
    fight.header = header;
    reply << Tickets(player) << deck << ListInventoryDatas();
}

ANSWER(CI_Arena_Start_Defense_Test, RESULT) {
    reply << ReadAttackers(player, request);
}

ANSWER(CI_Arena_Result, FLAG) {
    constexpr int HERO_EXP_OF_WIN = 100, SHARE_OF_LOSER = 4;
    auto result = Read<BattleResultData>(request);
    auto questCounters = Read<ValueDatas>(request);
    int slot = request.Decode4(), avenges = request.Decode4();
    request.Decode4();  // whether the player has left
    request.Decode4();  // whether the team has played by itself
    auto record = Read<ReplayData>(request);
    auto moves = Read<ReplayInGameData>(request);
    Ptr<ArenaFight> fight = TakeFight(player);
    const ArenaOffer& opponent = *fight->opponent;
    // The result must fit the fight that was begun in opponent, slot and revenge. With no fight
    // under way the serial is 0 and the first test fails.
    Need(opponent.csn > 0 && opponent.csn == result->nRID && fight->slot == slot && fight->avenges == avenges,
         Refusal::NOT_NOW);
    CountBattleQuests(player, *questCounters);

    bool isWin = result->eResult == _tagGAME_RESULT_TYPE::WIN,
         isDraw = result->eResult == _tagGAME_RESULT_TYPE::DRAW;
    // Read before SettleFight, whose points may move the player into another grade; the honour is
    // that of the grade in which the fight was fought.
    int honour = OwnArenaGrade(player)->excelData.win_honor_count;
    Ptr<DeckData> deck =
        DataAt(Character(player).mStageDeckData->Datas, _tagDEFAULT::ARENA_ATTACK_DECK_INDEX);
    deck->SetSlotOrders(record->sAttackerHeroData->sDeckData->slotOrders);  // as the player has arranged it
    HeroDatas team = TrainDeck(player, *deck, isWin ? HERO_EXP_OF_WIN : 0);
    // A win pays out the whole store and empties it. After a defeat or a draw the store stays for
    // the next win.
    int bonus = isWin ? std::exchange(ArenaStanding(player).nBufferDefenseArenaPoint, 0)
                      : 0;  // for defences that held
    int points = SettleFight(player, *fight, result->eResult, record, moves, bonus);
    // Added before the standing is written to the reply and before WritePrizes, which counts back
    // from the new total.
    if (isWin) ArenaStanding(player).nArenaStar += opponent.stars;
    Count(player, DeedsOfArenaPoints(ArenaStanding(player).nArenaPoint));
    // With 20 points and a bonus of 5 this writes 25 for the player, -20 for the opponent, and
    // then the 5.
    reply << result << team << ArenaStanding(player) << points + bonus << -points << bonus << avenges;
    if (avenges > 0) reply << DataAt(player.Part<ArenaAttacks>().revengesToday->Datas, opponent.csn);

    // A defeat or a draw brings a quarter, rounded down but at least 1: 50 gives 12, and 3 gives 1
    // instead of 0.
    Gains reward =
        Grant(player, _tagITEMID::HONORPOINT, isWin ? honour : std::max(honour / SHARE_OF_LOSER, 1));
    if (isWin) {
        if (avenges > 0) Count(player, _tagQUESTCATEGORY::PVP_WIN_REVENGE);
        Count(player, DeedsOfArenaWin(*result, team, *ArenaOpponent(player, opponent, slot)));
        if (opponent.isNPC)
            reward += Grant(player, _tagITEMID::GEM,
                            NeedRow<DataStage_Arena_NPC_Deck>(opponent.csn).NPC_Reward_Count);
        reply << ListInventoryDatas();  // nothing drops in the arena
    }
    reply << reward.list;
    // A draw wins no stars, but it may be the last of the six that was missing, so it goes through
    // the prizes too. It leaves the streak as it is.
    if (isWin || isDraw)
        WritePrizes(player, *fight, isWin, reply);
    else
        BreakWinningStreak(player);
}
