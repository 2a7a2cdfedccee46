#pragma once
#include <string>
#include <string_view>

#include "state/Datas.h"

enum class _tagQUESTSTATUS { PROGRESS, CLEAR, FINISH };  // CLEAR: its reward can be claimed

/// A quest whose reward was taken. Lists of quests use it for their rows, too. Times are GMT seconds.
struct QuestData : Record {
    int QuestIndex = 0;
    int CompleteDate = 0;
    int ResetDate = 0;  // after it a monthly quest is open again

    // Filled by the lists.
    int Category = 0, QuestType = 0;
    int Count = 0, Flow = 0;
    _tagQUESTSTATUS eStatus = _tagQUESTSTATUS::PROGRESS;
    bool isAlarm = false;  // it was announced
    int LatentAbilityHeroID = 0;
};

struct QuestDatas : KeyedDatas<QuestData, &QuestData::QuestIndex> {
    /// Empty also when the quest is open again: a monthly one, or that of an event long past.
    Ptr<QuestData> GetData(int key) const;
    Ptr<QuestData> GetDataAt(int key, int now) const;

    void AddData(const Ptr<QuestData>& sData);  // a known one grows by its Count
    void AddDatas(const QuestDatas& dDatas);
    void RemoveData(int key) { Datas.Remove(key); }
    void SetIndex(int index);  // a record that holds nothing but its index
};

/// How often something was done. All quests that count the same thing share it.
struct QuestValueData : Record {
    QuestValueData() = default;
    explicit QuestValueData(std::string key) : Key(std::move(key)) {}

    std::string Key;  // see GetQuestValueKey
    int Count = 0;
    int Flow = 0;       // the step in a chain of quests
    int ResetDate = 0;  // GMT seconds; of the monthly counter

    /// The tower's counter lasts a month: after it, it begins at 0. Others stay as they are.
    void BeginNewMonth(int now);
};

struct QuestValueDatas : Record {
    OrderedMap<std::string, Ptr<QuestValueData>> Datas;

    /// Empty when nothing was counted. A counter whose month is over begins anew here.
    Ptr<QuestValueData> GetData(std::string_view key);
    int GetCount(std::string_view key);                      // the same, 0 for none
    Ptr<QuestValueData> GetOrAddData(std::string_view key);  // the same, never empty

    void SetData(const Ptr<QuestValueData>& sData) { Datas.Set(sData->Key, sData); }
    void SetData(std::string_view key, int count) { Counter(key).Count = count; }
    void SetDatas(const QuestValueDatas& dDatas);
    void AddData(std::string_view key, int count) { Counter(key).Count += count; }
    void DeleteData(std::string_view key) { Datas.Remove(key); }

    /// The counter as it is stored, whatever the date; a missing one is added.
    QuestValueData& Counter(std::string_view key);

    /// The server does not send the stars of the areas: they are counted anew.
    void OnDecoded() override;
};

/// How far a challenge mission was when it was last announced.
struct QuestKeyCount : Record {
    QuestKeyCount() = default;
    QuestKeyCount(int quest, int reached) : key(quest), count(reached) {}

    int key = 0;
    int count = 0;
};
