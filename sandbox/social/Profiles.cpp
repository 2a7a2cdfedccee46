/*
 * Builds the detailed profile that one player sees of another or of themselves, and lets the
 * player change the showable parts of their own. OwnProfile gathers the real records from the
 * login state and the account, while MadeUpProfile derives another player's from level, heroes and
 * dice seeded with the serial. Both fill decks and favourites first and end with FillPerson, which
 * looks up the heroes whose serials are by then in the profile. The update request stores
 * showcase, introduction or background in the account's UserInfoData, which OwnProfile copies
 * from.
 */
#include <set>

#include "data/RowOf.h"
#include "data/main/heroes/DataMain_CollectionQuest.h"
#include "data/main/heroes/DataMain_showroombg.h"
#include "data/quest/DataQuest_Achievement.h"
#include "data/quest/QuestCategory.h"
#include "data/quest/QuestType.h"
#include "data/stage/AreaModeType.h"
#include "data/stage/DataStage_AreaBase.h"
#include "data/stage/DataStage_StageBase.h"
#include "engine/base/Record.h"
#include "engine/base/Utf.h"
#include "engine/device/Device.h"
#include "framework/time/ServerTime.h"
#include "net/requests/social/ProfileUpdate.h"
#include "net/wire/ReadRecord.h"
#include "sandbox/account/Character.h"
#include "sandbox/account/LoginState.h"
#include "sandbox/account/Words.h"
#include "sandbox/guild/GuildDungeon.h"
#include "sandbox/guild/OwnGuild.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/player/Account.h"
#include "sandbox/player/Chance.h"
#include "sandbox/player/Moments.h"
#include "sandbox/quest/Quests.h"
#include "sandbox/server/Answer.h"
#include "sandbox/server/Refuse.h"
#include "sandbox/stage/Progress.h"
#include "sandbox/stage/Towers.h"
#include "sandbox/world/Now.h"
#include "sandbox/world/OtherPlayers.h"
#include "state/Datas.h"
#include "state/Defaults.h"
#include "state/account/UserInfoData.h"
#include "state/arena/ArenaData.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildDungeonData.h"
#include "state/hero/HeroData.h"
#include "state/labyrinth/LabyrinthData.h"
#include "state/quest/HeroCollectionQuestData.h"
#include "state/social/FriendData.h"
#include "state/social/OtherUserDetailData.h"
#include "state/stage/BestPlayTimeData.h"
#include "state/stage/BossRaidData.h"
#include "state/stage/StageClearAreaProgressData.h"
#include "state/stage/StageClearGrade.h"
#include "state/stage/TowerStageClearDeckUserData.h"
#include "state/stage/TowerStageData.h"
#include "util/guild/GuildDungeons.h"

// What players see of each other, and of themselves.

