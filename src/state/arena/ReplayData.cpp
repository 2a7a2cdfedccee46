/*
 * Builds the record of an arena attack, carries it through packets, and turns a recorded defender
 * back into an opponent. InitRecord fills both sides and then the numbers around them. Decoding
 * and encoding handle the described fields first and the rest by hand, so the two methods must
 * keep the same order. The sides share heroes, towers and decks with their sources, so a change to
 * one of those shows in the record too.
 */
#include "state/arena/ReplayData.h"

#include "data/RowOf.h"
#include "data/hero/DataHero_Costume.h"
#include "engine/base/Describe.h"
#include "framework/Logging.h"
#include "net/wire/InPacket.h"
#include "net/wire/OutPacket.h"
#include "state/Defaults.h"
#include "state/UserData.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/arena/ArenaData.h"
#include "state/arena/ArenaStore.h"
#include "state/hero/HeroStore.h"

DESCRIBE(ReplayHeroData, nRSN, nCSN, mHeroDatas, mGuardTowerDatas, nAccountAtk, nAccountDef, nAccountHP,
         nAccountSpeed, nAccountCriticalDamage, lHeroCostumeID, sDeckData)
// From the report on, which travels with both teams here, it reads and writes its fields by itself.
DESCRIBE(ReplayData, nRSN, nAttackerCSN, nDefenderCSN, nIsNPC, sAttackerName, sDefenderName, nAttackerExp,
         nDefenderExp, nAttackerPoint, nDefenderPoint, nRegDate, sAttackerHeroData, sDefenderHeroData, LOCAL,
         sBattleReportData, nArenaResult, nReplayDataError, nAttackerGetPoint, nAttackerMasterGradeRatio,
         nDefenderMasterGradeRatio)
DESCRIBE(ReplayDatas, Datas, LOCAL, bDecoded)

/// Between a HeroAccountStat and a ReplayHeroData, either way.
static void CopyAccountBonuses(auto& to, const auto& from) {
    // The copy goes by field names alone, so both types must keep these five under the same names.
    to.nAccountAtk = from.nAccountAtk;
    to.nAccountDef = from.nAccountDef;
    to.nAccountHP = from.nAccountHP;
    to.nAccountSpeed = from.nAccountSpeed;
    to.nAccountCriticalDamage = from.nAccountCriticalDamage;
}

/// Those that count in the fight: a replay counts all that it finds, and would take another course with one
/// that was lent and is over.
static void RecordCostumes(ReplayHeroData& side, const HeroCostumeListDatas& owned, int heroID) {
    auto costumes = owned.GetData(heroID);
    if (!costumes) return;
    for (auto& [id, costume] : costumes->Datas) side.lHeroCostumeID.push_back(costume->HeroCostume);
}

// Runs after a side is decoded, when nCSN is already read. It writes into the hero objects
// themselves, so whoever shares them sees the new owner.
void ReplayHeroData::UpdateHeroDataCSN() {
    for (auto& [serial, hero] : mHeroDatas->Datas) hero->UserCSN = nCSN;
}

Ptr<HeroData> ReplayHeroData::GetHeroDataBySlotIndex(int nSlotIndex) const {
    // A negative index turns into a huge unsigned number, so the one comparison below rejects it
    // along with those past the end.
    auto slot = static_cast<size_t>(nSlotIndex);
    auto& slots = sDeckData->aSlotHero;
    return slot < slots.size() ? mHeroDatas->GetData(slots[slot].nSlotHSN) : nullptr;
}

Ptr<HeroData> ReplayHeroData::GetFirstHeroData() const {
    constexpr int ARENA_SLOTS = 4;
    // Slots that yield no hero are passed over: with serials 0, 0, 15 and 0, the hero 15 is
    // returned if the side has it.
    for (int slot = 0; slot < ARENA_SLOTS; ++slot)
        if (auto hero = GetHeroDataBySlotIndex(slot)) return hero;
    return {};
}

void ReplayData::DecodeData(InPacket& packet) {
    Record::DecodeData(packet);
    // From here on the reads must match the writes in EncodeData one for one; a field added to
    // only one of them would shift all that follow.
    sBattleReportData->DecodeData(packet);
    nArenaResult = static_cast<_tagARENA_RESULT_TYPE>(packet.Decode4());
    nReplayDataError = packet.Decode4();
    nAttackerGetPoint = packet.Decode4();
    nAttackerMasterGradeRatio = packet.Decode4();
    nDefenderMasterGradeRatio = packet.Decode4();
}

void ReplayData::EncodeData(OutPacket& packet) const {
    // The packet may already hold other data, so the start is kept to log this record's size
    // alone: from 12 to 512 gives 500.
    uint32_t begin = packet.Offset();
    Record::EncodeData(packet);
    sBattleReportData->EncodeData2(packet);
    packet.Encode4(static_cast<int>(nArenaResult));
    packet.Encode4(nReplayDataError);
    packet.Encode4(nAttackerGetPoint);
    packet.Encode4(nAttackerMasterGradeRatio);
    packet.Encode4(nDefenderMasterGradeRatio);
    UtilFunction::Log("[ReplayData]   OutPacket Size : " + std::to_string(packet.Offset() - begin));
}

