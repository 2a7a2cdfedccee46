#pragma once
#include <array>
#include <string>

#include "state/Datas.h"
#include "state/SlotNumber.h"

/// A team that the player has put aside under a title.
struct SaveDeckData : Record {
    int nKey = 0;
    std::string sDeckTitle;
    std::array<int, 6> aSaveSlotHSN{};  // 0: empty

    int GetSlotNumber(int nHSN) const { return SlotNumberOf(aSaveSlotHSN, nHSN); }
};
struct SaveDeckDatas : KeyedDatas<SaveDeckData, &SaveDeckData::nKey> {};

/// Who stands in a preset that was never saved: in the first one the arena's defenders, in the others nobody.
std::array<int, 6> FirstHeroesOfPreset(int number, const struct CharacterData& character);