namespace {

// The divisor in Share. Another player above this level would get more than the whole, and
// FillStages would then index past the end of its stages.
constexpr int STRONGEST_LEVEL = 65;

/// Of those with these serials that are there.
Ptr<HeroDatas> HeroesAmong(const HeroMap& heroes, std::span<const int> serials) {
    auto found = New<HeroDatas>();
    // A serial without a hero is left out, and one that comes up twice is stored once, since the
    // serial is the key.
    for (int hsn : serials)
        if (auto hero = DataAt(heroes, hsn)) found->Datas.Set(hsn, hero);
    return found;
}

/// Name, guild and all heroes, by the serials that the profile has already.
void FillPerson(OtherUserDetailData& profile, const FriendData& person, const HeroMap& heroes) {
    // The serial also goes into the account bonuses and the costume list, so these must be in
    // place before the call; replacing them afterwards would lose it.
    profile.nCSN = profile.sHeroAccountStat->nCSN = profile.sHeroCostumeListDatas->CSN = person.FriendCSN;
    profile.sName = person.Name;
    profile.nPlayerExp = person.PlayerExp;
    profile.nGuildSN = person.GuildSN;
    profile.sGuildName = person.GuildName;
    profile.nGuildEmblemType = person.GuildEmblemType;
    profile.nDefenderHSN = person.DefenderHeroHSN;
    // If the defender is not among the heroes, the profile keeps the hero record that it was made
    // with.
    if (auto defender = DataAt(heroes, person.DefenderHeroHSN)) profile.sDefenderHero = defender;

    // The arena deck holds its serials inside slot records, the guild deck as plain numbers, so
    // only the first has to be gathered.
    std::vector<int> arenaDeck;
    for (auto& slot : profile.sArenaDeckData->aSlotHero) arenaDeck.push_back(slot.nSlotHSN);
    profile.mArenaDeckHeros = HeroesAmong(heroes, arenaDeck);
    profile.mGuildPVPDeckHeros = HeroesAmong(heroes, profile.sGuildPVPDeckData->aSlotHeroHSN);
    profile.mBestHeroDatas = HeroesAmong(heroes, profile.sUserInfoData->aUserBestHeroList);
}

BestPlayTimeHeroDeckData& AddBestTime(OtherUserDetailData& profile, int stage, int milliseconds) {
    auto best = New<BestPlayTimeHeroDeckData>();
    best->nStageIndex = stage;
    best->nBestPlayTime = milliseconds;
    // The map keeps the record alive, so the returned reference stays good for filling in the
    // heroes. An earlier entry for the same stage is replaced.
    profile.sBestPlayTimeDatas->Datas.Set(stage, best);
    return *best;
}

/// Each feature keeps its records as it likes; what it tells at a login is the same for all.
Ptr<OtherUserDetailData> OwnProfile(Account& player) {
    LoginState login(player);
    auto profile = New<OtherUserDetailData>();
    // Copies deeply and then takes the copy as the type of the profile's field. Without the copy,
    // FillPerson would write its serial into records that the login state handed out.
    auto take = [](auto& field, auto& slot) {
        field = CopyDeep(*slot).template As<std::decay_t<decltype(*slot)>>();
    };
    take(profile->mStageClearAreaProgressDatas, login.dStageClearAreaProgressDatas);
    take(profile->sArenaData, login.sArenaData);
    take(profile->sGuardTowerDatas, login.mGuardTowerDatas);
    take(profile->sTowerStageData, login.sTowerStageData);
    take(profile->dGuildDungeonDatas, login.mMyGuildDungeonDatas);
    take(profile->sHeroAccountStat, login.sMyHeroAccountStat);
    take(profile->sHeroCollectionQuestDatas, login.dHeroCollectionQuestDatas);
    take(profile->sHeroCostumeListDatas, login.dMyHeroCostumeListDatas);
    take(profile->sLabyrinthData, login.sLabyrinthData);
    *profile->sUserInfoData = player.Part<UserInfoData>();
    profile->mBossRaidDungeonDatas->SetDatas(player.Part<BossRaidDungeonDatas>());
    // Replaces the whole map, so it has to come before the loop below, which adds to it.
    profile->sBestPlayTimeDatas->Datas = BestDungeonTeams(player).Datas;

    auto& decks = Character(player).mStageDeckData->Datas;
    // Without a saved deck the profile keeps the one that it was made with, which FillPerson can
    // still walk through.
    if (auto deck = DataAt(decks, _tagDEFAULT::ARENA_DEFENSE_DECK_INDEX)) profile->sArenaDeckData = deck;
    if (auto deck = DataAt(login.mGuildPVPDeckData->Datas, _tagDEFAULT::GUILD_PVP_DEFENSE_DECK_INDEX))
        profile->sGuildPVPDeckData = deck;
    for (auto& [stage, time] : login.dBestPlayTimeDatas->Datas) {
        // The time is a real record, but the heroes are those of the area's current deck, which
        // may have changed since the time was set.
        auto& heroIDs = AddBestTime(*profile, stage, time->nBestPlayTime).aSlotHeroID;
        auto row = FindRowOf<DataStage_StageBase>(stage);
        auto deck = row ? DataAt(decks, row->excelData.area) : nullptr;  // the team that was last there
        // Without a row or a deck the loop doesn't run. A slot whose hero is gone keeps its
        // initial value.
        for (size_t slot = 0; deck && slot < heroIDs.size(); ++slot)
            if (auto hero = DataAt(Heroes(player), deck->aSlotHero[slot].nSlotHSN))
                heroIDs[slot] = hero->HeroID;
    }
    // Only areas of the Explore mode count towards the total of stars.
    for (auto& area : DataStage_AreaBase::Instance()->GetResEnumerator())
        if (area.eAreaModeType == AreaModeType::Explore)
            profile->nTotalStageGradeCount += StarsInArea(player, area.excelData.area_index);
    profile->sQuestClearValueData->Count = OnceCounter(player, _tagQUESTCATEGORY::QUEST_CLEAR_ONCE).Count;
    profile->sTotalLoginValueData->Count = OnceCounter(player, _tagQUESTCATEGORY::TOTAL_LOGIN).Count;
    // Comes last because it reads the decks and the favourites set above.
    FillPerson(*profile, *OwnFriendData(player), Heroes(player));
    return profile;
}

/// The others have come as far in everything as their level lets one expect.
class MadeUpProfile {
public:
    // One sequence of dice, seeded with the player's serial, serves the whole profile. The order
    // of the draws is therefore part of the result: a new draw in the middle changes everything
    // after it.
    MadeUpProfile(const OtherPlayer& other, const Account& reader)
        : m_other(other), m_dice(other.CSN), m_heroes(other.Heroes()) {
        Ptr<FriendData> person = other.AsFriend();
        // Takes over the order of the hero list, so the ranking holds only if that list has the
        // strongest first.
        for (auto& [hsn, hero] : m_heroes->Datas) m_ranked.push_back(hero);
        profile->sUserInfoData->sUserMessage = other.Introduction(reader);
        profile->sUserInfoData->nUserBGID = m_dice.Below(DataMain_showroombg::Instance()->GetCount() + 1);
        // At level 39, a player with 10 heroes shows the first 6, as 10 * 39 / 65 is 6. A share
        // longer than the favourites list makes at() throw.
        for (int place = 0; place < Share(static_cast<int>(m_ranked.size())); ++place)
            profile->sUserInfoData->aUserBestHeroList.at(place) = m_ranked[place]->HSN;
        profile->sQuestClearValueData->Count = other.level / 5;
        profile->sTotalLoginValueData->Count = other.level * m_dice.Between(4, 7);
        FillStages();
        FillElementTowers();
        FillArena();
        FillClimbs();
        FillCollections();
        // Has to follow the favourites and FillArena, whose serials it turns into heroes.
        FillPerson(*profile, *person, m_heroes->Datas);
    }

