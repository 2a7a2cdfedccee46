#pragma once
#include <string>

/// Plays as the real program does, taps its way to the home screen, prints what that took, and ends.
/// `launched` is when its process was started, on `Spent::clock`.
int PlayUpToHome(const std::string& server, double launched);
