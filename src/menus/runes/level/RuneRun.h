#pragma once
#include "engine/objects/Component.h"

class Button;
struct RuneData;

/// What the tries on runes have in common, one or many in a row: no screen is left while they are shown, each
/// waits for its reply, and the player may stop them. It stands on the object whose routine makes them.
///
///     co_await m_Run->Begin();
///     co_await m_Run->Request(send);   // ends when the screen passes the reply on to `Answer`
///     m_Run->End();
class RuneRun : public Component {
public:
    Routine Begin();  // after what others are showing
    Routine Request(std::function<void()> send);
    void Answer(int result) { m_result = result; }
    int Result() const { return m_result; }
    void Hold();  // again: the scene manager forgets it after ten seconds
    void End();

    bool IsRunning() const { return m_isRunning; }
    bool isRepeatStop() const { return m_isStopped; }

    /// Tells the chat of the first of these runes that has that level, and how many others have.
    static void Boast(const std::vector<Ptr<RuneData>>& runes, int level);

    void OnDisable() override { End(); }

protected:
    void OnButton_Stop() { SetStopped(true); }

    Ref<Button> uiRepeatStopBtn;

private:
    static constexpr int WAITING = -9;

    void SetStopped(bool isStopped);
    void Release();

    int m_result = WAITING;
    bool m_isRunning = false, m_isStopped = false;
};
