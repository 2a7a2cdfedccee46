/*
 * Takes the player to the place that a name and a number stand for, and opens the shop.
 * `MoveShortcut` handles web addresses first, then asks whether the present place may be left, and
 * then looks the name up in a table of functions; a name that is not there is opened directly as a
 * screen or a popup. The functions write the tab, area or hero into shared state before they add
 * the scene that goes with it. Some ask the server first and open the scene themselves only when
 * no request was needed.
 */
#include "net/requests/event/Shortcuts.h"

#include "data/stage/DataStage_AreaBase.h"
#include "framework/overlays/UILoadScene.h"
#include "framework/scenes/Leaving.h"
#include "framework/scenes/SSController.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/settings/StoredValues.h"
#include "net/requests/Reply.h"
#include "net/requests/arena/ArenaRequests.h"
#include "net/requests/quest/RequestMissions.h"
#include "net/requests/shop/ShopRequests.h"
#include "net/requests/stage/StageRequests.h"
#include "net/requests/stage/TowerRequests.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/ScreenChoices.h"
#include "state/account/SessionChoices.h"
#include "state/hero/CurrentHero.h"
#include "state/hero/HeroStore.h"
#include "state/item/InventoryData.h"
#include "state/shop/ShopData.h"
#include "state/shop/ShopStore.h"
#include "state/stage/PreLocalStatus.h"
#include "ui/popups/Ask.h"
#include "ui/popups/OpenWebPage.h"
#include "util/stage/StageQueries.h"

