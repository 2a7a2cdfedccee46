// The workshop: recipes use up items, silver, and runes, gems or heroes.
#include "data/hero/DataHero_HeroBase.h"
#include "data/main/production/DataMain_Production_Material.h"
#include "data/main/production/DataMain_Production_Rate.h"
#include "net/requests/shop/Production.h"
#include "sandbox/account/LoginState.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/item/Grant.h"
#include "sandbox/item/Pay.h"
#include "sandbox/item/Runes.h"
#include "sandbox/player/Chance.h"
#include "sandbox/player/Moments.h"
#include "sandbox/quest/Quests.h"
#include "sandbox/server/Answer.h"
#include "sandbox/stage/Progress.h"
#include "sandbox/world/Now.h"
#include "state/Defaults.h"
#include "state/hero/Fairy.h"
#include "state/shop/LimitPeriod.h"
#include "state/shop/ProductionData.h"
#include "util/item/Recipes.h"

namespace {

using Recipes::Recipe;
using MadeOf = _tagProduction_MaterialType;

/// What the player has asked for.
struct WorkOrder {
    // Refers to the row in the table and copies nothing.
    const Recipe& recipe;
    Ptr<ProductionMaterialData> materials;
    // As sent by the player; `MakeProduct` checks set and slot against the product they lead to.
    int set, slot, option;
};

/// The count of the present period; with `renews` a period that is over gives way to a new one.
ProductionRecordData& PeriodOf(Account& player, const Recipe& recipe, bool renews) {
    // A reference to the place in the map, so what is assigned to `made` below is stored there. A
    // recipe not made before starts with an empty place.
    Ptr<ProductionRecordData>& made = player.Part<ProductionRecordDatas>().Datas[recipe.production_index];
    if (!made || (renews && made->nResetTime < Now())) {
        made = New<ProductionRecordData>();
        made->nProductionIndex = recipe.production_index;
        // 0 where the recipe has no period.
        made->nResetTime = NextResetOfPeriod(recipe.periodlimit_day).value_or(0);
    }
    return *made;
}

// The hero is taken by serial first, since its kind is known only from what `PayHero` gives back;
// then the kind is held against the recipe.
void PayHeroMaterial(Account& player, const DataMain_Production_Material::stProductionMaterial& wanted,
                     int serial) {
    auto hero = PayHero(player, serial);
    auto& kind = NeedRow<DataHero_HeroBase>(hero->HeroID);
    auto element = static_cast<size_t>(kind.elenemt);
    // Elements are marked by place in the list. With 0, 1, 0, 1 the elements 1 and 3 are admitted;
    // with zeros throughout, any element is.
    bool takesAny = std::ranges::max(wanted.aMaterialElement) == 0;
    // For heroes `MaterialIndex` holds the star grade, not an item.
    Need(kind.stargrade == wanted.MaterialIndex);
    Need(takesAny || (element < wanted.aMaterialElement.size() && wanted.aMaterialElement[element] > 0));
    Need(FairyOf(hero->HeroID) != Fairy::SKILL && FairyOf(hero->HeroID) != Fairy::EXP);
}

/// Runes and heroes are named by their serial, gems by their item.
InventoryDatas PayMaterials(Account& player, const DataMain_Production_Material::groupData& needs,
                            const WorkOrder& order) {
    auto type = static_cast<MadeOf>(needs.excelData.material_type);
    Gains paid;
    // Gathers each cost for the answer. Heroes are paid without being noted here.
    auto note = [&](const Ptr<InventoryData>& cost) { paid.list.Datas.push_back(cost); };
    note(Pay(player, _tagITEMID::SILVER, needs.excelData.production_price));
    for (auto [item, amount] : needs.listFixMaterial)
        if (item > 0) note(Pay(player, item, amount));

    for (size_t place = 0; auto& wanted : needs.listMaterial) {
        // The named materials are walked in step with the places of the recipe; `at` throws if the
        // player named fewer than there are places.
        int named = order.materials->aMaterial.at(place++);
        if (wanted.MaterialIndex < 1 || type == MadeOf::FIX_ONLY) {
            // An empty place must be named with 0, so a material given where none is wanted is
            // refused.
            Need(named == 0);
        } else if (type == MadeOf::HERO) {
            PayHeroMaterial(player, wanted, named);
        } else {
            // The ordered set decides which item is the least that will do. What was just paid is
            // the last entry of the list, and it is that entry which must meet the requirement.
            int least = Recipes::MaterialOf(order.recipe, wanted.MaterialIndex, order.set);
            note(type == MadeOf::RUNE ? PayFromStack(player, named, 1) : Pay(player, named, 1));
            Need(Recipes::Requirement::Of(NeedRow<DataItem_Item>(least).index)
                     .Admits(*paid.list.Datas.back()));
        }
    }
    return paid.Items();
}

/// With the stars and the rarity that the recipe's rates roll, where it has any.
Ptr<InventoryData> MakeRune(Account& player, const WorkOrder& order, const DataItem_Item::Row& product) {
    int itemID = product.index;
    // Without a rate group the product's own item is made. With one, the roll sets stars and
    // rarity, while slot and set stay those of the product.
    if (int group = order.recipe.reward_rate_index) {
        std::vector<const DataMain_Production_Rate::Row*> rates;
        for (auto& row : DataMain_Production_Rate::Instance()->GetResEnumerator())
            if (row.excelData.production_rate_group == group) rates.push_back(&row.excelData);
        auto& rolled = *Dice(player).OneOf(rates, [](auto* row) { return row->reward_rate; });
        itemID = RuneItemID(rolled.reward_star, product.equipSlot, product.setIndex, rolled.reward_rarity);
    }
    // Without a choice of option the rune is granted like any item; with one it is rolled to the
    // option asked for.
    if (order.recipe.reward_op_choice < 1) return Grant(player, itemID).Item();
    return GrantRune(player, RollRuneToOrder(Dice(player), itemID, order.option));
}

/// The gems with an option follow the one that stands for any.
Ptr<InventoryData> MakeGem(Account& player, int anyGem) {
    // Counts the rows that follow without a gap. If `anyGem` is 500 and 501 to 504 exist, there
    // are 4 options and one of those four is drawn. With no row after it the order is refused.
    int options = 0;
    while (DataItem_Item::Instance()->FindResource(anyGem + options + 1)) ++options;
    return Grant(player, anyGem + Dice(player).Between(1, Need(options))).Item();
}

// Set and slot lead to the product, so they are checked on its row once it is found. Recipes with
// fixed materials or heroes take neither and grant the recipe's own count.
Ptr<InventoryData> MakeProduct(Account& player, MadeOf type, const WorkOrder& order) {
    auto& product = NeedRow<DataItem_Item>(Recipes::ProductOf(order.recipe, order.set, order.slot));
    if (type == MadeOf::FIX_ONLY || type == MadeOf::HERO) {
        Need(order.set == 0 && order.slot == 0);
        return Grant(player, product.index, order.recipe.reward_count).Item();
    }
    // Else a made-up set or slot would reach the items of another grade.
    Need(order.set > 0 && product.setIndex == order.set && product.equipSlot == order.slot);
    // A slot must be named where the recipe has a `reward_slot_index`, and must be 0 where it has
    // none.
    Need((order.slot > 0) == (order.recipe.reward_slot_index > 0));
    return type == MadeOf::RUNE ? MakeRune(player, order, product) : MakeGem(player, product.index);
}

}  // namespace

