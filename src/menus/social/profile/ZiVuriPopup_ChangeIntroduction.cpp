/*
 * Edits the introduction and sends it inside a copy of the whole user record. OnSet fills the
 * field from the record it was opened with, OnChange keeps the button in step with IsNew, and
 * OnOkButton asks IsNew again before it sends and closes without waiting for a reply.
 */
#include "engine/objects/ComponentClass.h"
#include "engine/screen/controls/Button.h"
#include "engine/screen/controls/InputField.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/MenuScene.h"
#include "net/NetworkManager.h"
#include "net/requests/account/Options.h"
#include "net/requests/social/ProfileUpdate.h"
#include "state/account/UserInfoData.h"
#include "ui/popups/ForbiddenWords.h"

/// What the player says in the own profile. Opened with the profile's `UserInfoData`.
class ZiVuriPopup_ChangeIntroduction : public MenuScene {
public:
    void OnSet(const Value& data) override {
        MenuScene::OnSet(data);
        sPrevUserInfoData = Param<Ptr<UserInfoData>>(data, 0);
        m_IntroduceContent->SetText(sPrevUserInfoData ? sPrevUserInfoData->sUserMessage : "");
        OnChange();
    }

    void OnChange() { UtilFunction::SetUI_ButtonInteractable(m_OkButton, IsNew()); }

    void OnOkButton() {
        const std::string& text = m_IntroduceContent->GetText();
        if (!IsNew() || RefusesForbiddenWord(text)) return;
        // The profile that opened this popup holds the same record, so only a copy is changed and
        // the profile keeps the old text until a reply replaces it.
        UserInfoData changed = *sPrevUserInfoData;
        changed.sUserMessage = text;
        NetworkManager::SendPacket_UserInfoDataUpdate(changed, ProfileUpdate::INTRODUCTION);
        Close();
    }

    Ref<InputField> m_IntroduceContent;
    Ref<Button> m_OkButton;

private:
    // Without a record nothing counts as new. An empty text does not either, so an introduction
    // can be replaced here but not erased.
    bool IsNew() const {
        const std::string& text = m_IntroduceContent->GetText();
        return sPrevUserInfoData && !text.empty() && text != sPrevUserInfoData->sUserMessage;
    }

    Ptr<UserInfoData> sPrevUserInfoData;
};

COMPONENT(ZiVuriPopup_ChangeIntroduction, MenuScene)
FIELDS(m_IntroduceContent, m_OkButton) HANDLERS(OnChange, OnOkButton) NEEDS(m_IntroduceContent);
