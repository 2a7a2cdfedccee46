/*
 * Runs the bar over the screens. A menu update brings a screen's name, TopBarLayout::Of turns it
 * into a layout, and the handler passes that on to the buttons, counters, profile, banners, music
 * and background. The panels stay hidden from OnEnable until StartMenu or such an update shows
 * them. The button handlers check their gates, where they have one, and then open a screen or
 * popup or send a request.
 */
#include "menus/lobby/ZiVuriLobbyMenu.h"

#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "engine/base/Numbers.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/AppState.h"
#include "framework/AudioController.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/Leaving.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/lobby/BannerStrip.h"
#include "menus/lobby/LobbyGates.h"
#include "menus/lobby/LobbyProfile.h"
#include "menus/lobby/TicketKinds.h"
#include "menus/lobby/TopBarLayout.h"
#include "menus/lobby/TopMenu.h"
#include "menus/shared/TooSoon.h"
#include "net/NetworkManager.h"
#include "net/requests/account/Mail.h"
#include "net/requests/event/Shortcuts.h"
#include "net/requests/social/FriendRequests.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/ScreenChoices.h"
#include "state/event/EventType.h"

using ResManagerMessage::GetMsg;
using UtilFunction::SetUI_ActiveSelf;

COMPONENT(ZiVuriLobbyMenu, SSController)
FIELDS(listMenuPanel, _Canvas_BG, _menuScreenBG, m_Dusk, _MenuLobby, _sceneName, m_titleGroup, m_balanceGroup,
       _backButton, m_InfoButton, _topmenu_Mail, _topmenu_Inventory, _topmenu_ChatButton, _topmenu_HomeButton,
       _topmenu_NaviButton, m_Counters, m_BannerPanel)
HANDLERS(StartMenu, OnClickBackScreen, OnClick_TopMenu_Shop, OnClick_CostumeCoins, OnClick_RealTimeArenaShop,
         OnButton_Inventory, OnButton_Mail, OnButton_Chat, OnButton_Home, OnButton_Navi, OnButtonUserInfo,
         OnClick_infoButton)
NEEDS(listMenuPanel, _menuScreenBG, _MenuLobby, _sceneName, m_BannerPanel);

Ref<ZiVuriLobbyMenu> ZiVuriLobbyMenu::Instance() {
    return SSSceneManager::GetLobbyMenu().As<ZiVuriLobbyMenu>();
}

void ZiVuriLobbyMenu::OnEnable() {
    SSMenuController::OnEnable();
    Listen(UtilEventManager::checkGameMenuUpdate, &ZiVuriLobbyMenu::HandleEventManagerCheckGameMenuUpdate);
    Listen(UtilEventManager::checkPacketResponse, &ZiVuriLobbyMenu::HandleEventManagerCheckPacketResponse);
    Listen(UtilEventManager::changeLanguage, &ZiVuriLobbyMenu::HandleEventManagerChangeLanguage);
    // Hidden at first, because no screen has said yet what the bar should hold.
    _ActiveMenu(false);
    SSSceneManager::SetActive_SolidCamera(true);
}

void ZiVuriLobbyMenu::OnDisable() {
    SSMenuController::OnDisable();
    Audio_Destroy();
    // While the program shuts down, the scene manager is left alone.
    if (!UtilFunction::isShuttingDown()) SSSceneManager::SetActive_SolidCamera(false);
}

void ZiVuriLobbyMenu::OnUpdate() {
    // Counting tickets reads the account's data directly, so it waits until StartMenu has been
    // called.
    if (_menuStarted) GenerateTickets();
}

void ZiVuriLobbyMenu::StartMenu() {
    _menuStarted = true;
    ShowMenu();
    RefreshUserProfile();
}

// What it shows

