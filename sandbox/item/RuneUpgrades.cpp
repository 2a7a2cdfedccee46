/*
 * Raises runes, works gems into their options and rerolls those options, for runes in the bag and
 * runes on heroes. `OwnRuneOf` and the lookups beside it give the account's own record, so a
 * change to it needs no saving step. Levels and gems take effect at once. A reroll is kept apart
 * in `WaitingRuneOptions`: `CI_RuneOptionReset` fills it, `CI_SelectRuneOptionReset` applies or
 * drops it, and the login offers it again while it waits.
 */
#include "data/item/runes/DataItem_Item_Upgrade_Cost.h"
#include "engine/base/Describe.h"
#include "sandbox/account/LoginState.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/item/Grant.h"
#include "sandbox/item/Pay.h"
#include "sandbox/item/Runes.h"
#include "sandbox/item/WornRunes.h"
#include "sandbox/player/Chance.h"
#include "sandbox/player/Moments.h"
#include "sandbox/quest/Quests.h"
#include "sandbox/server/Answer.h"
#include "state/item/RuneUpgradeData.h"
#include "util/item/RuneGems.h"
#include "util/item/RunePrices.h"

/// Without a hero, one in the bag.
static Ptr<RuneData> OwnRuneOf(Account& player, int hero, int serial) {
    // In both cases a serial that is not found is refused, so callers need not check for an empty
    // result.
    return hero > 0 ? Need(WornRune(OwnHero(player, hero), serial)) : OwnRuneInBag(player, serial)->sRuneData;
}

// Levels. A try costs the same whether it succeeds or fails.

static int TryNextLevel(Account& player, RuneData& rune) {
    using enum _tagQUESTCATEGORY;
    Need(rune.RuneLevel < HIGHEST_RUNE_LEVEL, Refusal::LIMIT_REACHED);
    Count(player, RUNE_UPGRADE_TOTAL);
    // The chance stands in the row of the level aimed at: a rune of level 6 reads row 7.
    if (!Dice(player).Percent(NeedRow<DataItem_Item_Upgrade_Cost>(rune.RuneLevel + 1).powerup_probability)) {
        Count(player, RUNE_UPGRADE_FAIL);
        return MultiRuneUpgradeResultData::FAILED;
    }
    // Must come before the count below, which reports the level reached.
    RaiseRune(Dice(player), rune);
    Count(player,
          QuestDeed{RUNE_UPGRADE_LEVEL, rune.RuneLevel, NeedRow<DataItem_Item>(rune.ItemID).setIndex});
    return MultiRuneUpgradeResultData::SUCCEEDED;
}

ANSWER(CI_HeroRuneUpgrade, RESULT) {
    HeroData& hero = OwnHero(player, request.Decode4());
    Ptr<RuneData> rune = Need(hero.dRuneDatas->GetData(request.Decode4()));
    // The price depends on the present level, so it is taken before the try can raise it.
    auto cost = Pay(player, _tagITEMID::SILVER, RuneUpgradePrice(*rune));
    // The parts are evaluated from left to right, so the try has ended when the hero is written,
    // and the client sees the new level.
    reply << TryNextLevel(player, *rune) << rune->RuneSlot << cost << hero;
    CountWornRunes(player, hero);
}

ANSWER(CI_InventoryRuneUpgrade, RESULT) {
    Ptr<InventoryData> stack = OwnRuneInBag(player, request.Decode4());
    auto cost = Pay(player, _tagITEMID::SILVER, RuneUpgradePrice(*stack->sRuneData));
    reply << TryNextLevel(player, *stack->sRuneData) << cost << stack;
}

ANSWER(CI_MultiRuneUpgrade, RESULT) {
    auto wanted = Read<MultiRuneUpgradeReqeustDatas>(request);
    MultiRuneUpgradeResultDatas results;
    results.nUpgradeLevel = wanted->nUpgradeLevel;
    int64_t price = 0;
    for (auto& [place, entry] : wanted->Datas) {
        // A serial named twice is refused; otherwise one rune would be tried twice in a request.
        Need(!FirstWith(results.Datas, &MultiRuneUpgradeResultData::nISN, entry->nISN));
        auto result = New<MultiRuneUpgradeResultData>();
        results.Datas.Set(place, result);
        result->nUpgradeSlot = entry->nUpgradeSlot;
        result->nHSN = entry->nHSN;
        result->nISN = entry->nISN;
        result->sRuneData = OwnRuneOf(player, entry->nHSN, entry->nISN);
        RuneData& rune = *result->sRuneData;
        // A rune already at the wanted level costs nothing and is not tried, but keeps its entry
        // in the results.
        if (rune.RuneLevel >= std::min(wanted->nUpgradeLevel, HIGHEST_RUNE_LEVEL)) continue;
        // Added before the try, at the level the rune has now. The sum is paid once, after the
        // loop, and the reply tells of one cost.
        price += RuneUpgradePrice(rune);
        result->nResult = TryNextLevel(player, rune);
        if (entry->nHSN > 0 && result->nResult == MultiRuneUpgradeResultData::SUCCEEDED)
            CountWornRunes(player, OwnHero(player, entry->nHSN));
    }
    reply << results << Pay(player, _tagITEMID::SILVER, price);
}

