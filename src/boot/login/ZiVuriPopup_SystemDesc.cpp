#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/values/Callback.h"
#include "menus/shared/MenuScene.h"

/// What the player should know before he goes on. Opened with a title, a text and a callback for OK.
class ZiVuriPopup_SystemDesc : public MenuScene {
public:
    void OnSet(const Value& data) override {
        MenuScene::OnSet(data);
        m_TitleText->SetText(Param<std::string>(data, 0));
        m_DescText->SetText(Param<std::string>(data, 1));
        m_CallbackHandler = Param<Ptr<CallbackValue<>>>(data, 2);
    }

protected:
    void OnButtonOk() {
        if (auto handler = std::exchange(m_CallbackHandler, {})) handler->call();
        Close();
    }

    Ref<Label> m_TitleText, m_DescText;

private:
    Ptr<CallbackValue<>> m_CallbackHandler;
};

COMPONENT(ZiVuriPopup_SystemDesc, MenuScene)
FIELDS(m_TitleText, m_DescText) HANDLERS(OnButtonOk) NEEDS(m_TitleText, m_DescText);
