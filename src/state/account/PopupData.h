#pragma once
#include <string>
#include <vector>

#include "engine/base/Calendar.h"
#include "engine/objects/Value.h"
#include "state/Stored.h"

/// A popup that waits for its turn.
struct PopupData : Counted {
    std::string sPopupName;
    Value parms;
    bool isShow = false;  // `GetNextData` has handed it out
    int nExpireTime = 0;  // GMT seconds; 0: never

    explicit PopupData(std::string name = {}, Value data = {}, int expireTime = 0)
        : sPopupName(std::move(name)), parms(std::move(data)), nExpireTime(expireTime) {}
};

struct PopupDatas : Counted {
    std::vector<Ptr<PopupData>> Datas;

    void SetData(const Ptr<PopupData>& sData) { Datas.push_back(sData); }
    void FirstSetData(const Ptr<PopupData>& sData) { Datas.insert(Datas.begin(), sData); }
    /// The first that was not handed out yet, or empty.
    Ptr<PopupData> GetNextData();
    /// Any that has not expired; empty when there is none, or the time for the next one has not come.
    Ptr<PopupData> GetRandomData();
};

/// The popups that replies leave for later.
namespace NetworkManager {

extern StoredRecord<PopupDatas> m_lAfterLoginPopupDatas, m_lGuildPopupDatas, m_lCollectionRewardPopupDatas;
extern StoredRecord<PopupDatas> m_lHomePopupDatas, m_lWorldMapPopupDatas;  // these come at random
extern StoredValue<DateTime> m_sShowPopupTime;                             // and not before this, GMT

/// Moves that to the next multiple of the cool time, counted from midnight.
void SetEventPopupNextTime();

}  // namespace NetworkManager
