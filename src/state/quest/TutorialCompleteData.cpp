/*
 * Keeps finished tutorials as a list without repeats, because SetData searches with GetData before
 * it appends.
 */
#include "state/quest/TutorialCompleteData.h"

#include "engine/base/Describe.h"

DESCRIBE(TutorialCompleteData, nTutorialIndex)
DESCRIBE(TutorialCompleteDatas, Datas)

Ptr<TutorialCompleteData> TutorialCompleteDatas::GetData(int nTutorialIndex) const {
    return FirstWith(Datas, &TutorialCompleteData::nTutorialIndex, nTutorialIndex);
}

void TutorialCompleteDatas::SetData(int nTutorialIndex) {
    if (GetData(nTutorialIndex)) return;
    Datas.push_back(New<TutorialCompleteData>());
    Datas.back()->nTutorialIndex = nTutorialIndex;
}

void TutorialCompleteDatas::SetDatas(const TutorialCompleteDatas& dDatas) {
    // Merges rather than replaces: what is finished here stays, and new entries get records of
    // their own.
    for (auto& tutorial : dDatas.Datas) SetData(tutorial->nTutorialIndex);
}
