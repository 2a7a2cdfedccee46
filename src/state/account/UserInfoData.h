#pragma once
#include <array>
#include <string>

#include "engine/base/Record.h"
#include "state/SlotNumber.h"

/// What a player can change of the own profile.
struct UserInfoData : Record {
    int nUserBGID = 0;
    std::string sUserMessage;
    std::array<int, 12> aUserBestHeroList{};  // HSNs; 0: an empty slot

    int GetSlotNumber(int nHSN) const { return SlotNumberOf(aUserBestHeroList, nHSN); }
};
