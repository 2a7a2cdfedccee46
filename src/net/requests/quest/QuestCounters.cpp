/*
 * Keeps the local quest counters in step with what the player does. The Check, Add and Set calls
 * pack their arguments into one deed, let QuestRules find and change the counters it concerns, and
 * return the indexes of the quests it answered with. The forced calls go round those rules and
 * write straight into the daily or once-only counters in UserData, under a key from QuestValueKey.
 * The remaining ones compute a counter from account, tower or stage state and overwrite it, so
 * repeating them does no harm.
 */
#include "net/requests/quest/QuestCounters.h"

#include "data/stage/DataStage_AreaBase.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "state/quest/QuestStore.h"
#include "state/stage/StageClearGrade.h"
#include "state/stage/StageStore.h"
#include "state/stage/TowerStageData.h"
#include "util/quest/QuestRules.h"

namespace NetworkManager {

// Turns the matched quests into a set of bare indexes. With no match the result is an empty set,
// not null, so callers can go through it without a check.
static Ptr<QuestDatas> IndexesOf(const QuestRules::Quests& quests) {
    auto indexes = New<QuestDatas>();
    for (auto& quest : quests) indexes->SetIndex(quest->excelData.index);
    return indexes;
}

std::string GetQuestValueKey(int category, int categorySpecialKey, int value0, int value1, int value2) {
    return QuestValueKey(static_cast<_tagQUESTCATEGORY>(category), categorySpecialKey, value0, value1,
                         value2);
}

std::string GetQuestValueKey(const DataQuest_Achievement::Quest& sQuestBase) {
    return sQuestBase ? sQuestBase->sValueKey : "";
}

Ptr<QuestDatas> CheckQuestValueData(_tagQUESTCATEGORY eCategory, int value0, int value1, int value2,
                                    int valueHigh) {
    return IndexesOf(QuestRules::Match(ThisPlayer(), {eCategory, value0, value1, value2, valueHigh}));
}

Ptr<QuestDatas> AddQuestValueData(_tagQUESTCATEGORY eCategory, int value0, int value1, int value2, int count,
                                  int valueHigh) {
    return IndexesOf(QuestRules::Add(ThisPlayer(), {eCategory, value0, value1, value2, valueHigh}, count));
}

Ptr<QuestDatas> SetQuestValueData(_tagQUESTCATEGORY eCategory, int value0, int value1, int value2, int count,
                                  int valueHigh, bool isDownCount) {
    // Both operations share one signature, so the flag merely picks the function. With a counter
    // at 5 and a count of 3, Raise leaves 5 and Set makes it 3.
    auto change = isDownCount ? QuestRules::Set : QuestRules::Raise;
    return IndexesOf(change(ThisPlayer(), {eCategory, value0, value1, value2, valueHigh}, count));
}

void AddForceDailyQuest(_tagQUESTCATEGORY nCategory, int nCount) {
    // The counter is created if it is missing, so the first call already counts.
    UserData::dDailyQuestValueDatas->GetOrAddData(QuestValueKey(nCategory))->Count += nCount;
}

void AddForceOnceQuest(_tagQUESTCATEGORY nCategory, int nCount) {
    UserData::dOnceQuestValueDatas->GetOrAddData(QuestValueKey(nCategory))->Count += nCount;
}

void AddCrystalUseQuestValueData(int nCount) {
    if (UserData::lGMEventDatas->GetData(_tagGMEVENT_TYPE::EVENTPAGE_CAPSULEMACHINE))
        AddForceOnceQuest(_tagQUESTCATEGORY::CRYSTAL_USE_TOTAL, nCount);
}

void SetForceQuestValueData(_tagQUESTCATEGORY eQuestCategory, std::string_view sKey) {
    int count = 0;
    if (eQuestCategory == _tagQUESTCATEGORY::BIND_SNS) {
        const CharacterData& me = *UserData::sCharacterData;
        // Gives 1 when at least one of the four logins is bound and 0 when none is; two bound
        // logins still give 1.
        count = !(me.FacebookID.empty() && me.GameCenterID.empty() && me.GooglePlayID.empty() &&
                  me.AppleID.empty());
    } else if (eQuestCategory == _tagQUESTCATEGORY::TOWER_HARD_ENTER_FOR_GUIDE) {
        const TowerStageData& tower = *UserData::sTowerStageData;
        // The higher of the two floors counts: a best floor of 40 and a current floor of 12 give
        // 40.
        count = std::max(tower.nTowerNormalBestFloor, tower.nTowerNormalFloor);
    } else {
        // Other categories have no state to derive a count from, so their counters stay untouched.
        return;
    }
    auto counter = New<QuestValueData>(std::string(sKey));
    counter->Count = count;
    UserData::dOnceQuestValueDatas->SetData(counter);
}

void MakeAreaGetStarQuestValueData() {
    auto& areas = DataStage_AreaBase::Instance();
    if (!areas) return;
    for (auto& area : areas->GetResEnumerator()) {
        if (area.eAreaModeType != AreaModeType::Explore) continue;
        int index = area.excelData.area_index;
        // The area's index is part of the key, so each area has a counter of its own. The stars
        // are set as a total and not added, which lets this run again after any stage.
        UserData::dOnceQuestValueDatas->SetData(QuestValueKey(_tagQUESTCATEGORY::AREA_CLEAR_STAR, 0, index),
                                                UserData::dStageClearGrades->GetAreaStarGradeCount(index));
    }
}

}  // namespace NetworkManager
