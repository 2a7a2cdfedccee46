#include "engine/objects/ComponentClass.h"
#include "framework/elements/UiElements.h"
#include "menus/guild/GuildRules.h"
#include "menus/guild/GuildScene.h"
#include "menus/guild/members/GuildReportTab.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildStore.h"
#include "ui/choices/UITabControl.h"

using namespace UtilFunction;

/// The guild's people and the rankings of guilds, a page for each tab. It is opened with a `GuildReportTab`.
class ZiVuriScreen_Guild_Report : public GuildScene {
public:
    void OnSet(const Value& data) override;

protected:
    void Draw() override;

    std::vector<Ref<Object>> m_OfficerTabs;
    Ref<Object> sJointRequestIndicate;
};

COMPONENT(ZiVuriScreen_Guild_Report, GuildScene) FIELDS(m_OfficerTabs, sJointRequestIndicate);

void ZiVuriScreen_Guild_Report::OnSet(const Value& data) {
    GuildScene::OnSet(data);
    GetObject().Get<UITabControl>()->OnSelectTab(Param(data, 0, GuildReportTab::MEMBERS));
    Draw();  // before a page that is not the player's asks for anything
}

void ZiVuriScreen_Guild_Report::Draw() {
    UITabControl& tabs = *GetObject().Get<UITabControl>();
    bool hasRank = HasGuildRank();
    if (!hasRank && tabs.Selected() >= GuildReportTab::INVITE) tabs.OnSelectTab(GuildReportTab::MEMBERS);
    for (auto& tab : m_OfficerTabs) tab->SetActive(hasRank);
    SetUI_ActiveSelf(sJointRequestIndicate,
                     UserData::sGuildData->GetGuildMemberCount(_tagFRIENDSTATUS::INVITED) > 0);
}
