/*
 * Places reward cells along a gauge, using one scale for the gauge's value and the cells'
 * positions. Each call clears the old cells and builds them anew from the templates.
 */
#include "menus/shared/RewardTrack.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/controls/Slider.h"

COMPONENT(RewardTrack, Component) FIELDS(m_gauge, m_templates, m_cells) NEEDS(m_gauge, m_templates, m_cells);

void RewardTrack::ShowSteps(const std::vector<Step>& steps, int progress, const Cells::Fill& fill, int from,
                            int to) {
    if (to <= from && !steps.empty()) to = steps.back().require;
    auto shareOf = [=](int count) {
        // With from 10 and to 30, a count of 15 gives 0.25. The divisor is at least 1, so an empty
        // range does not divide by zero.
        return std::clamp(static_cast<float>(count - from) / static_cast<float>(std::max(to - from, 1)), 0.f,
                          1.f);
    };
    m_gauge->SetValue(shareOf(progress));
    Cells::Clear(m_cells);
    auto firstToClaim = std::ranges::find(steps, _tagQUESTSTATUS::CLEAR, &Step::status);
    for (auto step = steps.begin(); step != steps.end(); ++step) {
        // With a single template, ChildCount() - 1 is 0 and both cases use the same one.
        Ref<Object> original = m_templates->Child(step == firstToClaim ? m_templates->ChildCount() - 1 : 0);
        Object& cell = Cells::Add(m_cells, original, static_cast<int>(step - steps.begin()), fill, "Reward");
        Anchors anchors = cell.GetAnchors();
        anchors.min.x = anchors.max.x = shareOf(step->require);
        anchors.pivot.x = 0.5f;
        anchors.offset.x = 0;
        cell.SetAnchors(anchors);
    }
}
