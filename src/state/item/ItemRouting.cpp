// Where items go: currencies, tickets and experience travel as items, and their ids say what they are.
#include "data/RowOf.h"
#include "data/hero/DataHero_Costume.h"
#include "data/item/ItemID.h"
#include "data/main/DataMain_PlayerLv.h"
#include "engine/base/TimeSpans.h"
#include "framework/time/ServerTime.h"
#include "net/requests/quest/QuestCounters.h"
#include "state/UserData.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/IndicatorData.h"
#include "state/account/LobbyStore.h"
#include "state/account/TicketData.h"
#include "state/account/UserInfo.h"
#include "state/event/EventStates.h"
#include "state/event/EventStore.h"
#include "state/event/EventValueData.h"
#include "state/event/GMEventType.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildStore.h"
#include "state/hero/HeroCostumeData.h"
#include "state/hero/HeroStore.h"
#include "state/item/InventoryData.h"
#include "util/item/HeldItems.h"
#include "util/item/Tickets.h"
#include "util/quest/Deeds.h"

namespace {

using NetworkManager::AddQuestValueData;

void CountItems(_tagQUESTCATEGORY category, int count) {
    AddQuestValueData(category, 0, 0, 0, count);
}

/// False when the item is no currency.
bool SetBalance(int nItemID, int amount) {
    // The amount is the new total, not a difference.
    auto* balance = UserData::myUserInfo->OfPointItem(nItemID);
    if (balance) balance->Set(amount);
    return balance != nullptr;
}

/// Tickets are no stacks: they stand in the ticket record. Null for another item.
int* TicketsOf(int nItemID) {
    TicketData& tickets = *UserData::sTicketData;
    return nItemID == _tagITEMID::AP                 ? &tickets.AP
           : nItemID == _tagITEMID::ARENA_TICKET     ? &tickets.nArenaTicket
           : nItemID == _tagITEMID::LABYRINTH_TICKET ? &tickets.nLabyrinthTicket
                                                     : nullptr;
}

/// False when the item is no ticket.
bool AddTickets(int nItemID, int amount) {
    // The amount may be negative: UseData takes tickets away through here, and SetData passes a
    // difference.
    int* tickets = TicketsOf(nItemID);
    if (!tickets) return false;
    *tickets += amount;
    auto& info = *UserData::myUserInfo;
    // The last case can only be the labyrinth's ticket, because TicketsOf has turned every other
    // item away by now.
    auto& balance = nItemID == _tagITEMID::AP             ? info.MyPoint_AP
                    : nItemID == _tagITEMID::ARENA_TICKET ? info.MyPoint_ArenaTicket
                                                          : info.MyPoint_LabyrinthTicket;
    // The balance is copied from the record after the change, so the two cannot drift apart here.
    balance = *tickets;
    return true;
}

/// True when the player has reached another level, which brings its action points.
bool AddPlayerExp(int exp) {
    auto& levels = *DataMain_PlayerLv::Instance();
    int& total = UserData::sCharacterData->PlayerExp;
    // Must be looked up before the experience is added, as the total is changed in place.
    auto before = levels.GetResourceByPlayerExp(total);
    total += exp;
    auto level = levels.GetResourceByPlayerExp(total);
    if (!before || !level || before->excelData.Level == level->excelData.Level) return false;
    // The new level's action points are added to those in hand, not filled up to: 20 held and 50
    // brought make 70. Several levels gained at once bring the points of the last one alone.
    AddTickets(_tagITEMID::AP, NetworkManager::GetPlayerMaxAP(level->excelData.MaxAP));
    UtilFunction::GenerateTicket();
    return true;
}

/// Adds to these numbers of the player's guild, and to those of the player as its member.
void AddToGuild(int amount, std::initializer_list<int GuildData::*> ofGuild,
                std::initializer_list<int FriendData::*> ofMember) {
    // A player without a guild gains nothing from these items, yet AddProgress still reports them
    // as dealt with.
    if (UserData::sCharacterData->GuildSN < 1) return;
    GuildData& guild = *UserData::sGuildData;
    for (auto number : ofGuild) guild.*number += amount;
    // The player may be absent from the member list; the guild's own numbers have grown all the
    // same.
    if (auto me = guild.dMemberDatas->GetData(UserData::CSN))
        for (auto number : ofMember) (*me).*number += amount;
}

/// Gains that never become a stack. False for all others.
bool AddProgress(InventoryData& gain) {
    int amount = gain.Amount;
    // Tickets are tried first, and what is left is told apart by its id. True tells AddData to
    // make no stack, even where there was nothing to add to.
    if (AddTickets(gain.ItemID, amount)) {
        UtilFunction::GenerateTicket();
        return true;
    }
    switch (gain.ItemID) {
        case _tagITEMID::BOSSRAID_TICKET:
            // A gain lowers this number: at 3, two tickets bring it to 1. The balance is then set
            // to the same number.
            UserData::sCharacterData->EnterBossRaid -= amount;
            UserData::myUserInfo->MyPoint_BossRaidTicket = UserData::sCharacterData->EnterBossRaid;
            return true;
        case _tagITEMID::PLAYEREXP:
            // For experience the flag tells that the player rose a level.
            gain.isNewItem = AddPlayerExp(amount);
            return true;
        case _tagITEMID::GUILDEXP:
            AddToGuild(amount, {&GuildData::GuildExp, &GuildData::GuildScore},
                       {&FriendData::ContributionScore, &FriendData::ContributionTotalScore});
            return true;
        case _tagITEMID::GUILD_DUNGEON_SCORE:
            AddToGuild(amount, {&GuildData::RaidSeasonScore, &GuildData::RaidTotalScore},
                       {&FriendData::RaidSeasonScore, &FriendData::RaidTotalScore});
            return true;
        case _tagITEMID::TARROWPASS_EXP:
            UserData::sEventTarrowPassData->nGetTarrowPassExp += amount;
            return true;
        case _tagITEMID::GROWUP_POINT:
            // While this event has no entry the points are dropped, and still no stack is made.
            if (auto event =
                    UserData::mEventValueDatas->GetData(static_cast<int>(_tagGMEVENT_TYPE::EVENTPAGE_GROWUP)))
                event->nParam2 += amount;
            return true;
        default:
            return false;
    }
}

/// The stack that holds the gain afterwards. Of an item that lasts for some time there is one, and it lasts
/// longer.
Ptr<InventoryData> MergeStack(InventoryDatas& stacks, const Ptr<InventoryData>& gain) {
    int now = UtilFunction::GetNowGmTimeSecond();
    // Read before anything is stored, since a gain without an earlier stack becomes the stack
    // itself and its lifetime is overwritten below with a point in time.
    int lifetime = gain->ExpireTime;
    auto held = stacks.GetData(gain->ISN);
    // Time still left is kept, and time run out is not charged. With now at 1000 and a gain of
    // 600, a stack lasting until 5000 goes on to 5600, and one that ended at 900 lasts until 1600.
    int from = held ? std::max(held->ExpireTime, now) : now;
    if (held)
        held->Amount += gain->Amount;
    else
        stacks.Datas.Set(gain->ISN, held = gain);
    if (lifetime > 0) {
        // Undoes the addition above: such an item is held once, and a further gain shows only in
        // its time.
        held->Amount = 1;
        held->ExpireTime = from + lifetime;
    }
    return held;
}

void GrantCostume(const DataItem_Item::Row& item) {
    // The item's first parameter is the id of the costume; without a row for it nothing is
    // granted.
    auto row = RowOf<DataHero_Costume>(item.system_efx_param1);
    if (!row) return;
    auto& kind = row->excelData;
    bool isLent = kind.costume_period_limit > 0;
    auto owned = UserData::dMyHeroCostumeListDatas->GetDatabyCostumeID(kind.basehero, kind.id);
    if (owned && (!isLent || owned->ExpireTime > 0)) return;  // it keeps its level

    auto costume = New<HeroCostumeData>();
    costume->HeroCostume = kind.id;
    costume->HeroID = kind.basehero;
    if (isLent && item.limitType == static_cast<int>(_tagITEMLIMITTYPE::DAYS))
        costume->ExpireTime = UtilFunction::GetNowGmTimeSecond() + item.count * AN_HOUR;
    UserData::dMyHeroCostumeListDatas->SetData(costume);
}

/// What follows from the player's own stack having grown by so much.
void NoteGain(InventoryData& held, const DataItem_Item::Row& item, int amount, bool isNewItem) {
    // Deeds grow by what was gained, the balance below by being set to the stack's whole amount.
    CountDeeds(DeedsOfNewItem(item), amount);
    // SetBalance stands first because it must run on each gain, new or not. When it finds a
    // currency, or the item is a knight's jewel, the stack is not marked as new.
    if (!SetBalance(item.index, held.Amount) && !IsKnightsJewel(item.index) && isNewItem) {
        held.isNewItem = true;
        if (item.Inven == static_cast<int>(_tagINVENLISTTYPE::NORMAL))
            ++UserData::sIndicatorData->addInvenCount;
    }
    if (item.system_efx == "Cash_costume") GrantCostume(item);
}

}  // namespace

