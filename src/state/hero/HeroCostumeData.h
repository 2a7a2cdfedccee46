#pragma once
#include "state/Datas.h"

/// A costume that a player owns, for all heroes of one kind.
struct HeroCostumeData : Record {
    int HeroCostume = 0;
    int HeroID = 0;
    int CostumeLevel = 0;
    int ExpireTime = 0;  // GMT seconds; 0: never
};
struct HeroCostumeDatas : KeyedDatas<HeroCostumeData, &HeroCostumeData::HeroCostume> {
    Ptr<HeroCostumeData> GetData(int key) const;  // empty when there is none, or its time is over
};

/// All costumes of one player.
struct HeroCostumeListDatas : Record {
    int CSN = 0;
    OrderedMap<int, Ptr<HeroCostumeDatas>> Datas;  // by kind of hero

    /// Empty when the player does not have it, or no longer.
    Ptr<HeroCostumeData> GetDatabyCostumeID(int nHeroID, int nCostumeID) const;
    /// Those of the hero's costumes that count now, in a collection of their own; empty when it never had
    /// any.
    Ptr<HeroCostumeDatas> GetData(int nHeroID) const;
    void SetData(const Ptr<HeroCostumeData>& sData);
    void SetDatas(const HeroCostumeDatas& dDatas);
};

/// What all its costumes add to a hero.
struct HeroCostumeStat : Record {
    int nHeroID = 0;
    int nCostumeAtk = 0, nCostumeDef = 0, nCostumeHP = 0, nCostumeSpeed = 0;
    int nCostumeCriticalRate = 0, nCostumeCriticalDamage = 0, nCostumeAccuracy = 0, nCostumeResistance = 0;
    int nCostumeRevenge = 0, nCostumeVampire = 0;

    void ClearCostumeStat();  // all but the hero
};
