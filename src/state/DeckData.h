#pragma once
#include <array>
#include <string>
#include <string_view>

#include "engine/base/OrderedMap.h"
#include "engine/base/Record.h"

struct SelectDeckHeroData : Record {
    int nSlotHSN = 0;    // 0: empty
    int nFriendCSN = 0;  // who lends the hero; 0: the player's own
};

/// A team of up to six heroes, and the places they start from.
struct DeckData : Record {
    int nKey = 0;
    std::array<SelectDeckHeroData, 6> aSlotHero;
    OrderedMap<int, int> slotOrders;  // slot -> order

    void DecodeData(InPacket& packet) override;
    void EncodeData(OutPacket& packet) const override;

    std::string GetSlotOrderString() const;    // "0|1~1|2"
    void SetSlotOrders(std::string_view str);  // an empty text gives 1 to 6
};
