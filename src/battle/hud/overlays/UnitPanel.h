#pragma once
#include "battle/field/GameStatus.h"
#include "battle/field/PlayerBase.h"
#include "battle/hud/overlays/SlidingGauge.h"

class BuffIconManager;
class HealthBars;
class Image;
class Label;

/// Base of what shows the gauges and effects of one unit: over its head, or fixed on the screen. It goes with
/// its unit. Every part is optional.
class UnitPanel : public Component {
public:
    virtual void SetUnit(Ref<PlayerBase> tgtUnit);
    virtual void UpdateBuffIcon();
    virtual void UpdateGamePlayStutus(GamePlayStutas status);  // is shown only in `Play`

    void OnLateUpdate() override;

    Ref<PlayerBase> unit;

protected:
    virtual void Draw();  // each frame, after all units have moved

    Ref<HealthBars> m_bars;
    Ref<Slider> sliderTurn, sliderCommonCount;
    Ref<Object> CommonCountBarLine;
    Ref<BuffIconManager> m_buffs;
    Ref<Image> ElementIcon, ClassIcon;
    Ref<Label> LevelText, bossName;

private:
    void DrawCommonCount();

    SlidingGauge m_turn, m_count;
};

/// The turn's gauge of a guard tower in the arena.
class UITowerUnitOverlay : public UnitPanel {
public:
    void SetUnit(Ref<PlayerBase> tgtUnit) override;

protected:
    Ref<Image> m_mark;  // in its team's colour
};
