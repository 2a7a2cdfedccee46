/*
 * Passes the calls by name on to the one SoundPlayer and to Voice, which hold all the state.
 * Stopping only changes the sounds; SoundPlayer::Update takes them out of the list later, so the
 * loops here can go over Playing while they stop them.
 */
#include "engine/sound/Sounds.h"

#include "engine/base/Utf.h"
#include "engine/sound/SoundPlayer.h"
#include "engine/sound/Voice.h"

namespace Sounds {

bool OpenDevice() {
    return Voice::OpenDevice();
}
void CloseDevice() {
    // The order matters: stopping moves the voices into the player's fading ones, DropVoices then
    // destroys these, and only without voices may the device close.
    StopAll();
    SoundPlayer::Get().DropVoices();
    Voice::CloseDevice();
}

void Add(const Ptr<Bundle>& bundle) {
    SoundPlayer::Get().Add(bundle);
}
void Remove(const Ptr<Bundle>& bundle) {
    SoundPlayer::Get().Remove(bundle);
}
bool Has(std::string_view name) {
    return static_cast<bool>(SoundPlayer::Get().Find(name));
}

Ptr<Sound> Play(std::string_view name, const How& how) {
    return SoundPlayer::Get().Play(name, how);
}

bool Stop(std::string_view name, float fadeOut) {
    bool isFound = false;
    for (auto& sound : SoundPlayer::Get().Playing()) {
        // A sound that is over may still be in the list while its voice runs out; it does not
        // count as found. One that is paused or fading out does.
        if (!sound->IsPlaying() || Lower(sound->Name()) != Lower(name)) continue;
        sound->Stop(fadeOut);
        isFound = true;
    }
    return isFound;
}

void StopAll(float fadeOut) {
    for (auto& sound : SoundPlayer::Get().Playing()) sound->Stop(fadeOut);
}

void StopAllButMusic() {
    for (auto& sound : SoundPlayer::Get().Playing())
        if (!sound->IsMusic()) sound->Stop();
}

float Volume(SoundGroup group) {
    return SoundPlayer::Get().GroupOf(group).volume;
}
void SetVolume(SoundGroup group, float volume) {
    // 1.5 becomes 1 and -1 becomes 0. Sounds that are playing follow at their next Update.
    SoundPlayer::Get().GroupOf(group).volume = std::clamp(volume, 0.f, 1.f);
}
bool IsMuted(SoundGroup group) {
    return SoundPlayer::Get().GroupOf(group).isMuted;
}
void SetMuted(SoundGroup group, bool muted) {
    SoundPlayer::Get().GroupOf(group).isMuted = muted;
}

}  // namespace Sounds
