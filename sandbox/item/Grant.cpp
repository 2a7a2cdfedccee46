/*
 * Turns item IDs and amounts into what the player holds: counters, stacks, heroes or runes. Grant
 * tries AddToProgress first, then adds to a stack, and makes heroes and runes one by one, each
 * with its own serial. Gains collects what was added, for replies, and is kept apart from the held
 * totals. Draw only picks a prize from a drop group; granting it is left to the caller.
 */
#include "sandbox/item/Grant.h"

#include "data/hero/DataHero_Costume.h"
#include "data/item/DataItem_Item.h"
#include "data/item/DataItem_Itemdrop.h"
#include "data/item/ItemTypes.h"
#include "engine/base/Format.h"
#include "sandbox/account/Character.h"
#include "sandbox/account/Tickets.h"
#include "sandbox/event/EventValues.h"
#include "sandbox/guild/OwnGuild.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/item/Runes.h"
#include "sandbox/player/Chance.h"
#include "sandbox/quest/Quests.h"
#include "sandbox/server/Refuse.h"
#include "sandbox/shop/Shop.h"
#include "sandbox/world/EventCalendar.h"
#include "sandbox/world/Now.h"
#include "state/event/GMEventType.h"
#include "state/hero/HeroBookData.h"
#include "state/shop/AwakenOffers.h"
#include "util/event/Packs.h"
#include "util/quest/Deeds.h"

namespace {

using ItemRow = StructResource::stDataItem_Item;

constexpr int MOST_OF_A_KIND = 2'000'000'000;
constexpr int MOST_AT_ONCE = 1000;  // heroes or runes

const ItemRow& GrantedItem(int itemID) {
    auto row = DataItem_Item::Instance()->FindResource(itemID);
    // An unknown item is thrown as an error of the program's data and not refused like a player's
    // wrong request.
    if (!row) throw std::logic_error(Format("there is no item {0} to grant", itemID));
    return row->excelData;
}

void AddUp(int& held, int amount) {
    // Written as a subtraction so that the sum cannot overflow: with 1,999,999,990 held, 20 more
    // are refused before anything is added.
    Need(held <= MOST_OF_A_KIND - amount, Refusal::LIMIT_REACHED);
    held += amount;
}

void AddPlayerExp(Account& player, int amount) {
    int before = LevelOf(player);
    AddUp(Character(player).PlayerExp, amount);
    // A change of level adds the AP maximum of the new level on top of what is left, once even
    // when several levels are gained together.
    if (LevelOf(player) != before) *TicketCount(player, _tagITEMID::AP) += MaxAP(player);
}

/// False for an item that is held as a stack.
bool AddToProgress(Account& player, int itemID, int amount) {
    // A null pointer means that the item is no ticket, and the search goes on below.
    if (int* tickets = TicketCount(player, itemID)) {
        AddUp(*tickets, amount);
        return true;
    }
    switch (itemID) {
        case _tagITEMID::BOSSRAID_TICKET:
            // This counter runs the other way, so tickets are taken off it.
            Character(player).EnterBossRaid -= amount;
            return true;
        case _tagITEMID::PLAYEREXP:
            AddPlayerExp(player, amount);
            return true;
        case _tagITEMID::GUILD_CONQUEST_POINT:
        case _tagITEMID::GUILDEXP:
        case _tagITEMID::GUILD_DUNGEON_SCORE:
            AddToGuild(player, itemID, amount);
            return true;
        case _tagITEMID::GROWUP_POINT:
            // Without a record of this event the points are dropped, yet the item still counts as
            // handled and does not become a stack.
            if (auto value =
                    EventValues(player).GetData(static_cast<int>(_tagGMEVENT_TYPE::EVENTPAGE_GROWUP)))
                AddUp(value->nParam2, amount);
            return true;
        case _tagITEMID::TARROWPASS_EXP:
            AddUp(SeasonPass(player).nGetTarrowPassExp, amount);
            return true;
    }
    return itemID == _tagITEMID::HERO_EXP;  // only shown: which heroes learn is the answer's to say
}

/// Seconds; 0 for an item that never runs out. Its row counts hours, and a day when it names none. The ticket
/// of a season goes with it.
int LifetimeOf(const Account& player, const ItemRow& item) {
    // The pass lasts exactly until the running season ends. With no season it falls through to the
    // ordinary rule for its row.
    if (item.index == Packs::SEASON_PASS_ITEM)
        if (auto season = Events(player)->GetTarrowPassAt(Now())) return season->nEndDate - Now();
    if (item.limitType != static_cast<int>(_tagITEMLIMITTYPE::DAYS)) return 0;
    return item.count > 0 ? item.count * AN_HOUR : A_DAY;
}

void AddCostume(Account& player, const ItemRow& item) {
    auto& row = DataHero_Costume::Instance()->GetResource(item.system_efx_param1)->excelData;
    auto held = Costumes(player).GetDatabyCostumeID(row.basehero, row.id);
    if (held && (row.costume_period_limit < 1 || held->ExpireTime > 0)) return;
    auto costume = New<HeroCostumeData>();
    costume->HeroCostume = row.id;
    costume->HeroID = row.basehero;
    if (row.costume_period_limit > 0 && LifetimeOf(player, item))
        costume->ExpireTime = Now() + item.count * AN_HOUR;
    Costumes(player).SetData(costume);
}

Ptr<InventoryData> AddToStack(Account& player, const ItemRow& item, int amount) {
    // Two records are at work: gain tells what was added now, held is the player's total under the
    // same serial.
    Ptr<InventoryData> gain = StackOf(item.index, amount);
    Ptr<InventoryData>& held = Stacks(player)[gain->ISN];
    if (!held) held = StackOf(item.index, 0);
    if (int lifetime = LifetimeOf(player, item)) {
        // Caps one grant at 1000 days, which also keeps the product below within an int. An item
        // that lasts one day can be granted up to 1000 at a time.
        Need(amount <= 1000 * A_DAY / lifetime, Refusal::LIMIT_REACHED);
        gain->ExpireTime = lifetime * amount;
        // Time is added to the later of the old end and now, so a running item is prolonged and an
        // expired one starts afresh. In held, ExpireTime is a moment; in gain it is a length in
        // seconds.
        held->ExpireTime = std::max(held->ExpireTime, Now()) + gain->ExpireTime;
        // A timed item is one piece whose time grows, so its amount never adds up.
        held->Amount = 1;
    } else {
        AddUp(held->Amount, amount);
    }
    if (item.system_efx == "Cash_costume") AddCostume(player, item);
    Count(player, DeedsOfNewItem(item), amount);
    return gain;
}

}  // namespace

