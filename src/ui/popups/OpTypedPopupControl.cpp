/*
 * Arranges one layout of the generic popup for the data object that is shown in it. Buttons and
 * texts are set first, and the long text is measured after that, because its height decides that
 * of the layout.
 */
#include "ui/popups/OpTypedPopupControl.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"

COMPONENT(OpTypedPopupControl, Component) FIELDS(_ButtonList, _TextList, _ImageList, _TextIcon, m_longText);

void OpTypedPopupControl::SetButtons(const std::vector<Press>& presses) {
    for (auto& button : _ButtonList) {
        // Layouts are used again, so without this a button would also call the handlers of earlier
        // questions.
        button->click.RemoveAll();
        UtilFunction::SetUI_ActiveSelf(button, false);
    }
    for (const Press& press : presses) {
        Ref<Button> button = _ButtonList.at(static_cast<size_t>(press.button));
        button->click.Add(press.call);
        UtilFunction::SetUI_ActiveSelf(button, true);
    }
}

bool OpTypedPopupControl::IsQuestion() const {
    // Read from the yes button itself, so it holds only once `SetButtons` has run for the present
    // content.
    return YES < _ButtonList.size() && _ButtonList[YES]->GetObject().ActiveSelf();
}

void OpTypedPopupControl::SetText(size_t place, std::string_view text) {
    // Places a layout doesn't have are passed over, so callers may set more texts than it shows.
    if (place < _TextList.size()) UtilFunction::SetUI_Text(_TextList[place], text);
}

void OpTypedPopupControl::PlaceTextIcon(float offset) {
    if (!_TextIcon || _TextList.empty()) return;
    Object& icon = _TextIcon->GetObject();
    Object& text = _TextList[0]->GetObject();
    Anchors anchors = icon.GetAnchors();
    float letters = _TextList[0]->Layout().Size().x;
    // Counts from the middle of both: with the text at 0, letters 100 wide, an icon of 40 and an
    // offset of 10, the icon goes to -80. Its right edge is then at -60, 10 before the letters at
    // -50.
    anchors.offset.x = text.GetAnchors().offset.x - (letters + icon.Size().x) / 2 - offset;
    icon.SetAnchors(anchors);
}

void OpTypedPopupControl::FitLongText() {
    constexpr float HIGHEST = 600;  // what does not fit into that gets smaller letters
    constexpr float SPARE = 20;     // above and below the text together
    if (!m_longText) return;
    Object& layout = GetObject();
    float width = layout.Size().x;
    // Taken once, before the first change of size; later the layout may still have the height of
    // an earlier text.
    if (m_height == 0) m_height = layout.Size().y;
    // At full height the label shows how much room it can get, and the rest is measured against
    // that.
    layout.SetSize({width, HIGHEST});
    float unused = m_longText->GetObject().Size().y - m_longText->Layout().Size().y - SPARE;
    // If the label is 450 high and its letters take 180, 250 are unused and the layout becomes
    // 350, or `m_height` if that is more. `m_height` may not exceed `HIGHEST`, as `clamp`
    // requires.
    layout.SetSize({width, std::clamp(HIGHEST - unused, m_height, HIGHEST)});
}
