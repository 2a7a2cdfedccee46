/*
 * Tests whether a finger touches the screen's elements, and duplicates objects next to their
 * originals.
 */
#include "battle/terrain/BoardGameUI.h"

#include "engine/objects/Copier.h"
#include "engine/screen/input/Input.h"
#include "engine/screen/input/Touch.h"

// An id that no finger has at the moment gives false.
bool BoardGameUI::IsCursorOnUI(int inputID) {
    return std::ranges::any_of(Input::Fingers(), [&](const Input::Finger& finger) {
        return finger.id == inputID && Touch::IsOverScreen(finger.position);
    });
}

Ref<Object> BoardGameUI::Clone(Object& src, std::string_view name, float x, float y, float z) {
    Ref<Object> copy = Copy(src, src.Parent());
    copy->SetName(name.empty() ? src.Name() : name);
    copy->SetPosition(src.Position() + glm::vec3(x, y, z));
    // Set explicitly, so a scaled source does not pass its scale on to the copy.
    copy->SetScale(glm::vec3(1));
    return copy;
}
