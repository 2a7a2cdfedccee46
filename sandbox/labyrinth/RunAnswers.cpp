// A run as a whole: entering, beginning anew, the season's end, the ranking and the rewards for floors.
#include "data/labyrinth/DataLabyrinth_Labyrinth_restart_reward.h"
#include "data/stage/DataStage_AreaBase.h"
#include "engine/base/TimeSpans.h"
#include "net/Tuning.h"
#include "sandbox/account/LoginState.h"
#include "sandbox/guild/OwnGuild.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/labyrinth/Labyrinth.h"
#include "sandbox/player/Chance.h"
#include "sandbox/player/Moments.h"
#include "sandbox/player/Rounds.h"
#include "sandbox/quest/QuestClaims.h"
#include "sandbox/server/Answer.h"
#include "sandbox/stage/Progress.h"
#include "sandbox/world/Now.h"
#include "sandbox/world/OtherPlayers.h"
#include "state/Defaults.h"
#include "state/social/FriendData.h"
#include "state/social/RankingData.h"
#include "util/labyrinth/TalismanOffer.h"
#include "util/stage/Seasons.h"

namespace {

// Entry during the count is refused with this number, and the message about a season's end begins
// with it.
constexpr int LABYRINTH_IS_COUNTED = 40370;

// Enter and Reset answer with the same layout, so a change of order here changes both. The points
// are no part of the run, and are therefore counted from the bag at the moment of writing.
void WriteWholeRun(Account& player, OutPacket& reply) {
    const LabyrinthRun& run = player.Part<LabyrinthRun>();
    reply << run.place << run.tiles << run.heroes << run.monsters << run.talismans
          << StackOf(_tagITEMID::TALISMAN_POINT, AmountOf(player, _tagITEMID::TALISMAN_POINT));
}

/// Some floors back, with as many of the blessings as that floor allows, and points for new ones.
void BeginRunFurtherBack(Account& player, LabyrinthRun& run) {
    // A zero in c_labyrinth_restart_activate closes this way back for everybody, however deep the
    // run is.
    Need(run.place->nLabyrinthFloor >= Tuning("c_labyrinth_restart_activate_floor") &&
             Tuning("c_labyrinth_restart_activate") != 0,
         Refusal::NOT_NOW);
    // The run never begins below floor 1: were the tuning 10, floor 25 would lead to 15 and floor
    // 8 to 1.
    int floor = std::max(1, run.place->nLabyrinthFloor - Tuning("c_labyrinth_restart_floor"));
    auto& start = NeedRow<DataLabyrinth_Labyrinth_restart_reward>(floor);
    // The blessings are gathered before BeginRun and set again after it, since they have to
    // survive the new beginning.
    std::vector<Ptr<LabyrinthTalismanData>> kept;
    for (int kind : TalismanKinds(_tagLABYRINTH_TALISMAN_BUFF_TYPE::BUFF))
        if (auto held = run.talismans->GetData(kind)) kept.push_back(held);
    // Chance decides which blessings are lost, one at a time. With five held and three allowed,
    // the first draw is among five and the second among four.
    while (std::ssize(kept) > start.talisman_max_cnt)
        kept.erase(kept.begin() + Dice(player).Below(static_cast<int>(kept.size())));

    BeginRun(player, floor);
    for (auto& talisman : kept) run.talismans->SetData(talisman);
    Grant(player, start.labyrinthreward_id1, start.labyrinthreward_cnt1);
}

/// The points for blessings lie in the bag.
void BeginRunOfSeason(Account& player, int season) {
    LabyrinthRun& run = player.Part<LabyrinthRun>();
    Ptr<InventoryData> points =
        StackOf(_tagITEMID::TALISMAN_POINT, AmountOf(player, _tagITEMID::TALISMAN_POINT));
    // The old run is filed under the season that it still carries, so this has to happen before
    // BeginRun.
    PutRoundAway(player, "labyrinth", run.place->nSeason, {&run, &*points});
    BeginRun(player, 1);
    // The stack is separate from the bag, so restored points reach the player only through Grant.
    // If nothing was put away for this season, the stack may still hold the old season's amount,
    // which must not be paid out again.
    if (TakeRoundBack(player, "labyrinth", season, {&run, &*points}) && points->Amount > 0)
        Grant(player, points->ItemID, points->Amount);
}

}  // namespace

