#pragma once
#include "engine/objects/Value.h"

/// The popups for a login that cannot go on. The client ends when one of them closes.
namespace LoginFailures {

/// By the result of a reply, and what came with it.
void Show(int nErrorCode, const List& details);
void CallNotify_Kickout();
void showExitPopup();  // there is no network

}  // namespace LoginFailures
