#pragma once

/// Where the application is in its life.
namespace UtilFunction {

/// True once it has begun to quit: nothing is created any more then.
bool isShuttingDown();
void SetShuttingDown(bool isShuttingDown);

}  // namespace UtilFunction
