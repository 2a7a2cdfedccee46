#include "sandbox/account/LoginState.h"
#include "sandbox/world/Now.h"
#include "state/account/BannerData.h"

AT_LOGIN(Banners) {
    const struct {
        const char *picture, *target;
        int daysLeft;
    } banners[] = {{"Banner_Summon", "ZiVuriScreen_Gacha", 4},
                   {"Banner_Events", "ZiVuriPopup_Event", 10},
                   {"Banner_Costumes", "ZiVuriScreen_CostumeShop", 20}};
    int midnight = Now() / A_DAY * A_DAY;
    for (const auto& [picture, target, daysLeft] : banners) {
        auto banner = New<BannerData>();
        banner->nIndex = static_cast<int>(login.lBannerDatas->Datas.size()) + 1;
        banner->nType = _tagBANNERTYPE::MAIN;
        banner->nStartDate = midnight - A_DAY;
        banner->nEndDate = midnight + daysLeft * A_DAY;
        banner->sImage = picture;
        banner->sUrl = target;
        login.lBannerDatas->Datas.push_back(banner);
    }
}
