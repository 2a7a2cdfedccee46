/*
 * Draws a skill from a shared SkillShowData and builds the tooltip that explains it. The setters
 * mark the card as due and OnLateUpdate draws it; it also does so when the data raises
 * isUpdateSlot, so code that holds only the data can refresh the card. The tooltip's text is built
 * in SetCardData, not on each drawing. Without data, or without skillData in it, the empty slot is
 * shown.
 */
#include "menus/shared/cells/SlotSkillCard.h"

#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "engine/base/Format.h"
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

COMPONENT(SlotSkillCard, Card)
FIELDS(isShowLevel, cardPanel, emptySlotBG, cardButton, cardIcon, cardLevel, textRemainTurn, sliderCooltime,
       cardSelect, bgLevel, bgLeader, cardPassive, bgRemainTurn, cardDisable, cardLockPanel, cardRest,
       cardHeadup, tooltipItem);

SkillShowData::SkillShowData(int SkillID, bool Lock)
    : SkillShowData(SkillID, Lock, DataHero_SkillBase::Instance()->GetResource(SkillID)) {}

void SlotSkillCard::OnCreate() {
    // A click that is already bound is kept; adding this handler to it would answer one tap twice.
    if (cardButton && !cardButton->click.HasBound())
        cardButton->click.Add(this, &SlotSkillCard::OnClickSlotCard);
    if (tooltipItem) tooltipItem->tooltipEventHandler = Safe([this](bool) { MarkDue(); });
}

void SlotSkillCard::OnLateUpdate() {
    if (skillShowData && skillShowData->isUpdateSlot) MarkDue();
    DrawIfDue();
}

void SlotSkillCard::SetCardData(Ptr<SkillShowData> data, bool ischeckshow) {
    if (data) data->bossRaidSkillState = BossRaidSkillState();  // it belongs to the place, not to the skill
    // Has to come before the move below, after which data can no longer be used.
    if (data && ischeckshow) data->slotCard = this;
    skillShowData = std::move(data);
    MarkDue();
    UpdateTooltip();
}

void SlotSkillCard::UpdateCardData() {
    // Cleared before the early return, so an empty slot resets it too; left set, it would make
    // OnLateUpdate redraw the card on every frame.
    if (skillShowData) skillShowData->isUpdateSlot = false;
    bool isFilled = skillShowData && skillShowData->skillData;
    SetUI_ActiveSelf(emptySlotBG, !isFilled);
    SetUI_ActiveSelf(cardPanel, isFilled);
    if (!isFilled) return;

    SkillShowData& data = *skillShowData;
    auto& row = data.skillData->excelData;
    SetUI_ImageEnabled(cardIcon, ResManager::GetResSprite(row.icon));
    SetUI_Text(cardLevel, Format("{0}/{1}", row.skill_lv, row.skill_maxlv));
    SetUI_ActiveSelf(bgLevel, isShowLevel);
    // A leader skill shows the leader badge alone, even if its row is passive as well.
    SetUI_ActiveSelf(cardPassive, row.is_passive != 0 && row.leaderskill < 1);
    SetUI_ActiveSelf(bgLeader, row.leaderskill > 0);

    // The answer is stored in the shared data, so isSelect() agrees with what is drawn. Without a
    // handler, the value from SetSelect stands.
    if (slotChoiceHandler) data.isSelect = slotChoiceHandler(skillShowData);
    SetUI_ActiveSelf(cardSelect, data.isSelect);
    SetUI_Slider(sliderCooltime, data.cooltime);
    SetUI_ActiveSelf(sliderCooltime, data.cooltime > 0);
    SetUI_Text(textRemainTurn, std::to_string(data.remainTurn));
    SetUI_ActiveSelf(bgRemainTurn, data.remainTurn > 0);
    SetUI_ActiveSelf(cardDisable, data.isCardDisable);
    SetUI_ActiveSelf(cardLockPanel, data.bLock);
    // In state -1, a cooltime of 0 shows cardRest, while 0.5 shows the slider instead.
    SetUI_ActiveSelf(cardRest, data.cooltime == 0 && data.bossRaidSkillState == -1);
    SetUI_ActiveSelf(cardHeadup, data.bossRaidSkillState == 1);
}

void SlotSkillCard::OnClickSlotCard() {
    Ptr<SkillShowData> data = skillShowData;  // the handler may take it from the card
    // A disabled card gives neither sound nor callback. A locked one still does, so bLock is left
    // to the handler.
    if (!data || !slotClickHandler || data->isCardDisable) return;
    AudioController::PlayEffect("CLICK_skill");
    slotClickHandler(data);
}

void SlotSkillCard::UpdateTooltip() {
    constexpr int NAME_OVER_TEXT = 20323, COOLDOWN = 20324;
    using enum DataHero_SkillBase::SkillType;
    if (!tooltipItem) return;
    if (!skillShowData || !skillShowData->skillData) return tooltipItem->Set_Text("");

    auto& skill = *skillShowData->skillData;
    auto& row = skill.excelData;
    // Passive skills get no colour. Otherwise one that harms is red with bg_skill_a and one that
    // helps is blue with bg_skill_d; a skill of another type stays plain, without an icon.
    bool harms = row.is_passive != 1 && (skill.eSkillType == Attack || skill.eSkillType == Debuff);
    bool helps = row.is_passive != 1 && (skill.eSkillType == Buff || skill.eSkillType == Heal);
    std::string name = Format(harms   ? "<color=#ff5050>{0}</color>"
                              : helps ? "<color=#64c8ff>{0}</color>"
                                      : "{0}",
                              row.skillname);
    std::string text = row.skillname.empty() ? "" : GetMsg(NAME_OVER_TEXT, {name, row.skilldesc});
    if (row.skill_cool > 0) text += "\n" + GetMsg(COOLDOWN, {row.skill_cool});
    Ptr<Sprite> icon =
        harms || helps ? ResManager::GetResSprite(harms ? "bg_skill_a" : "bg_skill_d") : nullptr;
    tooltipItem->Set_Text(text, icon, bl_ToolTipItem::EffectsOf(skill.listSystemEffect, row.is_passive > 0));
}

void SlotSkillCard::SetTooltip(bool isEnable) {
    SetUI_Enable(tooltipItem, isEnable);
}

bool SlotSkillCard::IsShowTooltip() const {
    return tooltipItem && tooltipItem->IsShowToolTip();
}
