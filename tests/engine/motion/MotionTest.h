#pragma once
#include "engine/objects/ComponentClass.h"
#include "engine/objects/SceneText.h"
#include "engine/objects/Scenes.h"
#include "tests/engine/objects/ObjectsTest.h"

/// Writes down which operations clips called, as "name" or "name:argument".
class CallRecorder : public Component {
public:
    std::vector<std::string> calls;
    std::function<void()> onBlow;

    void event_startattack() {
        calls.push_back("blow");
        if (onBlow) onBlow();
    }
    void event_Sound(const std::string& name) { calls.push_back("sound:" + name); }
    void event_shake(int grade) { calls.push_back("shake:" + std::to_string(grade)); }
    void OnState(const std::string& state) { calls.push_back("state:" + state); }
};

/// Scene files, clips and controllers out of the test's own texts.
class MotionTest : public ObjectsTest {
protected:
    MotionTest() {
        Clock::UseTestClock(0);
        TakeScenesFrom(files);
    }
    void Frames(int count, float seconds = 0.1f) {
        while (count-- > 0) {
            Clock::Advance(static_cast<double>(seconds));
            Frame::Run();
        }
    }
    /// Loads a scene of that text and answers its first child.
    Ref<Object> Load(const std::string& text) {
        files["scenes/MotionStage"] = "<scene>" + text + "</scene>";
        SceneTexts::Forget();
        Ref<Object> root = Scenes::Load("MotionStage");
        Frame::Run();  // counts nothing for its motions
        return root ? root->Child(0) : nullptr;
    }

    std::map<std::string, std::string> files;
};
