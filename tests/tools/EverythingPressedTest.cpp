/*
 * Presses random buttons and the back key in many short series, and after each checks that a top
 * scene exists and no longer waits. The series share one running client, so a failure at seed 7
 * may depend on what the six before it left open.
 */
#include "engine/base/Random.h"
#include "engine/screen/controls/Button.h"
#include "engine/screen/input/Input.h"
#include "framework/scenes/SSController.h"
#include "tests/ui/UiTest.h"

namespace {

/// A child with the phone: presses buttons and the back key, whatever still moves or waits.
class EverythingPressed : public UiTest {
protected:
    static void PressSomething() {
        std::vector<Ref<Button>> buttons;
        for (auto& root : Scenes::Roots())
            for (auto& button : root->FindAllIn<Button>(Object::ACTIVE))
                if (MayPress(button->GetObject().Name())) buttons.push_back(button);
        // -1 stands for the back key, which is also the outcome when no button may be pressed. The
        // upper bound has to be exclusive, since the result serves as an index.
        int chosen = Random::Range(-1, static_cast<int>(buttons.size()));
        if (chosen < 0) return Input::Add({.kind = InputEvent::KEY_DOWN, .key = Key::BACK});
        Object& button = buttons[static_cast<size_t>(chosen)]->GetObject();
        glm::vec2 point(button.ToWorld() * glm::vec4(button.LocalRect().Center(), 0, 1));
        for (auto kind : {InputEvent::TOUCH_DOWN, InputEvent::TOUCH_UP})
            Input::Add({.kind = kind, .x = point.x, .y = point.y});
    }

private:
    static bool MayPress(const std::string& name) {
        bool waitsLong = name == "LoadButton" || name == "ResultButton" || name == "WaitButton";
        bool leadsAway = name == "Server" || name == "BeginAnew";  // to what is not there in this test
        return !leadsAway && (!waitsLong || Random::Range(0, 10) == 0);
    }
};

TEST_F(EverythingPressed, ThePlayerCanGoOn) {
    SSSceneManager::Instance()->m_FirstSceneName = "WidgetsPage";
    Seconds(1);
    for (uint32_t seed = 1; seed <= 40; ++seed) {
        Random::Seed(seed);
        for (int i = 0; i < 25; ++i) {
            PressSomething();
            // The upper bound is itself drawn, so short pauses come up more often than long ones.
            Frames(Random::Range(1, Random::Range(2, 40)));
        }
        Seconds(12);  // the longest wait
        Ref<SSController> top = SSSceneManager::GetController(SSSceneManager::GetTopSceneName());
        ASSERT_TRUE(top) << seed;
        EXPECT_FALSE(top->CheckSceneWaitKey()) << seed << " " << top->GetObject().Name();
        // Running into a time limit is expected here, so only those lines leave the log.
        std::erase_if(log, [](auto& line) { return line.find("TimeOver") != line.npos; });
    }
}

}  // namespace
