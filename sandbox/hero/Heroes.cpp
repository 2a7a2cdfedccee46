/*
 * Finds, builds and levels heroes, and reads or fills their decks. A player's heroes sit in one
 * map by serial, which `Heroes` and `OwnHero` open up. Stars decide how high level and experience
 * may go, so `SetLevel` and `AddExp` look up their limits by `StarGrade` and have to follow a
 * change of stars. The hero book and the level counts are worked out from the map at catch-up.
 */
#include "sandbox/hero/Heroes.h"

#include "data/hero/DataHero_HeroBase.h"
#include "data/main/heroes/DataMain_Grade.h"
#include "data/main/heroes/DataMain_HeroExp.h"
#include "net/wire/ReadRecord.h"
#include "sandbox/account/Character.h"
#include "sandbox/account/LoginState.h"
#include "sandbox/item/Runes.h"
#include "sandbox/player/Chance.h"
#include "sandbox/player/Moments.h"
#include "sandbox/quest/Quests.h"
#include "sandbox/server/Refuse.h"
#include "state/Defaults.h"
#include "state/guild/GuildPVPDeckData.h"
#include "state/hero/HeroAccountStat.h"
#include "state/hero/HeroBookData.h"
#include "util/quest/Deeds.h"

HeroMap& Heroes(Account& player) {
    return player.Part<HeroDatas>().Datas;
}
const HeroMap& Heroes(const Account& player) {
    return player.Part<HeroDatas>().Datas;
}
HeroData& OwnHero(Account& player, int serial) {
    return *Need(DataAt(Heroes(player), serial));
}

void NeedOffDuty(const Account& player, const HeroData& hero) {
    constexpr int IS_DEFENDER = 21383, IS_ON_MISSION = 21518, DEFENDS_ARENA = 20793, DEFENDS_GUILD = 22199;
    // These numbers serve as refusal codes; the first duty found decides which one is given.
    Need(hero.HSN != Character(player).DefenderHero, IS_DEFENDER);
    Need(!hero.RequestMissionStatus, IS_ON_MISSION);
    auto arena = DataAt(Character(player).mStageDeckData->Datas, _tagDEFAULT::ARENA_DEFENSE_DECK_INDEX);
    Need(!arena || !std::ranges::count(arena->aSlotHero, hero.HSN, &SelectDeckHeroData::nSlotHSN),
         DEFENDS_ARENA);
    auto war = DataAt(player.Part<GuildPVPDeckDatas>().Datas, _tagDEFAULT::GUILD_PVP_DEFENSE_DECK_INDEX);
    Need(!war || !std::ranges::count(war->aSlotHeroHSN, hero.HSN), DEFENDS_GUILD);
}

HeroCostumeListDatas& Costumes(Account& player) {
    return player.Part<HeroCostumeListDatas>();
}

Ptr<DeckData> ReadOwnDeck(Account& player, InPacket& request) {
    auto deck = Read<DeckData>(request);
    std::vector<int> seen;
    for (auto& slot : deck->aSlotHero) {
        // Empty slots hold 0 and may repeat, so they must not reach the check for duplicates.
        if (slot.nSlotHSN == 0 || slot.nFriendCSN != 0) continue;
        Need(Heroes(std::as_const(player)).Has(slot.nSlotHSN) && !std::ranges::count(seen, slot.nSlotHSN));
        seen.push_back(slot.nSlotHSN);
    }
    return deck;
}

void SetDeck(Account& player, const Ptr<DeckData>& deck) {
    Character(player).mStageDeckData->SetData(deck);
}

Ptr<DeckData> DeckOf(const HeroMap& heroes, int key, int count) {
    auto deck = New<DeckData>();
    deck->nKey = key;
    deck->SetSlotOrders("");  // one after the other
    // Filling ends with whichever runs out first, slots, `count` or heroes: three heroes and a
    // count of 5 fill three slots.
    auto hero = heroes.begin();
    for (auto& slot : deck->aSlotHero)
        if (count-- > 0 && hero != heroes.end()) slot.nSlotHSN = (hero++)->first;
    return deck;
}

