/*
 * Shows one effect's icon and description as a chip, and leaves both the tick and the click to
 * handlers from outside, so the card keeps no ticked state of its own.
 */
#include "menus/shared/cells/SlotSkillBuffCard.h"

#include "data/ResManager.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"

using namespace UtilFunction;

COMPONENT(SlotSkillBuffCard, Card)
FIELDS(cardPanel, slotCheck, itemImage, itemDesc) HANDLERS(OnClickSlotCard);

void SlotSkillBuffCard::SetCardData(Ptr<const DataMain_SystemEffect::groupData> effect) {
    buffSystemEffect = std::move(effect);
    MarkDue();
}

void SlotSkillBuffCard::Draw() {
    SetUI_ActiveSelf(cardPanel, static_cast<bool>(buffSystemEffect));
    if (!buffSystemEffect) return;
    SetUI_Text(itemDesc, buffSystemEffect->excelData.buff_efx_desc_ingame);
    SetUI_ImageEnabled(itemImage, ResManager::GetResSprite(buffSystemEffect->excelData.buff_efx_image));
    SetUI_ActiveSelf(slotCheck, checkToggleHandler && checkToggleHandler(*this));
}

void SlotSkillBuffCard::OnClickSlotCard() {
    // The tick is asked for anew at the next drawing, since the handler may change what counts as
    // ticked.
    MarkDue();
    if (buffSystemEffect && checkClickHandler) checkClickHandler(*this);
}
