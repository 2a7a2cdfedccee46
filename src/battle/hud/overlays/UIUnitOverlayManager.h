#pragma once
#include "battle/field/GameStatus.h"
#include "battle/field/PlayerBase.h"
#include "battle/field/map/Hex.h"
#include "battle/hud/HudPart.h"

class CanvasGroup;
class UIHexOverlay;
class UIRealTimeArenaUnitOverlay;
class UIUnitOverlay;
class UnitPanel;

/// Makes the panels of units, bosses and towers, and the marks over hexes, and hands each what the battle has
/// to say to it.
class UIUnitOverlayManager : public HudPart<UIUnitOverlayManager> {
public:
    using Unit = Ref<PlayerBase>;

    void OnEnable() override;
    void OnLateUpdate() override;

    Ref<UIUnitOverlay> OverlayOf(const Unit& unit) const;  // the one on its head; may be empty
    void EnableGauge(Unit sUnit, bool bEnable);
    void DrawOnSpeedVFX(const Unit& sUnit);
    void ShowBuffEffect(float nDealyTime, std::string nKey, Unit sTarget);
    void ChangeGamePlayStatus(GamePlayStutas eGamePlayerStatus);
    void DisableUnitMessage();

protected:
    Ref<Object> m_marks;  // behind the gauges: between rounds wounds decide who stands where
    Ref<CanvasGroup> m_heads;
    Ref<Object> m_bosses, m_towers;  // where those panels go
    Ref<UIRealTimeArenaUnitOverlay> m_liveHeader;

private:
    void OnGameStart(bool bFirstRound);
    void AddBossPanels(const Units& units);
    void AddPanel(std::string_view templateName, const Ref<Object>& parent, const Unit& unit);
    void AddNewUnit(Unit unit);
    void DeadUnit(Unit sDeadUnit);
    std::vector<Ref<UIUnitOverlay>> Overlays() const;

    void ShowUnitOverlay(bool bShow);
    void EnableAllGauges(bool bEnable);
    void UpdateBuffIcon(Unit unit);
    void UpdateOthersMotions(Unit unit);
    void showEffectMaxhpBroken(Unit unit);
    void SetHeadUpSkillSlot(Unit boss, int slot);
    void DrawUnitMessage(Unit sUnit, std::string sMessage);
    void ShowElementRelationIcon(Unit sAttacker, Units list, bool isGoodForAll);
    void ShowTouchAgain(PlayerBase& attacker, bool isFriendly);
    void ClearElementRelationIcon();
    void ShowBombUI();
    void ShowHexOverlay(Hexes hexList_ArrangeUnit, Hexes hexList_ArrangeTile);
    void ClearHexOverlayList();

    std::vector<Ref<UnitPanel>> m_panels;  // of every kind
    std::vector<Ref<UIHexOverlay>> m_hexOverlayList;
};
