#pragma once
#include <string>
#include <vector>

#include "engine/base/Record.h"

/// A message of the operators, for a time.
struct NoticeData : Record {
    int nIndex = 0;
    int nStartDate = 0, nEndDate = 0;  // GMT seconds, both included
    std::string sMessage;

    bool IsNow() const;
};

struct NoticeDatas : Record {
    std::vector<Ptr<NoticeData>> Datas;  // the highest index first

    void OnDecoded() override;
    // Of those that hold now; empty when there is none.
    Ptr<NoticeData> GetData(int nIndex) const;
    Ptr<NoticeData> GetNowData() const;
};
