/*
 * Leads a data object from its showing to its answer: effect and layout come first, then `Fill` of
 * the derived kind, and a press ends in `Answer`.
 */
#include "ui/popups/OpTypedPopupData.h"

#include "framework/scenes/SSSceneManager.h"
#include "ui/popups/OpTypedPopupControl.h"

void OpTypedPopupData::OnSet(OpTypedPopup& popup) {
    m_isAnswered = false;
    popup.ShowEffect(_effectType);
    OpTypedPopupControl& control = popup.ShowLayout(_type);
    Fill(popup, control);
    // After `Fill`, because it measures the text.
    control.FitLongText();
}

void OpTypedPopupData::ClosePopup() {
    SSSceneManager::CheckSceneClose("OpTypedPopup", false);
}

void OpTypedPopupData::Answer(const Callback& handler) {
    // Set before the handler runs, so `IsAsking` is already false for what the handler does.
    m_isAnswered = true;
    handler ? handler(*this) : ClosePopup();
}

std::function<void()> OpTypedPopupData::OnPress(const Callback& handler) {
    // The button's listener holds a `Ptr`, so the data object lives as long as it can be pressed.
    return [self = Ptr<OpTypedPopupData>(this), handler] { self->Answer(handler); };
}
