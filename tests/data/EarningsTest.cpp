/*
 * Sorts items into those that are given and those that are asked for. The fixture's constructor
 * walks the references from tables to items and drop groups, and Give opens each item it meets, so
 * that what lies inside is given too. The first test then compares both sides: nothing asked for
 * may be out of reach, and nothing given may be useless. The other two look at single rules, that
 * spoils of battles can be added up and that scrolls cost less than the summons they stand for.
 */
#include "data/TableClass.h"
#include "data/item/ItemID.h"
#include "data/item/ItemTypes.h"
#include "engine/base/Format.h"
#include "tests/data/PackedTables.h"
#include "util/shop/Purchases.h"

// Whatever the tables ask of players can be earned, and whatever they give is good for something. The columns
// that name items say how they are related to them; a new one of those that ask or only show stands in a list
// here.

namespace {

using namespace std::literals;

// Compared as beginnings of "table.column", so one entry covers a row of numbered columns: with
// DataMain_Awaken.material, a column material2 asks as well. A column in neither list counts as
// giving.
constexpr std::string_view ASKING[] = {"DataHero_LatentAbility.open_condition_item",
                                       "DataGuild_Guild_Donation.donation_require_item",
                                       "DataItem_ancient_shop.price_type",
                                       "DataItem_shop.money_type",
                                       "DataMain_Production_Material.material_fix",
                                       "DataMain_DrawStructure.resource1",
                                       "DataMain_Awaken.material"};
// These are passed over before ASKING is looked at; their items are neither given nor asked for.
constexpr std::string_view SHOWING[] = {
    "DataItem_Rune_spec.index", "DataHero_Costume.baseitem", "DataMain_Chat_JackpotNoti.jackpot_item_id",
    "DataStage_Tower_Floor.reward_item", "DataMain_CollectionQuest.SkillSystemEfxItemID"};

/// What lies in an item: the rows whose column holds its own number, or its first value.
constexpr struct {
    // The tables named here are left out of the constructor's walk. Their rows count only once an
    // item with this effect is given, so a package that nobody can get gives nothing.
    std::string_view effect;
    const char *table, *column;
} CONTENTS[] = {
    {"Cash_package", "DataItem_package", "Type"},
    {"Cash_split_offer", "DataItem_package", "Type"},
    {"Cash_select_package", "DataItem_select", "Type"},
    {"Cash_random_get", "DataItem_Itemdrop", "reward_group"},
    {"Cash_select", "DataItem_Itemdrop", "reward_group"},
    {"Cash_exclusion_random_get", "DataItem_Itemdrop", "reward_group"},
    {"Cash_rune_set_select", "DataItem_Itemdrop", "reward_group"},
    {"Cash_rune_set_select_all_slot", "DataItem_Itemdrop", "reward_group"},
};

/// By the servers' rules, not by a row.
constexpr std::pair<int, std::string_view> ALSO_GIVEN[] = {
    {26, "each duel"},
    {900016, "every fiftieth summon of light and darkness"},
    {909009, "each day of the jewels"},
    {728011, "each day of its shop"},
    {728012, "each day of its shop"},
    {728013, "each day of its shop"},
    {728014, "each day of the tournament's shop"},
    {728015, "each day of the tournament's shop"},
    {728016, "each day of its shop"},
};

/// By the rules of a feature, not by a row that names them.
constexpr std::pair<int, std::string_view> ALSO_USED[] = {
    {11, "battles"},
    {12, "the arena"},
    {15, "the boss raid"},
    {17, "the labyrinth"},
    {19, "the traders of the labyrinth"},
    {21, "the guild's level"},
    {25, "the gauge of the beginners' quests"},
    {31, "the guild raid"},
    {600301, "the way back in the labyrinth"},
    {730001, "the tower's second rewards"},
    {900050, "the season's summon"},
    {900051, "rune summons"},
    {900052, "rune summons"},
    {900600, "trainings"},
    {900605, "trainings"},
    {909023, "the level of the season pass"},
    {906340, "the rewards of its areas"},
    {906341, "the rewards of its areas"},
    {909010, "the round table"},
    {909011, "the round table"},
    {909012, "the round table"},
    {909013, "the round table"},
    {909014, "the round table"},
    {909015, "the round table"},
    {909016, "the round table"},
    {909024, "the votes of the tournament"},
};

class Earnings : public PackedTables {
protected:
    static constexpr char ITEMS[] = "DataItem_Item", DROPS[] = "DataItem_Itemdrop";
    // Products of the shop with a higher Type do not count by themselves. They are given only
    // through an item with the effect Add_popup_shop, whose first value is that Type.
    static constexpr int OFFER_TYPES = 100;

