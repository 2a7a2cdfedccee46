#pragma once
#include <functional>

#include "engine/objects/Component.h"
#include "ui/cards/SlotPowerShowData.h"

class Button;
class Image;
class Label;
class Slider;
class bl_ToolTipItem;

/// One power of a stage's enemies: its icon, name and level, and in battles how long it waits. Its tooltip
/// explains it and the effects that it brings.
class SlotPowerCard : public Component {
public:
    using SkillShowData = SlotPowerShowData;
    using SlotClickHandler = std::function<void(const Ptr<SkillShowData>& data)>;

    /// Without data the card is empty. `ischeckshow`: the data knows its card from then on.
    void SetCardData(Ptr<SkillShowData> data, bool ischeckshow = false);
    void SetSliderCooltime(float cooltime);
    void SetRemainTurn(int turns);
    void SetCardDisable(bool isDisabled);
    void SetTooltip(bool isEnable);
    bool IsShowTooltip() const;

    SlotClickHandler slotClickHandler;

    void OnCreate() override;
    void OnUpdate() override;

protected:
    void UpdateCardData();
    void UpdateTooltip();
    void OnClickSlotCard();

    Ref<Object> cardPanel, emptySlotBG;
    Ref<Button> cardButton;
    Ref<Image> cardIcon, bgRemainTurn, cardDisable;
    Ref<Label> cardName, cardDesc, cardLevel, textRemainTurn;
    Ref<Slider> sliderCooltime;
    Ref<bl_ToolTipItem> tooltipItem;

private:
    Ptr<SkillShowData> skillShowData;
};
