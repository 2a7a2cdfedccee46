#pragma once
#include <glm/vec2.hpp>

#include "engine/objects/Object.h"

/// Taps that follow each other within a second at one place are a series, and so are strokes of the back key.
/// Who is in a series goes on by habit, and means what was there when it began: a question that comes up
/// under his finger, or the price that the last window has covered, he has not seen yet.
namespace TapSeries {

// Steps of the series, for `Touch` and the back key.
void AddTap(glm::vec2 pixels, Ref<Object> element);
void AddStroke();
void Release();  // the finger has left; the next tap may follow within a second from now
void End();      // it was dragged: what follows has nothing to do with it

/// Whether the series began half a second or more after this time on `Clock::LogTime`, from which on the
/// player could see what he presses. Who came just too soon for it may try again without the long pause.
bool IsMeantForWhatCameAt(float time);
/// Whether it also began in the scene of this element, and not in one that has closed over it.
bool IsMeantFor(Object& element, float cameAt);

}  // namespace TapSeries
