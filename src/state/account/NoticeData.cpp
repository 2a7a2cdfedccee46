/*
 * Finds notices whose period holds at the moment of asking, in a list that decoding sorts by
 * falling index.
 */
#include "state/account/NoticeData.h"

#include "engine/base/Describe.h"
#include "engine/base/TolerantSort.h"
#include "framework/time/ServerTime.h"

DESCRIBE(NoticeData, nIndex, nStartDate, nEndDate, sMessage)
DESCRIBE(NoticeDatas, Datas)

bool NoticeData::IsNow() const {
    int now = UtilFunction::GetNowGmTimeSecond();
    return nStartDate <= now && now <= nEndDate;
}

void NoticeDatas::OnDecoded() {
    TolerantSort(Datas, [](auto& a, auto& b) { return a->nIndex > b->nIndex; });
}

Ptr<NoticeData> NoticeDatas::GetData(int nIndex) const {
    for (auto& notice : Datas)
        if (notice->nIndex == nIndex && notice->IsNow()) return notice;
    return {};
}

Ptr<NoticeData> NoticeDatas::GetNowData() const {
    // As the highest index stands in front, notice 7 wins over notice 5 when both hold now.
    for (auto& notice : Datas)
        if (notice->IsNow()) return notice;
    return {};
}
