/*
 * Leads from the menu to the other screens, and dims the entries that are still locked. A typical
 * handler asks its gate first, then calls `Leave`, which closes the menu and tells whether to go
 * on, and last opens the screen or sends the request whose reply will. The order matters, because
 * a gate that fails after `Leave` would find the menu closed already. Handlers that need another
 * order, such as those of the labyrinth and the workshop, call `TakesDailyDetour` and `Close`
 * themselves.
 */
#include "menus/lobby/ZiVuriPopup_NaviMenu.h"

#include "data/ResManagerMessage.h"
#include "engine/base/Clock.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/CanvasGroup.h"
#include "framework/UtilEventManager.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/lobby/LobbyGates.h"
#include "menus/lobby/Ways.h"
#include "menus/shared/TooSoon.h"
#include "net/Tuning.h"
#include "net/requests/Reply.h"
#include "net/requests/account/DailyData.h"
#include "net/requests/account/Mail.h"
#include "net/requests/arena/ArenaRequests.h"
#include "net/requests/event/Shortcuts.h"
#include "net/requests/labyrinth/LabyrinthRequests.h"
#include "net/requests/quest/RequestMissions.h"
#include "net/requests/shop/ShopRequests.h"
#include "net/requests/stage/TowerRequests.h"
#include "state/Defaults.h"
#include "state/account/ScreenChoices.h"
#include "state/shop/ShopData.h"
#include "state/shop/ShopStore.h"
#include "state/stage/PreLocalStatus.h"
#include "ui/popups/Ask.h"
#include "ui/popups/OpenWebPage.h"
#include "util/ServerStatus.h"
#include "util/stage/Seasons.h"
#include "util/stage/StageQueries.h"

using NetworkManager::GoByWayOf;
using NetworkManager::GoToScreen;
using NetworkManager::PopUpAtHome;
using ResManagerMessage::GetMsg;

COMPONENT(ZiVuriPopup_NaviMenu, MenuScene)
FIELDS(m_Guild, m_RequestMission, m_Tower, m_Arena, m_Labyrinth, m_Production)
HANDLERS(OnButtonExit, OnButtonHome, OnButtonWorldMap, OnButtonTower, OnButtonArena, OnButtonLabyrinth,
         OnButtonGuild, OnButtonHeroList, OnButtonHeroBook, OnButtonRune, OnButtonItemwarehouse,
         OnButtonProduction, OnButtonGacha, OnButtonHeroPiece, OnButtonShop, OnButtonCostume, OnButtonQuest,
         OnButtonRequestMission, OnButtonEvent, OnButtonStory, OnButtonFriend, OnButtonMail, OnButtonCafe,
         OnButtonSetting)
NEEDS(m_Guild, m_RequestMission, m_Tower, m_Arena, m_Labyrinth, m_Production);

namespace {

const std::string WORLD_MAP_SCREEN = "ZiVuriScreen_Area";

bool IsShownScene(const std::string& scene) {
    return SSSceneManager::IsSceneActive(scene);
}

/// Away from home, a new day leads there before anything else.
bool TakesDailyDetour() {
    // At home the second check is not even called, so handlers that care about a new day there
    // must ask for it themselves, as those for events and mail do.
    return !Ways::IsHome() && UtilFunction::CheckDailyDataUpdateGotoLobby();
}

/// A season's count lasts so many seconds before its end, and as many after it.
void TellOfSettlement(int message, std::string_view secondsKey) {
    // Halved stretch to whole one, in minutes: 600 seconds are 10 minutes on either side of the
    // end, so the message says 20.
    Tell(GetMsg(message, {Tuning(secondsKey) / 60 * 2}));
}

}  // namespace

void ZiVuriPopup_NaviMenu::OnEnable() {
    MenuScene::OnEnable();
    // Real time, to be compared with the same clock in `OnButtonExit`.
    m_openedAt = Clock::RealTime();
}

