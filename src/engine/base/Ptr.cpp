/*
 * Turns the use of an empty holder into a `std::runtime_error`.
 */
#include "engine/base/Ptr.h"

#include <string>

void ThrowEmpty(const char* what) {
    throw std::runtime_error(std::string("used an empty ") + what);
}
