// What the player does with heroes without their growing: sale, storage, locks, the defender, saved teams.
#include <set>

#include "data/item/ItemID.h"
#include "data/main/heroes/DataMain_Grade.h"
#include "engine/base/Describe.h"
#include "engine/base/Utf.h"
#include "net/Tuning.h"
#include "net/requests/hero/HeroRoster.h"
#include "sandbox/account/Character.h"
#include "sandbox/account/LoginState.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/item/Grant.h"
#include "sandbox/item/Pay.h"
#include "sandbox/player/Moments.h"
#include "sandbox/quest/Quests.h"
#include "sandbox/server/Answer.h"
#include "sandbox/world/OtherPlayers.h"
#include "state/Defaults.h"
#include "state/hero/HeroAccountStat.h"
#include "state/hero/SaveDeckData.h"
#include "util/item/StorageLimits.h"

struct HeroStorage : Record {
    Ptr<HeroDatas> heroes = New<HeroDatas>();
};
DESCRIBE(HeroStorage, heroes)

static HeroMap& StoredHeroes(Account& player) {
    return player.Part<HeroStorage>().heroes->Datas;
}

// Adds up the Price of each sold hero's grade row and pays the sum out as one silver grant. The
// request must name at least one hero and no more than the limit.
ANSWER(CI_SellHero, FLAG) {
    std::vector<int> serials = ReadNumbers(request);
    Need(!serials.empty() && std::ssize(serials) <= NetworkManager::MOST_HEROES_AT_ONCE);
    int silver = 0;
    for (int serial : serials) silver += NeedRow<DataMain_Grade>(PayHero(player, serial)->StarGrade).Price;
    // Checked after the loop, so the count is of the heroes that remain.
    Need(Heroes(player).Count() >= NetworkManager::LEAST_HEROES_AFTER_SALE, Refusal::LIMIT_REACHED);
    reply << Grant(player, _tagITEMID::SILVER, silver).Item() << serials;
}

ANSWER(CI_UpgradeHeroSlot, RESULT) {
    // A reference into the character record: the price is worked out from the present limit before
    // the step is added. Adding first would charge for the following step. The new limit may equal
    // the maximum but not pass it.
    int& slots = Character(player).HeroInventorySlotLimitCount;
    auto cost = Pay(player, _tagITEMID::SILVER, UtilFunction::HeroSlotPrice(slots));
    slots += Tuning("c_unit_slot_extend_no");
    Need(slots <= Tuning("c_unit_slot_max"), Refusal::LIMIT_REACHED);
    Count(player, _tagQUESTCATEGORY::HERO_SLOT_UPGRADE);
    reply << slots << cost;
}

ANSWER(CI_UpgradeHeroStorageSlot, RESULT) {
    int& slots = Character(player).HeroStorageSlotLimitCount;
    auto cost = Pay(player, _tagITEMID::SILVER, UtilFunction::HeroStoragePrice(slots));
    slots += Tuning("c_unit_storage_slot_extend_no");
    Need(slots <= Tuning("c_unit_storage_slot_max"), Refusal::LIMIT_REACHED);
    reply << slots << cost;
}

ANSWER(CI_GetHeroStorage, RESULT) {
    reply << player.Part<HeroStorage>().heroes;
}

// Direction 1 puts heroes into storage and 0 takes them out; other values and an empty list are
// refused. A serial missing from the source map refuses the request, and only heroes going in must
// be off duty.
ANSWER(CI_UseHeroStorage, RESULT) {
    int direction = request.Decode4();
    auto named = Read<HeroDatas>(request);  // whole records, of which only the serials are believed
    Need((direction == 0 || direction == 1) && named->Datas.Count() > 0);
    bool isIn = direction == 1;
    HeroMap& from = isIn ? Heroes(player) : StoredHeroes(player);
    HeroMap& to = isIn ? StoredHeroes(player) : Heroes(player);
    HeroDatas moved;
    for (auto& [serial, ignored] : named->Datas) {
        Ptr<HeroData> hero = Need(DataAt(from, serial));
        if (isIn) NeedOffDuty(player, *hero);
        from.Remove(serial);
        to.Set(serial, hero);
        moved.Datas.Set(serial, hero);
    }
    auto& character = Character(player);
    // The limit of the receiving side is compared after the moves, so it already includes the
    // newcomers. With 28 stored and 30 slots, two more fit (30 <= 30) and three do not.
    Need(to.Count() <= (isIn ? character.HeroStorageSlotLimitCount : character.HeroInventorySlotLimitCount),
         Refusal::NO_ROOM);
    reply << direction << moved;
}

ANSWER(CI_HeroLock, RESULT) {
    constexpr int IS_DEFENDER = 21383;
    HeroData& hero = OwnHero(player, request.Decode4());
    // Any positive number locks, and the record keeps just 0 or 1.
    hero.Lock = request.Decode4() > 0;
    // Locking passes for every hero, but the defender cannot be unlocked. CI_ChangeDefenderHero
    // relies on this when it locks the hero it appoints.
    Need(hero.Lock || hero.HSN != Character(player).DefenderHero, IS_DEFENDER);
    reply << hero.HSN << hero.Lock;
}

