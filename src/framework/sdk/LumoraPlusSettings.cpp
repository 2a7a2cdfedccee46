#include "framework/sdk/LumoraPlusSettings.h"

#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/SceneText.h"
#include "engine/objects/Scenes.h"
#include "framework/sdk/PropertyBuilder.h"
#include "framework/settings/Region.h"

COMPONENT(LumoraPlusSettings, Component)
FIELDS(LumoraAppId, GlobalAppId, LumoraAppKey, LumoraAppSecret, TargetServer, LogLevel, SupportGoogleGame,
       GoogleGameAppId, GcmSenderId, FirebaseAppId, FirebaseSenderId)
FIELDS(AndroidMarket, AndroidScreenOrientation, AndroidCSBoardOrientation, iOSScreenOrientation,
       iOSCSBoardOrientation, iOSAnalytics, iOSAnalyticsDescription, WsaAppVersion, WindowsBrowserHeight,
       WindowsBrowserWidth);

LumoraPlusSettings& LumoraPlusSettings::Instance() {
    static Static<Ref<LumoraPlusSettings>> s_settings;
    const std::string name = "LumoraPlusSettings";
    if (!*s_settings) {
        Ref<Object> asset = SceneTexts::Has("templates/" + name) ? Templates::Original(name) : Ref<Object>();
        *s_settings = (asset ? asset : Object::MakeApart(name))->GetOrAdd<LumoraPlusSettings>();
    }
    return **s_settings;
}

bool LumoraPlusSettings::IsValid() const {
    const char* missing = LumoraAppId < 1           ? "ID"
                          : LumoraAppKey.empty()    ? "Key"
                          : LumoraAppSecret.empty() ? "Secret"
                                                    : nullptr;
    if (missing) Log::Error(std::string("You didn't specify a LumoraPlus App ") + missing + ".");
    return !missing;
}

std::string LumoraPlusSettings::GetBaseUrl() const {
    auto target = static_cast<Constants::TargetServer>(TargetServer);
    if (target == Constants::TargetServer::VASK_QA) return "http://qa.lumora.example/api";
    return target == Constants::TargetServer::VASK_LIVE ? "http://live.lumora.example/api" : "";
}

std::string LumoraPlusSettings::Properties() const {
    return Builder().ToJSON();
}

PropertyBuilder LumoraPlusSettings::Builder() const {
    using Constants::Android::ScreenOrientation;
    return PropertyBuilder(LumoraAppId, LumoraAppKey, LumoraAppSecret)
        .TargetServer(static_cast<Constants::TargetServer>(TargetServer))
        .LogLevel(static_cast<Constants::LogLevel>(LogLevel))
        .ShareUdid(false)
        .AndroidUseImei(true)
        .UseAnalytics(true)
        .AndroidMarket(static_cast<Constants::Android::Market>(AndroidMarket))
        .AndroidScreenOrientation(static_cast<ScreenOrientation>(AndroidScreenOrientation))
        .AndroidCsboardOrientation(static_cast<ScreenOrientation>(AndroidCSBoardOrientation));
}

std::string LumoraPlusSettings::EditionAppId() const {
    return std::to_string(UtilFunction::Region_Server() == "kr" ? LumoraAppId : GlobalAppId);
}
