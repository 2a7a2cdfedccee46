/*
 * Leads from the home screen to a battle and through it by taps. The methods wait for scenes,
 * input locks and replies before they go on, since a tap that comes too early is lost. OpenStartOf
 * goes straight to the start popup of a stage, and GoOnUntil answers whatever comes up until its
 * condition holds.
 */
#include "tests/menus/adventure/AdventureTest.h"

#include "data/ResManagerMessage.h"
#include "engine/base/Clock.h"
#include "engine/objects/Frame.h"
#include "engine/screen/Label.h"
#include "state/account/SessionChoices.h"
#include "state/stage/PreLocalStatus.h"

void AdventureTest::TapWhenReady(std::string_view path) {
    Until([&] { return IsShown(path) && !SSSceneManager::CheckSceneWaitKey(); });
    Seconds(0.6f);
    AwaitReply();
    Tap(path);
}

void AdventureTest::OpenWorldMap() {
    TapWhenReady("AdventureButton");
    Until([&] { return IsShown("Button_Panel"); });
    Seconds(0.5f);
}

void AdventureTest::OpenStartOf(int stage, int run) {
    SSSceneManager::CloseAllPopUp();
    SSSceneManager::CheckSceneClose(START);
    Seconds(1);
    // The popup is opened without arguments, so the choice has to stand here before AddScreen.
    PreLocalStatus::g_SelectStageInfo->nStageIndex = stage;
    PreLocalStatus::g_SelectStageInfo->nRID = run;
    SSSceneManager::AddScreen(START);
    Seconds(1);
    AwaitReply();
    Seconds(0.5f);
}

bool AdventureTest::IsTold(int message) {
    if (!IsOpen("OpTypedPopup")) return false;
    std::string text = ResManagerMessage::GetMsg(message);
    // Only the text before the first placeholder is compared, as the rest is filled in when it is
    // shown: of "Needs {0} more", "Needs " remains. Without a placeholder the whole text counts.
    text = text.substr(0, text.find('{'));
    return std::ranges::any_of(Find("OpTypedPopup")->FindAllIn<Label>(Object::ACTIVE),
                               [&](auto& label) { return label->GetText().starts_with(text); });
}

void AdventureTest::GoOnUntil(const std::function<bool()>& isSo) {
    UserData::m_bSaveIngameAuto = true;
    std::string topBefore;
    // The condition is tested before each frame, so nothing is tapped once it holds. The limit is
    // 900 seconds of the game's clock, which each round moves on by 0.1 on top of the frame.
    for (double end = Clock::RealTime() + 900, nextTap = 0; !isSo(); Frame::Run()) {
        // A failed assertion leaves only this method; a caller that must stop has to ask
        // HasFailure.
        ASSERT_LT(Clock::RealTime(), end) << "It hangs on " << SSSceneManager::GetTopSceneName();
        Clock::Advance(0.1);
        if (Clock::RealTime() < nextTap || SSSceneManager::CheckSceneWaitKey()) continue;
        // From here on, each look costs two seconds, whether it ends in a tap or not.
        nextTap = Clock::RealTime() + 2;
        // Nothing is tapped under the lock, nor while the medal of a new level is shown without
        // its touch area.
        if (IsShown("Message/Lock") || (IsShown("LevelUp/Medal") && !IsShown("LvUpTourch"))) continue;
        std::string top = SSSceneManager::GetTopSceneName();
        // A scene is tapped only if it was on top at the look before as well.
        if (std::exchange(topBefore, top) != top) continue;  // it may still be fading in
        // The first button that is shown wins, so the order matters: a question gets its yes
        // before anything is closed.
        for (std::string button :
             {"YesButton", "CloseButton", "GetButton", "LvUpTourch", "Touch", "BattleStartButton"})
            if (IsShown(top + "/" + button)) {
                Tap(top + "/" + button);
                break;
            }
    }
}
