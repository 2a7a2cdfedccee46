#pragma once
#include <string>

/// How the player signs in: `Setting_LoginType`.
enum class LoginType { NONE, GUEST, FACEBOOK, GAME_CENTER, GOOGLE_PLAY, APPLE, CHOOSE_AGAIN = 100 };

/// Who is signed in with the providers on this device; empty: nobody. Signing out is emptying it.
struct SignIns {
    std::string facebookUser;
    std::string gameServiceUser;

    static SignIns& Now();
};

LoginType StoredLoginType();
/// By which the servers know the player, for the stored type; empty when that sign-in has ended.
std::string LoginAccountID();