    Earnings() {
        // Has to come first, because Give looks items up here to open them. The pointers lead into
        // `tables`, whose rows must therefore stay where they are.
        for (auto& row : tables[ITEMS]) items[Number(row, "index")] = &row;
        for (auto& [item, how] : ALSO_GIVEN) Give(item);
        for (auto& [table, rows] : tables) {
            bool isInside = std::ranges::any_of(CONTENTS, [&](auto& kind) { return table == kind.table; });
            if (isInside || table == ITEMS) continue;
            for (auto& reference : TableClass::Find(table)->references) {
                if (reference.table != ITEMS && reference.table != DROPS) continue;
                std::string name = table + "." + reference.column;
                auto isOne = [&](std::string_view known) { return name.starts_with(known); };
                if (std::ranges::any_of(SHOWING, isOne)) continue;
                bool asks = std::ranges::any_of(ASKING, isOne);
                for (auto& row : rows) {
                    int value = Number(row, reference.column);
                    // A value below 1 names no item. Rows not on offer are skipped for both sides,
                    // so the price of a product no longer sold asks for nothing.
                    if (value < 1 || !IsOnOffer(table, row)) continue;
                    // try_emplace keeps the first column that asked, which is the one the message
                    // names.
                    if (asks)
                        asked.try_emplace(value, name);
                    else if (reference.table == DROPS)
                        GiveAll(DROPS, "reward_group", value);
                    else
                        Give(value);
                }
            }
        }
    }

    /// Shops keep old products, whose owners have them still. The stall of a feast comes with it, and offers
    /// of their own types with an item.
    static bool IsOnOffer(const std::string& table, const Json& row) {
        bool isSold = Number(row, "onsale") > 0 || Number(row, "exposelimit_time") > 0 ||
                      Number(row, "money_type") == FESTIVAL_TOKEN;
        // Only the shop is filtered; rows of all other tables are on offer.
        return table != "DataItem_shop" || (isSold && Number(row, "Type") <= OFFER_TYPES);
    }

    // Gives the items of all rows whose column holds the value, and calls Give, which may call
    // back here for what lies inside. The table is compared as a string_view, since two char
    // pointers would be compared by address.
    void GiveAll(const char* table, const char* column, int value) {
        const char* item = table == std::string_view(DROPS) ? "reward_itemidx" : "ItemIndex";
        for (auto& row : tables[table])
            if (Number(row, column) == value) Give(Number(row, item));
    }

    // Marks the item before it opens it, and returns at once if it was marked already: this ends
    // the recursion where packages contain each other, and opens each item only once. A number
    // without a row in `items` is noted as given, but there is nothing to open.
    void Give(int item) {
        if (item < 1 || !given.insert(item).second || !items.contains(item)) return;
        const Json& row = *items[item];
        std::string effect = Value(row, "system_efx");
        int first = Number(row, "system_efx_param1");
        for (auto& kind : CONTENTS) {
            if (effect != kind.effect) continue;
            // Both numbers are tried: for package 50 with first value 7, the rows of Type 7 and
            // those of Type 50 are given.
            GiveAll(kind.table, kind.column, first);
            GiveAll(kind.table, kind.column, item);
        }
        if (effect == "Add_popup_shop") GiveAll("DataItem_shop", "Type", first);
        if (effect == "Cash_craft") Give(first);
        if (effect == "Cash_resource") Give(Number(row, "system_efx_param2"));
        // This effect names no group of its own, so both drop groups of every row in the ancient
        // shop are given.
        if (effect == "Cash_random_legend_item")
            for (auto& shop : tables["DataItem_ancient_shop"])
                for (const char* group : {"drop_group_id_01", "drop_group_id_02"})
                    GiveAll(DROPS, "reward_group", Number(shop, group));
    }

    std::string NameOf(int item) {
        return items.contains(item) ? Format("{0} {1}", item, Value(*items[item], "name"))
                                    : Format("{0}", item);
    }

