#pragma once
#include <cstddef>
#include <string>
#include <string_view>
#include <vector>

class Bundle;

/// How a unit or an effect moves: clips of frames, each with its events. An animator plays them; the battle
/// goes on when an attack clip says that the blow landed.
///
/// Times are milliseconds from the start of the clip.
struct FigureFrame {
    std::string sprite;  // in the catalogue of the same bundle
    int time = 0;        // shown from here until the next frame
};

struct FigureEvent {
    std::string name;      // the operation to call, such as `event_startattack`
    std::string argument;  // what to call it with, such as a sound's name
    int time = 0;
};

struct FigureClip {
    std::string name;
    int length = 0;
    bool isLooping = false;
    std::vector<FigureFrame> frames;  // at least one, by time; the first at 0
    std::vector<FigureEvent> events;  // by time
};

struct FigureInfo {
    std::string name;
    /// A unit has stand, idle, run, defend, attack, attack2, skill and death; an effect has only play.
    std::vector<FigureClip> clips;

    /// None when the figure has no such clip.
    const FigureClip* Find(std::string_view clip) const;
};

/// All figures of a bundle, by name. A damaged list gives none, and one line in the log.
std::vector<FigureInfo> ReadFigures(const Bundle& bundle);

/// The entry that `ReadFigures` reads.
inline constexpr std::string_view FiguresEntry = "figures";
std::vector<std::byte> WriteFigures(std::vector<FigureInfo> figures);