ANSWER(CI_ItemProduction, RESULT) {
    // The braces matter: they evaluate from left to right, so the request is read as recipe,
    // materials, set, slot and option.
    WorkOrder order{NeedRow<DataMain_Production_List>(request.Decode4()),
                    Read<ProductionMaterialData>(request), request.Decode4(), request.Decode4(),
                    request.Decode4()};
    int index = order.recipe.production_index;
    auto needs = Need(DataMain_Production_Material::Instance()->FindResource(index));
    Need(IsCleared(player, _tagDEFAULT::OPEN_PRODUCTION), Refusal::NOT_NOW);
    if (order.recipe.periodlimit_day > 0) {
        // The latent item's period is not renewed by making it. When it is over, the reset request
        // below starts the new one.
        auto& period = PeriodOf(player, order.recipe, index != _tagDEFAULT::PRODUCTION_LATENT_ITEM);
        // Compares the count before this making: with a limit of 3 the counts 0, 1 and 2 pass, and
        // 3 is refused.
        Need(period.nAmount++ < order.recipe.periodlimit_piece, Refusal::LIMIT_REACHED);
    }
    InventoryDatas costs = PayMaterials(player, *needs, order);
    auto product = MakeProduct(player, static_cast<MadeOf>(needs->excelData.material_type), order);
    if (auto deed = NetworkManager::GetCraftQuestCategory(index); deed != _tagQUESTCATEGORY::NONE)
        Count(player, deed);
    reply << index << order.materials << costs << product;
}

ANSWER(CI_ItemProductionResetDate, RESULT) {
    int index = request.Decode4();
    Need(index == _tagDEFAULT::PRODUCTION_LATENT_ITEM);
    // Asked with `renews`, so a period that is over is replaced before its date is sent.
    reply << index << PeriodOf(player, NeedRow<DataMain_Production_List>(index), true);
}

// Each period is held to the reset that would be given to one begun now.
ON(CLOCK_SET_BACK, Workshop) {
    for (auto& [index, period] : player.Part<ProductionRecordDatas>().Datas)
        NoLater(period->nResetTime,
                NextResetOfPeriod(NeedRow<DataMain_Production_List>(index).periodlimit_day).value_or(0));
}

ON(CATCH_UP, Workshop) {
    auto& made = player.Part<ProductionRecordDatas>();
    for (auto& [index, period] : made.Datas) made.GetData(index);  // one that is over gives way to a new one
}

AT_LOGIN(Workshop) {
    login.dProductionRecordDatas = player.Part<ProductionRecordDatas>();
}
