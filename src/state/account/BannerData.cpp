/*
 * Picks out the banners whose period holds at the moment of asking, from a list sorted by priority
 * when it is decoded. No answer is kept, so a banner appears and vanishes as the clock passes its
 * dates.
 */
#include "state/account/BannerData.h"

#include "engine/base/Describe.h"
#include "engine/base/TolerantSort.h"
#include "framework/time/ServerTime.h"

DESCRIBE(BannerData, nIndex, nStartDate, nEndDate, nType, nCondType, nCondValue, nMoveValue1, nMoveValue2,
         nPrioty, sImage, sImageKo, sImageJa, sImageTw, sImageCn, sImageIn, sUrl, sUrlKo, sUrlJa, sUrlTw,
         sUrlCn, sUrlIn)
DESCRIBE(BannerDatas, Datas)

bool BannerData::IsNow() const {
    int now = UtilFunction::GetNowGmTimeSecond();
    return nStartDate <= now && now <= nEndDate;
}

void BannerDatas::OnDecoded() {
    TolerantSort(Datas, [](auto& a, auto& b) { return a->nPrioty > b->nPrioty; });
}

Ptr<BannerData> BannerDatas::GetData(int nIndex) const {
    // Should an index occur twice, an entry outside its period is passed over and the search goes
    // on.
    for (auto& banner : Datas)
        if (banner->nIndex == nIndex && banner->IsNow()) return banner;
    return {};
}

int BannerDatas::GetBannerCount(_tagBANNERTYPE eType) const {
    auto isActive = [=](auto& banner) { return banner->isActiveBanner(eType); };
    return static_cast<int>(std::ranges::count_if(Datas, isActive));
}
