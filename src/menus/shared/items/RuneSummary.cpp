/*
 * Shows one rune in full: its card, name, grade, main and sub effects, its options and the bonus
 * of its set. Labels that have nothing to show are given an empty text, so the same object can
 * show one rune after another.
 */
#include "menus/shared/items/RuneSummary.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/DataItem_Item_SetData.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/cells/SlotItemCard.h"

using namespace UtilFunction;

COMPONENT(RuneSummary, Component)
FIELDS(slotItemCard, uiItemName, uiItemGrade, uiItemDesc, uiItemDescSub, uiItemSetOp_0, listRuneItems)
NEEDS(slotItemCard);

void RuneSummary::Show(const Ptr<RuneData>& rune) {
    constexpr int BONUS_OF_SET = 20181;
    rune->FindBaseData();
    slotItemCard->SetCardData(New<ItemShowData>(rune));
    SetUI_Text(uiItemName, rune->runeNameText);
    SetUI_Text(uiItemGrade, rune->runeGradeText);
    SetUI_Text(uiItemDesc, rune->runeMainEffectText);
    SetUI_Text(uiItemDescSub, rune->sRuneSubOptionData->EffectText);
    std::vector<std::string> options;
    for (auto& [place, option] : rune->dRuneOptionDatas->Datas) options.push_back(option->EffectText);
    // Matches the options to the labels: with 2 options and 4 labels the last two get empty texts,
    // and options beyond the labels are dropped.
    options.resize(listRuneItems.size());
    for (size_t i = 0; i < options.size(); ++i) listRuneItems[i]->SetText(options[i]);
    auto set =
        rune->itemBaseData ? RowOf<DataItem_Item_SetData>(rune->itemBaseData->excelData.setIndex) : nullptr;
    SetUI_Text(uiItemSetOp_0,
               set ? ResManagerMessage::GetMsg(BONUS_OF_SET,
                                               {set->excelData.set_piece_required, set->strRuneSetDesc})
                   : "");
}
