#pragma once
#include <string>

#include "engine/objects/Component.h"
#include "state/quest/QuestData.h"

class Label;
class SlotItemCard;

/// A step of an upright gauge, with its reward, which comes by itself.
class SlotGaugeCard : public Component {
public:
    void SetCardData(int nItemID, int nItemCnt, _tagQUESTSTATUS eStatus, bool isDrawLine,
                     const std::string& sCountText);

protected:
    Ref<SlotItemCard> slotItemCard;
    Ref<Label> AmountText, CountText;
    Ref<Object> Complete, Line;
};
