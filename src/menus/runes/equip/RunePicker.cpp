/*
 * Keeps track of the selected rune and carries out taps by the current mode. The checks for sale
 * live in the entries themselves, and Checked gathers them anew for the price and for the sale, so
 * there is no second list to keep in step.
 */
#include "menus/runes/equip/RunePicker.h"

#include "data/ResManagerMessage.h"
#include "menus/shared/items/RuneSale.h"
#include "net/requests/item/RuneEquip.h"
#include "state/item/ItemStore.h"
#include "ui/overlays/UIToastMsg.h"

using ResManagerMessage::GetMsg;

static bool IsLockedRune(const ItemShowData& entry) {
    return entry.sRuneData->RuneLock > 0;
}

static void CheckForSale(ItemShowData& entry, bool isChecked) {
    entry.SetCheck(isChecked);
    entry.isInactive = isChecked;
}

void RunePicker::SetMode(RuneMode mode) {
    constexpr int TAP_TO_LOCK = 21701;
    // Setting the mode that is already in force changes nothing, so the checks survive it. The new
    // mode has to be stored before ClearMarks runs, which reads it to set `isDisableLock`.
    if (std::exchange(m_mode, mode) == mode) return;
    for (const Entry& entry : m_entries) ClearMarks(*entry);
    if (mode == RuneMode::LOCK) UIToastMsg::ShowToolTip(GetMsg(TAP_TO_LOCK));
}

void RunePicker::SetEntries(std::vector<Entry> entries) {
    m_entries = std::move(entries);
    for (const Entry& entry : m_entries) {
        entry->isPassDisable = true;
        entry->isDisableLock = m_mode == RuneMode::LOCK && IsLockedRune(*entry);
    }
}

void RunePicker::ClearMarks(ItemShowData& entry) const {
    CheckForSale(entry, false);
    entry.isDisableLock = m_mode == RuneMode::LOCK && IsLockedRune(entry);
    entry.SlotUpdate();
}

// Does nothing unless the rune is both in this list and in the bag. Its lock may differ in the new
// data, so the marks are set again, and a check for sale is lost.
void RunePicker::Refresh(int isn) {
    Entry entry = FirstWith<ItemShowData>(m_entries, &InventoryData::ISN, isn);
    auto held = UserData::dInventoryDatas->GetData(isn);
    if (!entry || !held) return;
    entry->SetShowData(held);
    ClearMarks(*entry);
}

void RunePicker::Select(const Entry& entry) {
    // The old entry is cleared first, so that tapping the selected one again leaves it selected.
    if (selectSlotData) selectSlotData->SetSelect(false);
    selectSlotData = entry;
    if (entry) entry->SetSelect(true);
}

void RunePicker::Tap(const Entry& entry) {
    constexpr int IT_IS_LOCKED = 21066;
    Select(entry);
    // Only the request goes out here; the entry's own marks stay as they are until it is
    // refreshed.
    if (m_mode == RuneMode::LOCK) NetworkManager::SendPacket_InventoryRuneLock(entry->ISN);
    if (m_mode != RuneMode::SELL) return;
    // A tap toggles the check, but a locked rune ends up unchecked whatever it was before.
    CheckForSale(*entry, !entry->isCheck() && !IsLockedRune(*entry));
    if (IsLockedRune(*entry)) UIToastMsg::ShowToolTip(GetMsg(IT_IS_LOCKED));
}

void RunePicker::CheckAll() {
    for (const Entry& entry : m_entries) CheckForSale(*entry, !IsLockedRune(*entry));
}

bool RunePicker::CheckDisableHandler(const Entry& entry) const {
    // A locked rune can still be equipped, so the lock counts only in the other two modes.
    return m_mode != RuneMode::EQUIP && IsLockedRune(*entry);
}

std::vector<Ptr<InventoryData>> RunePicker::Checked() const {
    std::vector<Ptr<InventoryData>> checked;
    for (const Entry& entry : m_entries)
        if (entry->isCheck()) checked.push_back(entry);
    return checked;
}

int RunePicker::GetRuneRefundPrice() const {
    return RefundOf(Checked());
}

void RunePicker::SellRuneCard(Component* owner) const {
    OfferRunes(owner, Checked());
}
