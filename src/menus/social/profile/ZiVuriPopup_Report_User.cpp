/*
 * Collects a text about one player and sends it with that player's CSN, once for each opening.
 * OnChange only sets the state of the button, so OnOkButton tests the text again itself.
 */
#include "engine/objects/ComponentClass.h"
#include "engine/screen/controls/Button.h"
#include "engine/screen/controls/InputField.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/MenuScene.h"
#include "net/NetworkManager.h"
#include "net/requests/account/Options.h"

/// Tells the operators what another player has done. Opened with that player's CSN.
class ZiVuriPopup_Report_User : public MenuScene {
public:
    void OnSet(const Value& data) override {
        MenuScene::OnSet(data);
        m_nReportedCSN = Param(data, 0, 0);
        OnChange();
    }

    void OnChange() { UtilFunction::SetUI_ButtonInteractable(m_OkButton, !m_Content->GetText().empty()); }

    void OnOkButton() {
        if (m_Content->GetText().empty() || m_nReportedCSN < 1) return;
        // The CSN is swapped for 0 as it is sent, so a second press before the popup is gone fails
        // the test above and sends nothing.
        NetworkManager::SendPacket_ReportHackUser(std::exchange(m_nReportedCSN, 0), m_Content->GetText());
        Close();
    }

    Ref<InputField> m_Content;
    Ref<Button> m_OkButton;

private:
    int m_nReportedCSN = 0;
};

COMPONENT(ZiVuriPopup_Report_User, MenuScene)
FIELDS(m_Content, m_OkButton) HANDLERS(OnChange, OnOkButton) NEEDS(m_Content);
