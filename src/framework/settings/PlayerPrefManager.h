#pragma once
#include "framework/settings/StoredSetting.h"

/// The settings of the device, by name.
namespace PlayerPrefManager {

using IntSetting = StoredSetting<int>;
using FloatSetting = StoredSetting<float>;
using TextSetting = StoredSetting<std::string>;

extern IntSetting Setting_FrameRate;
extern IntSetting Setting_GraphicQuality;
extern IntSetting Setting_Sound;  // below 1 no music starts
extern FloatSetting Setting_SoundBGM, Setting_SoundEFX, Setting_SoundVoice;
extern IntSetting Setting_Vibrate;
extern IntSetting Setting_Notification;
extern IntSetting Setting_SleepMode_Type, Setting_SleepMode_Time;
extern IntSetting Setting_RaidAni_Type;

/// "Korean", "English", "Japanese", "ChineseTraditional", "ChineseSimplified". At first that of the device,
/// as far as the build has it. Writing it loads all texts anew.
extern TextSetting Setting_Language;
extern TextSetting Setting_JapaneseFont, Setting_TaiwaneseFont, Setting_EnglishFont, Setting_KoreanFont;

extern IntSetting Setting_LoginType, Setting_LastLoginUSN, Setting_BeforeLoginCSN;
extern TextSetting Setting_BeforeLoginName, Setting_SavedDeviceID, Setting_AppleID;
extern TextSetting DeviceId;  // of the character
extern IntSetting Setting_TotalLoginCount, Setting_ConsecutiveLoginCount;
extern IntSetting Setting_GameRunCount, Setting_Review;

extern TextSetting Setting_BundlesBase, Setting_BundlesBeforeVersions, Setting_BundlesDownloadVersionData;
extern IntSetting Setting_BundlesIosVersionCRC;
extern IntSetting Setting_DownloadStartCount, Setting_DownloadFinishCount, Setting_DownloadBuildCount;
extern IntSetting Setting_DownloadAudioVoice;

/// Forgets the login and the language: the account was given up.
void DeletePlayerPref();

}  // namespace PlayerPrefManager
