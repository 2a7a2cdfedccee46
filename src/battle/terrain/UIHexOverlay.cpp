/*
 * Keeps a mark of the screen over a hex of the board. SetHex names the hex and switches the object
 * on; from then on OnLateUpdate places it anew from the camera's view. Without a hex or a camera
 * control it switches itself off, and SetHex brings it back. Taps are handed on to HexTap.
 */
#include "battle/terrain/UIHexOverlay.h"

#include "battle/camera/InGameCameraControl.h"
#include "battle/field/map/MapArrangement.h"
#include "battle/terrain/HexTap.h"
#include "engine/board/BoardCamera.h"
#include "engine/objects/ComponentClass.h"
#include "framework/elements/ScreenSpace.h"

COMPONENT(UIHexOverlay, Component) FIELDS(rtUnit, rtTile, posOffset) NEEDS(rtUnit, rtTile);

void UIHexOverlay::SetHex(Ref<Hex> followed) {
    hex = followed;
    GetObject().SetActive(true);
}

void UIHexOverlay::OnClick(const Pointer& pointer) {
    // The mark can cover a neighbouring hex, so the one under the finger goes first if it is a
    // player's base; otherwise the tap counts for the followed hex.
    Ref<Hex> below = HexTap::MeantAt(pointer.pressPosition);
    HexTap::Tap(MapArrangement::GetPlayerBase(below, true) ? below : hex);
}

void UIHexOverlay::Show(bool unit, bool tile) {
    rtUnit->SetActive(unit);
    rtTile->SetActive(tile);
}

void UIHexOverlay::OnLateUpdate() {
    Ref<InGameCameraControl> view = InGameCameraControl::GetInstance();
    // The hex or the camera control may be gone before the mark is.
    if (!hex || !view) return GetObject().SetActive(false);
    glm::vec2 place =
        UtilFunction::WorldToCanvasPosition(GetObject().Parent(), hex->WorldPosition(), view->camera);
    // Only the upward part of the offset follows the zoom; the sideways part stays as it is.
    GetObject().SetPosition({place + posOffset * glm::vec2(1, view->getDiffZ()), 0});
}
