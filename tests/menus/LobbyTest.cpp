/*
 * Brings a test from the login to a quiet home screen, and breaks the connection at a chosen
 * moment. GoHome logs in, loads the menu, opens the home screen and clears away the popups that
 * follow. HearGreetings and CutDuring then work on the running game.
 */
#include "tests/menus/LobbyTest.h"

#include "framework/scenes/Leaving.h"
#include "framework/scenes/SSController.h"
#include "state/guild/GuildPVPGuildData.h"
#include "state/guild/GuildStore.h"
#include "state/stage/PreLocalStatus.h"

void LobbyTest::GoHome(std::string_view sample, const OnAccount& prepare) {
    constexpr char HOME[] = "ZiVuriScreen02";
    constexpr int MOST_POPUPS = 20;
    LogIn(sample, prepare);
    // Nor is the player told of the war that is under way.
    PreLocalStatus::g_SelectStageInfo->nLastGuildPVPMatchStartPopupKey =
        UserData::sMyGuildPVPGuildData->nGuildWarKey;
    StartLiveClients();
    SSSceneManager::LoadMenu("ZiVuriLobbyMenu");
    Until([] { return static_cast<bool>(SSSceneManager::GetMenu()); });
    // The menu takes some frames to load, and only then is there anyone to send this to.
    SSSceneManager::GetMenu()->Send("StartMenu");
    Doors::LeaveAnyway([&] { SSSceneManager::Screen(HOME); });
    Until([&] {
        // The controller is asked for only once the scene is active, and the scene counts as ready
        // only when its animation is over.
        return SSSceneManager::IsSceneActive(HOME) && SSSceneManager::GetController(HOME)->IsAnimEnded;
    });
    AwaitReply();
    // The limit keeps a popup that returns again and again from holding the test up for good.
    for (int i = 0; i < MOST_POPUPS && SSSceneManager::GetPopUpCount() > 0; ++i) {  // each may bring the next
        SSSceneManager::CloseAllPopUp();
        Seconds(1);
    }
}

void LobbyTest::HearGreetings(const std::string& scene) {
    constexpr int MOST_GREETINGS = 20;
    // The greetings need a moment to appear. Without this wait the loop would find the scene still
    // on top and end at once.
    Until([&] { return SSSceneManager::GetTopSceneName() != scene; });
    for (int i = 0; i < MOST_GREETINGS && SSSceneManager::GetTopSceneName() != scene; ++i) {
        Seconds(2);
        Back();
        Seconds(1);
    }
}

void LobbyTest::CutDuring(const std::function<void()>& move, bool isAnswered) {
    // Held towards the client, the server has done its work and only the answer is lost; held
    // towards the server, it never hears of the move.
    bool& isHeld = (isAnswered ? line.toClient : line.toServer).isHeld;
    isHeld = true;
    move();
    Seconds(2);
    line.Cut();
    // Let go before the player agrees, or the second attempt would be held as well.
    isHeld = false;
    AwaitScene("OpTypedPopup");
    Seconds(1);
    log.clear();  // the busy indicator has given up before
    Tap("OpTypedPopup/YesButton");
}
