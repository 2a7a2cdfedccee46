/*
 * Answers the client's boss raid requests and keeps the player's best fight for each element. A
 * start checks the place, the lock and the team, takes the ticket and the heroes' turn, and then
 * begins the battle; the result ends that battle before it notes the score and grants rewards. The
 * bests lie in two account parts under the same element key, and the rankings join them with rows
 * made from the other players. A new day frees the used heroes, and the sample notes its fights
 * with the same method as a reported one.
 */
#include "data/item/ItemID.h"
#include "data/raid/DataRaid_RaidBoss_Config.h"
#include "data/stage/AreaModeType.h"
#include "engine/base/Describe.h"
#include "engine/base/TolerantSort.h"
#include "net/Tuning.h"
#include "sandbox/account/Character.h"
#include "sandbox/account/LoginState.h"
#include "sandbox/guild/OwnGuild.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/item/Grant.h"
#include "sandbox/item/Pay.h"
#include "sandbox/player/Chance.h"
#include "sandbox/player/Moments.h"
#include "sandbox/server/Answer.h"
#include "sandbox/server/Refuse.h"
#include "sandbox/stage/Battles.h"
#include "sandbox/stage/Progress.h"
#include "sandbox/stage/RaidTeams.h"
#include "sandbox/world/Now.h"
#include "sandbox/world/OtherPlayers.h"
#include "state/hero/DeckData.h"
#include "state/hero/HeroData.h"
#include "state/item/InventoryData.h"
#include "state/social/FriendData.h"
#include "state/stage/BossRaidData.h"
#include "state/stage/LastBattleData.h"
#include "util/stage/BossRaids.h"
#include "util/stage/RaidDeeds.h"

// The boss raid: a ticket and fresh heroes for each fight, rewards by its grade, and a ranking for each boss.

