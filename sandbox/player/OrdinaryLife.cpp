/*
 * Gives an account three weeks of play by setting the servers' clock back and sending the requests
 * that a client would. Each day has two halves: gifts, draws, runes and battles first, then two
 * hours later the care of heroes, guild, friends and quests. The helpers look at the account,
 * decide what is worth asking for, and hand it to Ask. Since the requests go to the same answers
 * that serve a client, many steps first check whether theirs can be granted.
 */
#include "sandbox/player/OrdinaryLife.h"

#include <set>

#include "data/RowOf.h"
#include "data/item/ItemID.h"
#include "data/main/heroes/DataMain_Awaken.h"
#include "data/main/heroes/DataMain_DrawStructure.h"
#include "data/main/heroes/DataMain_HeroRewardExp.h"
#include "data/quest/DataQuest_Achievement.h"
#include "data/stage/DataStage_Tower_Floor.h"
#include "engine/base/Clock.h"
#include "net/Tuning.h"
#include "net/requests/shop/Summons.h"
#include "sandbox/account/Character.h"
#include "sandbox/account/Days.h"
#include "sandbox/account/Mailbox.h"
#include "sandbox/account/Tickets.h"
#include "sandbox/arena/Opponents.h"
#include "sandbox/arena/Standing.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/item/Goods.h"
#include "sandbox/item/Inventory.h"
#include "sandbox/player/Moments.h"
#include "sandbox/quest/Lessons.h"
#include "sandbox/quest/QuestClaims.h"
#include "sandbox/quest/Quests.h"
#include "sandbox/server/Answer.h"
#include "sandbox/social/Friends.h"
#include "sandbox/stage/Battles.h"
#include "sandbox/stage/Dungeons.h"
#include "sandbox/stage/Progress.h"
#include "sandbox/world/Now.h"
#include "sandbox/world/OtherPlayers.h"
#include "state/Defaults.h"
#include "state/arena/ReplayData.h"
#include "state/arena/ReplayInGameData.h"
#include "state/guild/GuildData.h"
#include "state/hero/DeckData.h"
#include "state/item/InventoryData.h"
#include "state/stage/BattleReportData.h"
#include "util/event/GameRules.h"
#include "util/hero/HeroChecks.h"
#include "util/item/RunePrices.h"
#include "util/quest/QuestGates.h"
#include "util/stage/Seasons.h"
#include "util/stage/StageQueries.h"
#include "util/stage/TowerSeasons.h"

