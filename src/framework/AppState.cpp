#include "framework/AppState.h"

#include "engine/base/Static.h"

namespace {
struct State {
    bool isShuttingDown = false;
};
Static<State> s_app;
}  // namespace

bool UtilFunction::isShuttingDown() {
    return s_app->isShuttingDown;
}
void UtilFunction::SetShuttingDown(bool isShuttingDown) {
    s_app->isShuttingDown = isShuttingDown;
}
