/*
 * Uses up items and hands out what their effects stand for. `CI_ItemUse` takes the named amount
 * from the stack first, finds the item's effect in `KINDS_OF_USE`, writes the effect's number and
 * the used stack, and passes a `Use` to that row's function. This reads the rest of the request
 * and writes the rest of the reply, so the order of its reads and writes is the message format.
 * Things are handed out through `Use::Give`, which checks for room before it grants.
 * `CI_HeroSelectScore` takes nothing and merely describes the heroes in a box.
 */
#include "data/item/DataItem_Item.h"
#include "data/item/ItemEffect.h"
#include "data/item/ItemID.h"
#include "engine/base/Utf.h"
#include "net/Tuning.h"
#include "sandbox/account/Character.h"
#include "sandbox/account/LoginState.h"
#include "sandbox/account/Tickets.h"
#include "sandbox/guild/OwnGuild.h"
#include "sandbox/hero/Awakening.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/item/Goods.h"
#include "sandbox/item/Inventory.h"
#include "sandbox/item/Pay.h"
#include "sandbox/item/Runes.h"
#include "sandbox/player/Chance.h"
#include "sandbox/player/Moments.h"
#include "sandbox/quest/Quests.h"
#include "sandbox/server/Answer.h"
#include "sandbox/stage/Dungeons.h"
#include "sandbox/world/Now.h"
#include "sandbox/world/OtherPlayers.h"
#include "state/account/TicketData.h"
#include "state/guild/GuildData.h"
#include "state/hero/HeroBookData.h"
#include "state/hero/HeroStatsData.h"
#include "state/quest/PromotionMissionData.h"
#include "state/social/FriendData.h"
#include "util/account/PlayerName.h"
#include "util/item/Boxes.h"
#include "util/item/HeldItems.h"
#include "util/item/UseItem.h"

namespace {

/// An item that is being used, paid already. The request goes on with what the player has chosen.
struct Use {
    Account& player;
    const DataItem_Item::Row& item;
    // How many were paid; above 1 only for effects marked `isInNumbers`.
    int amount;
    InPacket& request;
    OutPacket& reply;

    /// Refuses unless its heroes, runes and gems find room.
    Gains Give(int itemID, int64_t count = 1) const {
        // The range check stands first because the count is then cast to int for `HasRoomFor`.
        Need(count <= INT32_MAX && HasRoomFor(player, itemID, static_cast<int>(count)), Refusal::NO_ROOM);
        return Grant(player, itemID, static_cast<int>(count));
    }

    // Checks room for one content at a time, so what was given before it already fills places.
    Gains Give(const std::vector<BoxContent>& contents) const {
        Gains gains;
        for (auto& content : contents) gains += Give(content.itemID, content.amount);
        return gains;
    }

    // What the box can give this player. Boxes limited to known heroes lose those that are not in
    // the player's hero book; a box with nothing left is refused.
    std::vector<BoxContent> Contents() const {
        auto contents = ContentsOfBox(item);
        if (GivesOnlyKnownHeroes(item))
            std::erase_if(contents, [&](auto& content) {
                return !IsKnownHero(HeroOfCard(content.itemID), player.Part<HeroBookDatas>());
            });
        Need(!contents.empty());
        return contents;
    }

    // Looks the client's choice up in the filtered contents, so an id that the box does not offer
    // to this player is refused.
    BoxContent Chosen(int selectID) const {
        auto contents = Contents();
        auto chosen = std::ranges::find(contents, selectID, &BoxContent::selectID);
        Need(chosen != contents.end());
        return *chosen;
    }

    BoxContent Drawn(const std::vector<BoxContent>& contents) const {
        // Callers may have filtered the list by a set that the box lacks, which leaves it empty.
        Need(!contents.empty());
        return Dice(player).OneOf(contents, [](auto& content) { return content.weight; });
    }

