/*
 * Draws one shop offer as a card or a tile, and leads a tap on it to the popup or request that
 * belongs to it. SetCardData keeps the offer and calls MarkDue; Draw then finds the item row,
 * works out whether the offer is sold or locked, and leaves picture, costume, limit and marks to
 * its helpers. Those helpers read the product through Product(), which follows the offer's
 * pointers unchecked, so ItemOfOffer has to succeed first. The free functions build, describe and
 * open offers without needing a card.
 */
#include "menus/shop/SlotShopCard.h"

#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/guild/DataGuild_Guild_Level.h"
#include "data/hero/DataHero_Costume.h"
#include "data/item/ItemID.h"
#include "data/stage/DataStage_StageBase.h"
#include "data/stage/StageRows.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/settings/Region.h"
#include "framework/time/ServerTime.h"
#include "menus/heroes/costumes/Wardrobe.h"
#include "menus/shared/Prices.h"
#include "menus/shared/TooSoon.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "menus/shared/cells/TooltipText.h"
#include "net/requests/arena/ArenaRequests.h"
#include "net/requests/shop/AncientShop.h"
#include "net/requests/shop/ShopRequests.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildStore.h"
#include "state/hero/HeroCostumeData.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"
#include "state/shop/AncientShopData.h"
#include "state/shop/ShopStore.h"
#include "state/social/FriendData.h"
#include "ui/tooltips/bl_ToolTipItem.h"
#include "util/event/Packs.h"
#include "util/shop/Purchases.h"
#include "util/stage/StageQueries.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

COMPONENT(SlotShopCard, Card)
FIELDS(IsSmallShopSlot, m_Panel, ItemCard, Icon, CostumeIcon, CostumeGrade, m_Price, EffectPanel, tooltipItem,
       Name, AmountText, BonusAmount)
FIELDS(LimitDesc, SmallLimitPeriod, LockDesc, AranaRankText, BonusBG, NewMaker, HotMaker, BestMaker,
       CompletePanel, LockPanel, CostumeBG, NotOwnedText, DetailButton, BuyButton)
HANDLERS(OnButtonItemBuy, OnButtonItemDetail, OnButtonItemIcon) NEEDS(ItemCard, m_Price, BuyButton);

// Gives null for a missing offer and for one without its base row, so a result that is not null
// also proves that Product() may be called.
static Ptr<const DataItem_Item::groupData> ItemOfOffer(const Ptr<ShopData>& offer) {
    return offer && offer->sShopBase ? RowOf<DataItem_Item>(offer->sShopBase->excelData.ItemIndex) : nullptr;
}

// Items with these effects lead on to a further list of goods. Draw gives them the detail button
// in place of the buy button.
static bool IsDoorToShop(const DataItem_Item::Row& item) {
    return item.system_efx == "Cash_random_legend_item" || item.system_efx == "Add_popup_shop";
}

static bool IsBoxOffer(const DataItem_Item::Row& item) {
    return item.system_efx == "Cash_package" || item.system_efx == "Cash_select";
}

// For a costume item the first effect parameter is the ID of the costume's row; for other items
// the result is null.
static Ptr<const DataHero_Costume::groupData> CostumeOfItem(const DataItem_Item::Row& item) {
    return item.system_efx == "Cash_costume" ? FindRowOf<DataHero_Costume>(item.system_efx_param1) : nullptr;
}