void InventoryDatas::OnDecoded() {
    // Records other than the player's own inventory, such as rewards in a reply, must not touch
    // the balances.
    if (!m_bUpdateMyPoint) return;
    for (auto& [isn, stack] : Datas) SetBalance(stack->ItemID, stack->Amount);
}

void InventoryDatas::SetData(const Ptr<InventoryData>& sData) {
    // Experience for heroes is never kept as a stack, here or in AddData.
    if (sData->ItemID == _tagITEMID::HERO_EXP) return;
    if (int* tickets = m_bUpdateMyPoint ? TicketsOf(sData->ItemID) : nullptr) {
        // The server states a total while AddTickets wants a difference: 7 stated with 5 in hand
        // adds 2. No stack is made.
        AddTickets(sData->ItemID, sData->Amount - *tickets);
        return;
    }
    // Replaces a stack of the same serial instead of adding to it.
    Datas.Set(sData->ISN, sData);
    if (m_bUpdateMyPoint) SetBalance(sData->ItemID, sData->Amount);
}

void InventoryDatas::SetDatas(const InventoryDatas& dDatas) {
    for (auto& [isn, stack] : dDatas.Datas) SetData(stack);
}

// Sorts a gain by kind. The player's own inventory first sends tickets, experience and the like to
// their records; the rest is stored by type, runes singly and stackable items merged by serial. A
// known item of another type leaves the stacks unchanged.
void InventoryDatas::AddData(const Ptr<InventoryData>& sData, bool isNewItem) {
    using enum _tagITEMTYPE;
    if (sData->ItemID < 1 || sData->ItemID == _tagITEMID::HERO_EXP) return;
    if (m_bUpdateMyPoint && AddProgress(*sData)) return;

    if (!sData->itemBaseData) {  // the server is ahead of the table
        // Without a row the type is unknown, so the gain is merged by serial and its balance set;
        // deeds and the mark for new items, which need the row, are left out.
        auto held = MergeStack(*this, sData);
        if (m_bUpdateMyPoint) SetBalance(held->ItemID, held->Amount);
    } else if (sData->Is(RUNE)) {
        if (isNewItem && m_bUpdateMyPoint) {
            // Marked before storing; SetData keeps this very record, so the mark shows in the
            // inventory.
            sData->isNewItem = true;
            CountDeeds(DeedsOfNewItem(sData->itemBaseData->excelData));
        }
        SetData(sData);
    } else if (sData->Is(NORMAL) || sData->Is(AWAKEN_MATERIAL) || sData->Is(HERO_PIECE)) {
        // Kept before merging, because MergeStack may make this record the stack and set its
        // amount to 1.
        int amount = sData->Amount;
        auto held = MergeStack(*this, sData);
        // NoteGain counts the deeds for the player's inventory; for other records the branch below
        // counts awakening materials alone.
        if (m_bUpdateMyPoint)
            NoteGain(*held, sData->itemBaseData->excelData, amount, isNewItem);
        else if (sData->Is(AWAKEN_MATERIAL))
            CountDeeds(DeedsOfNewItem(sData->itemBaseData->excelData), amount);
    }
}

