// Whom the player may attack.
#include "sandbox/arena/Opponents.h"

#include "data/hero/DataHero_Tower.h"
#include "data/stage/arena/DataStage_Arena_NPC_Base.h"
#include "data/stage/arena/DataStage_Arena_NPC_Deck.h"
#include "engine/base/Describe.h"
#include "net/Tuning.h"
#include "sandbox/account/Character.h"
#include "sandbox/arena/ArenaLog.h"
#include "sandbox/arena/Fights.h"
#include "sandbox/arena/Standing.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/item/Pay.h"
#include "sandbox/player/Chance.h"
#include "sandbox/quest/Quests.h"
#include "sandbox/server/Answer.h"
#include "sandbox/world/Now.h"
#include "sandbox/world/OtherPlayers.h"
#include "state/Defaults.h"
#include "util/stage/Seasons.h"

DESCRIBE(ArenaOffer, csn, isNPC, points, stars, isBeaten)
DESCRIBE(ArenaOffers, slots, season)

namespace {

constexpr int ARENA_DEFENDERS = 4;

/// As strong as who has his points, or wins over rivals alone would lead to the top.
void RaiseToEquals(ArenaMatchUserData& rival) {
    // Takes the first in the list whose points are not above the rival's. That is the nearest one
    // only as long as the list runs from the most points to the fewest. If nobody is that low, the
    // rival stays as its row made it.
    auto equal = std::ranges::find_if(OtherPlayers(),
                                      [&](auto& other) { return other.arenaPoints <= rival.nArenaPoint; });
    if (equal == OtherPlayers().end()) return;
    rival.nPlayerExp = std::max(rival.nPlayerExp, ExpOfPlayerLevel(equal->level));
    Ptr<HeroDatas> equals = equal->Heroes();
    // The heroes are paired by their place in the two maps, not by kind or serial, so the other
    // player must have at least as many as the rival. Stars and level can only rise, a hero of
    // level 40 beside one of 55 becoming 55, while the runes are replaced.
    for (auto model = equals->Datas.begin(); auto& [serial, hero] : rival.mHeroDatas->Datas) {
        const HeroData& other = *(model++)->second;
        hero->StarGrade = std::max(hero->StarGrade, other.StarGrade);
        hero->dRuneDatas = other.dRuneDatas;
        SetLevel(*hero, std::max(hero->Level, other.Level));
    }
}

void FillRival(ArenaMatchUserData& rival) {
    constexpr int FIRST_SERIAL = 8'000'000;
    const auto& deck = NeedRow<DataStage_Arena_NPC_Deck>(rival.nDefenderCSN);
    rival.sUserName = deck.NPC_Name;
    rival.nPlayerExp = ExpOfPlayerLevel(deck.NPC_Level);
    for (int key : {deck.Hero_Select_1, deck.Hero_Select_2, deck.Hero_Select_3, deck.Hero_Select_4}) {
        const auto& row = NeedRow<DataStage_Arena_NPC_Base>(key);
        Ptr<HeroData> hero = MakeHero(row.HeroID, row.Grade);
        // The serial comes from the row's key, so key 12 gives 8000012. The four keys of a deck
        // must differ, or two heroes would share a serial.
        hero->HSN = FIRST_SERIAL + key;
        hero->UserCSN = rival.nDefenderCSN;
        SetLevel(*hero, row.HeroLv);
        rival.mHeroDatas->Datas.Set(hero->HSN, hero);
    }
    // Comes last, because it compares with the levels and stars set from the rows.
    RaiseToEquals(rival);
}

// The record and the towers are worked out from the level alone. Level 40 gives 40 attacks won and
// 10 lost, 13 defences held and 10 lost, and a tower with index 2 gets 40 / 8 = 5.
void FillOtherPlayer(ArenaMatchUserData& opponent, const OtherPlayer& other) {
    opponent.sUserName = other.name;
    opponent.nPlayerExp = ExpOfPlayerLevel(other.level);
    opponent.nAttackSuccessCount = other.level;
    opponent.nAttackFailCount = opponent.nDefenseFailCount = other.level / 4;
    opponent.nDefenseSuccessCount = other.level / 3;
    Ptr<HeroDatas> heroes = other.Heroes();
    for (auto& [serial, hero] : heroes->Datas)
        if (opponent.mHeroDatas->Datas.Count() < ARENA_DEFENDERS)
            opponent.mHeroDatas->Datas.Set(serial, hero);
    for (auto& row : DataHero_Tower::Instance()->GetResEnumerator()) {
        auto tower = New<GuardTowerData>();
        tower->GuardTowerDataIndex = row.excelData.skill_id;
        tower->Level = other.level / (6 + tower->GuardTowerDataIndex);
        opponent.mGuardTowerData->SetData(tower);
    }
}

/// The strongest that is not above the player's level.
int RivalOf(const Account& player) {
    // Each later row that is not above the player's level replaces the one before, so the rows
    // must rise in level for the last one to be the strongest. If all are above the player, the
    // first row remains.
    int chosen = 0;
    for (auto& deck : DataStage_Arena_NPC_Deck::Instance()->GetResEnumerator())
        if (chosen == 0 || deck.excelData.NPC_Level <= LevelOf(player)) chosen = deck.excelData.NPC_Deck_ID;
    return chosen;
}

/// A rival of the computer's, and five players from a little below the player to far above.
void DealOffers(Account& player) {
    constexpr int FREE_AFTER = 10 * 60, SPREAD = 30;
    ArenaData& own = ArenaStanding(player);
    auto& offers = player.Part<ArenaOffers>();
    offers.season = own.nSeason;
    offers.slots.clear();
    auto add = [&](int csn, int points) {
        ArenaOffer& offer = *offers.slots.emplace_back(New<ArenaOffer>());
        offer.csn = csn;
        offer.points = points;
        offer.stars = ArenaStarsFor(own.nArenaPoint, points);
    };
    add(RivalOf(player), own.nArenaPoint);
    offers.slots.front()->isNPC = true;
    // A copy, from which each player dealt is removed so that nobody is offered twice. It must
    // hold at least five.
    std::vector<OtherPlayer> left(OtherPlayers().begin(), OtherPlayers().end());
    for (int lead : {-90, -10, 90, 160, 330}) {
        // With 1000 points and a lead of 160, the wanted points lie between 1130 and 1190. The
        // offer takes the real points of the nearest player, and its stars follow from those.
        int wanted = own.nArenaPoint + lead + Dice(player).Between(-SPREAD, SPREAD);
        auto nearest = std::ranges::min_element(
            left, {}, [=](auto& other) { return std::abs(other.arenaPoints - wanted); });
        add(nearest->CSN, nearest->arenaPoints);
        left.erase(nearest);
    }
    own.nAttackStage = 0;
    own.nRemainResetTime = Now() + FREE_AFTER;
}

void WriteOffers(Account& player, OutPacket& reply) {
    ArenaMatchUserDatas opponents;
    for (int slot = 1; auto& offer : player.Part<ArenaOffers>().slots) {
        opponents.Datas.Set(slot, ArenaOpponent(player, *offer, slot));
        ++slot;
    }
    reply << ArenaStanding(player) << opponents;
}

}  // namespace

