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
