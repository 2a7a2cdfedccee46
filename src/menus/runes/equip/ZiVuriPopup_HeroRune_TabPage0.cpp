/*
 * Lets the player try on runes from the bag and compare the result with what the hero wears,
 * before one request equips the whole choice. Taps and popups change m_triedOn or the picker and
 * raise flags; OnLateUpdate then rebuilds the list and draws both wheels, the marks and the price
 * from that state. Selling and locking share the list through the picker's mode, and entering or
 * leaving them drops what was tried on. Replies and rune news end in the same flags, so the
 * drawing has a single path.
 */
#include "menus/runes/equip/ZiVuriPopup_HeroRune_TabPage0.h"

#include "data/ResManagerMessage.h"
#include "data/item/ItemID.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "menus/runes/equip/RunePopups.h"
#include "menus/runes/equip/ZiVuriPopup_HeroRune.h"
#include "menus/runes/equip/ZiVuriPopup_HeroRune_Info.h"
#include "menus/shared/Prices.h"
#include "menus/shared/runes/InvenRuneList.h"
#include "menus/shared/runes/RuneNews.h"
#include "net/requests/item/RuneEquip.h"
#include "net/wire/PacketProtocol.h"
#include "state/item/ItemStore.h"
#include "util/item/RunePrices.h"

using namespace UtilFunction;
using enum PacketProtocol::EINTERCLIENT;

COMPONENT(ZiVuriPopup_HeroRune_TabPage0, TabPageBase)
FIELDS(runeItemList, before_HeroRune_Info, after_HeroRune_Info, RuneEqup_Panel, RuneSell_Panel,
       RuneLock_Panel, TextEffectAniPanel, uiButton_HeroEquip, SellRefundPrice)
HANDLERS(OnButton_HeroReturn, OnButton_HeroEquip, OnButton_ModeSell, OnButton_ModeLock, OnButton_RuneCancel,
         OnButton_RuneAll, OnButton_RuneSell)
NEEDS(runeItemList, before_HeroRune_Info, after_HeroRune_Info, uiButton_HeroEquip);

void ZiVuriPopup_HeroRune_TabPage0::OnCreate() {
    scriptPopup_HeroRune = GetObject().FindAbove<ZiVuriPopup_HeroRune>();
    runeItemList->callbackClickHandler = [this](auto& entry) { CallbackClickItem(entry); };
    runeItemList->checkDisableHandler = [this](auto& entry) { return m_picker.CheckDisableHandler(entry); };
    // The picker works on the list's entries, so it must be given the new ones whenever the list
    // has been rebuilt.
    runeItemList->callbackReload = [this] {
        m_picker.SetEntries(runeItemList->listHeroShow);
        isItemUpdate = true;
    };
    before_HeroRune_Info->slotClickHandler = [this](int slot) {
        OnButton_EquipSlot(RunePopups::FROM_WORN, slot);
    };
    after_HeroRune_Info->slotClickHandler = [this](int slot) {
        OnButton_EquipSlot(RunePopups::FROM_PREVIEW, slot);
    };

    RuneNews& news = RuneNews::For(*this);
    news.bagChanged.Add(this, &ZiVuriPopup_HeroRune_TabPage0::MakeItemRuneList);
    news.runeChanged.Add(Safe([this](int isn) { m_picker.Refresh(isn); }));
    // A finished sale leads back to equipping, just as the cancel button does.
    OnReply(this, IC_ItemSellAll, &ZiVuriPopup_HeroRune_TabPage0::OnButton_RuneCancel);
    OnReply(this, IC_RuneEquipAll, &ZiVuriPopup_HeroRune_TabPage0::OnEquipped);
}

void ZiVuriPopup_HeroRune_TabPage0::OnEnable() {
    TabPageBase::OnEnable();
    // Celebrate may have been cut off halfway when the page was last left, so its panel is hidden
    // here.
    SetUI_ActiveSelf(TextEffectAniPanel, false);
    m_triedOn = m_worn;
    m_picker.SetMode(RuneMode::EQUIP);
    MakeItemRuneList();
}

