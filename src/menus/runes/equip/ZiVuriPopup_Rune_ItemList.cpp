/*
 * Lists the bag's runes or gems of one set and lets the player equip, sell or lock them. The
 * inventory list gathers the entries, and the picker holds the mode, the selection and the refund
 * price; MakeItemRuneList hands the entries from one to the other. A tap goes to the picker first
 * and then opens the details. While it is open with a hero's page, the list registers itself
 * there, so that the page can follow its mode.
 */
#include "menus/runes/equip/ZiVuriPopup_Rune_ItemList.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/runes/equip/RunePopups.h"
#include "menus/runes/equip/ZiVuriScreen_HeroInfo_Rune.h"
#include "menus/shared/CardList.h"
#include "menus/shared/items/InvenItemList.h"
#include "menus/shared/runes/RuneNews.h"
#include "menus/shared/runes/RuneSetMark.h"

using namespace UtilFunction;

COMPONENT(ZiVuriPopup_Rune_ItemList, MenuScene)
FIELDS(m_Set, uiItemSetOp_0, uiItemSetOp_1, UI_RefundPriceText, uiInvenRuneList, objRuneModePanel,
       objRuneSellPanel, objRuneLockPanel)
HANDLERS(OnButton_ModeSell, OnButton_ModeLock, OnButton_RuneCancel, OnButton_RuneSell)
NEEDS(m_Set, uiInvenRuneList);

void ZiVuriPopup_Rune_ItemList::OnCreate() {
    MenuScene::OnCreate();
    uiInvenRuneList->callbackClickHandler = [this](auto& entry) { CallbackClickItem(entry); };
    uiInvenRuneList->checkDisableHandler = [this](auto& entry) {
        return m_picker.CheckDisableHandler(entry);
    };
    RuneNews& news = RuneNews::For(*this);
    // The three kinds of news differ in their work: a changed bag builds the list again, a changed
    // rune refreshes its entry in the picker, and the general one just redraws.
    news.bagChanged.Add(this, &ZiVuriPopup_Rune_ItemList::MakeItemRuneList);
    news.runeChanged.Add(Safe([this](int isn) { m_picker.Refresh(isn); }));
    news.change.Add(Safe([this] { Redraw(); }));
}

void ZiVuriPopup_Rune_ItemList::OnSet(const Value& data) {
    using eInvenList = InvenItemList::eInvenList;
    MenuScene::OnSet(data);
    uiInvenRuneList->RuneSetIndex = Param(data, 0, 0);
    screenInfoRune = Param<Ref<ZiVuriScreen_HeroInfo_Rune>>(data, 1);
    // The page reads Mode through this pointer and ignores touches on its slots unless the mode is
    // EQUIP. OnDisable takes the pointer back.
    if (screenInfoRune) screenInfoRune->runeItemList = this;
    // Compared as a number, since the type arrives as one; a missing value counts as 0.
    bool areGems = Param(data, 2, 0) == static_cast<int>(_tagINVENLISTTYPE::PASS);
    uiInvenRuneList->itemListType = areGems ? eInvenList::PASS : eInvenList::RUNE;
    uiInvenRuneList->efxCashRune = areGems;
    // The set and the kind of item must be stored before this call, because the list is built from
    // them.
    MakeItemRuneList();
    uiInvenRuneList->tabScroll->ScrollToTop();
}

void ZiVuriPopup_Rune_ItemList::OnDisable() {
    MenuScene::OnDisable();
    RunePopups::Close(RunePopups::ITEM_INFO);
    if (screenInfoRune) screenInfoRune->runeItemList = nullptr;
}

// The picker works on the entries of the last build, so each new build has to be handed over to
// it.
void ZiVuriPopup_Rune_ItemList::MakeItemRuneList() {
    uiInvenRuneList->MakeInvenList();
    m_picker.SetEntries(uiInvenRuneList->listHeroShow);
}

void ZiVuriPopup_Rune_ItemList::Draw() {
    constexpr int NAME_AND_PIECES = 20193;
    RuneSet set = RowOf<DataItem_Item_SetData>(uiInvenRuneList->RuneSetIndex);
    // An index without a row in the set table leaves nothing to show.
    if (!set) return Close();
    m_Set->Show(set);
    SetUI_Text(uiItemSetOp_0, ResManagerMessage::GetMsg(
                                  NAME_AND_PIECES, {set->strRuneSetName, set->excelData.set_piece_required}));
    SetUI_Text(uiItemSetOp_1, set->strRuneSetDesc);
    // At most one of the three panels is visible. Gems get none in EQUIP mode, so the buttons that
    // start selling and locking stay out of reach for them.
    SetUI_ActiveSelf(objRuneModePanel, Mode() == RuneMode::EQUIP && !uiInvenRuneList->efxCashRune);
    SetUI_ActiveSelf(objRuneSellPanel, Mode() == RuneMode::SELL);
    SetUI_ActiveSelf(objRuneLockPanel, Mode() == RuneMode::LOCK);
    SetUI_TextNumber(UI_RefundPriceText, m_picker.GetRuneRefundPrice());
}

void ZiVuriPopup_Rune_ItemList::SetMode(RuneMode mode) {
    // The open details were built for the old mode, with or without buttons, so they go before the
    // mode changes.
    RunePopups::CloseInfo();
    m_picker.SetMode(mode);
    Redraw();
}

void ZiVuriPopup_Rune_ItemList::CallbackClickItem(const Ptr<ItemShowData>& entry) {
    m_picker.Tap(entry);
    Redraw();
    // Shows what the hero wears in the same slot, next to the tapped item. In SELL and LOCK modes
    // the page ignores the call.
    if (screenInfoRune) screenInfoRune->OnButton_EquipSlot(entry->sRuneData->RuneSlot);
    // The mode goes along so that the details hide their buttons while selling or locking. When
    // they close, the picker's selection is cleared.
    RunePopups::Show(RunePopups::ITEM_INFO,
                     List{entry->ISN, entry->slotCard, RunePopups::FROM_HERO_SCREEN, Mode()},
                     Safe([this](SSController&) { m_picker.Select({}); }));
}
