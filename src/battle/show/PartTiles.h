#pragma once
#include "battle/field/PlayerBase.h"

class PictureOnBoard;
class Sprite;

/// On the fields of a raid boss: how cracked that part of it is, and whether it is its weak point.
class PartTiles : public Component {
public:
    /// Made when it is first asked for; empty for every other unit.
    static Ref<PartTiles> Of(PlayerBase& unit);

    void ShowPartTile(bool bEnable);       // on the ground
    void ShowTouchPartTile(bool bEnable);  // over the boss, where it can be aimed at
    void ShowStatus();

protected:
    Ref<PictureOnBoard> PartTile, PartTouchTile;
    Ref<Object> WeakPartTouchTile;
    std::vector<Ptr<Sprite>> lPartTileStatus;  // from whole to broken

private:
    Ref<PlayerBase> m_unit;
};
