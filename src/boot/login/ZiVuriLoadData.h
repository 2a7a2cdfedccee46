#pragma once
#include "framework/scenes/SSController.h"

class LoginSignIn;
class TitleLayer;

/// The login screen: the terms, a sign-in, the three requests of the login, and on to the home screen. Who
/// the player is, to providers and to the publisher, is the concern of `LoginSignIn` on the same object.
class ZiVuriLoadData : public SSController {
public:
    void OnCreate() override;
    void OnEnable() override;
    void OnUpdate() override;
    void OnKeyBack() override;

    /// What the player can press; one at a time.
    enum class Offer { NOTHING, MAIN_PANEL, PROVIDERS, TOUCH_TO_START };
    void Show(Offer offer);
    void ShowStep(std::string_view mark);  // of the status line

    void RequestPreLogin();
    /// Signs in anew, for a platform that has logged its member in by itself. The player is told when that is
    /// another member than before.
    void afterLogin(bool memberIdChanged);
    void afterLoginCallback() { afterLogin(false); }

    bool isTermsAgree = false;  // answered on this screen
    bool isNetworkLoginSuccess = false;

protected:
    void OnButtonLogin() { Show(Offer::PROVIDERS); }
    void OnButtonCloseSubLoginPanel() { Show(Offer::MAIN_PANEL); }
    void OnButtonTarrowIDLogin();
    void OnButtonTouchLogin();
    void OnGameQuitButton();
    void OnTestButton();
    void OnNetworkClickSkip() { isNetworkLoginSuccess = true; }

    Ref<TitleLayer> _gameloadingUI;
    Ref<Object> m_MainLoginPanel, m_SubLoginPanel, m_ButtonTouchLogin, _loadingText;

private:
    void InitNetworkManager();
    Routine waitForWebLoading(bool memberIdChanged);
    void OnButtonTermsAgree(bool push, bool nightPush);
    void ShowEnteringStep(std::string_view mark);

    void OnResponseCheckTestDevice(int nResult);
    void OnResponsePreLogin(int nResult, const List& details);
    Routine RequestNewCharacter();
    void OnResponseNewCharacter(int nResult);
    void OnResponsePostLogin(int nResult, const List& details);
    Routine StartGame(int nDailyGMTInit, bool isFirstLogin);

    Ref<LoginSignIn> m_signIn;
    bool m_isInitNetworkManager = false;
};