    std::map<int, const Json*> items;
    std::set<int> given;
    std::map<int, std::string> asked;  // by which column
};

using Names = std::set<std::string>;

TEST_F(Earnings, WhateverIsAskedForCanBeHadAndWhateverIsGivenIsGoodForSomething) {
    Names outOfReach, unused;
    for (auto& [item, column] : asked)
        if (!given.contains(item)) outOfReach.insert(NameOf(item) + ", asked for by " + column);
    for (auto& [item, row] : items) {
        std::string effect = Value(*row, "system_efx");
        // A gem without an option, like the unknown rune, only stands for one that is yet to be drawn.
        bool isDrawn = effect.starts_with("Cash_rune_") && Number(*row, "system_efx_param1") < 1;
        // Usable items must be within reach even if no column asks for them. A Cash_rune_ item
        // whose first value is below 1 is exempt, except for Cash_rune_spec, which counts with any
        // value.
        bool isUsable = effect.starts_with("Cash_") && (!isDrawn || effect == "Cash_rune_spec");
        if (isUsable && !given.contains(item)) outOfReach.insert(NameOf(item));
    }
    EXPECT_EQ(outOfReach, Names()) << "nobody can get them";

    for (int item : given) {
        if (!items.contains(item)) continue;
        const Json& row = *items[item];
        // One reason is enough: an effect, a column that asks, a price when it is sold back, a
        // limitType, or an entry in ALSO_USED.
        bool isUsed = Value(row, "system_efx") != "0" || asked.contains(item) ||
                      Number(row, "refundPrice") > 0 || Number(row, "limitType") > 0 ||
                      std::ranges::any_of(ALSO_USED, [&](auto& known) { return known.first == item; });
        if (!isUsed) unused.insert(NameOf(item));
    }
    EXPECT_EQ(unused, Names()) << "nobody takes them";
}

// Collects the spoils from the drop groups of the stages, from their six direct columns and from
// the twelve of the tower's floors, written with two digits as in reward_draw_01. TOWER_POINTS is
// put in by hand.
TEST_F(Earnings, WhatBattlesBringInNumbersAddsUpInTheListOfARun) {
    constexpr int TOWER_POINTS = 909033;
    std::set<int> groups, spoils{TOWER_POINTS};
    for (auto& stage : tables["DataStage_StageBase"]) {
        groups.insert(Number(stage, "reward_id"));
        for (int place = 1; place <= 6; ++place)
            spoils.insert(Number(stage, Format("reward_draw_{0}", place)));
    }
    for (auto& drop : tables[DROPS])
        if (groups.contains(Number(drop, "reward_group"))) spoils.insert(Number(drop, "reward_itemidx"));
    for (auto& floor : tables["DataStage_Tower_Floor"])
        for (int month = 1; month <= 12; ++month)
            spoils.insert(Number(floor, Format("reward_draw_{0:D2}", month)));

    Names apart;
    for (int item : spoils) {
        // Columns without a reward leave numbers that have no row; they drop out here.
        if (!items.contains(item)) continue;
        const Json& row = *items[item];
        // Runes and heroes are exempt, as each is a thing of its own; all other spoils need a
        // Cumulative of at least 1.
        bool isOneOfAKind = Number(row, "type") == static_cast<int>(_tagITEMTYPE::RUNE) ||
                            Value(row, "system_efx") == "Cash_hero";
        if (!isOneOfAKind && Number(row, "Cumulative") < 1) apart.insert(NameOf(item));
    }
    EXPECT_EQ(apart, Names());
}

TEST_F(Earnings, NoScrollIsSoldForMoreThanItsSummonCosts) {
    constexpr struct {
        // The scroll, the ID of its row in DataMain_DrawStructure and the number of summons it
        // replaces. If summon 3 cost 100 gems, 900010 would have to cost less than 100 and 900050
        // less than 1000; an equal price fails too.
        int item, summon, count;
    } SCROLLS[] = {{900010, 3, 1}, {900050, 3, 10}, {900051, 201, 1}, {900052, 201, 10}};
    int offers = 0;
    auto check = [&](const char* table, const char* itemColumn, const char* moneyColumn,
                     const char* priceColumn) {
        // Goes through all rows without asking IsOnOffer, so products no longer sold must keep the
        // rule as well.
        for (auto& row : tables[table])
            for (auto& scroll : SCROLLS) {
                if (Number(row, itemColumn) != scroll.item || Number(row, moneyColumn) != _tagITEMID::GEM)
                    continue;
                auto summon = std::ranges::find_if(tables["DataMain_DrawStructure"], [&](auto& one) {
                    return Number(one, "ID") == scroll.summon;
                });
                EXPECT_LT(Number(row, priceColumn), scroll.count * Number(*summon, "count"))
                    << NameOf(scroll.item);
                ++offers;
            }
    };
    check("DataItem_shop", "ItemIndex", "money_type", "price");
    check("DataItem_CrystalLimitedShop", "item_idx", "price_type", "Price");
    // Guards against an empty success: if a column were renamed and no row matched, the loops
    // would compare nothing.
    EXPECT_GT(offers, 5);
}

}  // namespace
