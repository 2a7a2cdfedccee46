#pragma once
#include <functional>

#include "engine/screen/controls/InputField.h"
#include "framework/scenes/SSController.h"

class Button;
class Label;

/// Asks for a text without forbidden words, such as the name of a team. It is opened with a `stParamData`,
/// whose callback closes it when it takes the text.
class ZiVuriPopup_ChangeText : public SSController {
public:
    struct stParamData : Record {
        std::string strTitleName, strTextName;
        std::string strDefalutName;  // shown while the field is empty
        std::string strButtonText;
        int nTextMaxLength = 0;  // 0: that of the scene
        InputField::Content eContentType = InputField::Content::ANY;
        /// Make it with `Safe(…)`.
        std::function<void(const std::string& strText, stParamData& paramData)> callbackChangeTextHandler;
    };

    void OnSet(const Value& data) override;

protected:
    void UpdateContentField();  // the count of letters
    void OnOkButton();
    void OnCloseButton();

    Ref<InputField> m_ContentInputField;
    Ref<Label> m_TitleText, m_ContentLength, m_ContentPlaceholder;
    Ref<Button> m_OkButton;

private:
    Ptr<stParamData> paramData;
};
