/*
 * Answers hero and item summons: it checks that the summon is open, takes the price or a free use,
 * draws a weighted line, grants what comes of it and finishes with milestone rewards.
 * HeroDrawResetDatas keeps the uses of the running period, for free summons and the monthly choice
 * alike, while HeroDrawDatas keeps running totals. The chosen spirit list must be complete before
 * its summon can be drawn, and must be reset before it can be chosen again. GrantMileage writes
 * the end of a reply, so it has to come last.
 */
#include "net/requests/shop/Summons.h"
#include "data/item/DataItem_Item.h"
#include "data/item/ItemTypes.h"
#include "data/item/runes/DataItem_Item_SetData.h"
#include "framework/time/ServerTime.h"
#include "net/Tuning.h"
#include "sandbox/account/Character.h"
#include "sandbox/account/LoginState.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/item/Goods.h"
#include "sandbox/item/Grant.h"
#include "sandbox/item/Pay.h"
#include "sandbox/player/Chance.h"
#include "sandbox/player/Moments.h"
#include "sandbox/quest/QuestClaims.h"
#include "sandbox/quest/Quests.h"
#include "sandbox/server/Answer.h"
#include "sandbox/stage/Progress.h"
#include "sandbox/world/EventCalendar.h"
#include "sandbox/world/Now.h"
#include "state/quest/QuestData.h"
#include "util/hero/SummonRules.h"
#include "util/item/Boxes.h"

using SummonRules::GradeLine;
using SummonRules::MOST_AT_ONCE;
using SummonRules::Summon;

static void NeedOpenSummon(Account& player, const Summon& summon) {
    Need(summon.OnSale);
    // A summon of Type 0 is open from the start; the others wait for the stage named in the
    // tuning. A prev_stage of 0 asks for nothing more.
    Need(summon.Type == 0 || IsCleared(player, Tuning("c_store_summon_open")), Refusal::NOT_NOW);
    Need(!summon.prev_stage || IsCleared(player, summon.prev_stage), Refusal::NOT_NOW);
}

// Finds the running event whose first value is this draw, and refuses when there is none. Callers
// may need only the refusal, or also the event's nValue2.
static Ptr<GMEventData> EventOfSummon(Account& player, _tagGMEVENT_TYPE type, int drawID) {
    return Need(Events(player)->GetActiveDataByValue1(type, drawID), Refusal::NOT_NOW);
}

/// The free summons count by the day, those of items by the week, and chosen heroes by the month.
static int NextResetOfSummon(int drawID) {
    if (drawID == NetworkManager::ITEM_GACHA_DRAW_ID) return UtilFunction::GetWeeklyInitTime();
    return SummonRules::MayBeFree(drawID) ? UtilFunction::GetDailyInitTime()
                                          : UtilFunction::GetMonthlyInitTime();
}

/// How often a summon was used in the period that runs.
static HeroDrawResetData& UsesOfSummon(Account& player, int drawID) {
    // The reference points into the player's record, so what a caller adds to nAmount is kept. A
    // missing or expired entry is replaced whole, and the very second of the reset already belongs
    // to the new period.
    auto& uses = player.Part<HeroDrawResetDatas>().Datas[drawID];
    if (!uses || uses->nResetTime <= Now()) {
        uses = New<HeroDrawResetData>();
        uses->nDrawID = drawID;
        uses->nResetTime = NextResetOfSummon(drawID);
    }
    return *uses;
}

static const GradeLine& RollLine(Account& player, const std::vector<GradeLine>& lines) {
    return Dice(player).OneOf(lines, [](auto& line) { return line.rate.Rate; });
}

/// Counts the summons, and ends the reply with what they have earned.
static void GrantMileage(Account& player, const Summon& summon, int count, OutPacket& reply) {
    using enum _tagQUESTCATEGORY;
    Prize prize;
    // A summon with a commonID counts on its own mileage; otherwise only one paid with gems
    // counts, towards the crystal milestones.
    if (auto mileage = SummonRules::MileageOf(summon.ID); mileage.commonID) {
        auto& counters = player.Part<HeroDrawDatas>();
        counters.AddDrawCount(mileage.commonID, count);
        int now = counters.GetData(mileage.commonID)->nDrawCount;
        // Counts the multiples of the period passed by these summons. With a period of 30, ten
        // summons that bring the counter from 85 to 95 earn 95 / 30 - 85 / 30 = 3 - 2 = 1 reward.
        // A period of 0 only counts, and is never divided by.
        if (int earned = mileage.period > 0 ? now / mileage.period - (now - count) / mileage.period : 0)
            prize = {mileage.rewardItem, mileage.rewardAmount * earned};
    } else if (summon.resource1 == _tagITEMID::GEM) {
        // Counted first, because the milestone check takes the new total together with the number
        // just added.
        Count(player, QUEST_CLEAR_GACHA, count);
        if (auto passed =
                SummonRules::PassCrystalMilestone(OnceCounter(player, QUEST_CLEAR_GACHA).Count, count))
            prize = {passed->excelData.rewarditem, passed->excelData.count};
    }
    // The item is written even when it is 0, and that tells the reader that no goods follow.
    reply << prize.itemID;
    if (prize.itemID) GrantGoods(player, prize.itemID, prize.amount, reply);
}

