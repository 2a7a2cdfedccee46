#pragma once
#include "data/guild/DataGuild_Guild_Donation.h"
#include "data/item/DataItem_Item.h"

class Sprite;
struct GuildDonationShopData;

/// A kind of donation, with what one of its steps asks for.
struct GuildDonationRowData : Record {
    /// `step` counts from 0; beyond the kind's steps it asks for nothing. A missing kind is logged.
    GuildDonationRowData(int donationIndex, int step);

    bool ShowsWhatIsOwned() const;
    bool IsAffordable() const { return invenAmount >= matCount; }
    std::string RequiredText() const;  // "4/5", or the amount alone
    Ptr<Sprite> ItemIcon() const;

    Ptr<const DataGuild_Guild_Donation::groupData> guild_DonationData;
    Ptr<const DataItem_Item::groupData> guild_ItemData;  // empty: it cannot be given
    int matCount = 0, invenAmount = 0;
};

std::string DonationTypeName(int donationType);