// Gives an empty record when nothing was gained, so callers need no null check.
Ptr<InventoryData> Gains::Item() const {
    return list.Datas.empty() ? New<InventoryData>() : list.Datas.front();
}

InventoryDatas Gains::Items() const {
    InventoryDatas items;
    for (auto& gain : list.Datas) {
        // Add fails when the serial is already there, and then amount and time are summed: gains
        // of 3 and 2 of one stack become 5. The deep copy keeps these sums out of the original
        // list.
        if (items.Datas.Add(gain->ISN, CopyDeep(gain))) continue;
        items.Datas[gain->ISN]->Amount += gain->Amount;
        items.Datas[gain->ISN]->ExpireTime += gain->ExpireTime;
    }
    return items;
}

Gains& Gains::operator+=(const Gains& more) {
    // The list keeps every gain in order, even several of one item; Items() is what merges them.
    list.Datas.insert(list.Datas.end(), more.list.Datas.begin(), more.list.Datas.end());
    for (auto& [serial, hero] : more.heroes.Datas) heroes.Datas.Set(serial, hero);
    return *this;
}

Gains Grant(Account& player, int itemID, int amount) {
    Need(amount >= 0);
    Gains gains;
    if (itemID == 0 || amount == 0) return gains;
    // Comes before the lookup of the row, so items handled there need none in the table.
    if (AddToProgress(player, itemID, amount)) {
        gains.list.Datas = {StackOf(itemID, amount)};
        return gains;
    }
    const ItemRow& item = GrantedItem(itemID);
    bool isHero = item.system_efx == "Cash_hero";
    if (!isHero && item.type != static_cast<int>(_tagITEMTYPE::RUNE)) {
        gains.list.Datas = {AddToStack(player, item, amount)};
        return gains;
    }
    Need(amount <= MOST_AT_ONCE, Refusal::LIMIT_REACHED);
    for (int i = 0; i < amount; ++i) {
        if (isHero) {
            Ptr<HeroData> hero = GrantHero(player, item.system_efx_param1, item.star);
            // A copy, so later changes to the player's hero do not reach into the gains already
            // collected.
            gains.heroes.Datas.Set(hero->HSN, CopyDeep(hero));
            // The card's record bears the serial of the hero it became.
            gains.list.Datas.emplace_back(StackOf(itemID, 1))->ISN = hero->HSN;
        } else {
            gains.list.Datas.push_back(GrantRune(player, RollRune(Dice(player), itemID)));
        }
    }
    return gains;
}

Gains Grant(Account& player, const std::vector<Prize>& prizes) {
    Gains gains;
    for (Prize prize : prizes) gains += Grant(player, prize);
    return gains;
}

Ptr<InventoryData> GrantRune(Account& player, const Ptr<RuneData>& rolled) {
    // The roll is copied before it gets a serial, so the caller's record stays unchanged. What is
    // returned is a copy too, apart from the stack the player holds.
    Ptr<RuneData> rune = CopyDeep(rolled);
    rune->ISN = NewSerial(player);
    Stacks(player).Set(rune->ISN, StackOf(rune));
    Count(player, DeedsOfNewItem(GrantedItem(rune->ItemID)));
    return StackOf(CopyDeep(rune));
}

Ptr<HeroData> GrantHero(Account& player, int heroID, int stars) {
    Ptr<HeroData> hero = MakeHero(heroID, stars);
    hero->UserCSN = Character(player).CSN;
    hero->HSN = NewSerial(player);
    auto& book = player.Part<HeroBookDatas>();
    // The book must be asked before it is updated, or no hero would ever count as new.
    hero->isNewGet = !book.Datas.Has(heroID);
    book.UpdateHeroBookData(*hero);
    Heroes(player).Set(hero->HSN, hero);
    Count(player, DeedsOfNewHero(*hero));
    OfferAwakenPackage(*hero, Purchases(player), Character(player), Now());
    return hero;
}

Prize Draw(Account& player, int group) {
    auto drops = DataItem_Itemdrop::Instance()->GetResources(group);
    // An empty group is an error in the tables, caught here before the dice have nothing to choose
    // from.
    if (drops.empty()) throw std::logic_error(Format("the drop table keeps no group {0}", group));
    auto& drop = Dice(player).OneOf(drops, [](auto& row) { return row->excelData.probability; })->excelData;
    return {drop.reward_itemidx, drop.itemcount};
}
