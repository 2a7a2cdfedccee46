#pragma once

/// Whether this tap follows the last guarded one, the back key or the opening of a scene too closely. Every
/// tap starts the time anew: `if (TooSoon()) return;`
bool TooSoon(float seconds = 0.5f);
