#pragma once
#include <string>

/// Where the application is in its life.
namespace UtilFunction {

/// True once it has begun to quit: nothing is created any more then.
bool isShuttingDown();
void SetShuttingDown(bool isShuttingDown);

/// Guards against double taps: when the back key, or a button that leads to another screen, was last pressed,
/// on the `LogTime` clock. Whoever handles such a press ignores it when it comes too soon after this time,
/// and sets it.
float& m_KeyEscapeTime();
void RestartKeyEscape();  // sets it to now

/// The scene that was opened or came back last, for error reports.
std::string& DebugOpenSceneName();

}  // namespace UtilFunction
