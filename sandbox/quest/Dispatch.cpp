// The board of requests: offers, the parties that go out on them, and what those bring home.
#include "sandbox/quest/Dispatch.h"

#include <set>

#include "data/main/heroes/DataMain_Collection.h"
#include "data/quest/DataQuest_Request_Group.h"
#include "data/quest/DataQuest_Request_Lv.h"
#include "data/quest/DataQuest_Request_Rate.h"
#include "engine/base/Numbers.h"
#include "net/Tuning.h"
#include "net/requests/quest/RequestMissions.h"
#include "sandbox/account/Character.h"
#include "sandbox/account/LoginState.h"
#include "sandbox/hero/Growth.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/item/Grant.h"
#include "sandbox/item/Pay.h"
#include "sandbox/item/Runes.h"
#include "sandbox/player/Chance.h"
#include "sandbox/player/Moments.h"
#include "sandbox/quest/Quests.h"
#include "sandbox/server/Answer.h"
#include "sandbox/stage/Battles.h"
#include "sandbox/world/Now.h"
#include "state/hero/Fairy.h"
#include "state/quest/RequestMissionResultData.h"
#include "util/quest/RequestRules.h"
#include "util/stage/StageDeeds.h"

namespace {

using RequestState = RequestRules::State;

auto& RequestBoard(Account& player) {
    return player.Part<RequestMissionDatas>().Datas;
}

const DataQuest_Request_List::Row& RowOfRequest(const RequestMissionData& mission) {
    return NeedRow<DataQuest_Request_List>(mission.nRequestIndex);
}

// A reset time of 0 means that the request has no deadline. One whose time is this very second has
// already expired.
bool HasExpired(const RequestMissionData& mission) {
    return mission.nAutoResetTime > 0 && mission.nAutoResetTime <= Now();
}

// Shut slots hold requests too; this only decides whether the player may use them.
bool IsSlotOpen(const Account& player, int slot) {
    return slot <= RequestMissionDatas::OpenSlots(LevelOf(player));
}

// Offers

/// As the client reckons it. What that sends is not believed.
int LevelOfOffers(const Account& player) {
    std::vector<int> levels;
    for (auto& [serial, hero] : Heroes(player))
        if (FairyOf(hero->HeroID) == Fairy::NONE) levels.push_back(hero->Level);
    // The score may fall between rows of the table, so it steps down to the nearest one: with rows
    // for 10 and 20, a score of 14 gives 10. It stops at 1 without looking, so the table must have
    // that row.
    int level = std::max(1, NetworkManager::PartyLevelScore(levels, LevelOf(player)));
    while (level > 1 && !DataQuest_Request_Lv::Instance()->FindResource(level)) --level;
    return level;
}

Prize PrizeOfRequest(int type, int itemID, float volume, const DataQuest_Request_Lv::Row& level) {
    auto times = [volume](int amount) { return std::max(1, ToInt(volume * static_cast<float>(amount))); };
    if (type == RequestRules::SILVER) return {_tagITEMID::SILVER, times(level.silver_reward_vol)};
    if (type == RequestRules::HERO_EXP) return {_tagITEMID::HERO_EXP, times(level.exp_reward_vol)};
    return {type == RequestRules::RUNE ? RequestRules::SOME_RUNE : itemID, times(1)};
}

/// Of a group of the hero book, five are named.
std::vector<int> BonusesOf(const DataQuest_Request_List::groupData& row) {
    if (row.excelData.bonus_type != static_cast<int>(_tagRequestMissionBonusType::HEROBOOK))
        return row.listBonus_slot;
    // May hold more heroes than a request can name; PostRequest cuts the list to size.
    std::vector<int> heroes;
    for (auto& entry : DataMain_Collection::Instance()->GetResEnumerator())
        if (entry.excelData.CollectionGroupName == row.excelData.bonus_slot1)
            heroes.push_back(entry.excelData.CollectionHeroID);
    return heroes;
}

/// One that is not on the board. Nothing urgent waits in a slot that is still shut.
Ptr<RequestMissionData> PostNewRequest(Account& player, Chance& dice, int slot) {
    // The weight is the group's rate times the entry's own: 30 and 5 make 150.
    std::vector<std::pair<int, int>> offers;  // request, weight
    for (auto& group : DataQuest_Request_Rate::Instance()->GetResEnumerator())
        for (auto& entry : DataQuest_Request_Group::Instance()->GetResEnumerator()) {
            int id = entry.excelData.request_id;
            if (entry.excelData.random_group != group.excelData.request_group) continue;
            // This also rules out the request now in the slot, so a replacement is always a
            // different one.
            if (FirstWith(RequestBoard(player), &RequestMissionData::nRequestIndex, id)) continue;
            if (NeedRow<DataQuest_Request_List>(id).emergency_time > 0 && !IsSlotOpen(player, slot)) continue;
            offers.emplace_back(id, group.excelData.rate * entry.excelData.rate);
        }
    return &PostRequest(player, slot, dice.OneOf(offers, [](auto& offer) { return offer.second; }).first);
}

// Parties

HeroDatas SendOut(RequestMissionData& mission, const RequestRules::Party& party) {
    // Marks the heroes as away, notes them in the request, and returns them for the reply. The
    // party must fit the request's places, as `at` throws beyond the last.
    HeroDatas gone;
    for (size_t place = 0; auto& hero : party) {
        mission.aSlotHero.at(place++) = hero->HSN;
        // The slot number doubles as the mark: anything but 0 means that the hero is away.
        hero->RequestMissionStatus = mission.nSlot;
        gone.Datas.Set(hero->HSN, hero);
    }
    mission.nCompleteTime = Now() + RowOfRequest(mission).time;
    // Fixed at departure, so nothing that happens to the heroes on the way changes it. Even a
    // party without any chance gets 1.
    mission.nGetBigRaewardRate = std::max(1, RequestRules::ChanceOf(mission, party));
    return gone;
}

// Frees the heroes but leaves the request as it is: cancelling clears it afterwards, collecting
// replaces it. Empty places and heroes the player no longer has are passed over.
Ptr<HeroDatas> BringHome(Account& player, const RequestMissionData& mission) {
    auto party = New<HeroDatas>();
    for (int serial : mission.aSlotHero)
        if (Ptr<HeroData> hero = DataAt(Heroes(player), serial)) {
            hero->RequestMissionStatus = 0;
            party->Datas.Set(serial, hero);
        }
    return party;
}

Prize BigPrizeOf(Account& player, const RequestMissionData& mission) {
    constexpr int SETS = 6, RARE = 2, HEROIC = 3, LEGENDARY = 4;
    if (mission.nBigRewardID != RequestRules::SOME_RUNE)
        return {mission.nBigRewardID, mission.nBigRewardCount};
    // Asked before anything is granted or the party freed, so with a full bag the request stays
    // finished and can be collected later.
    NeedRoom(player, 0, 1);
    auto& row = RowOfRequest(mission);
    auto& level = NeedRow<DataQuest_Request_Lv>(mission.nRequestLv);
    int stars = row.emergency_time > 0 ? level.rune_reward_emergency : level.rune_reward;
    int set = Dice(player).Between(1, SETS);
    // A fine rune is of rarity 3 or 4, any other of 1 to 3.
    int rarity = row.reward2_rune_upgrade == RequestRules::FINE_RUNE ? Dice(player).Between(HEROIC, LEGENDARY)
                                                                     : Dice(player).Between(RARE - 1, HEROIC);
    return {RuneItemID(stars, 0, set, rarity)};
}

/// Everybody learns a little on the way, and whatever experience is among the rewards.
Ptr<RequestMissionResultData> CollectRequest(Account& player, int slot) {
    using enum _tagQUESTCATEGORY;
    // Held by a Ptr because the slot gets a new request at the end, while the reply still needs
    // this one.
    Ptr<RequestMissionData> mission = &RequestAt(player, slot);
    Need(RequestRules::StateOf(*mission, Now()) == RequestState::FINISHED, Refusal::NOT_NOW);
    bool isGreat = Dice(player).Percent(mission->nGetBigRaewardRate);
    Prize normal{mission->nNormalRewardID, mission->nNormalRewardAmount};
    Prize big = isGreat ? BigPrizeOf(player, *mission) : Prize{};

    auto result = New<RequestMissionResultData>();
    result->nSlot = slot;
    result->lResultRewardInventoryDatas->Datas = Grant(player, normal).list.Datas;
    result->lResultBigRewardInventoryDatas->Datas = Grant(player, big).list.Datas;
    result->mHeroDatas = BringHome(player, *mission);
    // Heroes learn the normal reward if that is experience, else the amount of the request's
    // level, and a big reward of experience comes on top. With 100 for the level, silver as the
    // normal reward and 300 experience as the big one, each gets 400.
    int exp = normal.itemID == _tagITEMID::HERO_EXP
                  ? normal.amount
                  : NeedRow<DataQuest_Request_Lv>(mission->nRequestLv).exp_reward_vol;
    if (big.itemID == _tagITEMID::HERO_EXP) exp += big.amount;
    for (auto& [serial, hero] : result->mHeroDatas->Datas) {
        int before = hero->Level;
        AddExp(*hero, exp);
        // Counted only when a level was gained, for quests that ask for it.
        if (hero->Level > before) Count(player, DeedsOfNewLevel(*hero, IsEventHero(player, serial)));
    }

    Count(player, REQUEST_SUCCESS);
    if (isGreat) Count(player, REQUEST_BIG_SUCCESS);
    if (normal.itemID == _tagITEMID::HERO_EXP) Count(player, REQUEST_SUCCESS_EXP);
    result->sCompleteRequestMissionData = mission;
    // Comes after the experience, so the new request is measured by the heroes' new levels.
    result->sNewRequestMissionData = PostNewRequest(player, Dice(player), slot);
    return result;
}

}  // namespace

