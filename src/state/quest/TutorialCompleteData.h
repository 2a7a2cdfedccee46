#pragma once
#include "state/Datas.h"

struct TutorialCompleteData : Record {
    int nTutorialIndex = 0;
};

/// The tutorials that the player has finished.
struct TutorialCompleteDatas : Record {
    std::vector<Ptr<TutorialCompleteData>> Datas;

    Ptr<TutorialCompleteData> GetData(int nTutorialIndex) const;  // empty when it is not finished
    void SetData(int nTutorialIndex);                             // each stands once
    void SetDatas(const TutorialCompleteDatas& dDatas);
};
