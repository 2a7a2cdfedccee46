/*
 * Invents sixty players and six guilds from fixed tables and from dice seeded with a player's own
 * numbers, so that repeated calls agree without the derived records being stored. MakeOtherPlayers
 * fixes serials, level, arena points and guild by a name's place in the list; the methods derive
 * heroes, decks, friend records, dungeon days and raid fights from these. AsCandidate and AsRank
 * build on AsFriend, and OtherGuild sums up its members' friend records, so the different views of
 * one player match.
 */
#include "sandbox/world/OtherPlayers.h"

#include "data/guild/DataGuild_Guild_Level.h"
#include "framework/time/ServerTime.h"
#include "sandbox/account/Character.h"
#include "sandbox/account/Words.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/item/Runes.h"
#include "sandbox/player/Chance.h"
#include "sandbox/world/Now.h"
#include "state/account/SystemLanguage.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildLimits.h"
#include "state/social/FriendData.h"
#include "state/social/OtherUserData.h"
#include "state/social/RankingData.h"
#include "state/stage/BossRaidData.h"
#include "util/guild/GuildDungeons.h"
#include "util/stage/Seasons.h"

namespace {

constexpr int FIRST_CSN = 9000, FIRST_USN = 8000;
constexpr int GUILD_MEMBERS = 9, HEROES_EACH = 12, HEROES_WITH_RUNES = 6;

// The order counts: a name's place sets its serials, level, points and guild. Levels run from 65
// down to 6 for these sixty; a 66th name would get level 0.
const char* const PLAYER_NAMES[] = {
    "Isolde",   "Corvin",         "Stormbringer77", "Torvald",    "Nimue",    "Brannoch",  "Sable",
    "Eirik",    "달빛검객",       "Wren",           "Osric",      "Liora",    "Hollowoak", "Tamsin",
    "Garrick",  "Yseult",         "Fennick",        "바람의노래", "Odalys",   "Rurik",     "Pell",
    "Marisol",  "WildWomanWendy", "Aldous",         "Kestrel",    "Ingrith",  "새벽별",    "Dunstan",
    "Vesna",    "Quill",          "Halvard",        "Seren",      "Mossback", "Idris",     "Calla",
    "푸른늑대", "Bertil",         "Noor",           "Jory",       "Emberlyn", "Tobin",     "Ragna",
    "Oldcrow",  "Linnet",         "은하수",         "Casimir",    "Petra",    "Ulric",     "Saffi",
    "Drystan",  "Hazel",          "Leofric",        "Minnow",     "겨울나무", "Anselm",    "Tilda",
    "Rook",     "Evadne",         "Bram",           "Pip"};

constexpr Phrase GREETINGS[] = {{"Here every evening.", "매일 저녁 접속합니다."},
                                {"Lend me a healer and I am yours.", "치유사 빌려주시면 평생 친구!"},
                                {"Slowly up the tower.", "탑은 천천히 오르는 중."},
                                {"Points sent daily, promise.", "우정 포인트 매일 보내요."},
                                {"Fire heroes only. Do not ask.", "불 속성만 키웁니다. 이유는 묻지 마세요."},
                                {"Just passing through.", "지나가던 여행자입니다."}};

constexpr struct {
    const char *name, *english, *korean;
    int joinType;
} GUILDS[OTHER_GUILDS] = {
    {"Dawnwatch", "First at the gate, last to leave.", "성문에 가장 먼저, 떠날 땐 가장 나중에.",
     GuildJoinType::CLOSED},
    {"Iron Lantern", "We raid after supper. Bring your own runes.",
     "레이드는 저녁 먹고 갑니다. 룬은 각자 챙겨 오세요.", GuildJoinType::BY_REQUEST},
    {"Harbour Rats", "No rules but one: show up for the war.", "규칙은 하나, 길드전 참여!",
     GuildJoinType::OPEN},
    {"Ashen Crown", "Old hands, long memories.", "오래된 사람들, 오래가는 의리.", GuildJoinType::BY_REQUEST},
    {"Greenmantle", "A quiet place to grow.", "조용히 함께 크는 길드입니다.", GuildJoinType::BY_REQUEST},
    {"Last Orders", "Beginners welcome. The first round is ours.", "초보 환영! 첫 잔은 저희가 삽니다.",
     GuildJoinType::OPEN},
};

std::vector<OtherPlayer> MakeOtherPlayers() {
    std::vector<OtherPlayer> players;
    for (int place = 0; const char* name : PLAYER_NAMES) {
        // Places 0 to 53 get a guild. Place 13, for example, goes to guild 1 + 13 % 6 = 2 as its
        // third member, since 13 / 6 = 2, and has authority NORMAL; places 0 to 5 are the masters.
        bool hasGuild = place < OTHER_GUILDS * GUILD_MEMBERS;
        int inGuild = place / OTHER_GUILDS;  // dealt round, so that each has strong and weak ones
        auto authority = inGuild == 0   ? _tagGUILDAUTHORITY::MASTER
                         : inGuild == 1 ? _tagGUILDAUTHORITY::MANAGER
                                        : _tagGUILDAUTHORITY::NORMAL;
        // Neighbours differ by 20 points before the dice take off less than 15, so points fall
        // with the place just as levels do.
        players.push_back({.CSN = FIRST_CSN + place,
                           .USN = FIRST_USN + place,
                           .name = name,
                           .level = 65 - place,
                           .arenaPoints = 2200 - 20 * place - Chance(place).Below(15),
                           .guildSN = hasGuild ? 1 + place % OTHER_GUILDS : 0,
                           .authority = authority});
        ++place;
    }
    return players;
}

int SerialOfOthersHero(const OtherPlayer& owner, int place) {
    // The third hero of CSN 9003 gets 9003020 and its runes 9003021 and up. Rune slots must stay
    // between 1 and 9 and places below 100, or serials would collide.
    return owner.CSN * 1000 + place * 10;  // its runes have the next ones
}

}  // namespace

