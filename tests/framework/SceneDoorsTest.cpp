/*
 * Checks that a scene can refuse to be left, and that one which is left for good gets its OnClosed
 * once. A text in m_objections makes a scene refuse, and Heard tells which events reached the
 * scenes. The last tests close or clean up while a screen is still opening, where the stack and
 * the input lock must come out right.
 */
#include "framework/scenes/SceneStore.h"
#include "tests/framework/ScenesUnderTest.h"

namespace {

/// Whoever leaves a scene asks it first, and ends it properly.
class SceneDoors : public ScenesUnderTest {
protected:
    SceneDoors() {
        Scene("Home");
        Scene("Search", "<SSuGUIHorizontalSlideAnimation/>");
        Scene("Shop");
        Scene("Popup");
        m_manager->m_FirstSceneName = m_manager->m_HomeSceneName = "Home";
        Run(2);
    }
    void OpenSearch(bool isCovered) {
        SSSceneManager::Screen("Search");
        Run(1);
        if (isCovered) SSSceneManager::AddScreen("Shop");
        Run(1);
        // Heard empties its record, so the counts that follow hold what the leaving itself caused.
        Heard();
    }
    static int CountIn(const std::string& text, std::string_view part) {
        int count = 0;
        for (size_t at = text.find(part); at != text.npos; at = text.find(part, at + 1)) ++count;
        return count;
    }
};

TEST_F(SceneDoors, NoneIsPassedWhileASceneObjects) {
    // Where Search is covered by Shop, leaving for a base screen would end both, so the objection
    // of the lower scene has to count as well.
    struct {
        const char* told;
        std::function<void()> leave;
        bool isCovered;
    } doors[] = {
        {"another base screen", [] { SSSceneManager::Screen("Home"); }, true},
        {"home", [] { SSSceneManager::GoHome(); }, true},
        {"home at once", [] { SSSceneManager::GoHome(); }, false},
        {"the back key", [] { SSSceneManager::BackScreen(); }, false},
    };
    for (auto& door : doors) {
        OpenSearch(door.isCovered);
        m_objections["Search"] = {"Not now"};
        door.leave();
        Run(1);
        EXPECT_EQ(CountIn(Heard(), "Search.OnClosed"), 0) << door.told;
        EXPECT_EQ(SSSceneManager::GetTopSceneName(), door.isCovered ? "Shop" : "Search") << door.told;

        m_objections.clear();
        // The same way out works once nobody objects, so the refusal has left no lock behind.
        door.leave();
        Run(1);
        EXPECT_EQ(CountIn(Heard(), "Search.OnClosed"), 1) << door.told;
        EXPECT_NE(SSSceneManager::GetTopSceneName(), "Search") << door.told;
    }
}

TEST_F(SceneDoors, ACoveredSceneIsNotClosedAndComesBackAsItWas) {
    OpenSearch(false);
    // The objection is about being closed, and covering Search does not close it.
    m_objections["Search"] = {"Not now"};
    SSSceneManager::AddScreen("Shop");
    Run(1);
    SSSceneManager::Close();
    Run(1);
    EXPECT_EQ(CountIn(Heard(), "Search.OnClosed"), 0);
    EXPECT_EQ(SSSceneManager::GetTopSceneName(), "Search");
}

TEST_F(SceneDoors, WhatIsDecidedAlreadyAsksNobodyAndStillEndsTheScene) {
    OpenSearch(true);
    m_objections["Search"] = {"Not now"};
    EXPECT_FALSE(Doors::MayLeave(Leaving::CLOSED));
    EXPECT_TRUE(Doors::MayLeave(Leaving::COVERED)) << "only the shop is";
    // LeaveAnyway skips the question, yet OnClosed must still reach the covered scene too.
    Doors::LeaveAnyway([] { SSSceneManager::Screen("Home"); });
    Run(1);
    std::string heard = Heard();
    EXPECT_EQ(CountIn(heard, "Search.OnClosed"), 1);
    EXPECT_EQ(CountIn(heard, "Shop.OnClosed"), 1);
}

TEST_F(SceneDoors, AScreenThatClosesAtOnceGivesBackTheOneBelow) {
    SSSceneManager::Screen("Search");
    Run(1);
    SSSceneManager::AddScreen("Shop");  // it has no motion, and the one below has
    // Only six frames pass, so Shop is closed before the change of screens has settled.
    Frames(6);
    SSSceneManager::CheckSceneClose("Shop");
    Run(2);
    EXPECT_TRUE(SSSceneManager::IsSceneActive("Search"));
    EXPECT_FALSE(SSSceneManager::CheckSceneWaitKey());
}

TEST_F(SceneDoors, AScreenThatIsJustOpeningOutlivesTheInactiveOnes) {
    SSSceneManager::AddScreen("Search");
    Frames(4);
    ASSERT_TRUE(SSSceneManager::IsSceneActive("Search"));
    // Search is still opening here and must not be taken for an inactive scene.
    SSSceneManager::DestroyInactiveScenes({});
    Run(1);
    EXPECT_EQ(SSSceneManager::GetTopSceneName(), "Search");
    EXPECT_TRUE(SSSceneManager::IsSceneActive("Search"));
}

}  // namespace
