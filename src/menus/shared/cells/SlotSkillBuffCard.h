#pragma once
#include <functional>

#include "data/main/DataMain_SystemEffect.h"
#include "menus/shared/Card.h"

class Button;
class Image;
class Label;

/// One kind of effect as a chip that can be ticked: the kit's `SlotSkillBuffCard`.
class SlotSkillBuffCard : public Card {
public:
    void SetCardData(Ptr<const DataMain_SystemEffect::groupData> effect);
    void OnClickSlotCard();

    Ptr<const DataMain_SystemEffect::groupData> buffSystemEffect;
    std::function<void(SlotSkillBuffCard&)> checkClickHandler;
    std::function<bool(SlotSkillBuffCard&)> checkToggleHandler;  // whether it is ticked

protected:
    void Draw() override;

    Ref<Object> cardPanel, slotCheck;
    Ref<Image> itemImage;
    Ref<Label> itemDesc;
};