std::span<const OtherPlayer> OtherPlayers() {
    // Built once and not changed afterwards, so the pointers that FindOtherPlayer gives out stay
    // valid.
    static const std::vector<OtherPlayer> players = MakeOtherPlayers();
    return players;
}

const OtherPlayer* FindOtherPlayer(int csn) {
    auto found = std::ranges::find(OtherPlayers(), csn, &OtherPlayer::CSN);
    return found == OtherPlayers().end() ? nullptr : &*found;
}

/// No kind twice.
std::vector<int> OtherPlayer::HeroIDs() const {
    Chance dice(CSN);
    // SummonedHeroIDs must offer at least HEROES_EACH kinds, or the dice would run out of choices.
    std::vector<int> left = SummonedHeroIDs(), chosen;
    while (chosen.size() < HEROES_EACH) std::erase(left, chosen.emplace_back(dice.OneOf(left)));
    return chosen;
}

Ptr<HeroDatas> OtherPlayer::Heroes() const {
    Chance dice(USN);
    auto heroes = New<HeroDatas>();
    // Level 65 gives 7 and is held to 6, level 34 gives 4, level 6 gives 1 and is raised to 2. A
    // hero that starts with more stars keeps them.
    int stars = std::clamp(1 + level / 10, 2, 6);
    for (int place = 0; int heroID : HeroIDs()) {
        Ptr<HeroData> hero = MakeHero(heroID);
        hero->UserCSN = CSN;
        hero->HSN = SerialOfOthersHero(*this, place);
        hero->StarGrade = std::max(hero->StarGrade, stars);
        // At level 40 the leader gets 45 and the twelfth 34.
        SetLevel(*hero, level + 5 - place);
        // The count goes up here for heroes without runes as well; serial and level above need the
        // old value. HSN must be set by now, as rune serials build on it.
        if (place++ < HEROES_WITH_RUNES) {
            for (auto& rune : RollRunesToWear(dice, stars, level / 5)) {
                rune->ISN = hero->HSN + rune->RuneSlot;
                hero->dRuneDatas->SetData(rune);
            }
        }
        heroes->Datas.Set(hero->HSN, hero);
    }
    return heroes;
}