namespace NetworkManager {

namespace Shortcut {
namespace {

using PreLocalStatus::g_SelectStageInfo;

const std::string HOME = "ZiVuriScreen02", WORLD_MAP = "ZiVuriScreen_Area",
                  HERO_LIST = "ZiVuriScreen_HeroList", STAGE_LIST = "ZiVuriPopup_Select_ExploreStage";

// The cover goes up before the screen is added, and is given the name of the scene it waits for.
void PushBehindCover(const std::string& screen) {
    UILoadScene::ShowWaiter(screen);
    SSSceneManager::AddScreen(screen);
}

void ChooseArea(int area) {
    g_SelectStageInfo->nAreaIndex = area;
    // The stage chosen on an earlier visit is dropped, as it may not lie in the new area.
    g_SelectStageInfo->nStageIndex = 0;
}

/// The stages of that area; for area 0, of the area in which `otherwiseStage` lies.
void StagesOf(int area, int otherwiseStage, const std::string& coverUntil) {
    constexpr int FIRST_AREA = 101;
    int difficulty = 1;
    // A given area decides its own difficulty, and an unknown one keeps difficulty 1. With area 0
    // both values come from the stage; if that is unknown too, the result is area 101 at
    // difficulty 1.
    if (area != 0) {
        if (auto row = DataStage_AreaBase::Instance()->GetResource(area))
            difficulty = row->excelData.difficulty;
    } else if (auto stage = DataStage_StageBase::Instance()->FindResource(otherwiseStage)) {
        area = stage->excelData.area;
        difficulty = stage->excelData.difficulty;
    } else {
        area = FIRST_AREA;
    }
    UserData::m_nExplore_Difficulty = difficulty;
    ChooseArea(area);
    UILoadScene::ShowWaiter(coverUntil);
    // The map is added before the list of stages, so that it lies beneath it.
    SSSceneManager::AddScreen(WORLD_MAP);
    SSSceneManager::AddScreen(STAGE_LIST);
}

void Home(int) {
    SSSceneManager::Screen(HOME);
}

void Options(int tab) {
    ScreenChoices::m_SelectOptionTabMenu = tab;
    SSSceneManager::AddScreen("ZiVuriScreen_Option");
}

void Shop(int type) {
    Open_ShopList(static_cast<_tagSHOPTYPE>(type));
}

void Packages(int tab) {
    ScreenChoices::m_SelectPackageTabMenu = tab;
    Open_ShopList(_tagSHOPTYPE::PACKAGE);
}

void Summon(int tab) {
    ScreenChoices::m_selectGachaTab = tab;
    SSSceneManager::CheckAddScreen("ZiVuriScreen_Gacha");  // it may be open with the other tab
}

void Heroes(int) {
    SSSceneManager::AddScreen(HERO_LIST, true);
}

void HeroInfo(int tab) {
    // The hero shown is the one stored as `DefenderHero`. When the player does not have it,
    // nothing is opened at all.
    auto hero = UserData::dHeroDatas->GetData(UserData::sCharacterData->DefenderHero);
    if (!hero) return;
    CurrentHero::Choose(hero);
    ScreenChoices::selectHeroInfoTab = tab;
    // The list goes beneath the hero's own screen, which is added after it.
    Heroes(0);
    PushBehindCover("ZiVuriScreen_HeroInfo");
}

void HeroBook(int tab) {
    ScreenChoices::selectHeroBookTab = tab;
    Heroes(0);
    SSSceneManager::AddScreen("ZiVuriPopup_HeroBook");
}

void Friends(int tab) {
    ScreenChoices::selectFriendTab = tab;
    PushBehindCover("ZiVuriScreen_Friend");
}

void Events(int tab) {
    ScreenChoices::m_SelectEventTabMenu = tab;
    SSSceneManager::PopUp("ZiVuriPopup_Event");
}

void Rifts(int) {
    // Area 0 means that no single area is chosen. The map opens at once, and the rifts are asked
    // for after it.
    ChooseArea(0);
    PushBehindCover(WORLD_MAP);
    SendPacket_RiftList();
}

void Dungeons(int rootArea) {
    constexpr int WITH_OWN_MUSIC[] = {90003, 90006, 90007};
    // The flag is set before the map is added. For other dungeons it keeps the 0 that
    // `MoveShortcut` has just written.
    if (std::ranges::count(WITH_OWN_MUSIC, rootArea) > 0) g_SelectStageInfo->nWorldMapSoundBGMSkip = 1;
    ChooseArea(0);
    g_SelectStageInfo->nAreaRootIndex = rootArea;
    SSSceneManager::AddScreen(WORLD_MAP);
    PushBehindCover("ZiVuriScreen_DungeonList");
}

/// After an area's last stage, the first of the next area, if that is open and still to be won.
int WhereToGoOn(int lastWon) {
    auto& stages = DataStage_StageBase::Instance();
    auto last = stages->FindResource(lastWon);
    auto next = last ? stages->FindResource(last->excelData.next_stage) : nullptr;
    // Suppose the last stage won ends area 101 and its next stage lies in area 102: if that one is
    // open and not yet won, it is returned, and area 102 is shown. A next stage in the same area
    // needs no such step, because the last one won already leads to that area. An unknown stage is
    // returned as it came, and `StagesOf` then falls back to its first area.
    bool leadsOn = next && next->excelData.area != last->excelData.area &&
                   !UtilFunction::IsStageCleared(next->excelData.Index) && UtilFunction::IsStageOpen(*next);
    return leadsOn ? next->excelData.Index : lastWon;
}

void Stages(int area) {
    StagesOf(area, WhereToGoOn(UtilFunction::LoadLocalInt("LastClearExploreStage")), STAGE_LIST);
}

/// With a summoning scroll to the altar, without one to where they are found.
void GetHero(int area) {
    constexpr int FIRST_SCROLL = 900010, LAST_SCROLL = 900015;
    // Any one of the six scrolls, 900010 to 900015, is enough, and the search ends at the first
    // that is held.
    for (int scroll = FIRST_SCROLL; scroll <= LAST_SCROLL; ++scroll)
        if (InventoryDatas::GetAmountByItemID(scroll) > 0) return Summon(0);
    StagesOf(area, UserData::sCharacterData->StageClear, WORLD_MAP);
}

// When these send their request, its reply opens the screen.

void Tower(int) {
    ChooseArea(0);
    if (!SendPacket_TowerStageInfo()) PushBehindCover("ZiVuriScreen_TowerStageList");
}

void Arena(int) {
    // With six opponents of this season asked for half a minute ago, nothing is sent, and the
    // lobby has to be opened here.
    if (!SendPacket_ArenaMatchUserList()) PushBehindCover("ZiVuriScreen_Arena_Lobby");
}

void Requests(int) {
    if (!SendPacket_CheckRequestAutoResetMissionRefresh()) SSSceneManager::PopUp("ZiVuriPopup_Request");
}

void Inventory(int tab) {
    PopUpAtHome("ZiVuriPopup_Inventory", tab, List{tab});
}

// Names are compared whole. Two of them lead to the same arena function, and functions whose
// parameter has no name ignore the number.
constexpr std::pair<std::string_view, void (*)(int)> TARGETS[] = {
    {"ZiVuriScreen02", Home},
    {"ZiVuriScreen_Option", Options},
    {"ZiVuriScreen_Shop", Shop},
    {"ZiVuriPopup_Package", Packages},
    {"ZiVuriScreen_Gacha", Summon},
    {"ZiVuriScreen_HeroList", Heroes},
    {"ZiVuriScreen_HeroInfo", HeroInfo},
    {"ZiVuriPopup_HeroBook", HeroBook},
    {"ZiVuriScreen_Friend", Friends},
    {"ZiVuriPopup_Event", Events},
    {"ZiVuriScreen_RiftDungeon", Rifts},
    {"ZiVuriScreen_DungeonList", Dungeons},
    {"ZiVuriPopup_Select_ExploreStage", Stages},
    {"Shortcut_GetHero", GetHero},
    {"ZiVuriScreen_TowerStageList", Tower},
    {"ZiVuriScreen_Arena_Lobby", Arena},
    {"ZiVuriScreen_Arena_DefenseLobby", Arena},
    {"ZiVuriPopup_Request", Requests},
    {"ZiVuriPopup_Inventory", Inventory},
};

}  // namespace
}  // namespace Shortcut

bool CheckShortcutEnable(const std::string& sUrl, int /*nValue*/) {
    // Only the summoning screen has a condition here; for any other name the answer is true.
    return sUrl != "ZiVuriScreen_Gacha" || UtilFunction::CheckGame_OpenGacha(true);
}

void MoveShortcut(const std::string& sUrl, int nValue) {
    auto contains = [&](std::string_view part) { return sUrl.find(part) != std::string::npos; };
    // A web address is dealt with before the question of leaving, since it opens no scene of the
    // game.
    if (contains("http://") || contains("https://")) return OpenWebPage(sUrl);
    // When leaving is not possible at once, the whole call is handed over to be made again. The
    // lambda holds its own copy of the name, so the caller's string may be gone by then.
    if (!Doors::MayLeave(Leaving::COVERED, [=] { MoveShortcut(sUrl, nValue); })) return;

    // Cleared for each move, so that a visit to a dungeon with its own music does not affect the
    // next target. This must come before the table, as `Dungeons` may set it again.
    PreLocalStatus::g_SelectStageInfo->nWorldMapSoundBGMSkip = 0;
    for (auto [name, go] : Shortcut::TARGETS)
        if (name == sUrl) return go(nValue);
    // A name that is not in the table and contains neither part does nothing.
    if (contains("ZiVuriScreen"))
        SSSceneManager::AddScreen(sUrl);
    else if (contains("ZiVuriPopup_"))
        SSSceneManager::PopUp(sUrl);
}

void Open_ShopList(_tagSHOPTYPE openShopType, bool bClickNaviMenu) {
    constexpr char SHOP[] = "ZiVuriScreen_Shop";
    // Without a list the request goes out and nothing is opened here. `NONE` skips this and opens
    // the shop with whatever is stored.
    if (openShopType != _tagSHOPTYPE::NONE && UserData::lShopDatas->Datas.empty())
        return SendPacket_ShopList(openShopType, bClickNaviMenu);
    List shelf{openShopType, false};
    // A shop that lies beneath another screen is brought back and given the shelf through its
    // callback. One that is in front, or not open, gets it from `CheckAddScreen`.
    bool isCovered = SSSceneManager::IsSceneInAnyStack(SHOP) && !SSSceneManager::IsSceneActive(SHOP);
    if (isCovered)
        SSSceneManager::Screen(SHOP, {}, [shelf](SSController& shop) { shop.OnSet(shelf); });
    else
        SSSceneManager::CheckAddScreen(SHOP, shelf);
}

void OfferShop(const std::string& question, _tagSHOPTYPE shop) {
    Ask(nullptr, question, [shop] {
        SSSceneManager::CloseAllPopUp();
        Open_ShopList(shop);
    });
}

}  // namespace NetworkManager
