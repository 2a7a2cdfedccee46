/*
 * Goes through the quest table once, sorts the quests that the player has reached into lists by
 * quest type, and writes each list to the settings as JSON text. Quests of challenge missions go
 * into a list of their own, together with their counts.
 */
#include "sandbox/quest/ToldQuests.h"

#include "engine/base/Format.h"
#include "engine/base/RecordJson.h"
#include "engine/base/Settings.h"
#include "framework/settings/SettingKeys.h"
#include "sandbox/account/Character.h"
#include "sandbox/player/Account.h"
#include "sandbox/quest/Quests.h"
#include "state/quest/ChallengeMissionData.h"

template <class T>
static void Remember(Account& player, const std::string& key, const std::vector<T>& told) {
    // The CSN leads the key, so that characters on one device keep separate lists: CSN 12 stores
    // under "12_" and then the key.
    Settings::SetText(Format("{0}_{1}", Character(player).CSN, key),
                      ListToJson(*FieldTypeOf<std::vector<T>>(), &told));
}

/// Whether or not it is the quest's turn: what is reached before that is no news afterwards.
static bool IsReached(Account& player, const DataQuest_Achievement::groupData& quest) {
    int reached = quest.Category() == _tagQUESTCATEGORY::PLAYER_LEVEL
                      ? LevelOf(player)
                      : QuestsOf(player)->StoresOf(quest.Type()).counters.GetCount(quest.sValueKey);
    return reached >= quest.excelData.require;
}

void RememberQuestsAsTold(Account& player) {
    std::vector<int> once, daily, weekly;
    std::vector<Ptr<QuestKeyCount>> missions;
    for (auto& quest : DataQuest_Achievement::Instance()->GetResEnumerator()) {
        int index = quest.excelData.index;
        // Missions are looked up first and listed even when not reached, so none of them lands in
        // the plain lists.
        if (auto mission = player.Part<ChallengeMissionDatas>().GetDataByQuestIndex(index)) {
            int count = QuestsOf(player)->once.counters.GetCount(quest.sValueKey);
            // Capped at the requirement: a count of 7 where 5 are needed is noted as 5.
            missions.push_back(New<QuestKeyCount>(index, std::min(count, mission->nRequire)));
        } else if (IsReached(player, quest)) {
            bool isDaily = quest.Type() == _tagQUESTTYPE::DAILY_QUEST;
            (isDaily ? daily : quest.Type() == _tagQUESTTYPE::GUILD_QUEST ? weekly : once).push_back(index);
        }
    }
    Remember(player, Setting::UserPrefs_OnceQuestAlarmIndex(), once);
    Remember(player, Setting::UserPrefs_DailyQuestAlarmIndex(), daily);
    Remember(player, Setting::UserPrefs_WeeklyQuestAlarmIndex(), weekly);
    Remember(player, Setting::UserPrefs_ChallengeMissionAlarmIndex(), missions);
}
