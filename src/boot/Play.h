#pragma once
#include <string>

/// Opens the window and plays until somebody closes it, on the servers that the status file under that web
/// address names. With a `page`, that page for developers stands in place of the game. What it returns is the
/// program's own result.
int Play(const std::string& server, const std::string& page = {});

/// Where this player's settings and pictures from the web lie between runs.
std::string DataFolder();
