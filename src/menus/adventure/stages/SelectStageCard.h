#pragma once
#include <functional>

#include "data/stage/DataStage_StageBase.h"
#include "engine/objects/Component.h"

class Button;
class Figure;
class Label;
class SlotItemCard;

/// A stage on the road through its area: its stars, its boss, and what its first clear gives.
class SelectStageCard : public Component {
public:
    void SetStage(const Ptr<const DataStage_StageBase::groupData>& stage);
    void SetChosen(bool isChosen);

    int nStageIndex = 0;
    std::function<void(int nStageIndex)> slotClickHandler;
    Ref<SlotItemCard> sItemCard;  // holds nothing once the stage was cleared

protected:
    void OnClickSlotCard();

    Ref<Button> SelectButton;
    std::vector<Ref<Object>> StarIcon;
    Ref<Label> StageName, m_number;
    Ref<Object> NextStageEffect, BossIcon, m_lock;
    Ref<Figure> heroPos0_object;

private:
    void DrawBoss(bool isBoss);
};
