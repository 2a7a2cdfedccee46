/*
 * Hands out waiting popups in two ways: GetNextData gives each one once, in list order, while
 * GetRandomData may repeat one but waits until m_sShowPopupTime has passed.
 */
#include "state/account/PopupData.h"

#include "engine/base/Random.h"
#include "framework/time/ServerTime.h"
#include "net/Tuning.h"

static int PopupCoolTime() {
    return Tuning("c_home_popup_show_cooltime");
}

namespace NetworkManager {

StoredRecord<PopupDatas> m_lAfterLoginPopupDatas, m_lGuildPopupDatas, m_lCollectionRewardPopupDatas;
StoredRecord<PopupDatas> m_lHomePopupDatas, m_lWorldMapPopupDatas;
StoredValue<DateTime> m_sShowPopupTime;

void SetEventPopupNextTime() {
    DateTime now = UtilFunction::GetNowGmTime();
    int sinceMidnight = (now.hour * 60 + now.minute) * 60 + now.second;
    int coolTime = PopupCoolTime();
    // With a cool time of 3600, 10:20 is 37200 seconds after midnight and 1200 past a multiple, so
    // 2400 are added: 11:00. A cool time of 0 or less gives today's midnight instead, which also
    // avoids a division by zero.
    m_sShowPopupTime = now.AddSeconds(coolTime > 0 ? coolTime - sinceMidnight % coolTime : -sinceMidnight);
}

}  // namespace NetworkManager

Ptr<PopupData> PopupDatas::GetNextData() {
    for (auto& popup : Datas)
        if (!std::exchange(popup->isShow, true)) return popup;
    return {};
}

Ptr<PopupData> PopupDatas::GetRandomData() {
    const DateTime& earliest = NetworkManager::m_sShowPopupTime;
    if (PopupCoolTime() < 1 || earliest >= UtilFunction::GetNowGmTime()) return {};
    int now = UtilFunction::GetNowGmTimeSecond();
    std::erase_if(Datas, [=](auto& popup) { return popup->nExpireTime > 0 && popup->nExpireTime < now; });
    // Moved on even when the list turns out to be empty, so a popup added just afterwards waits
    // for the next turn.
    NetworkManager::SetEventPopupNextTime();
    if (Datas.empty()) return {};
    return Datas[static_cast<size_t>(Random::Range(0, static_cast<int>(Datas.size())))];
}
