/*
 * Works out what a summon can yield and what it counts for, from the tables, the tuning values and
 * the player's records. RateTypeOf picks the set of rates, LinesOf turns its rows into lines with
 * percentages and heroes, and the overload with a choice and LinesFor then narrow those heroes for
 * one player. Nothing is kept between calls: the time, the counters and the records come in as
 * arguments, and only PassCrystalMilestone changes what it is given.
 */
#include "util/hero/SummonRules.h"

#include "data/RowOf.h"
#include "data/hero/DataHero_HeroBase.h"
#include "data/main/heroes/DataMain_SummonRotation.h"
#include "net/Tuning.h"
#include "net/requests/shop/Summons.h"
#include "state/hero/HeroData.h"
#include "util/item/Boxes.h"

namespace SummonRules {

// The four counts must match exactly, so a hero too many fails just as a hero too few does.
bool IsComplete(const Spirits& choice) {
    auto chosen = [&](bool isLightOrDark, int stars) {
        return std::ssize(choice.GetHeroIDListByLD(isLightOrDark, stars));
    };
    return chosen(true, 5) == Spirits::LIGHT_DARK_STAR5 &&
           chosen(false, 5) == Spirits::WATER_FIRE_TREE_STAR5 &&
           chosen(true, 4) == Spirits::LIGHT_DARK_STAR4 && chosen(false, 4) == Spirits::WATER_FIRE_TREE_STAR4;
}

// Free once the reset time has come. Before that the price climbs with each reset up to a ceiling:
// with a first cost of 100, a step of 50 and a ceiling of 300, two earlier resets give 200 and
// five give 300, not 350.
int ResetCost(const Spirits& choice, int now) {
    if (now >= choice.nResetTime) return 0;
    int first = Tuning("c_new_soul_gacha_reset_cost"), step = Tuning("c_new_soul_gacha_reset_cost_repeat"),
        most = Tuning("c_new_soul_gacha_reset_cost_repeat_max");
    return std::min(first + choice.nResetCount * step, most);
}

// The two fixed summons skip the rotation. Any other takes the type of its current rotation row,
// and falls back to its own type when it has no rotation or no row is found.
int RateTypeOf(const Summon& summon) {
    auto& rotation = *DataMain_SummonRotation::Instance();
    bool isFixed = summon.Type == SPIRIT_CHOICE_DRAW_ID || summon.Type == NetworkManager::ITEM_GACHA_DRAW_ID;
    auto now = isFixed || rotation.GetOrderCount(summon.ID) == 0 ? nullptr : rotation.GetResource(summon.ID);
    return now ? now->excelData.Type : summon.Type;
}

std::vector<GradeLine> LinesOf(int rateType) {
    std::vector<GradeLine> lines;
    int total = 0;
    for (auto& row : DataHero_DrawRate::Instance()->GetResources(rateType)) {
        GradeLine& line = lines.emplace_back();
        line.rate = row->excelData;
        // The rates are weights and need not add up to 100, so the percentages have to wait until
        // the total is known. Rates of 1, 3 and 4 become 12.5, 37.5 and 50; a total of zero leaves
        // them all at 0.
        total += line.rate.Rate;
        for (auto& content : ContentsOfDrop(line.rate.reward_group))
            if (int hero = HeroOfCard(content.itemID)) line.heroes.push_back(hero);
    }
    for (auto& line : lines) line.percent = total > 0 ? 100.f * line.rate.Rate / total : 0;
    return lines;
}

std::vector<GradeLine> LinesOf(const Summon& summon, const Spirits& choice) {
    auto lines = LinesOf(RateTypeOf(summon));
    // Only the heroes are filtered. A line keeps its rate and percentage, and stays in the list
    // even if none of its heroes was chosen.
    for (auto& line : lines)
        if (summon.ID == SPIRIT_CHOICE_DRAW_ID && line.rate.summon_grade > 3)
            std::erase_if(line.heroes, [&](int hero) { return !choice.GetHeroIDContains(hero); });
    return lines;
}

std::vector<GradeLine> LinesFor(const HeroDatas& owned, const Summon& summon,
                                const std::vector<GradeLine>& lines) {
    if (summon.Type != 0) return lines;
    auto isOwned = [&](int heroID) {
        return std::ranges::any_of(owned.Datas, [=](auto& entry) { return entry.second->HeroID == heroID; });
    };
    // Works on a copy, so that the full lines can still be returned when the player owns every
    // hero in them. Lines left without heroes are dropped; the others keep the rate and percentage
    // they had.
    auto others = lines;
    for (auto& line : others) std::erase_if(line.heroes, isOwned);
    std::erase_if(others, [](auto& line) { return line.heroes.empty(); });
    return others.empty() ? lines : others;
}

std::vector<int> HeroesOf(int rateType) {
    std::vector<int> heroes;
    for (auto& line : LinesOf(rateType)) heroes.insert(heroes.end(), line.heroes.begin(), line.heroes.end());
    return heroes;
}

bool IsHeroSummon(const Summon& summon) {
    constexpr int RUNES = 1;
    return summon.OnSale && summon.reward_item_type != RUNES;
}

bool IsPickUp(const Summon& summon) {
    return summon.always_on >= 2;
}

bool UsesUpMonthlyChoice(int drawID, const HeroDatas& summoned) {
    return drawID == MONTHLY_CHOICE_DRAW_ID &&
           std::ranges::any_of(summoned.Datas, [](auto& entry) { return entry.second->StarGrade >= 5; });
}

bool MayBeFree(int drawID) {
    return drawID != MONTHLY_CHOICE_DRAW_ID;
}

// A record whose reset time has passed counts as no use at all, so no one has to clear it first.
// The result stops at 0 even if more was used than the tuning now allows.
int FreeItemSummonsLeft(const HeroDrawResetDatas& uses, int now) {
    auto week = uses.GetData(NetworkManager::ITEM_GACHA_DRAW_ID);
    return std::max(
        0, Tuning("c_mystic_summon_count_per_week") - (week && week->nResetTime > now ? week->nAmount : 0));
}

// Item and amount must both match: the same item in another amount is not rare.
bool IsRareItem(int itemID, int amount) {
    return std::ranges::any_of(ContentsOfDrop(RARE_REWARD_GROUP),
                               [=](auto& rare) { return rare.itemID == itemID && rare.amount == amount; });
}

// The first ID of a group stands for all of it, so summons 5, 15, 16 and 17 all give commonID 5
// and share that counter. The item summon is a group of its own, with a tuned reward amount and no
// scroll to show.
Mileage MileageOf(int drawID) {
    constexpr int LEGENDARY[] = {5, 15, 16, 17}, LIGHT_DARK[] = {8, 20, 21};
    constexpr int LEGENDARY_PRIZE = 900013, LIGHT_DARK_PRIZE = 900016;
    if (std::ranges::count(LEGENDARY, drawID))
        return {LEGENDARY[0], Tuning("c_summon_mileage_count_legendary_4_5"),
                Tuning("c_summon_mileage_reward_legendary_4_5"), 1, LEGENDARY_PRIZE};
    if (std::ranges::count(LIGHT_DARK, drawID))
        return {LIGHT_DARK[0], Tuning("c_summon_mileage_count_lightdark_4_5"),
                Tuning("c_summon_mileage_reward_lightdark_4_5"), 1, LIGHT_DARK_PRIZE};
    if (drawID == NetworkManager::ITEM_GACHA_DRAW_ID)
        return {drawID, Tuning("c_summon_mileage_count_mystery"), Tuning("c_summon_mileage_reward_mystery"),
                Tuning("c_summon_mileage_rewardamont_mystery")};
    return {};
}

static constexpr int CRYSTAL_SUMMONS = static_cast<int>(_tagQUESTCATEGORY::QUEST_CLEAR_GACHA);

DataQuest_Achievement::Quest CrystalMilestone(int flow) {
    return DataQuest_Achievement::Instance()->GetResourceByCategory(
        static_cast<int>(_tagQUESTTYPE::GACHA_QUEST), CRYSTAL_SUMMONS, flow);
}

// Checks each value the counter took on the way, as a batch could step over a milestone. With a
// maximum of 200, a counter of 203 and 10 summoned, it tries 194 to 200, drops the counter to 3
// there, and goes on with 1, 2 and 3. If several are passed, the last is returned.
DataQuest_Achievement::Quest PassCrystalMilestone(int& counter, int summoned) {
    int most = Tuning("c_mileage_max_count");
    DataQuest_Achievement::Quest passed;
    for (int back = summoned - 1; back >= 0; --back) {
        auto milestone =
            DataQuest_Achievement::Instance()->GetResourceByRequire(CRYSTAL_SUMMONS, counter - back);
        if (!milestone) continue;
        passed = milestone;
        if (milestone->excelData.require >= most) counter -= most;
    }
    return passed;
}

std::vector<std::pair<_tagQUESTCATEGORY, int>> CountsOf(int heroID) {
    using enum _tagQUESTCATEGORY;
    // Each summoned hero counts here, even one without a row, which then counts for nothing else.
    std::vector<std::pair<_tagQUESTCATEGORY, int>> deeds{{HERO_GACHA, 0}};
    auto hero = FindRowOf<DataHero_HeroBase>(heroID);
    if (!hero) return deeds;
    deeds.push_back({HERO_GACHA_ELEMENT, hero->excelData.elenemt});
    // The grades add up: a hero of four stars counts for grades 2, 3 and 4. The number must
    // advance on every pass to stay in step with the list of categories.
    int stars = 2;
    for (auto grade :
         {HERO_GACHA_STARGRADE2, HERO_GACHA_STARGRADE3, HERO_GACHA_STARGRADE4, HERO_GACHA_STARGRADE5})
        if (hero->excelData.stargrade >= stars++) deeds.push_back({grade, 0});
    return deeds;
}

}  // namespace SummonRules