    // A hero stands in the gains twice, as an item and as a hero. The item is dropped here, so the
    // reply tells of it once. `gains` is a copy, and the caller's list stays whole.
    void WriteThingsAndHeroes(Gains gains) const {
        std::erase_if(gains.list.Datas, [](auto& gain) { return HeroOfCard(gain->ItemID); });
        reply << gains.list << gains.heroes;
    }
};

// Things

void UseResource(const Use& use) {
    // Compares the balance before the gain, not the sum: one AP below the limit, the item still
    // gives its full amount.
    if (use.item.system_efx_param2 == _tagITEMID::AP)
        Need(AmountOf(use.player, _tagITEMID::AP) < Tuning("c_buy_ap_max_limit"), Refusal::LIMIT_REACHED);
    use.reply
        << use.Give(use.item.system_efx_param2, int64_t{use.item.system_efx_param1} * use.amount).Item();
}

/// What gives something daily. Its amount is the days to come, and a second one would begin them anew.
bool IsDelivery(int itemID) {
    return NeedRow<DataItem_Item>(itemID).system_efx == "Cash_split_offer";
}

void UsePackage(const Use& use) {
    constexpr int ONE_DELIVERY_AT_A_TIME = 99203;
    // Looks through all the contents before any is given. A delivery needs a single package and
    // none of that delivery left, since its days are set below, not added up.
    for (auto& content : use.Contents())
        Need(!IsDelivery(content.itemID) || (use.amount == 1 && AmountOf(use.player, content.itemID) == 0),
             ONE_DELIVERY_AT_A_TIME);
    Gains gains;
    for (int i = 0; i < use.amount; ++i) gains += use.Give(use.Contents());
    // The gains are copies, so the days are set on the player's own stack. A delivery whose row
    // has a `count` of 30 is left with 29.
    for (auto& gain : gains.list.Datas)
        if (IsDelivery(gain->ItemID))  // its first day is today
            Stacks(use.player)[gain->ISN]->Amount = NeedRow<DataItem_Item>(gain->ItemID).count - 1;
    use.WriteThingsAndHeroes(gains);
    if (use.item.index == PACKAGE_WITH_TICKETS) use.reply << Tickets(use.player);
}

void UsePackageOfChoice(const Use& use) {
    // The request must name exactly as many ids as `system_efx_param2` says, without repeats: 3,
    // 5, 3 is refused because 3 counts twice.
    std::vector<int> ids = ReadNumbers(use.request);
    Need(std::ssize(ids) == use.item.system_efx_param2);
    std::vector<BoxContent> chosen;
    for (int id : ids) {
        Need(std::ranges::count(ids, id) == 1);
        chosen.push_back(use.Chosen(id));
    }
    use.WriteThingsAndHeroes(use.Give(chosen));
}

void UseBoxOfChoice(const Use& use) {
    Gains gains = use.Give({use.Chosen(use.request.Decode4())});
    // The reply has a place for an item and one for heroes. When a hero came, an empty record
    // fills the item's place.
    use.reply << (gains.heroes.Datas.Count() > 0 ? New<InventoryData>() : gains.Item()) << gains.heroes;
}

void UseBoxOfChance(const Use& use) {
    std::vector<BoxContent> contents = use.Contents(), drawn;
    // Draws from the full list each time, so the same thing can come more than once.
    for (int i = 0; i < use.amount; ++i) drawn.push_back(use.Drawn(contents));
    use.WriteThingsAndHeroes(use.Give(drawn));
}

/// So many things as its second number says, no two alike.
void UseBoxOfDifferentThings(const Use& use) {
    // Draws without putting back: whatever shares the drawn `selectID` leaves the list. A second
    // number of 0 still draws one thing, and a list that runs out early ends the loop.
    std::vector<BoxContent> left = use.Contents(), drawn;
    while (!left.empty() && std::ssize(drawn) < std::max(use.item.system_efx_param2, 1)) {
        drawn.push_back(use.Drawn(left));
        std::erase_if(left, [&](auto& content) { return content.selectID == drawn.back().selectID; });
    }
    use.WriteThingsAndHeroes(use.Give(drawn));
}

// Turns pieces into whole things, `system_efx_param2` pieces for one. With 50 to one, 100 pieces
// give 2, and 120 are refused because 20 would be left over.
void UsePieces(const Use& use) {
    using enum _tagQUESTCATEGORY;
    // `Need` refuses a row with 0 here, before the division uses it.
    int each = Need(use.item.system_efx_param2), count = use.amount / each;
    Need(use.amount % each == 0);
    Gains gains = use.Give(use.item.system_efx_param1, count);
    int heroID = HeroOfCard(use.item.system_efx_param1);
    if (!heroID) {
        Need(gains.list.Datas.size() == 1);  // the reply has room for one rune
        use.reply << gains.Item();
        return;
    }
    // For a hero an empty record takes the place that a rune would have. The quests count the
    // heroes made, not the pieces used, once in all and once by element.
    use.reply << InventoryData() << gains.heroes;
    Count(use.player, HERO_PIECE_CRAFT, count);
    Count(use.player, QuestDeed{HERO_PIECE_CRAFT_ELEMENT, NeedRow<DataHero_HeroBase>(heroID).elenemt}, count);
}

// Runes and gems of the set that the request names

std::vector<BoxContent> RunesOfChosenSet(const Use& use) {
    // Reads the set from the request, so a caller must call this once and at the right point of
    // its reads. The result may be empty; `Drawn` refuses that.
    int set = use.request.Decode4();
    auto runes = use.Contents();
    std::erase_if(runes, [=](auto& rune) { return NeedRow<DataItem_Item>(rune.itemID).setIndex != set; });
    return runes;
}

void UseRuneOfChoice(const Use& use) {
    use.reply << use.Give({use.Drawn(RunesOfChosenSet(use))}).Items();
}

// Gives one rune for each slot. A fresh draw per slot decides stars and rarity; the drawn rune's
// own slot is ignored, and `RuneItemID` finds its counterpart for the slot in turn.
void UseRunesForAllSlots(const Use& use) {
    auto runes = RunesOfChosenSet(use);
    Gains gains;
    for (int slot = 1; slot <= RuneData::SLOTS; ++slot) {
        auto& rune = NeedRow<DataItem_Item>(use.Drawn(runes).itemID);
        gains += use.Give(RuneItemID(rune.star, slot, rune.setIndex, rune.rarity));
    }
    use.reply << gains.Items();
}

// A set's gems have ids in a row, a hundred ids from one set to the next. Set 3 starts at
// `system_efx_param1` + 301 and ends before the first id that has no row. A set of 100 or more is
// refused.
std::vector<int> GemsOfChosenSet(const Use& use) {
    constexpr int NEXT_SET = 100;
    int set = use.request.Decode4();
    Need(set > 0 && set < NEXT_SET);
    std::vector<int> gems;
    for (int gem = use.item.system_efx_param1 + set * NEXT_SET + 1;
         DataItem_Item::Instance()->FindResource(gem); ++gem)
        gems.push_back(gem);
    Need(!gems.empty());
    return gems;
}

void UseGemOfChance(const Use& use) {
    auto gems = GemsOfChosenSet(use);
    use.reply << use.Give(Dice(use.player).OneOf(gems)).list;
}

void UseGemOfChoice(const Use& use) {
    auto gems = GemsOfChosenSet(use);
    int option = use.request.Decode4();
    // The client counts from 1, so option 1 is the gem at index 0.
    Need(option > 0 && option <= std::ssize(gems));
    use.reply << use.Give(gems[static_cast<size_t>(option - 1)]).list;
}

// For the player, and for a hero

void UseRiftKey(const Use& use) {
    constexpr int RIFT_IS_STILL_OPEN = 20925;
    // Rifts that others found do not matter, nor does the player's own once its `RunoutTime` has
    // come.
    for (auto& rift : Rifts(use.player).Datas)
        Need(rift->FinderCSN != Character(use.player).CSN || rift->RunoutTime <= Now(), RIFT_IS_STILL_OPEN);
    use.reply << OpenRift(use.player, use.item.system_efx_param1);
}

void UseNewName(const Use& use) {
    constexpr int NAME_IS_TAKEN = 99202;
    std::string name = use.request.DecodeStr();
    // The length is measured in UTF-16 units, not in the bytes of the string.
    Need(FaultOfPlayerName(name).empty() && Utf16Length(name) <= LONGEST_PLAYER_NAME);
    // The player's present name is refused with the same code as a name of somebody else.
    Need(name != Character(use.player).Name && !std::ranges::count(OtherPlayers(), name, &OtherPlayer::name),
         NAME_IS_TAKEN);
    Character(use.player).Name = name;
    Count(use.player, _tagQUESTCATEGORY::CHANGE_NAME);
    use.reply << name;
}

void UsePromotion(const Use& use) {
    HeroData& hero = OwnHero(use.player, use.request.Decode4());
    Promote(use.player, hero, use.item.system_efx_param1);
    use.reply << hero << *LoginState(use.player).lPromotionMissionData;
}

void UseAwakening(const Use& use) {
    HeroData& hero = OwnHero(use.player, use.request.Decode4());
    [[maybe_unused]] int isDefender = use.request.Decode4();
    // `system_efx_param1` is the least star grade the hero must have for this item.
    Need(hero.StarGrade >= use.item.system_efx_param1);
    Awaken(use.player, hero);
    use.reply << hero;
}

// Ties an effect's name in the item table to its number in the reply and to the function that
// carries it out.
struct KindOfUse {
    std::string_view effect;
    _tagSYSTEMEFFECT number;
    void (*use)(const Use&);
    bool isInNumbers = false;  // else one at a time
};
// Makes text and enum value from one word, so the two cannot differ.
#define EFFECT(name) #name, _tagSYSTEMEFFECT::name
// Found by equal text, so the order of rows is free. An effect without a row is refused by
// `CI_ItemUse`.
constexpr KindOfUse KINDS_OF_USE[] = {
    {EFFECT(Cash_resource), UseResource, true},
    {EFFECT(Cash_package), UsePackage, true},
    {EFFECT(Cash_select_package), UsePackageOfChoice},
    {EFFECT(Cash_select), UseBoxOfChoice},
    {EFFECT(Cash_select_hero), UseBoxOfChoice},
    {EFFECT(Cash_exist_select_hero), UseBoxOfChoice},
    {EFFECT(Cash_random_get), UseBoxOfChance, true},
    {EFFECT(Cash_exist_random_hero), UseBoxOfChance, true},
    {EFFECT(Cash_exclusion_random_get), UseBoxOfDifferentThings},
    {EFFECT(Cash_craft), UsePieces, true},
    {EFFECT(Cash_rune_set_select), UseRuneOfChoice},
    {EFFECT(Cash_rune_set_select_all_slot), UseRunesForAllSlots},
    {EFFECT(Cash_Amplify_set_select), UseGemOfChance},
    {EFFECT(Cash_Convert_set_select), UseGemOfChance},
    {EFFECT(Cash_rune_amplify_convert_select), UseGemOfChoice},
    {EFFECT(Cash_rift_open), UseRiftKey},
    {EFFECT(Cash_name_change), UseNewName},
    {EFFECT(Cash_straight_promotion), UsePromotion},
    {EFFECT(Cash_free_awaken), UseAwakening},
};
#undef EFFECT

}  // namespace

