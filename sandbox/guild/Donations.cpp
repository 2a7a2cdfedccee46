/*
 * Handles gifts to the guild, made by the player or in the name of another member. The player's
 * gift is counted for the day and checked against the limits, then paid for, rewarded and noted.
 * The count of earlier gifts of that kind picks the price. A member's gift has no price or limit
 * and adds its points straight to the guild and the member. Both kinds of gift end in the same
 * list of records, which goes to the client with the kinds and today's counts.
 */
#include "sandbox/guild/Donations.h"

#include "data/guild/DataGuild_Guild_Donation.h"
#include "data/item/DataItem_Item.h"
#include "data/item/ItemID.h"
#include "engine/base/Describe.h"
#include "engine/base/OrderedMap.h"
#include "net/Tuning.h"
#include "sandbox/guild/Membership.h"
#include "sandbox/guild/OwnGuild.h"
#include "sandbox/item/Grant.h"
#include "sandbox/item/Pay.h"
#include "sandbox/player/Chance.h"
#include "sandbox/player/Moments.h"
#include "sandbox/quest/Quests.h"
#include "sandbox/server/Answer.h"
#include "sandbox/world/Now.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildDonationData.h"
#include "state/social/FriendData.h"

/// How often the player has given of each kind today.
struct DonationsOfToday : Record {
    // A kind with no entry was not given today.
    OrderedMap<int, int> counts;  // by the kind's index
};
DESCRIBE(DonationsOfToday, counts)

ON(NEW_DAY, GuildDonations) {
    player.Part<DonationsOfToday>().counts.Clear();
}

static GuildDonationShopDatas DonationKinds(const Account& player) {
    GuildDonationShopDatas kinds;
    for (auto& row : DataGuild_Guild_Donation::Instance()->GetResEnumerator()) {
        auto kind = New<GuildDonationShopData>();
        kind->DonationGrade = row.excelData.donation_type;
        kind->DonationIndex = row.excelData.donation_index;
        // Find adds no entry, so listing the kinds leaves the counts as they are.
        if (auto* count = player.Part<DonationsOfToday>().counts.Find(kind->DonationIndex))
            kind->DonationBuyCount = *count;
        kinds.SetData(kind);
    }
    return kinds;
}

static Ptr<GuildBuyDonationData> NoteDonation(Account& player, const FriendData& donor,
                                              const DataGuild_Guild_Donation::Row& kind, int step, int time) {
    constexpr size_t RECORDS_KEPT = 30;
    auto& records = player.Part<GuildBuyDonationDatas>().Datas;
    auto record = New<GuildBuyDonationData>();
    // Numbers go on from the last record, so they do not repeat when old ones are dropped.
    record->SN = records.empty() ? 1 : records.back()->SN + 1;
    record->BuyCSN = donor.FriendCSN;
    record->Name = donor.Name;
    record->BuyTime = time;
    record->DonationGrade = kind.donation_type;
    record->DonationIndex = kind.donation_index;
    // The number of gifts of this kind made earlier today, so the first is noted with 0. Gifts of
    // other members pass 0 as well.
    record->DonationBuyCount = step;
    // Makes room before the new record is added, so the list stays at 30 or fewer.
    if (records.size() >= RECORDS_KEPT) records.erase(records.begin());
    return records.emplace_back(record);
}

void LetMemberDonate(Account& player, FriendData& member, int time, Chance& dice) {
    GuildDonationShopDatas kinds = DonationKinds(player);
    std::vector<int> indexes;
    // Only the indexes are used, so each kind is equally likely, and the player's counts of today
    // neither matter nor change.
    for (auto& [grade, kind] : kinds.Datas) indexes.push_back(kind->DonationIndex);
    auto& kind = NeedRow<DataGuild_Guild_Donation>(dice.OneOf(indexes));
    NoteDonation(player, member, kind, 0, time);
    GuildData& guild = OwnGuild(player);
    guild.GuildConquestPoint += kind.donation_reward_cp;
    // The same amount goes to all four sums, so the guild's score and the member's contribution
    // grow together.
    for (int* sum :
         {&guild.GuildExp, &guild.GuildScore, &member.ContributionScore, &member.ContributionTotalScore})
        *sum += kind.donation_reward_gexp;
}

ANSWER(CI_GuildDonationShopList, RESULT) {
    NeedGuild(player);
    reply << DonationKinds(player) << player.Part<GuildBuyDonationDatas>();
}

ANSWER(CI_GuildDonation, RESULT) {
    auto row = Need(DataGuild_Guild_Donation::Instance()->FindResource(request.Decode4()));
    auto& kind = row->excelData;
    NeedGuild(player);
    auto& counts = player.Part<DonationsOfToday>().counts;
    // The step is the count before this gift, the total already includes it. For the third gift of
    // a kind the step is 2, which picks the third price.
    int step = counts[kind.donation_index]++, total = 0;
    for (auto& [index, count] : counts) total += count;
    // This is why one limit is compared with < and the other with <=: under a total limit of 5 the
    // fifth gift still passes. The step must also have an entry in the price list, since it is
    // used as an index below.
    Need(step < Tuning("c_guild_donation_single_limit") && step < std::ssize(row->listRequireItem) &&
             total <= Tuning("c_guild_donation_total_limit"),
         Refusal::LIMIT_REACHED);

    // Written after the count was raised, so the client sees this gift already counted.
    reply << DonationKinds(player);
    reply << Pay(player, NeedRow<DataItem_Item>(row->listRequireItem[step]).index,
                 row->listRequireCount[step]);
    reply << Grant(player, {{_tagITEMID::GUILDPOINT, kind.donation_reward_gp},
                            {_tagITEMID::GUILDEXP, kind.donation_reward_gexp}})
                 .list;
    // Granted apart from the list above, so the client gets the conquest points as a plain number
    // and not as an item.
    Grant(player, _tagITEMID::GUILD_CONQUEST_POINT, kind.donation_reward_cp);
    reply << kind.donation_reward_cp << NoteDonation(player, *OwnFriendData(player), kind, step, Now());
    Count(player, _tagQUESTCATEGORY::GUILD_DONATION);
}