void ZiVuriPopup_NaviMenu::Draw() {
    // A locked entry is dimmed but still takes taps, so its handler has to check the lock again.
    // Keep the conditions here in step with the gates there.
    auto show = [](Object& entry, bool isOpen) {
        entry.GetOrAdd<CanvasGroup>()->SetAlpha(isOpen ? 1 : 0.45f);
        entry.Find("Lock")->SetActive(!isOpen);
    };
    show(*m_Guild, LobbyGates::IsOpen(LobbyGates::GUILD));
    show(*m_RequestMission, UtilFunction::IsStageCleared(_tagDEFAULT::OPEN_QUEST_REQUEST_MISSION_MODE));
    show(*m_Production, UtilFunction::IsStageCleared(_tagDEFAULT::OPEN_PRODUCTION));
    // `IsAreaLocked` answers the opposite question to the checks above, hence the negation.
    show(*m_Tower, !LobbyGates::IsAreaLocked(_tagDEFAULT::TOWER_ROOT_INDEX));
    show(*m_Arena, !LobbyGates::IsAreaLocked(_tagDEFAULT::ARENA_ROOT_INDEX));
    show(*m_Labyrinth, !LobbyGates::IsAreaLocked(_tagDEFAULT::LABYRINTH_ROOT_INDEX));
}

void ZiVuriPopup_NaviMenu::OnKeyBack() {
    // The back key goes through the exit button's handler, and so is ignored just after opening as
    // well.
    if (!CheckSceneWaitKey()) OnButtonExit();
}

void ZiVuriPopup_NaviMenu::OnButtonExit() {
    constexpr double SECOND_TAP = 0.3;  // on the button that opened it
    // A tap 0.2 seconds after opening is ignored, one after 0.4 seconds closes the menu.
    if (Clock::RealTime() - m_openedAt > SECOND_TAP) Close();
}

bool ZiVuriPopup_NaviMenu::Leave(const std::string& screen) {
    // The menu closes whatever the answer is. If `screen` is showing already, the daily check is
    // skipped and closing is all that happens; without a name, a new day is the one thing that can
    // hold the player back.
    Close();
    return (screen.empty() || !IsShownScene(screen)) && !TakesDailyDetour();
}

// Battles

void ZiVuriPopup_NaviMenu::OnButtonHome() {
    Close();
    // No check for a new day here, since that would lead home too.
    if (Ways::IsHome() || TooSoon()) return;
    if (!SSSceneManager::IsWaitSceneCoroutine()) GoToScreen(Ways::HOME);
}

void ZiVuriPopup_NaviMenu::OnButtonWorldMap() {
    if (Leave(WORLD_MAP_SCREEN)) GoToScreen(WORLD_MAP_SCREEN);
}

void ZiVuriPopup_NaviMenu::OnButtonTower() {
    // The gate stands first so that a locked tower returns before `Leave` can close the menu.
    if (!LobbyGates::PassesArea(_tagDEFAULT::TOWER_ROOT_INDEX) || !Leave()) return;
    // The choice is opened from here just when the call returns false.
    if (!NetworkManager::SendPacket_TowerStageInfo()) NetworkManager::OpenTowerChoice();
}

void ZiVuriPopup_NaviMenu::OnButtonArena() {
    constexpr int ARENA_IS_COUNTED = 20890;
    const std::string lobby = "ZiVuriScreen_Arena_Lobby";
    // Either of these screens counts as being in the arena already, so the gate and the daily
    // check are passed over.
    if (IsShownScene(lobby) || IsShownScene("ZiVuriScreen_Arena_DefenseLobby")) return Close();
    if (!LobbyGates::PassesArea(_tagDEFAULT::ARENA_ROOT_INDEX) || !Leave()) return;
    // Asked after `Leave`, so the message appears with the menu already closed.
    if (UtilFunction::checkArenaCalculate())
        return TellOfSettlement(ARENA_IS_COUNTED, "c_arena_calculate_time");
    if (!NetworkManager::SendPacket_ArenaMatchUserList()) GoToScreen(lobby);
}

