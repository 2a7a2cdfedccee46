/*
 * Fills one rune view from either a rune or any other inventory item. `ShowItem` hands real runes
 * on to `Show` and describes the rest itself; both draw the card from a fresh `ItemShowData`. The
 * view may have shown something else before, so each of the two also blanks the labels and marks
 * that it has no content for.
 */
#include "menus/shared/runes/RuneDescription.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "menus/shared/runes/RuneSetMark.h"
#include "state/item/ItemStore.h"
#include "util/item/RuneGems.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

COMPONENT(RuneOptionRow, Component) FIELDS(rune_desc, rune_up, rune_refresh);
COMPONENT(RuneDescription, Component)
FIELDS(slotItemCard, uiItemName, uiItemGrade, uiItemDesc, uiItemDescSub, uiItemSetOp_0, uiItemText,
       listRuneItems, m_SetMark, m_RuneLock, m_RuneUnLock);
COMPONENT(RuneDetailInfoPanel, RuneDescription);
COMPONENT(RuneInfoPanel, RuneDescription);
COMPONENT(SlotRuneInfoCard, RuneDescription);

void RuneOptionRow::Show(const Ptr<RuneOptionData>& option, bool isConverted) {
    constexpr int AMPLIFIED = 21696;
    // Also switches the row on again when it was hidden for an earlier rune with fewer options.
    GetObject().SetActive(static_cast<bool>(option));
    if (!option) return;
    bool isAmplified = option->AmplifyValue > 0;
    SetUI_Text(rune_desc, isAmplified ? GetMsg(AMPLIFIED, {option->EffectText}) : option->EffectText);
    SetUI_ActiveSelf(rune_up, isAmplified);
    SetUI_ActiveSelf(rune_refresh, isConverted);
}

void RuneDescription::ShowCard(const Ptr<ItemShowData>& copy) {
    copy->isNewItem = false;
    if (slotItemCard) slotItemCard->SetCardData(copy);
}

void RuneDescription::Show(const Ptr<RuneData>& rune) {
    if (!rune) return;
    auto copy = New<ItemShowData>(rune);
    RuneData& shown = *copy->sRuneData;
    // Its texts were made when it arrived, maybe in another language.
    shown.sRuneSubOptionData->FindBaseData();
    for (auto& [place, option] : shown.dRuneOptionDatas->Datas) option->FindBaseData();
    // All these refreshes must come before the labels are set, since those read the texts kept in
    // the records.
    shown.FindBaseData();
    ShowCard(copy);
    SetUI_Text(uiItemName, shown.runeNameText);
    SetUI_Text(uiItemGrade, shown.runeGradeText);
    SetUI_Text(uiItemDesc, shown.runeMainEffectText);
    SetUI_Text(uiItemDescSub, shown.sRuneSubOptionData->EffectText);
    SetUI_Text(uiItemText, "");
    SetUI_ActiveSelf(m_RuneLock, shown.RuneLock > 0);
    SetUI_ActiveSelf(m_RuneUnLock, shown.RuneLock < 1);

    std::vector<Ptr<RuneOptionData>> options;
    for (auto& [place, option] : shown.dRuneOptionDatas->Datas) options.push_back(option);
    // Gives exactly one entry per row of the layout: surplus options are cut off, and missing ones
    // become null, which hides their row. With 2 options and 4 rows, the last two vanish.
    options.resize(listRuneItems.size());
    // `RuneConvertSlot` counts from 1, so a value of 2 marks the row at index 1, and 0 marks none.
    for (int i = 0; i < std::ssize(options); ++i)
        listRuneItems[i]->Show(options[i], shown.RuneConvertSlot == i + 1);

    // If this yields no set, the mark hides itself and the bonus text is empty.
    RuneSet set =
        RowOf<DataItem_Item_SetData>(shown.itemBaseData ? shown.itemBaseData->excelData.setIndex : 0);
    if (m_SetMark) m_SetMark->Show(set);
    SetUI_Text(uiItemSetOp_0, RuneSetBonusText(set));
}

void RuneDescription::ShowItem(const Ptr<InventoryData>& item) {
    constexpr int IN_COLOUR_OF_GRADE = 20197;
    if (!item) return;
    // A positive `ItemID` in the rune record tells a real rune from other items.
    if (item->sRuneData->ItemID > 0) return Show(item->sRuneData);
    auto copy = New<ItemShowData>(item);
    ShowCard(copy);
    if (!copy->itemBaseData) return;

    auto& row = copy->itemBaseData->excelData;
    bool amplifies = copy->HasEffect("Cash_rune_amplify"), converts = copy->HasEffect("Cash_rune_convert");
    auto option = RuneGems::OptionOf(row);
    // The message number itself selects the colour: a rarity of 3 gives message 20200. Items that
    // amplify or convert go by `FX_color` instead.
    SetUI_Text(uiItemName,
               GetMsg(IN_COLOUR_OF_GRADE + (amplifies || converts ? row.FX_color : row.rarity), {row.name}));
    SetUI_Text(uiItemDesc, option ? GetMsg(option->excelData.sub_option_fixed_desc) : "");
    SetUI_Text(uiItemText, row.desc);  // of a gem, with its range
    for (auto& text : {uiItemGrade, uiItemDescSub, uiItemSetOp_0}) SetUI_Text(text, "");
    // From here on, whatever an earlier rune may have left in the view is cleared.
    if (m_SetMark) m_SetMark->Show({});
    for (auto& line : listRuneItems) line->Show({}, false);
    for (auto& mark : {m_RuneLock, m_RuneUnLock}) SetUI_ActiveSelf(mark, false);
}

void RuneInfoPanel::SetData(const Ptr<RuneData>& sRuneData) {
    Show(sRuneData);
    // Must follow `Show`, which has just drawn the card of the rune itself; this one, made from
    // the item number alone, replaces it.
    if (sRuneData) ShowCard(New<ItemShowData>(sRuneData->ItemID, 0));
}

void SlotRuneInfoCard::OnSet(const Value& data) {
    // A lone value is wrapped in a list, so that both forms of input go through the same loop.
    List sources = data.Is<List>() ? data.As<List>() : List{data};
    for (const Value& source : sources) {
        if (source.Is<Ptr<InventoryData>>()) return ShowItem(source.As<Ptr<InventoryData>>());
        if (source.Is<Ptr<RuneData>>()) return Show(source.As<Ptr<RuneData>>());
    }
    // Reached only when the list holds no record. Should the lookup give null, `ShowItem` leaves
    // the view as it was.
    if (!sources.empty() && sources[0].Is<int>())
        ShowItem(UserData::dInventoryDatas->GetData(sources[0].As<int>()));
}