// Gems. What one has added before is replaced, even by less.

static void WorkGemIn(Account& player, InPacket& request, OutPacket& reply, RuneData& rune,
                      eRuneWorkType work) {
    // The caller has read which rune it is; the gem and the option's place come next in the
    // request. Gem and silver are paid only after the level, the place and the fit have been
    // checked.
    constexpr int LEVEL_IS_TOO_LOW = 21681;
    auto& gem = NeedRow<DataItem_Item>(request.Decode4());
    int place = request.Decode4();
    Need(RuneGems::WorkOf(gem) == work);
    Need(rune.RuneLevel >= RuneGems::LEAST_RUNE_LEVEL, LEVEL_IS_TOO_LOW);
    RuneOptionData& option = *Need(RuneGems::OptionAt(rune, place));
    // These give 0 when nothing is wrong, or else the code to refuse with.
    for (int why : {RuneGems::WhyPlaceIsShut(rune, place, work), RuneGems::WhyItDoesNotFit(rune, place, gem),
                    RuneGems::WhyItGainsNothing(option, gem)})
        Need(!why, why);
    reply << Pay(player, gem.index, 1) << Pay(player, _tagITEMID::SILVER, Need(RuneGems::Cost(rune, gem)));

    auto range = Need(RuneGems::OptionOf(gem));
    int value =
        Dice(player).Between(range->Lowest(gem.system_efx_param2), range->Highest(gem.system_efx_param2));
    if (work == eRuneWorkType::Amplify) {
        // `Param` includes what a gem has added, and `AmplifyValue` remembers that share. With a
        // `Param` of 50, 8 of it from a gem, a new value of 5 gives 50 + 5 - 8 = 47, and 5 is
        // remembered.
        option.Param += value - std::exchange(option.AmplifyValue, value);
        return;
    }
    // Converting replaces the option whole. The added share goes back to 0, or the next amplifying
    // would subtract something that `Param` no longer contains.
    option.OptionID = gem.system_efx_param1;
    option.Param = value;
    option.AmplifyValue = 0;
    // Remembers which place was converted; `PutOn` clears it when new options replace them all.
    rune.RuneConvertSlot = place;
}

static void WorkGemInBag(Account& player, InPacket& request, OutPacket& reply, eRuneWorkType work) {
    Ptr<InventoryData> stack = OwnRuneInBag(player, request.Decode4());
    WorkGemIn(player, request, reply, *stack->sRuneData, work);
    reply << stack;
}

static void WorkGemOnHero(Account& player, InPacket& request, OutPacket& reply, eRuneWorkType work) {
    HeroData& hero = OwnHero(player, request.Decode4());
    Ptr<RuneData> rune = Need(hero.dRuneDatas->GetData(request.Decode4()));
    // The slot goes ahead of the costs that `WorkGemIn` writes, and the hero follows them. Unlike
    // work in the bag, this counts for a quest.
    reply << rune->RuneSlot;
    WorkGemIn(player, request, reply, *rune, work);
    reply << hero;
    Count(player, _tagQUESTCATEGORY::RUNE_CRAFT);
}

ANSWER(CI_InventoryRuneAmplify, RESULT) {
    WorkGemInBag(player, request, reply, eRuneWorkType::Amplify);
}

ANSWER(CI_InventoryRuneConvert, RESULT) {
    WorkGemInBag(player, request, reply, eRuneWorkType::Convert);
}

ANSWER(CI_HeroRuneAmplify, RESULT) {
    WorkGemOnHero(player, request, reply, eRuneWorkType::Amplify);
}

ANSWER(CI_HeroRuneConvert, RESULT) {
    WorkGemOnHero(player, request, reply, eRuneWorkType::Convert);
}

// New options. They wait for the player's choice; their rune may move, grow or go meanwhile.

struct WaitingRuneOptions : Record {
    int serial = 0;  // of the rune; 0: nothing waits
    Ptr<RuneOptionDatas> options = New<RuneOptionDatas>();
    // What `RerollRuneOptions` returned for these options; the offer passes it on as
    // `aUpgradeCount`.
    std::array<int, 5> grown{};

    void PutOn(RuneData& rune) const {
        // A copy, so that the rune and the waiting record do not share options and later work on
        // one leaves the other alone.
        rune.dRuneOptionDatas = options->DeepCopy();
        rune.RuneConvertSlot = 0;
    }
};
DESCRIBE(WaitingRuneOptions, serial, options, grown)

