/*
 * Turns values into captioned items and rebuilds the panel after each change of `Items`.
 */
#include "ui/choices/StyledComboBox.h"

#include "engine/objects/ComponentClass.h"

COMPONENT(StyledComboBox, DropDownList);

void StyledComboBox::AddItems(const List& list) {
    // Clearing rebuilds once and each value once more: five values make six rebuilds.
    ClearItems();
    for (const Value& value : list) AddItem(value);
}

void StyledComboBox::AddItem(const Value& value) {
    std::string text = value.Is<std::string>() ? value.As<std::string>() : value.Describe();
    Items.push_back(New<DropDownListItem>(text));
    RebuildPanel();
}

void StyledComboBox::ClearItems() {
    Items.clear();
    RebuildPanel();
}
