/*
 * Shows the chosen item on a main button and the others in a panel that opens below it.
 * RebuildPanel matches the row buttons to Items and has to run after Items changes. A click on a
 * row goes through OnItemClicked, which closes the panel, stores the index and tells the
 * listeners. The panel is laid out anew at each opening.
 */
#include "ui/DropDownList.h"

#include "data/main/DataMain_Config.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Button.h"
#include "engine/screen/Canvas.h"
#include "engine/screen/ScrollView.h"
#include "framework/Hierarchy.h"
#include "framework/StageChecks.h"
#include "framework/UiElements.h"
#include "ui/DropDownListButton.h"
#include "ui/DropDownListItem.h"

using namespace UtilFunction;

COMPONENT(DropDownList, Component)
FIELDS(OnSelectionChanged, ItemsToDisplay, MainButton, ItemTemplate, Overlay, ScrollPanel,
       OverrideHighlighted, m_panelPadding)
HANDLERS(ToggleDropdownPanel)
NEEDS(MainButton, ItemTemplate, Overlay, ScrollPanel);

static constexpr float GAP = 4;  // between the list and its panel

void DropDownList::OnCreate() {
    SetUI_ActiveSelf(Overlay, false);
    SetUI_ActiveSelf(ItemTemplate, false);
}

void DropDownList::OnDisable() {
    SetUI_ActiveSelf(Overlay, false);
}

void DropDownList::RebuildPanel() {
    Ref<Object> parent = ItemTemplate->GetObject().Parent();
    // Buttons are added but not removed: with fewer items than before, the surplus ones are hidden
    // below and used again later.
    while (m_panelItems.size() < Items.size()) {
        int index = static_cast<int>(m_panelItems.size());
        Ref<DropDownListButton> button = AddChild(parent, ItemTemplate, true);
        button->GetObject().SetName(Format("Item {0}", index));
        button->btn->click.Add(Safe([this, index] {
            // Fetched before the click is handled, because listeners may change Items. OnSelect
            // comes last and finds the new selection already in place; it also runs when the same
            // item is clicked again.
            Ptr<DropDownListItem> item = Items.at(static_cast<size_t>(index));
            OnItemClicked(index);
            if (item->OnSelect) item->OnSelect();
        }));
        m_panelItems.push_back(button);
    }
    for (size_t i = 0; i < m_panelItems.size(); ++i) {
        DropDownListButton& button = *m_panelItems[i];
        SetUI_ActiveSelf(&button, i < Items.size());
        if (i >= Items.size()) continue;
        button.Show(*Items[i]);
        button.btn->SetInteractable(!Items[i]->IsDisabled());
        // An item that changes has the whole panel rebuilt, its disabled state included.
        Items[i]->OnUpdate = Safe([this] { RebuildPanel(); });
    }
    UpdateSelected();
}

void DropDownList::UpdateSelected() {
    // With nothing selected the main button keeps what it showed.
    if (Ptr<DropDownListItem> item = SelectedItem()) MainButton->Show(*item);
    for (size_t i = 0; i < m_panelItems.size(); ++i)
        m_panelItems[i]->SetHighlighted(OverrideHighlighted && static_cast<int>(i) == m_selectedIndex);
}

Ptr<DropDownListItem> DropDownList::SelectedItem() const {
    // An index below 0 or past the end, as after Items has shrunk, counts as no selection.
    bool isChosen = m_selectedIndex >= 0 && m_selectedIndex < static_cast<int>(Items.size());
    return isChosen ? Items[static_cast<size_t>(m_selectedIndex)] : nullptr;
}

void DropDownList::SetItemIndex(int indx) {
    if (indx >= 0 && indx < static_cast<int>(Items.size()) && indx != m_selectedIndex) OnItemClicked(indx);
}

void DropDownList::OnItemClicked(int index) {
    // Closes first, so a click on the item already chosen closes the panel as well.
    SetUI_ActiveSelf(Overlay, false);
    if (IsChosen(index)) return;
    int before = std::exchange(m_selectedIndex, index);
    UpdateSelected();
    // The first choice, made from a negative index, is not announced. Going from -1 to 2 is
    // silent; going on from 2 to 0 raises 0.
    if (before >= 0) OnSelectionChanged.Raise(index);
}

void DropDownList::ToggleDropdownPanel(bool directClick) {
    bool isOpening = !GetUI_ActiveSelf(Overlay);
    int stage = static_cast<int>(DataMain_Config::GetConfigValue("c_button_hero_filter_open"));
    // Holds back only a direct click that would open a list of three or more items before the
    // configured stage is cleared. Closing, and opening from code, are not held back.
    if (isOpening && directClick && Items.size() >= 3 && !CheckGame_StageClear(stage, 0)) return;
    // Laid out before it is shown, since the canvas or the number of items may have changed since
    // the last opening.
    if (isOpening) RedrawPanel();
    SetUI_ActiveSelf(Overlay, isOpening);
}

/// Lays the overlay over the whole screen, and the panel below the list.
void DropDownList::RedrawPanel() {
    Canvas& canvas = GetObject().FindAbove<Canvas>()->Outermost();
    Overlay->SetOrder(canvas.Order() + 10);  // over all else of its scene, under the next one
    Object& overlay = Overlay->GetObject();
    overlay.SetSize(canvas.GetObject().Size());
    overlay.SetWorldPosition(canvas.GetObject().WorldPosition());

    float row = ItemTemplate->GetObject().Size().y;
    // With 5 rows to display, 3 items and no empty rows, 3 rows are shown; at a row height of 40
    // and a padding of 8 the panel is 128 high. Further items are reached by scrolling.
    int rows = std::min(ItemsToDisplay, static_cast<int>(Items.size())) + m_emptyRows;
    ScrollPanel->SetSize({GetObject().Size().x, row * static_cast<float>(rows) + m_panelPadding});
    glm::vec2 corner = GetObject().LocalRect().min - glm::vec2(0, GAP);
    // The 1 at the end makes the corner a point, so that the object's place counts and not just
    // its turn and scale.
    ScrollPanel->SetWorldPosition(GetObject().ToWorld() * glm::vec4(corner, 0, 1));
}