Ptr<DeckData> OtherPlayer::Deck(int key, int count) const {
    HeroMap serials;
    // The serials match those from Heroes without making the records; a count above HEROES_EACH
    // would name heroes that Heroes does not have.
    for (int place = 0; place < count; ++place) serials.Set(SerialOfOthersHero(*this, place), nullptr);
    return DeckOf(serials, key, count);
}

Ptr<FriendData> OtherPlayer::AsFriend() const {
    Chance dice(CSN);
    auto other = New<FriendData>();
    other->FriendCSN = CSN;
    other->Status = _tagFRIENDSTATUS::ACCEPTED;
    other->Name = name;
    other->PlayerExp = ExpOfPlayerLevel(level);
    other->DefenderHeroHSN = SerialOfOthersHero(*this, 0);
    other->DefenderHeroID = HeroIDs().front();
    // Rounded down to the hour, so that calls within the same hour give the same date.
    other->LoginDate = Now() - Now() % AN_HOUR - dice.Below(30) * AN_HOUR;
    other->ArenaPoint = arenaPoints;
    // Without a guild, the guild fields and scores keep their defaults, and guildSN - 1 is not
    // used as an index.
    if (guildSN == 0) return other;
    other->GuildSN = guildSN;
    other->GuildName = GUILDS[guildSN - 1].name;
    other->GuildEmblemType = FIRST_GUILD_EMBLEM + guildSN - 1;
    other->Authority = authority;
    other->mGuildDungeonDatas = DungeonDays();
    other->ContributionScore = level * dice.Between(5, 15);
    other->ContributionTotalScore = other->ContributionScore * 12;
    other->RaidSeasonScore = level * dice.Between(20, 40);
    other->RaidTotalScore = other->RaidSeasonScore * 8;
    return other;
}

Ptr<OtherUserData> OtherPlayer::AsCandidate() const {
    Ptr<FriendData> known = AsFriend();
    auto candidate = New<OtherUserData>();
    candidate->CSN = CSN;
    candidate->Name = name;
    candidate->FriendCount = level / 2;
    candidate->DefenderHeroHSN = known->DefenderHeroHSN;
    candidate->DefenderHeroID = known->DefenderHeroID;
    candidate->PlayerExp = known->PlayerExp;
    candidate->LoginDate = known->LoginDate;
    candidate->GuildSN = known->GuildSN;
    candidate->GuildEmblemType = known->GuildEmblemType;
    candidate->GuildName = known->GuildName;
    candidate->ArenaPoint = known->ArenaPoint;
    return candidate;
}

std::string OtherPlayer::Introduction(const Account& reader) const {
    return Words(reader, Chance(CSN).OneOf(GREETINGS));
}

Ptr<RankingData> OtherPlayer::AsRank(int score) const {
    return RankOf(*AsFriend(), score);
}

Ptr<RankingData> RankOf(const FriendData& person, int score) {
    auto rank = New<RankingData>();
    rank->nCSN = person.FriendCSN;
    rank->sName = person.Name;
    rank->sGuildName = person.GuildName;
    rank->nPlayerExp = person.PlayerExp;
    rank->nHeroIndex = person.DefenderHeroID;
    rank->nScore = score;
    return rank;
}

