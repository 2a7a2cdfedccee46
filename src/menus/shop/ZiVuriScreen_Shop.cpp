/*
 * Runs a screen of shops in which one selected type, m_SelectTabMenu, decides what is shown. The
 * table SHOP_SHELVES gives each type its tab, top bar, keeper and texts. Taps go through OnTab and
 * OnShelf to ResetShopTabFocus, which sets the type and asks for a redraw. Draw then lights the
 * tabs and either opens the packages or fills the list with the offers of UserData::lShopDatas
 * that belong to the type. Replies from the server and the change of the minute redraw it as well.
 */
#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "engine/base/TimeSpans.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Toggle.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/time/ServerTime.h"
#include "menus/shared/CardList.h"
#include "menus/shared/Countdown.h"
#include "menus/shared/Indicators.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/Replies.h"
#include "menus/shared/Typewriter.h"
#include "menus/shop/SlotShopCard.h"
#include "menus/shop/pages/PackageShelf.h"
#include "net/Tuning.h"
#include "net/WhenFree.h"
#include "net/requests/shop/AncientShop.h"
#include "net/requests/shop/ShopRequests.h"
#include "net/wire/PacketProtocol.h"
#include "state/shop/AncientShopData.h"
#include "state/shop/ShopStore.h"
#include "ui/popups/Ask.h"
#include "util/guild/GuildLock.h"
#include "util/item/Price.h"
#include "util/shop/Purchases.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

namespace {

/// What one type of shop is shown with. Those of one tab stand side by side above the offers.
struct ShopShelf {
    _tagSHOPTYPE type;
    // Index into m_TabMenu. Shelves that share it appear together in the second row of tabs.
    int tab;
    const char* topBar;
    int description;
    const char* keeper;
    // Message key for the second row of tabs. It is needed only where a tab has more than one
    // shelf, as the row is hidden otherwise.
    const char* label = "";
};

constexpr _tagSHOPTYPE ARENA_TOWERS = _tagSHOPTYPE::NONE;  // no shelf, but the way to their popup
// The order counts: OnTab opens the first shelf of a tab, and the second row follows the table
// from left to right. Shelf() takes the first match, so a type must stand here once. The first
// entry also lends its keeper and description to types without a row.
constexpr ShopShelf SHOP_SHELVES[] = {
    {_tagSHOPTYPE::SHOP, 0, "", 21817, "Portrait_DwarfThunderer"},
    {_tagSHOPTYPE::PACKAGE, 1, "_Package", 21817, "Portrait_DwarfThunderer"},
    {_tagSHOPTYPE::HONORPOINT, 2, "_Honor", 21818, "Portrait_General", "21003"},
    {ARENA_TOWERS, 2, "", 0, "", "20801"},
    {_tagSHOPTYPE::TIMELIMITSHOP, 2, "_Honor", 22723, "Portrait_General", "22724"},
    {_tagSHOPTYPE::SILVER, 3, "_Silver", 21821, "Portrait_DwarfLord"},
    {_tagSHOPTYPE::GEM, 4, "_Crystal", 21822, "Portrait_Jinn"},
    {_tagSHOPTYPE::GUILDSHOP, 5, "_Guild", 21819, "Portrait_RoyalGuard", "Shop_Members"},
    {_tagSHOPTYPE::GUILDMASTERSHOP, 5, "_Guild", 21832, "Portrait_RoyalGuard", "Shop_Officers"},
    {_tagSHOPTYPE::FRIEND, 6, "_Friendship", 21820, "Portrait_WhiteMage"},
    {_tagSHOPTYPE::ANCIENTGOLD, 7, "_Ancient", 22537, "Portrait_Lich"},
    {_tagSHOPTYPE::LABYRINTH, 8, "_Labyrinth", 40329, "Portrait_DarkAdept", "22680"},
    {_tagSHOPTYPE::LABYRINTH_LIMITEDSALE, 8, "_Labyrinth", 40329, "Portrait_DarkAdept", "22684"},
    {_tagSHOPTYPE::BOSSRAID, 9, "_BossRaid", 22682, "Portrait_Huntsman", "22683"},
    {_tagSHOPTYPE::BOSSRAID_LIMITEDSALE, 9, "_BossRaid", 22682, "Portrait_Huntsman", "22684"},
};
constexpr int GUILD_SHOP_TAB = 5, ANCIENT_SHOP_TAB = 7;

// Keeps the order of the table, so a position in the result is also the index of a toggle in the
// second row. Tab 2 gives two shelves out of season and three within it.
std::vector<ShopShelf> ShelvesOfTab(int tab) {
    std::vector<ShopShelf> shelves;
    for (auto& shelf : SHOP_SHELVES)
        if (shelf.tab == tab && (shelf.type != _tagSHOPTYPE::TIMELIMITSHOP || OpenShopSeason()))
            shelves.push_back(shelf);
    return shelves;
}

bool IsListedIn(_tagSHOPTYPE type, const ShopData& offer) {
    if (!offer.sShopBase) return false;
    auto& product = offer.sShopBase->excelData;
    if (product.Type != static_cast<int>(type)) return false;
    // An ExpireTime of 0 means no end. An offer is still listed in the very second in which it
    // expires.
    if (offer.ExpireTime > 0 && offer.ExpireTime < GetNowGmTimeSecond()) return false;
    // Returns before the test for sold-out offers, so these stay on the shelf when they are bought
    // up.
    if (type == _tagSHOPTYPE::LABYRINTH_LIMITEDSALE) return true;
    if (type == _tagSHOPTYPE::TIMELIMITSHOP) {
        auto season = OpenShopSeason();
        // A group_id below 1 lets in every product of this type. Otherwise the product must be
        // found in the table under the season's group.
        return season &&
               (season->excelData.group_id < 1 ||
                DataItem_Time_Limit_Shop::Instance()->FindResource(season->excelData.group_id, product.ID));
    }
    return !IsSoldOutForGood(product);
}

/// The ancient shop that is due for new goods; 0 while any of them still has its own.
int AncientShopToRenew(const std::vector<Ptr<ShopData>>& offers) {
    // Expects offers that have passed IsListedIn, since sShopBase is used below without a test.
    // The offers give a first answer, the last match winning; any shop held in
    // dAncientShopGroupDatas then replaces it.
    if (!Indicators::CheckShow_AncientShop()) return 0;
    int due = 0;
    for (auto& offer : offers)
        if (auto item = RowOf<DataItem_Item>(offer->sShopBase->excelData.ItemIndex);
            item && item->excelData.system_efx == "Cash_random_legend_item")
            due = item->excelData.index;
    for (auto& [id, shop] : UserData::dAncientShopGroupDatas->Datas) due = shop->nAncientShopID;
    return due;
}

}  // namespace

