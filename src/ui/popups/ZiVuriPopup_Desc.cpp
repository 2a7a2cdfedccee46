/*
 * Shows a title and one long text in a scroll view. Both come by their place in the opening list,
 * title first, and the scroll position is set last.
 */
#include "ui/popups/ZiVuriPopup_Desc.h"

#include "engine/objects/ComponentClass.h"
#include "engine/objects/Frame.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/ScrollView.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"

COMPONENT(ZiVuriPopup_Desc, SSController)
FIELDS(m_ScrollRect, m_TitleText, m_DescText)
HANDLERS(OnButtonClose)
NEEDS(m_ScrollRect, m_TitleText, m_DescText);

void ZiVuriPopup_Desc::OnSet(const Value& data) {
    SSController::OnSet(data);
    UtilFunction::SetUI_Text(m_TitleText, Param<std::string>(data, 0));
    UtilFunction::SetUI_Text(m_DescText, Param<std::string>(data, 1));
    // The new text changes the height of the content, so the layout is done now and not after the
    // position is set.
    Frame::ForceLayout();
    m_ScrollRect->SetPosition(1, 1);
}

void ZiVuriPopup_Desc::OnButtonClose() {
    SSSceneManager::CheckSceneClose(GetObject().Name(), false);
}
