#pragma once
#include <functional>

#include "engine/screen/controls/InputField.h"
#include "framework/scenes/SSController.h"

class Button;
class Label;

/// Asks for a text, such as a name or the code of a coupon. It is opened with a `stParamData`. OK hands the
/// text over, and whoever takes it calls `Done`; one that is refused is still there to be mended.
class ZiVuriPopup_InputText : public SSController {
public:
    struct stParamData : Record {
        std::string strTitle, strDesc, strText;
        int nTextMinLength = 1;
        int nTextMaxLength = 0;  // 0: that of the scene
        bool isPasteButton = false;
        InputField::Content eContentType = InputField::Content::ANY;
        std::function<void(const std::string& strText)> callbackHandler;  // make it with `Safe(…)`
    };

    static void Done();

    void OnSet(const Value& data) override;

protected:
    void OnChange();
    void OnSubmit();  // of the text
    void OnButtonPaste();
    void OnButtonOk();
    void OnButtonClose();

    Ref<Label> m_TitleText, m_DescText;
    Ref<InputField> m_InputField;
    Ref<Button> m_PasteButton, m_OkButton;

private:
    Ptr<stParamData> m_param;
};