/// The shops for all currencies, a tab for each. Opened with a `_tagSHOPTYPE`, or with
/// List{type, whether the offers have just come}.
class ZiVuriScreen_Shop : public MenuScene {
public:
    void OnCreate() override;
    void OnSet(const Value& data) override;
    void OnUpdate() override;

protected:
    void Draw() override;
    void OnTab(int tab);
    void OnShelf(int index);

    std::vector<Ref<Toggle>> m_TabMenu, m_2DepthTabMenuList;
    std::vector<Ref<Label>> m_2DepthLabels;
    Ref<Countdown> m_TimeLimit;
    Ref<Object> m_RowPanel, m_2DepthTab;
    Ref<CardList> m_List;
    Ref<Image> m_Keeper;
    Ref<Typewriter> m_ShopDescText;
    Ref<PackageShelf> m_Packages;

private:
    ShopShelf Shelf() const;
    void ResetShopTabFocus(_tagSHOPTYPE type);
    void DrawTabs();
    void MakeList();
    void OnArenaData(int nResult, const List& listParams);

    // Kept between openings: it is the default when the screen is opened without a type.
    _tagSHOPTYPE m_SelectTabMenu = _tagSHOPTYPE::PACKAGE;
    // Set while DrawTabs switches toggles, so that OnTab and OnShelf do not take those changes for
    // taps.
    bool m_isDrawingTabs = false;
    bool m_hasEntered = false;  // the shelf is new to the player: its keeper speaks
    // Starts at 0, so the first update draws too.
    int m_drawnMinute = 0;
};

COMPONENT(ZiVuriScreen_Shop, MenuScene)
FIELDS(m_TabMenu, m_2DepthTabMenuList, m_2DepthLabels, m_TimeLimit, m_RowPanel, m_2DepthTab, m_List, m_Keeper,
       m_ShopDescText, m_Packages)
