/*
 * Keeps finished quests and the counters that quests share. Reading depends on the time: GetData
 * hides a finished quest that is open again, and a monthly counter is set back when it is read.
 * After decoding, the counters for the stars of the areas are made anew.
 */
#include "state/quest/QuestData.h"

#include "data/quest/DataQuest_Achievement.h"
#include "engine/base/Describe.h"
#include "engine/base/TimeSpans.h"
#include "framework/time/ServerTime.h"
#include "net/Tuning.h"
#include "net/requests/quest/QuestCounters.h"
#include "state/event/GMEventType.h"

DESCRIBE(QuestData, QuestIndex, CompleteDate, ResetDate, LOCAL, Category, QuestType, Count, Flow, eStatus,
         isAlarm, LatentAbilityHeroID)
DESCRIBE(QuestDatas, Datas)
DESCRIBE(QuestValueData, Key, Count, Flow, ResetDate)
DESCRIBE(QuestValueDatas, Datas)
DESCRIBE(QuestKeyCount, key, count)

/// Most events come back, and their quests with them.
static bool ComesBack(_tagGMEVENT_TYPE event) {
    using enum _tagGMEVENT_TYPE;
    // Quests of the three events named here stay finished for good.
    return event > NONE && event != EVENTPAGE_GROWUP && event != EVENTPAGE_STAGECLEAR_PACK &&
           event != EVENTPAGE_STAGECLEAR_PACK2;
}

Ptr<QuestData> QuestDatas::GetData(int key) const {
    return GetDataAt(key, UtilFunction::GetNowGmTimeSecond());
}

Ptr<QuestData> QuestDatas::GetDataAt(int key, int now) const {
    auto finished = DataAt(Datas, key);
    if (!finished) return {};
    int days = Tuning("c_event_all_reset_time");
    // A setting below 1 turns all reopening off, that of monthly quests included.
    if (days < 1) return finished;
    auto quest = DataQuest_Achievement::Instance()->GetResource(finished->QuestIndex);
    if (!quest) return {};

    // At ResetDate itself the quest still counts as finished; one second later it is open.
    if (quest->Type() == _tagQUESTTYPE::MONTHLY_QUEST && now > finished->ResetDate) return {};
    bool isOfEvent = quest->Type() == _tagQUESTTYPE::ONCE_QUEST &&
                     ComesBack(static_cast<_tagGMEVENT_TYPE>(quest->excelData.event_check));
    // With days at 30, the quest is open again from exactly 30 days after completion. The sum is
    // made in 64 bits, as it could overflow an int.
    if (isOfEvent && now >= finished->CompleteDate + int64_t{days} * A_DAY) return {};
    return finished;
}

void QuestDatas::AddData(const Ptr<QuestData>& sData) {
    // Looks at the stored record directly, so a quest that GetData would hide still grows instead
    // of being replaced.
    if (auto known = DataAt(Datas, sData->QuestIndex))
        known->Count += sData->Count;
    else
        SetData(sData);
}

void QuestDatas::AddDatas(const QuestDatas& dDatas) {
    for (auto& [index, quest] : dDatas.Datas) AddData(quest);
}

void QuestDatas::SetIndex(int index) {
    auto quest = New<QuestData>();
    quest->QuestIndex = index;
    SetData(quest);
}

void QuestValueData::BeginNewMonth(int now) {
    static const std::string MONTHLY = QuestValueKey(_tagQUESTCATEGORY::TOWER_CLEAR_POINT);
    if (Key != MONTHLY || now <= ResetDate) return;
    // The next date is reckoned from now, not from the old one, so several missed months need just
    // one reset.
    ResetDate = UtilFunction::GetMonthlyInitTime(now);
    Count = 0;
}

Ptr<QuestValueData> QuestValueDatas::GetData(std::string_view key) {
    auto counter = DataAt(Datas, key);
    if (counter) counter->BeginNewMonth(UtilFunction::GetNowGmTimeSecond());
    return counter;
}

int QuestValueDatas::GetCount(std::string_view key) {
    auto counter = GetData(key);
    return counter ? counter->Count : 0;
}

Ptr<QuestValueData> QuestValueDatas::GetOrAddData(std::string_view key) {
    auto counter = GetData(key);
    // GetData goes first so that a counter whose month is over is set back before it is handed
    // out.
    return counter ? counter : &Counter(key);
}

void QuestValueDatas::SetDatas(const QuestValueDatas& dDatas) {
    for (auto& [key, counter] : dDatas.Datas) SetData(counter);
}

QuestValueData& QuestValueDatas::Counter(std::string_view key) {
    auto& counter = Datas[key];
    // The lookup above adds an empty pointer for a new key; it is filled at once, as callers use
    // the counter without a check.
    if (!counter) counter = New<QuestValueData>(std::string(key));
    return *counter;
}

void QuestValueDatas::OnDecoded() {
    NetworkManager::MakeAreaGetStarQuestValueData();
}
