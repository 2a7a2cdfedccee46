/*
 * Moves runes between the bag and the heroes, swaps, names and locks them, and shows single ones.
 * A rune is either in a stack of the bag, found by its serial, or in a hero's dRuneDatas, found by
 * its slot; PutRuneOn and TakeRuneOff carry it from one to the other. Taking off costs silver by
 * PriceOfTakingOff, and CountPutOn tells the quests what was put on. The handlers decode their
 * request field by field, so the order of the reads is part of the protocol.
 */
#include "sandbox/item/WornRunes.h"

#include "data/item/ItemID.h"
#include "engine/base/Utf.h"
#include "sandbox/account/Character.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/item/Inventory.h"
#include "sandbox/item/Pay.h"
#include "sandbox/quest/Quests.h"
#include "sandbox/server/Answer.h"
#include "sandbox/world/EventCalendar.h"
#include "sandbox/world/OtherPlayers.h"
#include "util/hero/HeroChecks.h"
#include "util/item/RunePrices.h"
#include "util/quest/Deeds.h"

void CountWornRunes(Account& player, const HeroData& hero) {
    for (auto [category, runes] : WornRuneCounts(hero)) Count(player, category, runes);
}

static void CountPutOn(Account& player, const HeroData& hero, int runes) {
    Count(player, _tagQUESTCATEGORY::RUNE_EQUIP_TOTAL, runes);
    CountWornRunes(player, hero);
}

static HeroData& OwnRuneWearer(Account& player, int serial) {
    HeroData& hero = OwnHero(player, serial);
    // Asked only where runes go on or change hands; taking off works through OwnHero without it.
    Need(!UtilFunction::IsExceptionHero(hero.HeroID));
    return hero;
}

Ptr<InventoryData> OwnRuneInBag(Account& player, int serial) {
    Ptr<InventoryData> stack = Need(DataAt(Stacks(player), serial));
    Need(stack->sRuneData->ISN > 0);
    return stack;
}

static int PriceOfTakingOff(const Account& player, const RuneData& rune) {
    auto event = RunningEvent(player, _tagGMEVENT_TYPE::RUNE_UNEQUIP_PRICE);
    // No running event is passed as no value, which is not the same as an event with the value 0.
    return RuneRemovalPrice(rune, event ? std::optional(event->nValue1) : std::nullopt,
                            AmountOf(player, FREE_RUNE_REMOVAL_ITEM) > 0);
}

/// Both return the rune as a stack.
static Ptr<InventoryData> PutRuneOn(Account& player, HeroData& hero, int serial) {
    Ptr<InventoryData> stack = OwnRuneInBag(player, serial);
    // `stack` still holds the rune once it has left the bag.
    Stacks(player).Remove(serial);
    hero.dRuneDatas->SetData(stack->sRuneData);
    return stack;
}

static Ptr<InventoryData> TakeRuneOff(Account& player, HeroData& hero, int slot) {
    // The slot must hold a rune, which the callers check; the stack is made before the hero lets
    // go of it.
    Ptr<InventoryData> stack = StackOf(hero.dRuneDatas->GetData(slot));
    hero.dRuneDatas->Datas.Remove(slot);
    Stacks(player).Set(stack->ISN, stack);
    return stack;
}

Ptr<RuneData> WornRune(const HeroData& hero, int serial) {
    return FirstWith(hero.dRuneDatas->Datas, &RuneData::ISN, serial);
}

// The rune that was in its slot is lost.
ANSWER(CI_RuneEquip, RESULT) {
    constexpr int RUNE_IS_LOCKED = 21066, UNUSED = 0;
    HeroData& hero = OwnRuneWearer(player, request.Decode4());
    Ptr<InventoryData> stack = OwnRuneInBag(player, request.Decode4());
    Need(stack->ItemID == request.Decode4());
    [[maybe_unused]] bool byTutorial = request.Decode1(), byHighRune = request.Decode1();
    Ptr<RuneData> replaced = hero.dRuneDatas->GetData(stack->sRuneData->RuneSlot);
    // The new rune takes the slot of the old one, so a locked rune there blocks the whole request.
    Need(!replaced || replaced->RuneLock < 1, RUNE_IS_LOCKED);
    reply << PutRuneOn(player, hero, stack->ISN) << hero << UNUSED;
    CountPutOn(player, hero, 1);
}

ANSWER(CI_RuneUnEquip, RESULT) {
    HeroData& hero = OwnHero(player, request.Decode4());
    Ptr<RuneData> rune = Need(WornRune(hero, request.Decode4()));
    Need(rune->ItemID == request.Decode4());
    NeedRoom(player, 0, 1);
    reply << Pay(player, _tagITEMID::SILVER, PriceOfTakingOff(player, *rune));
    reply << TakeRuneOff(player, hero, rune->RuneSlot) << hero;
}