void ZiVuriPopup_NaviMenu::OnButtonLabyrinth() {
    constexpr int LABYRINTH_IS_COUNTED = 40372;
    const std::string lobby = "ZiVuriScreen_Labyrinth_Lobby";
    if (IsShownScene(lobby) || IsShownScene("ZiVuriScreen_Labyrinth_HeroDeck")) return Close();
    // `TakesDailyDetour` instead of `Leave`, because the menu is to stay open under the message
    // about the count. It closes further down, once nothing stands in the way.
    if (!LobbyGates::PassesArea(_tagDEFAULT::LABYRINTH_ROOT_INDEX) || TakesDailyDetour()) return;
    if (UtilFunction::checkLabyrinthcalculate())
        return TellOfSettlement(LABYRINTH_IS_COUNTED, "c_labyrinth_calculate_time");
    // Set before the journey starts, as it goes by way of the world map.
    PreLocalStatus::g_SelectStageInfo->nAreaRootIndex = _tagDEFAULT::LABYRINTH_ROOT_INDEX;
    Close();
    GoByWayOf(WORLD_MAP_SCREEN, lobby, [] { NetworkManager::SendPacket_LabylinthEnter(); });
}

void ZiVuriPopup_NaviMenu::OnButtonGuild() {
    if (!LobbyGates::Passes(LobbyGates::GUILD)) return;
    // A player without a guild may be at the joining screen, which `Leave` below does not look
    // for.
    if (IsShownScene("ZiVuriScreen_GuildJoin")) return Close();
    if (Leave("ZiVuriScreen_Guild_Lobby")) Ways::ToGuild();
}

// Heroes and what they carry

void ZiVuriPopup_NaviMenu::OnButtonHeroList() {
    if (Leave("ZiVuriScreen_HeroList")) Ways::Open("ZiVuriScreen_HeroList", Ways::IsHome());
}

void ZiVuriPopup_NaviMenu::OnButtonHeroBook() {
    const std::string book = "ZiVuriPopup_HeroBook";
    if (!LobbyGates::Passes("c_button_hero_book_open") || !Leave(book)) return;
    ScreenChoices::selectHeroBookTab = 0;
    // Over the hero list the book is added on top; from elsewhere it is a screen to go to.
    IsShownScene("ZiVuriScreen_HeroList") ? SSSceneManager::AddScreen(book) : GoToScreen(book);
}

void ZiVuriPopup_NaviMenu::OnButtonRune() {
    if (!LobbyGates::Passes(LobbyGates::RUNES) || !Leave()) return;
    Value hero = Ways::HeroForRunes();
    PopUpAtHome("ZiVuriPopup_HeroRune", hero, List{hero, true});
}

void ZiVuriPopup_NaviMenu::OnButtonItemwarehouse() {
    if (Leave()) PopUpAtHome("ZiVuriPopup_Inventory", {}, {});
}

void ZiVuriPopup_NaviMenu::OnButtonProduction() {
    const std::string workshop = "ZiVuriScreen_Production";
    if (IsShownScene(workshop)) return Close();
    // Both checks come before `Close`, so a stage still to be cleared leaves the menu open.
    if (TakesDailyDetour() || !LobbyGates::PassesNamingStage(_tagDEFAULT::OPEN_PRODUCTION)) return;
    Close();
    Ways::Open(workshop);
}

// Summons and shops

void ZiVuriPopup_NaviMenu::OpenSummons(int tab) {
    const std::string summons = "ZiVuriScreen_Gacha";
    if (!UtilFunction::CheckGame_OpenGacha(true)) return;
    // `Leave` says no for two reasons, a new day or the summons showing already, and the second
    // branch asks again to tell them apart. In the latter case the tab is switched in place: with
    // tab 0 showing, the entry for hero pieces sets tab 2 and the first summon, then raises the
    // event for the screen to follow. A tap for the tab that is showing just closes the menu.
    if (Leave(summons)) {
        Ways::ChooseSummon(tab);
        Ways::Open(summons);
    } else if (IsShownScene(summons) && ScreenChoices::m_selectGachaTab != tab) {
        ScreenChoices::m_selectGachaTab = tab;
        ScreenChoices::m_selectGachaID = 1;
        UtilEventManager::hitCheckNaviMenu(0);
    }
}

