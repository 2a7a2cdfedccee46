#pragma once
#include <string>

#include "data/main/DataMain_EventBuff.h"
#include "state/TimeData.h"
#include "state/event/GMEventType.h"

/// An event that the operators have scheduled. Times are GMT seconds; both ends belong to it.
struct GMEventData : Record {
    int nType = 0;  // _tagGMEVENT_TYPE
    int nIndex = 0;
    int nStartDate = 0, nEndDate = 0;
    int nWeekday = 0;
    int nValue1 = 0, nValue2 = 0, nValue3 = 0, nValue4 = 0;  // what they mean depends on the type
    Ptr<TimeDatas> lOpenTimeDatas = New<TimeDatas>();        // hours of the GMT day; none: all day

    int nGiftItemId = 0, nGiftItemCnt = 0, nMailExpireTime = 0;
    std::string sEventTitle, sMailTitle, sMailMessage;
    Ptr<DateTimeDatas> lOpenDateTimes = New<DateTimeDatas>();  // when it is open, earliest first
    Ptr<const DataMain_EventBuff::groupData> sBuffBase;        // empty: it is no buff

    _tagGMEVENT_TYPE Type() const { return static_cast<_tagGMEVENT_TYPE>(nType); }
    /// Whether its first so many values are above 0: some events cannot run without them.
    bool HasValues(int count) const;

    /// Within its dates and within one of today's hours. Hours that run over midnight end there.
    bool isActive() const;
    bool isActiveAt(int now) const;
    bool isActiveWithoutOpenTime() const;
    bool isStarted() const { return isActiveWithoutOpenTime(); }

    void FindBaseData() override;
};

/// The whole schedule. Each finder answers with the first that fits, or empty.
struct GMEventDatas : Record {
    /// Tables and screens name a kind of event by its number, rules by its name.
    struct Kind {
        Kind(int type) : number(type) {}
        Kind(_tagGMEVENT_TYPE type) : number(static_cast<int>(type)) {}
        int number;
    };

    std::vector<Ptr<GMEventData>> Datas;

    Ptr<GMEventData> GetData(Kind nType) const;  // active now
    Ptr<GMEventData> GetDataAt(Kind nType, int now) const;
    Ptr<GMEventData> GetSimpleData(Kind nType) const;  // within its dates, whatever the hour
    Ptr<GMEventDatas> GetDatas(Kind nType) const;      // all active ones
    Ptr<GMEventData> GetActiveDataByValue1(Kind nType, int nValue1) const;
    Ptr<GMEventData> GetActiveDataByValue2(Kind nType, int nValue2) const;
    Ptr<GMEventData> GetDataByValue1(Kind nType, int nValue1) const;  // active or not
    Ptr<GMEventData> GetDataByValue2(Kind nType, int nValue2) const;

    /// The season pass has two kinds that take turns; when both run, there is none.
    Ptr<GMEventData> GetTarrowPassGMEventData() const;
    Ptr<GMEventData> GetTarrowPassAt(int now) const;

    /// An open special dungeon that the player may still enter today.
    Ptr<GMEventData> GetSpecialDungeonDataAndTicket() const;

    /// What the list of buffs shows for that event: the event while it is announced or runs; for a booster, a
    /// new record that lasts as long as the player's item.
    Ptr<GMEventData> GetBuffEventData(const Ptr<GMEventData>& sData) const;
    int GetEventBuffCount() const;  // of those that work now

private:
    template <class F>
    Ptr<GMEventData> First(Kind type, const F& test) const;
};
