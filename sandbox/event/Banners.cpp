#include "sandbox/account/LoginState.h"
#include "sandbox/world/Now.h"
#include "state/account/BannerData.h"

AT_LOGIN(Banners) {
    constexpr int DAY = 24 * 3600;
    const struct {
        const char *picture, *target;
        int daysLeft;
    } banners[] = {{"Banner_Summon", "ZiVuriScreen_Gacha", 4},
                   {"Banner_Events", "ZiVuriPopup_Event", 10},
                   {"Banner_Costumes", "ZiVuriScreen_CostumeShop", 20}};
    int midnight = Now() / DAY * DAY;
    for (const auto& [picture, target, daysLeft] : banners) {
        auto banner = New<BannerData>();
        banner->nIndex = static_cast<int>(login.lBannerDatas->Datas.size()) + 1;
        banner->nType = _tagBANNERTYPE::MAIN;
        banner->nStartDate = midnight - DAY;
        banner->nEndDate = midnight + daysLeft * DAY;
        banner->sImage = picture;
        banner->sUrl = target;
        login.lBannerDatas->Datas.push_back(banner);
    }
}