    // Made before the constructor's body runs. The pointer outlives the builder, which the request
    // handler uses as a temporary.
    const Ptr<OtherUserDetailData> profile = New<OtherUserDetailData>();

private:
    // Multiplies before it divides, because level / 65 alone would be 0 below the top. It rounds
    // down: 3 at level 39 gives 1.
    int Share(int all) const { return all * m_other.level / STRONGEST_LEVEL; }

    void FillStages() {
        // Difficulties and area indexes are keys of the same map, so they must not overlap, or the
        // stages of two lines would mix.
        std::map<int, std::vector<int>> lines;  // the adventure's difficulties, and the areas of other modes
        int adventureStages = 0;
        for (auto& row : DataStage_StageBase::Instance()->GetResEnumerator()) {
            using enum AreaModeType;
            auto area = FindRowOf<DataStage_AreaBase>(row.excelData.area);
            AreaModeType mode = area ? area->eAreaModeType : None;
            adventureStages += mode == Explore;
            if (mode == Explore) lines[row.excelData.difficulty].push_back(row.excelData.Index);
            if (mode == RuneDungeon || mode == AwakenDungeon)
                lines[row.excelData.area].push_back(row.excelData.Index);
        }
        // Counts three stars for each adventure stage and takes the level's share of the sum.
        profile->nTotalStageGradeCount = Share(3 * adventureStages);
        for (auto& [line, stages] : lines) {
            // Sorted so that the last cleared stage is also the one with the highest index.
            std::ranges::sort(stages);
            // Of 20 stages a player at level 39 has cleared 12 and so reached stages[11]. With a
            // share of 0 the line gets no entry at all.
            if (int cleared = Share(static_cast<int>(stages.size()))) Reach(line, stages[cleared - 1]);
        }
    }

    void NoteProgress(int line, int stage) {
        auto progress = New<StageClearAreaProgressData>();
        progress->nModeAreaIndex = line;
        progress->nHighStageIndex = progress->nNotUsedFriendHighStageIndex = stage;
        profile->mStageClearAreaProgressDatas->Datas.Set(line, progress);
    }

    void Reach(int line, int stage) {
        constexpr int FASTEST = 40'000, SLOWEST = 115'000;  // milliseconds
        NoteProgress(line, stage);
        auto& heroIDs = AddBestTime(*profile, stage, m_dice.Between(FASTEST, SLOWEST)).aSlotHeroID;
        // Picks a run of neighbours in the ranking. With 20 heroes and 4 slots it starts at 0 to
        // 15. There must be more heroes than slots, since the subtraction is unsigned.
        size_t first = m_dice.Below(static_cast<int>(m_ranked.size() - heroIDs.size()));
        for (size_t slot = 0; slot < heroIDs.size(); ++slot) heroIDs[slot] = m_ranked[first + slot]->HeroID;
    }

