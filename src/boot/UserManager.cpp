/*
 * Holds the one UserManager and the state of its loading queue. Instance makes the object on
 * demand and keeps it across scenes. Start_LoadData puts the queue and its flags back to the
 * beginning, and the two Base64 methods need no instance.
 */
#include "boot/UserManager.h"

#include "engine/base/Static.h"
#include "engine/base/Utf.h"
#include "engine/device/Device.h"
#include "engine/objects/Scenes.h"
#include "framework/Logging.h"
#include "framework/settings/Region.h"

Ref<UserManager> UserManager::Instance() {
    static Static<Ref<UserManager>> s_manager;
    // Made on the first call, and again if the reference has become empty.
    if (!*s_manager) {
        *s_manager = Object::Make("UserManager")->Add<UserManager>();
        Scenes::Keep((*s_manager)->GetObject());
    }
    return *s_manager;
}

std::string UserManager::Base64Encoding(std::string_view text) {
    return ToBase64(text);
}

std::string UserManager::Base64Decoding(std::string_view text) {
    // Text that cannot be decoded gives the same result as an encoded empty text.
    return FromBase64(text).value_or("");
}

void UserManager::Start_LoadData() {
    // Only a warning: the loading is marked as started without a network too.
    if (Device::Now().network == Device::Network::NONE)
        UtilFunction::LogWarning("*** Error. Check Internet connection! ");
    UtilFunction::Log("***** UserManager Start_LoadData OK #1, ServerType=" + UtilFunction::ServerType());
    // Each request begins at its first step again, whatever it had reached.
    for (auto& request : listLoadRequest) request.nLoad_Step = LoadData_Start;
    stepWebLoading = -1;
    IsStartLoading = IsWebLoading = true;
}