/// Why the guild's funds cannot buy it; empty when they can, or are not asked for.
static std::string GuildLockOf(const DataItem_shop::Row& product) {
    constexpr int OFFICERS_ONLY = 21830, FROM_GUILD_LEVEL = 22109;
    // This and GateOf share the work by currency: exposelimit_level is a guild level here, and a
    // player level there.
    if (product.money_type != _tagITEMID::GUILD_CONQUEST_POINT) return {};
    GuildData& guild = *UserData::sGuildData;
    // The level is tested before the rank, so an ordinary member of a guild below the level reads
    // about the level first.
    if (DataGuild_Guild_Level::Instance()->GetGuildExpLevel(guild.GuildExp) < product.exposelimit_level)
        return GetMsg(FROM_GUILD_LEVEL, {product.exposelimit_level});
    // A player who is not found among the members is treated like an ordinary one and gets the
    // same message.
    auto member = guild.dMemberDatas->GetData(UserData::sCharacterData->CSN);
    return member && member->Authority != _tagGUILDAUTHORITY::NORMAL ? "" : GetMsg(OFFICERS_ONLY);
}

/// What the player has to reach before it is sold; empty when that is done.
static std::string GateOf(const DataItem_shop::Row& product) {
    if (product.money_type == _tagITEMID::GUILD_CONQUEST_POINT) return {};
    if (UserData::sCharacterData->GetPlayerLevel() < product.exposelimit_level)
        return GetMsg("Shop_FromLevel", {product.exposelimit_level});
    // A stage number of 0 or less asks for nothing, and a number without a stage row does not lock
    // the offer either.
    auto stage =
        product.exposelimit_stage > 0 ? FindRowOf<DataStage_StageBase>(product.exposelimit_stage) : nullptr;
    return stage && !IsStageCleared(product.exposelimit_stage)
               ? GetMsg("Shop_AfterStage", {NumberedName(stage->excelData)})
               : "";
}

Ptr<ShopData> OfferOf(int shopID) {
    auto offer = New<ShopData>();
    offer->ShopID = shopID;
    offer->FindBaseData();
    return offer;
}

// The offers keep the order of the table's rows, and an offer is made only for a row that has
// passed.
std::vector<Ptr<ShopData>> OffersWhere(const std::function<bool(const DataItem_shop::Row&)>& test) {
    std::vector<Ptr<ShopData>> offers;
    for (auto& row : DataItem_shop::Instance()->GetResEnumerator())
        if (test(row.excelData)) offers.push_back(OfferOf(row.excelData.ID));
    return offers;
}

// The item's system_efx chooses the way. Both kinds of door and the costume return early; what is
// left goes to the package popup if it is a box, and otherwise to the plain one, which also takes
// effects that are not named here.
void OpenOffer(const Ptr<ShopData>& offer) {
    auto item = ItemOfOffer(offer);
    if (!item) return;
    const std::string& effect = item->excelData.system_efx;
    if (effect == "Cash_costume") return SSSceneManager::PopUp("ZiVuriPopup_ItemBuyCostume", offer);
    if (effect == "Add_popup_shop") return SSSceneManager::PopUp("ZiVuriPopup_ItemLimitedSale", List{offer});
    if (effect == "Cash_random_legend_item") {
        // A stored list serves until the second of its reset date. From then on, or when none is
        // stored, the list is requested and no popup is opened here.
        auto shop = UserData::dAncientShopGroupDatas->GetData(item->excelData.index);
        if (shop && GetNowGmTimeSecond() < shop->nResetDate)
            return SSSceneManager::PopUp("ZiVuriPopup_ItemLegendBuy", shop);
        return NetworkManager::SendPacket_AncientShopList(item->excelData.index, 0);
    }
    SSSceneManager::PopUp(IsBoxOffer(item->excelData) ? "ZiVuriPopup_ItemBuyPackage" : "ZiVuriPopup_ItemBuy",
                          List{offer, true, "ZiVuriScreen_Shop"});
}

// Null is allowed: the card then has no offer, and Draw hides its panel.
void SlotShopCard::SetCardData(const Ptr<ShopData>& data) {
    m_ShopData = data;
    if (data) data->FindBaseData();
    MarkDue();
}