    void FillElementTowers() {
        for (auto& area : DataStage_AreaBase::Instance()->GetResEnumerator()) {
            if (area.eAreaModeType != AreaModeType::ElementDungeon) continue;
            int index = area.excelData.area_index, floor = ElementFloorOf(m_other, index);
            if (floor < 1) continue;
            // Floor 1 is the start stage itself, hence the minus one: from start stage 501, floor
            // 3 is 503.
            int stage = area.excelData.start_stage + floor - 1;
            NoteProgress(index, stage);
            profile->mElementTowerStageClearDeckUserDatas->Datas.push_back(
                ClearDeckOf(m_other, StageOfArea(stage)));
        }
    }

    void FillArena() {
        ArenaData& arena = *profile->sArenaData;
        // The place in the list of other players is the rank. This needs m_other to be an element
        // of that very list; a copy would give a meaningless distance.
        int rank = static_cast<int>(&m_other - OtherPlayers().data()) + 1;
        arena.nArenaPoint = m_other.arenaPoints;
        arena.nPrevArenaPoint = m_other.arenaPoints - m_dice.Between(20, 200);
        arena.nBestArenaPoint = m_other.arenaPoints + m_dice.Between(20, 200);
        arena.nRanking = rank;
        arena.nPrevArenaRanking = rank + m_dice.Between(1, 6);
        // Stops at 1: rank 3 less 5 would otherwise be -2.
        arena.nBestArenaRanking = std::max(1, rank - m_dice.Between(1, 6));
        profile->sArenaDeckData = m_other.Deck(_tagDEFAULT::ARENA_DEFENSE_DECK_INDEX, 4);
        profile->sTowerStageData->nTowerHardBestRanking = rank;
        // A player without a guild keeps the guild deck as it was made; nothing that others need
        // may be set below this line.
        if (m_other.guildSN == 0) return;
        profile->sGuildPVPDeckData->nKey = _tagDEFAULT::GUILD_PVP_DEFENSE_DECK_INDEX;
        // Starts with the second strongest hero, so the ranking must hold one hero more than the
        // deck has slots.
        for (size_t place = 1; int& hsn : profile->sGuildPVPDeckData->aSlotHeroHSN)
            hsn = m_ranked[place++]->HSN;
    }

    void FillClimbs() {
        constexpr int FLOORS = 100, ELEMENTS = 5, LABYRINTH_FLOORS = 50;
        TowerStageData& tower = *profile->sTowerStageData;
        tower.nTowerNormalFloor = NormalFloorOf(m_other);
        // Aims a quarter above the top, so that the last floor is reached before the highest
        // level: 125 * 52 / 65 is 100, while level 39 gives 75. It is never below the current
        // floor.
        tower.nTowerNormalBestFloor =
            std::max(tower.nTowerNormalFloor, std::min(FLOORS, Share(FLOORS * 5 / 4)));
        tower.nNextResetTime = UtilFunction::GetMonthlyInitTime();
        if (tower.nTowerNormalBestFloor == FLOORS)
            tower.nTowerHardBestRankingCount = static_cast<int>(OtherPlayers().size());

        LabyrinthData& run = *profile->sLabyrinthData;
        // At level 39 the best is 30 floors' worth of points and a few more, and the current run
        // stands on floor 15.
        run.nBestSeasonScore =
            Share(LABYRINTH_FLOORS) * _tagDEFAULT::LABYRINTH_SCORE_PER_FLOOR + m_dice.Between(1, 9);
        run.nLabyrinthFloor = Share(LABYRINTH_FLOORS) / 2;
        run.nCurrentlocationTileIndex = m_dice.Between(1, 9);

        if (m_other.guildSN > 0) profile->dGuildDungeonDatas->SetDatas(*m_other.DungeonDays());
        for (auto& [weekday, day] : profile->dGuildDungeonDatas->Datas) {
            int stage = RowOf<DataStage_AreaBase>(GuildDungeons::ROOT_AREA + weekday)->excelData.start_stage;
            // Weekday 1 starts with the strongest hero, weekday 3 with the third, so the days show
            // different teams. Weekdays have to count from 1, as 0 would wrap around.
            for (size_t place = weekday - 1; int& heroID : AddBestTime(*profile, stage, 0).aSlotHeroID)
                heroID = m_ranked[place++]->HeroID;
        }
        for (int element = 1; element <= ELEMENTS; ++element)
            profile->mBossRaidDungeonDatas->SetData(m_other.BestRaidFight(element));
    }

