/*
 * Describes the donation records to the shared Record code and adds a batch of made donations to a
 * list one by one, each through SetData, which matches on SN.
 */
#include "state/guild/GuildDonationData.h"

#include "engine/base/Describe.h"

DESCRIBE(GuildDonationShopData, DonationGrade, DonationIndex, DonationBuyCount)
DESCRIBE(GuildDonationShopDatas, Datas)
DESCRIBE(GuildBuyDonationData, SN, BuyCSN, BuyTime, DonationGrade, DonationIndex, DonationBuyCount, Name)
DESCRIBE(GuildBuyDonationDatas, Datas)

void GuildBuyDonationDatas::SetDatas(const GuildBuyDonationDatas& dDatas) {
    for (auto& donation : dDatas.Datas) SetData(donation);
}
