#pragma once
#include "data/stage/DataStage_AreaBase.h"
#include "engine/objects/Component.h"
#include "engine/objects/Object.h"

class Label;
class ZiVuriScreen_Area;

/// What the world map plays when it comes up: its clouds part, and it shows what the last battle has opened.
/// Its buttons come last.
class WorldMapOpening : public Component {
public:
    void PlayIntro();
    /// Without `tellsNews` what was opened waits for the next time.
    void Check_Open_Star(bool tellsNews);
    bool AreButtonsShown() const { return Button_Panel->ActiveSelf(); }
    void ShowButtons() { Button_Panel->SetActive(true); }

    void OnCreate() override;
    void OnDisable() override;

protected:
    Ref<Object> Button_Panel, UIFX_S_Area;
    Ref<Object> OpenStar_Panel, UIFX_world_star, UIFX_world_open, m_openedPart;
    Ref<Label> comptext_1, opentext_1;

private:
    Routine WaitAnimation_UIFX_S_Area();
    Routine WaitForIntro();
    Routine WaitEffectOpenStar();
    Routine ShowStarOn(Ref<Object> star);
    void ShowOpened(const DataStage_AreaBase::groupData& done);
    void GiveScreenBack();
    Routine Check_Open_Area_Mode(bool showEventPopup);
    Routine WaitNewAreaNavi();

    Ref<ZiVuriScreen_Area> m_screen;
    Ptr<RunningRoutine> m_sequence;
    float fTimeAniArea = 0;  // the log time at which the intro ends; 0 before it
};

/// Whether one of the two lessons is played that open the second season: they take the place of all that.
bool CheckSeason2Tutorial();
