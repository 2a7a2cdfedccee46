#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/DataItem_Time_Limit_Shop.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/Toggle.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/time/ServerTime.h"
#include "menus/shared/CardList.h"
#include "menus/shared/Countdown.h"
#include "menus/shared/MenuScene.h"
#include "menus/shop/SlotShopCard.h"
#include "net/Tuning.h"
#include "net/requests/shop/ShopRequests.h"
#include "state/account/ScreenChoices.h"
#include "state/shop/ShopStore.h"
#include "util/shop/Purchases.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

namespace {

/// What one type of shop is shown with. Those of one tab stand side by side above the offers.
struct ShopShelf {
    _tagSHOPTYPE type;
    int tab;
    const char* topBar;
    int description;
    const char* label = "";
};
constexpr ShopShelf SHOP_SHELVES[] = {
    {_tagSHOPTYPE::SHOP, 0, "", 21817},
    {_tagSHOPTYPE::PACKAGE, 1, "_Package", 21817, "Shop_Packages"},
    {_tagSHOPTYPE::LIMITEDSALE, 1, "_Package", 22687, "22684"},
    {_tagSHOPTYPE::HONORPOINT, 2, "_Honor", 21818, "21003"},
    {_tagSHOPTYPE::TIMELIMITSHOP, 2, "_Honor", 22723, "22724"},
    {_tagSHOPTYPE::SILVER, 3, "_Silver", 21821},
    {_tagSHOPTYPE::GEM, 4, "_Crystal", 21822},
    {_tagSHOPTYPE::GUILDSHOP, 5, "_Guild", 21819, "Shop_Members"},
    {_tagSHOPTYPE::GUILDMASTERSHOP, 5, "_Guild", 21832, "Shop_Officers"},
    {_tagSHOPTYPE::FRIEND, 6, "_Friendship", 21820},
    {_tagSHOPTYPE::ANCIENTGOLD, 7, "_Ancient", 22537},
    {_tagSHOPTYPE::LABYRINTH, 8, "_Labyrinth", 40329, "22680"},
    {_tagSHOPTYPE::LABYRINTH_LIMITEDSALE, 8, "_Labyrinth", 40329, "22684"},
    {_tagSHOPTYPE::BOSSRAID, 9, "_BossRaid", 22682, "22683"},
    {_tagSHOPTYPE::BOSSRAID_LIMITEDSALE, 9, "_BossRaid", 22682, "22684"},
};
constexpr int GUILD_SHOP_TAB = 5, ANCIENT_SHOP_TAB = 7;

/// The season of the honour shop that is open just now, or empty.
Ptr<const DataItem_Time_Limit_Shop::groupData> OpenShopSeason() {
    Ptr<const DataItem_Time_Limit_Shop::groupData> open;
    for (auto& season : DataItem_Time_Limit_Shop::Instance()->GetGroupVitalResources()) {
        DataItem_shop::Row product;
        product.time_limit = season->excelData.shop_id;
        if (IsInSaleWindow(product)) open = season;
    }
    return open;
}

std::vector<ShopShelf> ShelvesOfTab(int tab) {
    std::vector<ShopShelf> shelves;
    for (auto& shelf : SHOP_SHELVES)
        if (shelf.tab == tab && (shelf.type != _tagSHOPTYPE::TIMELIMITSHOP || OpenShopSeason()))
            shelves.push_back(shelf);
    return shelves;
}

bool IsListedIn(_tagSHOPTYPE type, ShopData& offer) {
    offer.FindBaseData();
    if (!offer.sShopBase) return false;
    auto& product = offer.sShopBase->excelData;
    if (product.Type != static_cast<int>(type)) return false;
    if (offer.ExpireTime > 0 && offer.ExpireTime < GetNowGmTimeSecond()) return false;
    if (type == _tagSHOPTYPE::LABYRINTH_LIMITEDSALE) return true;
    if (type == _tagSHOPTYPE::TIMELIMITSHOP) return IsInSaleWindow(product);
    return product.periodlimit_day > 0 || PurchasesLeft(product).value_or(1) > 0;
}

}  // namespace

/// The shops for all currencies, a tab for each. Opened with a `_tagSHOPTYPE`, alone or first in a list.
class ZiVuriScreen_Shop : public MenuScene {
public:
    void OnCreate() override;
    void OnSet(const Value& data) override;

protected:
    void Draw() override;
    void OnTab(int tab);
    void OnShelf(int index);

    std::vector<Ref<Toggle>> m_TabMenu, m_2DepthTabMenuList;
    std::vector<Ref<Label>> m_2DepthLabels;
    Ref<Label> m_ShopDescText;
    Ref<Countdown> m_TimeLimit;
    Ref<CardList> m_List;

private:
    ShopShelf Shelf() const;
    void ResetShopTabFocus(_tagSHOPTYPE type);
    void DrawTabs();
    void OnArenaData(int nResult, const List& listParams);

