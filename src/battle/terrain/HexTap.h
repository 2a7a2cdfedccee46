#pragma once
#include "engine/objects/Component.h"
#include "engine/screen/input/Pointer.h"

class Hex;

/// Takes the taps on the map, on hexes and on figures. It finds the hex that is meant, and decides what for:
/// details, arranging, marking a target for the automatic play, or an order (`HexOrders`).
class HexTap : public Component, public PressHandler {
public:
    void OnRelease(const Pointer& pointer) override;

    /// What a touch at this point of the window is meant for. Heads and shoulders stand over the fields
    /// behind them: who touches somebody that can be chosen means him, also when he just misses his head and
    /// could mean nothing else. But who holds a hero looks for a free place; and of a free field that figures
    /// hide, a side can still be touched.
    static Ref<Hex> MeantAt(glm::vec2 pixels);
    /// Whether a tap there, as shares of the view, is meant for the map.
    static bool CheckClickArea(glm::vec2 point);
    /// A tap that has passed that and the other guards.
    static void Tap(const Ref<Hex>& hex);
    static void ShowUnitInfo(const Ref<Hex>& hex);
};
