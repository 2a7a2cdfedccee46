#pragma once
#include <string>
#include <string_view>

#include "state/Datas.h"

/// How many heroes a summon has ever given the player: its mileage.
struct HeroDrawData : Record {
    int nDrawID = 0;
    int nDrawCount = 0;
};
struct HeroDrawDatas : KeyedDatas<HeroDrawData, &HeroDrawData::nDrawID> {
    void AddDrawCount(int nDrawID, int nAddDrawCount);
};

/// How often a summon was used this month.
struct HeroDrawResetData : Record {
    int nDrawID = 0;
    int nAmount = 0;
    int nResetTime = 0;  // GMT seconds
};
struct HeroDrawResetDatas : KeyedDatas<HeroDrawResetData, &HeroDrawResetData::nDrawID> {
    void AddDrawCount(int nDrawID, int nAddDrawCount);
    int GetDrawCount(int nDrawID);  // begins anew when the month is over
};

/// The heroes that the player has chosen for the summon of choice.
struct HeroDrawChoiceSpiritGachaData : Record {
    // How many are chosen of each group.
    static constexpr int LIGHT_DARK_STAR5 = 1, WATER_FIRE_TREE_STAR5 = 2;
    static constexpr int LIGHT_DARK_STAR4 = 1, WATER_FIRE_TREE_STAR4 = 4;

    int nDrawID = 0;
    int nResetCount = 0, nResetTime = 0;
    std::string strHeroIDList;       // "101~205"
    OrderedMap<int, int> dicHeroID;  // the same as keys; the operations keep both in step

    void OnDecoded() override { LoadHeroIDDic(); }
    void SaveHeroIDStr();
    void SetHeroIDStr() { SaveHeroIDStr(); }
    void LoadHeroIDDic();  // passes over what is no hero
    void SetNewHeroIDStr(std::string_view idListStr);

    std::vector<int> GetHeroIDListAll() const;
    std::vector<int> GetHeroIDList(int nElement, int nStarGrade) const;
    std::vector<int> GetHeroIDListByLD(bool bIsLightDark, int nStarGrade) const;
    bool GetHeroIDContains(int nHeroID) const { return dicHeroID.Has(nHeroID); }

    // False, and nothing changes, when the hero is chosen already.
    bool AddHeroID(int nHeroID) { return AddAndDeleteHeroID(nHeroID, 0); }
    bool AddAndDeleteHeroID(int nHeroID, int nDeleteID);  // in the other's place
    void DelHeroID(int nHeroID);
};