void InventoryDatas::AddDatas(const InventoryDatas& dDatas) {
    // AddData may keep the record it gets, and later gains would then change the stacks of the
    // source; hence the copy.
    for (auto& [isn, gain] : dDatas.Datas) AddData(CopyDeep(gain), true);
}

void InventoryDatas::AddDatas(const ListInventoryDatas& lDatas) {
    for (auto& gain : lDatas.Datas) AddData(CopyDeep(gain), true);
}

void InventoryDatas::UseData(const Ptr<InventoryData>& sData) {
    using enum _tagQUESTCATEGORY;
    int item = sData->ItemID, amount = sData->Amount;
    // A negative cost would otherwise turn into a gain.
    if (amount < 1) return;
    // Tickets have no stack to look up, so they are tried before the search by serial. They and
    // the balances belong to the player whichever record this is called on, so call it on the
    // player's inventory.
    if (AddTickets(item, -amount)) {
        // Of the tickets, action points alone count towards quests.
        if (item != _tagITEMID::AP) return;
        CountItems(SPEND_AP_TOTAL, amount);
        CountItems(SPEND_AP_TOTAL_HNY, amount);
        return;
    }
    // The cost must name the serial of the stack; its item id alone finds nothing.
    auto held = sData->ISN > 0 ? GetData(sData->ISN) : nullptr;
    if (!held) return;
    // A cost of the whole amount or more removes the stack, so no stack stays at 0 or falls below:
    // 5 held and 8 asked leave none and a balance of 0.
    if (held->Amount <= amount) {
        Datas.Remove(sData->ISN);
        SetBalance(item, 0);
        return;
    }
    held->Amount -= amount;
    SetBalance(item, held->Amount);
    if (item == _tagITEMID::SILVER) CountItems(SILVER_USE_TOTAL, amount);
    if (item == _tagITEMID::GEM) NetworkManager::AddCrystalUseQuestValueData(amount);
}

void InventoryDatas::UseDatas(const InventoryDatas& dDatas) {
    for (auto& [isn, cost] : dDatas.Datas) UseData(cost);
}
