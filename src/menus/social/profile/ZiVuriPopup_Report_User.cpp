#include "engine/objects/ComponentClass.h"
#include "engine/screen/controls/InputField.h"
#include "menus/shared/MenuScene.h"
#include "net/NetworkManager.h"
#include "net/requests/account/Options.h"

/// Tells the operators what another player has done. Opened with that player's CSN.
class ZiVuriPopup_Report_User : public MenuScene {
public:
    void OnSet(const Value& data) override {
        MenuScene::OnSet(data);
        m_nReportedCSN = Param(data, 0, 0);
    }

    void OnOkButton() {
        if (m_Content->GetText().empty() || m_nReportedCSN < 1) return;
        NetworkManager::SendPacket_ReportHackUser(std::exchange(m_nReportedCSN, 0), m_Content->GetText());
        Close();
    }

    Ref<InputField> m_Content;

private:
    int m_nReportedCSN = 0;
};

COMPONENT(ZiVuriPopup_Report_User, MenuScene) FIELDS(m_Content) HANDLERS(OnOkButton) NEEDS(m_Content);
