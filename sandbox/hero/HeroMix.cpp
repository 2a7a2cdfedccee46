#include "data/item/ItemID.h"
#include "data/main/DataMain_Grade.h"
#include "data/main/DataMain_HeroMix.h"
#include "net/Tuning.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/item/Grant.h"
#include "sandbox/item/Pay.h"
#include "sandbox/quest/Quests.h"
#include "sandbox/server/Answer.h"

/// The recipes of a group are a tree: node 1 is made of the nodes 2 to 5, node 2 of 6 to 9, and so on.
ANSWER(CI_HeroMix, RESULT) {
    constexpr int MATERIALS = 4, LAST_RECIPE = 5;
    int group = request.Decode4(), node = request.Decode4();
    std::vector<int> serials = ReadNumbers(request);
    Need(node >= 1 && node <= LAST_RECIPE && serials.size() == MATERIALS);

    std::vector<Ptr<HeroData>> given;
    for (int serial : serials)
        given.push_back(PayHero(player, serial));        // one that is named twice is gone by then
    std::ranges::sort(given, {}, &HeroData::StarGrade);  // so that each place takes the least that will do
    for (int i = 0; i < MATERIALS; ++i) {
        auto& place = NeedRow<DataMain_HeroMix>(group, MATERIALS * node - 2 + i);
        auto fitting = std::ranges::find_if(given, [&](auto& hero) {
            return hero->HeroID == place.mix_material && hero->Awaken > 0 &&
                   hero->StarGrade >= place.mix_need_star &&
                   hero->Level >= NeedRow<DataMain_Grade>(place.mix_need_star).MaxLv;
        });
        Need(fitting != given.end());
        given.erase(fitting);
    }
    auto fee =
        Pay(player, _tagITEMID::SILVER, Tuning(node == 1 ? "c_heromix_fee_5star" : "c_heromix_fee_4star"));
    Ptr<HeroData> made = GrantHero(player, NeedRow<DataMain_HeroMix>(group, node).mix_material);
    Count(player, QuestDeed{_tagQUESTCATEGORY::HERO_MIX, made->StarGrade});
    reply << made << fee << serials;
}