ANSWER(CI_Labylinth_Enter, RESULT) {
    Need(IsCleared(player, NeedRow<DataStage_AreaBase>(_tagDEFAULT::LABYRINTH_ROOT_INDEX).prev_stage),
         Refusal::NOT_NOW);
    int season = Seasons::Labyrinth(Now()).number;
    // Looking back by the time of the count must still find the same season. The labyrinth
    // therefore stays shut for that long after each change: with an hour of counting, an entry ten
    // minutes into a season is refused.
    Need(Seasons::Labyrinth(Now() - Tuning("c_labyrinth_calculate_time")).number == season,
         LABYRINTH_IS_COUNTED);
    auto& run = player.Part<LabyrinthRun>();
    // A map index below 1 means that no run has begun yet. A run of the present season is simply
    // continued.
    if (run.place->nLabyrintMapIndex < 1 || run.place->nSeason != season) BeginRunOfSeason(player, season);
    // CATCH_UP announces the season's end only to players with this mark.
    run.isVisited = true;
    WriteWholeRun(player, reply);
}

ANSWER(CI_Labylinth_Reset, RESULT) {
    constexpr int SECONDS_BETWEEN_RESETS = A_DAY;
    bool isFromFirstFloor = request.Decode4() != 0;
    LabyrinthRun& run = OpenRun(player);
    Need(Now() >= run.place->nNextResetTime, Refusal::NOT_NOW);
    isFromFirstFloor ? BeginRun(player, 1) : BeginRunFurtherBack(player, run);
    // This is set only once the new run stands, so a refusal in BeginRunFurtherBack does not start
    // the day of waiting.
    run.place->nNextResetTime = Now() + SECONDS_BETWEEN_RESETS;
    WriteWholeRun(player, reply);
}

ANSWER(CI_Labyrinth_Ranking, RESULT) {
    constexpr int DAYS_OF_SEASON = 14, HALLS = 9;
    constexpr int FLOORS_OF_A_DAY = 2;  // for the strongest player
    // The days left are rounded down: with three and a half days to go, 14 - 3 makes it day 11.
    int day = DAYS_OF_SEASON - (Seasons::Labyrinth(Now()).end - Now()) / A_DAY;
    RankingDatas ranking;
    for (const OtherPlayer& other : OtherPlayers()) {
        // Multiplying before dividing keeps the fractions of a level. On day 11 the first in the
        // list reaches floor 22, and a player of half that level floor 11.
        int floor = std::max(1, FLOORS_OF_A_DAY * day * other.level / OtherPlayers().front().level);
        // The halls come from the CSN, so they stay the same from one request to the next. CSN 25
        // gives 25 % 9 + 1 = 8.
        int score = floor * _tagDEFAULT::LABYRINTH_SCORE_PER_FLOOR + other.CSN % HALLS + 1;
        ranking.Datas.push_back(other.AsRank(score));
    }
    // A player without a score this season is left out. The own entry is added last, and as the
    // sort is stable, it stands behind others with an equal score.
    if (int score = RunOfThisSeason(player).place->nBestScore; score > 0)
        ranking.Datas.push_back(RankOf(*OwnFriendData(player), score));
    std::ranges::stable_sort(ranking.Datas, std::greater(), [](auto& rank) { return rank->nScore; });
    reply << ranking;
}