ANSWER(CI_ItemUse, RESULT) {
    auto named = Read<InventoryData>(request);
    // Comes before the effect runs, so `AmountOf` in the functions above no longer counts what is
    // being used. The result is a copy whose `Amount` is the number used.
    Ptr<InventoryData> used = PayFromStack(player, named->ISN, named->Amount);
    auto& item = NeedRow<DataItem_Item>(used->ItemID);
    auto kind = std::ranges::find(KINDS_OF_USE, item.system_efx, &KindOfUse::effect);
    Need(kind != std::end(KINDS_OF_USE) && (used->Amount == 1 || kind->isInNumbers));
    reply << static_cast<int>(kind->number) << used;
    kind->use({player, item, used->Amount, request, reply});
}

/// How the other players have chosen follows from the hero's id.
ANSWER(CI_HeroSelectScore, RESULT) {
    // Asks for a box that the player holds but pays nothing, and shows all its heroes, also those
    // that `Use::Contents` would drop.
    auto box = Need(DataAt(Stacks(player), Read<InventoryData>(request)->ISN));
    HeroSelectScoreDatas scores;
    for (auto& content : ContentsOfBox(NeedRow<DataItem_Item>(box->ItemID))) {
        auto score = New<HeroSelectScoreData>();
        score->HeroID = HeroOfCard(content.itemID);
        // `Chance` starts from the hero's id, so asking again gives the same count.
        score->Count = Chance(score->HeroID).Between(40, 900);
        // Contents that are no hero have the id 0 and are left out.
        if (score->HeroID) scores.Datas.Set(score->HeroID, score);
    }
    reply << box << scores;
}

ON(ADVANCED_SAMPLE, UsableItems) {
    // Stocks a sample account with usable items: 25 of those with a refund price, 3 of the others.
    for (auto& row : DataItem_Item::Instance()->GetResEnumerator())
        if (auto& item = row.excelData;
            item.limitType == static_cast<int>(_tagITEMLIMITTYPE::PERUSE) && item.item_type_warehouse)
            Grant(player, item.index, item.refundPrice > 0 ? 25 : 3);
}
