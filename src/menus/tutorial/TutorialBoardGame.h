#pragma once
#include "engine/objects/Component.h"

class Animator;

/// A toy of a battle: a row of hexes, a hero who walks to the one that is tapped, and a monster on the
/// fourth. It knows none of the battle's rules.
class TutorialBoardGame : public Component {
public:
    static Ref<TutorialBoardGame> GetInstance();
    void SetTouchHex(int nNum);  // from 1

    void OnCreate() override;

protected:
    Ref<Object> MyAttacker;
    Ref<Animator> m_sUnitAction, m_sMonsterAction;
    std::vector<Ref<Object>> lHexData;

private:
    double m_nTouchDealy = 0;  // game time at which it takes the next tap
};
