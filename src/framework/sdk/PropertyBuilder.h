#pragma once
#include <map>

#include "framework/sdk/Constants.h"
#include "framework/sdk/LPUtils.h"

/// What the SDK is told at the start: `PropertyBuilder(id, key, secret).UseAnalytics(true).ToJSON()`.
class PropertyBuilder {
public:
    explicit PropertyBuilder(int appId = 0, const LPText& appKey = {}, const LPText& appSecret = {});

    JSON::Members Build() const;  // those for other kinds of device are left out
    std::string ToJSON() const { return JSON::ToJson(Build()); }

    PropertyBuilder& DisplaySdkVersion(bool value) { return Set("display_sdk_version", value); }
    PropertyBuilder& RequestTimeout(bool value) { return Set("request_timeout", value); }
    PropertyBuilder& RequireAgeVerification(bool value) { return Set("require_age_verification", value); }
    PropertyBuilder& EnableCameraGalleryProfile(bool value) {
        return Set("enable_camera_gallery_profile", value);
    }
    PropertyBuilder& AllowOldPolicy(bool value) { return Set("old_policy", value); }
    PropertyBuilder& ShareUdid(bool value) { return Set("share_udid", value); }
    PropertyBuilder& IS_DSA(bool value) { return Set("is_dsa", value); }
    PropertyBuilder& USE_Urlsession(bool value) { return Set("use_urlsession", value); }
    PropertyBuilder& UseAnalytics(bool value) { return Set("use_analytics", value); }
    PropertyBuilder& TargetServer(Constants::TargetServer value) {
        return Set("target_server", static_cast<int>(value));
    }
    PropertyBuilder& LogLevel(Constants::LogLevel value) { return Set("log_level", static_cast<int>(value)); }
    PropertyBuilder& ExtraSessionInfo(std::string value) { return Set("extra_session_info", value); }
    PropertyBuilder& ExternalPlatformSessionId(std::string value) {
        return Set("external_platform_session_id", value);
    }
    PropertyBuilder& ExternalPlatformCode(Constants::PlatformCode value) {
        return Set("external_platform_code", static_cast<int>(value));
    }
    PropertyBuilder& ExternalAccessToken(std::string value) { return Set("external_access_token", value); }
    PropertyBuilder& ExternalNickname(std::string value) { return Set("external_nickname", value); }
    PropertyBuilder& ExternalProfileImgUrl(std::string value) {
        return Set("external_profile_img_url", value);
    }
    PropertyBuilder& AndroidMarket(Constants::Android::Market value) {
        return Set("android_target_market", static_cast<int>(value));
    }
    PropertyBuilder& AndroidScreenOrientation(Constants::Android::ScreenOrientation value) {
        return Set("android_screen_orientation", static_cast<int>(value));
    }
    PropertyBuilder& AndroidCsboardOrientation(Constants::Android::ScreenOrientation value) {
        return Set("android_csboard_orientation", static_cast<int>(value));
    }
    PropertyBuilder& AndroidUseImei(bool value) { return Set("use_imei", value); }
    PropertyBuilder& iOSScreenOrientation(Constants::iOS::SupportedScreenOrientation value) {
        return Set("ios_screen_orientation", static_cast<int>(value));
    }
    PropertyBuilder& iOSCsboardOrientation(Constants::iOS::SupportedScreenOrientation value) {
        return Set("ios_csboard_orientation", static_cast<int>(value));
    }
    PropertyBuilder& WsaAppVersion(std::string value) { return Set("wsa_app_version", value); }

private:
    PropertyBuilder& Set(const char* name, LPValue value);

    JSON::Members m_app;
    std::map<std::string, LPValue> m_values;
};
