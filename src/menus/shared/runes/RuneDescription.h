#pragma once
#include "engine/objects/Component.h"
#include "engine/objects/Value.h"

class Label;
class RuneSetMark;
class SlotItemCard;
struct InventoryData;
struct ItemShowData;
struct RuneData;
struct RuneOptionData;

/// One further option of a rune, with the marks that gems have left on it.
class RuneOptionRow : public Component {
public:
    void Show(const Ptr<RuneOptionData>& option, bool isConverted);  // none: it hides itself

protected:
    Ref<Label> rune_desc;
    Ref<Object> rune_up, rune_refresh;  // amplified, converted
};

/// A rune to be read: its card, name, options and the bonus of its set. The kit's `RuneDescription`; for a
/// layout of your own, every part is optional.
class RuneDescription : public Component {
public:
    void Show(const Ptr<RuneData>& rune);  // none changes nothing
    /// A rune as above; anything else with its text, and a gem with what it can add.
    void ShowItem(const Ptr<InventoryData>& item);

    Ref<SlotItemCard> slotItemCard;
    Ref<Label> uiItemName, uiItemGrade, uiItemDesc, uiItemDescSub, uiItemSetOp_0;
    Ref<Label> uiItemText;  // of what is no rune
    Ref<RuneSetMark> m_SetMark;
    std::vector<Ref<RuneOptionRow>> listRuneItems;
    Ref<Object> m_RuneLock, m_RuneUnLock;  // shown while it is locked, and while it is not

protected:
    void ShowCard(const Ptr<ItemShowData>& copy);
};

/// The chosen rune of the inventory.
class RuneDetailInfoPanel : public RuneDescription {
public:
    void SetData(const Ptr<RuneData>& sRuneData) { Show(sRuneData); }
};

/// A rune that is for sale: its card shows only the kind of item.
class RuneInfoPanel : public RuneDescription {
public:
    void SetData(const Ptr<RuneData>& sRuneData);
};

/// A rune or a gem that is about to be used.
class SlotRuneInfoCard : public RuneDescription {
public:
    /// The serial of one of the player's items, or List{serial, ItemShowData, RuneData}: the first record
    /// that is there counts, else the serial.
    void OnSet(const Value& data);
};
