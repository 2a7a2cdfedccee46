/*
 * Converts between world positions and canvas units, scrolls an element to a mark, and measures
 * angles and distances. Canvas units are world units divided by the scale factor of the canvas
 * above the target.
 */
#include "framework/ScreenSpace.h"

#include "engine/screen/Canvas.h"
#include "engine/screen/ScrollView.h"

namespace {

float ScaleFactor(const Ref<Object>& target) {
    Ref<Canvas> canvas = target ? target->FindAbove<Canvas>() : Ref<Canvas>();
    float factor = canvas ? canvas->ScaleFactor() : 1;
    // Callers divide by this, so a factor of 0 or less becomes 1.
    return factor > 0 ? factor : 1;
}

float Angle(double x, double y) {
    double degrees = std::atan2(y, x) * (180 / 3.141592653589793);
    // atan2 answers from -180 to 180; straight down is -90 and becomes 270.
    return static_cast<float>(degrees < 0 ? degrees + 360 : degrees);
}

glm::vec2 Middle(Object& object) {
    return glm::vec2(object.ToWorld() * glm::vec4(object.LocalRect().Center(), 0, 1));
}

}  // namespace

namespace UtilFunction {

glm::vec2 CalcPointWorldToScreen(const Ref<Object>& target, bool isPivotCenter) {
    if (!target || !target->HasRect()) return {0, 0};
    return (isPivotCenter ? Middle(*target) : glm::vec2(target->WorldPosition())) / ScaleFactor(target);
}

glm::vec3 CalcPointScreenToWorld(const Ref<Object>& target, glm::vec2 screenPosition) {
    return {screenPosition * ScaleFactor(target), 0};
}

void CenterOnScrollRect(const Ref<ScrollView>& scrollRect, const Ref<Object>& targetItem,
                        const Ref<Object>& maskPos) {
    if (!scrollRect || !scrollRect->Content()) return;
    Object& content = *scrollRect->Content();
    // Stopped before it is placed, lest a scroll still under way carry the content on.
    scrollRect->Stop();
    if (!targetItem) {
        scrollRect->SetPosition({0.5f, 0.5f});
        return;
    }
    glm::vec2 mark = maskPos ? Middle(*maskPos) : Middle(scrollRect->GetObject());
    // The content moves by what the item lacks: with the mark at x 500 and the item at 200, it
    // goes 300 to the right.
    glm::vec2 way = mark - Middle(*targetItem);
    content.SetWorldPosition(content.WorldPosition() + glm::vec3(way, 0));
}

float FindDegree(float x, float y) {
    // Swapped on purpose to count from straight up: (0, 1) gives 0 and (1, 0) gives 90.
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

}  // namespace UtilFunction
