#include "framework/settings/PlayerPrefManager.h"

#include "data/ResManagerMessage.h"
#include "engine/device/Device.h"
#include "framework/overlays/GameUI_Notice.h"
#include "framework/settings/Region.h"

namespace {

std::string ReadLanguage(const std::string& stored) {
    if (!stored.empty()) return stored;
    std::string first = UtilFunction::FirstLanguage(UserVersion_kr::regionServer, Device::Now().language);
    UserPrefs::PreSetString("Setting_Language", first);  // not through the setting: nothing is to load anew
    return first;
}

void LanguageChanged() {
    ResManagerMessage::Init_LoadLanguage();
    GameUI_Notice::ChangeTextFont();
}

}  // namespace

namespace PlayerPrefManager {

IntSetting Setting_FrameRate("Setting_FrameRate", 1);
IntSetting Setting_GraphicQuality("Setting_GraphicQuality", 1);
IntSetting Setting_Sound("Setting_Sound", 1);
FloatSetting Setting_SoundBGM("Setting_SoundBGM_1", 0.6f);
FloatSetting Setting_SoundEFX("Setting_SoundEFX_1", 0.7f);
FloatSetting Setting_SoundVoice("Setting_SoundVoice_1", 1);
IntSetting Setting_Vibrate("Setting_Vibrate", 1);
IntSetting Setting_Notification("Setting_Notification", 1);
IntSetting Setting_SleepMode_Type("Setting_SleepMode_Type", 1);
IntSetting Setting_SleepMode_Time("Setting_SleepMode_Time", 1);
IntSetting Setting_RaidAni_Type("Setting_RaidAni_Type", 1, [](const int& type) { return std::min(type, 1); });

TextSetting Setting_Language("Setting_Language", {}, ReadLanguage, LanguageChanged);
TextSetting Setting_JapaneseFont("Setting_JapaneseFont");
TextSetting Setting_TaiwaneseFont("Setting_TaiwaneseFont");
TextSetting Setting_EnglishFont("Setting_EnglishFont");
TextSetting Setting_KoreanFont("Setting_KoreanFont");

IntSetting Setting_LoginType("Setting_LoginType");
IntSetting Setting_LastLoginUSN("Setting_LastLoginUSN");
IntSetting Setting_BeforeLoginCSN("Setting_BeforeLoginCSN");
TextSetting Setting_BeforeLoginName("Setting_BeforeLoginName");
TextSetting Setting_SavedDeviceID("Setting_SavedDeviceID");
TextSetting Setting_AppleID("Setting_AppleID");
TextSetting DeviceId("DeviceId");
IntSetting Setting_TotalLoginCount("Setting_TotalLoginCount");
IntSetting Setting_ConsecutiveLoginCount("Setting_ConsecutiveLoginCount");
IntSetting Setting_GameRunCount("Setting_GameRunCount");
IntSetting Setting_Review("Setting_Review");

TextSetting Setting_BundlesBase("Setting_BundlesBase");
TextSetting Setting_BundlesBeforeVersions("Setting_BundlesBeforeVersions");
TextSetting Setting_BundlesDownloadVersionData("Setting_BundlesDownloadVersionData");
IntSetting Setting_BundlesIosVersionCRC("Setting_BundlesIosVersionCRC");
IntSetting Setting_DownloadStartCount("Setting_DownloadStartCount");
IntSetting Setting_DownloadFinishCount("Setting_DownloadFinishCount");
IntSetting Setting_DownloadBuildCount("Setting_DownloadBuildCount");
IntSetting Setting_DownloadAudioVoice("Setting_DownloadAudioVoice");

void DeletePlayerPref() {
    UserPrefs::PreSetString("Setting_Language", "");
    Setting_LastLoginUSN = 0;
    Setting_Review = 0;
    Setting_LoginType = 0;
}

}  // namespace PlayerPrefManager
