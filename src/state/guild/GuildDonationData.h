#pragma once
#include <string>

#include "state/Datas.h"

/// A donation that the player can make, and how often it was made today.
struct GuildDonationShopData : Record {
    int DonationGrade = 0;
    int DonationIndex = 0;
    int DonationBuyCount = 0;
};
struct GuildDonationShopDatas : KeyedDatas<GuildDonationShopData, &GuildDonationShopData::DonationGrade> {};

/// A donation that a member has made.
struct GuildBuyDonationData : Record {
    int SN = 0;
    int BuyCSN = 0;
    int BuyTime = 0;
    int DonationGrade = 0, DonationIndex = 0, DonationBuyCount = 0;
    std::string Name;
};
struct GuildBuyDonationDatas : Record {
    std::vector<Ptr<GuildBuyDonationData>> Datas;

    Ptr<GuildBuyDonationData> GetData(int key) const {
        return FirstWith(Datas, &GuildBuyDonationData::SN, key);
    }
    void SetData(const Ptr<GuildBuyDonationData>& sData) {
        SetInList(Datas, &GuildBuyDonationData::SN, sData);
    }
    void SetDatas(const GuildBuyDonationDatas& dDatas);
};
