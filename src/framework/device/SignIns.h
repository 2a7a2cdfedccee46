#pragma once
#include <functional>
#include <string>

/// How the player signs in: `Setting_LoginType`.
enum class LoginType { NONE, GUEST, FACEBOOK, GAME_CENTER, GOOGLE_PLAY, APPLE, CHOOSE_AGAIN = 100 };

/// Who is signed in with the providers on this device; empty: nobody. Signing out is emptying it.
struct SignIns {
    std::string facebookUser;
    std::string gameServiceUser;

    static SignIns& Now();

    /// Shows the provider's dialog. Its stand-in here has none: it knows one user for each device, and says
    /// `answer` at once; after `SILENCE` nobody hears of it again.
    enum Answer { SUCCESS, FAILURE, CANCELLED, EMPTY, SILENCE };
    void SignIn(LoginType provider, const std::function<void(Answer)>& done);
    Answer answer = SUCCESS;
};

/// Of all providers: the next login asks the player anew.
void SnsLogout();

LoginType StoredLoginType();
/// By which the servers know the player, for the stored type; empty when that sign-in has ended.
std::string LoginAccountID();
