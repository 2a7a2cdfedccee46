/*
 * Lets the player edit a text and passes it on once it has no forbidden word. `OnSet` fills the
 * popup from its parameter, `UpdateContentField` keeps the count beside the field, and OK hands
 * the text to the callback. The popup stays open after that, so the callback decides whether the
 * text is taken.
 */
#include "ui/popups/ZiVuriPopup_ChangeText.h"

#include "engine/base/Format.h"
#include "engine/base/Utf.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "ui/popups/ForbiddenWords.h"

using namespace UtilFunction;

COMPONENT(ZiVuriPopup_ChangeText, SSController)
FIELDS(m_ContentInputField, m_TitleText, m_ContentLength, m_ContentPlaceholder, m_OkButton)
HANDLERS(UpdateContentField, OnOkButton, OnCloseButton)
NEEDS(m_ContentInputField, m_TitleText, m_ContentLength, m_ContentPlaceholder, m_OkButton);

void ZiVuriPopup_ChangeText::OnSet(const Value& data) {
    SSController::OnSet(data);
    paramData = Param<Ptr<stParamData>>(data, 0);
    // Opened without its parameter, the popup can only be closed: OK is off and the fields stay as
    // they are.
    SetUI_ButtonInteractable(m_OkButton, static_cast<bool>(paramData));
    if (!paramData) return;
    SetUI_Text(m_TitleText, paramData->strTitleName);
    SetUI_Text(m_ContentPlaceholder, paramData->strDefalutName);
    SetUI_ButtonText(m_OkButton, paramData->strButtonText);
    m_ContentInputField->SetContent(paramData->eContentType);
    if (paramData->nTextMaxLength > 0) m_ContentInputField->SetLimit(paramData->nTextMaxLength);
    m_ContentInputField->SetText(paramData->strTextName);
    m_ContentInputField->Focus();
    // The count must fit the text that was just put in, before the player types anything.
    UpdateContentField();
}

void ZiVuriPopup_ChangeText::UpdateContentField() {
    // Counts UTF-16 units, so many emoji count as two.
    int length = Utf16Length(m_ContentInputField->GetText());
    SetUI_Text(m_ContentLength, Format("{0}/{1}", length, m_ContentInputField->Limit()));
}

void ZiVuriPopup_ChangeText::OnOkButton() {
    if (!paramData) return;
    const std::string& text = m_ContentInputField->GetText();
    // After a refusal the text stays in the field, and the player can change it.
    if (RefusesForbiddenWord(text)) return;
    // The parameter goes along, so one callback can serve several openings and read what it was
    // opened with.
    if (paramData->callbackChangeTextHandler) paramData->callbackChangeTextHandler(text, *paramData);
}

void ZiVuriPopup_ChangeText::OnCloseButton() {
    SSSceneManager::CheckSceneClose(GetObject().Name(), false);
}
