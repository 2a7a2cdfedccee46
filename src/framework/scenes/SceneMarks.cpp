/*
 * Keeps two lists of names with the time at which each was marked: one for opens and closes under
 * way, one for screens that must not be left. Asking whether a list still holds anything also
 * throws out marks that are too old, so a lost removal blocks nobody for long. Waiting routines
 * poll the busy list once a frame.
 */
#include "framework/scenes/SceneMarks.h"

#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "framework/Logging.h"

using namespace UtilFunction;

bool SceneMarks::DropOld(Marks& marks, float seconds, const char* what) {
    for (auto& [name, since] : marks) {
        // A busy mark set at 100 still holds at 108 and goes at the first question after that.
        if (LogTime() <= since + seconds) continue;
        LogWarning(
            Format("*** Warning SSSceneManager::{0}(), scenename={1}, beforeTime={2}", what, name, since));
        marks.Remove(std::string(name));
    }
    return marks.Count() > 0;
}

bool SceneMarks::m_IsBusy() {
    return DropOld(m_busy, BUSY_SECONDS, "CheckBusySceneCoroutine");
}

void SceneMarks::AddBusySceneCoroutine(const std::string& name, bool isRepeat) {
    Trace("AddBusySceneCoroutine() ", name);
    // A repeat keeps quiet about a mark that is already there; either way its time starts anew.
    if (const float* since = isRepeat ? nullptr : m_busy.Find(name))
        LogWarning(Format("*** Error SSSceneManager::AddBusySceneCoroutine(), scenename={0}, beforeTime={1}",
                          name, *since));
    m_busy.Set(name, LogTime());
}

void SceneMarks::RemoveBusySceneCoroutine(const std::string& name) {
    Trace("RemoveBusySceneCoroutine() ", name);
    if (!name.empty() && !m_busy.Remove(name))
        LogWarning("*** Error SSSceneManager::RemoveBusySceneCoroutine(), scenename=" + name);
}

Routine SceneMarks::WaitWhileBusy(std::string sceneName, bool isClose) {
    constexpr double LONGEST = 6;
    double start = Clock::RealTime();
    // A popup that reopens holds a busy mark while it waits for its own close, so that close must
    // get past it.
    while (!(isClose && m_CanClose) && m_IsBusy()) {
        if (Clock::RealTime() > start + LONGEST) {
            // The list is not empty here, as m_IsBusy has just said so, and begin() has an entry
            // to name.
            LogWarning(Format(
                "*** Warning SSSceneManager::IEWaitForNotBusy(), count={0}, sceneName={1}, waitName={2}",
                m_busy.Count(), sceneName, m_busy.begin()->first));
            break;
        }
        co_await EndOfFrame();
    }
}

Routine SceneMarks::IEWaitForNotBusy(std::string sceneName) {
    co_await WaitWhileBusy(sceneName, false);
    // Marks even when the wait gave up, so whoever waits here has to remove the mark when done.
    AddBusySceneCoroutine(sceneName);
}

bool SceneMarks::IsWaitSceneCoroutine() {
    return DropOld(m_waiting, WAIT_SECONDS, "CheckWaitSceneCoroutine");
}

void SceneMarks::AddWaitSceneCoroutine(const std::string& name, bool isRepeat) {
    if (const float* since = isRepeat ? nullptr : m_waiting.Find(name))
        LogError(Format("*** SSSceneManager::AddWaitSceneCoroutine(), scenename={0}, beforeTime={1}", name,
                        *since));
    m_waiting.Set(name, LogTime());
}

void SceneMarks::RemoveWaitSceneCoroutine(const std::string& name, bool isRepeat) {
    if (!m_waiting.Remove(name) && !isRepeat)
        LogError("*** SSSceneManager::RemoveWaitSceneCoroutine(), scenename=" + name);
}

void SceneMarks::DisableWaitSceneCoroutine(const std::string& name) {
    const float* since = m_waiting.Find(name);
    if (!since) return;
    LogWarning(Format("*** Error SSSceneManager::DisableWaitSceneCoroutine(), scenename={0}, beforeTime={1}",
                      name, *since));
    m_waiting.Remove(name);
}
