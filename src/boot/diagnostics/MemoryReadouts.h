#pragma once
#include <string>

#include "engine/objects/Ref.h"
#include "engine/objects/Routine.h"

class Label;

/// Figures for testers.
namespace UtilFunction {

std::string getCurrentMemory();
/// Of the whole machine since it was switched on: processor, free memory, disk. -1: unknown.
std::string getCurrentCount();
/// Logs the largest assets of the open bundles; below 1: a hundred.
void LogSceneMemory(int maxCount);
Routine showTotalMemory(Ref<Label> _memText);  // once a second, without end

}  // namespace UtilFunction
