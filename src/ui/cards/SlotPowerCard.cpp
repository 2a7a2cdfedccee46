/*
 * Shows one power from data that its list shares with the card. A change reaches the screen in two
 * ways: the card's setters write into the data and redraw at once, while others change the data
 * and raise `isUpdateSlot`, which the next update picks up. The tooltip is filled separately, when
 * the card is given its data.
 */
#include "ui/cards/SlotPowerCard.h"

#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "engine/draw/Sprite.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "engine/screen/controls/Slider.h"
#include "framework/AudioController.h"
#include "framework/elements/UiElements.h"
#include "ui/tooltips/bl_ToolTipItem.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

COMPONENT(SlotPowerCard, Component)
FIELDS(cardPanel, emptySlotBG, cardButton, cardIcon, bgRemainTurn, cardDisable, cardName, cardDesc, cardLevel,
       textRemainTurn, sliderCooltime, tooltipItem)
NEEDS(cardPanel);

SlotPowerShowData::SlotPowerShowData(int SkillID) : skillIndex(SkillID) {
    // Without a valid ID or a table `skillData` stays empty, and the card shows its empty slot.
    auto table = SkillID > 0 ? DataStage_Empower::Instance() : nullptr;
    if (table) skillData = table->GetResource(SkillID);
}

void SlotPowerCard::OnCreate() {
    // Does not add a second handler to a button that has one.
    if (cardButton && !cardButton->click.HasBound())
        cardButton->click.Add(this, &SlotPowerCard::OnClickSlotCard);
    if (cardDesc) SetTooltip(false);  // it is on the card already
}

void SlotPowerCard::SetCardData(Ptr<SkillShowData> data, bool ischeckshow) {
    skillShowData = std::move(data);
    // The link back is made only on request, so the same data can be shown on further cards
    // without losing the card it knows.
    if (skillShowData && ischeckshow) skillShowData->slotCard = this;
    UpdateCardData();
    UpdateTooltip();
}

void SlotPowerCard::OnUpdate() {
    if (skillShowData && skillShowData->isUpdateSlot) UpdateCardData();
}

void SlotPowerCard::UpdateCardData() {
    // Cleared before the check for an empty card; otherwise such a card would come back here on
    // each update.
    if (skillShowData) skillShowData->isUpdateSlot = false;
    // Data alone is not enough: its ID may have had no row in the table.
    bool isFilled = skillShowData && skillShowData->skillData;
    SetUI_ActiveSelf(emptySlotBG, !isFilled);
    SetUI_ActiveSelf(cardPanel, isFilled);
    if (!isFilled) return;

    const SkillShowData& data = *skillShowData;
    auto& row = data.skillData->excelData;
    SetUI_ImageEnabled(cardIcon, ResManager::GetResSprite(row.icon));
    SetUI_Text(cardName, row.name);
    SetUI_Text(cardDesc, row.desc);
    SetUI_ActiveSelf(cardLevel, data.skillLevel > 0);
    // The text is left alone at level 0, where the label is hidden anyway.
    if (data.skillLevel > 0) SetUI_Text(cardLevel, GetMsg(22203, {data.skillLevel}));
    SetUI_Slider(sliderCooltime, data.cooltime);
    // A wait of 0.25 shows a quarter of the slider; at 0 the slider disappears.
    SetUI_ActiveSelf(sliderCooltime, data.cooltime > 0);
    SetUI_Text(textRemainTurn, std::to_string(data.remainTurn));
    SetUI_ActiveSelf(bgRemainTurn, data.remainTurn > 0);
    SetUI_ActiveSelf(cardDisable, data.isCardDisable);
}

void SlotPowerCard::SetSliderCooltime(float cooltime) {
    // The value lives in the data, not in the card, so without data it is dropped rather than kept
    // for later. The same goes for the two setters below.
    if (!skillShowData) return;
    skillShowData->cooltime = cooltime;
    UpdateCardData();
}
void SlotPowerCard::SetRemainTurn(int turns) {
    if (!skillShowData) return;
    skillShowData->remainTurn = turns;
    UpdateCardData();
}
void SlotPowerCard::SetCardDisable(bool isDisabled) {
    if (!skillShowData) return;
    skillShowData->isCardDisable = isDisabled;
    UpdateCardData();
}

void SlotPowerCard::OnClickSlotCard() {
    Ptr<SkillShowData> data = skillShowData;  // the handler may take it from the card
    // Checked before the sound, so a disabled card, or one without a handler, stays silent.
    if (!data || !slotClickHandler || data->isCardDisable) return;
    AudioController::PlayEffect("CLICK_skill");
    slotClickHandler(data);
}

// The tooltip

void SlotPowerCard::UpdateTooltip() {
    if (!tooltipItem) return;
    Ptr<const DataStage_Empower::groupData> power = skillShowData ? skillShowData->skillData : nullptr;
    // An empty text replaces that of the power shown before, which would otherwise remain on a
    // reused card.
    if (!power || power->excelData.name.empty()) return tooltipItem->Set_Text("");
    tooltipItem->Set_Text(GetMsg(20323, {power->excelData.name, power->excelData.desc}), {},
                          bl_ToolTipItem::EffectsOf(power->listSystemEffect, true));
}

void SlotPowerCard::SetTooltip(bool isEnable) {
    SetUI_Enable(tooltipItem, isEnable);
}
bool SlotPowerCard::IsShowTooltip() const {
    // False, too, for a card that has no tooltip.
    return tooltipItem && tooltipItem->IsShowToolTip();
}