void ZiVuriPopup_HeroRune_TabPage0::OnLateUpdate() {
    // The list goes first, because ShowHeroInfo marks its entries. Taking the flags down while
    // reading them turns several requests within a frame into one rebuild and one drawing.
    if (std::exchange(m_isListDue, false)) runeItemList->MakeInvenList();
    if (std::exchange(isItemUpdate, false)) ShowHeroInfo();
}

// Drawing

void ZiVuriPopup_HeroRune_TabPage0::ShowHeroInfo() {
    const Ptr<HeroShowData>& hero = scriptPopup_HeroRune->before_HeroData;
    Serials worn{};
    for (int slot = 1; slot <= RuneData::SLOTS; ++slot)
        if (auto rune = hero->dRuneDatas->GetData(slot)) worn[slot - 1] = rune->ISN;
    // Another hero, or other runes on the same one, starts the trial afresh from what is worn.
    // After an equip this is how the new runes become the worn ones and the button goes dead.
    if (m_hsn != hero->HSN || m_worn != worn) m_triedOn = m_worn = worn;
    m_hsn = hero->HSN;

    before_HeroRune_Info->SetShowData(hero);
    // GatherPreview may correct m_triedOn, so it has to run before the comparisons, marks and
    // price below.
    Ptr<HeroShowData> preview = scriptPopup_HeroRune->Preview(GatherPreview());
    // When the trial equals the worn runes, the wheel changes without lights, so taking a trial
    // back is not celebrated.
    after_HeroRune_Info->SetShowData(preview, m_triedOn == m_worn);
    for (int slot = 1; slot <= RuneData::SLOTS; ++slot)
        after_HeroRune_Info->Slot(slot)->SetChange(TriedOnIn(slot) != WornIn(slot));
    for (auto& entry : runeItemList->listHeroShow)
        entry->SetChange(std::ranges::count(m_triedOn, entry->ISN) > 0);

    SetUI_ActiveSelf(RuneEqup_Panel, Mode() == RuneMode::EQUIP);
    SetUI_ActiveSelf(RuneSell_Panel, Mode() == RuneMode::SELL);
    SetUI_ActiveSelf(RuneLock_Panel, Mode() == RuneMode::LOCK);
    SetUI_TextNumber(SellRefundPrice, m_picker.GetRuneRefundPrice());
    SetUI_ButtonInteractable(uiButton_HeroEquip, m_triedOn != m_worn);
    uiButton_HeroEquip->Show(CommitCost());
}

/// Where a rune has left the bag meanwhile, the worn one comes back.
Ptr<RuneDatas> ZiVuriPopup_HeroRune_TabPage0::GatherPreview() {
    // Worn runes are read from the hero and the others from the bag. With 12 worn in slot 2 and 25
    // tried on, the bag's 25 goes in; if 25 is gone, the slot's serial falls back to 12 and the
    // hero's own rune is used. If nothing is worn there, it falls back to 0 and the slot stays
    // empty.
    auto runes = New<RuneDatas>();
    for (int slot = 1; slot <= RuneData::SLOTS; ++slot) {
        int& isn = m_triedOn[slot - 1];
        // 0 means a slot emptied on purpose, so the worn rune must not come back here.
        if (isn == 0) continue;
        auto held = isn == WornIn(slot) ? nullptr : UserData::dInventoryDatas->GetData(isn);
        if (!held) isn = WornIn(slot);
        if (held)
            runes->SetData(held->sRuneData);
        else if (isn > 0)
            runes->SetData(scriptPopup_HeroRune->before_HeroData->dRuneDatas->GetData(slot));
    }
    return runes;
}

// Silver is due for worn runes that come off, not for those put on. Worn {11, 12, 0…} against
// tried on {11, 25, 30…} costs the removal of 12: slot 1 is unchanged and slot 3 was empty.
Price ZiVuriPopup_HeroRune_TabPage0::CommitCost() const {
    int silver = 0;
    for (int slot = 1; slot <= RuneData::SLOTS; ++slot)
        if (auto worn = scriptPopup_HeroRune->before_HeroData->dRuneDatas->GetData(slot);
            worn && worn->ISN != TriedOnIn(slot))
            silver += RuneRemovalPrice(*worn);
    return {_tagITEMID::SILVER, silver};
}