std::vector<int> SummonedHeroIDs() {
    std::vector<int> ids;
    for (auto& row : DataHero_HeroBase::Instance()->GetResEnumerator())
        if (row.heroType == DataHero_HeroBase::eHeroType::Player && row.excelData.book > 0)
            ids.push_back(row.excelData.id);
    return ids;
}

Ptr<HeroData> MakeHero(int heroID, int stars) {
    // The kind must have a row in the table, for its stars and skills are read from there.
    auto row = DataHero_HeroBase::Instance()->GetResource(heroID);
    auto hero = New<HeroData>();
    hero->HeroID = heroID;
    hero->StarGrade = stars > 0 ? stars : row->excelData.stargrade;
    hero->Level = 1;
    std::ranges::copy(row->listSkill, hero->SkillID.begin());
    return hero;
}

int HighestLevel(const HeroData& hero) {
    return DataMain_Grade::Instance()->GetResource(hero.StarGrade)->excelData.MaxLv;
}

int StrengthOf(const HeroData& hero) {
    constexpr int BORN_WITH = 3, FOR_A_STAR = 4;
    // Level 40 with 5 stars gives 40 + 2 * 4 = 48. Level 1 with 1 star would give -7 and is lifted
    // to 1.
    return std::max(hero.Level + (hero.StarGrade - BORN_WITH) * FOR_A_STAR, 1);
}

static int ExpOfHeroLevel(const HeroData& hero, int level) {
    return DataMain_HeroExp::Instance()
        ->GetResource(level)
        ->listGrade.at(static_cast<size_t>(hero.StarGrade))
        .nExp;
}

void SetLevel(HeroData& hero, int level) {
    hero.Level = std::clamp(level, 1, HighestLevel(hero));
    // Experience becomes the table's value for the level, so progress towards the next one is
    // dropped.
    hero.Exp = ExpOfHeroLevel(hero, hero.Level);
}

void AddExp(HeroData& hero, int exp) {
    // Caps the gain at what is missing to the highest level: at 900 of 1000, a gain of 300 adds
    // 100. The level then follows from the total.
    hero.Exp += std::min(exp, ExpOfHeroLevel(hero, HighestLevel(hero)) - hero.Exp);
    hero.Level = DataMain_HeroExp::Instance()->GetHeroLevelByExp(hero.StarGrade, hero.Exp);
}

std::vector<Ptr<RuneData>> RollRunesToWear(Chance& dice, int stars, int level) {
    constexpr int SETS = 6;
    // Slots 1 to 4 take the first roll, 5 and 6 the second, by `slot > 4`. Both rolls may agree,
    // which makes six of one set.
    const int sets[] = {dice.Between(1, SETS), dice.Between(1, SETS)};
    std::vector<Ptr<RuneData>> runes;
    for (int slot = 1; slot <= 6; ++slot) {
        auto& rune =
            runes.emplace_back(RollRune(dice, RuneItemID(stars, slot, sets[slot > 4], dice.Between(1, 4))));
        while (rune->RuneLevel < level) RaiseRune(dice, *rune);
    }
    return runes;
}

ON(CATCH_UP, Heroes) {
    auto& heroes = std::as_const(player).Part<HeroDatas>();
    player.Part<HeroBookDatas>().UpdateHeroBookDatas(heroes);
    // The counts are totals over the heroes at hand, not additions to earlier ones.
    for (auto [category, count] : HeroLevelCounts(heroes)) CountExactly(player, {category}, count);
}

AT_LOGIN(Heroes) {
    login.dHeroDatas = player.Part<HeroDatas>();
    login.dHeroBookDatas = player.Part<HeroBookDatas>();
    login.dMyHeroCostumeListDatas = player.Part<HeroCostumeListDatas>();
    login.sMyHeroAccountStat = player.Part<HeroAccountStat>();
    // Writes through two of the objects set above, so it has to come after them.
    login.dMyHeroCostumeListDatas->CSN = login.sMyHeroAccountStat->nCSN = Character(player).CSN;
}
