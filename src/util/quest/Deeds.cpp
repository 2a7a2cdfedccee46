/*
 * Turns a rune, another item or a hero that was got into the list of quest deeds it counts as;
 * `CountDeeds` then adds such a list to the counters of this player. `HeroLevelCounts` and
 * `WornRuneCounts` work differently: they measure the present state of the heroes and return
 * categories with numbers, without adding anything up. Thresholds are cumulative throughout, so a
 * high grade or level also counts for the lower ones.
 */
#include "util/quest/Deeds.h"

#include "data/RowOf.h"
#include "data/hero/DataHero_HeroBase.h"
#include "data/item/ItemID.h"
#include "data/item/ItemTypes.h"
#include "state/Defaults.h"
#include "state/hero/HeroData.h"

static std::vector<QuestDeed> DeedsOfNewRune(const StructResource::stDataItem_Item& rune) {
    using enum _tagQUESTCATEGORY;
    // Runes of these two sets count for a third category at each star grade.
    constexpr int VAMPIRE = 9, EARTHQUAKE = 11;
    constexpr struct {
        int stars;
        _tagQUESTCATEGORY any, ofSet, ofRareSet;
    } BY_STARS[] = {
        {2, RUNE_GET_STARGRADE2, RUNE_GET_TYPE_STARGRADE2, RUNE_GET_STARGRADE2_VAMPIRE_EARTHQUAKE},
        {3, RUNE_GET_STARGRADE3, RUNE_GET_TYPE_STARGRADE3, RUNE_GET_STARGRADE3_VAMPIRE_EARTHQUAKE},
        {4, RUNE_GET_STARGRADE4, RUNE_GET_TYPE_STARGRADE4, RUNE_GET_STARGRADE4_VAMPIRE_EARTHQUAKE},
        {5, RUNE_GET_STARGRADE5, RUNE_GET_TYPE_STARGRADE5, RUNE_GET_STARGRADE5_VAMPIRE_EARTHQUAKE},
        {6, RUNE_GET_STARGRADE6, RUNE_GET_TYPE_STARGRADE6, RUNE_GET_STARGRADE6_VAMPIRE_EARTHQUAKE},
    };
    std::vector<QuestDeed> deeds{{RUNE_GET_TOTAL}};
    for (auto [stars, any, ofSet, ofRareSet] : BY_STARS) {
        // The table must rise by stars, since the first row above the rune's own ends the walk. A
        // rune with 4 stars of set 9 gets three deeds each for 2, 3 and 4 stars, nine in all,
        // besides the total and the rarities.
        if (rune.star < stars) break;
        deeds.insert(deeds.end(), {{any}, {ofSet, rune.setIndex}});
        if (rune.setIndex == VAMPIRE || rune.setIndex == EARTHQUAKE) deeds.push_back({ofRareSet});
    }
    // A rune of rarity 3 counts as rare and as hero, one of rarity 1 as neither.
    for (auto [rarity, category] :
         {std::pair{2, RUNE_GET_RARITY_RARE}, {3, RUNE_GET_RARITY_HERO}, {4, RUNE_GET_RARITY_LEGEND}})
        if (rune.rarity >= rarity) deeds.push_back({category});
    return deeds;
}

std::vector<QuestDeed> DeedsOfNewItem(const StructResource::stDataItem_Item& item) {
    using enum _tagQUESTCATEGORY;
    auto type = static_cast<_tagITEMTYPE>(item.type);
    // Runes leave here, so the tests below see other items only.
    if (type == _tagITEMTYPE::RUNE) return DeedsOfNewRune(item);
    // Stays empty for an item that passes none of the tests, and then nothing is counted.
    std::vector<QuestDeed> deeds;
    if (type == _tagITEMTYPE::AWAKEN_MATERIAL) deeds.push_back({MATERIAL_GET, item.index});
    if (item.index == _tagITEMID::SILVER) deeds.push_back({SILVER_GET_TOTAL});
    if (item.index == _tagITEMID::HONORPOINT) deeds.push_back({HORNORPOINT_GET_TOTAL});
    if (IsKnightsJewel(item.index)) deeds.push_back({KNIGHT_OF_THE_ROUND_TABLE_GET_JEWEL, item.index});
    return deeds;
}

