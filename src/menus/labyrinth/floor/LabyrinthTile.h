#pragma once
#include <functional>

#include "engine/objects/Component.h"
#include "engine/screen/input/Pointer.h"
#include "state/labyrinth/LabyrinthTileData.h"

class PictureOnBoard;

/// Tells of a press on the colliders below it that did not become a drag.
class CustomColliderMouse : public Component, public PressHandler {
public:
    std::function<void()> checkEventHandler;

    void OnRelease(const Pointer& pointer) override;

protected:
    float fLimitMove = 30;  // pixels
};

/// A tile on the board: its slab, the thing that stands on it, and the mark of its kind.
class LabyrinthTile : public Component {
public:
    struct Look {
        bool isReachable = false, isAhead = false;
        bool isOccupied = false;  // a figure stands in the place of its thing
    };

    void SetType(_tagLABYRINTH_TILE_TYPE type);
    void Show(const Look& look);

protected:
    Ref<PictureOnBoard> m_slab, m_thing, m_mark;
    Ref<Object> m_reachableEffect, m_secretPassageEffect;

private:
    _tagLABYRINTH_TILE_TYPE m_type{};
};
