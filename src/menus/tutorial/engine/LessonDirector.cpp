/*
 * Leads through the frames of one tutorial at a time, and keeps the progress in the device's
 * settings if saving is on. Start enters a frame; Next, Prev and Goto take the current one down,
 * change `frameId`, save, and set up the other; Stop takes the last one down, empties the list and
 * raises the end. The two static states are shared by all these functions, while the
 * `LessonDirectorScript` holds the tutorials and does the showing. It must have been found by Init
 * before anything here reaches for it.
 */
#include "menus/tutorial/engine/LessonDirector.h"

#include "engine/base/Format.h"
#include "engine/base/Settings.h"
#include "engine/base/Static.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Scenes.h"
#include "framework/Logging.h"
#include "framework/scenes/SSController.h"
#include "menus/tutorial/engine/LessonDirectorScript.h"

COMPONENT(LessonDirectorEventsSystem, Component);

namespace Quillmark::LessonDirector {

namespace {

Static<tutorial::State> s_playing;
Static<data::State> s_saving;

// The number in a key is the tutorial's place in the list: the third one uses
// "tutorial_isComplete_2". Another order of the list therefore gives saved progress to other
// tutorials.
constexpr char COMPLETE_KEY[] = "tutorial_isComplete_{0}", IN_PROGRESS_KEY[] = "tutorial_inProgress_{0}",
               LAST_FRAME_KEY[] = "tutorial_lastFrame_{0}", COMPLETED_COUNT_KEY[] = "data_tutorialsCompleted",
               IN_PROGRESS_COUNT_KEY[] = "data_tutorialsInProgress";

LessonDirectorScript& Script() {
    return *s_playing->ldObject;
}

int FrameCount() {
    return static_cast<int>(Script().tutorial_data->myFrames.size());
}

// With saving off, even the flags of the tutorial in memory stay as they are.
void SaveProgress(bool isComplete, int lastFrameId) {
    if (!s_saving->saveProgress) return;
    tutorialClass& played = *Script().tutorial_data;
    played.isComplete = isComplete;
    played.inProgress = !isComplete;
    played.lastFrameId = lastFrameId;
    data::UpdatePlayerPrefs();
}

bool IsPlayingFor(std::string_view purpose) {
    if (s_playing->isPlaying) return true;
    LDDebugLog(Format(
        "Tutorial must be started in order to {0}. Fix by calling 'tutorial.Start(tutorial_id)'", purpose));
    return false;
}

/// A frame with nothing to show is passed at once, after it has begun.
void EnterFrame(bool ordersItems) {
    LessonDirectorScript& script = Script();
    // A skip holds for one frame only. It must be cleared before SetUpFrame starts the new
    // effects, or they would jump to their end.
    script.skipEffects = false;
    script.UpdateData();
    // Needs UpdateData before it, which sets the tutorial whose frames are counted. The first of 4
    // frames gives 0.25, the last gives 1.
    s_playing->progress = static_cast<float>(s_playing->frameId + 1) / static_cast<float>(FrameCount());
    script.SetUpFrame(ordersItems);
    if (script.sceneObject) script.sceneObject->OnTutorialEnter();
    Frame::ForceLayout();
}

void MoveToFrame(int frameId, bool ordersItems) {
    // Comes first, as it works on the script's `frame_data`, which EnterFrame replaces with the
    // new frame.
    Script().TearDownFrame();
    s_playing->frameId = frameId;
    SaveProgress(false, frameId);
    EnterFrame(ordersItems);
    // Comes last: an empty frame leads back here through frame::Next, and a row of empty ones may
    // run on until the tutorial has ended.
    if (ordersItems) Script().PassEmptyFrame();
}

}  // namespace

void LDDebugLog(const std::string& messageText) {
    if (s_saving->enableLogs) UtilFunction::Log("Lesson Director: " + messageText);
}

// Tutorials

tutorial::State& tutorial::Now() {
    return *s_playing;
}

void tutorial::Init() {
    Now().ldObject = Scenes::FindComponent<LessonDirectorScript>();
    Now().ldEvents = Scenes::FindComponent<LessonDirectorEventsSystem>();
}

void tutorial::Start(int tutorial_id, bool continueFromLastFrame) {
    State& now = Now();
    if (!now.ldObject) Init();
    if (!now.ldObject || !Script().isValid)
        return LDDebugLog(
            "UI Canvas is not attached in the 'Lesson Director Script' component. Attach it and try again");
    if (now.isPlaying) return LDDebugLog("Tutorial has already started");
    if (tutorial_id < 0 || tutorial_id >= std::ssize(Script().myTutorials))
        return LDDebugLog(Format("Tutorial of ID {0} does not exist", tutorial_id));
    const tutorialClass& chosen = *Script().myTutorials[tutorial_id];
    // An empty list must be refused here, since the clamp below needs at least one frame for its
    // upper bound.
    if (!chosen.isReady || chosen.myFrames.empty())
        return UtilFunction::LogWarning(Format(
            "Lesson Director: It seems that something is missing for the tutorial of ID {0}", tutorial_id));

    bool resumes = s_saving->saveProgress && continueFromLastFrame;
    now.isPlaying = true;
    now.id = tutorial_id;
    // The list may be shorter than when the progress was saved: a saved frame 7 of a tutorial that
    // now has 5 frames begins at 4.
    now.frameId =
        resumes ? std::clamp(chosen.lastFrameId, 0, static_cast<int>(chosen.myFrames.size()) - 1) : 0;
    EnterFrame(true);
    LDDebugLog(Format("Starting the tutorial of ID {0}", tutorial_id));
    SaveProgress(false, 0);
    // Raised before empty frames are passed, because that may already end the tutorial, and the
    // end must not be told before the start.
    if (now.ldEvents) now.ldEvents->checkTutorialStart.Raise();
    Script().PassEmptyFrame();
}

// `isSuccess` only goes into the trace. The success event is raised by frame::Next, so a Stop from
// elsewhere raises just the end.
void tutorial::Stop(bool isSuccess) {
    State& now = Now();
    // The flag falls before anything is taken down, so a second Stop that comes in meanwhile does
    // nothing.
    if (!std::exchange(now.isPlaying, false))
        return LDDebugLog("Ignoring the command because no tutorial is playing");
    UtilFunction::Trace(
        Format(" ---> DebugLoadTime, name=LessonDirector.tutorial, Stop(), isSuccess={0}", isSuccess));
    // Taking down and saving both need the script's current frame and tutorial, which
    // ClearTutorials sets to null.
    Script().TearDownFrame();
    SaveProgress(true, now.frameId);
    // Ends what the script still has running for the frame, such as its timer and its effects.
    Script().StopAllRoutines();
    Script().ClearTutorials();
    now.id = now.frameId = 0;
    now.progress = 0;
    Frame::ForceLayout();
    LDDebugLog("Tutorial has been stopped");
    // Comes last, so a listener finds the state reset, nothing playing and the list empty.
    if (now.ldEvents) now.ldEvents->checkTutorialEnd.Raise();
}

void tutorial::SkipAppearanceEffects() {
    Script().skipEffects = true;
}

// Frames

void frame::Next() {
    if (!IsPlayingFor("go to the next frame")) return;
    if (s_playing->frameId + 1 < FrameCount()) return MoveToFrame(s_playing->frameId + 1, true);
    // Read before Stop, which lets go of the tutorial's data.
    int tutorialIndex = Script().tutorial_data->tutorialIndex;
    LDDebugLog("Reached the last frame. Stopping tutorial...");
    tutorial::Stop(true);
    if (s_playing->ldEvents) s_playing->ldEvents->checkTutorialSuccess.Raise(tutorialIndex, false);
}

void frame::Prev() {
    if (!IsPlayingFor("go to the previous frame")) return;
    if (s_playing->frameId == 0)
        return LDDebugLog("Ignoring the command to prevent the 'out of range' error...");
    MoveToFrame(s_playing->frameId - 1, true);
}

void frame::Goto(int targetFrameId) {
    // The order of the tests matters: FrameCount needs a current tutorial, and there may be none
    // while nothing is playing. A number out of range is ignored without a word.
    if (!IsPlayingFor("jump to a specific frame") || targetFrameId < 0 || targetFrameId >= FrameCount())
        return;
    // With `false` the frame's items stay where they are, no popup opens, and a frame with nothing
    // to show is not passed.
    MoveToFrame(targetFrameId, false);
    LDDebugLog(Format("Frame of ID {0} is now being played", targetFrameId));
}

// Saved progress

data::State& data::Now() {
    return *s_saving;
}

// Reads only what is tracked; a flag that is not tracked keeps its present value.
void data::AssignData() {
    State& now = Now();
    if (Script().myTutorials.empty()) return;
    for (int id = 0; auto& each : Script().myTutorials) {
        if (now.track_TutorialsCompleted) each->isComplete = Settings::GetInt(Format(COMPLETE_KEY, id)) == 1;
        if (now.track_TutorialsInProgress)
            each->inProgress = Settings::GetInt(Format(IN_PROGRESS_KEY, id)) == 1;
        if (now.track_lastFrameId) each->lastFrameId = Settings::GetInt(Format(LAST_FRAME_KEY, id));
        ++id;
    }
    now.tutorialsCompleted = Settings::GetInt(COMPLETED_COUNT_KEY);
    now.tutorialsInProgress = Settings::GetInt(IN_PROGRESS_COUNT_KEY);
}

void data::UpdatePlayerPrefs() {
    State& now = Now();
    if (!now.saveProgress) return;
    // The totals are counted anew from the flags each time, so writing twice does not count a
    // tutorial twice.
    int completed = 0, inProgress = 0;
    for (int id = 0; auto& each : Script().myTutorials) {
        if (now.track_TutorialsCompleted) Settings::SetInt(Format(COMPLETE_KEY, id), each->isComplete);
        if (now.track_TutorialsInProgress) Settings::SetInt(Format(IN_PROGRESS_KEY, id), each->inProgress);
        if (now.track_lastFrameId) Settings::SetInt(Format(LAST_FRAME_KEY, id), each->lastFrameId);
        completed += each->isComplete;
        inProgress += each->inProgress;
        ++id;
    }
    if (now.track_TutorialsCompleted)
        Settings::SetInt(COMPLETED_COUNT_KEY, now.tutorialsCompleted = completed);
    if (now.track_TutorialsInProgress)
        Settings::SetInt(IN_PROGRESS_COUNT_KEY, now.tutorialsInProgress = inProgress);
}

// The keys are removed even when saving is off, but the write at the end only takes place when it
// is on.
void data::Reset() {
    Now().tutorialsCompleted = Now().tutorialsInProgress = 0;
    for (int id = 0; auto& each : Script().myTutorials) {
        each->isComplete = each->inProgress = false;
        each->lastFrameId = 0;
        for (const char* key : {COMPLETE_KEY, IN_PROGRESS_KEY, LAST_FRAME_KEY})
            Settings::Remove(Format(key, id));
        ++id;
    }
    AssignData();
    UpdatePlayerPrefs();
}

}  // namespace Quillmark::LessonDirector