// Heroes

/// The lines by which the player's summon is drawn, with what the player has chosen for it.
static std::vector<GradeLine> LinesToDraw(Account& player, const Summon& summon, int chosenHero) {
    auto& spirits = player.Part<SummonRules::Spirits>();
    spirits.LoadHeroIDDic();
    Need(summon.ID != SPIRIT_CHOICE_DRAW_ID || SummonRules::IsComplete(spirits));
    auto lines = SummonRules::LinesOf(summon, spirits);
    if (summon.ID != MONTHLY_CHOICE_DRAW_ID) return lines;

    // This check also creates or renews the month's record, which CI_HeroGacha later raises
    // through GetData without looking at its reset time.
    Need(UsesOfSummon(player, summon.ID).nAmount < Tuning("c_summon_selectsummon_count_per_month"),
         Refusal::LIMIT_REACHED);
    for (auto& line : lines) {
        // Lines below grade 5 keep their heroes. On the others the chosen hero must be on offer,
        // and then becomes the only one, so the choice decides who comes but leaves the rates of
        // the lines alone.
        if (line.rate.summon_grade < 5) continue;
        Need(std::ranges::count(line.heroes, chosenHero));
        line.heroes = {chosenHero};
    }
    return lines;
}

ANSWER(CI_HeroGacha, RESULT) {
    using enum _tagGMEVENT_TYPE;
    int id = request.Decode4(), count = request.Decode4();
    bool byScroll = request.Decode4() != 0;
    int chosenHero = request.Decode4();
    bool isFree = request.Decode4() != 0;
    auto& summon = NeedRow<DataMain_DrawStructure>(id);
    NeedOpenSummon(player, summon);
    Need(SummonRules::IsHeroSummon(summon) && count >= 1 && count <= MOST_AT_ONCE);
    // One scroll stands for a full round of MOST_AT_ONCE, so it cannot pay for fewer.
    Need(!byScroll || (id == SCROLL_DRAW_ID && count == MOST_AT_ONCE));
    Need(!isFree || (count == 1 && SummonRules::MayBeFree(id)));
    if (SummonRules::IsPickUp(summon)) EventOfSummon(player, PICKUP_HERO_GACHA, id);

    // The pointer is set only for a free summon, and the use is raised before it is compared: with
    // nValue2 = 1 the first use gives 1 and passes, the second gives 2 and is refused.
    auto* freeUses = isFree ? &UsesOfSummon(player, id) : nullptr;
    if (isFree)
        Need(++freeUses->nAmount <= EventOfSummon(player, FREE_HERO_GACHA, id)->nValue2,
             Refusal::LIMIT_REACHED);
    // A free summon still goes through Pay, with an amount of 0, so the reply has a cost in every
    // case. The product is made in 64 bits, as price times count might not fit an int.
    auto cost = byScroll ? Pay(player, _tagITEMID::PASS_SCROLL, 1)
                         : Pay(player, summon.resource1, isFree ? 0 : int64_t{summon.count} * count);
    // Scrolls, free summons, gems and spirit stones may go past the slot limit. For other payments
    // the whole count must fit beforehand: 95 heroes and 10 summons do not fit 100 slots.
    bool mayOverfill = byScroll || isFree || summon.resource1 == _tagITEMID::GEM ||
                       summon.resource1 == _tagITEMID::SPIRIT_STONE;
    Need(mayOverfill || Heroes(player).Count() + count <= Character(player).HeroInventorySlotLimitCount,
         Refusal::NO_ROOM);

    auto lines = LinesToDraw(player, summon, chosenHero);
    auto heroes = New<HeroDatas>();
    for (int place = 1; place <= count; ++place) {
        // The guaranteed lines replace the usual ones for good, which does no harm because this
        // can only be the last place of the round.
        if (place == MOST_AT_ONCE && summon.is_tenth && summon.tenth_Type)
            lines = SummonRules::LinesOf(summon.tenth_Type);
        // Worked out anew for every place, since each GrantHero changes what the player owns.
        auto offered = SummonRules::LinesFor(std::as_const(player).Part<HeroDatas>(), summon, lines);
        Ptr<HeroData> hero = GrantHero(player, Dice(player).OneOf(RollLine(player, offered).heroes));
        heroes->Datas.Set(hero->HSN, hero);
        // One hero may count for several quest deeds.
        for (auto& [category, value0] : SummonRules::CountsOf(hero->HeroID))
            Count(player, QuestDeed{category, value0});
    }
    // The client counts this by itself.
    if (SummonRules::UsesUpMonthlyChoice(id, *heroes))
        ++player.Part<HeroDrawResetDatas>().GetData(id)->nAmount;

    reply << id << heroes << cost << int{isFree};
    if (isFree) reply << *freeUses;
    GrantMileage(player, summon, count, reply);
}