HANDLERS(OnTab, OnShelf) NEEDS(m_TimeLimit, m_List, m_ShopDescText, m_Packages);

void ZiVuriScreen_Shop::OnCreate() {
    using enum PacketProtocol::EINTERCLIENT;
    MenuScene::OnCreate();
    OnReply(this, {IC_ShopList, IC_ItemBuy, IC_UpdateValue}, &MenuScene::Redraw);
    OnSuccess(this, IC_Arena_Data, &ZiVuriScreen_Shop::OnArenaData);
}

void ZiVuriScreen_Shop::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    auto type = Param(data, 0, m_SelectTabMenu);
    // A type outside the range of shops falls back to the packages.
    if (type < _tagSHOPTYPE::SHOP || type >= _tagSHOPTYPE::CNT) type = _tagSHOPTYPE::PACKAGE;
    // The season's shop is opened by way of its neighbour on the same tab, from which the player
    // can go on to it while a season runs.
    ResetShopTabFocus(type == _tagSHOPTYPE::TIMELIMITSHOP ? _tagSHOPTYPE::HONORPOINT : type);
    // What is on offer grows with the player.
    if (bool wasJustAsked = Param(data, 1, false); !wasJustAsked)
        NetworkManager::SendWhenFree(*this,
                                     [] { NetworkManager::SendPacket_ShopList(_tagSHOPTYPE::NONE, 0); });
}

/// Some offers tell how long they last, and leave the shelf.
void ZiVuriScreen_Shop::OnUpdate() {
    MenuScene::OnUpdate();
    int minute = GetNowGmTimeSecond() / A_MINUTE;
    // The exchange stores the new minute and returns the old one, so there is one redraw per
    // minute and not one per frame. Going from second 119 to 120 takes the minute from 1 to 2 and
    // redraws.
    if (std::exchange(m_drawnMinute, minute) != minute) Redraw();
}

ShopShelf ZiVuriScreen_Shop::Shelf() const {
    for (auto& shelf : SHOP_SHELVES)
        if (shelf.type == m_SelectTabMenu) return shelf;
    // A type without a row gets tab -1, so no tab is lit and the second row stays empty, while its
    // offers can still be listed.
    return {m_SelectTabMenu, -1, "", SHOP_SHELVES[0].description, SHOP_SHELVES[0].keeper};
}

void ZiVuriScreen_Shop::ResetShopTabFocus(_tagSHOPTYPE type) {
    m_SelectTabMenu = type;
    // Makes the next draw treat the shelf as newly entered: it scrolls to the top and the keeper
    // speaks, or the packages are opened.
    m_hasEntered = true;
    Redraw();
}

void ZiVuriScreen_Shop::OnTab(int tab) {
    if (m_isDrawingTabs) return;
    Redraw();  // one that was tapped again stays lit
    // A toggle that goes off also ends up here, hence IsOn. Each tab in use needs a shelf that
    // does not depend on the season, as front() must not meet an empty list.
    if (m_TabMenu[tab]->IsOn() && tab != Shelf().tab) ResetShopTabFocus(ShelvesOfTab(tab).front().type);
}

void ZiVuriScreen_Shop::OnShelf(int index) {
    if (m_isDrawingTabs) return;
    auto shelves = ShelvesOfTab(Shelf().tab);
    Redraw();  // lights the shelf that is shown
    // There can be more toggles than shelves, so the index is checked before it is used.
    if (!m_2DepthTabMenuList[index]->IsOn() || index >= std::ssize(shelves)) return;
    // Leaves m_SelectTabMenu alone, so the redraw asked for above lights the shelf that is still
    // shown behind the popup.
    if (shelves[index].type == ARENA_TOWERS) return SSSceneManager::PopUp("ZiVuriPopup_Arena_Tower");
    ResetShopTabFocus(shelves[index].type);
}

/// An offer that asks for a rank in the arena has had that fetched.
void ZiVuriScreen_Shop::OnArenaData(int, const List& listParams) {
    // A reply without a shop number reads as 0 and opens nothing.
    if (int shopID = Param(Value(listParams), 0, 0); shopID > 0) OpenOffer(OfferOf(shopID));
}

