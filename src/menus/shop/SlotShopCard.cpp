#include "menus/shop/SlotShopCard.h"

#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/guild/DataGuild_Guild_Level.h"
#include "data/item/ItemID.h"
#include "data/stage/DataStage_Arena_Rank_Reward.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Button.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/time/ServerTime.h"
#include "menus/shared/Prices.h"
#include "menus/shared/TooSoon.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "net/requests/arena/ArenaRequests.h"
#include "net/requests/shop/AncientShop.h"
#include "net/requests/shop/ShopRequests.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildStore.h"
#include "state/shop/AncientShopData.h"
#include "state/shop/ShopStore.h"
#include "state/social/FriendData.h"
#include "ui/overlays/UIToastMsg.h"
#include "util/shop/Purchases.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

COMPONENT(SlotShopCard, Card)
FIELDS(ItemCard, Icon, MoneyIcon, EffectPanel, Name, AmountText, Price, LimitDesc, LockDesc, AranaRankText,
       NewMaker, HotMaker, CompletePanel, DetailButton, BuyButton)
HANDLERS(OnButtonItemBuy) NEEDS(ItemCard, BuyButton);

static Ptr<const DataItem_Item::groupData> ItemOfOffer(const Ptr<ShopData>& offer) {
    return offer && offer->sShopBase ? RowOf<DataItem_Item>(offer->sShopBase->excelData.ItemIndex) : nullptr;
}

static bool IsDoorToShop(const DataItem_Item::Row& item) {
    return item.system_efx == "Cash_random_legend_item" || item.system_efx == "Add_popup_shop";
}

static std::string LimitTextOf(const DataItem_shop::Row& product) {
    constexpr int IN_ALL = 22753, DAILY = 22754, WEEKLY = 22755, MONTHLY = 22756, IN_DAYS = 20152;
    auto left = PurchasesLeft(product);
    if (!left) return {};
    int days = product.periodlimit_day, most = product.periodlimit_piece;
    if (days < 1) return GetMsg(IN_ALL, {most, *left});
    int calendar = days == 1 ? DAILY : days == 7 ? WEEKLY : days == 30 ? MONTHLY : 0;
    if (calendar && product.periodlimit_type == 0) return GetMsg(calendar, {most, *left});
    return GetMsg(IN_DAYS, {days, most, *left});
}

/// Why the guild's funds cannot buy it; empty when they can, or are not asked for.
static std::string GuildLockOf(const DataItem_shop::Row& product) {
    constexpr int OFFICERS_ONLY = 21830, FROM_GUILD_LEVEL = 22109;
    if (product.money_type != _tagITEMID::GUILD_CONQUEST_POINT) return {};
    GuildData& guild = *UserData::sGuildData;
    if (DataGuild_Guild_Level::Instance()->GetGuildExpLevel(guild.GuildExp) < product.exposelimit_level)
        return GetMsg(FROM_GUILD_LEVEL, {product.exposelimit_level});
    auto member = guild.dMemberDatas->GetData(UserData::sCharacterData->CSN);
    return member && member->Authority != _tagGUILDAUTHORITY::NORMAL ? "" : GetMsg(OFFICERS_ONLY);
}

Ptr<ShopData> OfferOf(int shopID) {
    auto offer = New<ShopData>();
    offer->ShopID = shopID;
    offer->FindBaseData();
    return offer;
}

void OpenOffer(const Ptr<ShopData>& offer) {
    auto item = ItemOfOffer(offer);
    if (!item) return;
    const std::string& effect = item->excelData.system_efx;
    if (effect == "Cash_costume") return SSSceneManager::PopUp("ZiVuriPopup_ItemBuyCostume", offer);
    if (effect == "Add_popup_shop") return SSSceneManager::PopUp("ZiVuriPopup_ItemLimitedSale", List{offer});
    if (effect == "Cash_random_legend_item") {
        auto shop = UserData::dAncientShopGroupDatas->GetData(item->excelData.index);
        if (shop && GetNowGmTimeSecond() < shop->nResetDate)
            return SSSceneManager::PopUp("ZiVuriPopup_ItemLegendBuy", shop);
        return NetworkManager::SendPacket_AncientShopList(item->excelData.index, 0);
    }
    bool isBox = effect == "Cash_package" || effect == "Cash_select";
    SSSceneManager::PopUp(isBox ? "ZiVuriPopup_ItemBuyPackage" : "ZiVuriPopup_ItemBuy",
                          List{offer, true, "ZiVuriScreen_Shop"});
}

