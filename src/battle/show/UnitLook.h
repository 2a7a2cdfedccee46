#pragma once
#include "battle/field/PlayerBase.h"
#include "engine/base/Color.h"
#include "engine/draw/Sprite.h"

class FigureOnBoard;
class Material;

/// The light on a unit: its outline, its flashes, its shade. On the unit's object; it writes to the figures
/// of all its phases.
class UnitLook : public Component {
public:
    enum Flash { HIT = 1, DEATH };

    static UnitLook& Of(PlayerBase& unit);
    void OnCreate() override;
    void OnDisable() override;

    void SetCurrentTurnOutLineEffect(bool bEnable);  // enemies never have it
    void SetGrayColor(bool bEnable);
    void AddRageEffect();
    void SetDamageMaterialRange(int nType);
    /// White is full light.
    void SetMaterialColor(const Color& color, float seconds = 0);
    /// What the land throws on it; empty on most.
    void SetLandLight(const Ptr<Sprite>& light);
    void SetActiveParticleSystem(bool bEnable);

private:
    enum Slot { BODY, OVERLAY, RAGE };  // its materials, one drawn over the other

    void SetOverlay(const Ptr<Material>& material, Slot slot);
    void SetRimPower(float power);

    Ref<PlayerBase> m_unit;
    std::vector<Ref<FigureOnBoard>> m_MultiSkinnedMesh;
    std::vector<Ref<Object>> m_particleSystems;  // that were switched off
    Color m_bright;
    bool m_isGray = false;
    Ptr<RunningRoutine> m_flash, m_fade;
};
