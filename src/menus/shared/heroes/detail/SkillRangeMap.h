#pragma once
#include "data/hero/DataHero_SkillBase.h"
#include "engine/objects/Component.h"

/// Where a skill reaches, on a small field of hexes with the hero in its middle: the kit's `SkillRangeMap`.
class SkillRangeMap : public Component {
public:
    void Show(const DataHero_SkillBase::groupData& skill);
    static glm::vec2 GetMapPoint(int x, int y);  // odd rows lie half a hex to the right

protected:
    Ref<Object> m_View;  // all of the field
    Ref<Object> uiStageMap, uiTargetRange;
    Ref<Object> uiRangeDisp4;  // explains the area, while there is one
    Ref<Object> m_GridCell, m_RingCell, m_TargetCell, m_AreaCell;

private:
    void BringMarksIntoView();
};