/// Why the player cannot buy it although it is not sold out; empty when nothing stands in the way.
static std::string LockOfOffer(const DataItem_shop::Row& product, const DataItem_Item::Row& item) {
    constexpr int OWNED = 20491;
    auto costume = CostumeOfItem(item);
    // Ownership is tested first, so a costume that the player has reads as owned even when the
    // level or stage would lock it too.
    if (costume && UserData::dMyHeroCostumeListDatas->GetDatabyCostumeID(costume->excelData.basehero,
                                                                         costume->excelData.id))
        return GetMsg(OWNED);
    // One of the two is empty in any case, since GateOf skips guild money and GuildLockOf skips
    // all other money. Their order therefore hides no reason.
    std::string gate = GateOf(product);
    return gate.empty() ? GuildLockOf(product) : gate;
}

void SlotShopCard::Draw() {
    constexpr int SOLD_OUT = 20947;
    auto row = ItemOfOffer(m_ShopData);
    SetUI_ActiveSelf(m_Panel, row != nullptr);
    // Nothing below may run without the row, because Product() would follow a null pointer.
    if (!row) return;
    auto& item = row->excelData;
    auto& product = Product();
    bool isCostume = product.Type == static_cast<int>(_tagSHOPTYPE::COSTUME);
    // A costume is sold once the player owns it. For the rest, PurchasesLeft holds no number when
    // there is no limit, and that does not equal 0, so an unlimited offer does not count as sold
    // out.
    bool isSold = isCostume ? AmountOwned(item.index) > 0 : PurchasesLeft(product) == 0;
    // A sold offer gets no lock, so LockPanel and CompletePanel are not shown together.
    std::string lock = isSold ? "" : LockOfOffer(product, item);

    SetUI_Text(Name, product.name.empty() ? item.name : product.name);
    SetUI_Text(AmountText, product.Count > 1 ? Format("× {0:#,0}", product.Count) : "");
    SetUI_ActiveSelf(BonusBG, product.bonus_count > 0);
    SetUI_Text(BonusAmount, Format("+{0:#,0}", product.bonus_count));
    isSold ? m_Price->Say(GetMsg(SOLD_OUT)) : m_Price->Show({product.money_type, product.price});
    DrawPicture(item);
    DrawCostume(item);
    DrawLimit();
    DrawMarks(isSold);
    SetUI_ActiveSelf(LockPanel, !lock.empty());
    SetUI_Text(LockDesc, lock);
    SetUI_Text(AranaRankText, Wardrobe::RankCondition(product));
    // Exactly one of the two buttons is shown.
    SetUI_ActiveSelf(DetailButton, IsDoorToShop(item));
    SetUI_ActiveSelf(BuyButton, !IsDoorToShop(item));
    SetUI_ButtonInteractable(BuyButton, !isSold && lock.empty());
}

void SlotShopCard::DrawPicture(const DataItem_Item::Row& item) {
    // A product that names an icon of its own shows that picture, in the costume frame or the
    // plain one; the others fall back on the item card.
    Ptr<Sprite> own = Product().icon.empty() ? nullptr : ResManager::GetResSprite(Product().icon);
    bool isCostume = Product().Type == static_cast<int>(_tagSHOPTYPE::COSTUME);
    SetUI_ActiveSelf(ItemCard, !own);
    SetUI_ActiveSelf(Icon, own && !isCostume);
    SetUI_ActiveSelf(CostumeIcon, own && isCostume);
    // A tile that sells 5 pieces passes 5. A tile with a single piece and a full card pass 0,
    // since Draw writes the count into AmountText as well.
    if (!own)
        return ItemCard->SetItem(item.index, IsSmallShopSlot && Product().Count > 1 ? Product().Count : 0);
    SetUI_ImageEnabled(isCostume ? CostumeIcon : Icon, own);
    // A box gets an empty tooltip, as a tap on its icon opens the offer instead.
    if (tooltipItem)
        tooltipItem->Set_Text(IsBoxOffer(item) ? "" : TooltipText(*New<ItemShowData>(item.index, 0)));
}

