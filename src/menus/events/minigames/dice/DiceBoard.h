#pragma once
#include <glm/vec3.hpp>

#include "engine/objects/Component.h"

class Figure;
class SlotMarbleCard;

/// The slots of a lap, along a road that winds upwards in rows of ten, and the player's piece on them.
class DiceBoard : public Component {
public:
    void Show(int lap, int slot);  // laps count from 1
    /// From where the piece stands, slot by slot; and in one leap.
    Routine WalkTo(int slot);
    Routine LeapTo(int slot);

protected:
    Ref<SlotMarbleCard> m_SlotMarbleCard;  // templates; their parents stand where the start is
    Ref<Object> m_Link;
    Ref<Object> m_Character;
    Ref<Figure> m_Figure;
    glm::vec2 m_pitch{0};

private:
    glm::vec3 PlaceOf(int slot) const;
    Routine Hop(int slot, float seconds, float height);
    void StandOn(int slot);

    int m_nMoveSlot = 0;
};
