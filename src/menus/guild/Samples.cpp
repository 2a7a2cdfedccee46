#include "framework/scenes/SSSceneManager.h"
#include "menus/guild/overview/ZiVuriScreen_Guild.h"
#include "menus/shared/Sample.h"
#include "net/NetworkManager.h"
#include "net/requests/guild/GuildReplies.h"
#include "net/requests/guild/MyGuildRequests.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildStore.h"

/// A new player has not reached the stage that opens the guild's button.
SAMPLE(GuildOfNewPlayer) {
    NetworkManager::SendPacket_MyGuildInfo(true);
}

/// Only to the eye: the server still knows a manager.
SAMPLE(GuildAsMaster) {
    GuildData& guild = *UserData::sGuildData;
    guild.GetGuildMemberData(guild.GuildMasterCSN)->Authority = _tagGUILDAUTHORITY::MANAGER;
    guild.GuildMasterCSN = UserData::sCharacterData->CSN;
    NetworkManager::OwnGuildMember()->Authority = _tagGUILDAUTHORITY::MASTER;
    SSSceneManager::AddScreen("ZiVuriScreen_Guild_Report");
}

SAMPLE(GuildOverviewToFound) {
    SSSceneManager::AddScreen("ZiVuriScreen_Guild", ZiVuriScreen_Guild::eGuildTabType::CREATE_TAB);
}

SAMPLE(GuildOverviewToJoin) {
    SSSceneManager::AddScreen("ZiVuriScreen_Guild", ZiVuriScreen_Guild::eGuildTabType::JOINTAB);
}
