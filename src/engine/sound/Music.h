#pragma once
#include <string_view>

#include "engine/sound/Sound.h"

/// Music in the background: one piece on each channel. Most of the client needs only channel 0. Fades are in
/// seconds.
namespace Music {

/// Fades from what the channel plays into this piece, which is repeated; when it is that very piece, also
/// under another name, it goes on. Empty when nobody has this name; the channel then keeps what it plays.
Ptr<Sound> Play(std::string_view name, float fade = 1, int channel = 0);
/// The same without a repetition; silence follows.
Ptr<Sound> PlayOnce(std::string_view name, float fade = 1, int channel = 0);
/// The piece before the present one; empty when there was none.
Ptr<Sound> PlayPrevious(float fade = 1, int channel = 0);

void Pause(float fadeOut = 0, int channel = 0);
void Resume(float fadeIn = 0, int channel = 0);
void Stop(float fadeOut = 0, int channel = 0);

/// What the channel plays, also while it is paused; empty when it is silent.
Ptr<Sound> Current(int channel = 0);

}  // namespace Music
