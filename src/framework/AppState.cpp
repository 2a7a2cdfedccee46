/*
 * Keeps a few values that outlast single screens in one `s_app`; two are handed out by reference,
 * so callers read and write the shared state directly.
 */
#include "framework/AppState.h"

#include "engine/base/Static.h"
#include "framework/Logging.h"

namespace {
struct State {
    bool isShuttingDown = false;
    float keyEscapeTime = 0;
    std::string openSceneName;
};
Static<State> s_app;
}  // namespace

bool UtilFunction::isShuttingDown() {
    return s_app->isShuttingDown;
}
void UtilFunction::SetShuttingDown(bool isShuttingDown) {
    s_app->isShuttingDown = isShuttingDown;
}
float& UtilFunction::m_KeyEscapeTime() {
    return s_app->keyEscapeTime;
}
// Writes through the returned reference, on the same clock that the guards compare with.
void UtilFunction::RestartKeyEscape() {
    m_KeyEscapeTime() = LogTime();
}
std::string& UtilFunction::DebugOpenSceneName() {
    return s_app->openSceneName;
}