// Does not touch the report, the result, the error mark or the points gained, so these have their
// defaults only in a new record.
void ReplayData::InitRecord(const ArenaMatchUserData& sDefenderUserData) {
    SetAttackerHeroData();
    SetDefenderHeroData(sDefenderUserData);
    nRSN = 0;
    nRegDate = 0;

    nAttackerCSN = UserData::CSN;
    // The names and numbers from here on are copies, so the experience and points stay those of
    // this moment even when the player's own records move on.
    sAttackerName = UserData::sCharacterData->Name;
    nAttackerExp = UserData::sCharacterData->PlayerExp;
    nAttackerPoint = UserData::sArenaData->nArenaPoint;
    nAttackerMasterGradeRatio = UserData::sArenaData->nMasterGradeRatio;

    nDefenderCSN = sDefenderUserData.nDefenderCSN;
    nIsNPC = sDefenderUserData.nIsNPC;
    sDefenderName = sDefenderUserData.sUserName;
    nDefenderExp = sDefenderUserData.nPlayerExp;
    nDefenderPoint = sDefenderUserData.nArenaPoint;
    nDefenderMasterGradeRatio = sDefenderUserData.nMasterGradeRatio;
}

void ReplayData::SetAttackerHeroData() {
    // Assigns into the existing object instead of replacing it, so pointers to this side stay
    // good, and costumes gathered by an earlier call do not pile up.
    ReplayHeroData& side = *sAttackerHeroData = ReplayHeroData();
    side.nCSN = UserData::CSN;
    side.sDeckData =  // the deck itself, which is told where the player places them
        UserData::sCharacterData->mStageDeckData->GetDataByStageIndex(_tagDEFAULT::ARENA_DUNGEON_STAGE_INDEX);
    for (auto& slot : side.sDeckData->aSlotHero) {
        auto hero = UserData::dHeroDatas->GetData(slot.nSlotHSN);
        // An empty slot, or a serial that is not among the player's heroes, adds nothing, though
        // the deck keeps the slot.
        if (!hero) continue;
        // The collection belongs to this side, but the hero put in it is the player's own object.
        side.mHeroDatas->SetData(hero, false);
        RecordCostumes(side, *UserData::dMyHeroCostumeListDatas, hero->HeroID);
    }
    side.mGuardTowerDatas = UserData::mGuardTowerDatas;
    CopyAccountBonuses(side, *UserData::sMyHeroAccountStat);
}

void ReplayData::SetDefenderHeroData(const ArenaMatchUserData& sDefenderUserData) {
    ReplayHeroData& side = *sDefenderHeroData = ReplayHeroData();
    side.nCSN = sDefenderUserData.nDefenderCSN;
    // Unlike the attacker's side, which gathers heroes into a collection of its own, this one
    // takes over the opponent's whole collection. Adding a hero here would add it to the opponent
    // too.
    side.sDeckData = sDefenderUserData.sDeckList;
    side.mHeroDatas = sDefenderUserData.mHeroDatas;
    side.mGuardTowerDatas = sDefenderUserData.mGuardTowerData;
    CopyAccountBonuses(side, *sDefenderUserData.sHeroAccountStat);
    const HeroCostumeListDatas& owned = *sDefenderUserData.sHeroCostumeListDatas;
    // Goes through every hero in the opponent's costume list, whether or not it stands in the
    // deck.
    for (auto& [heroID, costumes] : owned.Datas) RecordCostumes(side, owned, heroID);
}

Ptr<ArenaMatchUserData> ReplayData::GetDefenderArenaMatchUserData() const {
    // What the record does not hold, such as the list slot, the win counts and the star, stays 0
    // in the new opponent.
    auto defender = New<ArenaMatchUserData>();
    defender->nIsNPC = nIsNPC;
    defender->nAttackerCSN = nAttackerCSN;
    defender->nDefenderCSN = nDefenderCSN;
    defender->sUserName = sDefenderName;
    defender->nPlayerExp = nDefenderExp;
    defender->nArenaPoint = nDefenderPoint;
    defender->nMasterGradeRatio = nDefenderMasterGradeRatio;
    // Marks the opponent as not yet beaten, whatever the result of the recorded fight was.
    defender->isAlive = 1;
    defender->mGuardTowerData = sDefenderHeroData->mGuardTowerDatas;
    defender->mHeroDatas = sDefenderHeroData->mHeroDatas;
    defender->sDeckList = sDefenderHeroData->sDeckData;
    // The same copy the other way: a side holds the bonuses as plain fields, an opponent holds
    // them in a HeroAccountStat.
    CopyAccountBonuses(*defender->sHeroAccountStat, *sDefenderHeroData);
    for (int id : sDefenderHeroData->lHeroCostumeID) {
        auto row = FindRowOf<DataHero_Costume>(id);
        // Without a row the costume's hero cannot be known, so the costume is left out.
        if (!row) continue;
        auto costume = New<HeroCostumeData>();
        costume->HeroCostume = id;
        // The record keeps only costume IDs, so the hero comes from the costume's row. It is set
        // before SetData because the list groups costumes by hero.
        costume->HeroID = row->excelData.basehero;
        defender->sHeroCostumeListDatas->SetData(costume);
    }
    return defender;
}
