#pragma once
#include "data/item/runes/DataItem_Item_SetData.h"
#include "engine/objects/Component.h"

class Image;
class Label;
class bl_ToolTipItem;

using RuneSet = Ptr<const DataItem_Item_SetData::groupData>;

std::vector<RuneSet> AllRuneSets();                // in the order of their table
std::string RuneSetBonusText(const RuneSet& set);  // "4 pieces: …"; empty for none
std::string RuneSetFullText(const RuneSet& set);   // with its name above

/// A set of runes: its emblem, name and bonus. Every part is optional; without a set it hides itself.
class RuneSetMark : public Component {
public:
    void Show(const RuneSet& set);
    /// One each, as long as there are any.
    static void ShowAll(const std::vector<Ref<RuneSetMark>>& marks, const std::vector<RuneSet>& sets);

    Ref<Image> imgSlotRuneSet;
    Ref<Label> textSlotRuneSet, m_Bonus;
    Ref<bl_ToolTipItem> m_Tooltip;
    Ref<Object> objUifxRuneSet2;  // left to its screen: lights up when the set is complete
};

/// The same for a set that its scene file names.
class RuneInfoSetData : public RuneSetMark {
public:
    void OnCreate() override;

protected:
    int set_index = 0;
};
