#include "util/hero/SummonRules.h"

#include "data/RowOf.h"
#include "data/hero/DataHero_HeroBase.h"
#include "data/main/DataMain_SummonRotation.h"
#include "net/Tuning.h"
#include "net/requests/shop/Summons.h"
#include "util/item/Boxes.h"

namespace SummonRules {

bool IsComplete(const Spirits& choice) {
    auto chosen = [&](bool isLightOrDark, int stars) {
        return std::ssize(choice.GetHeroIDListByLD(isLightOrDark, stars));
    };
    return chosen(true, 5) == Spirits::LIGHT_DARK_STAR5 &&
           chosen(false, 5) == Spirits::WATER_FIRE_TREE_STAR5 &&
           chosen(true, 4) == Spirits::LIGHT_DARK_STAR4 && chosen(false, 4) == Spirits::WATER_FIRE_TREE_STAR4;
}

int ResetCost(const Spirits& choice, int now) {
    if (now >= choice.nResetTime) return 0;
    int first = Tuning("c_new_soul_gacha_reset_cost"), step = Tuning("c_new_soul_gacha_reset_cost_repeat"),
        most = Tuning("c_new_soul_gacha_reset_cost_repeat_max");
    return std::min(first + choice.nResetCount * step, most);
}

std::vector<GradeLine> LinesOf(const Summon& summon, const Spirits& choice) {
    int type = summon.Type, total = 0;
    auto& rotation = *DataMain_SummonRotation::Instance();
    if (type != SPIRIT_CHOICE_DRAW_ID && rotation.GetOrderCount(summon.ID) > 0)
        if (auto now = rotation.GetResource(summon.ID)) type = now->excelData.Type;

    std::vector<GradeLine> lines;
    for (auto& row : DataHero_DrawRate::Instance()->GetResources(type)) {
        GradeLine& line = lines.emplace_back();
        line.rate = row->excelData;
        total += line.rate.Rate;
        for (auto& content : ContentsOfDrop(line.rate.reward_group))
            if (int hero = HeroOfCard(content.itemID); FindRowOf<DataHero_HeroBase>(hero))
                line.heroes.push_back(hero);
        if (summon.ID == SPIRIT_CHOICE_DRAW_ID && line.rate.summon_grade > 3)
            std::erase_if(line.heroes, [&](int hero) { return !choice.GetHeroIDContains(hero); });
    }
    for (auto& line : lines) line.percent = total > 0 ? 100.f * line.rate.Rate / total : 0;
    return lines;
}

bool IsHeroSummon(const Summon& summon) {
    return summon.OnSale && summon.reward_item_type != 1 && summon.ID != MONTHLY_CHOICE_DRAW_ID;
}

std::vector<std::pair<_tagQUESTCATEGORY, int>> CountsOf(int heroID) {
    using enum _tagQUESTCATEGORY;
    std::vector<std::pair<_tagQUESTCATEGORY, int>> deeds{{HERO_GACHA, 0}};
    auto hero = FindRowOf<DataHero_HeroBase>(heroID);
    if (!hero) return deeds;
    deeds.push_back({HERO_GACHA_ELEMENT, hero->excelData.elenemt});
    int stars = 2;
    for (auto grade :
         {HERO_GACHA_STARGRADE2, HERO_GACHA_STARGRADE3, HERO_GACHA_STARGRADE4, HERO_GACHA_STARGRADE5})
        if (hero->excelData.stargrade >= stars++) deeds.push_back({grade, 0});
    return deeds;
}

}  // namespace SummonRules
