// The rifts that other players find, who has been in them, and what they give besides their stages.
#include "data/stage/AreaModeType.h"
#include "data/stage/DataStage_AreaBase.h"
#include "engine/base/Describe.h"
#include "sandbox/account/Mailbox.h"
#include "sandbox/account/Words.h"
#include "sandbox/guild/OwnGuild.h"
#include "sandbox/player/Account.h"
#include "sandbox/player/Chance.h"
#include "sandbox/player/Moments.h"
#include "sandbox/server/Answer.h"
#include "sandbox/server/Refuse.h"
#include "sandbox/stage/Dungeons.h"
#include "sandbox/world/Now.h"
#include "sandbox/world/OtherPlayers.h"
#include "state/social/FriendData.h"
#include "state/stage/RiftDungeonData.h"
#include "state/stage/StageClearAreaProgressData.h"

namespace {

constexpr int RIFT_INTERVAL = 15 * 60;
constexpr int FIRST_FOREIGN_RIFT = 1'000'000'000;  // above the serials of the account

/// By the serials of the last rifts.
struct PaidRifts : Record {
    std::vector<int> forFirstWin, forCompany;
};
DESCRIBE(PaidRifts, forFirstWin, forCompany)

/// One is found every quarter of an hour; every fourth by a guild's member, for the guild.
Ptr<RiftDungeonData> ForeignRift(const Account& player, int quarter) {
    std::vector<const DataStage_AreaBase::Row*> kinds;
    for (auto& area : DataStage_AreaBase::Instance()->GetResEnumerator())
        if (area.eAreaModeType == AreaModeType::RiftDungeon && area.excelData.rift_open_time > 0)
            kinds.push_back(&area.excelData);
    const auto& area = *Need(kinds.empty() ? nullptr : kinds[static_cast<size_t>(quarter) % kinds.size()]);
    const OtherPlayer& finder = OtherPlayers()[static_cast<size_t>(quarter) * 7 % OtherPlayers().size()];
    auto rift = New<RiftDungeonData>();
    rift->RID = FIRST_FOREIGN_RIFT + quarter;
    rift->AreaIndex = area.area_index;
    rift->RunoutTime = quarter * RIFT_INTERVAL + area.rift_open_time;
    rift->GuildSN = quarter % 4 == 0 ? OwnGuild(player).GuildSN : 0;
    rift->FinderCSN = rift->GuildSN > 0 ? 0 : finder.CSN;
    rift->FinderName = rift->GuildSN > 0 ? OwnGuild(player).GuildName : finder.name;
    return rift;
}

Ptr<RiftUserDungeonData> Visit(const RiftDungeonData& rift, const FriendData& visitor, int entries,
                               int cleared) {
    auto visit = New<RiftUserDungeonData>();
    visit->RID = rift.RID;
    visit->CSN = visitor.FriendCSN;
    visit->Name = visitor.Name;
    visit->EXP = visitor.PlayerExp;
    visit->DefenderHeroIndex = visitor.DefenderHeroID;
    visit->DefenderHeroCostume = visitor.DefenderHeroCostume;
    visit->EnterCount = visit->TicketCount = entries;
    visit->ClearStageIndex = cleared;
    return visit;
}

/// Another player drops in every six minutes. Brings the rift's totals up to date.
RiftUserDungeonDatas CountVisitors(const Account& player, RiftDungeonData& rift) {
    constexpr int BETWEEN_VISITORS = 6 * 60;
    const auto& area = NeedRow<DataStage_AreaBase>(rift.AreaIndex);
    RiftUserDungeonDatas visits;
    if (rift.MyEnterCount > 0) {
        auto progress = player.Part<StageClearAreaProgressDatas>().GetData(rift.AreaIndex);
        visits.SetData(
            Visit(rift, *OwnFriendData(player), rift.MyEnterCount, progress ? progress->nHighStageIndex : 0));
    }
    Chance dice(rift.RID);
    int age = std::min(Now(), rift.RunoutTime) - (rift.RunoutTime - area.rift_open_time);
    for (int count = age / BETWEEN_VISITORS; count > 0; count--) {
        const OtherPlayer& other = dice.OneOf(OtherPlayers());
        int entries = dice.Between(1, std::max(area.rift_enter_count, 1));
        visits.SetData(
            Visit(rift, *other.AsFriend(), entries, area.start_stage + dice.Below(area.start_stage_vol)));
    }
    rift.TotalUserCount = visits.Datas.Count();
    rift.TotalEnterCount = 0;
    for (auto& [csn, visit] : visits.Datas) rift.TotalEnterCount += visit->EnterCount;
    return visits;
}

/// Who has won in a rift gets a gift for that, and another when enough players have been there.
void MailRiftRewards(Account& player, const RiftDungeonData& rift) {
    const auto& area = NeedRow<DataStage_AreaBase>(rift.AreaIndex);
    constexpr size_t RIFTS_REMEMBERED = 50;
    auto once = [&](std::vector<int>& paid, const char* text, int item, int amount) {
        if (rift.MyTicketCount < 1 || item < 1 || std::ranges::count(paid, rift.RID)) return;
        paid.push_back(rift.RID);
        if (paid.size() > RIFTS_REMEMBERED) paid.erase(paid.begin());
        SendMail(player, text, item, amount);
    };
    auto& paid = player.Part<PaidRifts>();
    once(paid.forFirstWin, Words(player, "For your first victory in a rift.", "균열 첫 승리 보상입니다."),
         area.rift_first_reward_id, area.rift_first_reward_count);
    if (rift.TotalUserCount >= area.rift_join_require_person)
        once(paid.forCompany, Words(player, "For braving a rift together.", "함께 균열에 맞선 보상입니다."),
             area.rift_join_reward_id, area.rift_join_reward_count);
}

/// The open ones, the newest first.
void UpdateRifts(Account& player) {
    RiftDungeonDatas& rifts = Rifts(player);
    for (int now = Now() / RIFT_INTERVAL, quarter = now - AN_HOUR / RIFT_INTERVAL; quarter <= now; quarter++)
        if (!rifts.GetData(FIRST_FOREIGN_RIFT + quarter)) rifts.SetData(ForeignRift(player, quarter));
    for (auto& rift : rifts.Datas) {
        CountVisitors(player, *rift);
        MailRiftRewards(player, *rift);
    }
    DropRiftsOver(player);
    std::ranges::stable_sort(rifts.Datas, std::greater(), [](auto& rift) { return rift->RunoutTime; });
}

}  // namespace

ANSWER(CI_RiftList, PLAIN) {
    UpdateRifts(player);
    reply << Rifts(player);
}

ANSWER(CI_RiftUserList, PLAIN) {
    Ptr<RiftDungeonData> rift = Rifts(player).GetData(request.Decode4());
    reply << uint8_t{rift != nullptr};
    if (!rift) return;
    RiftUserDungeonDatas visits = CountVisitors(player, *rift);
    reply << *rift << visits;
}

/// Who does not look at the rifts again gets his gifts, too. The client has not asked for the visitors, so it
/// keeps their old number.
ON(NEW_DAY, Rifts) {
    for (auto& rift : Rifts(player).Datas) {
        RiftDungeonData visited = *rift;
        CountVisitors(player, visited);
        MailRiftRewards(player, visited);
    }
}

ON(ADVANCED_SAMPLE, Rifts) {
    UpdateRifts(player);
}
