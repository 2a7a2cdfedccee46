#pragma once
#include "framework/scenes/Leaving.h"

/// What the scene manager asks before each of its operations. The scenes that would close or be covered are
/// asked from the top down, and the first that objects is heard. After a yes to its question comes `goOn`.
namespace SceneDoors {

bool LetsOpen(const std::string& screen, const NoParamCallback& goOn);  // in place of the current stack
bool LetsAdd(const std::string& screen, const NoParamCallback& goOn);
bool LetsGoBackTo(const std::string& screen, const NoParamCallback& goOn);

}  // namespace SceneDoors
