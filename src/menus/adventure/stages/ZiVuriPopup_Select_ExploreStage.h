#pragma once
#include "data/stage/DataStage_AreaBase.h"
#include "menus/adventure/map/ZiVuriScreen_Area.h"
#include "state/event/EventType.h"

class RewardTrack;
class SelectStageCard;
class Toggle;
class ZiVuriPopup_Start_Explore_Info;

/// The stages of an area, with its difficulties, the rewards for its stars and its rifts. It opens on the
/// area `g_SelectStageInfo->nAreaIndex`, and the world map opens it with its `ChangeClickHandler`.
class ZiVuriPopup_Select_ExploreStage : public MenuScene {
public:
    void OnCreate() override;
    void OnSet(const Value& data) override;

protected:
    void Draw() override;
    void OnTabClick(int nMode);
    void OnButton_LockMode(int nMode);
    void OnClickPrev() { TurnTo(m_nAreaIndex - 1); }
    void OnClickNext() { TurnTo(m_nAreaIndex + 1); }
    void OnButton_Enter();
    void OnButton_Pack();
    void OnButtonGameDesc();

    Ref<Label> AreaNameText, m_StarGaugeText, m_chosenName;
    Ref<Image> m_sMidConttrast, m_sTopBG, m_sBottomBG, m_sStartBtn;
    std::vector<Ref<Toggle>> listModeMenu;
    std::vector<Ref<Object>> m_tabLocks;
    Ref<Object> m_road, m_links, m_link, m_rifts, m_QuestPanel, m_PrevArrow, m_NextArrow,
        First_UIFX_FinalRewardS, m_PackButton, m_PackNotice;
    Ref<Image> m_rift;
    Ref<SelectStageCard> m_stageCard;
    Ref<RewardTrack> m_StarGauge;
    Ref<ZiVuriPopup_Start_Explore_Info> m_info;

private:
    using Area = DataStage_AreaBase::groupData;
    void DrawMode(const Area& area);
    void DrawStages(const Area& area);
    void DrawLinks();
    void DrawSelectStage();
    void DrawRifts();
    void DrawStageQuest();
    _tagEVENT_TYPE PackOfArea() const;
    void DrawPack();
    void UpdateArrow(const Area& area);
    void Check_FirstStageReward();
    void TurnTo(int area);
    void CallbackClickItem(int stage);

    ZiVuriScreen_Area::ChangeClickHandler m_sChangeClickHandler;
    std::vector<Ref<SelectStageCard>> SelectStageList;
    int m_nAreaIndex = 0, m_nSelectStage = 0;
    int m_nClearStarCount = 0;
    bool m_nClickModeChange = false;  // a tab that comes on was tapped
};
