/*
 * Leads from one menu to the popup that founds a guild, the screen that lists guilds and the
 * screen for the war defence. Draw shows the request mark while the stored invite data has
 * entries, and the defence button only while guild war is open.
 */
#include "engine/objects/ComponentClass.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/guild/settings/ZiVuriPopup_Guild_Create.h"
#include "menus/shared/MenuScene.h"
#include "state/Defaults.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildStore.h"
#include "state/stage/PreLocalStatus.h"
#include "util/guild/GuildPVPStatus.h"

/// What a player without a guild can do: found one, look for one, and set up the defence for its wars.
class ZiVuriScreen_GuildJoin : public MenuScene {
protected:
    void Draw() override;
    void OnButtonGuildCreate() {
        // With CREATE the popup starts from a new GuildData; any other mode would make it copy the
        // player's guild.
        SSSceneManager::PopUp("ZiVuriPopup_Guild_Create", ZiVuriPopup_Guild_Create::CREATE);
    }
    void OnButtonGuildJoin() { SSSceneManager::AddScreen("ZiVuriScreen_Guild_Enlist"); }
    void OnClick_ButtonDefense();

    Ref<Object> sJointRequestIndicate, defenderButton;
};

COMPONENT(ZiVuriScreen_GuildJoin, MenuScene)
FIELDS(sJointRequestIndicate, defenderButton)
HANDLERS(OnButtonGuildCreate, OnButtonGuildJoin, OnClick_ButtonDefense);

void ZiVuriScreen_GuildJoin::Draw() {
    UtilFunction::SetUI_ActiveSelf(sJointRequestIndicate,
                                   UserData::mInviteStatusGuildData->Datas.Count() > 0);
    UtilFunction::SetUI_ActiveSelf(defenderButton, IsGuildWarOpen());
}

void ZiVuriScreen_GuildJoin::OnClick_ButtonDefense() {
    // The selected stage is shared state. It is written before the screen is added, because it
    // would otherwise still hold the stage that was chosen last.
    PreLocalStatus::g_SelectStageInfo->nStageIndex = _tagDEFAULT::GUILD_PVP_STAGE_INDEX;
    PreLocalStatus::g_SelectStageInfo->nRID = 0;
    SSSceneManager::AddScreen("ZiVuriScreen_GuildPVP_Defense");
}