void ZiVuriLobbyMenu::HandleEventManagerCheckGameMenuUpdate(const std::string& screenName, const List&) {
    // Kept for a change of language, which has to find the title of the same screen again.
    menuScreenName = screenName;
    TopBarLayout layout = TopBarLayout::Of(screenName);
    const auto& row = layout.row;
    // A field that is empty or not a number becomes 0, and the info button needs both keys above
    // 0.
    m_infoTitleKey = ParseInt(row.help_popup_name).value_or(0);
    m_infoDescKey = ParseInt(row.help_popup_contents).value_or(0);

    SetBGImage(row.menu_screenbg);
    // Each new screen starts with the dusk on, even if it was switched off over the one before.
    SetDusk(true);
    SetMenuName(row.menu_name);
    SetUI_ActiveSelf(m_InfoButton, m_infoTitleKey > 0 && m_infoDescKey > 0);
    SetUI_ActiveSelf(_backButton, row.menu_back);
    SetUI_ActiveSelf(_topmenu_ChatButton, row.menu_topchat);
    SetUI_ActiveSelf(_topmenu_HomeButton, row.menu_tophome);
    SetUI_ActiveSelf(_topmenu_NaviButton, row.menu_topnavi);
    for (const Ref<TopMenu>& counter : m_Counters) counter->ShowFor(row);
    for (const Element& part : {Element(_MenuLobby), Element(_topmenu_Mail), Element(_topmenu_Inventory)})
        SetUI_ActiveSelf(part, layout.hasProfile);
    if (layout.hasProfile) RefreshUserProfile();
    layout.hasBanners ? ShowBanner() : HideBanner();

    AudioController::StopLastVoice();
    // An empty name means that the music did not change, so the name remembered before must stay.
    if (std::string music = Audio_PlayMusic(screenName); !music.empty())
        SSSceneManager::Instance()->m_beforeBgmName = music;
    SSSceneManager::SetActive_SolidCamera(layout.hasGround);
    SetUI_ActiveSelf(_Canvas_BG, layout.hasGround);
    // Comes last, so that the parts are already set for the new screen when the panels appear.
    _ActiveMenu(layout.isShown);
}

void ZiVuriLobbyMenu::HandleEventManagerCheckPacketResponse(PacketProtocol::EINTERCLIENT, int, const List&) {
    RefreshUserProfile();  // names, guilds and defenders change by many replies
    NetworkManager::GetQuestCount();
}

void ZiVuriLobbyMenu::HandleEventManagerChangeLanguage(const std::string&, const List&) {
    // Only the title is renewed here. The whole layout is worked out for it, but its flags are not
    // applied.
    SetMenuName(TopBarLayout::Of(menuScreenName).row.menu_name);
}

void ZiVuriLobbyMenu::ShowMenu() {
    _ActiveMenu(true);
}
void ZiVuriLobbyMenu::HideMenu() {
    _ActiveMenu(false);
}
bool ZiVuriLobbyMenu::CheckActiveMenu() {
    // The first panel answers for all of them, so the list must not be empty.
    return listMenuPanel.front()->ActiveSelf();
}
// Switches the first panel alone, unlike _ActiveMenu, and so also changes what CheckActiveMenu
// reports.
void ZiVuriLobbyMenu::SetTopMenuPanel(bool isShown) {
    listMenuPanel.front()->SetActive(isShown);
}
// Finds the room between the title and the balances, in world coordinates. If the bar spans 0 to
// 1280, the title's parts end at 80 and 300 and the first visible balance begins at 900, the
// result runs from 300 to 900. Its height is that of the title group's parent. While the title
// group is hidden, the result is an empty Rect.
Rect ZiVuriLobbyMenu::FreeStretch() const {
    if (!m_titleGroup->ActiveInScene()) return {};
    auto pixelsOf = [](const Object& object) {
        Rect rect = object.LocalRect();
        return Rect{object.ToWorld() * glm::vec4(rect.min, 0, 1),
                    object.ToWorld() * glm::vec4(rect.max, 0, 1)};
    };
    Rect free = pixelsOf(*m_titleGroup->Parent());
    // Hidden parts are passed over, since they still have a rectangle but take up no visible room.
    for (const Object* part : m_titleGroup->Children())
        if (part->ActiveSelf()) free.min.x = std::max(free.min.x, pixelsOf(*part).max.x);
    for (const Object* part : m_balanceGroup->Children())
        if (part->ActiveSelf()) free.max.x = std::min(free.max.x, pixelsOf(*part).min.x);
    return free;
}
void ZiVuriLobbyMenu::_ActiveMenu(bool isShown) {
    for (const Ref<Object>& panel : listMenuPanel) SetUI_ActiveSelf(panel, isShown);
}

void ZiVuriLobbyMenu::SetMenuName(const std::string& title) {
    _sceneName->SetText(title);
}

void ZiVuriLobbyMenu::SetBGImage(const std::string& sprite) {
    _menuScreenBG->SetSprite(ResManager::GetResSprite(sprite));
    // Without a sprite the image turns black, so that no blank area in the default colour shows
    // behind the screen.
    _menuScreenBG->SetColor(_menuScreenBG->GetSprite() ? Color() : Color{0, 0, 0});
}

