// The way into a stage, a dungeon or a tower.
#include "sandbox/account/Tickets.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/item/Pay.h"
#include "sandbox/quest/Quests.h"
#include "sandbox/server/Answer.h"
#include "sandbox/stage/Dungeons.h"
#include "sandbox/stage/Helpers.h"
#include "sandbox/stage/Progress.h"
#include "sandbox/stage/Towers.h"
#include "sandbox/world/EventCalendar.h"
#include "sandbox/world/Now.h"
#include "sandbox/world/OtherPlayers.h"
#include "state/hero/DeckData.h"
#include "state/hero/HeroCostumeData.h"
#include "state/hero/HeroUnitData.h"
#include "state/stage/LastBattleData.h"
#include "util/stage/StageEntry.h"

namespace {

// Takes the AP and then counts them for the quest of the stage's mode. A price of 6 adds 6 to that
// quest, not 1. A free stage returns early and counts nothing.
void PayForStage(Account& player, const StageOfArea& place) {
    using enum _tagQUESTCATEGORY;
    int price = ApCostOf(place.stage.excelData.cost, place.mode, *Events(player));
    if (price < 1) return;
    Pay(player, _tagITEMID::AP, price);
    std::vector<QuestDeed> deeds;  // paying has counted the totals
    if (place.mode == AreaModeType::Explore) deeds.push_back({SPEND_AP_EXPLORE});
    if (place.mode == AreaModeType::AwakenDungeon) deeds.push_back({SPEND_AP_AWAKENDUNGEON});
    if (place.mode == AreaModeType::RuneDungeon) deeds.push_back({SPEND_AP_RUNEDUNGEON});
    Count(player, deeds, price);
}

void NeedOpenStage(const Account& player, const StageOfArea& place) {
    using enum AreaModeType;
    constexpr AreaModeType MODES[] = {Explore,      RuneDungeon,    RiftDungeon,   AwakenDungeon,
                                      TowerDungeon, SpecialDungeon, ElementDungeon};
    // Modes outside this list are refused outright; they are not merely closed for now.
    Need(std::ranges::count(MODES, place.mode) > 0);
    // The towers have their own conditions, which NeedOpenTower checks. The element dungeon passes
    // through both functions.
    if (place.mode == TowerDungeon) return;
    int before = place.stage.excelData.prev_stage;
    // A previous stage below 1 means that there is none, so the stage is open from the start.
    Need(before < 1 || IsCleared(player, before), Refusal::NOT_NOW);
    // The gate asks for full marks in another area, three stars a stage: 10 stages need 30 stars.
    // Without a row for that area there is no gate.
    if (auto gate = DataStage_AreaBase::Instance()->FindResource(place.area.excelData.area_open_3star))
        Need(StarsInArea(player, gate->excelData.area_index) >= 3 * gate->excelData.start_stage_vol,
             Refusal::NOT_NOW);
}

/// How many of something the monsters of this battle may carry.
int DrawPool(Account& player, int group) {
    // Only the amount of the draw is used. A missing group or an empty draw gives 0, which
    // WriteWin later leaves out of the grants.
    Prize prize = group > 0 ? Draw(player, group) : Prize();
    return prize.itemID != 0 ? prize.amount : 0;
}

/// Who lends a hero to this deck, with that hero.
void WriteHelper(Account& player, const DeckData& deck, bool isResumed, OutPacket& reply) {
    // Only the first borrowed slot counts. The byte tells the client whether the helper's data
    // follow.
    auto slot = std::ranges::find_if(deck.aSlotHero, [](auto& entry) { return entry.nFriendCSN > 0; });
    reply << uint8_t{slot != deck.aSlotHero.end()};
    if (slot == deck.aSlotHero.end()) return;
    const OtherPlayer& helper = *Need(FindOtherPlayer(slot->nFriendCSN));
    // A resumed battle has already used this helper when it first began, so the use is not noted a
    // second time.
    if (!isResumed) UseHelper(player, helper.CSN);
    Ptr<FriendData> friendship = helper.AsFriend();
    friendship->FriendHelpTime = Now();
    reply << friendship << Need(DataAt(helper.Heroes()->Datas, slot->nSlotHSN)) << HeroCostumeDatas();
    Count(player, _tagQUESTCATEGORY::USE_FRIEND_HERO);
}

}  // namespace

ANSWER(CI_StartExploreStage, FLAG) {
    int index = request.Decode4(), key = request.Decode4();
    Ptr<DeckData> deck = ReadOwnDeck(player, request);
    StageOfArea place(index);
    // All checks stand before the dungeon entry and the payment, so a refused start costs the
    // player nothing.
    NeedOpenStage(player, place);
    NeedOpenTower(player, place, *deck);
    Need(std::ranges::any_of(deck->aSlotHero, [](auto& slot) { return slot.nSlotHSN > 0; }));

    DungeonEntry entry;
    // Three ways lead on from here. A resumed battle keeps its record and its draws, a retry gets
    // a fresh record but neither pays nor draws, and a new start enters the dungeon, pays and
    // draws.
    bool isResumed = Resumes(player, index, key);
    if (!isResumed) {
        bool isRetry = IsRetry(player, place);
        if (!isRetry) {
            entry = EnterDungeon(player, place, key);
            PayForStage(player, place);
        }
        LastBattleData& begun =
            BeginBattle(player, isRetry ? 0 : index, key, deck);  // a retry is never reported
        // Drawn once and kept with the battle: the answer below shows the amounts, a resumed
        // battle shows the same ones, and WriteWin grants them.
        begun.RewardCrystal = isRetry ? 0 : DrawPool(player, place.stage.excelData.crystal_reward_id);
        begun.RewardAP = isRetry ? 0 : DrawPool(player, place.stage.excelData.ap_reward_id);
    }
    LastBattleData& battle = UnfinishedBattle(player);
    // The battle keeps a deck object of its own, apart from the one that becomes the player's
    // deck. The result handler reads it when the battle ends, and a resumed battle takes the deck
    // sent now.
    battle.sLastDeckData = new DeckData(*deck);
    SetDeck(player, deck);
    if ((place.mode == AreaModeType::TowerDungeon && key > 0) || place.mode == AreaModeType::ElementDungeon)
        Count(player, _tagQUESTCATEGORY::TOWER_ENTER_TOTAL);

    // For a resumed battle or a retry `entry` is still as it was made, since EnterDungeon was not
    // called. The int says whether a ticket follows.
    reply << index << key << Tickets(player) << entry.hardTowerEntries << int{entry.ticket != nullptr};
    if (entry.ticket) reply << entry.ticket;
    reply << ListInventoryDatas() << deck << battle.RewardCrystal << battle.RewardAP;
    reply << HeroUnitDatas();  // the client reads the monsters from its own tables
    WriteHelper(player, *deck, isResumed, reply);
}