ANSWER(CI_RuneEquipAll, RESULT) {
    HeroData& hero = OwnRuneWearer(player, request.Decode4());
    // Stands before the serials, so it has to be read to reach them.
    [[maybe_unused]] bool byHighRune = request.Decode1();
    std::array<int, RuneData::SLOTS> wanted;
    for (int& serial : wanted) serial = request.Decode4();
    // Serial 0 leaves a slot empty. Only the difference needs room in the bag: five worn and two
    // wanted need 3, and more wanted than worn gives a number below 0.
    int toWear = RuneData::SLOTS - static_cast<int>(std::ranges::count(wanted, 0));
    NeedRoom(player, 0, hero.dRuneDatas->Datas.Count() - toWear);

    InventoryDatas takenOff, putOn;
    int price = 0;
    for (int slot = 1; slot <= RuneData::SLOTS; ++slot) {
        int serial = wanted[slot - 1];
        Ptr<RuneData> worn = hero.dRuneDatas->GetData(slot);
        // The same rune, or an empty slot that stays empty, costs nothing and is not counted.
        if (serial == (worn ? worn->ISN : 0)) continue;
        if (worn) {
            price += PriceOfTakingOff(player, *worn);
            takenOff.Datas.Set(worn->ISN, TakeRuneOff(player, hero, slot));
        }
        if (serial == 0) continue;
        // A rune fits one slot only, so a serial named twice is refused.
        Need(OwnRuneInBag(player, serial)->sRuneData->RuneSlot == slot);
        putOn.Datas.Set(serial, PutRuneOn(player, hero, serial));
    }
    reply << hero << Pay(player, _tagITEMID::SILVER, price) << takenOff << putOn;
    CountPutOn(player, hero, putOn.Datas.Count());
}

// The title goes with the runes.
ANSWER(CI_HeroRuneSwap, RESULT) {
    HeroData& first = OwnRuneWearer(player, request.Decode4());
    HeroData& second = OwnRuneWearer(player, request.Decode4());
    Need(first.HSN != second.HSN);
    // The whole sets change owner without passing through the bag, so no room is asked for.
    std::swap(first.dRuneDatas, second.dRuneDatas);
    std::swap(first.sRuneSetTitle, second.sRuneSetTitle);
    int price = 0;
    for (const HeroData* hero : {&first, &second}) {
        // Each rune of both heroes is charged as if it were taken off.
        for (auto& [slot, rune] : hero->dRuneDatas->Datas) price += PriceOfTakingOff(player, *rune);
        CountPutOn(player, *hero, hero->dRuneDatas->Datas.Count());
    }
    reply << first << second << Pay(player, _tagITEMID::SILVER, price);
}

ANSWER(CI_HeroRuneSetChangeTitle, RESULT) {
    constexpr int LONGEST_TITLE = 14;
    HeroData& hero = OwnHero(player, request.Decode4());
    hero.sRuneSetTitle = request.DecodeStr();
    Need(Utf16Length(hero.sRuneSetTitle) <= LONGEST_TITLE);
    reply << hero.HSN << hero.sRuneSetTitle;
}

ANSWER(CI_HeroRuneLock, RESULT) {
    HeroData& hero = OwnHero(player, request.Decode4());
    Ptr<RuneData> rune = Need(hero.dRuneDatas->GetData(request.Decode4()));
    // A toggle: 0 becomes 1 and anything else 0.
    rune->RuneLock = !rune->RuneLock;
    reply << hero << rune->RuneSlot;
}

ANSWER(CI_InventoryRuneLock, RESULT) {
    Ptr<InventoryData> stack = OwnRuneInBag(player, request.Decode4());
    stack->sRuneData->RuneLock = !stack->sRuneData->RuneLock;
    reply << stack;
}

// Anybody's rune, wherever it is.
ANSWER(CI_InventoryDataInfo, RESULT) {
    int owner = request.Decode4(), serial = request.Decode4();
    bool isOwn = owner == Character(player).CSN;
    Ptr<RuneData> rune;
    // The bag is searched for the player's own runes only; of others, just the worn ones are
    // found.
    if (auto stack = isOwn ? DataAt(Stacks(player), serial) : nullptr) rune = stack->sRuneData;
    HeroMap heroes = isOwn ? Heroes(player) : Need(FindOtherPlayer(owner))->Heroes()->Datas;
    for (auto& [hsn, hero] : heroes)
        if (!rune) rune = WornRune(*hero, serial);
    // A stack that is no rune also ends the search, with serial 0, and is refused here.
    Need(rune && rune->ISN > 0);
    reply << StackOf(rune);
}
