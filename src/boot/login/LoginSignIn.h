#pragma once
#include "engine/objects/Component.h"
#include "framework/device/SignIns.h"

class ZiVuriLoadData;

/// Of the login screen: who the player is. First to a provider, or as a guest, which leads to the pre-login;
/// after that as a member of the publisher's platform.
class LoginSignIn : public Component {
public:
    void OnCreate() override;

    /// As last time; who has never signed in is asked. `mark` is for the status line.
    void LoginByStoredType(const std::string& mark);
    /// Greets the player, too. False when nobody is signed in.
    bool LoginVaskBySNS(bool isNewCharacter);
    /// Tells the platform of the player's consents, once both it and the game server know him.
    void SetPushAllow();

protected:
    void LoginFacebook();
    void LoginGamePlay();
    void LoginAppleID();
    void OnButtonGuestLogin();
    void OnButtonLogout();

    Ref<Object> m_AppleIDButton;

private:
    void LoginGuest();
    void SignedIn(LoginType type);
    void Cancelled(const char* mark);
    void OnMemberRefused(const std::string& answer);

    Ref<ZiVuriLoadData> m_screen;
    bool m_isMember = false;
};
