#include "framework/AppState.h"

#include "engine/base/Static.h"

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
std::string& UtilFunction::DebugOpenSceneName() {
    return s_app->openSceneName;
}
