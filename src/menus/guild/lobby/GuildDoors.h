#pragma once
#include "engine/objects/Component.h"
#include "util/guild/GuildPVPStatus.h"

class Button;
class Image;
class Label;

/// The ways from the guild's lobby into its war, dungeon, raid and rift, each with how things stand there.
class GuildDoors : public Component {
public:
    void Show();

    void OnUpdate() override;

protected:
    void OnButton_GuildPVP_Enter();
    void OnButton_Enter();  // the dungeon
    void OnButton_GuildRaid();
    void OnButton_Rift();
    void OnClick_RiftNoticePanel();

    Ref<Object> m_btGuildPVPDisibleBtn, sGuildPvPBtnRedDot, m_GuildPVPStatusEffect, sGuildWarEnterPanel;
    Ref<Image> m_GuildPVPStatusIcon;
    Ref<Label> sGuildWarEnterCountText;

    Ref<Object> sGuildDungeonEnterPanel, sGuildDungeonEnterRedDot, m_DungeonRests;
    Ref<Label> sGuildDungeonEnterCountText;

    Ref<Object> m_GuildRaidBtn;
    Ref<Label> m_GuildRaidEnterCount;

    Ref<Button> Button_Rift;
    Ref<Label> m_RiftTime;
    Ref<Object> sGuildRiftNotice, sGuildRiftNoticeIcon, sGuildRiftNoticeIcon2;  // can be bought, is open
    Ref<Label> sGuildRiftNoticeText;

private:
    void ChangeGuildStatus(_tagGUILDPVPSTATUS eStatus);
    void ShowGuildDungeonEnterUI();
    void ShowGuildRaid();
    void ShowRiftNoticePanel();

    int m_shownSecond = 0;  // of the server's clock
};
