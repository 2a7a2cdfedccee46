#pragma once
#include <string>

/// Opens the window and plays until somebody closes it, on the server that "HOST" or "HOST:PORT" names. What
/// it returns is the program's own result.
int Play(const std::string& server);

/// Where this player's settings and pictures from the web lie between runs.
std::string DataFolder();
