#pragma once
#include "engine/objects/Component.h"

class HealthBars;
class Label;

/// One player of a real-time battle: his name, and the health of all his team.
class LiveTeamGauge : public Component {
public:
    void SetTeam(std::string_view name, bool isPlayerTeam);
    void OnLateUpdate() override;

protected:
    Ref<Label> m_name, m_hpRate;
    Ref<HealthBars> m_bars;
    Ref<Object> m_rageMode;

private:
    bool m_isPlayerTeam = true;
};

/// The head of a real-time battle. The room's creator stands on the left for both players.
class UIRealTimeArenaUnitOverlay : public Component {
public:
    void SetOverlay();
    void OnLateUpdate() override;

protected:
    Ref<LiveTeamGauge> m_left, m_right;
    Ref<Label> turnText;
};
