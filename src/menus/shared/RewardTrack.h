#pragma once
#include <vector>

#include "menus/shared/Cells.h"
#include "state/quest/QuestData.h"

class Slider;

/// A gauge with a cell at each reward: the kit's `RewardTrack`. Inside stands the template of the cells, and
/// after it perhaps a larger one, for the first reward that can be claimed. Cells are named "Reward_000".
///
///     m_Track->Show<SlotQuestGaugeCard>(steps, stars, [](auto& card, const RewardTrack::Step& step) { … });
class RewardTrack : public Component {
public:
    struct Step {
        int id = 0;  // of its quest or item, for the cell
        int require = 0;
        _tagQUESTSTATUS status = _tagQUESTSTATUS::PROGRESS;
    };

    /// The gauge runs from `from` to `to`, or without that to what the last step requires.
    template <class Cell, class F>
    void Show(const std::vector<Step>& steps, int progress, F fill, int from = 0, int to = 0) {
        ShowSteps(steps, progress, Cells::FromItems<Cell>(steps, fill), from, to);
    }

protected:
    Ref<Slider> m_gauge;
    Ref<Object> m_templates, m_cells;

private:
    void ShowSteps(const std::vector<Step>& steps, int progress, const Cells::Fill& fill, int from, int to);
};
