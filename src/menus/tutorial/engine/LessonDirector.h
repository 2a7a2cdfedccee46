#pragma once
#include "engine/objects/Component.h"

class LessonDirectorScript;

/// Tells of the tutorial that the engine plays.
class LessonDirectorEventsSystem : public Component {
public:
    Event<> checkTutorialStart, checkTutorialEnd;
    /// After the end, when the last frame was passed: the `tutorialIndex`, and whether an error has skipped
    /// it.
    Event<int, bool> checkTutorialSuccess;
};

/// The controls of the tutorial engine. One tutorial plays at a time. Its id is its place in the list of the
/// `LessonDirectorScript`, which shows it.
namespace Quillmark::LessonDirector {

namespace tutorial {
struct State {
    Ref<LessonDirectorScript> ldObject;
    Ref<LessonDirectorEventsSystem> ldEvents;
    bool isPlaying = false;
    int id = 0, frameId = 0;
    float progress = 0;  // share of its frames that has begun
};
State& Now();

void Init();  // looks for the two components in the loaded scenes
void Start(int tutorial_id, bool continueFromLastFrame);
void Stop(bool isSuccess);  // also empties the list
void SkipAppearanceEffects();
}  // namespace tutorial

namespace frame {
void Next();  // after the last one the tutorial ends with success
void Prev();
void Goto(int targetFrameId);  // lifts nothing, and opens no popup
}  // namespace frame

/// Progress in the settings of the device, for tutorials of which no server knows.
namespace data {
struct State {
    bool saveProgress = false, enableLogs = false;
    bool track_TutorialsCompleted = true, track_TutorialsInProgress = true, track_lastFrameId = true;
    int tutorialsCompleted = 0, tutorialsInProgress = 0;
};
State& Now();

void AssignData();         // reads
void UpdatePlayerPrefs();  // writes
void Reset();
}  // namespace data

void LDDebugLog(const std::string& messageText);

}  // namespace Quillmark::LessonDirector
