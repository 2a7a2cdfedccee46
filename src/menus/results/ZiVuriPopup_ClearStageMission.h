#pragma once
#include "menus/shared/MenuScene.h"

class Image;
class Label;
struct StageClearGrade;

/// After a stage of the adventure: its stars come down, one for each mission that was met. It closes by
/// itself, into the battle's result. Takes `List{StageClearGrade, hero's id, his awakening}`, or the grade
/// alone.
class ZiVuriPopup_ClearStageMission : public MenuScene {
public:
    void OnSet(const Value& data) override;
    void OnKeyBack() override {}

protected:
    std::vector<Ref<Object>> m_stars, m_ticks;
    std::vector<Ref<Label>> missionTextList;
    Ref<Image> m_hero;
    float m_CloseTime = 3;

private:
    void DrawMissions(const StageClearGrade& grade);
    Routine InitDrawUI(Ptr<StageClearGrade> grade);
};
