#pragma once
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include "framework/elements/Element.h"

class BoardCamera;
class CanvasScaler;
class ScrollView;

/// Places on screens; angles in degrees. Screens hardly need it: they have layouts and `CardList::ScrollTo`.
namespace UtilFunction {

/// Where an element stands (its middle, when `isPivotCenter`), in units of its canvas from the window's
/// bottom left; and the other way: the world position that such a place has.
glm::vec2 CalcPointWorldToScreen(const Element& target, bool isPivotCenter = false);
glm::vec3 CalcPointScreenToWorld(const Element& target, glm::vec2 screenPosition);

/// Pixels of the window in units of the canvas with that scaler.
glm::vec2 CalculatePositionFromMousePositionToAnchoredPosition(const Ref<CanvasScaler>& canvasScaler,
                                                               glm::vec2 mousePosition);
/// Where a place on the board is seen, from the pivot of that rectangle. Name the camera when you ask each
/// frame: the main one has to be looked for.
glm::vec2 WorldToCanvasPosition(const Element& canvas_rect, glm::vec3 position,
                                const Ref<BoardCamera>& camera = {});

/// A touch as a world position: on screens these are the same.
inline glm::vec3 CalculatePositionFromMouseToRectTransform(glm::vec2 mousePosition) {
    return {mousePosition, 0};
}
bool IsPointerOverUIObject();

/// In pixels from the top left of the window to the element's pivot, with its size; and the other way, after
/// which the element hangs at the top left of its parent.
Rect RectTransformToScreenSpace(const Element& element);
void RectTransformOverlayCanvas(const Element& element, const Rect& screenRect);

/// Scrolls so that `targetItem` stands where `maskPos` does, in the middle without that. Without a target the
/// middle of the content is seen.
void CenterOnScrollRect(const Ref<ScrollView>& scrollRect, const Element& targetItem = {},
                        const Element& maskPos = {});

float FindDegree(float x, float y);             // from straight up, with the clock; 0 to 360
float AngleToXZ(glm::vec3 from, glm::vec3 to);  // from the first axis to the second; 0 to 360
float AngleToXY(glm::vec3 from, glm::vec3 to);
float DistanceToXY(glm::vec2 a, glm::vec2 b);

}  // namespace UtilFunction
