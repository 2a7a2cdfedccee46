/*
 * Draws a skill's reach on a field of hexes, with the hero at place 0,0 and the target straight to
 * the right of it. Show lays the grid once, then for each skill replaces the marks: the ring of
 * places at the skill's distance, the area around the target and the target itself. All of them
 * are copies of a cell, placed by GetMapPoint. BringMarksIntoView runs last, because it measures
 * the marks that Show has just laid.
 */
#include "menus/shared/heroes/detail/SkillRangeMap.h"

#include <set>

#include "data/hero/DataHero_TargetRange.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/objects/ComponentClass.h"
#include "framework/elements/Hierarchy.h"

COMPONENT(SkillRangeMap, Component)
FIELDS(m_View, uiStageMap, uiTargetRange, uiRangeDisp4, m_GridCell, m_RingCell, m_TargetCell, m_AreaCell)
NEEDS(m_View, uiStageMap, uiTargetRange, m_GridCell, m_RingCell, m_TargetCell, m_AreaCell);

namespace {

constexpr glm::vec2 RANGE_HEX{30, 26};

void PutRangeHex(const Ref<Object>& parent, const Ref<Object>& cell, int x, int y) {
    Object& copy = *UtilFunction::AddChild(parent, cell, true);
    copy.SetName(Format("{0}_[{1},{2}]", cell->Name(), x, y));
    copy.SetPosition({SkillRangeMap::GetMapPoint(x, y), 0});
    copy.SetActive(true);
}

}  // namespace

glm::vec2 SkillRangeMap::GetMapPoint(int x, int y) {
    // Also works for rows above the hero, as -1 % 2 is -1 and so counts as odd: place 1,-1 gives
    // (1.5, -1) * (30, 26) = (45, -26).
    return (glm::vec2(x, y) + glm::vec2(y % 2 ? 0.5f : 0, 0)) * RANGE_HEX;
}

void SkillRangeMap::Show(const DataHero_SkillBase::groupData& skill) {
    constexpr int ROWS = 3, COLUMNS = 4;  // on each side of the hero
    constexpr int FARTHEST = 12;          // beyond that nothing of a ring is seen
    if (uiStageMap->ChildCount() == 0)
        for (int y = -ROWS; y <= ROWS; ++y)
            for (int x = -COLUMNS; x <= (y % 2 ? COLUMNS - 1 : COLUMNS); ++x)
                PutRangeHex(uiStageMap, m_GridCell, x, y);

    // The old marks must go first, since the children of uiTargetRange are what BringMarksIntoView
    // measures.
    UtilFunction::DestroyChild(uiTargetRange, true);
    auto& row = skill.excelData;
    int distance = std::min(row.distance, FARTHEST);
    auto area = row.range_code > 0 ? DataHero_TargetRange::Instance()->FindResource(
                                         row.range_code, row.range_type >= 1 ? row.distance : 0, 0)
                                   : nullptr;
    std::set<std::pair<int, int>> covered;  // two marks on one place would mix their colours
    if (distance > 0) covered.emplace(distance, 0);
    if (area)
        for (auto [x, y] : area->listTargetOffset) covered.emplace(distance + x, y);
    // Dividing by RANGE_HEX leaves the half step of odd rows but makes both axes count alike. For
    // distance 2, place 1,1 has the length of (1.5, 1), about 1.8, and is on the ring; 2,1 has
    // about 2.7 and is not.
    for (int x = -distance; x <= distance; ++x)
        for (int y = -distance; y <= distance; ++y)
            if (!covered.contains({x, y}) &&
                ToInt(RoundHalfEven(glm::length(GetMapPoint(x, y) / RANGE_HEX))) == distance)
                PutRangeHex(uiTargetRange, m_RingCell, x, y);

    UtilFunction::SetActiveObject(uiRangeDisp4, area && !area->listTargetOffset.empty());
    if (area)
        for (auto [x, y] : area->listTargetOffset)
            if (x != 0 || y != 0 || distance == 0) PutRangeHex(uiTargetRange, m_AreaCell, distance + x, y);
    if (distance > 0) PutRangeHex(uiTargetRange, m_TargetCell, distance, 0);
    BringMarksIntoView();
}

/// A wide area behind a distant target lies beyond the map: it moves over, and shrinks when it must.
void SkillRangeMap::BringMarksIntoView() {
    constexpr glm::vec2 HALF_A_HEX{15, 17}, SOFT_EDGES{16, 8};
    glm::vec2 low{0}, high{0};
    for (int i = 0; i < uiTargetRange->ChildCount(); ++i) {
        glm::vec2 place = uiTargetRange->Child(i)->Position();
        low = glm::min(low, place - HALF_A_HEX);
        high = glm::max(high, place + HALF_A_HEX);
    }
    // Low and high began at 0, so the hero is kept in view too. With a room 284 wide and marks
    // from -15 to 255 the scale stays 1, edge is 142 and the offset becomes 142 - 255 = -113.
    glm::vec2 room = m_View->Parent()->Size() - SOFT_EDGES, fit = room / (high - low);
    float scale = std::min({1.f, fit.x, fit.y});
    glm::vec2 edge = room / (2 * scale);
    m_View->SetScale({scale, scale, 1});
    Anchors middle = m_View->GetAnchors();
    middle.offset = glm::clamp(glm::vec2(0), -edge - low, edge - high) * scale;
    m_View->SetAnchors(middle);
}