CLAIM_RULE(LabyrinthFloors) {
    if (quest.Type() != _tagQUESTTYPE::LABYRINTH_REWARD_QUEST) return {};
    // What counts is the best floor, not the one on which the run stands now.
    return player.Part<LabyrinthRun>().place->nBestLabyrinthFloor >= quest.excelData.require;
}

AT_LOGIN(Labyrinth) {
    const LabyrinthRun& run = std::as_const(player).Part<LabyrinthRun>();
    login.sLabyrinthData = *run.place;
    login.dLabyrinthTileDatas = *run.tiles;
    login.dMyLabyrinthUseHeroData = *run.heroes;
    login.dMonsterLabyrinthUseHeroData = *run.monsters;
    login.dLabyrinthTalismanDatas = *run.talismans;
}

ON(CLOCK_SET_BACK, Labyrinth) {
    // A reset at the later time has set a mark one day beyond it. With the clock put back three
    // days, the player would otherwise wait four.
    NoLater(player.Part<LabyrinthRun>().place->nNextResetTime);
}

/// Who was in there since logging in is told that the season is over. The run stays until the next entry.
ON(CATCH_UP, Labyrinth) {
    const LabyrinthRun& run = std::as_const(player).Part<LabyrinthRun>();
    if (!run.isVisited || run.place->nSeason == Seasons::Labyrinth(Now()).number) return;
    // Clearing the mark keeps the message from being repeated at the next catching up. The run
    // itself still names the old season, which the message passes on.
    player.Part<LabyrinthRun>().isVisited = false;
    OutPacket news(PacketProtocol::EINTERCLIENT::IC_Labyrinth_SeasonEnd_Message);
    news << LABYRINTH_IS_COUNTED << run.place->nSeason;
    player.pushes.push_back(news);
}

ON(AFTER_LOGIN, Labyrinth) {
    // A mark from before this login must not lead to a message. Write access is asked for only if
    // there is something to clear.
    if (std::as_const(player).Part<LabyrinthRun>().isVisited) player.Part<LabyrinthRun>().isVisited = false;
}

/// At the entry of a cursed floor, with a battered party, and a tile of every kind close by.
ON(ADVANCED_SAMPLE, Labyrinth) {
    using enum _tagLABYRINTH_TILE_TYPE;
    constexpr int FLOOR = 15, POINTS = 420;
    BeginRun(player, FLOOR);
    auto& run = player.Part<LabyrinthRun>();
    // The index is raised before its use, so the nine tiles lie directly behind the entry tile,
    // which is left as it is.
    for (int index = LabyrinthRun::ENTRY_TILE;
         auto kind : {RECORVERY, TALISMAN_SHOP, REVIVAL, TREASURE_BOX, HIGH_WAR, REMOVE_DEBUFF,
                      SECRET_PASSAGE, NORMAL_WAR, NORMAL_WAR})
        run.tiles->SetData(MakeTile(player, ++index, kind));
    for (int kind : {1001, 1001, 1011, 1021, 1021, 1021, 2001, 2011, 3011, 3041, 4001, 9001, 9011, 9011})
        TakeTalisman(player, kind);
    Grant(player, _tagITEMID::TALISMAN_POINT, POINTS);

    constexpr int HEALTH[] = {100, 72, 45, 88, 0, 30, 0}, LABYRINTH_DECK = 140000;
    HeroMap party;
    for (auto& [hsn, hero] : Heroes(player)) {
        // The run notes health by the kind of hero, so a second hero of the same kind is passed
        // over.
        if (party.Count() == std::ssize(HEALTH) || run.heroes->GetData(hero->HeroID)) continue;
        // The size of the party is also the index into HEALTH, so the health has to be noted
        // before the hero is added. The third one accepted gets 45, the fifth and seventh have
        // fallen.
        NoteHealth(*run.heroes, hero->HeroID, hsn, HEALTH[party.Count()]);
        party.Set(hsn, hero);
    }
    SetDeck(player, DeckOf(party, LABYRINTH_DECK));
}
