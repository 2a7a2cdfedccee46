/*
 * Draws one background as a card and fills a list with a card for each row of the background
 * table. ShowAll gives the cards their number and click handler; SetSlotData stores the number and
 * marks the card as due, and Draw looks the row up again from that number. A tap hands the number
 * back to the handler.
 */
#include "menus/shared/cells/SlotShowRoomBGCard.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/main/heroes/DataMain_showroombg.h"
#include "data/stage/DataStage_Difficulty.h"
#include "data/stage/DataStage_StageBase.h"
#include "data/stage/StageRows.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/CardList.h"
#include "util/stage/StageQueries.h"

using ResManagerMessage::GetMsg;
using namespace UtilFunction;

COMPONENT(SlotShowRoomBGCard, Card)
FIELDS(m_BGName, m_SelectImage, m_ThumbnailImage, m_SlotButton)
HANDLERS(OnClickSlotCard) NEEDS(m_ThumbnailImage);

void SlotShowRoomBGCard::ShowAll(CardList& list, int chosenNo, const ItemClickHandler& choose) {
    std::vector<int> numbers;
    for (auto& row : DataMain_showroombg::Instance()->GetResEnumerator()) numbers.push_back(row.excelData.No);
    // Captures by copy, so the callback stays valid even if the list fills a card after this call
    // has returned.
    list.Show<SlotShowRoomBGCard>(numbers, [=](SlotShowRoomBGCard& card, int number) {
        card.SetSlotData(number, chosenNo);
        card.slotClickHandler = choose;
    });
}

void SlotShowRoomBGCard::SetSlotData(int number, int chosenNo) {
    nNo = number;
    isSelected = number == chosenNo;
    MarkDue();
}

void SlotShowRoomBGCard::Draw() {
    constexpr int WON_BY_STAGE = 25193;
    auto background = FindRowOf<DataMain_showroombg>(nNo);
    if (!background) return GetObject().SetActive(false);
    auto& row = background->excelData;
    std::string name = GetMsg(row.Name);
    auto stage = RowOf<DataStage_StageBase>(row.StageIndex);
    // The line about the stage needs both the stage's row and its difficulty's; if either is
    // missing, the name stands alone.
    if (auto difficulty = stage ? RowOf<DataStage_Difficulty>(stage->excelData.difficulty) : nullptr)
        name += "\n" +
                GetMsg(WON_BY_STAGE, {NumberedName(stage->excelData), difficulty->excelData.difficulty_name});
    SetUI_Text(m_BGName, name);
    // A background without a stage row can be chosen at once.
    SetUI_ButtonInteractable(m_SlotButton, !stage || IsStageCleared(row.StageIndex));
    SetUI_ActiveSelf(m_SelectImage, isSelected);
    if (!row.Icon.empty()) m_ThumbnailImage->SetSprite(row.Icon);
}

void SlotShowRoomBGCard::OnClickSlotCard() {
    if (slotClickHandler) slotClickHandler(nNo);
}
