#pragma once
#include "engine/objects/Component.h"

/// Where the buttons of the home screen lead, and what must be so before they do.
class HomeButtons : public Component {
protected:
    void OnButton_Setting();
    void OnButton_Mail();
    void OnButton_Quest();
    void OnButton_Hero();
    void OnButton_HeroRune();
    void OnClick_Lobby_Hall();
    void OnButton_Inven();
    void OnButton_Friend();
    void OnButton_Dunggeon();
    void OnButton_Gacha();
    void OnButton_Shop();
    void OnButton_CostumeShop();
    void OnButton_SilverStore();
    void OnButton_CrystalStore();
    void OnButton_Request();
    void OnButton_Production();
    void OnButton_TarrowPass();
    void OnButton_Event();
    void OnButton_EventGrowUp();
    void OnButton_RealTimePVP();
    void OnButton_GuildRaid();
    void OnClick_Lobby_Guild();

    Ref<Component> m_HeroButton;  // its menu opens beside it
};
