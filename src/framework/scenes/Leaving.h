#pragma once
#include <string>

#include "framework/scenes/NoParamCallback.h"

/// What becomes of a scene when the player goes on: another screen is laid over it, or it closes.
enum class Leaving { COVERED, CLOSED };

/// What a scene has against it. Without a text, nothing: `return {};`
struct Objection {
    std::string text;         // the player is told why he must stay
    bool isQuestion = false;  // or he is asked, and a yes lets him go
};

/// A scene in which something goes on derives from this, too, and says what leaving means.
/// docs/leaving-a-screen.md tells more.
class Leavable {
public:
    /// Every door asks this before it closes the scene or lays another screen over it.
    virtual Objection OnLeave(Leaving /*how*/) { return {}; }
    /// It has closed, by whatever way, once for each time that it was opened; one that is only covered does
    /// not hear it. Ends what went on in it, and forgets modes that a kept scene would open with again. The
    /// next screen may be up already.
    virtual void OnClosed() {}

protected:
    ~Leavable() = default;
};

/// The scene manager asks by itself where it opens a screen, and in `Close` and `BackToScreenTop`: then it
/// does nothing when a scene objects.
namespace Doors {

/// For buttons that do something else first, such as a request or closing popups: whether all popups may
/// close and the screens be left in that way. When the player is asked, a yes calls `goOn`; without it no
/// question is asked, only refusals count.
bool MayLeave(Leaving how, const NoParamCallback& goOn = {});
bool MayClose(const std::string& sceneName, const NoParamCallback& goOn);  // that scene alone
/// Nobody is asked: for what the server or the game has decided already.
void LeaveAnyway(const NoParamCallback& leave);

}  // namespace Doors
