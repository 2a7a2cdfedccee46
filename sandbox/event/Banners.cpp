/*
 * Fills the login answer with the banners for the client, built anew whenever a player logs in. A
 * small helper dates, numbers and appends them, so the order of the calls is the order of the
 * list: pages of the game come first, then the links.
 */
#include "sandbox/account/LoginState.h"
#include "sandbox/world/EventCalendar.h"
#include "sandbox/world/Now.h"
#include "state/account/BannerData.h"

/// A banner ends with what it shows. Most lead to what is always there.
AT_LOGIN(Banners) {
    using enum _tagBANNERTYPE;
    constexpr int LASTING = 1000 * A_DAY;  // the client shows no countdown for so long
    // Whole division drops the part of the day gone by, so logins on the same day give the same
    // start.
    int midnight = Now() / A_DAY * A_DAY;
    auto add = [&](_tagBANNERTYPE type, const char* picture, const char* target, int end) {
        auto banner = New<BannerData>();
        banner->nIndex = static_cast<int>(login.lBannerDatas->Datas.size()) + 1;
        banner->nType = type;
        banner->nStartDate = midnight;
        banner->nEndDate = end;
        banner->sImage = picture;
        banner->sUrl = target;
        login.lBannerDatas->Datas.push_back(banner);
    };
    auto summon = RunningEvent(player, _tagGMEVENT_TYPE::PICKUP_HERO_GACHA);
    // Without a running summon event the banner stays and takes the long end instead, so the
    // pointer must be tested before its end date is read.
    add(MAIN, "Banner_Summon", "ZiVuriScreen_Gacha", summon ? summon->nEndDate : midnight + LASTING);
    add(MAIN, "Banner_Events", "ZiVuriPopup_Event", midnight + LASTING);
    add(MAIN, "Banner_Costumes", "ZiVuriScreen_CostumeShop", midnight + LASTING);
    for (auto [picture, target] : {std::pair{"Banner_Community", "https://community.tarrowind.example"},
                                   {"Banner_Guides", "https://guides.tarrowind.example"},
                                   {"Banner_News", "https://news.tarrowind.example"},
                                   {"Banner_Battles", "https://battles.tarrowind.example"},
                                   {"Banner_Pictures", "https://pictures.tarrowind.example"},
                                   {"Banner_Songs", "https://songs.tarrowind.example"}})
        add(LINK, picture, target, midnight + LASTING);
}