Routine ZiVuriPopup_HeroRune_TabPage0::Celebrate() {
    SetUI_ActiveSelf(TextEffectAniPanel, true);
    co_await Seconds(1.4f);
    SetUI_ActiveSelf(TextEffectAniPanel, false);
}

// Trying on

void ZiVuriPopup_HeroRune_TabPage0::CallbackClickItem(const Ptr<ItemShowData>& showData) {
    m_picker.Tap(showData);
    isItemUpdate = true;
    // The slot first: the back key then takes the popups away from right to left.
    if (Mode() == RuneMode::EQUIP) OnButton_EquipSlot(RunePopups::FROM_WORN, showData->sRuneData->RuneSlot);
    // When this popup goes, the picker's selection is cleared with it.
    RunePopups::Show(RunePopups::ITEM_INFO,
                     List{showData->ISN, showData->slotCard, RunePopups::FROM_PREVIEW, this},
                     Safe([this](SSController&) { m_picker.Select({}); }));
}

// Opens the details of the rune in the tapped wheel, worn or tried on. An empty slot closes
// details left from another slot, and while selling a tap does nothing.
void ZiVuriPopup_HeroRune_TabPage0::OnButton_EquipSlot(int changeRuneGubun, int slot) {
    if (Mode() == RuneMode::SELL || slot < 1 || slot > RuneData::SLOTS) return;
    auto& wheel = changeRuneGubun == RunePopups::FROM_WORN ? before_HeroRune_Info : after_HeroRune_Info;
    if (wheel->Slot(slot)->ISN < 1) return RunePopups::Close(RunePopups::SLOT_INFO);
    RunePopups::Show(RunePopups::SLOT_INFO, List{slot, wheel->Slot(slot), changeRuneGubun, this});
}

// Puts a serial into a slot from 1 to SLOTS, or 0 to empty it; other slots make at() throw.
// Nothing is sent, and the wheels follow at the next OnLateUpdate.
void ZiVuriPopup_HeroRune_TabPage0::TryOn(int slot, int isn) {
    m_triedOn.at(static_cast<size_t>(slot - 1)) = isn;
    isItemUpdate = true;
}

// Takes the trial back to what is worn. SetMode relies on it as well, for the closed popups, the
// dark wheels and the redraw.
void ZiVuriPopup_HeroRune_TabPage0::OnButton_HeroReturn() {
    before_HeroRune_Info->ClearRuneEffect();
    after_HeroRune_Info->ClearRuneEffect();
    RunePopups::CloseRunePopup();
    m_triedOn = m_worn;
    isItemUpdate = true;
}

void ZiVuriPopup_HeroRune_TabPage0::OnButton_HeroEquip() {
    constexpr int EQUIP = 20177, EQUIP_THEM = 21249;
    after_HeroRune_Info->ClearRuneEffect();
    // Closed before the question appears, so that no rune popup stays open beside it and goes on
    // changing the trial.
    RunePopups::CloseRunePopup();
    AskPrice(
        this, ResManagerMessage::GetMsg(EQUIP_THEM), CommitCost(),
        [this] { NetworkManager::SendPacket_RuneEquip_All(m_hsn, m_triedOn, IsHighRunePlayer()); },
        ResManagerMessage::GetMsg(EQUIP));
}

// Selling and locking

void ZiVuriPopup_HeroRune_TabPage0::SetMode(RuneMode mode) {
    // The trial is dropped first, so no mode starts with half-chosen runes. The call also raises
    // isItemUpdate, which makes the panels follow the new mode.
    OnButton_HeroReturn();
    m_picker.SetMode(mode);
}

void ZiVuriPopup_HeroRune_TabPage0::OnButton_RuneAll() {
    m_picker.CheckAll();
    isItemUpdate = true;
}

void ZiVuriPopup_HeroRune_TabPage0::OnButton_RuneSell() {
    RunePopups::CloseRunePopup();
    // The mode is left as it is here; the reply to the sale sets it back.
    m_picker.SellRuneCard(this);
}
