#pragma once
#include "engine/objects/Component.h"
#include "engine/screen/input/Pointer.h"

class Hex;

/// Takes the taps on the map, on hexes and on figures. It finds the hex that is meant, and decides what for:
/// details, arranging, marking a target for the automatic play, or an order (`HexOrders`).
class HexTap : public Component, public PressHandler {
public:
    void OnRelease(const Pointer& pointer) override;

    /// Whether a tap there, as shares of the view, is meant for the map.
    static bool CheckClickArea(glm::vec2 point);
    /// A tap that has passed that and the other guards.
    static void Tap(const Ref<Hex>& hex);
    static void ShowUnitInfo(const Ref<Hex>& hex);
};