namespace {

/// What the ranking says of the player's best fights besides `BossRaidDungeonDatas`, by element.
struct BestFightTimes : Record {
    // Both are written together with the best in NoteRaidFight, so an element that has a best also
    // has its date and time here; OwnRaidRank relies on that.
    OrderedMap<int, int> date, milliseconds;
};
DESCRIBE(BestFightTimes, date, milliseconds)

void NoteRaidFight(Account& player, const BossRaidResultData& fight) {
    auto& bests = player.Part<BossRaidDungeonDatas>();
    int element = fight.nDungeonElement;
    // Only a higher score replaces the best: with 500 kept, another 500 is dropped and the earlier
    // date stays. Without a best the bar is 0, so a fight that scored nothing leaves no entry.
    if (auto best = bests.GetData(element); fight.nDungeonScore <= (best ? best->nDungeonBestScore : 0))
        return;
    auto best = New<BossRaidDungeonData>();
    best->nCSN = Character(player).CSN;
    best->nDungeonElement = element;
    best->nDungeonBestScore = fight.nDungeonScore;
    best->heroScores = fight.heroScores;
    bests.SetData(best);
    player.Part<BestFightTimes>().date[element] = fight.tBattleTime;
    player.Part<BestFightTimes>().milliseconds[element] = fight.nRecordTime;
}

void PayForBossRaid(Account& player, const StageOfArea& place, const DeckData& deck) {
    // Column 0 is the lowest level that each hero must have, column 1 the least number of heroes.
    // Slots without one of the player's own heroes do not count towards it.
    auto condition = [](int column) {
        return DataRaid_RaidBoss_Config::Instance()->GetResource("hero_select_condition", column);
    };
    auto& area = place.area.excelData;
    Need(Tuning("c_lock_raidboss") != 1 && area.start_stage_vol > 0, Refusal::NOT_NOW);
    // A `prev_stage` below 1 means that no stage has to be won first.
    Need(area.prev_stage < 1 || IsCleared(player, area.prev_stage), Refusal::NOT_NOW);
    auto team = HeroesOfDeck(player, deck);
    Need(std::ranges::all_of(team, [&](auto& hero) { return hero->Level >= condition(0); }));
    Need(static_cast<int>(team.size()) >= condition(1));

    Pay(player, _tagITEMID::BOSSRAID_TICKET, 1);
    auto& used = player.Part<BossRaidDeckUseDatas>();
    // With this tuning on, the team's kinds are taken out of the used ones first, so UseHeroesOnce
    // has nothing to refuse. With it off, a single kind that has had its turn since the last new
    // day refuses the whole team.
    if (Tuning("c_raidboss_hero_use_overlap_disable") != 0)
        for (auto& hero : team) used.Datas.Remove(hero->HeroID);
    UseHeroesOnce(used, team);
}

// Leaves the play date and time unset: only OwnRaidRank fills them in, for the player's own row.
Ptr<BossRaidRankingData> RaidRankOf(const FriendData& person, const BossRaidDungeonData& best) {
    auto row = New<BossRaidRankingData>();
    row->nCSN = person.FriendCSN;
    row->Name = person.Name;
    row->GuildSN = person.GuildSN;
    row->GuildName = person.GuildName;
    row->GuildEmblemType = person.GuildEmblemType;
    row->nDungeonElement = best.nDungeonElement;
    row->nDungeonBestScore = best.nDungeonBestScore;
    row->heroScores = best.heroScores;
    return row;
}

// Holds one row, or none while the player has no best for that element.
BossRaidRankingDatas OwnRaidRank(Account& player, int element) {
    BossRaidRankingDatas own;
    if (auto best = player.Part<BossRaidDungeonDatas>().GetData(element)) {
        Ptr<BossRaidRankingData> row = RaidRankOf(*OwnFriendData(player), *best);
        row->nPlayDate = player.Part<BestFightTimes>().date[element];
        row->nPlayTime = player.Part<BestFightTimes>().milliseconds[element];
        own.SetData(row);
    }
    return own;
}

/// The best of all, or of those with that name.
BossRaidRankingDatas RaidRanking(Account& player, int element, const std::optional<std::string>& name = {}) {
    constexpr size_t RANKS = 30;
    std::vector<Ptr<BossRaidRankingData>> rows;
    if (auto own = OwnRaidRank(player, element).GetData(Character(player).CSN);
        own && (!name || own->Name == name))
        rows.push_back(own);
    for (const OtherPlayer& other : OtherPlayers())
        if (!name || other.name == name)
            rows.push_back(RaidRankOf(*other.AsFriend(), *other.BestRaidFight(element)));
    // The whole list is sorted before it is cut, or a high score that was added late would be
    // lost.
    TolerantSort(rows, [](auto& a, auto& b) { return a->nDungeonBestScore > b->nDungeonBestScore; });

    BossRaidRankingDatas ranking;
    // `first` must not be asked for more rows than there are: 12 rows give min(12, 30) = 12, and
    // 45 give 30.
    for (auto& row : std::span(rows).first(std::min(rows.size(), RANKS))) ranking.SetData(row);
    return ranking;
}

}  // namespace

ANSWER(CI_BossRaid_Dungeon, PLAIN) {
    reply << request.Decode4() << player.Part<BossRaidDungeonDatas>();
}

ANSWER(CI_BossRaid_DeckUse, PLAIN) {
    reply << player.Part<BossRaidDeckUseDatas>();
}

ANSWER(CI_BossRaidStartDungeon, FLAG) {
    constexpr int NO_PRACTICE = 0;
    int index = request.Decode4(), key = request.Decode4();
    Ptr<DeckData> deck = ReadFightingDeck(player, request);
    StageOfArea place(index);
    Need(place.mode == AreaModeType::BossRaidDungeon);
    // A resumed battle keeps the deck that it was begun with: the reply takes it from
    // UnfinishedBattle, not from this request.
    if (!Resumes(player, index, key)) {
        // Payment comes before the battle begins. Otherwise a refused team would leave a battle
        // behind that Resumes could let in without a ticket.
        PayForBossRaid(player, place, *deck);
        BeginBattle(player, index, key, deck);
        SetDeck(player, deck);
    }
    reply << Character(player).EnterBossRaid << index << key << UnfinishedBattle(player).sLastDeckData
          << NO_PRACTICE << ListInventoryDatas();
}

