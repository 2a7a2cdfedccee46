#pragma once
#include <string>

/// Where the application is in its life.
namespace UtilFunction {

/// True once it has begun to quit: nothing is created any more then.
bool isShuttingDown();
void SetShuttingDown(bool isShuttingDown);

/// When the back key or a guarded button last did something, on the `LogTime` clock. Who handles one sets it,
/// and ignores what comes too soon after it.
float& m_KeyEscapeTime();

/// The scene that was opened or came back last, for error reports.
std::string& DebugOpenSceneName();

}  // namespace UtilFunction
