/*
 * Builds the keys under which features remember things for a character. Each KEY line defines one
 * function, which passes its own name to Key, and that adds the server environment and the number
 * of the key generation. Nothing is cached, so a key follows the environment set at the time of
 * the call.
 */
#include "framework/settings/SettingKeys.h"

#include "engine/base/Format.h"
#include "framework/settings/Region.h"

namespace GameUserData::Setting {

// Another number makes all clients forget what they remembered under these keys.
static constexpr int GameWebNo = 3;

// With "Live" this gives "UserPrefs_Tutorial_Live_003". UserPrefs then puts the character's number
// in front.
static std::string Key(std::string_view name) {
    return Format("{0}_{1}_{2:000}", name, UtilFunction::ServerType(), GameWebNo);
}

// The # operator turns the function's name into the text of the key, so the two cannot drift
// apart.
#define KEY(name)          \
    std::string name() {   \
        return Key(#name); \
    }
// A function declared in the header but without its line here fails to link as soon as it is used.
KEY(UserPrefs_Tutorial)
KEY(UserPrefs_WriteUseHeroMessage)
KEY(UserPrefs_LikeHeroMessage)
KEY(UserPrefs_AccusationHeroMessage)
KEY(UserPrefs_ReportHackUser)
KEY(UserPrefs_IngameSetting_NEW)
KEY(UserPrefs_OnceQuestAlarmIndex)
KEY(UserPrefs_DailyQuestAlarmIndex)
KEY(UserPrefs_WeeklyQuestAlarmIndex)
KEY(UserPrefs_ChallengeMissionAlarmIndex)
KEY(UserPrefs_LatentAbilityQuestAlarmIndex)
KEY(UserPrefs_GMEventIndicator)
KEY(UserPrefs_StageRespown)
KEY(UserPrefs_GetHeroPieceIndicate)
KEY(UserPrefs_LastGuildPVPMatchStartPopupKey)
KEY(UserPrefs_LastGuildPVPEndGamePopupKey)
KEY(UserPrefs_LastGuildPVPCrushPopupKey)
KEY(UserPrefs_ChatBlockTime)
KEY(UserPrefs_AutoWarSaveAutoCount)
KEY(UserPrefs_AutoWarLoseStop)
KEY(UserPrefs_AutoWarMaxHeroStop)
KEY(UserPrefs_AutoWarAlarmRift)
KEY(UserPrefs_AutoWarRiftStop)
KEY(UserPrefs_AutoWarEndRepeatWarAlarm)
KEY(UserPrefs_AutoWarEndRepeatGetHeroPieceOn)
KEY(UserPrefs_AutoWarEndRepeatGetHeroPieceCount)
KEY(UserPrefs_AutoWarSaveTowerModeFloorAutoCount)
KEY(UserPrefs_AutoWarTowerModeDeckType)
KEY(UserPrefs_AutoWarTowerModeLoseStop)
KEY(UserPrefs_BossIntroSkipStageIndex)
KEY(UserPrefs_BossPhaseSkipStageIndex)
KEY(UserPrefs_LastWorldMapModeStageIndex)
KEY(UserPrefs_LastLabyrinthTicketPushKey)
#undef KEY

}  // namespace GameUserData::Setting
