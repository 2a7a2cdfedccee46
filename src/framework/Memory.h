#pragma once
#include <cstdint>
#include <string>

/// How much memory the client takes, and giving some back.
namespace UtilFunction {

/// "1,000 Byte", "1.500 KB"; with `isCeiling`, for players, "2 KB".
std::string GetMemorySize(int64_t longValue, bool isCeiling);
int64_t UsedMemory();  // bytes

/// Lets go of the pictures that nothing shows. For the moments between two large scenes.
void ClearMemory();

}  // namespace UtilFunction
