#pragma once
#include <vector>

#include "engine/objects/Component.h"
#include "ui/choices/DropDownListItem.h"

class Canvas;
class DropDownListButton;

/// A choice out of a few: sort orders, filters, languages. It shows the chosen item, and opens over
/// everything else of its screen: below itself, or above where there is more room.
///
///     m_sort->Items = {New<DropDownListItem>(GetMsg(20601)), …};
///     m_sort->RebuildPanel();
///     m_sort->SetItemIndex(0);
///     m_sort->OnSelectionChanged.Add(this, &HeroList::OnSort);
class DropDownList : public Component {
public:
    std::vector<Ptr<DropDownListItem>> Items;
    void RebuildPanel();     // after a change of `Items`
    int ItemsToDisplay = 8;  // at once; further ones are reached by scrolling

    /// Its place among the items, or -1.
    int SelectedIndex() const { return SelectedItem() ? m_selectedIndex : -1; }
    Ptr<DropDownListItem> SelectedItem() const;  // empty when nothing is chosen
    /// What is chosen already, or does not exist, changes nothing.
    void SetItemIndex(int indx);
    /// Another item was chosen, by the player or by code. The very first choice raises nothing.
    Event<int> OnSelectionChanged;

    /// `directClick`: the player wants it. With three items or more it then opens only for those who have
    /// come far enough in the game.
    void ToggleDropdownPanel(bool directClick);

    void OnCreate() override;
    void OnStart() override;
    void OnDisable() override;

protected:
    virtual bool IsChosen(int index) const { return index == m_selectedIndex; }
    void OnItemClicked(int index);
    void RedrawPanel();
    void ShowItems();
    void UpdateSelected();

    Ref<DropDownListButton> MainButton, ItemTemplate;
    Ref<Canvas> Overlay;  // all that is seen only while it is open; takes the touches beside the panel
    Ref<Object> ScrollPanel;
    bool SelectFirstItemOnStart = false;
    bool OverrideHighlighted = true;  // the chosen item is marked in the panel
    float m_panelPadding = 12;        // height of the panel's edges together
    int m_emptyRows = 0;              // below the items

    std::vector<Ref<DropDownListButton>> m_panelItems;  // reused

private:
    int m_selectedIndex = -1;
};
