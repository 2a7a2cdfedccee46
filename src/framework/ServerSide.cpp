/*
 * Raises the logic_error for Forbid(), naming what was touched.
 */
#include "framework/ServerSide.h"

#include <stdexcept>
#include <string>

void ServerSide::Throw(const char* what) {
    throw std::logic_error(std::string("a stand-in server touches the client's ") + what);
}
