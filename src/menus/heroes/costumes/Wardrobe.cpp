/*
 * Decides which looks a hero has, which are shown and which can be bought, from the data tables,
 * the player's costumes and the server's time. CostumeOf is the base of most answers: it is empty
 * for the two built-in looks, which therefore never have an offer. Nothing is cached, so answers
 * that depend on sale dates can differ from one call to the next.
 */
#include "menus/heroes/costumes/Wardrobe.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/DataItem_Item.h"
#include "data/stage/arena/DataStage_Arena_Rank_Reward.h"
#include "framework/time/ServerTime.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "state/hero/HeroCostumeData.h"
#include "state/hero/HeroShowData.h"
#include "state/hero/HeroStore.h"
#include "util/hero/HeroChecks.h"
#include "util/shop/Purchases.h"

using ResManagerMessage::GetMsg;

namespace Wardrobe {

static bool IsWithinDates(const DataItem_shop::Row& product) {
    int now = UtilFunction::GetNowGmTimeSecond();
    // A start below 1 means no limit, and the end is then ignored. Otherwise both the first and
    // the last second belong to the sale.
    return product.sale_start_date < 1 || (now >= product.sale_start_date && now <= product.sale_end_date);
}

Costume CostumeOf(int look) {
    return look > HeroData::AWAKENED_LOOK ? FindRowOf<DataHero_Costume>(look) : nullptr;
}

std::vector<int> CostumesOf(int heroID) {
    std::vector<int> ids;
    for (auto& costume : DataHero_Costume::Instance()->GetResEnumerator()) {
        auto& row = costume.excelData;
        if (row.basehero != heroID || row.costume_book == 0) continue;
        auto product = FindRowOf<DataItem_shop>(row.shop_id);
        // The dates hide a costume only if its product has onsale at exactly 1. Without a product,
        // or with another value, it stays in the list.
        if (!product || product->excelData.onsale != 1 || IsWithinDates(product->excelData))
            ids.push_back(row.id);
    }
    // Higher costume_sort comes first, and equal ones keep the order of the table.
    std::ranges::stable_sort(ids, std::greater(),
                             [](int id) { return CostumeOf(id)->excelData.costume_sort; });
    return ids;
}

bool HasLook(const HeroData& hero, int look) {
    // Every hero has the basic look, while the awakened one depends on this very hero. Costumes
    // are looked up by hero ID, so they count for all heroes of that kind.
    if (look <= HeroData::AWAKENED_LOOK) return look == BASIC_LOOK || hero.Awaken > 0;
    return static_cast<bool>(UserData::dMyHeroCostumeListDatas->GetDatabyCostumeID(hero.HeroID, look));
}

Product OfferOf(int look) {
    Costume costume = CostumeOf(look);
    Product product = costume ? FindRowOf<DataItem_shop>(costume->excelData.shop_id) : nullptr;
    return product && product->excelData.onsale != 0 && IsWithinDates(product->excelData) ? product : nullptr;
}

bool CanBeBought(int look) {
    Product product = OfferOf(look);
    auto item = product ? FindRowOf<DataItem_Item>(product->excelData.ItemIndex) : nullptr;
    // Only a count of exactly 0 refuses the purchase; any other value passes.
    if (!item || item->excelData.system_efx != "Cash_costume" || PurchasesLeft(product->excelData) == 0)
        return false;
    // The costume cannot be empty here, since OfferOf found a product through it. An event type
    // below 1 asks for no event; others need theirs in lGMEventDatas.
    int event = CostumeOf(look)->excelData.costume_event_type;
    return event < 1 || UserData::lGMEventDatas->GetData(event);
}

bool IsListed(int heroID, bool needsOffer) {
    auto kind = FindRowOf<DataHero_HeroBase>(heroID);
    if (!kind || UtilFunction::IsExceptionHero(kind)) return false;
    auto& row = kind->excelData;
    // Leaves out kinds whose awakened model is missing or the same as the normal one.
    if (row.book == 0 || row.AwakenPrefab.empty() || row.AwakenPrefab == row.heroPrefab) return false;
    Costume onSale = DataHero_Costume::Instance()->GetResourceByHeroId(heroID);
    // With a costume, its costume_book decides whatever needsOffer says; without one, the hero is
    // listed only if no offer is needed.
    return onSale ? onSale->excelData.costume_book != 0 : !needsOffer;
}

std::vector<int> Carousel() {
    std::vector<std::tuple<int, int, int, int, int>> places;
    for (auto& kind : DataHero_HeroBase::Instance()->GetResEnumerator()) {
        auto& row = kind.excelData;
        if (!IsListed(row.id, true)) continue;
        // Passing true to IsListed guarantees a costume, so the result needs no check.
        int marker = DataHero_Costume::Instance()->GetResourceByHeroId(row.id)->excelData.effect_marker;
        // Tuples sort upwards, so marker and stars are negated to put high values first: marker 2
        // gives -2 and precedes 0. The ID settles what is still equal.
        places.emplace_back(-marker, -row.stargrade, row.elenemt, row.classtype, row.id);
    }
    std::ranges::sort(places);
    std::vector<int> ids;
    for (auto& place : places) ids.push_back(std::get<4>(place));
    return ids;
}

Ptr<HeroShowData> Model(int heroID, int look) {
    Ptr<HeroShowData> model = HeroShowData::OfKind(heroID);
    // NO_LOOK is raised to the basic look. The awakened look is stored as costume 1 and also sets
    // Awaken to 1; all other looks leave it at 0.
    model->HeroCostume = std::max(look, BASIC_LOOK);
    model->Awaken = look == HeroData::AWAKENED_LOOK;
    return model;
}

std::string RankCondition(const DataItem_shop::Row& product) {
    constexpr int FROM_RANK = 22745;
    auto rank = RowOf<DataStage_Arena_Rank_Reward>(product.buy_condition_arena_rank_index);
    return rank ? GetMsg(FROM_RANK, {rank->excelData.rank_text}) : "";
}

}  // namespace Wardrobe
