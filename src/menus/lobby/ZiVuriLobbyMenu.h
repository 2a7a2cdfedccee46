#pragma once
#include "framework/UtilEventManager.h"
#include "framework/scenes/SSMenuController.h"
#include "menus/lobby/LobbyMusic.h"

class BannerStrip;
class Image;
class Label;
class LobbyProfile;
class TopMenu;

/// The bar that stays over all screens. A screen announces itself with `hitCheckGameMenu`, and the bar shows
/// what its row of `DataGameUI_SceneMenu` asks for: title, ground, balances, buttons and music.
class ZiVuriLobbyMenu : public SSMenuController {
public:
    static Ref<ZiVuriLobbyMenu> Instance();  // empty before `SSSceneManager::LoadMenu` has brought it

    void StartMenu();  // after the login
    bool HasStarted() const { return _menuStarted; }

    // Both hold until the next screen announces itself.
    void ShowMenu() override;
    void HideMenu() override;
    bool CheckActiveMenu() override;
    void SetTopMenuPanel(bool isShown);  // the bar alone, and not its ground
    /// What lies free between title and balances, in pixels; empty while the bar is hidden.
    Rect FreeStretch() const;
    /// Empty where the bar does not show it.
    Ref<Object> InventoryButton() const;

    void SetMenuName(const std::string& title);
    void SetBGImage(const std::string& sprite);  // without one, black
    void SetDusk(bool isDark);                   // what keeps the ground behind the screen
    void RefreshUserProfile();
    void ShowBanner();
    void HideBanner();

    std::string Audio_PlayMusic(const std::string& screenName) override { return m_music.Play(screenName); }
    void Audio_Destroy() override { m_music.Stop(); }

    void OnButton_Navi();

    std::string menuScreenName;  // as it was announced last

    void OnEnable() override;
    void OnDisable() override;
    void OnUpdate() override;

protected:
    void OnClickBackScreen();
    void OnClick_TopMenu_Shop(int shopType);
    void OnClick_CostumeCoins();
    void OnClick_RealTimeArenaShop();
    void OnButton_Inventory();
    void OnButton_Mail();
    void OnButton_Chat();
    void OnButton_Home();
    void OnButtonUserInfo();
    void OnClick_infoButton();

    std::vector<Ref<Object>> listMenuPanel;  // the first one is the bar itself
    Ref<Object> _Canvas_BG;
    Ref<Image> _menuScreenBG;
    Ref<Object> m_Dusk;
    Ref<LobbyProfile> _MenuLobby;
    Ref<Label> _sceneName;
    Ref<Object> m_titleGroup, m_balanceGroup;
    Ref<Object> _backButton, m_InfoButton;
    Ref<Object> _topmenu_Mail, _topmenu_Inventory, _topmenu_ChatButton, _topmenu_HomeButton,
        _topmenu_NaviButton;
    std::vector<Ref<TopMenu>> m_Counters;
    Ref<BannerStrip> m_BannerPanel;

private:
    void HandleEventManagerCheckGameMenuUpdate(const std::string& screenName, const List& listParams);
    void HandleEventManagerCheckPacketResponse(PacketProtocol::EINTERCLIENT packet, int nResult,
                                               const List& listParams);
    void HandleEventManagerChangeLanguage(const std::string& strLanguage, const List& listParams);
    void _ActiveMenu(bool isShown);

    LobbyMusic m_music;
    bool _menuStarted = false;
    int m_infoTitleKey = 0, m_infoDescKey = 0;
};