namespace {

using enum PacketProtocol::ECLIENTINTER;
using Team = std::vector<HeroData*>;

constexpr int DAYS = 21, EVENING = 2 * AN_HOUR;

/// Sends what a client would send.
template <class... Fields>
void Ask(Account& player, PacketProtocol::ECLIENTINTER id, const Fields&... fields) {
    OutPacket packet(id);
    // The fields are written in the order given, each by the overload for its type. Both must
    // match what the answer reads, hence `uint8_t{false}` in some calls where a plain number
    // stands in others.
    static_cast<void>((packet << ... << fields));
    auto sent = packet.GetOutputSegment();
    InPacket request({sent.begin(), sent.end()});
    // What the answer replies is not looked at. The callers read the account again to see what has
    // come of it.
    Answer::Find(id)->Accept(request, player);
}

/// While it lives, the servers' clock can be set.
class TimeOfLife {
public:
    // Counts from the difference noted at the beginning, not from the last call, so calls do not
    // add up: 3 days and then 2 days means two days ago.
    void Set(int secondsAgo) { Clock::SetServerDifference(m_present - secondsAgo); }
    // Runs also when a step throws halfway, so the servers do not go on living in the past.
    ~TimeOfLife() { Clock::SetServerDifference(m_present); }

private:
    const int64_t m_present = Clock::ServerDifference();
};

// Heroes

const DataHero_HeroBase::Row& KindOf(const HeroData& hero) {
    return NeedRow<DataHero_HeroBase>(hero.HeroID);
}

/// The best of each kind; of one element only, if one is named.
Team BestTeam(Account& player, size_t size, int element = 0) {
    Team team;
    for (auto& [serial, hero] : Heroes(player))
        if (!UtilFunction::IsExceptionHero(hero->HeroID) &&
            (element == 0 || KindOf(*hero).elenemt == element))
            team.push_back(hero.Get());
    // Stars decide first, then the level. Between equals the lower serial comes first, because it
    // is negated.
    std::ranges::stable_sort(team, std::greater(), [](HeroData* hero) {
        return std::tuple(hero->StarGrade, hero->Level, -hero->HSN);
    });
    std::set<int> kinds;
    // Relies on the order above: the first hero of a kind, who is the best, enters the set, and
    // the later ones fail to and are removed.
    std::erase_if(team, [&](HeroData* hero) { return !kinds.insert(hero->HeroID).second; });
    // The minimum keeps resize from growing the team, which would add null heroes. A team can thus
    // be smaller than asked for, or empty.
    team.resize(std::min(team.size(), size));
    return team;
}

/// Draws with all scrolls but those for which a hero must be chosen.
void Summon(Account& player) {
    constexpr int NOT_CHOSEN = 0;
    for (auto& summon : DataMain_DrawStructure::Instance()->GetResEnumerator()) {
        auto& row = summon.excelData;
        bool takesScrolls = row.resource1 >= _tagITEMID::SUMMON_SCROLL && row.ID != MONTHLY_CHOICE_DRAW_ID;
        // Type 0 is open from the beginning; other types wait until a certain stage is won.
        bool isOpen = row.Type == 0 || IsCleared(player, Tuning("c_store_summon_open"));
        // Asked again before each draw, since draws use up both the scrolls and the free places.
        while (row.OnSale && takesScrolls && isOpen && AmountOf(player, row.resource1) >= row.count &&
               Heroes(player).Count() < Character(player).HeroInventorySlotLimitCount)
            Ask(player, CI_HeroGacha, row.ID, 1, 0, NOT_CHOSEN, 0);
    }
}

// NeedOffDuty answers by throwing. Only a Refusal means no here; other exceptions go on to the
// caller.
bool IsOffDuty(const Account& player, const HeroData& hero) {
    try {
        NeedOffDuty(player, hero);
        return true;
    } catch (const Refusal&) {
        return false;
    }
}

std::vector<int> SerialsOf(const Team& heroes) {
    std::vector<int> serials;
    for (auto* hero : heroes) serials.push_back(hero->HSN);
    return serials;
}

/// Who has learnt all that his stars allow gets another one, for as many others of the same stars. What else
/// the team does not need feeds its weakest.
void Raise(Account& player) {
    constexpr size_t TEAM = 6, FOOD = 5;
    constexpr int BENCH = 12;
    Team team = BestTeam(player, TEAM), others;
    auto isSpare = [&](HeroData& hero) {
        // Members of the team are never spare, so the pointers in `team` do not end up among the
        // heroes given away.
        return !std::ranges::count(team, &hero) && hero.Lock == 0 && IsOffDuty(player, hero);
    };
    auto spares = [&](int stars) {
        Team found;
        for (auto& [serial, hero] : Heroes(player))
            if (hero->StarGrade == stars && isSpare(*hero) && !UtilFunction::IsExceptionHero(hero->HeroID))
                found.push_back(hero.Get());
        return found;
    };
    for (HeroData* hero : team) {
        // Looked up anew for each hero, because those given for the one before are gone.
        Team given = spares(hero->StarGrade);
        auto needed = static_cast<size_t>(hero->StarGrade);
        // A hero of 4 stars at his highest level needs 4 spare ones of 4 stars; with 3 he waits
        // for another evening.
        if (hero->Level < HighestLevel(*hero) || given.size() < needed) continue;
        given.resize(needed);
        Ask(player, CI_GradeUpHeroes, std::vector{hero->HSN}, SerialsOf(given));
    }
    Team food = spares(3);
    HeroData* pupil = *std::ranges::min_element(team, {}, &HeroData::Level);
    // Feeding starts with 12 spare heroes of three stars and takes 5, so at least 7 are left for
    // raising stars.
    if (std::ssize(food) < BENCH || pupil->Level >= HighestLevel(*pupil)) return;
    food.resize(FOOD);
    Ask(player, CI_LevelUpHero, pupil->HSN, SerialsOf(food), uint8_t{false});
}

void AwakenWhoCan(Account& player) {
    constexpr int NO_DEFENDER = 0;
    for (HeroData* hero : BestTeam(player, 3)) {
        auto awakening = RowOf<DataMain_Awaken>(KindOf(*hero).awaken_id);
        bool canPay = AmountOf(player, _tagITEMID::SILVER) >= awakening->excelData.awaken_silver;
        // One material that falls short is enough to rule the awakening out. Heroes whose `Awaken`
        // is no longer 0 are passed over as well.
        for (auto [itemID, amount] : awakening->listMat) canPay &= AmountOf(player, itemID) >= amount;
        if (canPay && hero->Awaken == 0) Ask(player, CI_AwakenHero, hero->HSN, NO_DEFENDER);
    }
}

/// Fills empty slots from the bag, and spends what silver is left over on what is worn.
void WearRunes(Account& player) {
    constexpr int SAVINGS = 60'000, LEVEL = 6;
    for (HeroData* hero : BestTeam(player, 5)) {
        for (int slot = 1; slot <= 6; ++slot) {
            Ptr<InventoryData> best;
            // The highest ItemID counts as the best. Among equals the first one found stays, as
            // the comparison is strict.
            for (auto& [serial, stack] : Stacks(player))
                if (stack->sRuneData->ISN > 0 && stack->sRuneData->RuneSlot == slot &&
                    (!best || stack->ItemID > best->ItemID))
                    best = stack;
            if (best && !hero->dRuneDatas->GetData(slot))
                Ask(player, CI_RuneEquip, hero->HSN, best->ISN, best->ItemID, uint8_t{false}, uint8_t{false});
            // The rune and the silver are looked at before each upgrade, so the last one may take
            // the silver below the savings. With 59,999 no further one is begun.
            while (auto rune = hero->dRuneDatas->GetData(slot)) {
                if (rune->RuneLevel >= LEVEL || AmountOf(player, _tagITEMID::SILVER) < SAVINGS) break;
                Ask(player, CI_HeroRuneUpgrade, hero->HSN, slot);
            }
        }
    }
}

// Battles

/// As the client adds it up: what the monsters are worth by their level, and what the stage gives besides.
void AddSpoils(BattleResultData& result, const StageOfArea& place) {
    int monsters = UtilFunction::GetStageTotalMonsterCount(result.nStageIndex);
    // A stage whose monster level is 0 is reckoned by the row of level 1.
    auto& worth = NeedRow<DataMain_HeroRewardExp>(std::max(place.stage.excelData.monsterlv, 1));
    // A stage that gives 100, with 10 monsters worth 15 each, comes to 250. The silver is added up
    // in the same way.
    result.nGetMonsterRewardExp = place.stage.excelData.exp_reward + monsters * worth.Monster_Reward_Exp;
    result.nGetMonsterRewardSilver =
        place.stage.excelData.silver_reward + monsters * worth.Monster_Reward_Silver;
}

/// Puts the team into the deck, and reports it unhurt.
void LineUp(const Team& team, DeckData& deck, BattleResultData& result) {
    constexpr int HEALTH = 1000;
    // A hero has the same slot in the report and in the deck, so the count goes up only once both
    // are reached. The team must not be larger than either.
    for (size_t slot = 0; auto* hero : team) {
        EndGameHeroUnitData& unit = *result.aMyHeroData->aUnitDatas[slot];
        deck.aSlotHero[slot++].nSlotHSN = unit.nHSN = hero->HSN;
        unit.nUnitIndex = hero->HeroID;
        unit.nStartHP = unit.nEndHP = HEALTH;
    }
    result.eResult = _tagGAME_RESULT_TYPE::WIN;
}

void Win(Account& player, int stage, const Team& team) {
    constexpr int NO_RIFT = 0, ESCAPED = 0, CONTINUED = 0, BY_ITSELF = 1, TURNS_LEFT = 40;
    StageOfArea place(stage);
    // Stages of the adventure share deck 1; elsewhere the deck goes by the area.
    Ptr<DeckData> deck =
        DeckOf({}, place.mode == AreaModeType::Explore ? 1 : place.area.excelData.area_index);
    BattleResultData result;
    result.nStageIndex = stage;
    result.nTurn = TURNS_LEFT;
    LineUp(team, *deck, result);
    AddSpoils(result, place);
    // The start goes before the result, and both go out with the same line-up.
    Ask(player, CI_StartExploreStage, stage, NO_RIFT, deck);
    Ask(player, CI_ExploreStageResult, result, ValueDatas(), ESCAPED, CONTINUED, BY_ITSELF,
        deck->GetSlotOrderString());
}

/// Of its members in the mean.
int StrengthOf(const Team& team) {
    int sum = 0;
    // The `::` is needed: inside this namespace the plain name finds the function for teams first.
    for (auto* hero : team) sum += ::StrengthOf(*hero);
    return team.empty() ? 0 : sum / static_cast<int>(team.size());
}

/// The first stage along that line that the player has not won; 0 when that is too hard, or there is none.
int NextStage(const Account& player, int first, int strength) {
    constexpr int MARGIN = 4;
    for (int stage = first; stage > 0;) {
        auto& row = NeedRow<DataStage_StageBase>(stage);
        // With monsters of level 20 the team needs a mean strength of 24; at 23 the answer is 0.
        // Stages already won are passed over until next_stage is 0, the end of the line.
        if (!IsCleared(player, stage)) return row.monsterlv + MARGIN <= strength ? stage : 0;
        stage = row.next_stage;
    }
    return 0;
}
int LastStage(const Account& player, int first) {
    // `first` itself is not checked, so it is the answer even when nothing on the line has been
    // won.
    int last = first;
    while (int next = NeedRow<DataStage_StageBase>(last).next_stage) {
        if (!IsCleared(player, next)) break;
        last = next;
    }
    return last;
}

/// On with the adventure as far as the team can; else the dungeons take turns.
int WhereToFight(const Account& player, const Team& team, int battle) {
    constexpr int ADVENTURE = 100101, OPENS_RUNES = 100110, OPENS_HALLS = 100306;
    int strength = StrengthOf(team);
    if (int stage = NextStage(player, ADVENTURE, strength)) return stage;
    int first = ADVENTURE;
    // Battles 0, 2 and 4 go to the lines that begin at 200101, 200201 and 200301, and battle 6
    // starts over.
    if (battle % 2 == 0 && IsCleared(player, OPENS_RUNES)) first = 200101 + battle / 2 % 3 * 100;
    // Battles 1 and 5 go by the element of the team's best hero: element 3 gives 400301. Battles 3
    // and 7 stay with the adventure.
    if (battle % 4 == 1 && IsCleared(player, OPENS_HALLS))
        first = 400001 + KindOf(*team.front()).elenemt * 100;
    int next = NextStage(player, first, strength);
    // When the next stage is too hard, or the line is finished, the last one won is fought again.
    return next ? next : LastStage(player, first);
}

/// Up the tower as far as the team can.
void ClimbTower(Account& player) {
    constexpr int TOWER = 50001, OPENS_TOWER = 100506, FLOORS = 2, MARGIN = 6, TEAM = 5, WITHOUT_DECKS = 0;
    if (!IsCleared(player, OPENS_TOWER)) return;
    Ask(player, CI_TowerMode_Info, WITHOUT_DECKS);
    if (UtilFunction::checkTowerStageCalculate(Tower(player).nNextResetTime)) return;
    for (int floor = 0; floor < FLOORS; ++floor) {
        // Floor and team are looked up again each round, since a win may change both.
        int next = DataStage_Tower_Floor::Instance()->GetNextTowerStageIndex(
            *DataStage_AreaBase::Instance()->GetResource(TOWER), Tower(player).nTowerCurrentMonth,
            Tower(player).nTowerNormalFloor + 1);
        Team team = BestTeam(player, TEAM);
        // More caution than on other stages: a strength of 30 is enough for monsters up to level
        // 24.
        if (NeedRow<DataStage_StageBase>(next).monsterlv + MARGIN > StrengthOf(team)) return;
        Win(player, next, team);
    }
}

/// A floor of each tower that is open today. Only heroes of its element may enter.
void ClimbElementTowers(Account& player) {
    constexpr int BELOW_THE_FIRST = 50010, ELEMENTS = 5, TEAM = 5;
    if (!IsCleared(player, Tuning("c_tower_elemental_open_stage"))) return;
    for (int element = 1; element <= ELEMENTS; ++element) {
        auto& tower = NeedRow<DataStage_AreaBase>(BELOW_THE_FIRST + element);
        // The element picks the tower as well as the heroes: the third tower is row 50013, for
        // heroes of element 3. Without such heroes the strength is 0, which is too little for
        // NextStage even at monster level 0, so no empty team is sent.
        Team team = BestTeam(player, TEAM, element);
        int next = NextStage(player, tower.start_stage, StrengthOf(team));
        // An opening that is not in the future means that the tower is open now.
        if (next > 0 && TowerSeasons::NextOpening(tower.prev_stage, Now()) <= Now()) Win(player, next, team);
    }
}

/// The last hour of a week and of a season is for counting.
bool IsArenaOpen() {
    return !UtilFunction::checkArenaCalculate() && UtilFunction::checkArenaRewardCalulate() < 1;
}

/// Against those whom the team can beat, each evening others.
void FightInArena(Account& player) {
    constexpr int OPENS_ARENA = 100207, FREE = 1, TEAM = 4, MARGIN = 8;
    constexpr int NO_REVENGE = 0, ESCAPED = 0, BY_ITSELF = 1;
    if (!IsCleared(player, OPENS_ARENA) || !IsArenaOpen()) return;
    Ask(player, CI_Arena_Match_List);
    // New opponents are asked for only when the time for that has come, and before the offers are
    // read below.
    if (ArenaStanding(player).nRemainResetTime <= Now()) Ask(player, CI_Arena_Match_Create, FREE);
    Team team = BestTeam(player, TEAM);
    // Goes through a copy of the list, because the requests inside may change the account's own
    // while the loop runs.
    for (int slot = 1; auto& offer : std::vector(player.Part<ArenaOffers>().slots)) {
        Team others;
        auto opponent = ArenaOpponent(player, *offer, slot);
        for (auto& [serial, hero] : opponent->mHeroDatas->Datas) others.push_back(hero.Get());
        // The margin works the other way round than in the tower: a team of 40 takes on opponents
        // of up to 32 in the mean.
        if (!offer->isBeaten && StrengthOf(others) + MARGIN <= StrengthOf(team)) {
            Ptr<DeckData> deck = DeckOf({}, _tagDEFAULT::ARENA_ATTACK_DECK_INDEX);
            BattleResultData result;
            result.nRID = offer->csn;
            LineUp(team, *deck, result);
            Ask(player, CI_Arena_Start, slot, offer->csn, NO_REVENGE, deck);
            Ask(player, CI_Arena_Result, result, ValueDatas(), slot, NO_REVENGE, ESCAPED, BY_ITSELF,
                ReplayData(), ReplayInGameData());
        }
        // Counts offers that were skipped too, for the number sent is the place in the list.
        ++slot;
    }
}

void PlayBattles(Account& player) {
    constexpr int AN_EVENING = 8, DEAREST = 12, TEAM = 4;
    // With fewer than 12 AP the evening ends, whichever stage would come next.
    for (int battle = 0; battle < AN_EVENING && Tickets(player).AP >= DEAREST; ++battle) {
        int stage = WhereToFight(player, BestTeam(player, TEAM), battle);
        // Four heroes serve to choose the stage. How many may fight is known only then, so the
        // team is put together again in that size.
        Win(player, stage, BestTeam(player, NeedRow<DataStage_StageBase>(stage).deck_slotcount));
    }
}

// What was earned

void TakeGifts(Account& player) {
    if (int slot = HappyTimeRules::CurrentSlot();
        slot > 0 && !HappyTimeRules::IsTaken(*Character(player).dHappyTimeDatas, slot))
        Ask(player, CI_HappyTime, slot);
    // One gift that finds room is enough to ask for them all; without one, nothing is sent.
    bool hasGift = std::ranges::any_of(Mails(player), [&](auto& mail) {
        return mail->ComesWithAllGifts() && HasRoomFor(player, mail->ItemID, mail->ItemAmount);
    });
    if (hasGift) Ask(player, CI_MailTakeGiftAll);

    constexpr auto FIRST_DAYS = _tagQUESTCATEGORY::TOTAL_LOGIN_7DAYS;
    constexpr uint8_t SEVERAL = 1;
    for (auto& gift : DataQuest_Achievement::Instance()->GetResEnumerator(static_cast<int>(FIRST_DAYS)))
        if (!QuestsOf(player)->HasFinished(gift) && QuestClaims::IsReached(player, gift))
            Ask(player, CI_QuestReward, std::vector{gift.excelData.index}, SEVERAL);
}

bool IsDue(Account& player, const DataQuest_Achievement::groupData& quest) {
    auto& row = quest.excelData;
    if (row.reveal < 1 || row.event_check > 0 || QuestsOf(player)->HasFinished(quest)) return false;
    // A stage of 0 means that nothing has to be won first.
    if (int stage = NetworkManager::OpenGuideStageID(row.type); stage > 0 && !IsCleared(player, stage))
        return false;
    // These are measured by the stars won in the area that value0 names, and not by QuestClaims.
    if (quest.Type() == _tagQUESTTYPE::STAGE_QUEST) return StarsInArea(player, row.value0) >= row.require;
    bool isListed = ClaimCategoryOf(quest.Type()) != _tagQUESTCATEGORY::NONE || IsGuideQuest(quest.Type());
    return isListed && QuestClaims::IsReached(player, quest);
}

void ClaimQuests(Account& player) {
    constexpr uint8_t SEVERAL = 1;
    // Each quest is judged just before its own request. One that an earlier reward has brought
    // within reach is thus claimed in the same round, if it stands later in the table.
    for (auto& quest : DataQuest_Achievement::Instance()->GetResEnumerator())
        if (IsDue(player, quest)) Ask(player, CI_QuestReward, std::vector{quest.excelData.index}, SEVERAL);
}

void FollowMainQuest(Account& player) {
    constexpr auto SEASON = _tagMAINQUEST_SEASON::SEASON_1;
    constexpr uint8_t SEVERAL = 1;
    while (auto step = QuestRules::MainQuestStep(Character(player), SEASON)) {
        for (int index : *step) {
            auto quest = DataQuest_Achievement::Instance()->GetResource(index);
            // Passes over what was claimed on an earlier day, when the step was left half done.
            if (QuestsOf(player)->HasFinished(*quest)) continue;
            // The step waits for another day; what was claimed of it stays claimed.
            if (!QuestClaims::IsReached(player, *quest)) return;
            Ask(player, CI_QuestReward, std::vector{index}, SEVERAL);
        }
        // Reached only when all quests of the step are finished, so its own reward comes last.
        Ask(player, CI_MainQuestReward, static_cast<int>(SEASON));
    }
}

void VisitGuild(Account& player) {
    constexpr int OPENS_GUILDS = 100110, FOR_BEGINNERS = 6;
    if (!IsCleared(player, OPENS_GUILDS)) return;
    if (Character(player).GuildSN < 1) Ask(player, CI_JoinGuild, FOR_BEGINNERS);
    Ask(player, CI_MyGuildInfo);
}

/// Some of those who ask become friends, and are greeted.
void MeetFriends(Account& player) {
    constexpr int ENOUGH = 7;
    Ask(player, CI_FriendList);
    Ptr<FriendDatas> known = FriendsOf(player);
    int friends = 0;
    for (auto& [csn, other] : known->Datas) {
        bool isFriend = other->Status == _tagFRIENDSTATUS::ACCEPTED;
        // Counts the friends met so far in the list. Those accepted in this round count from the
        // next visit on.
        friends += isFriend;
        if (!isFriend && friends < ENOUGH) Ask(player, CI_FriendAgree, csn);
    }
    // A player whose first friends were accepted just now sends no greetings yet.
    if (friends > 0) Ask(player, CI_SendFriendPointAll);
}

}  // namespace

void LiveForWeeks(Account& player) {
    TimeOfLife clock;
    // Before the character is begun, so that its first times lie 21 days back as well.
    clock.Set(DAYS * A_DAY);
    BeginCharacter(player);
    Character(player).Name = "Maren";
    FinishAllLessons(player);
    // The last round begins one day ago and its evening lies 22 hours back, so nothing is dated in
    // the future.
    for (int ago = DAYS * A_DAY; ago > 0; ago -= A_DAY) {
        clock.Set(ago);
        // Follows each move of the clock, so that what the time between has brought is done before
        // the requests of that hour.
        CatchUp(player);
        Moment::Run(Moment::AFTER_LOGIN, player);  // the day's greetings are read
        TakeGifts(player);
        Summon(player);
        WearRunes(player);
        PlayBattles(player);
        ClimbTower(player);
        ClimbElementTowers(player);
        FightInArena(player);
        clock.Set(ago - EVENING);
        CatchUp(player);
        Raise(player);
        AwakenWhoCan(player);
        VisitGuild(player);
        MeetFriends(player);
        // After battles, heroes, guild and friends, so that what they have achieved is claimed the
        // same evening.
        ClaimQuests(player);
        FollowMainQuest(player);
    }
}
