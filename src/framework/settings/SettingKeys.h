/*
 * Gives out the keys for UserPrefs and for the load and save functions of StoredValues, one
 * function for each key. They are functions because the text depends on the server environment at
 * the time of the call: a string kept across a Set_ServerType still points to the values of the
 * old environment. None of the names begins with "Setting_" or "Editor_", and so UserPrefs files
 * them under the character.
 */
#pragma once
#include <string>

/// Keys of what is remembered for each character. They carry the server environment, so that test servers
/// and live ones don't mix: `UserPrefs::PreGetString(Setting::UserPrefs_Tutorial())`. All hold text.
namespace GameUserData::Setting {

// A function's name is part of what is stored, so renaming one leaves the value remembered under
// the old name unread.
std::string UserPrefs_Tutorial();
std::string UserPrefs_WriteUseHeroMessage();
std::string UserPrefs_LikeHeroMessage();
std::string UserPrefs_AccusationHeroMessage();
std::string UserPrefs_ReportHackUser();
std::string UserPrefs_IngameSetting_NEW();
std::string UserPrefs_OnceQuestAlarmIndex();
std::string UserPrefs_DailyQuestAlarmIndex();
std::string UserPrefs_WeeklyQuestAlarmIndex();
std::string UserPrefs_ChallengeMissionAlarmIndex();
std::string UserPrefs_LatentAbilityQuestAlarmIndex();
std::string UserPrefs_GMEventIndicator();
std::string UserPrefs_StageRespown();
std::string UserPrefs_GetHeroPieceIndicate();
std::string UserPrefs_LastGuildPVPMatchStartPopupKey();
std::string UserPrefs_LastGuildPVPEndGamePopupKey();
std::string UserPrefs_LastGuildPVPCrushPopupKey();
std::string UserPrefs_ChatBlockTime();
std::string UserPrefs_AutoWarSaveAutoCount();
std::string UserPrefs_AutoWarLoseStop();
std::string UserPrefs_AutoWarMaxHeroStop();
std::string UserPrefs_AutoWarAlarmRift();
std::string UserPrefs_AutoWarRiftStop();
std::string UserPrefs_AutoWarEndRepeatWarAlarm();
std::string UserPrefs_AutoWarEndRepeatGetHeroPieceOn();
std::string UserPrefs_AutoWarEndRepeatGetHeroPieceCount();
std::string UserPrefs_AutoWarSaveTowerModeFloorAutoCount();
std::string UserPrefs_AutoWarTowerModeDeckType();
std::string UserPrefs_AutoWarTowerModeLoseStop();
std::string UserPrefs_BossIntroSkipStageIndex();
std::string UserPrefs_BossPhaseSkipStageIndex();
std::string UserPrefs_LastWorldMapModeStageIndex();
std::string UserPrefs_LastLabyrinthTicketPushKey();

}  // namespace GameUserData::Setting

namespace Setting = GameUserData::Setting;
