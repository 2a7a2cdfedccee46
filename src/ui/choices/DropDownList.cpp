/*
 * Folds out a panel of rows, copied from a template, and keeps the chosen one as an index into
 * `Items`. After `Items` has changed, `RebuildPanel` must run, so that there are enough rows and
 * the items report their changes. Taps and `SetItemIndex` both end in `OnItemClicked`, which
 * closes the panel, stores the choice and announces it. Opening measures the free room anew each
 * time.
 */
#include "ui/choices/DropDownList.h"

#include "data/main/DataMain_Config.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/Frame.h"
#include "engine/screen/Canvas.h"
#include "engine/screen/controls/Button.h"
#include "engine/screen/controls/ScrollView.h"
#include "framework/StageChecks.h"
#include "framework/elements/Hierarchy.h"
#include "framework/elements/ScreenSpace.h"
#include "framework/elements/UiElements.h"
#include "ui/choices/DropDownListButton.h"
#include "ui/choices/DropDownListItem.h"
#include "ui/choices/FoldedOut.h"

using namespace UtilFunction;

COMPONENT(DropDownList, Component)
FIELDS(OnSelectionChanged, ItemsToDisplay, MainButton, ItemTemplate, Overlay, ScrollPanel,
       SelectFirstItemOnStart, OverrideHighlighted, m_panelPadding)
HANDLERS(ToggleDropdownPanel)
NEEDS(MainButton, ItemTemplate, Overlay, ScrollPanel);

void DropDownList::OnCreate() {
    SetUI_ActiveSelf(Overlay, false);
    SetUI_ActiveSelf(ItemTemplate, false);
}

void DropDownList::OnStart() {
    // A choice made before the start is kept.
    if (SelectFirstItemOnStart && m_selectedIndex < 0) SetItemIndex(0);
}

void DropDownList::OnDisable() {
    SetUI_ActiveSelf(Overlay, false);
}

void DropDownList::RebuildPanel() {
    Ref<Object> parent = ItemTemplate->GetObject().Parent();
    // Rows are only added here. When 5 rows meet 3 items, `ShowItems` hides the last 2 and they
    // wait for a longer list.
    while (m_panelItems.size() < Items.size()) {
        int index = static_cast<int>(m_panelItems.size());
        Ref<DropDownListButton> button = AddChild(parent, ItemTemplate, true);
        button->GetObject().SetName(Format("Item {0}", index));
        button->btn->click.Add(Safe([this, index] {
            // Looked up by index at the tap, since the row may show another item by then. The
            // pointer also keeps the item alive if a listener replaces `Items` during
            // `OnItemClicked`.
            Ptr<DropDownListItem> item = Items.at(static_cast<size_t>(index));
            OnItemClicked(index);
            // Runs even when the choice did not change, and after listeners have heard of a
            // change.
            if (item->OnSelect) item->OnSelect();
        }));
        m_panelItems.push_back(button);
    }
    // Set again on each rebuild, because the items may be new even where the rows are old.
    for (auto& item : Items) item->OnUpdate = Safe([this] { ShowItems(); });
    ShowItems();
}

void DropDownList::ShowItems() {
    for (size_t i = 0; i < m_panelItems.size(); ++i) {
        DropDownListButton& button = *m_panelItems[i];
        SetUI_ActiveSelf(&button, i < Items.size());
        if (i >= Items.size()) continue;
        button.Show(*Items[i]);
        button.btn->SetInteractable(!Items[i]->IsDisabled());
    }
    UpdateSelected();
}

void DropDownList::UpdateSelected() {
    // With nothing chosen the main button keeps what it showed last.
    if (Ptr<DropDownListItem> item = SelectedItem()) MainButton->Show(*item);
    for (size_t i = 0; i < m_panelItems.size(); ++i)
        m_panelItems[i]->SetHighlighted(OverrideHighlighted && static_cast<int>(i) == m_selectedIndex);
}

