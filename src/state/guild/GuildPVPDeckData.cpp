/*
 * Describes the guild war records and moves a war deck to and from a packet. The base Record
 * handles the plain fields; the four slot arrays stand behind LOCAL and are handled here, heroes
 * first and then towers.
 */
#include "state/guild/GuildPVPDeckData.h"

#include "engine/base/Describe.h"
#include "net/wire/InPacket.h"
#include "net/wire/OutPacket.h"

DESCRIBE(GuildPVPDeckData, nCSN, nKey, LOCAL, aSlotHeroHSN, aSlotHeroPos, aSlotTowerID, aSlotTowerPos)
DESCRIBE(GuildPVPDeckDatas, Datas)
DESCRIBE(GuildPVPTowerData, nUnitIndex, nUnitLevel, nUnitRemainHP)

static void DecodeWarSlots(InPacket& packet, std::span<int> units, std::span<int> places) {
    // The length of `units` alone bounds the loop, so `places` must be at least as long.
    for (size_t slot = 0; slot < units.size(); ++slot) {
        units[slot] = packet.Decode4();
        places[slot] = packet.Decode4();
    }
}
static void EncodeWarSlots(OutPacket& packet, std::span<const int> units, std::span<const int> places) {
    for (size_t slot = 0; slot < units.size(); ++slot) {
        // Unit and place alternate: heroes 7, 9, 0, 0 on the default places go out as 7, 1, 9, 2,
        // 0, 3, 0, 4. Empty slots are sent too, for the reader expects a fixed number of pairs.
        packet.Encode4(units[slot]);
        packet.Encode4(places[slot]);
    }
}

void GuildPVPDeckData::DecodeData(InPacket& packet) {
    Record::DecodeData(packet);
    DecodeWarSlots(packet, aSlotHeroHSN, aSlotHeroPos);
    DecodeWarSlots(packet, aSlotTowerID, aSlotTowerPos);
}
void GuildPVPDeckData::EncodeData(OutPacket& packet) const {
    Record::EncodeData(packet);
    EncodeWarSlots(packet, aSlotHeroHSN, aSlotHeroPos);
    EncodeWarSlots(packet, aSlotTowerID, aSlotTowerPos);
}
