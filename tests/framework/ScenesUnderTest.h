#pragma once
#include <gtest/gtest.h>

#include "framework/scenes/Leaving.h"
#include "framework/scenes/SSController.h"
#include "framework/scenes/SSSceneManager.h"
#include "tests/LogListener.h"

/// A scene manager with scenes that a test writes, whose screens note what they hear.
///
///     Scene("Popup", "<SSuGUIScaleAnimation/>");
///     SSSceneManager::PopUp("Popup");
///     Run(1);
///     EXPECT_EQ(Heard(), "Popup.OnCreate Popup.OnEnable …");
class ScenesUnderTest : public testing::Test {
protected:
    explicit ScenesUnderTest(bool hasTestClock = true);
    ~ScenesUnderTest() override;

    Ref<SSSceneManager> m_manager;

    /// What the file of a scene holds; `attributes` go to its root.
    void Scene(const std::string& name, const std::string& inner = "", const std::string& attributes = "");

    void Run(float seconds);
    void Frames(int count);

    /// What the scenes have heard since the last call, "Scene.Hook Scene.Hook …".
    std::string Heard();
    bool Logged(std::string_view part) const;

    std::vector<std::string> m_log;
    std::function<void(SSController& scene)> m_onSet;  // what a scene does in its OnSet
    std::map<std::string, Objection> m_objections;     // of scenes to being closed, by name
    std::map<std::string, Value> m_given;              // what each was opened with last, by name

private:
    friend class NotingScreen;
    std::map<std::string, std::string> m_files;
    std::string m_heard;
    LogListener m_logListener{m_log};
};
