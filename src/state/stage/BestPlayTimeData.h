#pragma once
#include <array>

#include "state/Datas.h"

/// The quickest that the player has cleared a stage.
struct BestPlayTimeData : Record {
    int nStageIndex = 0;
    int nBestPlayTime = 0;
};
struct BestPlayTimeDatas : Record {
    OrderedMap<int, Ptr<BestPlayTimeData>> Datas;  // by stage

    Ptr<BestPlayTimeData> GetData(int key) const { return DataAt(Datas, key); }
    void SetData(const Ptr<BestPlayTimeData>& sData);  // counts only when it is quicker
};

/// The same in a player's profile, with the heroes that did it.
struct BestPlayTimeHeroDeckData : Record {
    int nStageIndex = 0;
    int nBestPlayTime = 0;
    std::array<int, 6> aSlotHeroID{};
};
struct BestPlayTimeHeroDeckDatas : Record {
    OrderedMap<int, Ptr<BestPlayTimeHeroDeckData>> Datas;  // by stage

    Ptr<BestPlayTimeHeroDeckData> GetData(int key) const { return DataAt(Datas, key); }
    void SetData(const Ptr<BestPlayTimeHeroDeckData>& sData);  // counts only when it is quicker
};