// Accepts a list only while none is set, so a change must go through
// CI_ChoiceSpiritGachaResetHeroList first.
ANSWER(CI_ChoiceSpiritGachaSetHeroList, RESULT) {
    using namespace SummonRules;
    auto& choice = player.Part<Spirits>();
    choice.nDrawID = request.Decode4();
    Need(choice.nDrawID == SPIRIT_CHOICE_DRAW_ID && choice.strHeroIDList.empty());
    choice.SetNewHeroIDStr(request.DecodeStr());
    // Counts the heroes above grade 3 that the lines really offer for this choice. If five are
    // chosen but only four turn up in the lines, the numbers differ and the list is refused.
    size_t onOffer = 0;
    for (auto& line : LinesOf(NeedRow<DataMain_DrawStructure>(choice.nDrawID), choice))
        if (line.rate.summon_grade > 3) onOffer += line.heroes.size();
    Need(IsComplete(choice) && onOffer == choice.GetHeroIDListAll().size());
    // Once the week is over the count of resets starts again from 0, and the next weekly reset is
    // set.
    if (Now() >= choice.nResetTime) {
        choice.nResetCount = 0;
        choice.nResetTime = UtilFunction::GetWeeklyInitTime();
    }
    reply << choice;
}

ANSWER(CI_ChoiceSpiritGachaResetHeroList, RESULT) {
    auto& choice = player.Part<SummonRules::Spirits>();
    Need(request.Decode4() == SPIRIT_CHOICE_DRAW_ID && !choice.strHeroIDList.empty());
    // The price is asked before this reset is counted and the list emptied, so it rests on the
    // state the player saw.
    auto cost = Pay(player, _tagITEMID::GEM, SummonRules::ResetCost(choice, Now()));
    ++choice.nResetCount;
    choice.SetNewHeroIDStr("");
    reply << choice << cost;
}

// Items

/// `ItemGachaCeiling1` counts the summons before the first rare prize, and then stays at the ceiling.
static Prize RollItemSummon(Account& player, const std::vector<GradeLine>& lines, int set) {
    using namespace SummonRules;
    constexpr int NEXT_SET_OF_RUNES = 10, NEXT_SET_OF_GEMS = 100;
    int ceiling = Tuning("c_summon_mystery_higher_1"), &waited = Character(player).ItemGachaCeiling1;
    // With a ceiling of 30, a counter of 29 rises to 30 and makes this prize sure. At 30 the first
    // test fails, so the counter stays and the guarantee does not return.
    bool isSure = waited < ceiling && ++waited == ceiling;
    int group = isSure ? RARE_REWARD_GROUP : RollLine(player, lines).rate.reward_group;
    // A rare prize by luck lifts the counter to the ceiling as well, which uses up the guarantee.
    if (group == RARE_REWARD_GROUP) waited = std::max(waited, ceiling);
    Prize prize = Draw(player, group);
    if (group != RUNE_REWARD_GROUP) return prize;
    auto& item = NeedRow<DataItem_Item>(prize.itemID);
    bool isRune = item.type == static_cast<int>(_tagITEMTYPE::RUNE);
    // Moves the prize to the wanted set by its ID, as equal items of neighbouring sets lie 10
    // apart for runes and 100 for gems. A rune of set 1 wanted in set 4 gets (4 - 1) * 10 = 30
    // added.
    return {prize.itemID + (set - item.setIndex) * (isRune ? NEXT_SET_OF_RUNES : NEXT_SET_OF_GEMS),
            prize.amount};
}

