#pragma once
#include "menus/shared/Replies.h"

/// The top bar can lay a shop over most screens. That ends their routines and keeps replies from them, which
/// is right for what only draws. What leads the player on must come to its end all the same: a countdown, a
/// lock that opens again, a server that says what is next. For a routine there is `StartLasting`.

/// The operations that the owner has given `OnReply` for these are called also for replies that came while
/// another screen covered it: once that is gone, in their order.
void KeepWhileCovered(Component& owner, const Replies::Ids& ids);
