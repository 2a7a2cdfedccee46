/*
 * Converts between world positions, window pixels and canvas units, scrolls an item into place,
 * and measures angles and distances. On screens a world position is a window pixel, so conversions
 * there divide or multiply by the scale of the canvas, while a place on the board goes through a
 * camera first. The angle functions share one helper and differ in the axes they hand to it.
 */
#include "framework/elements/ScreenSpace.h"

#include "engine/base/Format.h"
#include "engine/board/BoardCamera.h"
#include "engine/objects/Scenes.h"
#include "engine/screen/Canvas.h"
#include "engine/screen/CanvasScaler.h"
#include "engine/screen/Screens.h"
#include "engine/screen/controls/ScrollView.h"
#include "engine/screen/input/Input.h"
#include "engine/screen/input/Touch.h"
#include "framework/Logging.h"

namespace {

// The result is above 0 in every case, also without a canvas, so callers may divide by it.
float ScaleFactor(const Element& target) {
    Ref<Canvas> canvas = target ? target->FindAbove<Canvas>() : Ref<Canvas>();
    float factor = canvas ? canvas->ScaleFactor() : 1;
    return factor > 0 ? factor : 1;
}

// atan2 gives -180 to 180 degrees; below 0 a full turn is added, so -90 becomes 270.
float Angle(double x, double y) {
    double degrees = std::atan2(y, x) * (180 / 3.141592653589793);
    return static_cast<float>(degrees < 0 ? degrees + 360 : degrees);
}

glm::vec2 Middle(Object& object) {
    return glm::vec2(object.ToWorld() * glm::vec4(object.LocalRect().Center(), 0, 1));
}

/// The one through which players see a board.
Ref<BoardCamera> MainCamera() {
    for (auto& root : Scenes::Roots())
        for (auto& camera : root->FindAllIn<BoardCamera>(Object::ACTIVE))
            if (!camera->Target()) return camera;  // others make pictures for screens
    return {};
}

std::string Text(glm::vec2 place) {
    return Format("({0:F1}, {1:F1})", place.x, place.y);
}

}  // namespace

namespace UtilFunction {

glm::vec2 CalcPointWorldToScreen(const Element& target, bool isPivotCenter) {
    if (!target || !target->HasRect()) return {0, 0};
    // With a factor of 2 the pixel (400, 200) becomes (200, 100).
    return (isPivotCenter ? Middle(*target) : glm::vec2(target->WorldPosition())) / ScaleFactor(target);
}

glm::vec3 CalcPointScreenToWorld(const Element& target, glm::vec2 screenPosition) {
    return {screenPosition * ScaleFactor(target), 0};
}

glm::vec2 CalculatePositionFromMousePositionToAnchoredPosition(const Ref<CanvasScaler>& canvasScaler,
                                                               glm::vec2 mousePosition) {
    return canvasScaler ? mousePosition / canvasScaler->Factor(Screens::Size()) : mousePosition;
}

glm::vec2 WorldToCanvasPosition(const Element& canvas_rect, glm::vec3 position,
                                const Ref<BoardCamera>& camera) {
    Ref<BoardCamera> eye = camera ? camera : MainCamera();
    if (!canvas_rect || !eye) return {0, 0};
    // The camera gives window pixels, which count as world positions here; the inverse matrix then
    // brings them into the rectangle's own space, its scale and rotation included.
    return glm::vec2(glm::inverse(canvas_rect->ToWorld()) * glm::vec4(eye->ToScreen(position), 0, 1));
}

void CenterOnScrollRect(const Ref<ScrollView>& scrollRect, const Element& targetItem,
                        const Element& maskPos) {
    if (!scrollRect || !scrollRect->Content()) return;
    Object& content = *scrollRect->Content();
    glm::vec3 before = content.Position();
    if (targetItem) {
        glm::vec2 mark = maskPos ? glm::vec2(maskPos->WorldPosition()) : Middle(scrollRect->GetObject());
        // Scrolling that is still under way has to end first, or it could carry the content on.
        // The content then moves by the gap between mark and target: with the mark at 300 and the
        // target at 500 it moves by -200.
        scrollRect->Stop();
        content.SetWorldPosition(content.WorldPosition() + glm::vec3(mark - Middle(*targetItem), 0));
    } else {
        scrollRect->SetPosition({0.5f, 0.5f});
    }
    // Nothing is logged when the content already stood right.
    if (content.Position() == before) return;
    glm::vec2 view = scrollRect->GetObject().Size();
    Log(Format(
        "UtilFunction::CenterOnScrollRect(), anchoredPosition={0}, newAnchoredPosition={1}, width={2}, "
        "height={3}, targetItem={4}",
        Text(before), Text(content.Position()), view.x, view.y, targetItem ? targetItem->Name() : "null"));
}

float FindDegree(float x, float y) {
    // The swapped arguments measure from the y axis: (1, 0) gives 90 and (-1, 0) gives 270.
    return Angle(y, x);
}
float AngleToXZ(glm::vec3 from, glm::vec3 to) {
    return Angle(to.x - from.x, to.z - from.z);
}
float AngleToXY(glm::vec3 from, glm::vec3 to) {
    return Angle(to.x - from.x, to.y - from.y);
}
float DistanceToXY(glm::vec2 a, glm::vec2 b) {
    return glm::distance(a, b);
}

bool IsPointerOverUIObject() {
    return Touch::IsOverScreen(Input::Position());
}

Rect RectTransformToScreenSpace(const Element& element) {
    // World positions count upwards and this rectangle downwards: in a window 1080 high a pivot at
    // 800 gives 280. The element has to exist, as it is used without a check.
    glm::vec2 corner{element->WorldPosition().x, Screens::Size().y - element->WorldPosition().y};
    return {corner, corner + element->Size() * glm::vec2(element->WorldScale())};
}

void RectTransformOverlayCanvas(const Element& element, const Rect& screenRect) {
    constexpr glm::vec2 TOP_LEFT{0, 1};
    element->SetAnchors({.min = TOP_LEFT, .max = TOP_LEFT, .pivot = TOP_LEFT, .size = screenRect.Size()});
    // This comes after the anchors, because only then is the pivot the top left corner, which has
    // to land on the rectangle's corner. The depth is kept.
    element->SetWorldPosition(
        {screenRect.min.x, Screens::Size().y - screenRect.min.y, element->WorldPosition().z});
}

}  // namespace UtilFunction
