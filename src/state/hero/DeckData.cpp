/*
 * Holds the player's decks and finds the one that fights on a given stage. A stage leads to its
 * area, the area to a deck key, and the key to a stored deck. LookAt works this out on a copy, and
 * GetDataByStageIndex builds on it and writes the heroes back into the stored deck. The slot
 * orders travel as a text behind the described fields.
 */
#include "state/hero/DeckData.h"

#include "data/RowOf.h"
#include "data/stage/DataStage_AreaBase.h"
#include "data/stage/DataStage_StageBase.h"
#include "data/stage/StageRows.h"
#include "engine/base/Describe.h"
#include "net/wire/InPacket.h"
#include "net/wire/OutPacket.h"
#include "net/wire/PacketHelper.h"
#include "state/Defaults.h"
#include "state/guild/GuildPVPUserData.h"
#include "state/guild/GuildStore.h"

DESCRIBE(SelectDeckHeroData, nSlotHSN, nFriendCSN)
DESCRIBE(DeckData, nKey, aSlotHero, LOCAL, slotOrders)
DESCRIBE(DeckDatas, Datas)

void DeckData::DecodeData(InPacket& packet) {
    Record::DecodeData(packet);
    SetSlotOrders(packet.DecodeStr());
}
void DeckData::EncodeData(OutPacket& packet) const {
    Record::EncodeData(packet);
    packet.EncodeStr(GetSlotOrderString());
}

std::string DeckData::GetSlotOrderString() const {
    std::string text = PacketHelper::ConvertToString(slotOrders);
    // Cuts from the last '~' on, so "0|1~1|2~" becomes "0|1~1|2".
    return text.substr(0, text.rfind('~'));  // nothing behind the last pair
}

void DeckData::SetSlotOrders(std::string_view str) {
    slotOrders.Clear();
    if (str.empty())
        for (int slot = 0; slot < SLOTS; ++slot) slotOrders[slot] = slot + 1;
    while (!str.empty()) {  // one pair after the other, for the last of two equal slots counts
        // The last pair has no '~' behind it, so find gives npos and the end of the text is taken
        // instead. "0|2~1|1" is read as "0|2", then "1|1".
        size_t end = std::min(str.find('~'), str.size());
        for (auto& [slot, order] : PacketHelper::ConvertToDictionary(str.substr(0, end)))
            slotOrders.Set(slot, order);
        // Skips the '~' as well, but never more than is left, which remove_prefix does not allow.
        str.remove_prefix(std::min(end + 1, str.size()));
    }
}

int DeckData::GetSlotNumber(int nHSN) const {
    // Searching for 0 finds the first empty slot.
    auto slot = std::ranges::find(aSlotHero, nHSN, &SelectDeckHeroData::nSlotHSN);
    return slot == aSlotHero.end() ? 0 : static_cast<int>(slot - aSlotHero.begin());
}

int DeckData::GetSlotOrder(int nHSN) const {
    // A hero in no slot is looked up as slot 0 and so gets that slot's order, not -1.
    const int* order = slotOrders.Find(GetSlotNumber(nHSN));
    return order ? *order : -1;
}

Ptr<DeckData> DeckDatas::GetData(int key) {
    // The index operator adds an empty pointer for a missing key; it is filled at once, with nKey
    // equal to the key it is stored under.
    auto& deck = Datas[key];
    if (!deck) {
        deck = New<DeckData>();
        deck->nKey = key;
    }
    return deck;
}

static int DeckKeyOf(const DataStage_AreaBase::groupData& area) {
    using enum AreaModeType;
    // These modes keep a deck for each area, the arena has one fixed key, and all other areas of
    // the same mode share a deck.
    switch (area.eAreaModeType) {
        case RuneDungeon:
        case AwakenDungeon:
        case TowerDungeon:
        case GuildDungeon:
        case SpecialDungeon:
        case BossRaidDungeon:
        case ElementDungeon:
        case LabyrinthDungeon:
        case Guild_Raid:
            return area.excelData.area_index;
        case PVPDungeon:
            return _tagDEFAULT::ARENA_ATTACK_DECK_INDEX;
        default:
            return area.excelData.mode;
    }
}

/// A guild war keeps its decks in a form of its own.
static Ptr<DeckData> GuildWarAttackDeck() {
    auto deck = New<DeckData>();
    deck->nKey = _tagDEFAULT::GUILD_PVP_ATTACK_DECK_INDEX;
    auto& heroes = UserData::sMyGuildPVPUserData->mGuildPVPDeckData->GetData(deck->nKey)->aSlotHeroHSN;
    // A war deck has four heroes, so slots 4 and 5 stay empty; its towers are left out.
    for (size_t slot = 0; slot < heroes.size(); ++slot) deck->aSlotHero[slot].nSlotHSN = heroes[slot];
    return deck;
}

Ptr<DeckData> DeckDatas::LookAt(int nStageIndex) const {
    auto stage = RowOf<DataStage_StageBase>(nStageIndex);
    auto area = AreaOfStage(stage);
    // An unknown stage gives an empty deck whose nKey is still 0, which GetDataByStageIndex checks
    // for.
    if (!area) return New<DeckData>();
    if (area->eAreaModeType == AreaModeType::Guild_PVP_Dungeon) return GuildWarAttackDeck();
    int key = DeckKeyOf(*area);
    auto stored = DataAt(Datas, key);
    // The copy keeps the stored deck whole while slots are emptied below.
    auto deck = stored ? New<DeckData>(*stored) : New<DeckData>();
    deck->nKey = key;
    // With a deck_slotcount of 4, slots 4 and 5 are emptied; with 6 or more, none. The lower bound
    // of 0 keeps a negative count from being used as an index.
    for (int slot = std::max(stage->excelData.deck_slotcount, 0); slot < DeckData::SLOTS; ++slot)
        deck->aSlotHero[static_cast<size_t>(slot)] = {};
    return deck;
}

Ptr<DeckData> DeckDatas::GetDataByStageIndex(int nStageIndex) {
    auto deck = LookAt(nStageIndex);
    // These two decks are not part of Datas, so changes that a caller makes to them are not kept
    // here.
    if (deck->nKey == 0 || deck->nKey == _tagDEFAULT::GUILD_PVP_ATTACK_DECK_INDEX) return deck;
    auto stored = GetData(deck->nKey);
    // Only the heroes are written back; the stored deck keeps its own slot orders.
    stored->aSlotHero = deck->aSlotHero;
    return stored;
}