Ptr<DropDownListItem> DropDownList::SelectedItem() const {
    // The index can lie past the end after `Items` has become shorter; that counts as nothing
    // chosen.
    bool isChosen = m_selectedIndex >= 0 && m_selectedIndex < static_cast<int>(Items.size());
    return isChosen ? Items[static_cast<size_t>(m_selectedIndex)] : nullptr;
}

void DropDownList::SetItemIndex(int indx) {
    if (indx >= 0 && indx < static_cast<int>(Items.size()) && indx != m_selectedIndex) OnItemClicked(indx);
}

void DropDownList::OnItemClicked(int index) {
    SetUI_ActiveSelf(Overlay, false);
    if (IsChosen(index)) return;
    int before = std::exchange(m_selectedIndex, index);
    UpdateSelected();
    // The first choice is silent: from -1 to 0 raises nothing, from 0 to 2 raises 2. Listeners run
    // last and so find the new choice in place.
    if (before >= 0) OnSelectionChanged.Raise(index);
}

static bool IsChoosingUnlocked() {
    int stage = static_cast<int>(DataMain_Config::GetConfigValue("c_button_hero_filter_open"));
    return CheckGame_StageClear(stage, 0);
}

void DropDownList::ToggleDropdownPanel(bool directClick) {
    bool isOpening = !GetUI_ActiveSelf(Overlay);
    if (isOpening && Items.empty()) return;
    // The lock holds back only direct clicks on lists of 3 or more; 2 items open at once, and
    // closing is not held back.
    if (isOpening && directClick && Items.size() >= 3 && !IsChoosingUnlocked()) return;
    SetUI_ActiveSelf(Overlay, isOpening);
    if (!isOpening) return;
    FoldedOut::Open(&Overlay->GetObject(), Safe([this] { ToggleDropdownPanel(false); }));
    RedrawPanel();
}

/// Puts the panel below the list, or above where there is more room, with the chosen item in view.
void DropDownList::RedrawPanel() {
    Canvas& screen = Overlay->Outermost();
    Overlay->SetOrder(screen.Order() + 10);  // over all else of its scene, under the next one

    constexpr float GAP = 4, EDGE = 8;  // between the list and its panel, and to the edge of the screen
    glm::vec2 own = GetObject().Size();
    // Counted from the bottom of the screen. On a screen of 640, a list 40 high with its middle at
    // 200 has 168 below it and 408 above.
    float middle = CalcPointWorldToScreen(this, true).y;
    float below = middle - own.y / 2 - GAP - EDGE;
    float above = screen.GetObject().Size().y - middle - own.y / 2 - GAP - EDGE;

    int rows = std::min(ItemsToDisplay, static_cast<int>(Items.size())) + m_emptyRows;
    float height = ItemTemplate->GetObject().Size().y * static_cast<float>(rows) + m_panelPadding;
    // In that example a panel of 260 goes above, as it does not fit below. One of 460 goes there,
    // too, and is cut to 408, so the rest must be scrolled to.
    bool isAbove = height > below && above > below;
    height = std::min(height, isAbove ? above : below);
    Anchors place = ScrollPanel->GetAnchors();
    place.min.y = place.max.y = isAbove ? 1 : 0;
    // The offset is that of the panel's top edge. Above the list it therefore includes the height,
    // which must have its final value by now.
    place.offset.y = isAbove ? GAP + height : -GAP;
    place.size = {own.x, height};
    ScrollPanel->SetAnchors(place);

    // The scroll position depends on the sizes just set, so they have to take effect first.
    Frame::ForceLayout();
    // At least 1, so that a single item does not divide by 0. The fourth of 7 items gives 3 / 6,
    // the middle; the first scrolls to 1, the top.
    int last = std::max(1, static_cast<int>(Items.size()) - 1);
    float share = static_cast<float>(std::max(0, m_selectedIndex)) / static_cast<float>(last);
    ScrollPanel->FindIn<ScrollView>()->SetPosition(1, 1 - share);
}