    void FillCollections() {
        for (auto& row : DataMain_CollectionQuest::Instance()->GetResEnumerator()) {
            auto collection = New<HeroCollectionQuestData>();
            collection->nCollectionID = row.excelData.CollectionID;
            // The first 1 to 3 steps are complete at level 39 and 2 to 6 at level 65. The array
            // needs room for six, since fill_n checks no bounds.
            std::fill_n(collection->aComplete.begin(), Share(m_dice.Between(2, 6)), 1);
            profile->sHeroCollectionQuestDatas->SetData(collection);
        }
        HeroAccountStat& bonus = *profile->sHeroAccountStat;
        bonus.nAccountHP = Share(600);
        bonus.nAccountAtk = Share(50);
        bonus.nAccountDef = Share(40);
        // Rounding makes this 0 up to level 32, 1 from level 33 and 2 only at level 65.
        bonus.nAccountSpeed = Share(2);
    }

    // A reference, so the other player has to outlive the builder.
    const OtherPlayer& m_other;
    Chance m_dice;
    const Ptr<HeroDatas> m_heroes;
    std::vector<Ptr<HeroData>> m_ranked;  // the strongest first
};

}  // namespace

ANSWER(CI_OtherUserDetailInfo, PLAIN) {
    int csn = request.Decode4();
    request.DecodeStr();  // the name
    const OtherPlayer* other = FindOtherPlayer(csn);
    bool isKnown = other || csn == Character(player).CSN;
    // An unknown serial gets this flag alone.
    reply << uint8_t{isKnown};
    if (isKnown) reply << (other ? MadeUpProfile(*other, player).profile : OwnProfile(player));
}

/// Takes only the part that the kind names. A refusal has no code here.
ANSWER(CI_UserInfoDataUpdate, PLAIN) {
    constexpr int LONGEST_INTRODUCTION = 50;
    int kind = request.Decode4();
    auto wanted = Read<UserInfoData>(request);
    auto isShowable = [&](int hsn) {
        // Zero is an empty slot and may repeat. Any other serial must be a hero of the player's
        // and appear once: with 7, 7, 0 both sevens count two, and the whole list is refused.
        return hsn == 0 ||
               (Heroes(player).Find(hsn) && std::ranges::count(wanted->aUserBestHeroList, hsn) == 1);
    };
    auto background = FindRowOf<DataMain_showroombg>(wanted->nUserBGID);
    int stage = background ? background->excelData.StageIndex : 0;

    auto& info = player.Part<UserInfoData>();
    // A kind whose condition fails matches none of the other branches, so it ends in the last one
    // with a single 0, and nothing is stored.
    if (kind == ProfileUpdate::SHOWCASE && std::ranges::all_of(wanted->aUserBestHeroList, isShowable))
        info.aUserBestHeroList = wanted->aUserBestHeroList;
    else if (kind == ProfileUpdate::INTRODUCTION && Utf16Length(wanted->sUserMessage) <= LONGEST_INTRODUCTION)
        info.sUserMessage = wanted->sUserMessage;
    else if (kind == ProfileUpdate::BACKGROUND && background && (stage == 0 || IsCleared(player, stage)))
        info.nUserBGID = wanted->nUserBGID;
    else
        return void(reply << uint8_t{0});
    reply << uint8_t{1} << kind << info;
    // The showcase answer also carries the heroes themselves, as the stored list has only their
    // serials.
    if (kind == ProfileUpdate::SHOWCASE) reply << HeroesAmong(Heroes(player), info.aUserBestHeroList);
}

ON(ADVANCED_SAMPLE, Profile) {
    constexpr size_t SHOWN = 8;
    auto& info = player.Part<UserInfoData>();
    info.nUserBGID = 1;
    info.sUserMessage = Words(player, "The road goes on, and so do we.", "길이 이어지는 한, 우리도 걷는다.");
    std::set<int> kinds;
    // Takes the first hero of each kind until eight are found. The size is tested first, so the
    // set stops at eight, and size - 1 is the slot of the kind just added.
    for (auto& [hsn, hero] : Heroes(player))
        if (kinds.size() < SHOWN && kinds.insert(hero->HeroID).second)
            info.aUserBestHeroList[kinds.size() - 1] = hsn;
}
