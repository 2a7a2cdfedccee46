#pragma once
#include "engine/objects/Component.h"

class Label;
class SlotItemCard;
struct RuneData;

/// A rune to be read: its card, name, options and the bonus of its set. The kit's `RuneSummary`.
class RuneSummary : public Component {
public:
    void Show(const Ptr<RuneData>& rune);

protected:
    Ref<SlotItemCard> slotItemCard;
    Ref<Label> uiItemName, uiItemGrade, uiItemDesc, uiItemDescSub, uiItemSetOp_0;
    std::vector<Ref<Label>> listRuneItems;  // its further options
};
