/*
 * Turns a bundle's list of figures into structs and back. One set of `Fields` overloads serves the
 * reader and the writer, so the order of the members there is the order in the bytes for both. A
 * list is handed out when the reader is whole and each figure passes the checks on its clips; one
 * bad clip costs the whole list.
 */
#include "engine/device/FigureInfo.h"

#include "engine/base/Log.h"
#include "engine/device/Bundle.h"
#include "engine/device/ByteList.h"

static void Fields(auto& list, FigureFrame& frame) {
    list(frame.sprite, frame.time);
}
static void Fields(auto& list, FigureEvent& event) {
    list(event.name, event.argument, event.time);
}
static void Fields(auto& list, FigureClip& clip) {
    list(clip.name, clip.length, clip.isLooping, clip.frames, clip.events);
}
static void Fields(auto& list, FigureInfo& figure) {
    list(figure.name, figure.clips);
}

/// Times rise from 0 and stay inside the clip.
static bool AreTimesUsable(const auto& list, int length) {
    int last = 0;
    for (auto& item : list) {
        // Equal times pass, and so does a time equal to the length: with length 500, the times 0,
        // 200, 200, 500 are fine, while 0, 300, 200 fails at 200 < 300.
        if (item.time < last || item.time > length) return false;
        last = item.time;
    }
    return true;
}

static bool IsUsableFigure(const FigureInfo& figure) {
    for (auto& clip : figure.clips) {
        if (clip.length <= 0 || clip.frames.empty() || clip.frames[0].time != 0) return false;
        if (!AreTimesUsable(clip.frames, clip.length) || !AreTimesUsable(clip.events, clip.length))
            return false;
    }
    return true;
}

const FigureClip* FigureInfo::Find(std::string_view clip) const {
    for (auto& candidate : clips) {
        if (candidate.name == clip) return &candidate;
    }
    return nullptr;
}

std::vector<FigureInfo> ReadFigures(const Bundle& bundle) {
    auto entry = bundle.Find(FiguresEntry);
    if (!entry) return {};
    std::vector<FigureInfo> figures;
    ByteListReader reader(entry->data);
    reader(figures);
    if (reader.IsWhole() && std::all_of(figures.begin(), figures.end(), IsUsableFigure)) return figures;
    Log::Error("bundle " + bundle.Path() + ": its list of figures is damaged");
    return {};
}

// Taken by value because `Fields` wants references that are not const.
std::vector<std::byte> WriteFigures(std::vector<FigureInfo> figures) {
    ByteListWriter writer;
    writer(figures);
    return std::move(writer.bytes);
}
