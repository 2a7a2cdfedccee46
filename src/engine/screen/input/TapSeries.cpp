#include "engine/screen/input/TapSeries.h"

#include <glm/geometric.hpp>
#include <limits>
#include <optional>

#include "engine/base/Clock.h"
#include "engine/base/Static.h"
#include "engine/screen/Canvas.h"
#include "engine/screen/Screens.h"

namespace {

// Seconds from one tap to the next that end a series. People keep their pace to a twentieth of a second, so
// these lie that much below the paces of 0.6 and 0.5 that count as calm.
constexpr float SHORT_PAUSE = 0.55f;
constexpr float LONG_PAUSE = 1;
constexpr float SECOND_TRY = 0.45f;  // after a refusal: who clicks on by habit is quicker

constexpr float REACTION = 0.25f;  // who taps sooner cannot have seen what came
constexpr float PLACE = 1 / 20.f;  // of the window's height: how far a finger strays that goes on tapping

constexpr float NEVER = -std::numeric_limits<float>::infinity();

/// The same taps may be one series by the long pause, and several by the short one.
struct Series {
    float usualPause;
    float pause = usualPause;  // that ends it now
    float began = NEVER;

    void Add(float now, float last) {
        if (now - last >= pause) began = now;
        pause = usualPause;
    }
};

struct Taps {
    float last = NEVER;
    std::optional<glm::vec2> pixels;  // none: strokes of the back key
    bool isRefused = false;
    Ref<Object> scene;        // of the last tap
    float elsewhere = NEVER;  // the last one at this place that another scene took, before that one
    Series quick{SHORT_PAUSE}, slow{LONG_PAUSE};
};
Static<Taps> s_taps;

bool IsOnePlace(const std::optional<glm::vec2>& a, const std::optional<glm::vec2>& b) {
    if (!a || !b) return !a && !b;
    return glm::distance(*a, *b) < PLACE * static_cast<float>(Screens::Size().y);
}

/// Scenes may stand below one object, but each has a canvas of its own.
Ref<Object> SceneOf(const Ref<Object>& element) {
    Ref<Canvas> canvas = element ? element->FindAbove<Canvas>() : nullptr;
    return canvas ? &canvas->Outermost().GetObject() : nullptr;
}

void Add(const std::optional<glm::vec2>& pixels, const Ref<Object>& scene) {
    if (!IsOnePlace(s_taps->pixels, pixels)) TapSeries::End();
    s_taps->pixels = pixels;
    if (scene != s_taps->scene) s_taps->elsewhere = s_taps->last;
    s_taps->scene = scene;
    float now = Clock::LogTime();
    s_taps->quick.Add(now, s_taps->last);
    s_taps->slow.Add(now, s_taps->last);
    s_taps->last = now;
    s_taps->isRefused = false;
}

bool IsMeant(const Ref<Object>& scene, float cameAt, Care care) {
    constexpr float SEEN = 0.3f, READ = 0.5f, LONG_READ = 1.5f;   // seconds for which it has been there
    const float seenSince = std::max(cameAt, s_taps->elsewhere);  // what took that tap has covered it
    const bool isHere = scene == s_taps->scene;
    Series& quick = s_taps->quick;
    Series& slow = s_taps->slow;
    if (care == Care::CAREFUL) {
        if (isHere && quick.began >= seenSince + SEEN) return true;
        quick.pause = SECOND_TRY;
    } else {
        if (isHere && (slow.began >= seenSince + READ || quick.began >= seenSince + LONG_READ)) return true;
        if (slow.began >= seenSince + REACTION) slow.pause = SECOND_TRY;  // he meant it, but came too soon
    }
    s_taps->isRefused = true;
    return false;
}

}  // namespace

void TapSeries::AddTap(glm::vec2 pixels, Ref<Object> element) {
    Add(pixels, SceneOf(element));
}

void TapSeries::AddStroke() {
    Add({}, {});
}

void TapSeries::End() {
    *s_taps = {};
}

bool TapSeries::IsMeantFor(Object& element, float cameAt, Care care) {
    return IsMeant(SceneOf(&element), cameAt, care);
}

bool TapSeries::IsStrokeMeantFor(float cameAt) {
    return IsMeant(s_taps->scene, cameAt, Care::PRECIOUS);
}

bool TapSeries::IsRefused() {
    return s_taps->isRefused;
}

bool TapSeries::HasPaused() {
    return Clock::LogTime() - s_taps->last >= s_taps->slow.pause;
}
