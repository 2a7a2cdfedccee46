#pragma once
#include <string>

#include "engine/base/OrderedMap.h"
#include "framework/scenes/SceneCompanion.h"

/// Who is busy: opens and closes mark themselves, and each waits until nobody else does. Beside that, screens
/// say here that they must not be left. All of it ends by itself after a while.
class SceneMarks : public SceneCompanion {
public:
    bool m_IsBusy();
    void AddBusySceneCoroutine(const std::string& name, bool isRepeat = false);
    void RemoveBusySceneCoroutine(const std::string& name);
    bool IsMarkedBusy(const std::string& name) const { return m_busy.Has(name); }
    /// Waits until nobody is busy, or for 6 seconds, and then marks `sceneName`.
    Routine IEWaitForNotBusy(std::string sceneName);
    /// The same before a close, which marks itself when it begins.
    Routine IEWaitToClose(std::string sceneName) { return WaitWhileBusy(std::move(sceneName), true); }
    /// A popup that shall open again waits until it has closed. Meanwhile this is set, and closes wait for
    /// nobody.
    bool m_CanClose = false;

    bool IsWaitSceneCoroutine();
    void AddWaitSceneCoroutine(const std::string& name, bool isRepeat);
    void RemoveWaitSceneCoroutine(const std::string& name, bool isRepeat);
    bool CheckWaitSceneCoroutine(const std::string& name) const { return m_waiting.Has(name); }
    void DisableWaitSceneCoroutine(const std::string& name);  // its screen has gone

    static constexpr float BUSY_SECONDS = 8, WAIT_SECONDS = 10;

private:
    using Marks = OrderedMap<std::string, float>;                        // since when, on the LogTime clock
    static bool DropOld(Marks& marks, float seconds, const char* what);  // true while any is left
    Routine WaitWhileBusy(std::string sceneName, bool isClose);

    Marks m_busy, m_waiting;
};
