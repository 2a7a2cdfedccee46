#include "net/requests/shop/Summons.h"
#include "sandbox/item/Grant.h"
#include "sandbox/item/Pay.h"
#include "sandbox/player/Chance.h"
#include "sandbox/player/Moments.h"
#include "sandbox/quest/Quests.h"
#include "sandbox/server/Answer.h"
#include "util/hero/SummonRules.h"

ANSWER(CI_HeroGacha, RESULT) {
    using namespace SummonRules;
    constexpr int NO_RESET_RECORD = 0, NO_MILEAGE_REWARD = 0;
    int id = request.Decode4(), count = request.Decode4(), byScroll = request.Decode4();
    request.Decode4();                     // the hero of a monthly choice
    bool isFree = request.Decode4() != 0;  // no event of this world gives any
    auto& summon = NeedRow<DataMain_DrawStructure>(id);
    Need(IsPlainHeroSummon(summon) && !isFree && count >= 1 && count <= MOST_AT_ONCE);
    Need(!byScroll || (id == SCROLL_DRAW_ID && count == MOST_AT_ONCE));
    auto cost = byScroll ? Pay(player, _tagITEMID::PASS_SCROLL, 1)
                         : Pay(player, summon.resource1, int64_t{summon.count} * count);
    auto lines = LinesOf(summon);
    auto heroes = New<HeroDatas>();
    for (int i = 0; i < count; ++i) {
        auto& line = Dice(player).OneOf(lines, [](auto& one) { return one.rate.Rate; });
        Ptr<HeroData> hero = GrantHero(player, Dice(player).OneOf(line.heroes));
        heroes->Datas.Set(hero->HSN, hero);
        for (auto& [category, value0] : CountsOf(hero->HeroID)) Count(player, QuestDeed{category, value0});
    }
    reply << id << heroes << cost << NO_RESET_RECORD << NO_MILEAGE_REWARD;
}