void SlotShopCard::DrawCostume(const DataItem_Item::Row& item) {
    constexpr int RARE = 2;
    auto costume = CostumeOfItem(item);
    SetUI_ActiveSelf(CostumeBG, costume != nullptr);
    if (!costume) return;
    int grade = costume->excelData.costume_grade, hero = costume->excelData.basehero;
    // Grades below 2 take the first frame, 2 the rare one, and 3 or more the unique one.
    SetUI_ImageEnabled(CostumeGrade, ResManager::GetResSprite(grade < RARE    ? "costume_shop_nomal"
                                                              : grade == RARE ? "costume_shop_rare"
                                                                              : "costume_shop_unique"));
    // A hero may be in any of three lists, and the note appears only when he is in none of them.
    SetUI_ActiveSelf(NotOwnedText, !UserData::dHeroDatas->GetDataByHeroID(hero) &&
                                       !UserData::dHeroStorageDatas->GetDataByHeroID(hero) &&
                                       !UserData::dHeroTrainningDatas->GetDataByHeroID(hero));
}

/// A day, a week or a month of the calendar, counted from 0; none for any other stretch of days.
static std::optional<int> CalendarPeriod(const DataItem_shop::Row& product) {
    constexpr int CALENDAR_DAYS[] = {1, 7, 30};
    // The place in the array is the result: 1 day gives 0, 7 give 1 and 30 give 2, while 14 days
    // give none. The callers add it to the first of three consecutive message numbers.
    auto period = std::ranges::find(CALENDAR_DAYS, product.periodlimit_day);
    if (product.periodlimit_type != 0 || period == std::end(CALENDAR_DAYS)) return {};
    return static_cast<int>(period - CALENDAR_DAYS);
}

// PurchasesLeft is asked for having a number, not for its size, so a sold-out offer with 0 left
// still has its limit shown.
static bool HasLimit(const DataItem_shop::Row& product) {
    return PurchasesLeft(product) && (product.periodlimit_day > 0 || product.periodlimit_piece > 0);
}

static bool IsSoldPerSeason(const DataItem_shop::Row& product) {
    return product.time_limit > 0 || product.ItemIndex == Packs::SEASON_PASS_ITEM;
}

std::string LimitOfOffer(const DataItem_shop::Row& product) {
    constexpr int IN_ALL = 22753, DAILY = 22754, IN_DAYS = 20152;  // after the daily ones: weekly, monthly
    constexpr int IN_SEASON = 22730;
    if (!HasLimit(product)) return {};
    int days = product.periodlimit_day, most = product.periodlimit_piece, left = *PurchasesLeft(product);
    // The season goes before the days, so a product with both a season and a period is described
    // by its season. With 2 of 5 left the message receives 5, 2, 5.
    if (IsSoldPerSeason(product)) return GetMsg(IN_SEASON, {most, left, most});
    if (days < 1) return GetMsg(IN_ALL, {most, left});
    auto calendar = CalendarPeriod(product);
    // Seven days give 22754 + 1 = 22755. Fourteen days are no calendar period, so message 20152
    // gets the 14 along with the counts.
    return calendar ? GetMsg(DAILY + *calendar, {most, left}) : GetMsg(IN_DAYS, {days, most, left});
}

// The cases come in the same order as in LimitOfOffer, so that period and count on a tile speak of
// the same limit. A weekly one gives 22750 + 1 = 22751.
static std::string PeriodOfTile(const DataItem_shop::Row& product) {
    constexpr int ONCE = 21825, EACH_DAY = 22750, EVERY_SO_MANY_DAYS = 21823;
    if (IsSoldPerSeason(product)) return GetMsg("Shop_ThisSeason");
    if (auto calendar = CalendarPeriod(product)) return GetMsg(EACH_DAY + *calendar);
    if (product.periodlimit_day > 0) return GetMsg(EVERY_SO_MANY_DAYS, {product.periodlimit_day});
    // All other tiles belong to events, each of which sells them anew.
    return product.Type == static_cast<int>(_tagSHOPTYPE::PACKAGE) ? GetMsg(ONCE) : GetMsg("Shop_ThisEvent");
}