void SlotShopCard::SetCardData(const Ptr<ShopData>& data) {
    m_ShopData = data;
    if (data) data->FindBaseData();
    MarkDue();
}

void SlotShopCard::Draw() {
    constexpr int FROM_RANK = 22745;
    auto row = ItemOfOffer(m_ShopData);
    if (!row) return;
    auto& item = row->excelData;
    auto& product = m_ShopData->sShopBase->excelData;

    SetUI_Text(Name, product.name.empty() ? item.name : product.name);
    ItemCard->SetItem(item.index);
    SetUI_ActiveSelf(ItemCard, product.icon.empty());
    SetUI_ImageEnabled(Icon, product.icon.empty() ? nullptr : ResManager::GetResSprite(product.icon));
    std::string amount = product.Count > 1 ? Format("× {0:#,0}", product.Count) : "";
    if (product.bonus_count > 0) amount += Format(" <color=#8fe07a>+{0:#,0}</color>", product.bonus_count);
    SetUI_Text(AmountText, amount);
    SetUI_TextNumber(Price, product.price);
    if (auto money = RowOf<DataItem_Item>(product.money_type))
        SetUI_ImageEnabled(MoneyIcon, ResManager::GetResSprite(money->excelData.icon));

    std::string limit = LimitTextOf(product), lock = GuildLockOf(product);
    if (m_ShopData->ExpireTime > 0)
        limit += (limit.empty() ? "" : ", ") +
                 GetRemainTimeStr(std::max(GetRemainTime(m_ShopData->ExpireTime), 0));
    SetUI_Text(LimitDesc, lock.empty() ? limit : "");
    SetUI_Text(LockDesc, lock);
    int needed = product.buy_condition_arena_rank_index;
    auto rank = needed > 0 ? RowOf<DataStage_Arena_Rank_Reward>(needed) : nullptr;
    SetUI_Text(AranaRankText, rank ? GetMsg(FROM_RANK, {GetMsg(rank->excelData.rank_text)}) : "");

    bool isSold = PurchasesLeft(product).value_or(1) < 1 ||
                  (item.system_efx == "Cash_costume" && AmountOwned(item.index) > 0);
    auto marker = isSold ? _tagSHOPMARKER::NONE : static_cast<_tagSHOPMARKER>(product.effect_marker);
    SetUI_ActiveSelf(HotMaker, marker == _tagSHOPMARKER::HOT);
    SetUI_ActiveSelf(NewMaker, marker == _tagSHOPMARKER::NEW);
    SetUI_ActiveSelf(EffectPanel, !isSold && product.Efx_color > 0);
    SetUI_ActiveSelf(CompletePanel, isSold);
    SetUI_ActiveSelf(DetailButton, IsDoorToShop(item));
    SetUI_ActiveSelf(BuyButton, !IsDoorToShop(item));
    SetUI_ButtonInteractable(BuyButton, !isSold && lock.empty());
}

void SlotShopCard::OnButtonItemBuy() {
    constexpr int NOT_ON_SALE = 22729;
    if (TooSoon() || !ItemOfOffer(m_ShopData)) return;
    auto& product = m_ShopData->sShopBase->excelData;
    if (!IsInSaleWindow(product)) return UIToastMsg::ShowToolTip(GetMsg(NOT_ON_SALE));
    if (product.buy_condition_arena_rank_index > 0) return NetworkManager::SendPacket_ArenaData(product.ID);
    OpenOffer(m_ShopData);
}
