/*
 * Prints each message on its own line, as `puts` adds the newline.
 */
#include "net/plexo/DefaultLogger.h"

#include <cstdio>

void Plexo::DefaultLogger::Log(const std::string& msg) {
    std::puts(msg.c_str());
}
