#pragma once
#include <array>

#include "state/item/RuneData.h"

/// A rune with its options rolled anew. It waits, also over a logout, until the player keeps or drops it.
struct RuneOptionResetData : Record {
    int nHSN = 0;  // who wears it
    Ptr<RuneData> sRuneData = New<RuneData>();
    std::array<int, 5> aUpgradeCount{};  // how often each option was raised, in the order of the rune's

    void DecodeData(InPacket& packet) override;  // into a new rune: who holds the old one keeps it
    void Clear();
    Ptr<RuneOptionResetData> Clone() const { return new RuneOptionResetData(*this); }
};

/// One of several runes that are raised at once.
struct MultiRuneUpgradeReqeustData : Record {
    int nUpgradeSlot = 0;  // its place among them, from 0
    int nHSN = 0, nISN = 0;
};
struct MultiRuneUpgradeReqeustDatas
    : KeyedDatas<MultiRuneUpgradeReqeustData, &MultiRuneUpgradeReqeustData::nUpgradeSlot> {
    int nUpgradeLevel = 0;  // that all are to reach
};

struct MultiRuneUpgradeResultData : Record {
    static constexpr int FAILED = 0, SUCCEEDED = 1, NOT_TRIED = 2;

    int nUpgradeSlot = 0;
    int nHSN = 0, nISN = 0;
    int nResult = NOT_TRIED;
    Ptr<RuneData> sRuneData = New<RuneData>();  // afterwards
};
struct MultiRuneUpgradeResultDatas
    : KeyedDatas<MultiRuneUpgradeResultData, &MultiRuneUpgradeResultData::nUpgradeSlot> {
    int nUpgradeLevel = 0;
};

struct RuneUpgradeMileageData : Record {
    int ISN = 0;
    int Mileage = 0;
};
struct RuneUpgradeMileageDatas : KeyedDatas<RuneUpgradeMileageData, &RuneUpgradeMileageData::ISN> {
    int GetBonusMileage(int key) const;  // 0 for a rune that has none
};