// Refuses a slot number that has no request, so callers may pass on what the client sent.
RequestMissionData& RequestAt(Account& player, int slot) {
    return *Need(DataAt(RequestBoard(player), slot));
}

// Replaces whatever the slot held. Level and rewards are settled here and stay the same however
// the player grows before collecting.
RequestMissionData& PostRequest(Account& player, int slot, int requestID) {
    auto found = Need(DataQuest_Request_List::Instance()->FindResource(requestID));
    auto& row = found->excelData;
    auto mission = New<RequestMissionData>();
    mission->nSlot = slot;
    mission->nRequestIndex = requestID;
    mission->nRequestLv = LevelOfOffers(player);
    // Left at 0 for ordinary requests, which therefore never expire.
    if (row.emergency_time > 0) mission->nAutoResetTime = Now() + row.emergency_time;

    auto& level = NeedRow<DataQuest_Request_Lv>(mission->nRequestLv);
    Prize normal = PrizeOfRequest(row.reward1_type, row.reward1_id, row.reward1_vol, level);
    Prize big = PrizeOfRequest(row.reward2_type, row.reward2_id, row.reward2_vol, level);
    mission->nNormalRewardID = normal.itemID;
    mission->nNormalRewardAmount = normal.amount;
    mission->nBigRewardID = big.itemID;
    mission->nBigRewardCount = big.amount;
    std::vector<int> bonuses = BonusesOf(*found);
    // Pads a short list with zeros and cuts a long one, so the copy fits the array exactly.
    bonuses.resize(mission->aBonusDeckID.size());
    std::ranges::copy(bonuses, mission->aBonusDeckID.begin());
    RequestBoard(player).Set(slot, mission);
    return *mission;
}

