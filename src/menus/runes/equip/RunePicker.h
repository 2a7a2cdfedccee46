#pragma once
#include "menus/shared/cells/ItemShowData.h"

enum class RuneMode { EQUIP, SELL, LOCK };

/// What taps do to the entries of a list of the bag's runes: they select one, and by the mode check it for
/// sale or lock it.
class RunePicker {
public:
    using Entry = Ptr<ItemShowData>;

    RuneMode Mode() const { return m_mode; }
    void SetMode(RuneMode mode);                  // nothing stays checked
    void SetEntries(std::vector<Entry> entries);  // whenever the list has made new ones
    void Refresh(int isn);                        // takes that rune from the bag again

    void Select(const Entry& entry);  // or none
    void Tap(const Entry& entry);
    void CheckAll();  // but those that are locked
    bool CheckDisableHandler(const Entry& entry) const;

    int GetRuneRefundPrice() const;  // of those that are checked
    void SellRuneCard(Component* owner) const;

private:
    void ClearMarks(ItemShowData& entry) const;
    std::vector<Ptr<InventoryData>> Checked() const;

    std::vector<Entry> m_entries;
    Entry selectSlotData;
    RuneMode m_mode = RuneMode::EQUIP;
};
