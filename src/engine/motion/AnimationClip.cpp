/*
 * Builds animation clips from scene elements or from the frames and events of a figure. A lookup
 * by name goes through a map shared by all callers and reads the element only the first time.
 * Reading hands each track and event to a helper that appends to the clip, then sorts the events
 * and settles the length, in that order, since a length that is not given comes from the keys and
 * events just read. A track or event that cannot be read is reported on its element and left out,
 * while the rest of the clip stays.
 */
#include "engine/motion/AnimationClip.h"

#include "engine/base/Color.h"
#include "engine/base/Numbers.h"
#include "engine/base/Split.h"
#include "engine/base/Static.h"
#include "engine/device/FigureInfo.h"
#include "engine/motion/KeyText.h"
#include "engine/objects/SceneText.h"

namespace {

constexpr float SHORTEST_CLIP = 0.01f;  // seconds: it calls its events in each round
constexpr size_t MOST_NUMBERS = 4;      // of a property: those of a colour

/// The numbers of one key; `#RRGGBB` gives four. None when it is neither.
std::vector<float> ReadNumbers(std::string_view text) {
    if (auto color = Color::Parse(text)) return {color->r, color->g, color->b, color->a};
    return SplitNumbers(text, ',');
}

// Returns the complaint, or an empty text when all went well; `curves` is touched only after every
// key has been checked. Keys come in by time and go out by number: "0:1,5 0.5:2,6" becomes one
// line of points 0:1 0.5:2 and another 0:5 0.5:6.
std::string ReadCurves(std::string_view text, std::string_view ease, std::vector<Curve>& curves) {
    auto easing = Curve::Parse(ease);
    if (!easing) return "there is no easing " + std::string(ease);
    auto keys = SplitKeys(text);
    if (!keys) return "keys are written like 0:1 0.5:2";
    std::vector<std::vector<Curve::Key>> points;
    for (auto& key : *keys) {
        auto numbers = ReadNumbers(key.value);
        // The first key decides how many numbers the others must have. The check below has to come
        // before the loop that uses `i` as an index into `points`.
        if (points.empty()) points.resize(numbers.size());
        if (numbers.empty() || numbers.size() > MOST_NUMBERS || numbers.size() != points.size())
            return std::string(key.value) + " is no value like the others";
        for (size_t i = 0; i < numbers.size(); ++i) points[i].push_back({key.time, numbers[i]});
    }
    for (auto& line : points) curves.push_back(Curve::Eased(line, *easing));
    return "";
}

void ReadTrack(const SceneElement& element, AnimationClip& clip) {
    AnimationClip::Track track{std::string(TextOf(element, "object")),
                               std::string(TextOf(element, "property"))};
    std::string error;
    // `frames` goes before `keys`: where an element has both, its keys are not read.
    if (element.Find("frames")) {
        auto frames = SplitKeys(TextOf(element, "frames"));
        if (!frames) return element.Complain("frames are written like 0:name 0.5:other");
        for (auto& frame : *frames) track.frames.push_back({frame.time, std::string(frame.value)});
    } else {
        error = ReadCurves(TextOf(element, "keys"), TextOf(element, "ease"), track.curves);
    }
    if (!error.empty()) return element.Complain(error);
    clip.tracks.push_back(std::move(track));
}

void ReadEvent(const SceneElement& element, AnimationClip& clip) {
    AnimationClip::Event event{std::max(NumberOf(element, "time"), 0.f),
                               std::string(TextOf(element, "call"))};
    if (auto* text = element.Find("text")) event.argument = *text;
    // Each argument found replaces the one before, so `float` wins over `int` and `int` over
    // `text`. With none of them the argument stays empty.
    if (element.Find("int")) event.argument = ToInt(static_cast<double>(NumberOf(element, "int")));
    if (element.Find("float")) event.argument = NumberOf(element, "float");
    if (event.operation.empty()) return element.Complain("an event needs an operation to call");
    clip.events.push_back(std::move(event));
}

// Takes the last key of a curve or track as its latest, so keys have to be in order of time.
// `back()` also needs a key in each curve; ReadCurves makes its lines of points only from keys it
// has read. An empty clip gives 0.
float LastMoment(const AnimationClip& clip) {
    float last = 0;
    for (auto& track : clip.tracks) {
        for (auto& curve : track.curves) last = std::max(last, curve.Keys().back().time);
        if (!track.frames.empty()) last = std::max(last, track.frames.back().time);
    }
    for (auto& event : clip.events) last = std::max(last, event.time);
    return last;
}

Static<std::map<std::string, Ptr<AnimationClip>, std::less<>>> s_clips;

}  // namespace

Ptr<AnimationClip> AnimationClip::Find(std::string_view name) {
    if (auto known = s_clips->find(name); known != s_clips->end()) return known->second;
    auto element = SceneTexts::Read("clips/" + std::string(name));
    auto clip = element ? Read(*element) : nullptr;
    // The name asked for replaces the one in the element, because animators compare clips by this
    // name.
    if (clip) clip->name = name;
    // A failed read is stored as null too, so a missing clip is looked for and reported once, not
    // at each request.
    return (*s_clips)[std::string(name)] = clip;
}

Ptr<AnimationClip> AnimationClip::Read(const SceneElement& element) {
    auto clip = New<AnimationClip>();
    clip->name = TextOf(element, "name");
    clip->isLooping = TextOf(element, "loop") == "true";
    for (auto& child : element.children) {
        if (child.tag == "track")
            ReadTrack(child, *clip);
        else if (child.tag == "event")
            ReadEvent(child, *clip);
        else
            child.Complain("a clip has tracks and events, no " + child.tag);
    }
    // Stable, so that events of the same moment are called in the order in which they are written.
    std::stable_sort(clip->events.begin(), clip->events.end(),
                     [](auto& a, auto& b) { return a.time < b.time; });
    clip->length = element.Find("length") ? NumberOf(element, "length") : LastMoment(*clip);
    // A looping clip whose only key is at 0 would have length 0 and never get through its rounds;
    // it becomes 0.01 seconds long. For other clips this only lifts a negative length to 0.
    clip->length = std::max(clip->length, clip->isLooping ? SHORTEST_CLIP : 0);
    if (!clip->events.empty() && clip->events.back().time > clip->length)
        element.Complain("an event comes after the end of the clip");
    return clip;
}

// Figures give arguments as text only: "12" becomes an integer, "jump" stays a text and an empty
// one gives an empty value.
static Value ArgumentOf(const std::string& text) {
    if (text.empty()) return {};
    if (auto number = ParseInt(text)) return *number;
    return text;
}

Ptr<AnimationClip> AnimationClip::From(const FigureClip& figure) {
    auto seconds = [](int milliseconds) { return static_cast<float>(milliseconds) / 1000; };
    auto clip = New<AnimationClip>();
    clip->name = figure.name;
    clip->length = seconds(figure.length);
    clip->isLooping = figure.isLooping;
    Track& track = clip->tracks.emplace_back();
    track.property = "frame";
    for (auto& frame : figure.frames) track.frames.push_back({seconds(frame.time), frame.sprite});
    for (auto& event : figure.events)
        clip->events.push_back({seconds(event.time), event.name, ArgumentOf(event.argument)});
    return clip;
}
