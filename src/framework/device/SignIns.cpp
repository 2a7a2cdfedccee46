/*
 * Keeps who is signed in with which provider and derives the account id from it. `SignIn` stores a
 * user but leaves `Setting_LoginType` alone, while `LoginAccountID` goes by that type, so the two
 * must match for the user to be found. The Apple user lives in the settings, the others in the
 * shared `SignIns`.
 */
#include "framework/device/SignIns.h"

#include "engine/base/Static.h"
#include "engine/device/Device.h"
#include "framework/settings/PlayerPrefManager.h"

static Static<SignIns> s_signIns;

SignIns& SignIns::Now() {
    return *s_signIns;
}

LoginType StoredLoginType() {
    return static_cast<LoginType>(PlayerPrefManager::Setting_LoginType.Get());
}

std::string LoginAccountID() {
    switch (StoredLoginType()) {
        case LoginType::GUEST:
            return Device::Now().id;
        case LoginType::FACEBOOK:
            return SignIns::Now().facebookUser;
        case LoginType::GAME_CENTER:
        case LoginType::GOOGLE_PLAY:
            return SignIns::Now().gameServiceUser;
        case LoginType::APPLE:
            return PlayerPrefManager::Setting_AppleID.Get();
        default:
            return {};
    }
}

void SignIns::SignIn(LoginType provider, const std::function<void(Answer)>& done) {
    if (answer == SILENCE) return;
    if (answer == SUCCESS) {
        // With device id "abc", FACEBOOK (2) gives "2-abc". It is stored before `done` runs, so
        // the callback can already read it.
        std::string user = std::to_string(static_cast<int>(provider)) + "-" + Device::Now().id;
        if (provider == LoginType::APPLE)
            PlayerPrefManager::Setting_AppleID = user;
        else
            (provider == LoginType::FACEBOOK ? facebookUser : gameServiceUser) = user;
    }
    done(answer);
}

void SnsLogout() {
    s_signIns->facebookUser.clear();
    s_signIns->gameServiceUser.clear();
    PlayerPrefManager::Setting_AppleID = "";
    // This type falls to the default case of `LoginAccountID`, which then returns an empty id.
    PlayerPrefManager::Setting_LoginType = static_cast<int>(LoginType::CHOOSE_AGAIN);
}
