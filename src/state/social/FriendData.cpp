/*
 * Turns a player's stored ids into what the screens show. FindBaseData keeps the hero's row and
 * the level, while the prefab, icon and spine getters look up costume and hero afresh on each
 * call. The FriendDatas methods walk the map of players to count them, reset friend points and
 * judge whether the officers are away.
 */
#include "state/social/FriendData.h"

#include "data/ResManager.h"
#include "data/RowOf.h"
#include "data/hero/DataHero_Costume.h"
#include "engine/base/Describe.h"
#include "framework/time/ServerTime.h"
#include "net/Tuning.h"
#include "state/UserData.h"
#include "state/account/CharacterData.h"
#include "state/hero/HeroCostumeData.h"
#include "state/hero/HeroStore.h"
#include "state/social/PlayerLevel.h"

DESCRIBE(FriendData, FriendCSN, Status, PlayerExp, DefenderHeroHSN, DefenderHeroID, DefenderHeroCostume,
         FriendPointIncome, FriendPointTime, LoginDate, FriendHelpTime, Name, GuildSN, GuildEmblemType,
         GuildName, Message, PushID, RaidSeasonScore, RaidTotalScore, ArenaPoint, MasterGradeRatio,
         ContributionScore, ContributionTotalScore, Authority, GuildCoolTime, GuildAttendanceTime,
         mGuildDungeonDatas, LOCAL, heroBaseData, friendLevel)
DESCRIBE(FriendDatas, Datas)

namespace {

// Stands in DefenderHeroCostume but is not a costume's id, so WornCostume looks up only greater
// numbers.
constexpr int AWAKENED_LOOK = 1;
constexpr int FIRST_LENT_COSTUME = 900001;

/// Empty for none. Of a lent costume only the player's own is known to be over.
Ptr<const DataHero_Costume::groupData> WornCostume(const FriendData& player) {
    int id = player.DefenderHeroCostume;
    auto costume = id > AWAKENED_LOOK ? RowOf<DataHero_Costume>(id) : nullptr;
    if (!costume || id < FIRST_LENT_COSTUME || player.FriendCSN != UserData::CSN) return costume;
    auto owned = UserData::dMyHeroCostumeListDatas->GetDatabyCostumeID(player.DefenderHeroID, id);
    // The table must give a term and the expiry must lie ahead: at the very second of ExpireTime
    // the costume is already gone, and so is one missing from the player's list.
    bool isStillLent = costume->excelData.costume_period_limit > 0 && owned &&
                       owned->ExpireTime > UtilFunction::GetNowGmTimeSecond();
    return isStillLent ? costume : nullptr;
}

/// The name that `of` picks from the costume's row, or else from the hero's.
std::string LookOf(const FriendData& player, const auto& of) {
    auto hero = RowOf<DataHero_HeroBase>(player.DefenderHeroID);
    if (!hero) return {};
    auto costume = WornCostume(player);
    // Decided for each name separately, so a costume can bring its own icon and still show the
    // hero's spine.
    return costume && !of(costume->excelData).empty() ? of(costume->excelData) : of(hero->excelData);
}

}  // namespace

void FriendData::FindBaseData() {
    heroBaseData = RowOf<DataHero_HeroBase>(DefenderHeroID);
    friendLevel = PlayerLevelOf(PlayerExp);
}

Ref<Object> FriendData::GetHeroPrefab() const {
    auto hero = RowOf<DataHero_HeroBase>(DefenderHeroID);
    if (!hero) return {};
    std::string dressed = DefenderHeroCostume == AWAKENED_LOOK ? hero->excelData.AwakenPrefab : "";
    // Never competes with the awakened prefab, since WornCostume gives nothing for 1.
    if (auto costume = WornCostume(*this)) dressed = costume->excelData.heroPrefab;
    Ref<Object> prefab = dressed.empty() ? Ref<Object>() : ResManager::GetResPrefab(dressed);
    // Also catches a costume or awakened prefab that is named but does not load.
    return prefab ? prefab : ResManager::GetResPrefab(hero->excelData.heroPrefab);
}
std::string FriendData::GetHeroIcon() const {
    return LookOf(*this, [](auto& row) { return row.heroIcon; });
}
std::string FriendData::GetHeroSpine() const {
    return LookOf(*this, [](auto& row) { return row.heroSpine; });
}

int FriendDatas::GetStatusCount(_tagFRIENDSTATUS status) const {
    int count = 0;
    for (auto& [csn, player] : Datas) count += player->Status == status;
    return count;
}

int FriendDatas::GetSendFriendPointCount() const {
    // One sendable friend settles the answer, so this is a flag and not a tally.
    for (auto& [csn, player] : Datas)
        if (player->Status == _tagFRIENDSTATUS::ACCEPTED && player->FriendPointTime < 1) return 1;
    return 0;
}

void FriendDatas::ResetFrinedPointTime() {
    for (auto& [csn, player] : Datas)
        if (player->Status == _tagFRIENDSTATUS::ACCEPTED) player->FriendPointTime = 0;
}

bool FriendDatas::CheckGuildAuthorityOut() const {
    // With a tuning value of 600 and the time at 10000 the limit is 9400: an officer last seen at
    // 9400 counts as away, one seen at 9401 does not. Without any officer the answer is true.
    int limit = UtilFunction::GetNowGmTimeSecond() - Tuning("c_guildwar_master_sleep_assign_match");
    for (auto& [csn, member] : Datas)
        if (member->IsOfficer() && member->LoginDate > limit) return false;
    return true;
}
