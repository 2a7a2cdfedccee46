#pragma once
#include "engine/objects/Component.h"

class Label;
class Slider;
class Wiggle;

/// One side of a replay: its player's name, and what is left of the health with which it began.
class SlotArenaTeam : public Component {
public:
    void InitTeamHP(bool isAttacker, std::string_view name);
    void OnLateUpdate() override;

protected:
    Ref<Slider> sliderHP;
    Ref<Label> HpText, NameText;
    Ref<Object> plusAni;
    Ref<Wiggle> wiggle;

private:
    int Health() const;
    Routine PlayHP(float from, float to);

    bool m_isAttacker = true;
    int MaxHP = 0, CurHP = 0;
};
