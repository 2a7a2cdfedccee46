#pragma once
#include "framework/SSSceneManager.h"
#include "tests/Client.h"

/// Screens and popups as the scene manager opens them.
class UiTest : public Client {
protected:
    UiTest() { Object::Make("ZiVuriManager")->Add<SSSceneManager>(); }

    /// Until its motion has ended and its buttons take touches.
    void PopUp(const std::string& scene, const Value& data) {
        SSSceneManager::PopUp(scene, data);
        Seconds(1);
        EXPECT_TRUE(SSSceneManager::IsSceneActive(scene)) << scene << " has not opened.";
    }
    bool IsOpen(const std::string& scene) {
        Seconds(0.5f);
        return SSSceneManager::IsSceneActive(scene);
    }
};
