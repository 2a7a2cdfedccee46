/*
 * Turns taps on the home screen's buttons into new screens, popups or requests to the server.
 * Where a place opens with progress, its handler asks a gate first and ends there when the gate is
 * shut; the message to the player is the gate's work. What the next screen should show is chosen
 * before that screen opens.
 */
#include "menus/lobby/HomeButtons.h"

#include "data/RowOf.h"
#include "engine/objects/ComponentClass.h"
#include "framework/AudioController.h"
#include "framework/overlays/UIWaiter.h"
#include "framework/scenes/SSController.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/lobby/LobbyGates.h"
#include "menus/lobby/Ways.h"
#include "net/pvp/LiveArenaScenes.h"
#include "net/pvp/NetworkPVPManager.h"
#include "net/requests/account/DailyData.h"
#include "net/requests/account/Mail.h"
#include "net/requests/event/Shortcuts.h"
#include "net/requests/guild/MyGuildRequests.h"
#include "net/requests/quest/RequestMissions.h"
#include "state/Defaults.h"
#include "state/account/ScreenChoices.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "util/stage/StageQueries.h"

COMPONENT(HomeButtons, Component)
FIELDS(m_HeroButton)
HANDLERS(OnButton_Setting, OnButton_Mail, OnButton_Quest, OnButton_Hero, OnButton_HeroRune,
         OnClick_Lobby_Hall, OnButton_Inven, OnButton_Friend, OnButton_Dunggeon, OnButton_Gacha,
         OnButton_Shop, OnButton_CostumeShop, OnButton_SilverStore, OnButton_CrystalStore, OnButton_Request,
         OnButton_Production, OnButton_TarrowPass, OnButton_Event, OnButton_EventGrowUp, OnButton_RealTimePVP,
         OnButton_GuildRaid, OnClick_Lobby_Guild);

void HomeButtons::OnButton_Dunggeon() {
    AudioController::PlayEffect("CLICK_dungeon");
    SSSceneManager::AddScreen("ZiVuriScreen_Area", List{true});
}

void HomeButtons::OnButton_Setting() {
    SSSceneManager::AddScreen("ZiVuriScreen_Option");
}

// Heroes and what they carry

void HomeButtons::OnButton_Hero() {
    // The name serves twice, to open the popup and to address its shield in the callback, so the
    // two uses must agree. The colour has no alpha: the home screen is not darkened behind the
    // menu.
    constexpr char MENU[] = "ZiVuriPopup_HeroExpansionMenu";
    SSSceneManager::PopUp(MENU, m_HeroButton,
                          [=](SSController&) { SSSceneManager::ShieldColor(MENU, {0, 0, 0, 0}); });
}

void HomeButtons::OnClick_Lobby_Hall() {
    SSSceneManager::AddScreen("ZiVuriScreen_HeroList");
}

void HomeButtons::OnButton_HeroRune() {
    if (!LobbyGates::Passes(LobbyGates::RUNES)) return;
    SSSceneManager::PopUp("ZiVuriPopup_HeroRune", Ways::HeroForRunes());
}

void HomeButtons::OnButton_Inven() {
    SSSceneManager::AddScreen("ZiVuriScreen_InvenList");
}

void HomeButtons::OnButton_Production() {
    // The gate comes before the sound, so a refused tap gives the toast and not the sound of
    // production.
    if (!LobbyGates::PassesNamingStage(_tagDEFAULT::OPEN_PRODUCTION)) return;
    AudioController::PlayEffect("RUNE_product_ui_main");
    SSSceneManager::AddScreen("ZiVuriScreen_Production");
}

// Summons and shops

void HomeButtons::OnButton_Gacha() {
    if (!UtilFunction::CheckGame_OpenGacha(true)) return;
    // The choice has to be made before the screen is added, so that it stands when the screen
    // comes up.
    Ways::ChooseSummon(0);
    SSSceneManager::AddScreen("ZiVuriScreen_Gacha");
}

