#pragma once
#include <functional>

#include "menus/shared/Card.h"
#include "menus/shared/cells/SkillShowData.h"

class Button;
class Image;
class Label;
class Slider;
class bl_ToolTipItem;

/// A skill, in the menus and on the battle's bar: the kit's `SlotSkillCard`. Its tooltip explains the skill
/// and its effects. Every part is optional.
class SlotSkillCard : public Card {
public:
    using SkillShowData = ::SkillShowData;

    /// Without data the card is empty. `ischeckshow`: the data knows its card from then on.
    void SetCardData(Ptr<SkillShowData> data, bool ischeckshow = false);
    void SetSkill(int SkillID, bool isLocked = false) { SetCardData(New<SkillShowData>(SkillID, isLocked)); }
    void UpdateCardData();  // draws at once

    // What a battle sets. Without data they read as 0, and are not set.
    float SliderCooltime() const { return skillShowData ? skillShowData->cooltime : 0; }
    int RemainTurn() const { return skillShowData ? skillShowData->remainTurn : 0; }
    bool isCardDisable() const { return skillShowData && skillShowData->isCardDisable; }
    bool isSelect() const { return skillShowData && skillShowData->isSelect; }
    int BossRaidSkillState() const { return skillShowData ? skillShowData->bossRaidSkillState : 0; }
    void SetSliderCooltime(float share) { Change(&SkillShowData::cooltime, share); }
    void SetRemainTurn(int turns) { Change(&SkillShowData::remainTurn, turns); }
    void SetCardDisable(bool isDisabled) { Change(&SkillShowData::isCardDisable, isDisabled); }
    void SetSelect(bool isSelected) { Change(&SkillShowData::isSelect, isSelected); }
    void SetBossRaidSkillState(int state) { Change(&SkillShowData::bossRaidSkillState, state); }

    void SetTooltip(bool isEnable);
    bool IsShowTooltip() const;
    void OnClickSlotCard();

    void OnCreate() override;
    void OnEnable() override { MarkDue(); }
    void OnLateUpdate() override;

    std::function<void(const Ptr<SkillShowData>&)> slotClickHandler;
    std::function<bool(const Ptr<SkillShowData>&)> slotChoiceHandler;  // whether it is the chosen one
    bool isShowLevel = true;
    Ptr<SkillShowData> skillShowData;

    Ref<Object> cardPanel, emptySlotBG;
    Ref<Button> cardButton;
    Ref<Image> cardIcon;
    Ref<Label> cardLevel, textRemainTurn;
    Ref<Slider> sliderCooltime;
    Ref<Object> cardSelect, bgLevel, bgLeader, cardPassive, bgRemainTurn, cardDisable, cardLockPanel,
        cardRest, cardHeadup;
    Ref<bl_ToolTipItem> tooltipItem;

protected:
    void Draw() override { UpdateCardData(); }

private:
    template <class T>
    void Change(T SkillShowData::* field, T value) {
        if (skillShowData && std::exchange((*skillShowData).*field, value) != value) MarkDue();
    }
    void UpdateTooltip();
};
