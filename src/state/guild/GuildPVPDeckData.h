#pragma once
#include <array>

#include "state/Datas.h"

enum class _tagGUILDTOWERTYPE { ATTACK = 1, DEFENSE = 2 };

/// Heroes and towers for a guild war, and where they stand. 0 is an empty slot.
struct GuildPVPDeckData : Record {
    int nCSN = 0;
    int nKey = 0;  // 70001: the defence; 70002: the attack; 70003: what an attack meets
    std::array<int, 4> aSlotHeroHSN{}, aSlotHeroPos{1, 2, 3, 4};
    std::array<int, 2> aSlotTowerID{}, aSlotTowerPos{10, 11};

    void DecodeData(InPacket& packet) override;  // each with its place, slot by slot
    void EncodeData(OutPacket& packet) const override;
};
struct GuildPVPDeckDatas : KeyedDatas<GuildPVPDeckData, &GuildPVPDeckData::nKey> {
    Ptr<GuildPVPDeckData> GetData(int key) { return GetOrAdd(key); }
};

/// A tower in a battle of the war.
struct GuildPVPTowerData : Record {
    int nUnitIndex = 0;  // the hero that stands for it
    int nUnitLevel = 0;
    int nUnitRemainHP = 0;
};
