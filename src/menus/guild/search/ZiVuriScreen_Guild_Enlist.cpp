/*
 * Carries the tabs for finding a guild and leaves for the lobby once the player has got into one.
 * Another screen can ask for a tab through the static selectFriendTab, which Draw uses up; guild
 * events either redraw the screen or end its use.
 */
#include "menus/guild/search/ZiVuriScreen_Guild_Enlist.h"

#include "engine/base/Static.h"
#include "engine/objects/ComponentClass.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "net/requests/Reply.h"
#include "net/wire/PacketProtocol.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildStore.h"
#include "ui/choices/UITabControl.h"
#include "util/guild/GuildPVPStatus.h"

COMPONENT(ZiVuriScreen_Guild_Enlist, GuildScene) FIELDS(sJointRequestIndicate, m_WarRankingTab);

Static<int> ZiVuriScreen_Guild_Enlist::selectFriendTab;

void ZiVuriScreen_Guild_Enlist::OnEnable() {
    GuildScene::OnEnable();
    Redraw();
}

void ZiVuriScreen_Guild_Enlist::Draw() {
    // The exchange passes the tab on and leaves -1 in one step, so later redraws don't pull the
    // player back to it.
    if (*selectFriendTab > 0)
        GetObject().Get<UITabControl>()->OnSelectTab(std::exchange(*selectFriendTab, -1));
    UtilFunction::SetUI_ActiveSelf(m_WarRankingTab, IsGuildWarOpen());
    UtilFunction::SetUI_ActiveSelf(sJointRequestIndicate,
                                   UserData::mInviteStatusGuildData->Datas.Count() > 0);
}

void ZiVuriScreen_Guild_Enlist::HandleManagerCheckEventGuild(PacketProtocol::EINTERCLIENT id, const List&) {
    using enum PacketProtocol::EINTERCLIENT;
    // Only these two events mean that the player now belongs to a guild; for the others new data
    // is simply drawn.
    if (id != IC_AcceptInviteGuild && id != IC_AcceptJoinGuild) return Redraw();
    SSSceneManager::CloseAllPopUp();
    NetworkManager::GoToScreen("ZiVuriScreen_Guild_Lobby");
}
