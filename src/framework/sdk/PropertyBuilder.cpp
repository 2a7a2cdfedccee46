#include "framework/sdk/PropertyBuilder.h"

PropertyBuilder::PropertyBuilder(int appId, const LPText& appKey, const LPText& appSecret)
    : m_app{{"app_id", appId}, {"app_key", LPValueOf(appKey)}, {"app_secret", LPValueOf(appSecret)}} {
    TargetServer({}).LogLevel({}).ExternalPlatformCode({});
    AndroidMarket({}).AndroidScreenOrientation({}).AndroidCsboardOrientation({});
}

PropertyBuilder& PropertyBuilder::Set(const char* name, LPValue value) {
    m_values[name] = std::move(value);
    return *this;
}

JSON::Members PropertyBuilder::Build() const {
    const LPValue NO_TEXT = std::string(), NO_PLATFORM = static_cast<int>(Constants::PlatformCode::NONE);
    JSON::Members members = m_app;
    for (const char* name : {"display_sdk_version",
                             "request_timeout",
                             "require_age_verification",
                             "enable_camera_gallery_profile",
                             "old_policy",
                             "share_udid",
                             "is_dsa",
                             "use_urlsession",
                             "use_analytics",
                             "target_server",
                             "log_level",
                             "extra_session_info",
                             "external_platform_session_id",
                             "external_platform_code",
                             "external_access_token",
                             "external_nickname",
                             "external_profile_img_url",
                             "android_target_market",
                             "android_screen_orientation",
                             "android_csboard_orientation",
                             "use_imei"}) {
        auto found = m_values.find(name);
        if (found != m_values.end() && found->second != NO_TEXT && found->second != NO_PLATFORM)
            members.emplace_back(*found);
    }
    return members;
}