// A season can end while its shelf is open. The type is then changed first, so that the rest of
// this same pass already draws the honor shelf.
void ZiVuriScreen_Shop::Draw() {
    if (m_SelectTabMenu == _tagSHOPTYPE::TIMELIMITSHOP && !OpenShopSeason())
        ResetShopTabFocus(_tagSHOPTYPE::HONORPOINT);
    bool showsPackages = m_SelectTabMenu == _tagSHOPTYPE::PACKAGE;
    SetUI_ActiveSelf(m_RowPanel, !showsPackages);
    SetUI_ActiveSelf(m_Packages, showsPackages);
    DrawTabs();
    ShowTopBar(Shelf().topBar);
    // The packages are opened on entering only. PackageShelf::Open uses up the wished tab and
    // falls back to the default one, so calling it on each redraw would throw the player off the
    // chosen tab every minute.
    if (!showsPackages)
        MakeList();
    else if (m_hasEntered)
        m_Packages->Open();
    // Cleared last, because MakeList reads it as well.
    m_hasEntered = false;
}

void ZiVuriScreen_Shop::DrawTabs() {
    m_isDrawingTabs = true;
    SetUI_ActiveSelf(m_TabMenu[GUILD_SHOP_TAB], !AreGuildsLocked());
    SetUI_ActiveSelf(m_TabMenu[ANCIENT_SHOP_TAB], Tuning("c_shop_ancientstore_tap_open") == 1);
    for (int tab = 0; tab < std::ssize(m_TabMenu); ++tab) m_TabMenu[tab]->SetOn(tab == Shelf().tab);
    auto shelves = ShelvesOfTab(Shelf().tab);
    // A single shelf needs no choice. Emptying the list hides the row and switches off its toggles
    // in the loop below.
    if (shelves.size() < 2) shelves.clear();
    SetUI_ActiveSelf(m_2DepthTab, !shelves.empty());
    for (size_t i = 0; i < m_2DepthTabMenuList.size(); ++i) {
        SetUI_ActiveSelf(m_2DepthTabMenuList[i], i < shelves.size());
        m_2DepthTabMenuList[i]->SetOn(i < shelves.size() && shelves[i].type == m_SelectTabMenu);
        // m_2DepthLabels must run parallel to m_2DepthTabMenuList, with at least as many entries
        // as the longest tab has shelves.
        if (i < shelves.size()) SetUI_Text(m_2DepthLabels[i], GetMsg(shelves[i].label));
    }
    // Redraws at the end of the season, which takes its shelf out of the row and moves a player
    // who stands on it to the honor shelf.
    if (auto season = OpenShopSeason()) m_TimeLimit->Until(EndOfSeason(*season), Safe([this] { Redraw(); }));
    m_isDrawingTabs = false;
}

void ZiVuriScreen_Shop::MakeList() {
    constexpr int NEW_ANCIENT_GOODS = 22626;
    // A copy, so that filtering and sorting leave the shared store as it is for the other shelves.
    auto offers = UserData::lShopDatas->Datas;
    std::erase_if(offers, [this](auto& offer) { return !IsListedIn(m_SelectTabMenu, *offer); });
    // What will go stands first, but for what takes a coin that the player has none of.
    std::ranges::stable_partition(offers, [](auto& offer) {
        // Stable, so both halves keep the store's order. Take A without an end, B and D that
        // expire and whose coin is owned, and C that expires but whose coin is not: A, B, C, D
        // becomes B, D, A, C.
        return offer->ExpireTime > 0 && AmountOwned(offer->sShopBase->excelData.money_type) > 0;
    });
    m_List->Show<SlotShopCard>(offers, &SlotShopCard::SetCardData);
    // A plain redraw stops here, so it keeps the scroll position and the keeper does not repeat
    // the speech.
    if (!m_hasEntered) return;

    m_List->ScrollToTop();
    SetUI_ImageEnabled(m_Keeper, ResManager::GetResSprite(Shelf().keeper));
    m_ShopDescText->Say(GetMsg(Shelf().description));
    if (int shop = m_SelectTabMenu == _tagSHOPTYPE::ANCIENTGOLD ? AncientShopToRenew(offers) : 0)
        Tell(this, GetMsg(NEW_ANCIENT_GOODS),
             [shop] { NetworkManager::SendPacket_AncientShopList(shop, 1); });
}