ANSWER(CI_BossRaid_Result, FLAG) {
    BattleReport report(request);
    auto fight = Read<BossRaidResultData>(request);
    StageOfArea place(report.result->nStageIndex);
    // The score comes a second time after the fight; both must agree.
    Need(request.Decode4() == fight->nDungeonScore && fight->nDungeonScore >= 0);
    // In a raid area the stage's number is the boss's element. Without this check a score could be
    // noted for another boss than the one fought.
    Need(place.mode == AreaModeType::BossRaidDungeon &&
         fight->nDungeonElement == place.stage.excelData.stage);
    // Refuses when this battle is not under way, so the same result sent twice is neither noted
    // nor rewarded again.
    HeroDatas team = EndRaidBattle(player, report);
    // Our own clock replaces the reported time, and must do so before NoteRaidFight copies it as
    // the date of a best.
    fight->tBattleTime = Now();
    NoteRaidFight(player, *fight);

    Gains gains;
    // The grade follows from this fight's score, not from the best, so a weaker fight is paid by
    // its own grade. Without a grade the gains stay empty.
    if (auto grade = BossRaids::GradeOfScore(fight->nDungeonElement, fight->nDungeonScore))
        for (int group : grade->excelData.RewardGroups()) gains += Grant(player, Draw(player, group));
    reply << report.result << team << gains.list << gains.heroes << player.Part<BossRaidDungeonDatas>()
          << fight;
    Count(player, DeedsOfBossRaid(report.result->nStageIndex, *fight, team));
}

ANSWER(CI_BossRaid_Ranking, PLAIN) {
    reply << request.Decode4();
    // The two loops stay apart because the reply holds all rankings first and then all own rows.
    // The own row is sent even when the ranking was cut above it.
    for (int element = 1; element <= BossRaids::ELEMENTS; ++element) reply << RaidRanking(player, element);
    for (int element = 1; element <= BossRaids::ELEMENTS; ++element) reply << OwnRaidRank(player, element);
}

ANSWER(CI_BossRaid_FindRankUser, RESULT) {
    std::string name = request.DecodeStr();
    [[maybe_unused]] int shownElement = request.Decode4();
    for (int element = 1; element <= BossRaids::ELEMENTS; ++element)
        reply << RaidRanking(player, element, name);
}

ON(NEW_DAY, BossRaid) {
    player.Part<BossRaidDeckUseDatas>().Datas.Clear();
}

AT_LOGIN(BossRaid) {
    login.dBossRaidDeckUseDatas = player.Part<BossRaidDeckUseDatas>();
}

/// All bosses but the last were fought, some days ago.
ON(ADVANCED_SAMPLE, BossRaid) {
    constexpr int BEST_OF_A_HERO[] = {3'000'000, 400'000, 1'000'000, 150'000};
    // Seeded with the CSN, so the dice fall the same way each time for the same account.
    Chance dice(Character(player).CSN);
    // The element counts along with the table: 400'000 belongs to element 2, fought two days ago,
    // where each hero adds between 80'000 and 400'000 to the score.
    for (int element = 0; int most : BEST_OF_A_HERO) {
        BossRaidResultData fight;
        fight.nDungeonElement = ++element;
        fight.tBattleTime = Now() - element * A_DAY;
        fight.nRecordTime = dice.Between(90'000, 240'000);
        for (int heroID : FirstHeroKinds(player, DeckData::SLOTS))
            fight.nDungeonScore += fight.heroScores[heroID] = dice.Between(most / 5, most);
        NoteRaidFight(player, fight);
    }
}
