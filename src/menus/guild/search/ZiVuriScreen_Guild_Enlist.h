#pragma once
#include "engine/base/Static.h"
#include "menus/guild/GuildScene.h"

/// Where a player without a guild looks for one: proposals, invitations and requests, and the rankings.
class ZiVuriScreen_Guild_Enlist : public GuildScene {
public:
    static Static<int> selectFriendTab;  // above 0: it is next shown with that tab

    void OnEnable() override;

protected:
    void Draw() override;
    void HandleManagerCheckEventGuild(PacketProtocol::EINTERCLIENT id, const List&) override;

    Ref<Object> sJointRequestIndicate, m_WarRankingTab;
};
