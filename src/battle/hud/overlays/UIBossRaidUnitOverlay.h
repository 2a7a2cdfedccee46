#pragma once
#include "battle/hud/overlays/UIBossUnitOverlay.h"

/// Health that fills a bar many times over, each time in another colour.
struct HealthLine {
    int layer = 0;    // of the bar that is being emptied, from 0; -1 when nothing is left
    float share = 0;  // of that bar

    static HealthLine Of(float health, int pointsPerLine);
};

/// The panel of the boss of a raid, or of a guild's raid, whose health is many lines.
class UIBossRaidUnitOverlay : public UIBossUnitOverlay {
public:
    void SetUnit(Ref<PlayerBase> tgtUnit) override;
    int HP_PER_LINE() const;
    static const char* GetHPColorSprite(int layer);
    void PrintBossInfo() const;  // into the log

protected:
    void Draw() override;

    Ref<Slider> sliderHP, smoothSliderHP;
    Ref<Object> sliderHPHandle;  // marks where the line ends
    Ref<Image> m_imgCurrentHP, m_imgNextHP;
    Ref<Label> m_curHpRate;

private:
    void DrawLines(float health);

    int m_nPrevRealHP = 0;  // where the bars go
    float m_from = 0, m_secondsLeft = 0;
};