void HomeButtons::OnButton_Shop() {
    if (LobbyGates::Passes(LobbyGates::SHOPS)) NetworkManager::Open_ShopList(_tagSHOPTYPE::SHOP);
}

void HomeButtons::OnButton_CostumeShop() {
    SSSceneManager::AddScreen("ZiVuriScreen_CostumeShop");
}

void HomeButtons::OnButton_SilverStore() {
    if (LobbyGates::Passes(_tagDEFAULT::OPEN_SILVER_STORE)) SSSceneManager::PopUp("ZiVuriPopup_SilverStore");
}

void HomeButtons::OnButton_CrystalStore() {
    SSSceneManager::PopUp("ZiVuriPopup_CrystalStore");
}

// Quests and events

void HomeButtons::OnButton_Quest() {
    Ways::ChooseQuestTab();
    SSSceneManager::PopUp("ZiVuriScreen_Quest");
}

void HomeButtons::OnButton_Request() {
    if (!LobbyGates::PassesNamingStage(_tagDEFAULT::OPEN_QUEST_REQUEST_MISSION_MODE)) return;
    // The popup opens here only when the call returns false; after true the handler ends without
    // one.
    if (!NetworkManager::SendPacket_CheckRequestAutoResetMissionRefresh())
        SSSceneManager::PopUp("ZiVuriPopup_Request");
}

void HomeButtons::OnButton_TarrowPass() {
    if (LobbyGates::Passes(LobbyGates::FIRST_STAGE)) SSSceneManager::PopUp("ZiVuriPopup_TarrowPass");
}

void HomeButtons::OnButton_Event() {
    // When the daily data is due for renewal, the tap sends the request in place of opening the
    // popup.
    if (NetworkManager::CheckDailyDataUpdate())
        NetworkManager::SendPacket_DailyDataUpdate();
    else
        SSSceneManager::PopUp("ZiVuriPopup_Event");
}

void HomeButtons::OnButton_EventGrowUp() {
    constexpr int EVENT_GROWUP = 89;
    // This is the popup of OnButton_Event; the tab is stored first so that it opens on this event.
    ScreenChoices::m_SelectEventTabMenu = EVENT_GROWUP;
    SSSceneManager::PopUp("ZiVuriPopup_Event");
}

// Other players

void HomeButtons::OnButton_Mail() {
    NetworkManager::SendMailList(0);
}

void HomeButtons::OnButton_Friend() {
    SSSceneManager::AddScreen("ZiVuriScreen_Friend");
}

void HomeButtons::OnButton_RealTimePVP() {
    Ref<NetworkPVPManager> arena = NetworkPVPManager::GetInstance();
    // The gate is asked before the manager is checked, so a player who lacks the stage is told so
    // in either case. A missing manager ends the tap silently.
    if (!LobbyGates::PassesNamingStage(LobbyGates::LIVE_ARENA_STAGE) || !arena) return;
    UIWaiter::ShowWaiter(true, LiveArena::LOBBY, "", false);
    arena->SetCurState(_tagRealTimeStateType::None);
    // The login goes out last, after the old state is reset and the manager is tied to this
    // screen. The component has to sit below an SSController, because the result is dereferenced
    // at once.
    arena->StayFor(*GetObject().FindAbove<SSController>());
    arena->SendPacket_PostPVPLogin();
}

void HomeButtons::OnButton_GuildRaid() {
    // A shut guild gate is told to the player, while an event that does not run ends the tap
    // without a word.
    if (LobbyGates::Passes(LobbyGates::GUILD) &&
        UserData::lGMEventDatas->GetData(_tagGMEVENT_TYPE::EVENTPAGE_GUILD_RAID))
        NetworkManager::SendPacket_MyGuildInfo(true);
}

void HomeButtons::OnClick_Lobby_Guild() {
    if (LobbyGates::Passes(LobbyGates::GUILD)) Ways::ToGuild();
}
