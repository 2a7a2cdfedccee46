#include "net/requests/shop/Summons.h"
#include "framework/time/ServerTime.h"
#include "sandbox/account/LoginState.h"
#include "sandbox/item/Grant.h"
#include "sandbox/item/Pay.h"
#include "sandbox/player/Chance.h"
#include "sandbox/player/Moments.h"
#include "sandbox/quest/Quests.h"
#include "sandbox/server/Answer.h"
#include "sandbox/world/Now.h"
#include "util/hero/SummonRules.h"

ANSWER(CI_HeroGacha, RESULT) {
    using namespace SummonRules;
    constexpr int NO_RESET_RECORD = 0, NO_MILEAGE_REWARD = 0;
    int id = request.Decode4(), count = request.Decode4(), byScroll = request.Decode4();
    request.Decode4();                     // the hero of a monthly choice
    bool isFree = request.Decode4() != 0;  // no event of this world gives any
    auto& summon = NeedRow<DataMain_DrawStructure>(id);
    Need(IsHeroSummon(summon) && !isFree && count >= 1 && count <= MOST_AT_ONCE);
    Need(!byScroll || (id == SCROLL_DRAW_ID && count == MOST_AT_ONCE));
    auto cost = byScroll ? Pay(player, _tagITEMID::PASS_SCROLL, 1)
                         : Pay(player, summon.resource1, int64_t{summon.count} * count);
    auto& spirits = player.Part<Spirits>();
    spirits.LoadHeroIDDic();
    Need(id != SPIRIT_CHOICE_DRAW_ID || IsComplete(spirits));
    auto lines = LinesOf(summon, spirits);
    auto heroes = New<HeroDatas>();
    for (int i = 0; i < count; ++i) {
        auto& line = Dice(player).OneOf(lines, [](auto& one) { return one.rate.Rate; });
        Ptr<HeroData> hero = GrantHero(player, Dice(player).OneOf(line.heroes));
        heroes->Datas.Set(hero->HSN, hero);
        for (auto& [category, value0] : CountsOf(hero->HeroID)) Count(player, QuestDeed{category, value0});
    }
    reply << id << heroes << cost << NO_RESET_RECORD << NO_MILEAGE_REWARD;
}

ANSWER(CI_ChoiceSpiritGachaSetHeroList, RESULT) {
    using namespace SummonRules;
    auto& choice = player.Part<Spirits>();
    choice.nDrawID = request.Decode4();
    Need(choice.nDrawID == SPIRIT_CHOICE_DRAW_ID && choice.strHeroIDList.empty());
    choice.SetNewHeroIDStr(request.DecodeStr());
    size_t onOffer = 0;
    for (auto& line : LinesOf(NeedRow<DataMain_DrawStructure>(choice.nDrawID), choice))
        if (line.rate.summon_grade > 3) onOffer += line.heroes.size();
    Need(IsComplete(choice) && onOffer == choice.GetHeroIDListAll().size());
    if (Now() >= choice.nResetTime) {
        choice.nResetCount = 0;
        choice.nResetTime = UtilFunction::GetWeeklyInitTime();
    }
    reply << choice;
}

ANSWER(CI_ChoiceSpiritGachaResetHeroList, RESULT) {
    auto& choice = player.Part<SummonRules::Spirits>();
    Need(request.Decode4() == SPIRIT_CHOICE_DRAW_ID && !choice.strHeroIDList.empty());
    auto cost = Pay(player, _tagITEMID::GEM, SummonRules::ResetCost(choice, Now()));
    ++choice.nResetCount;
    choice.SetNewHeroIDStr("");
    reply << choice << cost;
}

AT_LOGIN(SpiritChoice) {
    login.sHeroDrawChoiceSpiritGachaData = player.Part<SummonRules::Spirits>();
}
