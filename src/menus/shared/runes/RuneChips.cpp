/*
 * Runs rows of filter buttons whose lit state mirrors a bit mask that the caller owns: a tap
 * changes the mask, and lighting reads it back.
 */
#include "menus/shared/runes/RuneChips.h"

#include "engine/objects/Object.h"
#include "engine/screen/controls/Button.h"
#include "menus/shared/Cells.h"
#include "menus/shared/runes/InvenRuneList.h"
#include "menus/shared/runes/RuneSetMark.h"

void RuneChips::SetBitFilter(int index, int& mask) {
    // The shift binds before the xor: button 3 turns mask 1 into 5, and a second tap turns it back
    // into 1.
    mask = index < 1 ? 0 : mask ^ 1 << (index - 1);
}

void RuneChips::Light(const Row& chips, int mask) {
    for (int index = 0; index < std::ssize(chips); ++index)
        if (chips[index])
            chips[index]->FindPath("SelectImage")->SetActive(InvenRuneList::CheckBitFilter(index, mask));
}

void RuneChips::AddSets(const Ref<Object>& group, const Ref<Object>& chip, Row& chips,
                        std::function<void(int)> tapped) {
    for (const RuneSet& set : AllRuneSets()) {
        int index = set->excelData.set_index;
        // Grows the row but never shrinks it, so chips already placed stay. Numbers without a set
        // remain null, which `Light` skips.
        chips.resize(std::max(chips.size(), static_cast<size_t>(index) + 1));
        chips[index] = &Cells::Add(group, chip, index, [&](Object& copy, int) {
            copy.Get<RuneSetMark>()->Show(set);
            copy.Get<Button>()->click.Add([tapped, index] { tapped(index); });
        });
    }
}
