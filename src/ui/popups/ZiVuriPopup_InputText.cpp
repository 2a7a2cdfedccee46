/*
 * Asks for a text and hands it to the callback of its parameter. `OnChange` is the one place that
 * decides whether OK can be pressed, and the submit key follows the state of that button. Neither
 * way closes the popup by itself; that goes through `Done`.
 */
#include "ui/popups/ZiVuriPopup_InputText.h"

#include "engine/base/Utf.h"
#include "engine/device/Device.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"

using namespace UtilFunction;

COMPONENT(ZiVuriPopup_InputText, SSController)
FIELDS(m_TitleText, m_DescText, m_InputField, m_PasteButton, m_OkButton)
HANDLERS(OnChange, OnSubmit, OnButtonPaste, OnButtonOk, OnButtonClose)
NEEDS(m_TitleText, m_DescText, m_InputField, m_PasteButton, m_OkButton);

void ZiVuriPopup_InputText::OnSet(const Value& data) {
    SSController::OnSet(data);
    m_param = Param<Ptr<stParamData>>(data, 0);
    // With no parameter `OnChange` turns OK off, which matters because `OnButtonOk` reads the
    // parameter without a test.
    if (!m_param) return OnChange();
    SetUI_Text(m_TitleText, m_param->strTitle);
    SetUI_Text(m_DescText, m_param->strDesc);
    SetUI_ActiveSelf(m_PasteButton, m_param->isPasteButton);
    m_InputField->SetContent(m_param->eContentType);
    if (m_param->nTextMaxLength > 0) m_InputField->SetLimit(m_param->nTextMaxLength);
    m_InputField->SetText(m_param->strText);
    m_InputField->Focus();
    // Last, so that OK fits the text that was put in, which may already be long enough.
    OnChange();
}

void ZiVuriPopup_InputText::OnSubmit() {
    // Keeps the submit key from passing on a text that is too short.
    if (m_OkButton->IsInteractable()) OnButtonOk();
}

void ZiVuriPopup_InputText::OnChange() {
    int length = Utf16Length(m_InputField->GetText());
    // An empty text is never enough: a least length of 0 still asks for 1, and one of 4 asks for
    // 4. The parameter is tested first, as it may be missing.
    SetUI_ButtonInteractable(m_OkButton, m_param && length >= std::max(1, m_param->nTextMinLength));
}

void ZiVuriPopup_InputText::OnButtonPaste() {
    m_InputField->SetText(Device::Clipboard());
}

void ZiVuriPopup_InputText::OnButtonOk() {
    if (m_param->callbackHandler) m_param->callbackHandler(m_InputField->GetText());
}

void ZiVuriPopup_InputText::OnButtonClose() {
    Done();
}

void ZiVuriPopup_InputText::Done() {
    SSSceneManager::CheckSceneClose("ZiVuriPopup_InputText", false);
}
