#pragma once
#include "engine/objects/Component.h"
#include "menus/shared/cells/ItemShowData.h"
#include "util/item/RuneGems.h"

/// The player's gems for an option of a rune, in the `CardList` below it: first those that fit, then the
/// others with their reason. One that fits can be chosen; it stays so as long as it fits and any is left.
class RuneWorkList : public Component {
public:
    /// `place`: of the option, or 0. `set`: 0 lists the gems of all sets.
    void ShowInvenList(eRuneWorkType work, int set, const RuneData& rune, int place);
    Ptr<ItemShowData> Chosen() const;
    bool HasFitting() const;
    void Reset();  // nothing is chosen, and it stands at its top

    Event<> change;  // the player has chosen a gem, or none

private:
    std::vector<Ptr<ItemShowData>> listShowData;
    int m_chosen = 0;  // its serial
};