int ArenaStarsFor(int ownPoints, int opponentPoints) {
    constexpr int HARD = 50, EXPERT = 250;
    int lead = opponentPoints - ownPoints;
    // Each comparison adds 1 when true: a lead of 49 gives one star, 50 gives two, 250 gives
    // three.
    return 1 + (lead >= HARD) + (lead >= EXPERT);
}

Ptr<ArenaMatchUserData> ArenaOpponent(const Account& player, const ArenaOffer& offer, int slot) {
    auto opponent = New<ArenaMatchUserData>();
    opponent->nSN = opponent->nMatchSlot = slot;
    opponent->nIsNPC = offer.isNPC;
    opponent->nAttackerCSN = Character(player).CSN;
    // The serial and the points must be set before the fill functions run, for FillRival finds its
    // row by the one and its equals by the other. The deck further down is in turn built from the
    // heroes they fill in.
    opponent->nDefenderCSN = opponent->sHeroAccountStat->nCSN = offer.csn;
    opponent->nArenaPoint = offer.points;
    opponent->nMasterGradeRatio = offer.isNPC ? 1000 : MasterRatioOfOther(offer.points);
    opponent->nRewardArenaStar = offer.stars;
    opponent->isAlive = !offer.isBeaten;
    if (offer.isNPC)
        FillRival(*opponent);
    else
        FillOtherPlayer(*opponent, *Need(FindOtherPlayer(offer.csn)));

    opponent->sDeckList =
        DeckOf(opponent->mHeroDatas->Datas, _tagDEFAULT::ARENA_DEFENSE_DECK_INDEX, ARENA_DEFENDERS);
    // The dice start from the opponent's serial, so the places can be drawn again alike each time
    // the opponent is rebuilt. A hex leaves the list once taken: after a 3, the next defender
    // draws from 1, 2, 4, 5 and 6.
    Chance dice(offer.csn);
    std::vector<int> hexes{1, 2, 3, 4, 5, 6};
    for (int place = 0; place < ARENA_DEFENDERS; ++place)
        std::erase(hexes, opponent->sDeckList->slotOrders[place] = int{dice.OneOf(hexes)});
    return opponent;
}

ANSWER(CI_Arena_Match_List, RESULT) {
    NeedOpenArena();
    // An open fight is settled first, since dealing would replace the offer it belongs to. The
    // offers themselves stay until they are missing or the season has changed.
    LoseUnreportedFight(player);
    LetOthersAttack(player);
    if (auto& offers = player.Part<ArenaOffers>();
        offers.slots.empty() || offers.season != ArenaStanding(player).nSeason)
        DealOffers(player);
    WriteOffers(player, reply);
    reply << TakeUntoldAttacks(player);
}

ANSWER(CI_Arena_Match_Create, RESULT) {
    bool isFree = request.Decode4() > 0;
    NeedOpenArena();
    // The wait applies to free lists only. DealOffers starts it anew after a paid one as well.
    Need(!isFree || Now() >= ArenaStanding(player).nRemainResetTime, Refusal::NOT_NOW);
    LoseUnreportedFight(player);
    DealOffers(player);
    Count(player, _tagQUESTCATEGORY::PVP_MATCHUSER_REFRESH);
    WriteOffers(player, reply);
    reply << int{isFree};
    if (!isFree) reply << Pay(player, _tagITEMID::GEM, Tuning("c_arena_enemy_reset_cost"));
}
