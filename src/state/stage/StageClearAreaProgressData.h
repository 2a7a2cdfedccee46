#pragma once
#include "state/Datas.h"

struct StageClearGrade;

/// The highest stage that was reached on one line: a difficulty of the adventure, or an area of another mode.
struct StageClearAreaProgressData : Record {
    int nModeAreaIndex = 0;  // that difficulty or area
    int nHighStageIndex = 0;
    int nNotUsedFriendHighStageIndex = 0;  // without a friend's help
};

struct StageClearAreaProgressDatas : Record {
    OrderedMap<int, Ptr<StageClearAreaProgressData>> Datas;  // by line

    Ptr<StageClearAreaProgressData> GetData(int key) const { return DataAt(Datas, key); }
    // These count only where they reach further.
    void SetData(const Ptr<StageClearAreaProgressData>& sData);
    void SetData(const Ptr<StageClearGrade>& sData);
    void SetDatas(const StageClearAreaProgressDatas& dDatas);

    /// The stage to play next in an area; behind the last one, that again. 0 when there is no such area.
    int FindNextStageIndex(int key) const;
    bool CheckClearStage(int nCheckAreaIndex, int nCheckStageIndex) const;
};

struct MultiUserStageClearAreaProgressDatas : Record {
    OrderedMap<int, Ptr<StageClearAreaProgressDatas>> Datas;  // by CSN

    Ptr<StageClearAreaProgressDatas> GetData(int key) const { return DataAt(Datas, key); }
};
