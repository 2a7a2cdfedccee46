#pragma once
#include "framework/scenes/SSSceneManager.h"
#include "tests/Client.h"

/// Screens and popups as the game opens them: with their data and their motions, and they can open and close
/// others.
///
///     PopUp("ZiVuriPopup_Language", List{Reason::FIRST_START});
///     Tap("OkButton");
///     EXPECT_FALSE(IsOpen("ZiVuriPopup_Language"));
class UiTest : public Client {
protected:
    UiTest() { Object::Make("ZiVuriManager")->Add<SSSceneManager>(); }

    // Both wait until the motion has ended and buttons take touches.
    void Screen(const std::string& scene, const Value& data = {}) {
        SSSceneManager::Screen(scene, data);
        WaitFor(scene);
    }
    void PopUp(const std::string& scene, const Value& data = {}) {
        SSSceneManager::PopUp(scene, data);
        WaitFor(scene);
    }
    void ClosePopups() {
        SSSceneManager::CloseAllPopUp();
        Seconds(1);
    }
    /// After it had time to close.
    bool IsOpen(const std::string& scene) {
        Seconds(0.5f);
        return SSSceneManager::IsSceneActive(scene);
    }

private:
    void WaitFor(const std::string& scene) {
        Seconds(1);
        EXPECT_TRUE(SSSceneManager::IsSceneActive(scene)) << scene << " has not opened.";
    }
};
