#pragma once
#include <string_view>

#include "engine/sound/Sound.h"

/// What the player turns up and down. ALL counts for the three others, too.
enum class SoundGroup { MUSIC, EFFECT, VOICE, ALL };

/// Plays sounds by name. Without a sound device everything goes on in silence, and ends when it would have.
namespace Sounds {

/// Opens the sound device. False, with one line in the log, when there is none. One that goes away later is
/// opened again as soon as it is back.
bool OpenDevice();
void CloseDevice();

/// Makes the sounds of a bundle known. Where two bundles have the same name, the one added last counts. Upper
/// and lower case are the same.
void Add(const Ptr<Bundle>& bundle);
void Remove(const Ptr<Bundle>& bundle);
bool Has(std::string_view name);

struct How {
    float volume = 1;
    float delay = 0;   // seconds until it begins
    float from = 0;    // seconds that are skipped at its start
    float fadeIn = 0;  // seconds
    bool loop = false;
    Ref<Object> at;  // where it comes from; a looping one ends with this object. Empty: from the listener
};
/// Empty when nobody has this name; the log says so once.
Ptr<Sound> Play(std::string_view name, const How& how = {});
/// Stops all of this name; false when none was playing.
bool Stop(std::string_view name, float fadeOut = 0);
void StopAll(float fadeOut = 0);  // the music, too
void StopAllButMusic();

// From 0 to 1; 1 at first. A muted group keeps its volume.
float Volume(SoundGroup group);
void SetVolume(SoundGroup group, float volume);
bool IsMuted(SoundGroup group);
void SetMuted(SoundGroup group, bool muted);

}  // namespace Sounds