ANSWER(CI_ItemGacha, RESULT) {
    int id = request.Decode4(), count = request.Decode4();
    bool byTicket = request.Decode4() != 0;
    int set = request.Decode4();
    // A ticket wins over the free flag, so a request with both set pays with the ticket and uses
    // up no free summon.
    bool isFree = request.Decode4() != 0 && !byTicket;
    Need(id == NetworkManager::ITEM_GACHA_DRAW_ID && (count == 1 || (count == MOST_AT_ONCE && !isFree)));
    auto& summon = NeedRow<DataMain_DrawStructure>(id);
    NeedOpenSummon(player, summon);
    // Called only for its refusal: an unknown set must not get as far as the payment and the shift
    // of item IDs.
    NeedRow<DataItem_Item_SetData>(set);

    // The reply opens with this flag because its layout depends on it: a cost follows only when
    // something was paid, and the week's record only when nothing was.
    reply.Encode1(isFree);
    if (isFree)
        Need(SummonRules::FreeItemSummonsLeft(player.Part<HeroDrawResetDatas>(), Now()) > 0,
             Refusal::LIMIT_REACHED);
    else if (byTicket)
        reply << Pay(player, count == 1 ? _tagITEMID::ITEM_GACHA_TICKET : _tagITEMID::ITEM_GACHA10_TICKET, 1);
    else
        reply << Pay(player, summon.resource1, int64_t{summon.count} * count);

    auto lines = SummonRules::LinesOf(summon.Type);
    Gains gains;
    // Rolled one by one, as each roll may move ItemGachaCeiling1 and so decide the next.
    for (int i = 0; i < count; ++i) gains += Grant(player, RollItemSummon(player, lines, set));
    // Hero cards leave the item list because their heroes are sent in the list after it.
    std::erase_if(gains.list.Datas, [](auto& gain) { return HeroOfCard(gain->ItemID) != 0; });
    reply << gains.list << gains.heroes;
    if (isFree) {
        // UsesOfSummon starts a new record if the week has changed, so the use is added to the
        // right week.
        auto& week = UsesOfSummon(player, id);
        ++week.nAmount;
        reply << week;
    }
    reply << Character(player).ItemGachaCeiling1;
    GrantMileage(player, summon, count, reply);
}

/// Without this counter the client would look for the milestones from the second on.
ON(NEW_CHARACTER, Summons) {
    OnceCounter(player, _tagQUESTCATEGORY::QUEST_CLEAR_GACHA);
}

ON(ADVANCED_SAMPLE, Summons) {
    constexpr int LEGENDARY = 5, LIGHT_AND_DARK = 8;
    OnceCounter(player, _tagQUESTCATEGORY::QUEST_CLEAR_GACHA).Count = 52;
    auto& counters = player.Part<HeroDrawDatas>();
    counters.AddDrawCount(LEGENDARY, 94);
    counters.AddDrawCount(LIGHT_AND_DARK, 12);
    // The assignment inside the call sets the ceiling counter and the mileage to the same 23.
    counters.AddDrawCount(NetworkManager::ITEM_GACHA_DRAW_ID, Character(player).ItemGachaCeiling1 = 23);
}

ON(CLOCK_SET_BACK, Summons) {
    // Reset times set by the later clock could lie more than one period ahead. Each is cut to the
    // next reset as seen from the new time, so that used-up summons do not stay blocked too long.
    for (auto& [id, uses] : player.Part<HeroDrawResetDatas>().Datas)
        NoLater(uses->nResetTime, NextResetOfSummon(id));
    NoLater(player.Part<SummonRules::Spirits>().nResetTime, UtilFunction::GetWeeklyInitTime());
}

AT_LOGIN(Summons) {
    login.sHeroDrawChoiceSpiritGachaData = player.Part<SummonRules::Spirits>();
    login.dHeroDrawDatas = player.Part<HeroDrawDatas>();
    login.dHeroDrawResetDatas = player.Part<HeroDrawResetDatas>();
}

IN_CALENDAR(Summons) {
    constexpr int QUEEN_OF_THE_GLADE = 301;
    calendar.Run(_tagGMEVENT_TYPE::PICKUP_HERO_GACHA, 2).nValue1 = QUEEN_OF_THE_GLADE;
    GMEventData& gift = calendar.Run(_tagGMEVENT_TYPE::FREE_HERO_GACHA);
    // EventOfSummon looks for the draw in nValue1, and CI_HeroGacha compares the uses with
    // nValue2.
    gift.nValue1 = SCROLL_DRAW_ID;
    gift.nValue2 = 1;  // a day
}

/// Its rewards come with the summons.
CLAIM_RULE(CrystalMileage) {
    if (quest.Type() != _tagQUESTTYPE::GACHA_QUEST) return {};
    return false;
}
