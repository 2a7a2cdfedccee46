/*
 * Keeps the small facts that menus need again later, and writes the lists among them to the stored
 * settings. Each `Save…` method goes through Remember, which searches the list, appends and stores
 * it in one step, while the matching `check…` method asks the list in memory. LoadMemories fills
 * the same fields from the same keys, so it has to run before a list is asked or extended: a
 * `Save…` on a list that was not loaded would store it over the earlier one.
 */
#include "state/stage/MenuMemories.h"

#include "data/stage/DataStage_StageBase.h"
#include "data/stage/StageRows.h"
#include "framework/settings/SettingKeys.h"
#include "framework/settings/StoredValues.h"
#include "framework/time/ServerTime.h"
#include "net/Tuning.h"
#include "state/guild/GuildPVPUserResultData.h"
#include "state/quest/QuestData.h"
#include "state/stage/LowMemory.h"

namespace PreLocalStatus {

namespace {

bool Remembers(const std::vector<int>& list, int number) {
    return std::ranges::find(list, number) != list.end();
}

// The whole list is written each time, but only when the number is new; a repeated number costs a
// search and no write.
bool Remember(std::vector<int>& list, int number, const std::string& key) {
    if (Remembers(list, number)) return false;
    list.push_back(number);
    UtilFunction::SaveJsonListInt(key, list);
    return true;
}

// A stage of 0 or below skips nothing, even where memory is low. For a real stage the list is
// asked first, and the memory check runs only when the number is not in it.
bool SkipsBossScene(const std::vector<int>& stages, int stage) {
    return stage > 0 && (Remembers(stages, stage) || UtilFunction::CheckLowRaidBossMemory(0));
}

// Decided by the area's place on the map, both ends included: places 8 and 13 give true, 7 and 14
// give false. No stage, no area or a mode other than Explore gives false.
bool IsOnUpperWorldMap(int stageIndex) {
    constexpr int FIRST_UPPER_PLACE = 8, LAST_UPPER_PLACE = 13;
    auto stage = stageIndex > 0 ? DataStage_StageBase::Instance()->GetResource(stageIndex) : nullptr;
    auto area = AreaOfStage(stage);
    return area && area->eAreaModeType == AreaModeType::Explore &&
           area->excelData.ui_area_id >= FIRST_UPPER_PLACE && area->excelData.ui_area_id <= LAST_UPPER_PLACE;
}

}  // namespace

// Creates the result record at once, so the pointer is filled from the start. It stands here
// because the header only forward-declares that type.
MenuMemories::MenuMemories() : sLastGuildPVPAttackResultData(New<LastGuildPVPAttackResultData>()) {}
MenuMemories::~MenuMemories() = default;

// Keyed by the hero, whereas the likes and accusations below are keyed by `nSN`.
bool MenuMemories::SaveUseHeroMessageWrite(int nHeroID) {
    return Remember(lWriteUseHeromessage, nHeroID, Setting::UserPrefs_WriteUseHeroMessage());
}
bool MenuMemories::checkUseHeroMessageWrite(int nHeroID) const {
    return Remembers(lWriteUseHeromessage, nHeroID);
}
bool MenuMemories::SaveUseHeroMessageLike(int nSN) {
    return Remember(lLikeUseHeromessage, nSN, Setting::UserPrefs_LikeHeroMessage());
}
bool MenuMemories::checkUseHeroMessageLike(int nSN) const {
    return Remembers(lLikeUseHeromessage, nSN);
}
bool MenuMemories::SaveUseHeroMessageAccusation(int nSN) {
    return Remember(lAccusationUseHeromessage, nSN, Setting::UserPrefs_AccusationHeroMessage());
}
bool MenuMemories::checkUseHeroMessageAccusation(int nSN) const {
    return Remembers(lAccusationUseHeromessage, nSN);
}
bool MenuMemories::SaveReportHackUser(int nCSN) {
    return Remember(lReportHackUser, nCSN, Setting::UserPrefs_ReportHackUser());
}
bool MenuMemories::checkReportHackUser(int nCSN) const {
    return Remembers(lReportHackUser, nCSN);
}
bool MenuMemories::SaveBossIntroSkipStageIndex(int nStageIndex) {
    return Remember(lBossIntroSkipStageIndex, nStageIndex, Setting::UserPrefs_BossIntroSkipStageIndex());
}
bool MenuMemories::checkBossIntroSkipStageIndex(int nStageIndex) const {
    return SkipsBossScene(lBossIntroSkipStageIndex, nStageIndex);
}
bool MenuMemories::SaveBossPhaseSkipStageIndex(int nStageIndex) {
    return Remember(lBossPhaseSkipStageIndex, nStageIndex, Setting::UserPrefs_BossPhaseSkipStageIndex());
}
bool MenuMemories::checkBossPhaseSkipStageIndex(int nStageIndex) const {
    return SkipsBossScene(lBossPhaseSkipStageIndex, nStageIndex);
}

void MenuMemories::ForgetDailyQuestAlarms() {
    lDailyQuestAlarmIndex.clear();
    // The empty list has to be stored too, or the next LoadMemories would bring the old quests
    // back.
    UtilFunction::SaveJsonListInt(Setting::UserPrefs_DailyQuestAlarmIndex(), lDailyQuestAlarmIndex);
}

void MenuMemories::ForgetWeeklyQuestAlarms() {
    lWeeklyQuestAlarmIndex.clear();
    UtilFunction::SaveJsonListInt(Setting::UserPrefs_WeeklyQuestAlarmIndex(), lWeeklyQuestAlarmIndex);
}

void MenuMemories::LoadMemories() {
    using namespace Setting;
    using UtilFunction::LoadJsonList, UtilFunction::LoadLocalInt;

    LoadJsonList(UserPrefs_WriteUseHeroMessage(), lWriteUseHeromessage);
    LoadJsonList(UserPrefs_LikeHeroMessage(), lLikeUseHeromessage);
    LoadJsonList(UserPrefs_AccusationHeroMessage(), lAccusationUseHeromessage);
    LoadJsonList(UserPrefs_ReportHackUser(), lReportHackUser);
    LoadJsonList(UserPrefs_BossIntroSkipStageIndex(), lBossIntroSkipStageIndex);
    LoadJsonList(UserPrefs_BossPhaseSkipStageIndex(), lBossPhaseSkipStageIndex);
    LoadJsonList(UserPrefs_GMEventIndicator(), lGMEventIndicator);

    LoadJsonList(UserPrefs_OnceQuestAlarmIndex(), lOnceQuestAlarmIndex);
    LoadJsonList(UserPrefs_DailyQuestAlarmIndex(), lDailyQuestAlarmIndex);
    LoadJsonList(UserPrefs_WeeklyQuestAlarmIndex(), lWeeklyQuestAlarmIndex);
    LoadJsonList(UserPrefs_LatentAbilityQuestAlarmIndex(), lLatentAbilityQuestAlarmIndex);
    // Challenge missions are stored as a plain list. Each record carries its own key, from which
    // the map is built again; empty entries are dropped.
    std::vector<Ptr<QuestKeyCount>> missions;
    LoadJsonList(UserPrefs_ChallengeMissionAlarmIndex(), missions);
    // Cleared first, because the loop touches only keys that are in the list, and quests loaded
    // earlier would stay.
    dChallengeMissionAlarm.Clear();
    for (auto& mission : missions)
        if (mission) dChallengeMissionAlarm.Set(mission->key, mission);

    nGetHeroPieceIndicate = LoadLocalInt(UserPrefs_GetHeroPieceIndicate());
    nLastGuildPVPMatchStartPopupKey = LoadLocalInt(UserPrefs_LastGuildPVPMatchStartPopupKey());
    nLastGuildPVPEndGamePopupKey = LoadLocalInt(UserPrefs_LastGuildPVPEndGamePopupKey());
    nLastGuildPVPCrushPopupKey = LoadLocalInt(UserPrefs_LastGuildPVPCrushPopupKey());
    nLastLabyrinthTicketPushKey = LoadLocalInt(UserPrefs_LastLabyrinthTicketPushKey());
    // No longer than a new one: the clock may have been ahead.
    nSendChatBlockCoolTime =
        std::min(LoadLocalInt(UserPrefs_ChatBlockTime()),
                 UtilFunction::GetNowGmTimeSecond() + Tuning("c_chat_input_prohibition_time"));
    nLastWorldMapModeStageIndex = LoadLocalInt(UserPrefs_LastWorldMapModeStageIndex());
    // Not stored but worked out from the stage index, so it must follow the line that loads it.
    bLastWorldMapUp = IsOnUpperWorldMap(nLastWorldMapModeStageIndex);
}

}  // namespace PreLocalStatus
