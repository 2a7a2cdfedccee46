#pragma once
#include "engine/objects/Component.h"
#include "menus/tower/TowerMode.h"

class SlotFriendCard;
class Image;

/// The tower's height beside it, with the player's floor and a marker for each member of the guild.
class TowerScale : public Component {
public:
    void Show(TowerMode mode);

protected:
    Ref<Label> m_top, m_half;
    Ref<Image> m_climbed;
    Ref<Object> FriendTowerPanel;
    Ref<SlotFriendCard> prefabSlotFriendTower;
};
