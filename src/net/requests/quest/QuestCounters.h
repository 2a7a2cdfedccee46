#pragma once
#include <string>
#include <string_view>

#include "data/quest/DataQuest_Achievement.h"
#include "state/quest/QuestData.h"

/// The client counts for quests alongside the server, so that progress shows at once. A reply's handler says
/// what was done:
///
///     NetworkManager::AddQuestValueData(_tagQUESTCATEGORY::PVP_ENTER_TOTAL, 0, 0, 0, 1, 0);
///
/// The three values say what it was about (a stage, an element, a hero), `valueHigh` how great it was. Which
/// quests that counts for stands in `QuestRules`; each operation answers with them.
namespace NetworkManager {

std::string GetQuestValueKey(int category, int categorySpecialKey, int value0, int value1, int value2);
std::string GetQuestValueKey(const DataQuest_Achievement::Quest& sQuestBase);  // empty for none

Ptr<QuestDatas> CheckQuestValueData(_tagQUESTCATEGORY eCategory, int value0, int value1, int value2,
                                    int valueHigh);  // counts nothing
Ptr<QuestDatas> AddQuestValueData(_tagQUESTCATEGORY eCategory, int value0 = 0, int value1 = 0, int value2 = 0,
                                  int count = 1, int valueHigh = 0);
/// Raises the counters to `count`; with `isDownCount` they may fall to it, too.
Ptr<QuestDatas> SetQuestValueData(_tagQUESTCATEGORY eCategory, int value0, int value1, int value2, int count,
                                  int valueHigh = 0, bool isDownCount = false);

// These count whether or not a quest asks for it.
void AddForceDailyQuest(_tagQUESTCATEGORY nCategory, int nCount);
void AddForceOnceQuest(_tagQUESTCATEGORY nCategory, int nCount);
void AddCrystalUseQuestValueData(int nCount);  // while the capsule machine runs

// Counters that follow from the player's state.
void SetForceQuestValueData(_tagQUESTCATEGORY eQuestCategory,
                            std::string_view sKey);  // a login bound; floors
void MakeAreaGetStarQuestValueData();                // each area's stars

}  // namespace NetworkManager
