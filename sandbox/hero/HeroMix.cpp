/*
 * Trades a fixed number of heroes and a silver fee for one new hero. The request names a node in a
 * group of the mix table: the rows from its start slot on say which materials are wanted, and the
 * row of the node itself names the hero that comes out. The sample account gets heroes that fit
 * one such node.
 */
#include "net/requests/hero/HeroMix.h"
#include "data/item/ItemID.h"
#include "data/main/heroes/DataMain_Grade.h"
#include "data/main/heroes/DataMain_HeroMix.h"
#include "sandbox/hero/Awakening.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/item/Grant.h"
#include "sandbox/item/Pay.h"
#include "sandbox/player/Moments.h"
#include "sandbox/quest/Quests.h"
#include "sandbox/server/Answer.h"

ANSWER(CI_HeroMix, RESULT) {
    using namespace HeroMix;
    int group = request.Decode4(), node = request.Decode4();
    std::vector<int> serials = ReadNumbers(request);
    Need(GetStartSlot(node) > 0 && serials.size() == MATERIALS);

    std::vector<Ptr<HeroData>> given;
    for (int serial : serials)
        given.push_back(PayHero(player, serial));        // one that is named twice is gone by then
    std::ranges::sort(given, {}, &HeroData::StarGrade);  // so that each place takes the least that will do
    for (int i = 0; i < MATERIALS; ++i) {
        auto& place = NeedRow<DataMain_HeroMix>(group, GetStartSlot(node) + i);
        auto fitting = std::ranges::find_if(given, [&](auto& hero) {
            // The level is measured by the stars the place asks for: a 5-star hero at a 4-star
            // place needs the highest level of 4 stars.
            return hero->HeroID == place.mix_material && hero->Awaken > 0 &&
                   hero->StarGrade >= place.mix_need_star &&
                   hero->Level >= NeedRow<DataMain_Grade>(place.mix_need_star).MaxLv;
        });
        Need(fitting != given.end());
        // Removed, so that one hero cannot fill two places.
        given.erase(fitting);
    }
    auto fee = Pay(player, _tagITEMID::SILVER, FeeOf(node));
    Ptr<HeroData> made = GrantHero(player, NeedRow<DataMain_HeroMix>(group, node).mix_material);
    Count(player, QuestDeed{_tagQUESTCATEGORY::HERO_MIX, made->StarGrade});
    reply << made << fee << serials;
}

/// All that one mix takes.
ON(ADVANCED_SAMPLE, HeroMix) {
    constexpr int GROUP = 1401, NODE = 2;
    for (int i = 0; i < HeroMix::MATERIALS; ++i) {
        auto& place = NeedRow<DataMain_HeroMix>(GROUP, HeroMix::GetStartSlot(NODE) + i);
        HeroData& hero = *GrantHero(player, place.mix_material, place.mix_need_star);
        SetLevel(hero, HighestLevel(hero));
        Awaken(player, hero);
    }
}
