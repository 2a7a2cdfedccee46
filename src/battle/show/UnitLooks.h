#pragma once
#include "battle/field/PlayerBase.h"
#include "engine/draw/Sprite.h"

/// Hands the cues about light and shade to the units, one or all. On the object of the `PlayerManager`.
class UnitLooks : public Component {
public:
    void OnEnable() override;

private:
    void OnOutline(Ref<PlayerBase> unit, bool isShown);
    void OnFlash(Ref<PlayerBase> unit, int kind);
    void OnRage(Ref<PlayerBase> unit);
    void HighlightUnit(bool bEnable);
    void FreezeEnemyTeam(bool isFrozen);
    void OnLandLight(std::string picture);
    void OnUnitPlaced(Ref<PlayerBase> unit);

    void AllShowPartTile(bool bEnable);
    void AllShowTouchPartTile(bool bEnable);
    void OnPartChanged(Ref<PlayerBase> part, float delay);

    Ptr<RunningRoutine> m_dimming;
    Ptr<Sprite> m_landLight;  // empty where the land is bright
};
