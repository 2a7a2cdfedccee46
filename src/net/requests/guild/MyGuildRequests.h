#pragma once

/// The player's own guild. Both requests are false when it was asked for a moment ago and nothing has
/// happened since: then the caller opens the screen with what is here.
namespace NetworkManager {

/// The reply opens the guild's lobby; or the screen for joining one, or says how long the player must wait.
bool SendPacket_MyGuildInfo(bool bIgnoreTime);
/// The reply opens the guild's report on that tab: 0 members, 2 ranking, 4 search.
bool SendPacket_UpdateGuildInfo(int nSelectTab);

/// Shows the popups of `m_lGuildPopupDatas`, each when the one before it is closed.
void GuildPopupList();

}  // namespace NetworkManager
