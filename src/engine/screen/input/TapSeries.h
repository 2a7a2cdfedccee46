#pragma once
#include <glm/vec2.hpp>

#include "engine/objects/Object.h"

/// How much is lost by a tap that was meant for something else.
enum class Care {
    CAREFUL,   // begins, pays or decides, as the player has come to do
    PRECIOUS,  // answers a question, or pays where taps have just skipped something
};

/// Taps that follow each other without a pause at one place are a series, and so are strokes of the back key.
/// Who is in a series goes on by habit, and means what was there when it began: a question that comes up
/// under his finger, or the price that the last window has covered, he has not seen yet.
///
/// A double click is never enough, and neither are taps every 0.35 seconds, however long they go on. Who taps
/// more calmly is refused once or twice.
namespace TapSeries {

// Steps of the series, for `Touch` and the back key.
void AddTap(glm::vec2 pixels, Ref<Object> element);
void AddStroke();
void End();  // the finger drags: what follows has nothing to do with what came before

/// Whether the last tap was meant for this element, which has been there since `cameAt` on `Clock::LogTime`.
bool IsMeantFor(Object& element, float cameAt, Care care);
/// Whether the last stroke of the back key, or touch beside a popup, was meant for the question in it.
bool IsStrokeMeantFor(float cameAt);

/// Whether the last tap was refused, so that nothing may look or sound as if it had worked.
bool IsRefused();
/// Whether the next tap begins a new series even at the same place.
bool HasPaused();

}  // namespace TapSeries
