// The shops of the event hub: their dates, their currencies, and the chain of the connected shop.
#include "sandbox/shop/EventShops.h"

#include "data/RowOf.h"
#include "data/item/ShopType.h"
#include "data/item/shop/DataItem_CrystalLimitedShop.h"
#include "sandbox/item/Grant.h"
#include "sandbox/item/Pay.h"
#include "sandbox/player/Moments.h"
#include "sandbox/quest/QuestClaims.h"
#include "sandbox/quest/Quests.h"
#include "sandbox/shop/Shop.h"
#include "sandbox/world/EventCalendar.h"
#include "sandbox/world/Now.h"
#include "state/quest/QuestData.h"
#include "state/shop/ShopData.h"
#include "util/event/Packs.h"
#include "util/shop/Purchases.h"

using enum _tagGMEVENT_TYPE;

namespace {

// A `second` of 0 means the event has no second currency. Readers that look at `second` test it
// for that first, so that a product with a `money_type` of 0 is not taken for one of these.
struct EventCurrency {
    _tagGMEVENT_TYPE event;
    int item;
    int second = 0;
};

constexpr int CONNECTED_SHOP_POINTS = 909035;
// One row serves several readers: it ties products priced in its items to the event, brings the
// daily money while the event runs, and gives the event its rounds in the calendar.
constexpr EventCurrency EVENT_CURRENCIES[] = {
    {EVENTPAGE_VALENTINEDAY, 728011}, {EVENTPAGE_WHITEDAY, 728012},
    {EVENTPAGE_SUMMER_SHOP, 728013},  {EVENTPAGE_TOURNAMENT_SHOP, 728014, 728015},
    {EVENTPAGE_RIFTEVENT, 728016},    {EVENTPAGE_CONNECTED_SHOP, CONNECTED_SHOP_POINTS},
};

}  // namespace

// The kind of shop is asked first, then the item, and the currency last. A product of the secret
// shop priced in 728011 thus still belongs to the secret shop. Empty means that no event is
// needed.
std::optional<_tagGMEVENT_TYPE> EventThatSells(const DataItem_shop::Row& product) {
    if (product.Type == static_cast<int>(_tagSHOPTYPE::SECRETSHOP)) return EVENTPAGE_SECRETSHOP;
    if (product.Type == static_cast<int>(_tagSHOPTYPE::LIMITEDSALE)) return EVENTPAGE_LIMITEDSALE;
    if (product.ItemIndex == Packs::SEASON_PASS_ITEM) return EVENTPAGE_TARROW_PASS;
    for (auto& currency : EVENT_CURRENCIES)
        if (product.money_type == currency.item || (currency.second && product.money_type == currency.second))
            return currency.event;
    return {};
}

// While only the tournament shop of the table runs, this gives 120 of 728014 and 5 of 728015; with
// the summer shop beside it, 120 of 728013 as well.
std::vector<Prize> EventMoneyOfTheDay(Account& player) {
    constexpr int EACH_DAY = 120, OF_THE_SECOND = 5;
    std::vector<Prize> money;
    for (auto& currency : EVENT_CURRENCIES) {
        if (!RunningEvent(player, currency.event)) continue;
        money.push_back({currency.item, EACH_DAY});
        if (currency.second) money.push_back({currency.second, OF_THE_SECOND});
    }
    return money;
}

IN_CALENDAR(EventShops) {
    for (auto& currency : EVENT_CURRENCIES) {
        bool isOfTournament = currency.event == EVENTPAGE_TOURNAMENT_SHOP;
        GMEventData& event =
            calendar.RunInTurn(currency.event, isOfTournament ? EVENTPAGE_TOURNAMENT : currency.event);
        // The summer shop gets 1 and 728013, the tournament shop 728015 and 728014.
        event.nValue1 = currency.second ? currency.second : 1;
        event.nValue2 = currency.item;
    }
    calendar.RunInTurn(EVENTPAGE_SECRETSHOP).nValue1 = 1;  // with its gauge
    calendar.Run(EVENTPAGE_LIMITEDSALE, 2);
}

/// Each feast of a week brings its stall, which takes what is won in the feast's dungeon.
IN_CALENDAR(FestivalStall) {
    // The row's ID goes into `nValue1` because `IsOnSale` looks up a product with `onsale` 0 by
    // that value.
    for (auto& row : DataItem_shop::Instance()->GetResEnumerator())
        if (row.excelData.onsale == 0 && row.excelData.money_type == FESTIVAL_TOKEN)
            calendar.Run(SHOP_LIMITED_PERIOD, 1).nValue1 = row.excelData.ID;
}

// Purchases of the crystal store lie in the same map as those of the shop, so an id may come from
// either table.
static std::optional<_tagGMEVENT_TYPE> EventThatSold(int product) {
    if (auto row = FindRowOf<DataItem_shop>(product)) return EventThatSells(row->excelData);
    if (FindRowOf<DataItem_CrystalLimitedShop>(product)) return CRYSTAL_STORE;
    return {};
}

// With the clock back, a stored reset could lie beyond the end of the present round. Where no
// round runs the bound is now, so the next new day can drop the entry.
ON(CLOCK_SET_BACK, EventShops) {
    for (auto& [id, bought] : Purchases(player).Datas)
        if (auto event = EventThatSold(id)) {
            auto round = RunningEvent(player, *event);
            NoLater(bought->nResetTime, round ? round->nEndDate : Now());
        }
}

/// What an event has sold can be bought again in its next round.
ON(NEW_DAY, EventShops) {
    // The ids are gathered first, so that the walk over the purchases is done before entries are
    // taken out.
    std::vector<int> over;
    for (auto& [id, bought] : Purchases(player).Datas)
        if (EventThatSold(id) && bought->nResetTime < Now()) over.push_back(id);
    for (int id : over) Purchases(player).Datas.Remove(id);
}

/// A slot of the chain is bought with points, once any of those before it is taken.
CLAIM_RULE(ConnectedShop) {
    // Empty leaves quests of other categories alone, false turns the slot down, and true says that
    // it is paid for.
    if (quest.Category() != _tagQUESTCATEGORY::CONNECTED_SHOP_POINT) return {};
    if (!RunningEvent(player, EVENTPAGE_CONNECTED_SHOP) ||
        !QuestRules::FollowsAnyFinished(QuestsOf(player), quest))
        return false;
    auto cost = Pay(player, CONNECTED_SHOP_POINTS, quest.excelData.require);
    // Slots paid from the same stack share one entry: 30 points and then 50 are reported as 80.
    if (!costs.Datas.Add(cost->ISN, cost)) costs.Datas[cost->ISN]->Amount += cost->Amount;
    return true;
}

ON(ADVANCED_SAMPLE, EventShops) {
    constexpr int FIRST_SLOT = 81401, FIRST_SECRET_REWARD = 80340;
    for (auto& currency : EVENT_CURRENCIES) Grant(player, {{currency.item, 640}, {currency.second, 45}});
    QuestsOf(player)
        ->once.counters.Counter(RowOf<DataQuest_Achievement>(FIRST_SECRET_REWARD)->sValueKey)
        .Count = 2;
    // Finishes 81401, 81402, 81404 and 81406, which leaves gaps at 81403 and 81405.
    for (int taken : {0, 1, 3, 5})
        QuestClaims::Finish(player, *RowOf<DataQuest_Achievement>(FIRST_SLOT + taken));
}
