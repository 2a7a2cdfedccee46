#pragma once
#include "engine/base/Record.h"
#include "ui/popups/OpTypedPopup.h"

class OpTypedPopupControl;

/// Base of what the generic popup can show. Each kind has a header of its own: `OpTypedPopupMsg`,
/// `OpTypedPopupPrice`, `OpTypedPopupDataC`, `OpTypedPopupResult`.
///
/// A button or key without a handler just closes the popup; a handler closes it itself.
struct OpTypedPopupData : Record {
    using Callback = OpTypedPopup::Callback;

    Callback _yesHandler, _noHandler, _okHandler, _cancelHandler;
    OpTypedPopup::EffectType _effectType = OpTypedPopup::None;

    void OnSet(OpTypedPopup& popup);
    virtual void OnKeyBack() { ClosePopup(); }
    static void ClosePopup();
    bool IsAnswered() const { return m_isAnswered; }

protected:
    explicit OpTypedPopupData(OpTypedPopup::PopupType popupType) : _type(popupType) {}
    virtual void Fill(OpTypedPopup& popup, OpTypedPopupControl& control) = 0;

    void Answer(const Callback& handler);
    /// The same, as a button calls it.
    std::function<void()> OnPress(const Callback& handler);

private:
    OpTypedPopup::PopupType _type;
    bool m_isAnswered = false;
};
