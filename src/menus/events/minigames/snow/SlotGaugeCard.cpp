/*
 * Fills one step of a gauge with what its caller hands over, working nothing out itself except the
 * look of a finished step.
 */
#include "menus/events/minigames/snow/SlotGaugeCard.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/cells/SlotItemCard.h"

COMPONENT(SlotGaugeCard, Component)
FIELDS(slotItemCard, AmountText, CountText, Complete, Line) NEEDS(slotItemCard, CountText, Complete, Line);

void SlotGaugeCard::SetCardData(int nItemID, int nItemCnt, _tagQUESTSTATUS eStatus, bool isDrawLine,
                                const std::string& sCountText) {
    // Only FINISH counts as done; every other status gives the same plain look, whether the step
    // is near or far.
    bool isFinished = eStatus == _tagQUESTSTATUS::FINISH;
    slotItemCard->SetItem(nItemID);
    UtilFunction::SetUI_TextNumber(AmountText, nItemCnt);
    CountText->SetText(isFinished ? "<color=#ffe682>" + sCountText + "</color>" : sCountText);
    Line->SetActive(isDrawLine);
    Complete->SetActive(isFinished);
}
