#pragma once
#include <functional>

#include "data/quest/DataQuest_Achievement.h"
#include "menus/shared/Card.h"

class Label;
class SlotItemCard;

/// A quest on the chart of a guide: locked, under way, to be claimed, or finished.
class SlotGuideCard : public Card {
public:
    void SetCardData(const DataQuest_Achievement::Quest& quest, bool isSelected);

    std::function<void()> clickHandler;

protected:
    void Draw() override;
    void OnButton() { clickHandler(); }

    Ref<SlotItemCard> slotItemCard;
    Ref<Label> Title;
    Ref<Object> Complete, RedDot, Blue, Select;

private:
    DataQuest_Achievement::Quest m_quest;
    bool m_isSelected = false;
};