void ZiVuriLobbyMenu::SetDusk(bool isDark) {
    SetUI_ActiveSelf(m_Dusk, isDark);
}

void ZiVuriLobbyMenu::RefreshUserProfile() {
    // Only marks the card; LobbyProfile::Draw reads the stores when it is drawn.
    _MenuLobby->MarkDue();
}
void ZiVuriLobbyMenu::ShowBanner() {
    m_BannerPanel->SetBanner();
}
void ZiVuriLobbyMenu::HideBanner() {
    SetUI_ActiveSelf(m_BannerPanel, false);
}

// Buttons

void ZiVuriLobbyMenu::OnClickBackScreen() {
    // Asked before anything closes, so that a refusal leaves popups and screen as they are.
    if (!Doors::MayLeave(Leaving::COVERED)) return;
    SSSceneManager::CloseAllPopUp();
    SSSceneManager::BackScreen();
}

Ref<Object> ZiVuriLobbyMenu::InventoryButton() const {
    // Null while the button is missing or hidden, which callers have to check.
    return _topmenu_Inventory && _topmenu_Inventory->ActiveInScene() ? _topmenu_Inventory : nullptr;
}

/// On the tab that sells them.
void ZiVuriLobbyMenu::OnClick_CostumeCoins() {
    // The tab must be set before the shop opens.
    ScreenChoices::m_SelectPackageTabMenu = static_cast<int>(_tagEVENT_TYPE::EVENT_COSTUME_COINS);
    OnClick_TopMenu_Shop(static_cast<int>(_tagSHOPTYPE::PACKAGE));
}

void ZiVuriLobbyMenu::OnClick_TopMenu_Shop(int shopType) {
    if (LobbyGates::Passes(LobbyGates::SHOPS))
        NetworkManager::Open_ShopList(static_cast<_tagSHOPTYPE>(shopType));
}

void ZiVuriLobbyMenu::OnClick_RealTimeArenaShop() {
    // Over the two costume screens the tap does nothing.
    if (SSSceneManager::IsSceneActive("ZiVuriScreen_CostumeShop") ||
        SSSceneManager::IsSceneActive("ZiVuriPopup_HeroCostume"))
        return;
    SSSceneManager::PopUp("ZiVuriPopup_RealTimeArena_Shop");
}

void ZiVuriLobbyMenu::OnButton_Inventory() {
    constexpr int FIRST_TAB = 1;
    // The inventory has no gate of its own and opens together with the mail.
    if (LobbyGates::Passes(LobbyGates::MAIL)) SSSceneManager::PopUp("ZiVuriPopup_Inventory", FIRST_TAB);
}

void ZiVuriLobbyMenu::OnButton_Mail() {
    if (LobbyGates::Passes(LobbyGates::MAIL)) NetworkManager::SendMailList(0);
}

void ZiVuriLobbyMenu::OnButton_Chat() {
    SSSceneManager::CheckPopUp("ZiVuriPopup_Chatting");
}

void ZiVuriLobbyMenu::OnButton_Home() {
    // Goes home only if the tap is not too soon after another, the shops are open and no change of
    // scene is under way.
    if (TooSoon() || !LobbyGates::Passes(LobbyGates::SHOPS) || SSSceneManager::IsWaitSceneCoroutine()) return;
    SSSceneManager::Screen("ZiVuriScreen02");
}

void ZiVuriLobbyMenu::OnButton_Navi() {
    if (!LobbyGates::Passes(LobbyGates::MENU_STAGE) || SSSceneManager::IsWaitSceneCoroutine()) return;
    // Whether the player may leave is asked last, once the gate is passed and no scene is
    // changing.
    if (Doors::MayLeave(Leaving::CLOSED)) SSSceneManager::PopUp("ZiVuriPopup_NaviMenu");
}

void ZiVuriLobbyMenu::OnButtonUserInfo() {
    // The player's own details come through the request for other users, with the player's own
    // number.
    NetworkManager::SendPacket_OtherUserDetailInfo(UserData::sCharacterData->CSN, "");
}

void ZiVuriLobbyMenu::OnClick_infoButton() {
    SSSceneManager::PopUp("ZiVuriPopup_Desc", List{GetMsg(m_infoTitleKey), GetMsg(m_infoDescKey)});
}