/// The account's own rune, and the serial of its wearer or 0. Empty when it is gone.
static std::pair<Ptr<RuneData>, int> RuneThatWaits(const Account& player) {
    // Only the serial is stored, and the rune is sought anew each time, first in the bag and then
    // on the heroes. That way it is found after it was put on or taken off.
    int serial = player.Part<WaitingRuneOptions>().serial;
    if (serial < 1) return {};
    if (auto stack = DataAt(Stacks(player), serial)) return {stack->sRuneData, 0};
    for (auto& [hsn, hero] : Heroes(player))
        if (auto rune = WornRune(*hero, serial)) return {rune, hsn};
    return {};
}

// Shows the rune as it is now, with its present level, but with the waiting options. They are put
// on a copy, so the player's rune stays as it was. Without a waiting rune the offer is empty.
static RuneOptionResetData OfferedOptions(const Account& player) {
    RuneOptionResetData offer;
    auto [rune, wearer] = RuneThatWaits(player);
    if (!rune) return offer;
    auto& waiting = player.Part<WaitingRuneOptions>();
    offer.nHSN = wearer;
    offer.sRuneData = rune->DeepCopy();
    offer.aUpgradeCount = waiting.grown;
    waiting.PutOn(*offer.sRuneData);
    return offer;
}

ANSWER(CI_RuneOptionReset, RESULT) {
    constexpr int LEVEL_IS_TOO_LOW = 21879, UNUSED = 0;
    int hero = request.Decode4();
    // Rerolling works on this copy; the player's rune keeps its old options until the choice is
    // made.
    Ptr<RuneData> rune = OwnRuneOf(player, hero, request.Decode4())->DeepCopy();
    Need(rune->RuneLevel >= RuneResetPrice::LEAST_RUNE_LEVEL, LEVEL_IS_TOO_LOW);
    RuneResetPrice price(*rune);
    InventoryDatas costs;
    for (auto& cost : {Pay(player, _tagITEMID::SILVER, Need(price.silver)),
                       Pay(player, RUNE_POWDER_ITEM, Need(price.powder))})
        costs.Datas.Set(cost->ISN, cost);

    auto& waiting = player.Part<WaitingRuneOptions>();
    // Overwrites an offer that was still open, so at most one waits.
    waiting.serial = rune->ISN;
    waiting.grown = RerollRuneOptions(Dice(player), *rune);
    waiting.options = rune->dRuneOptionDatas;
    reply << UNUSED << costs << OfferedOptions(player);
    Count(player, _tagQUESTCATEGORY::RUNE_REFORGE);
}

ANSWER(CI_SelectRuneOptionReset, RESULT) {
    constexpr int KEEP = 0, TAKE = 1;
    auto [rune, wearer] = RuneThatWaits(player);
    // Refuses when nothing waits, when the rune is gone, or when the client names another one.
    Need(Need(rune)->ISN == request.Decode4());
    int choice = request.Decode4();
    Need(choice == KEEP || choice == TAKE);
    // Clears the offer whichever way the choice falls, so it cannot be taken twice. The rune was
    // looked up before this, as the search needs the stored serial.
    auto waiting = std::exchange(player.Part<WaitingRuneOptions>(), {});
    reply << choice;
    if (choice == KEEP) return;
    waiting.PutOn(*OwnRuneOf(player, wearer, rune->ISN));
    // After the wearer's serial comes the whole hero, or for 0 the rune as a stack. Keeping the
    // old options sends the choice alone.
    reply << wearer;
    if (wearer > 0)
        reply << OwnHero(player, wearer);
    else
        reply << StackOf(rune);
}

AT_LOGIN(RuneOptionReset) {
    login.sRuneOptionResetData = OfferedOptions(player);
}

/// Only gems that have their option, and among them some for the first two runes of the first hero.
ON(ADVANCED_SAMPLE, RuneGems) {
    constexpr int GRADE = 4;
    Grant(player, RUNE_POWDER_ITEM, 300);
    for (auto& row : DataItem_Item::Instance()->GetResEnumerator()) {
        auto& gem = row.excelData;
        if (gem.type != 0 || gem.setIndex < 1) continue;
        // `WorkGemIn` would use this number as the new option's id, so a gem without one is taken
        // out of the sample.
        if (gem.system_efx_param1 < 1) Stacks(player).Remove(SerialOfStack(gem.index));
        for (int slot : {1, 2}) {
            auto rune = Heroes(player).begin()->second->dRuneDatas->GetData(slot);
            // Tests the fit at place 1 of each rune; a gem that fits both is given twice.
            if (gem.system_efx_param2 == GRADE && !RuneGems::WhyItDoesNotFit(*rune, 1, gem))
                Grant(player, gem.index);
        }
    }
}