// A finish time reckoned by the later clock would keep a party out too long. No party needs more
// than its full time from now: for a request of two hours due at 12:00, a clock set back to 8:00
// brings that to 10:00.
ON(CLOCK_SET_BACK, Dispatch) {
    for (auto& [slot, mission] : RequestBoard(player))
        NoLater(mission->nCompleteTime, Now() + RowOfRequest(*mission).time);
}

ANSWER(CI_RequestMission_Refresh, RESULT) {
    bool isForExpired = request.Decode4() > 0;
    // Read only to reach the value behind it; the level is reckoned here.
    [[maybe_unused]] int levelScore = request.Decode4();
    bool wouldPay = request.Decode4() > 0;

    RequestMissionResetData replaced;
    for (int slot = 1; slot <= RequestMissionData::SLOTS; ++slot) {
        const RequestMissionData& old = RequestAt(player, slot);
        // Requests with a party out or waiting to be collected stay. A refresh for expired ones
        // takes just those, and an ordinary refresh leaves urgent requests alone.
        if (old.nCompleteTime > 0 || (isForExpired ? !HasExpired(old) : old.nAutoResetTime > 0)) continue;
        PostNewRequest(player, Dice(player), slot);
        // Shut slots get new requests as well, but are not reported and do not count as a change
        // below.
        if (IsSlotOpen(player, slot)) replaced.SetSlotReset(slot);
    }
    int& freeAgain = Character(player).RequestRefreshCoolTime;
    // Replacing expired requests is free at any time; an ordinary refresh costs gems until the
    // wait is over.
    bool isPaid = !isForExpired && Now() < freeAgain;
    Need(isForExpired || std::ranges::count(replaced.aSlotReset, 1) > 0, Refusal::NOT_NOW);
    Need(!isPaid || wouldPay, Refusal::NOT_NOW);
    // Only a free refresh starts the wait again; a paid one leaves its end where it was.
    if (!isForExpired && !isPaid) freeAgain = Now() + Tuning("c_request_refresh_time");

    reply << player.Part<RequestMissionDatas>() << freeAgain << replaced << static_cast<int>(isPaid);
    // The payment follows only when the flag before it is 1.
    if (isPaid) reply << Pay(player, _tagITEMID::GEM, Tuning("c_request_refresh_cost"));
}

