#pragma once
#include <string_view>

/// A tuning value, cut to a whole number; 0 when there is none. Main thread only: workers get copies.
int Tuning(std::string_view sKey);
