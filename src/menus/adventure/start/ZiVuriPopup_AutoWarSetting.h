#pragma once
#include "framework/scenes/Leaving.h"
#include "menus/adventure/start/StartPlan.h"
#include "menus/shared/MenuScene.h"

class Image;
class Label;
class Slider;
class Toggle;

/// How often a battle is repeated, and what ends the series; while one runs, it is changed or stopped here.
/// It is opened with the stage and the rift. Its opener begins the battle when it closes with a series
/// running.
class ZiVuriPopup_AutoWarSetting : public MenuScene, public Leavable {
public:
    void OnCreate() override;
    void OnSet(const Value& data) override;
    void OnKeyBack() override;
    void OnClosed() override;

protected:
    void Draw() override;
    void OnStep(int by);  // the count; in a tower, the floor
    void OnButtonMax();
    void OnSliderHeroPiece();
    void OnButtonStart();
    void OnButtonStop();
    void OnButtonReward();
    void OnButtonLeave();

    Ref<Label> m_PopupTitleText, m_countTitle, m_AutoCountText, APText, ShortageAPDescText, costText,
        eventCostText;
    Ref<Label> m_MyHeroPieceItemCount, m_GetHeroPieceTitle, m_HeroPieceCountText;
    Ref<Image> m_HeroPieceItemImg;
    Ref<Slider> m_HeroPieceCountSlider;
    Ref<Toggle> m_LoseStopToggle, m_AlarmRiftToggle, m_RiftStopToggle, m_AlarmEndRepeatWarToggle,
        m_HeroPieceCountToggle;
    std::vector<Ref<Toggle>> m_MaxLevelHeroToggle, m_TowerModeDeckToggle;
    Ref<Object> m_sNormalStatusBtnPanel, m_sRepeatStatusBtnPanel, MaxLevelControlPanel, HeroPieceControlPanel,
        ToweModeDeckControlPanel;

private:
    bool IsTower() const { return m_plan.Is(AreaModeType::TowerDungeon); }
    int GetRepeatMaxCount() const;
    int ChosenFloor() const;  // as it was stored, and can be reached
    int CostOfOne() const;
    int BattlesToPay() const;
    void DrawRules();
    void DrawHeroPieces();
    void DrawCount();
    bool HasChanges() const;
    bool HasActionPointsFor(int battles) const;
    void Save();
    void OnButtonUpdate();

    StartPlan m_plan;
    int m_nAutoCount = 0, m_AutoFloorCount = 0;
};