ANSWER(CI_RequestMission_Start, RESULT) {
    constexpr int NO_FREE_PARTY = 21492, CONDITION_NOT_MET = 21477, IS_AWAY = 21518;
    RequestMissionData& mission = RequestAt(player, request.Decode4());
    auto deck = ReadOwnDeck(player, request);
    Need(IsSlotOpen(player, mission.nSlot) && !HasExpired(mission), Refusal::NOT_NOW);
    Need(mission.nCompleteTime < 1, Refusal::ALREADY_DONE);
    Need(player.Part<RequestMissionDatas>().GetRequestMissionRunningPartyCount() <
             RequestMissionDatas::OpenParties(LevelOf(player)),
         NO_FREE_PARTY);

    RequestRules::Party party;
    std::set<int> kinds;
    for (auto& member : deck->aSlotHero) {
        if (member.nSlotHSN == 0) continue;
        HeroData& hero = OwnHero(player, member.nSlotHSN);
        Need(!hero.RequestMissionStatus, IS_AWAY);
        // No two heroes of the same kind, and no fairies: `insert` reports false for a kind that
        // is already in the party.
        Need(kinds.insert(hero.HeroID).second && FairyOf(hero.HeroID) == Fairy::NONE);
        // Every member has to add some chance of its own.
        Need(RequestRules::ChanceOf(mission, hero) > 0);
        party.emplace_back(&hero);
    }
    Need(std::ssize(party) <= RowOfRequest(mission).deck_slotcount);
    Need(RequestRules::IsSatisfied(mission, party), CONDITION_NOT_MET);
    // SendOut has to run before the request is written, so that the reply shows its party, finish
    // time and chance.
    reply << SendOut(mission, party) << mission;
}

ANSWER(CI_RequestMission_Cancel, RESULT) {
    RequestMissionData& mission = RequestAt(player, request.Decode4());
    // A party that is already back can only be collected, not cancelled.
    Need(RequestRules::StateOf(mission, Now()) == RequestState::RUNNING, Refusal::NOT_NOW);
    // Reads the serials from the request, so it must come before they are cleared.
    auto party = BringHome(player, mission);
    mission.aSlotHero = {};
    // With no finish time the request counts as not started; its rewards and bonuses stay, and it
    // can be taken again.
    mission.nCompleteTime = mission.nGetBigRaewardRate = 0;
    reply << party << mission;
}

ANSWER(CI_RequestMission_GetReward, RESULT) {
    auto result = CollectRequest(player, request.Decode4());
    reply << result->lResultRewardInventoryDatas << result->lResultBigRewardInventoryDatas
          << result->mAddHeroDatas << result->mHeroDatas << result->sNewRequestMissionData
          << result->sCompleteRequestMissionData;
}

ANSWER(CI_RequestMission_GetRewardAll, RESULT) {
    RequestMissionResultDatas results;
    // The slots are collected one after another, so each new request already reckons with the
    // levels gained in those before.
    for (int slot : ReadNumbers(request)) results.SetData(CollectRequest(player, slot));
    Need(results.Datas.Count() > 0);
    reply << results;
}

AT_LOGIN(Dispatch) {
    login.dRequestMissionDatas = player.Part<RequestMissionDatas>();
}

ON(NEW_CHARACTER, Dispatch) {
    // Seeded with the character's own number, so the same number gives the same first board.
    Chance dice(Character(player).CSN);
    for (int slot = 1; slot <= RequestMissionData::SLOTS; ++slot) PostNewRequest(player, dice, slot);
}

/// Two parties are back and one is out; an ordinary request and an urgent one wait.
ON(ADVANCED_SAMPLE, Dispatch) {
    constexpr int REQUESTS[] = {61001, 61203, 61007, 61006, 61102}, PARTIES = 3, PARTY_SIZE = 3;
    constexpr int FIRST_SPARE_HERO = 60, RUNNING_SLOT = 3;
    RequestRules::Party spare;
    // Passes over the first sixty heroes and takes only those that can still gain levels, so that
    // collecting shows them grow.
    for (int place = 0; auto& [serial, hero] : Heroes(player))
        if (place++ >= FIRST_SPARE_HERO && hero->Level > 1 && hero->Level < HighestLevel(*hero))
            spare.push_back(hero);
    Need(std::ssize(spare) >= PARTIES * PARTY_SIZE);

    auto next = spare.begin();
    for (int slot = 1; slot <= RequestMissionData::SLOTS; ++slot) {
        RequestMissionData& mission = PostRequest(player, slot, REQUESTS[slot - 1]);
        if (slot > PARTIES) continue;
        SendOut(mission, {next, next + PARTY_SIZE});
        next += PARTY_SIZE;
        // Slots 1 and 2 came back an hour ago. Slot 3 is due half an hour sooner than a party that
        // leaves now.
        mission.nCompleteTime = slot == RUNNING_SLOT ? mission.nCompleteTime - AN_HOUR / 2 : Now() - AN_HOUR;
    }
    RequestAt(player, 1).nGetBigRaewardRate = 100;  // so that both ends can be seen
    RequestAt(player, 2).nGetBigRaewardRate = 1;
}
