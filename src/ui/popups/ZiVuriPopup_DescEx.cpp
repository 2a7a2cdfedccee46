/*
 * Shows a title and a list of texts, each in a row copied from `TextItemCard`. The rows are made
 * anew at each opening, then laid out, and the scroll position is set last.
 */
#include "ui/popups/ZiVuriPopup_DescEx.h"

#include "engine/objects/ComponentClass.h"
#include "engine/objects/Frame.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/ScrollView.h"
#include "framework/elements/Hierarchy.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"

using namespace UtilFunction;

COMPONENT(ZiVuriPopup_DescEx, SSController)
FIELDS(m_ScrollRect, m_TitleText, TextItemCard)
HANDLERS(OnButtonClose)
NEEDS(m_ScrollRect, m_TitleText, TextItemCard);

void ZiVuriPopup_DescEx::OnSet(const Value& data) {
    SSController::OnSet(data);
    SetUI_Text(m_TitleText, Param<std::string>(data, 0));
    Ref<Object> content = m_ScrollRect->Content();
    // Rows of an earlier opening would otherwise stay above the new ones.
    DestroyChild(content, true);
    for (const Value& text : Param<List>(data, 1)) {
        Ref<Label> row = AddChild(content, TextItemCard, true);
        SetUI_Text(row, text.As<std::string>());
        // Needed when the card itself is hidden, as its copies then begin hidden too.
        SetUI_ActiveSelf(row, true);
    }
    // The position depends on the height of all rows, which is known only after this.
    Frame::ForceLayout();
    m_ScrollRect->SetPosition(1, 1);
}

void ZiVuriPopup_DescEx::OnButtonClose() {
    SSSceneManager::CheckSceneClose(GetObject().Name(), false);
}
