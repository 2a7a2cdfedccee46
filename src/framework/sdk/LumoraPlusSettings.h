#pragma once
#include <string>

#include "engine/objects/Component.h"
#include "framework/sdk/PropertyBuilder.h"

/// Which app of the publisher's platform this is. A deployment writes its values into the template of the
/// same name; those of enums are the numbers of `Constants`.
class LumoraPlusSettings : public Component {
public:
    static LumoraPlusSettings& Instance();  // without the template, as below

    bool IsValid() const;  // the log names the first thing that is missing
    std::string GetBaseUrl() const;
    PropertyBuilder Builder() const;
    std::string Properties() const;  // as the start-up hands them to the SDK
    /// In records for the platform's logs, where each edition is an app of its own.
    std::string EditionAppId() const;

    int LumoraAppId = 0, GlobalAppId = 0;
    std::string LumoraAppKey, LumoraAppSecret;  // never logged
    int TargetServer = 0, LogLevel = 0;
    bool SupportGoogleGame = false;
    std::string GoogleGameAppId, GcmSenderId, FirebaseAppId, FirebaseSenderId;
    int AndroidMarket = 0, AndroidScreenOrientation = 0, AndroidCSBoardOrientation = 0;
    int iOSScreenOrientation = 15, iOSCSBoardOrientation = 15;
    bool iOSAnalytics = true;
    std::string iOSAnalyticsDescription =
        "Your data will be used to provide you a better and personalized ad experience.";
    std::string WsaAppVersion;
    int WindowsBrowserHeight = 640, WindowsBrowserWidth = 480;
};
