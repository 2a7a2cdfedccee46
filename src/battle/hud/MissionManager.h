#pragma once
#include "engine/objects/Component.h"

class Label;

/// In the guild's dungeon: the round, and how many a win would jump now.
class MissionManager : public Component {
public:
    void OnEnable() override;

    void UpdateRound(int nCurRound);
    void UpdateJumpRound(int nJumpRound);

protected:
    Ref<Object> m_RoundPanel, m_RoundJumpPanel;
    Ref<Label> m_RoundText, m_RoundJumpText;

private:
    void OnRound(int round, int, bool, bool);
    void DrawJump();
    void MakeRoomForBoss();

    bool m_hasMadeRoom = false;
};
