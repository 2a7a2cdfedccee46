#pragma once
#include <functional>
#include <string>

#include "engine/base/Record.h"
#include "engine/objects/Ref.h"

class SlotImageCard;

/// A picture as a `SlotImageCard` shows it. Its list keeps it, and sees each change at once.
struct SlotImageShowData : Record {
    int slotSeqNo = -1;   // place in the list
    int itemIndexNo = 0;  // the list's key of the picture
    std::string strIconName;
    std::string strLockLevel;                                       // why it is locked
    std::function<void(SlotImageShowData& data)> slotClickHandler;  // make it with `Safe(…)`
    /// Asked each time that the card is drawn: is it selected?
    std::function<bool(SlotImageShowData& data)> slotCheckHandler;
    Ref<SlotImageCard> slotCard;

    bool isSelect() const { return m_isSelect; }
    bool isCheck() const { return m_isCheck; }
    bool isDisable() const { return m_isDisable; }
    void SetSelect(bool isSelect) { Set(m_isSelect, isSelect); }
    void SetCheck(bool isCheck) { Set(m_isCheck, isCheck); }
    void SetDisable(bool isDisable) { Set(m_isDisable, isDisable); }  // locked

private:
    friend class SlotImageCard;
    void Set(bool& field, bool value);

    bool m_isSelect = false, m_isCheck = false, m_isDisable = false;
};
