#include "engine/screen/input/TapSeries.h"

#include <glm/geometric.hpp>
#include <limits>
#include <optional>

#include "engine/base/Clock.h"
#include "engine/base/Static.h"
#include "engine/screen/Canvas.h"
#include "engine/screen/Screens.h"

namespace {

constexpr float PAUSE = 1;  // seconds that end a series
constexpr float TIME_TO_SEE = 0.5f;
constexpr float REACTION = 0.25f;   // who taps sooner cannot have seen what came
constexpr float SECOND_TRY = 0.4f;  // seconds; who clicks on by habit is quicker
constexpr float PLACE = 1 / 20.f;   // of the window's height: how far a finger strays that goes on tapping

struct Series {
    float began = 0;
    float last = -std::numeric_limits<float>::infinity();
    std::optional<glm::vec2> pixels;  // none: strokes of the back key
    Ref<Object> scene;                // in which it began
    float pause = PAUSE;
};
Static<Series> s_series;

bool IsOnePlace(const std::optional<glm::vec2>& a, const std::optional<glm::vec2>& b) {
    if (!a || !b) return !a && !b;
    return glm::distance(*a, *b) < PLACE * static_cast<float>(Screens::Size().y);
}

/// Scenes may stand below one object, but each has a canvas of its own.
Ref<Object> SceneOf(const Ref<Object>& element) {
    Ref<Canvas> canvas = element ? element->FindAbove<Canvas>() : nullptr;
    return canvas ? &canvas->Outermost().GetObject() : nullptr;
}

void Add(const std::optional<glm::vec2>& pixels, Ref<Object> scene) {
    float now = Clock::LogTime();
    if (now - s_series->last > s_series->pause || !IsOnePlace(s_series->pixels, pixels))
        *s_series = {now, now, pixels, scene};
    s_series->last = now;
}

}  // namespace

void TapSeries::AddTap(glm::vec2 pixels, Ref<Object> element) {
    Add(pixels, SceneOf(element));
}

void TapSeries::AddStroke() {
    Add({}, {});
}

void TapSeries::Release() {
    s_series->last = Clock::LogTime();
}

void TapSeries::End() {
    *s_series = {};
}

bool TapSeries::IsMeantForWhatCameAt(float time) {
    if (s_series->began >= time + TIME_TO_SEE) return true;
    if (s_series->began >= time + REACTION) s_series->pause = SECOND_TRY;  // he meant it, but came too soon
    return false;
}

bool TapSeries::IsMeantFor(Object& element, float cameAt) {
    return s_series->scene == SceneOf(&element) && IsMeantForWhatCameAt(cameAt);
}