void ZiVuriPopup_NaviMenu::OnButtonGacha() {
    OpenSummons(0);
}

void ZiVuriPopup_NaviMenu::OnButtonHeroPiece() {
    constexpr int PIECES_TAB = 2;
    OpenSummons(PIECES_TAB);
}

void ZiVuriPopup_NaviMenu::OnButtonShop() {
    if (!Leave("ZiVuriScreen_Shop")) return;
    // Three ways in: at home through `Open_ShopList`; elsewhere by asking the server while no shop
    // data is held, or straight to the screen when it is.
    if (Ways::IsHome()) return NetworkManager::Open_ShopList(_tagSHOPTYPE::SHOP, true);
    if (UserData::lShopDatas->Datas.empty())
        return NetworkManager::SendPacket_ShopList(_tagSHOPTYPE::SHOP, 1);
    SSSceneManager::Screen("ZiVuriScreen_Shop", List{_tagSHOPTYPE::SHOP, false});
}

void ZiVuriPopup_NaviMenu::OnButtonCostume() {
    if (Leave("ZiVuriScreen_CostumeShop")) Ways::Open("ZiVuriScreen_CostumeShop");
}

// Quests and events

void ZiVuriPopup_NaviMenu::OnButtonQuest() {
    if (!Leave()) return;
    // Chosen before the popup opens, so that it can come up on the right tab.
    Ways::ChooseQuestTab();
    PopUpAtHome("ZiVuriScreen_Quest", {}, List{true});
}

void ZiVuriPopup_NaviMenu::OnButtonRequestMission() {
    if (!LobbyGates::PassesNamingStage(_tagDEFAULT::OPEN_QUEST_REQUEST_MISSION_MODE) || !Leave()) return;
    // The popup opens from here when the call returns false; otherwise this handler has nothing
    // more to do.
    if (!NetworkManager::SendPacket_CheckRequestAutoResetMissionRefresh())
        PopUpAtHome("ZiVuriPopup_Request", {}, List{true});
}

void ZiVuriPopup_NaviMenu::OnButtonEvent() {
    if (!Leave()) return;
    // `Leave` lets a new day pass at home, so it is caught here: the daily update is sent and the
    // event popup does not open on this tap.
    if (Ways::IsHome() && NetworkManager::CheckDailyDataUpdate())
        return NetworkManager::SendPacket_DailyDataUpdate();
    PopUpAtHome("ZiVuriPopup_Event", {}, List{true});
}

void ZiVuriPopup_NaviMenu::OnButtonStory() {
    if (Leave("ZiVuriScreen_UserInfo")) Ways::Open("ZiVuriScreen_UserInfo");
}

// Other players, and the client itself

void ZiVuriPopup_NaviMenu::OnButtonFriend() {
    if (Leave("ZiVuriScreen_Friend")) Ways::Open("ZiVuriScreen_Friend");
}

void ZiVuriPopup_NaviMenu::OnButtonMail() {
    constexpr int OPENS_HERE = 0, OPENS_AT_HOME = 2;
    Close();
    // The check is called directly and not through `Leave`, so that it counts at home as well. The
    // number passed on tells the request where the mail is to open.
    if (!UtilFunction::CheckDailyDataUpdateGotoLobby())
        NetworkManager::SendMailList(Ways::IsHome() ? OPENS_HERE : OPENS_AT_HOME);
}

void ZiVuriPopup_NaviMenu::OnButtonCafe() {
    // On a new day the web page is not opened.
    if (TakesDailyDetour()) return;
    OpenWebPage(UtilFunction::urlAppCafe);
    Close();
}

void ZiVuriPopup_NaviMenu::OnButtonSetting() {
    const std::string options = "ZiVuriScreen_Option";
    if (!Leave(options)) return;
    Ways::IsHome() ? SSSceneManager::AddScreen(options) : GoToScreen(options);
}