    _tagSHOPTYPE m_SelectTabMenu = _tagSHOPTYPE::PACKAGE;
    bool m_isDrawingTabs = false;
};

COMPONENT(ZiVuriScreen_Shop, MenuScene)
FIELDS(m_TabMenu, m_2DepthTabMenuList, m_2DepthLabels, m_ShopDescText, m_TimeLimit, m_List)
HANDLERS(OnTab, OnShelf) NEEDS(m_TimeLimit, m_List);

void ZiVuriScreen_Shop::OnCreate() {
    using enum PacketProtocol::EINTERCLIENT;
    MenuScene::OnCreate();
    OnReply(this, {IC_ShopList, IC_ItemBuy}, &MenuScene::Redraw);
    OnSuccess(this, IC_Arena_Data, &ZiVuriScreen_Shop::OnArenaData);
}

void ZiVuriScreen_Shop::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    auto type = Param(data, 0, m_SelectTabMenu);
    if (type < _tagSHOPTYPE::SHOP || type >= _tagSHOPTYPE::CNT) type = _tagSHOPTYPE::PACKAGE;
    ScreenChoices::m_SelectPackageTabMenu = -1;
    ResetShopTabFocus(type);
    if (UserData::lShopDatas->Datas.empty()) NetworkManager::SendPacket_ShopList(_tagSHOPTYPE::NONE, 0);
}

ShopShelf ZiVuriScreen_Shop::Shelf() const {
    for (auto& shelf : SHOP_SHELVES)
        if (shelf.type == m_SelectTabMenu) return shelf;
    return {m_SelectTabMenu, -1, "", SHOP_SHELVES[0].description};
}

void ZiVuriScreen_Shop::ResetShopTabFocus(_tagSHOPTYPE type) {
    m_SelectTabMenu = type;
    m_List->ScrollToTop();
    Redraw();
}

void ZiVuriScreen_Shop::OnTab(int tab) {
    if (!m_isDrawingTabs && m_TabMenu[tab]->IsOn() && tab != Shelf().tab)
        ResetShopTabFocus(ShelvesOfTab(tab).front().type);
}

void ZiVuriScreen_Shop::OnShelf(int index) {
    auto shelves = ShelvesOfTab(Shelf().tab);
    if (!m_isDrawingTabs && m_2DepthTabMenuList[index]->IsOn() && index < std::ssize(shelves))
        ResetShopTabFocus(shelves[index].type);
}

void ZiVuriScreen_Shop::OnArenaData(int, const List& listParams) {
    OpenOffer(OfferOf(Param(Value(listParams), 0, 0)));
}

void ZiVuriScreen_Shop::DrawTabs() {
    m_isDrawingTabs = true;
    SetUI_ActiveSelf(m_TabMenu[GUILD_SHOP_TAB], Tuning("c_lock_guild") == 0);
    SetUI_ActiveSelf(m_TabMenu[ANCIENT_SHOP_TAB], Tuning("c_shop_ancientstore_tap_open") == 1);
    if (Shelf().tab >= 0) m_TabMenu[Shelf().tab]->SetOn(true);
    auto shelves = ShelvesOfTab(Shelf().tab);
    if (shelves.size() < 2) shelves.clear();
    for (size_t i = 0; i < m_2DepthTabMenuList.size(); ++i)
        SetUI_ActiveSelf(m_2DepthTabMenuList[i], i < shelves.size());
    for (size_t i = 0; i < shelves.size(); ++i) {
        SetUI_Text(m_2DepthLabels[i], GetMsg(shelves[i].label));
        if (shelves[i].type == m_SelectTabMenu) m_2DepthTabMenuList[i]->SetOn(true);
    }
    m_isDrawingTabs = false;
}

void ZiVuriScreen_Shop::Draw() {
    DrawTabs();
    ShowTopBar(Shelf().topBar);
    SetUI_Text(m_ShopDescText, GetMsg(Shelf().description));
    if (auto season = m_SelectTabMenu == _tagSHOPTYPE::TIMELIMITSHOP ? OpenShopSeason() : nullptr)
        m_TimeLimit->Until(GetTimeLimitShopEndTime(season->excelData.date_from, season->excelData.date_until),
                           Safe([this] { Redraw(); }));
    else
        m_TimeLimit->Stop();

    std::vector<Ptr<ShopData>> offers;
    for (auto& offer : UserData::lShopDatas->Datas)
        if (IsListedIn(m_SelectTabMenu, *offer)) offers.push_back(offer);
    m_List->Show<SlotShopCard>(offers, &SlotShopCard::SetCardData);
}
