#pragma once

/// Tests run hundreds of frames while a busy kernel may still hold what was sent over loopback. This returns
/// once all of that has arrived: a byte that is sent behind it has.
void SettleLoopback();
