// The orders of a list of heroes. Each hero gets its keys once; sorting then only compares numbers.
#include "data/hero/DataHero_Costume.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/TolerantSort.h"
#include "engine/base/Utf.h"
#include "menus/shared/heroes/HeroItemList.h"
#include "state/hero/HeroStore.h"
#include "util/hero/InstantHero.h"

namespace {

using OrderKeys = std::array<int, 6>;  // the smallest first

struct SortedHero {
    Ptr<HeroShowData> hero;
    std::pair<int, int> group;  // goes before the screen's own comparison
    std::string name;           // only when that is the order
    OrderKeys keys{};
};

// Expects an order from HEALTH to SPEED; what is not one of the first three is answered with the
// speed.
int StatToSortBy(HeroShowData& hero, int order) {
    InstantHero stats(hero);
    return order == HeroOrder::HEALTH    ? stats.GetHP(false)
           : order == HeroOrder::ATTACK  ? stats.GetAtk()
           : order == HeroOrder::DEFENCE ? stats.GetDef()
                                         : stats.GetTurnSpeed();
}

// The hero must have its base data; Sort passes over those without it. Keys are compared from left
// to right, so each one only decides between heroes that are equal in those before it.
OrderKeys KeysOf(HeroShowData& hero, const HeroItemList& list, const HeroListFilter& filter) {
    auto& row = hero.heroBaseData->excelData;
    // The smallest key comes first, so negating turns the order round: with orderSort -1, five
    // stars become -5 and come before four stars, -4.
    int way = filter.orderSort == 1 ? 1 : -1;
    int stars = way * hero.StarGrade, level = way * hero.Level, fairy = hero.nSkillFairy;
    int element = row.elenemt, job = row.classtype;
    switch (list.itemListType) {
        case eHeroList::HeroGrade:
            // The comparison gives 0 for heroes with the wanted stars and 1 for the rest, so the
            // former lead. Level is not multiplied by `way`: the lowest comes first in both
            // directions.
            return {hero.StarGrade != list.orderStarGrade, stars, hero.Level, way * fairy, element, job};
        case eHeroList::HeroLobby:
            // The direction of the filter has no say here; the negated values put the highest
            // first.
            return {-row.stargrade, -hero.StarGrade, -hero.Level, -fairy, element, job};
        case eHeroList::HeroCostume: {
            auto onSale = DataHero_Costume::Instance()->GetResourceByHeroId(hero.HeroID);
            // The highest marker comes first; a hero without a costume row counts as 0.
            return {onSale ? -onSale->excelData.effect_marker : 0,
                    -hero.StarGrade,
                    fairy,
                    -hero.Level,
                    element,
                    job};
        }
        case eHeroList::HeroLatentList:
            // Owned heroes give 0 here and so come before those that the player lacks.
            return {!UserData::dHeroDatas->GetDataByHeroID(hero.HeroID), stars, fairy, level, element, job};
        default:
            break;
    }
    auto by = [&](int value) { return OrderKeys{way * value, fairy, stars, level, element, job}; };
    // GatherFrom has put the remaining HP into nCardCustomValue. Heroes with some left get 1 and
    // so come after those with none, before stars are looked at; only the GRADE order uses this.
    bool isStanding = list.itemListType == eHeroList::HeroLabyrinthHeal && hero.nCardCustomValue >= 1;
    switch (filter.orderIndex) {
        case HeroOrder::GRADE:
            return {isStanding, stars, fairy, level, element, job};
        case HeroOrder::ELEMENT:
            return by(element);
        case HeroOrder::CLASS:
            return by(job);
        case HeroOrder::NAME:
            // The name itself is compared in Sort before these keys, which only settle equal
            // names.
            return {stars, level, element, job};
        case HeroOrder::NEWEST:
            return by(hero.HSN);
        case HeroOrder::LEVEL:
            return by(hero.Level);
    }
    // For a request, each order from HEALTH on sorts by the card's custom value, so no stats are
    // worked out. Among equals the highest level comes first in both directions.
    if (list.eAreaModeType == AreaModeType::RequestDeck)
        return {way * hero.nCardCustomValue, stars, fairy, -level, element, job};
    return by(StatToSortBy(hero, filter.orderIndex));
}

/// Heroes that only serve as material stand apart: last, or first where they are fed to others.
std::pair<int, int> GroupOf(const HeroShowData& hero, eHeroList type) {
    constexpr int FIRST_MATERIAL = 8000, LAST_MATERIAL = 8999;
    if (hero.HeroID < FIRST_MATERIAL || hero.HeroID > LAST_MATERIAL) return {0, 0};
    auto& places = hero.heroBaseData->listLocation_id;
    // With a first location of 12, a material hero gets {-1, -12} in HeroLevel and {1, 12}
    // elsewhere, against {0, 0} for ordinary heroes. The sign thus also reverses the order of the
    // locations.
    int side = type == eHeroList::HeroLevel ? -1 : 1;
    return {side, places.empty() ? 0 : side * places.front()};
}

}  // namespace

void HeroItemList::Sort() {
    using enum eHeroList;
    const stFilter& filter = SelectFilter();
    bool isPlain = itemListType == HeroGrade || itemListType == HeroLobby;  // no groups, no say of the screen
    bool isFixed = isPlain || itemListType == HeroCostume || itemListType == HeroLatentList;
    // Returning here leaves the heroes as they were gathered. Types with a fixed order go on
    // whatever the stored orderIndex is, since KeysOf does not read it for them.
    if (itemListType == HeroTowerDefense || (!isFixed && filter.orderIndex < 0)) return;
    if (!isFixed && filter.orderIndex >= HeroOrder::COUNT)
        return Log::Warning(Format("*** Sort not defined SelectedIndex={0}", filter.orderIndex));

    std::vector<SortedHero> sorted;
    for (const Hero& hero : listHeroShow) {
        // A hero without base data can have no keys; the greatest possible group puts it behind
        // the others.
        SortedHero& entry =
            sorted.emplace_back(SortedHero{hero, {std::numeric_limits<int>::max(), 0}, {}, {}});
        if (!hero->heroBaseData) continue;
        entry.group = isPlain ? std::pair(0, 0) : GroupOf(*hero, itemListType);
        // Lowered once per hero, so that capitals do not matter. In other orders the names stay
        // unset and compare as equal.
        if (!isFixed && filter.orderIndex == HeroOrder::NAME)
            entry.name = Lower(hero->heroBaseData->excelData.name);
        entry.keys = KeysOf(*hero, *this, filter);
    }
    TolerantSort(sorted, [&](const SortedHero& x, const SortedHero& y) -> bool {
        if (x.group != y.group) return x.group < y.group;
        // The screen's comparison ranks below the group but above name and keys; its 0 passes the
        // decision on to them.
        if (int said = !isPlain && customHeroSortHandler ? customHeroSortHandler(x.hero, y.hero) : 0)
            return said < 0;
        // The names differ here, so exactly one is smaller: with orderSort 1 the smaller comes
        // first, otherwise the larger.
        if (x.name != y.name) return (x.name < y.name) == (filter.orderSort == 1);
        if (x.keys != y.keys) return x.keys < y.keys;
        // Otherwise equal heroes get a fixed order by kind and HSN, so they do not change places
        // when the list is built again.
        return std::pair(x.hero->HeroID, x.hero->HSN) < std::pair(y.hero->HeroID, y.hero->HSN);
    });
    // There is one entry per listed hero, so the result fits over the old list without resizing
    // it.
    std::ranges::transform(sorted, listHeroShow.begin(), &SortedHero::hero);
}
