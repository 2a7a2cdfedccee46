/*
 * Describes decks and converts their starting order between a map and a text. That text travels
 * behind the described fields, so decoding and encoding must both handle it last.
 */
#include "state/DeckData.h"

#include "engine/base/Describe.h"
#include "net/wire/InPacket.h"
#include "net/wire/OutPacket.h"
#include "net/wire/PacketHelper.h"

DESCRIBE(SelectDeckHeroData, nSlotHSN, nFriendCSN)
DESCRIBE(DeckData, nKey, aSlotHero, LOCAL, slotOrders)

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
    // "0|1~1|2~" becomes "0|1~1|2"; without any '~', rfind gives npos and the text stays whole.
    return text.substr(0, text.rfind('~'));  // nothing behind the last pair
}

void DeckData::SetSlotOrders(std::string_view str) {
    slotOrders.Clear();
    if (str.empty())
        for (int slot = 0; slot < 6; ++slot) slotOrders[slot] = slot + 1;
    while (!str.empty()) {  // one pair after the other, for the last of two equal slots counts
        size_t end = std::min(str.find('~'), str.size());
        for (auto& [slot, order] : PacketHelper::ConvertToDictionary(str.substr(0, end)))
            slotOrders.Set(slot, order);
        // Skips the pair and its '~'. The last pair has none behind it, so the minimum keeps the
        // cut within the text: "0|1~1|2" leaves "1|2", then nothing.
        str.remove_prefix(std::min(end + 1, str.size()));
    }
}
