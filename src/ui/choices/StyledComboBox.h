#pragma once
#include "ui/choices/DropDownList.h"

/// A drop-down list that takes any values and shows them as texts: for pages of developers.
class StyledComboBox : public DropDownList {
public:
    void AddItems(const List& list);  // in place of all
    void AddItem(const Value& value);
    void ClearItems();
};
