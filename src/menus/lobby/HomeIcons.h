#pragma once
#include <optional>

#include "engine/objects/Component.h"
#include "util/guild/GuildPVPStatus.h"

class Image;
class Label;

/// The looks of the home screen's buttons: grey until their stage is won, there only while their event runs,
/// and with the state of the guild's war.
class HomeIcons : public Component {
public:
    void OnEnable() override;
    void OnUpdate() override;

protected:
    // Icons, grey while their place is locked.
    Ref<Image> ui_SilverStoreButton, ui_RequestButton, ui_ProductionButton, ui_TarrowPassIcon,
        ui_EventPVPIcon, ui_EventGuildRaidIcon;
    Ref<Object> ui_TarrowPassButton, ui_CrystalStoreButton, ui_EventGrowUpButton, ui_GachaEventPanel;
    Ref<Object> ui_EventPVPButton, ui_EventPVPEffect, ui_EventGuildRaidButton, ui_EventGuildRaidEffect;
    Ref<Label> ui_EventPVPRemainTimeText, ui_EventGuildRaidRemainTimeText;
    Ref<Object> ui_DisableGuildBtn, ui_DisableRuneBtn, ui_DisableShopBtn;  // locks
    Ref<Object> ui_GuildWarState, m_GuildPVPStatusEffect;
    Ref<Image> m_GuildPVPStatusIcon;
    Ref<Label> ui_GuildWarStateText;

private:
    void UpdateHomeIcon();
    void UpdateEventButtons(bool mayAppear);
    void UpdateMainQuest();
    void UpdateEventPVP();
    void UpdateEventGuildRaid();
    void ChangeGuildStatus(_tagGUILDPVPSTATUS eStatus);
    void CountQuestsAnew();

    std::optional<_tagGUILDPVPSTATUS> m_PrevGuildPVPStatus;
};
