#pragma once
#include <array>
#include <string>
#include <string_view>

#include "state/Datas.h"

struct SelectDeckHeroData : Record {
    int nSlotHSN = 0;    // 0: empty
    int nFriendCSN = 0;  // who lends the hero; 0: the player's own
};

/// A team of up to six heroes, and the order in which they act.
struct DeckData : Record {
    static constexpr int SLOTS = 6;

    int nKey = 0;
    std::array<SelectDeckHeroData, SLOTS> aSlotHero;
    OrderedMap<int, int> slotOrders;  // slot -> order

    void DecodeData(InPacket& packet) override;
    void EncodeData(OutPacket& packet) const override;

    std::string GetSlotOrderString() const;    // "0|1~1|2"
    void SetSlotOrders(std::string_view str);  // an empty text gives 1 to 6
    void SetSlotOrders(const OrderedMap<int, int>& newSlotOrders) { slotOrders = newSlotOrders; }

    int GetSlotNumber(int nHSN) const;  // from 0; also 0 for a hero that is in no slot
    int GetSlotOrder(int nHSN) const;   // of that slot; -1 when it has none
};

/// Decks by their key: an area, a mode, or one of the keys in `_tagDEFAULT`.
struct DeckDatas : KeyedDatas<DeckData, &DeckData::nKey> {
    Ptr<DeckData> GetData(int key);  // one that is missing is added, empty

    /// The deck that fights there, to be changed. The heroes for which the stage has no room leave it.
    Ptr<DeckData> GetDataByStageIndex(int nStageIndex);
    /// A copy of that deck, for who only looks.
    Ptr<DeckData> LookAt(int nStageIndex) const;
};
