/*
 * Keeps a current sound for each numbered channel, and the name of the one before it. The calls
 * all go through Get, which first retires a sound that has ended; Start then carries the current
 * sound on or replaces it with a new one.
 */
#include "engine/sound/Music.h"

#include <map>

#include "engine/base/Static.h"
#include "engine/sound/Sounds.h"

namespace {

struct Channel {
    Ptr<Sound> current;    // empty when it was stopped
    std::string previous;  // what it played before that
};
Static<std::map<int, Channel>> s_channels;

/// With what has ended, or was stopped by `StopAll`, taken off.
Channel& Get(int number) {
    Channel& channel = (*s_channels)[number];
    if (channel.current && !channel.current->IsPlaying()) {
        channel.previous = channel.current->Name();
        channel.current = nullptr;
    }
    return channel;
}

Ptr<Sound> Start(std::string_view name, float fade, int number, bool isLooping) {
    Channel& channel = Get(number);
    if (channel.current && channel.current->GoOnAs(name, isLooping)) {
        // The sound is kept rather than started afresh, and resumed in case it was paused.
        channel.current->Resume(fade);
        return channel.current;
    }
    // Fades in only over another sound. The old one is not stopped until the new one exists, so a
    // failed start leaves it playing.
    Ptr<Sound> next = Sounds::Play(name, {.fadeIn = channel.current ? fade : 0, .loop = isLooping});
    if (!next) return {};
    Music::Stop(fade, number);
    // Has to follow Stop, which empties this same channel after noting the old name.
    return channel.current = next;
}

}  // namespace

namespace Music {

Ptr<Sound> Play(std::string_view name, float fade, int number) {
    return Start(name, fade, number, true);
}
Ptr<Sound> PlayOnce(std::string_view name, float fade, int number) {
    return Start(name, fade, number, false);
}

Ptr<Sound> PlayPrevious(float fade, int number) {
    // A copy, since Play takes a view and Stop overwrites the field on the way. Repeated calls
    // alternate between two pieces.
    std::string previous = Get(number).previous;
    return previous.empty() ? nullptr : Play(previous, fade, number);
}

void Pause(float fadeOut, int number) {
    if (auto& current = Get(number).current) current->Pause(fadeOut);
}
void Resume(float fadeIn, int number) {
    if (auto& current = Get(number).current) current->Resume(fadeIn);
}
void Stop(float fadeOut, int number) {
    Channel& channel = Get(number);
    if (!channel.current) return;
    channel.previous = channel.current->Name();
    channel.current->Stop(fadeOut);
    channel.current = nullptr;
}

Ptr<Sound> Current(int number) {
    return Get(number).current;
}

}  // namespace Music
