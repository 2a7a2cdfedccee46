#pragma once
#include <functional>

/// Called when something has ended. Make a stored one with `Safe(…)`.
using NoParamCallback = std::function<void()>;