ANSWER(CI_ChangeDefenderHero, RESULT) {
    int defender = request.Decode4();
    int lobbyHero = request.Decode4();  // the client remembers who it is
    // Zero, a negative number or the present defender changes nothing and counts for no quest. The
    // former defender keeps its lock, as only the new one is touched.
    if (defender > 0 && defender != Character(player).DefenderHero) {
        OwnHero(player, defender).Lock = 1;
        Character(player).DefenderHero = defender;
        Count(player, _tagQUESTCATEGORY::CHANGE_DEFENDERHERO);
    }
    if (lobbyHero > 0) Count(player, _tagQUESTCATEGORY::CHANGE_LOBBYHERO);
    reply << defender << lobbyHero;
}

ANSWER(CI_HeroDataInfo, RESULT) {
    const OtherPlayer* owner = Need(FindOtherPlayer(request.Decode4()));
    // Only the owner's serial is filled in here. The reply needs the bonus and costume records in
    // their places after the hero, so both are sent even without further content.
    HeroAccountStat bonuses;
    bonuses.nCSN = owner->CSN;
    reply << Need(DataAt(owner->Heroes()->Datas, request.Decode4())) << bonuses << HeroCostumeDatas();
}

// With the title flag set, the heroes sent are ignored and the saved ones kept; otherwise the team
// sent replaces the one under its key.
ANSWER(CI_SaveDeckData, RESULT) {
    auto team = Read<SaveDeckData>(request);
    int isOnlyTitle = request.Decode4();
    // A counter of 0 still leaves team 1 usable, because the limit is never taken as less than 1.
    Need(team->nKey >= 1 && team->nKey <= std::max(1, Character(player).SaveDeckDataSlotLimitCount));
    Need(Utf16Length(team->sDeckTitle) <= Tuning("c_team_seting_max_name"));
    auto& teams = player.Part<SaveDeckDatas>().Datas;
    if (isOnlyTitle) {
        // A team that was never saved has no heroes to keep, so it gets the first heroes of its
        // preset.
        auto before = DataAt(teams, team->nKey);
        team->aSaveSlotHSN =
            before ? before->aSaveSlotHSN : FirstHeroesOfPreset(team->nKey, Character(player));
    } else {
        // Serial 0 marks an empty place and may repeat. Every other serial must be the player's
        // own, and no two may share a HeroID, since a second insert of the same kind fails.
        std::set<int> kinds;
        for (int serial : team->aSaveSlotHSN)
            if (serial != 0) Need(kinds.insert(OwnHero(player, serial).HeroID).second);
    }
    teams.Set(team->nKey, team);
    reply << team << isOnlyTitle;
}

ANSWER(CI_SaveDeckData_OpenSlot, RESULT) {
    int& slots = Character(player).SaveDeckDataSlotLimitCount;
    // Raises the counter to 1 before adding, as team 1 is open from the start: from 0 or 1 the
    // first purchase gives 2.
    slots = std::max(slots, 1) + 1;
    Need(slots <= Tuning("c_team_seting_max_slot"), Refusal::LIMIT_REACHED);
    reply << slots << Pay(player, _tagITEMID::SILVER, Tuning("c_team_seting_slot_add_price"));
}

AT_LOGIN(SavedTeams) {
    login.dSaveDeckDatas = player.Part<SaveDeckDatas>();
}

ON(ADVANCED_SAMPLE, Roster) {
    constexpr int STORAGE_SLOTS = 30, STORED = 7;
    Character(player).HeroStorageSlotLimitCount = STORAGE_SLOTS;
    std::vector<int> kinds = SummonedHeroIDs();
    for (size_t i = 0; i < STORED; ++i) {
        // Steps through the kinds by fours for variety: places 0, 4, 8 and so on, wrapping at the
        // end. GrantHero gives the hero its serial and book entry first, and only then is it moved
        // to storage.
        Ptr<HeroData> hero = GrantHero(player, kinds[i * 4 % kinds.size()]);
        Heroes(player).Remove(hero->HSN);
        StoredHeroes(player).Set(hero->HSN, hero);
    }

    auto team = New<SaveDeckData>();
    team->nKey = 2;
    team->sDeckTitle = "Vanguard";
    std::set<int> taken;
    // The size is tested before the insert, so a full team takes no more. A new kind raises the
    // size at once, which is why its place is size - 1: the first kind goes to place 0.
    for (auto& [serial, hero] : Heroes(player))
        if (taken.size() < team->aSaveSlotHSN.size() && taken.insert(hero->HeroID).second)
            team->aSaveSlotHSN[taken.size() - 1] = serial;
    player.Part<SaveDeckDatas>().Datas.Set(team->nKey, team);
}
