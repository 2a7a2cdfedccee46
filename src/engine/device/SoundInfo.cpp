/*
 * Reads a bundle's list of sounds and writes it, both in the order that `Fields` gives. One
 * unusable sound makes the whole list count as damaged.
 */
#include "engine/device/SoundInfo.h"

#include "engine/base/Log.h"
#include "engine/device/Bundle.h"
#include "engine/device/ByteList.h"

static void Fields(auto& list, SoundInfo& sound) {
    list(sound.name, sound.entry, sound.category, sound.volume, sound.from);
}

std::vector<SoundInfo> ReadSounds(const Bundle& bundle) {
    auto entry = bundle.Find(SoundsEntry);
    if (!entry) return {};
    std::vector<SoundInfo> sounds;
    ByteListReader reader(entry->data);
    reader(sounds);
    auto isUsable = [&bundle](const SoundInfo& sound) {
        // The category is checked against the last one of the enum, so one added behind `VOICE`
        // must move this bound. A volume that is no number fails too.
        return sound.category <= SoundCategory::VOICE && sound.volume >= 0 && sound.volume <= 1 &&
               sound.from >= 0 && bundle.Find(sound.entry);
    };
    if (reader.IsWhole() && std::all_of(sounds.begin(), sounds.end(), isUsable)) return sounds;
    Log::Error("bundle " + bundle.Path() + ": its list of sounds is damaged");
    return {};
}

std::vector<std::byte> WriteSounds(std::vector<SoundInfo> sounds) {
    ByteListWriter writer;
    writer(sounds);
    return std::move(writer.bytes);
}
