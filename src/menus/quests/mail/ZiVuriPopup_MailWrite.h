#pragma once
#include "menus/shared/MenuScene.h"

class Button;
class InputField;
class Label;

/// Writes a message to another player. Opened with a `MailData`, it answers that one.
class ZiVuriPopup_MailWrite : public MenuScene {
public:
    void OnSet(const Value& data) override;

protected:
    void Draw() override;
    void OnOkButton();

    Ref<InputField> m_MailName, m_MailContent;
    Ref<Label> m_MailContentLength;
    Ref<Button> m_OkButton;
};
