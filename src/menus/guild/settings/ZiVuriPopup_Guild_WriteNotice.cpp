/*
 * Edits a guild's notice and sends it inside the general request for changed settings. OnSet keeps
 * the GuildData and fills the field from it; OnOkButton checks the text, sends it and closes
 * without waiting for the reply.
 */
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/InputField.h"
#include "menus/guild/GuildRules.h"
#include "menus/shared/MenuScene.h"
#include "net/NetworkManager.h"
#include "net/requests/guild/GuildMemberRequests.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildLimits.h"
#include "ui/popups/ForbiddenWords.h"

/// An officer writes the notice of the `GuildData` that it is opened with.
class ZiVuriPopup_Guild_WriteNotice : public MenuScene {
public:
    void OnSet(const Value& data) override;

protected:
    void Draw() override { ShowLengthOf(m_GuildContentLength, *m_GuildContent); }
    void OnOkButton();

    Ref<InputField> m_GuildContent;
    Ref<Label> m_GuildContentLength;

private:
    Ptr<GuildData> m_GuildData;
};

COMPONENT(ZiVuriPopup_Guild_WriteNotice, MenuScene)
FIELDS(m_GuildContent, m_GuildContentLength) HANDLERS(OnOkButton) NEEDS(m_GuildContent);

void ZiVuriPopup_Guild_WriteNotice::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    m_GuildData = Param<Ptr<GuildData>>(data, 0);
    m_GuildContent->SetLimit(LONGEST_GUILD_NOTICE);
    m_GuildContent->SetText(m_GuildData ? m_GuildData->sGuildNotice : "");
}

void ZiVuriPopup_Guild_WriteNotice::OnOkButton() {
    std::string notice = m_GuildContent->GetText();
    // An empty or unchanged notice sends nothing and leaves the popup open, and so does a missing
    // GuildData, which OnSet allows.
    if (CheckSceneWaitKey() || !m_GuildData || notice.empty() || notice == m_GuildData->sGuildNotice) return;
    if (RefusesForbiddenWord(notice)) return;
    // The request carries the other settings as well, so they go back as stored. The GuildData
    // here keeps its old notice.
    NetworkManager::SendPacket_ChangeGuildInfo(m_GuildData->GuildSN, m_GuildData->Message,
                                               m_GuildData->JoinType, m_GuildData->EmblemType, notice);
    Close();
}
