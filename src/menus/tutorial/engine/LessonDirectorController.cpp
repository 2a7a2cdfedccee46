/*
 * Lets a scene start a tutorial when it comes up and passes button presses on to the engine,
 * keeping no progress of its own.
 */
#include "engine/objects/ComponentClass.h"
#include "menus/tutorial/engine/LessonDirector.h"

using namespace Quillmark::LessonDirector;

/// Lets a scene file start a tutorial, and bind its buttons to the engine.
class LessonDirectorController : public Component {
public:
    void OnStart() override {
        // Only this start may resume at a saved frame; one from a button begins at the first.
        if (StartOnPlay) tutorial::Start(BeginningTutorialId, resumeTutorial);
    }

protected:
    void StartTutorial(int id) { tutorial::Start(id, false); }
    void StopTutorial() { tutorial::Stop(false); }
    // Looks at the engine's state, so it also stops a tutorial that something else has started,
    // whatever `id` is.
    void ToggleTutorial(int id) { tutorial::Now().isPlaying ? StopTutorial() : StartTutorial(id); }
    void NextFrame() { frame::Next(); }
    void PreviousFrame() { frame::Prev(); }
    void GotoFrame(int id) { frame::Goto(id); }

    bool StartOnPlay = false, resumeTutorial = false;
    int BeginningTutorialId = 0;
};

COMPONENT(LessonDirectorController, Component)
FIELDS(StartOnPlay, resumeTutorial, BeginningTutorialId)
HANDLERS(StartTutorial, StopTutorial, ToggleTutorial, NextFrame, PreviousFrame, GotoFrame);
