/*
 * Shows one of two point shops in a popup: its texts, its keeper, the player's points, the time
 * left in its season and its offers. The type given to Open travels as a parameter to OnSet, and
 * Draw uses it both to choose the row of constants and to filter the offers. The two replies it
 * listens for only draw it again, so what is on show is read afresh from the stores and tables.
 */
#include "menus/realtime/ZiVuriPopup_RealTimeArena_Shop.h"

#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/item/ItemID.h"
#include "data/item/shop/DataItem_shop.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/shared/CardList.h"
#include "menus/shared/Countdown.h"
#include "menus/shared/Prices.h"
#include "menus/shop/SlotShopCard.h"
#include "net/wire/PacketProtocol.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"

COMPONENT(ZiVuriPopup_RealTimeArena_Shop, MenuScene)
FIELDS(TitleText, DescText, PointText, PointIcon, m_Keeper, RemainTimeText, m_Clock, m_List)
NEEDS(TitleText, DescText, PointText, PointIcon, m_Keeper, RemainTimeText, m_Clock, m_List);

namespace {

struct PointShop {
    int title, description;  // texts
    int pointID;
    _tagGMEVENT_TYPE season;
    const char* keeper;
};
constexpr PointShop DUEL_SHOP{22819, 22850, _tagITEMID::REALTIMEARENA_POINT,
                              _tagGMEVENT_TYPE::EVENTPAGE_REALTIME_ARENA, "Portrait_MasterAtArms"};
constexpr PointShop RAID_SHOP{26002, 26032, _tagITEMID::GUILDRAIDBOSS_POINT,
                              _tagGMEVENT_TYPE::EVENTPAGE_GUILD_RAID, "Portrait_Marshal"};

}  // namespace

void ZiVuriPopup_RealTimeArena_Shop::Open(_tagSHOPTYPE type) {
    SSSceneManager::PopUp("ZiVuriPopup_RealTimeArena_Shop", type);
}

void ZiVuriPopup_RealTimeArena_Shop::OnCreate() {
    MenuScene::OnCreate();
    using enum PacketProtocol::EINTERCLIENT;
    OnReply(this, {IC_ItemBuy, IC_UpdateValue}, &MenuScene::Redraw);
}

void ZiVuriPopup_RealTimeArena_Shop::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    eShopType = Param(data, 0, _tagSHOPTYPE::REALTIMEARENASHOP);
}

void ZiVuriPopup_RealTimeArena_Shop::Draw() {
    // Only GUILDRAID takes the raid's row; any other type gets the duel's texts and points. The
    // offers further down are matched against eShopType itself, so a further shop needs a row of
    // constants and a choice here as well as its rows in the table.
    const PointShop& shop = eShopType == _tagSHOPTYPE::GUILDRAID ? RAID_SHOP : DUEL_SHOP;
    TitleText->SetText(ResManagerMessage::GetMsg(shop.title));
    DescText->SetText(ResManagerMessage::GetMsg(shop.description));
    UtilFunction::SetUI_ImageEnabled(m_Keeper, ResManager::GetResSprite(shop.keeper));
    ShowItemIcon(PointIcon, shop.pointID);
    UtilFunction::SetUI_TextNumber(PointText, AmountOwned(shop.pointID));

    auto season = UserData::lGMEventDatas->GetData(shop.season);
    // Without a season the clock is hidden and no end date is read, but the offers are still
    // listed.
    m_Clock->SetActive(season != nullptr);
    if (season) RemainTimeText->Until(season->nEndDate);

    std::vector<Ptr<ShopData>> offers;
    for (auto& row : DataItem_shop::Instance()->GetResEnumerator())
        if (row.excelData.Type == static_cast<int>(eShopType)) offers.push_back(OfferOf(row.excelData.ID));
    m_List->Show<SlotShopCard>(offers, &SlotShopCard::SetCardData);
}
