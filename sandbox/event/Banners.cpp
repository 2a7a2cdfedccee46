#include "sandbox/account/LoginState.h"
#include "sandbox/world/Now.h"
#include "state/account/BannerData.h"

AT_LOGIN(Banners) {
    constexpr int LASTING = 1000;  // days; the client shows no countdown for so many
    const struct {
        const char *picture, *target;
        int days;  // of a round; after it the next one begins
        _tagBANNERTYPE type = _tagBANNERTYPE::MAIN;
    } banners[] = {{"Banner_Summon", "ZiVuriScreen_Gacha", 4},
                   {"Banner_Events", "ZiVuriPopup_Event", 10},
                   {"Banner_Costumes", "ZiVuriScreen_CostumeShop", 20},
                   {"Banner_Community", "https://community.tarrowind.example", LASTING, _tagBANNERTYPE::LINK},
                   {"Banner_Guides", "https://guides.tarrowind.example", LASTING, _tagBANNERTYPE::LINK},
                   {"Banner_News", "https://news.tarrowind.example", LASTING, _tagBANNERTYPE::LINK},
                   {"Banner_Battles", "https://battles.tarrowind.example", LASTING, _tagBANNERTYPE::LINK},
                   {"Banner_Pictures", "https://pictures.tarrowind.example", LASTING, _tagBANNERTYPE::LINK},
                   {"Banner_Songs", "https://songs.tarrowind.example", LASTING, _tagBANNERTYPE::LINK}};
    int today = Now() / A_DAY;
    for (const auto& [picture, target, days, type] : banners) {
        int begun = days == LASTING ? today : today / days * days;
        auto banner = New<BannerData>();
        banner->nIndex = static_cast<int>(login.lBannerDatas->Datas.size()) + 1;
        banner->nType = type;
        banner->nStartDate = begun * A_DAY;
        banner->nEndDate = (begun + days) * A_DAY;
        banner->sImage = picture;
        banner->sUrl = target;
        login.lBannerDatas->Datas.push_back(banner);
    }
}
