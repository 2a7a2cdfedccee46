/*
 * Collects two consents that are required and two for notices that are optional, and gives the
 * optional pair to whoever opened the popup. `OnSet` puts the toggles back at each opening, the
 * toggle handlers keep the agree button and the two notice toggles in step, and both agree buttons
 * end in `OnButtonAgree`, which calls back and closes. The region decides whether the night row
 * shows and how the day toggle starts.
 */
#include "engine/objects/ComponentClass.h"
#include "engine/screen/controls/Button.h"
#include "engine/screen/controls/Toggle.h"
#include "framework/elements/UiElements.h"
#include "framework/settings/Region.h"
#include "framework/values/Callback.h"
#include "menus/shared/MenuScene.h"
#include "ui/popups/OpenWebPage.h"

/// The terms, which there is no way around, and whether the player wants notices. Opened with a callback that
/// gets the consents for the day and for the night.
class ZiVuriPopup_EULA : public MenuScene {
public:
    void OnCreate() override {
        constexpr float NIGHT_ROW = 62;
        MenuScene::OnCreate();
        m_NightPushPanel->SetActive(IsKorea());
        // The panel gives up the height of the hidden row, or a gap would stay where it was.
        if (!IsKorea()) gamePopupPanel->SetSize(gamePopupPanel->Size() - glm::vec2(0, NIGHT_ROW));
    }

    void OnSet(const Value& data) override {
        MenuScene::OnSet(data);
        m_CallbackHandler = Param<Ptr<CallbackValue<bool, bool>>>(data, 0);
        m_TermsToggle->SetOn(false);
        m_PrivacyToggle->SetOn(false);
        m_PushToggle->SetOn(!IsKorea());  // there the law wants it ticked by hand
        m_NightPushToggle->SetOn(false);
        // Called directly, so the agree button starts out disabled whatever the last opening left.
        OnToggleTerms();
    }

    // The back key does nothing here, so the popup cannot be left without an answer.
    void OnKeyBack() override {}

protected:
    void OnButtonTerms() { OpenWebPage(m_TermsUrl); }
    void OnButtonPrivacy() { OpenWebPage(IsKorea() ? m_PersonalInformationUrl : m_PrivacyUrl); }
    void OnToggleTerms() { UtilFunction::SetUI_ButtonInteractable(m_AgreeButton, AreAccepted()); }

    // Consent for the night includes the day: clearing the day clears the night, and ticking the
    // night ticks the day.
    void OnTogglePush(bool isOn) {
        if (!isOn) m_NightPushToggle->SetOn(false);
    }

    void OnToggleNightPush(bool isOn) {
        if (isOn) m_PushToggle->SetOn(true);
    }

    void OnButtonAgree() {
        if (!AreAccepted()) return;
        // The handler is taken out before the call, so a second press cannot report the consents
        // twice.
        if (auto handler = std::exchange(m_CallbackHandler, {}))
            handler->call(m_PushToggle->IsOn(), m_NightPushToggle->IsOn());
        Close();
    }

    void OnButtonAgreeAll() {
        m_TermsToggle->SetOn(true);
        m_PrivacyToggle->SetOn(true);
        if (IsKorea()) m_NightPushToggle->SetOn(true);
        OnButtonAgree();
    }

    Ref<Toggle> m_TermsToggle, m_PrivacyToggle, m_PushToggle, m_NightPushToggle;
    Ref<Object> m_NightPushPanel, gamePopupPanel;
    Ref<Button> m_AgreeButton;
    std::string m_TermsUrl, m_PrivacyUrl, m_PersonalInformationUrl;

private:
    static bool IsKorea() { return UtilFunction::Region_Server() == "kr"; }
    bool AreAccepted() const { return m_TermsToggle->IsOn() && m_PrivacyToggle->IsOn(); }

    Ptr<CallbackValue<bool, bool>> m_CallbackHandler;
};

COMPONENT(ZiVuriPopup_EULA, MenuScene)
FIELDS(m_TermsToggle, m_PrivacyToggle, m_PushToggle, m_NightPushToggle, m_NightPushPanel, gamePopupPanel,
       m_AgreeButton, m_TermsUrl, m_PrivacyUrl, m_PersonalInformationUrl)
HANDLERS(OnButtonTerms, OnButtonPrivacy, OnToggleTerms, OnTogglePush, OnToggleNightPush, OnButtonAgree,
         OnButtonAgreeAll)
NEEDS(m_TermsToggle, m_PrivacyToggle, m_PushToggle, m_NightPushToggle, m_NightPushPanel, gamePopupPanel);
