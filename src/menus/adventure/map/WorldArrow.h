#pragma once
#include "engine/objects/Component.h"

class ScrollView;

/// The two halves of the world map, one for each season of the story, and the arrow that leads to the other.
class WorldArrow : public Component {
public:
    static constexpr int c_season1LastStage = 100706;

    /// The upper half can be reached once the first season is over. The map stays where the player has left
    /// it.
    void Draw();
    void Move_WorldArrow(bool isWorldUp, bool isMovveScroll);

    void OnEnable() override;
    void OnDisable() override;

protected:
    void OnButton_WorldArrow();

    Ref<ScrollView> sScollRect;
    Ref<Object> button_WorldArrow, m_arrowMark;
    float fSpeed_scrollContent = 0.5f;  // seconds from one half to the other

private:
    bool IsInUpperHalf() const;
    void SetHalf(bool isUp);
    void ListenerMethod_ScrolRect();
    Routine WaitMoveWorldArrow(float target);
    void EndMove();

    bool m_isMoving = false, m_isPlaced = false;
};