/// A card says it in one line; a tile has the period apart from the count.
void SlotShopCard::DrawLimit() {
    constexpr int SO_MANY_LEFT = 21824;
    auto& product = Product();
    std::string limit = LimitOfOffer(product), period;
    if (HasLimit(product)) {
        period = PeriodOfTile(product);
        // The tile has its period in a label of its own, so the long line is replaced by the bare
        // counts.
        if (IsSmallShopSlot)
            limit = GetMsg(SO_MANY_LEFT, {product.periodlimit_piece, *PurchasesLeft(product)});
    }
    // An ExpireTime of 0 means no end. The remaining time is held at 0 once the end has passed,
    // and the comma is added only when a limit stands before it.
    if (m_ShopData->ExpireTime > 0)
        limit += (limit.empty() ? "" : ", ") +
                 GetRemainTimeStr(std::max(GetRemainTime(m_ShopData->ExpireTime), 0));
    SetUI_Text(LimitDesc, limit);
    SetUI_Text(SmallLimitPeriod, period);
}

void SlotShopCard::DrawMarks(bool isSold) {
    constexpr const char* HIGHLIGHTS[] = {"#6A97F8", "#CB6E67", "#777CEA"};
    // A sold offer loses its marker, so that CompletePanel stands alone.
    auto marker = isSold ? _tagSHOPMARKER::NONE : static_cast<_tagSHOPMARKER>(Product().effect_marker);
    bool isGlobal = Region_Server() == "gl";
    // The same HOT marker shows as one badge on the "gl" server and as the other elsewhere.
    SetUI_ActiveSelf(HotMaker, marker == _tagSHOPMARKER::HOT && !isGlobal);
    SetUI_ActiveSelf(BestMaker, marker == _tagSHOPMARKER::HOT && isGlobal);
    SetUI_ActiveSelf(NewMaker, marker == _tagSHOPMARKER::NEW);
    SetUI_ActiveSelf(CompletePanel, isSold);
    int colour = Product().Efx_color;
    SetUI_ActiveSelf(EffectPanel, !isSold && colour > 0);
    // Colours count from 1: 1 takes the first entry and 3 the last, while 4 and above fall back to
    // the first. The test for more than 0 keeps the index from becoming -1.
    if (EffectPanel && colour > 0)
        EffectPanel->SetColor(*Color::Parse(HIGHLIGHTS[colour <= std::ssize(HIGHLIGHTS) ? colour - 1 : 0]));
}

void SlotShopCard::OnButtonItemBuy() {
    // The item is looked up before Product() is used, because the card may have no offer.
    if (TooSoon() || !ItemOfOffer(m_ShopData)) return;
    auto& product = Product();
    if (!CheckOnSale(product)) return;
    // A product with an arena rank condition first asks for the arena data, and passes its ID
    // along with the request; no popup is opened here.
    if (product.buy_condition_arena_rank_index > 0) return NetworkManager::SendPacket_ArenaData(product.ID);
    OpenOffer(m_ShopData);
}

// Goes straight to OpenOffer, without the sale check and the arena request of the buy button. A
// missing offer is caught there.
void SlotShopCard::OnButtonItemDetail() {
    if (!TooSoon()) OpenOffer(m_ShopData);
}

void SlotShopCard::OnButtonItemIcon() {
    auto item = ItemOfOffer(m_ShopData);
    // An offer with 0 purchases left ignores the tap, while one without a limit lets it through.
    // Plain items do nothing here, as they have the tooltip.
    if (item && PurchasesLeft(Product()) != 0 &&
        (IsDoorToShop(item->excelData) || IsBoxOffer(item->excelData)))
        OnButtonItemDetail();
}
