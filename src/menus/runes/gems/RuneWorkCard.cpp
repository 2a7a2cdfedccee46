/*
 * Shows one gem and passes a tap on it to whoever filled the card. SetCardData fills the inner
 * item card at once and marks this one as due; Draw then writes the texts and marks from what was
 * stored.
 */
#include "menus/runes/gems/RuneWorkCard.h"

#include "data/ResManagerMessage.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "ui/overlays/UIToastMsg.h"
#include "util/item/RuneGems.h"

using namespace UtilFunction;

COMPONENT(RuneWorkCard, Card)
FIELDS(slotItemCard, itemDesc, m_Name, DisableBG, slotCheck) HANDLERS(OnClickSlotCard) NEEDS(slotItemCard);

void RuneWorkCard::SetCardData(Ptr<ItemShowData> gem, bool isChosen, std::function<void()> tapped) {
    itemShowData = std::move(gem);
    m_isChosen = isChosen;
    checkClickHandler = std::move(tapped);
    slotItemCard->SetCardData(itemShowData);
    MarkDue();
}

void RuneWorkCard::Draw() {
    auto& gem = itemShowData->itemBaseData->excelData;
    std::string range = RuneGems::RangeOf(gem);
    SetUI_Text(itemDesc, range.empty() ? gem.desc : range);
    SetUI_Text(m_Name, gem.name);
    SetUI_ActiveSelf(DisableBG, itemShowData->nMsgValue1 > 0);
    SetUI_ActiveSelf(slotCheck, m_isChosen);
}

void RuneWorkCard::OnClickSlotCard() {
    if (!itemShowData) return;
    if (int why = itemShowData->nMsgValue1) return UIToastMsg::ShowToolTip(ResManagerMessage::GetMsg(why));
    // The handler is copied first, since it may fill this card anew and so replace
    // `checkClickHandler` while that is still running.
    if (auto handler = checkClickHandler) handler();
}
