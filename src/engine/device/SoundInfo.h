#pragma once
#include <cstddef>
#include <string>
#include <string_view>
#include <vector>

class Bundle;

enum class SoundCategory : unsigned char { MUSIC, EFFECT, VOICE };

/// A sound that the client plays by name, and how loud it is among the others of its category.
struct SoundInfo {
    std::string name;   // look-ups ignore upper and lower case
    std::string entry;  // the bundle's entry with the file; several names may share one
    SoundCategory category = SoundCategory::EFFECT;
    float volume = 1;  // 0 to 1
    float from = 0;    // seconds at the file's start that are never heard
};

/// All sounds of a bundle, by name. A damaged list gives none, and one line in the log.
std::vector<SoundInfo> ReadSounds(const Bundle& bundle);

/// The entry that `ReadSounds` reads.
inline constexpr std::string_view SoundsEntry = "sounds";
/// Stands in for every file that nobody has installed.
inline constexpr std::string_view SilenceEntry = "silence.wav";
std::vector<std::byte> WriteSounds(std::vector<SoundInfo> sounds);