Ptr<GuildDungeonDatas> OtherPlayer::DungeonDays() const {
    constexpr int PERCENT_WHO_GO = 80;
    auto days = New<GuildDungeonDatas>();
    int today = Seasons::Weekday(Now());
    // Two dice: the first, seeded by the player alone, keeps the best rounds the same from week to
    // week, the second changes with the week. The product is taken in 64 bits.
    Chance always(CSN), thisWeek(int64_t{CSN} * GuildDungeons::WeekAt(Now()));
    for (int weekday = GuildDungeons::MONDAY; weekday <= GuildDungeons::FRIDAY; ++weekday) {
        auto day = New<GuildDungeonData>();
        day->nCSN = CSN;
        day->nWeekDay = weekday;
        day->nAllSeasonBestRound = always.Between(level * 3 / 4, level);
        // Days still to come draw nothing from thisWeek. As the loop goes upwards, the results of
        // earlier days stay the same while the week goes on; on a day without a dungeon, Monday to
        // Friday count as past.
        if ((weekday <= today || !GuildDungeons::HasDungeon(today)) && thisWeek.Percent(PERCENT_WHO_GO)) {
            day->nEnterCount = 1;
            day->nShowGuildBestRound = day->nShowMyBestRound =
                day->nAllSeasonBestRound * thisWeek.Between(70, 100) / 100;
        }
        days->SetData(day);
    }
    return days;
}

Ptr<BossRaidDungeonData> OtherPlayer::BestRaidFight(int element) const {
    constexpr size_t TEAM = 6;
    Chance dice(CSN * 10 + element);
    auto fight = New<BossRaidDungeonData>();
    fight->nCSN = CSN;
    fight->nDungeonElement = element;
    std::vector<int> heroIDs = HeroIDs();
    // element must lie between 0 and 6, as six of twelve heroes are taken from there: element 2
    // takes places 2 to 7. The total is the sum of the single scores because no kind occurs twice.
    for (int heroID : std::span(heroIDs).subspan(static_cast<size_t>(element), TEAM))
        fight->nDungeonBestScore += fight->heroScores[heroID] =
            dice.Between(4 * level * level * level, 32 * level * level * level);
    return fight;
}

Ptr<GuildData> OtherGuild(const Account& reader, int guildSN) {
    if (guildSN < 1 || guildSN > OTHER_GUILDS) return {};
    // Guild 1 has strength 6, so 24 wins and 3 losses; guild 6 has strength 1, so 4 wins and 18
    // losses.
    int strength = OTHER_GUILDS + 1 - guildSN;
    auto& kind = GUILDS[guildSN - 1];
    auto guild = New<GuildData>();
    guild->GuildSN = guildSN;
    guild->GuildName = kind.name;
    guild->Message = Words(reader, kind.english, kind.korean);
    guild->sGuildNotice = Words(reader, "War on Saturday. Give what you can spare.",
                                "토요일은 길드전입니다. 여유 되는 만큼 기부 부탁드려요.");
    guild->JoinType = kind.joinType;
    guild->Language = ReadsKorean(reader) ? SystemLanguage::Korean : SystemLanguage::English;
    guild->EmblemType = FIRST_GUILD_EMBLEM + guildSN - 1;
    guild->GuildExp = DataGuild_Guild_Level::Instance()->GetGuildExpByLevel(2 * strength) + 300;
    guild->GuildConquestPoint = 4000 * strength;
    guild->GuildPVPScore = 1000 + 90 * strength;
    guild->GuildPVPWinCount = 4 * strength;
    guild->GuildPVPLoseCount = 3 * guildSN;
    guild->DailyInitGMTime = UtilFunction::GetDailyInitTime();
    for (const OtherPlayer& other : OtherPlayers()) {
        if (other.guildSN != guildSN) continue;
        Ptr<FriendData> member = other.AsFriend();
        guild->dMemberDatas->SetData(member);
        guild->GuildScore += member->ContributionScore;
        guild->GuildTotalScore += member->ContributionTotalScore;
        guild->RaidSeasonScore += member->RaidSeasonScore;
        guild->RaidTotalScore += member->RaidTotalScore;
        // Players come in order of place, so the first member met is the one with authority
        // MASTER, and later ones skip the lines below. In guild 3 that is CSN 9002.
        if (guild->GuildMemberCount++ > 0) continue;
        guild->GuildMasterCSN = other.CSN;
        guild->GuildMasterName = other.name;
    }
    return guild;
}