std::vector<QuestDeed> DeedsOfNewHero(const HeroData& hero) {
    using enum _tagQUESTCATEGORY;
    std::vector<QuestDeed> deeds{{HERO_GET_TOTAL}, {HERO_GET_HEROID, hero.HeroID}};
    auto row = FindRowOf<DataHero_HeroBase>(hero.HeroID);
    // Without a row the element is unknown, and the two deeds that do not need it remain.
    if (!row) return deeds;
    int element = row->excelData.elenemt;
    deeds.push_back({HERO_GET_ELEMENT, element});
    // A hero with 4 stars counts for 2, 3 and 4 stars of its element; one with a single star adds
    // nothing here.
    for (auto [stars, category] : {std::pair{2, HERO_GET_ELEMENT_STARGRADE2},
                                   {3, HERO_GET_ELEMENT_STARGRADE3},
                                   {4, HERO_GET_ELEMENT_STARGRADE4},
                                   {5, HERO_GET_ELEMENT_STARGRADE5}})
        if (hero.StarGrade >= stars) deeds.push_back({category, element});
    return deeds;
}

void CountDeeds(const std::vector<QuestDeed>& deeds, int count) {
    for (const QuestDeed& deed : deeds) QuestRules::Add(ThisPlayer(), deed, count);
}

std::vector<std::pair<_tagQUESTCATEGORY, int>> HeroLevelCounts(const HeroDatas& heroes) {
    using enum _tagQUESTCATEGORY;
    std::vector<std::pair<_tagQUESTCATEGORY, int>> counts;
    // The heroes are walked once for each level: one of level 42 is counted under 15, 20, 30 and
    // 40. A level that nobody has reached is still returned, with 0.
    for (auto [level, category] : {std::pair{15, HERO_GET_15LV},
                                   {20, HERO_GET_20LV},
                                   {30, HERO_GET_30LV},
                                   {40, HERO_GET_40LV},
                                   {50, HERO_GET_50LV},
                                   {60, HERO_GET_60LV},
                                   {70, HERO_GET_70LV}}) {
        int count = 0;
        for (auto& [serial, hero] : heroes.Datas)
            count += hero->Level >= level &&
                     (hero->HeroID < _tagDEFAULT::FIRST_FAIRY || hero->HeroID > _tagDEFAULT::LAST_FAIRY);
        counts.emplace_back(category, count);
    }
    return counts;
}

int CountRunes(const HeroData& hero, int leastStars, int leastLevel, int firstSlot) {
    int count = 0;
    for (auto& [slot, rune] : hero.dRuneDatas->Datas) {
        // The rune may not have its row yet, so it is looked up here. If there is none, the rune
        // has 0 stars, which still passes where `leastStars` is 0.
        auto item = rune->itemBaseData ? rune->itemBaseData : FindRowOf<DataItem_Item>(rune->ItemID);
        count += rune->ISN > 0 && (item ? item->excelData.star : 0) >= leastStars &&
                 rune->RuneLevel >= leastLevel && rune->RuneSlot >= firstSlot;
    }
    return count;
}

std::vector<std::pair<_tagQUESTCATEGORY, int>> WornRuneCounts(const HeroData& hero) {
    using enum _tagQUESTCATEGORY;
    struct Milestone {
        _tagQUESTCATEGORY category;
        int stars, level, firstSlot, runes;
    };
    // The numbers are least stars, least level, first slot and runes needed. The last three rows
    // begin at slot 4 and ask for no stars, so 3 runes fulfil them.
    constexpr Milestone MILESTONES[] = {
        {RUNE_STARGRADE3_LEVEL6, 3, 6, 0, 6},   {RUNE_STARGRADE4_LEVEL9, 4, 9, 0, 6},
        {RUNE_STARGRADE5_LEVEL12, 5, 12, 0, 6}, {RUNE_STARGRADE6_LEVEL15, 6, 15, 0, 6},
        {RUNE_456SLOT_LEVEL9, 0, 9, 4, 3},      {RUNE_456SLOT_LEVEL12, 0, 12, 4, 3},
        {RUNE_456SLOT_LEVEL15, 0, 15, 4, 3},
    };
    std::vector<std::pair<_tagQUESTCATEGORY, int>> reached;
    // Tests for equality, which relies on a hero wearing no more than 6 runes, and no more than 3
    // from slot 4 on.
    for (auto [category, stars, level, firstSlot, runes] : MILESTONES)
        if (CountRunes(hero, stars, level, firstSlot) == runes) reached.emplace_back(category, runes);
    return reached;
}
