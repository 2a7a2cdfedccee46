#pragma once
#include <glm/vec2.hpp>

#include "engine/objects/Component.h"
#include "engine/screen/input/Pointer.h"

class Hex;

/// A mark of the screen that hovers over a hex while the team is arranged: over a unit that can be picked up,
/// or over a place for it. A tap on it is one on its hex. Its template is "UIHexOverlay".
class UIHexOverlay : public Component, public ClickHandler {
public:
    void SetHex(Ref<Hex> followed);  // and shows it
    void ShowUnitEffect() { Show(true, false); }
    void ShowTileEffect() { Show(false, true); }
    void HideEffect() { Show(false, false); }

    void OnLateUpdate() override;
    void OnClick(const Pointer& pointer) override;

protected:
    Ref<Object> rtUnit, rtTile;
    glm::vec2 posOffset{0};  // at the map's first zoom

private:
    void Show(bool unit, bool tile);

    Ref<Hex> hex;
};
