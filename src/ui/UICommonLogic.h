#pragma once
#include <cstdint>
#include <string_view>

/// What screens share for the length of a run.
struct UICommonLogic {
    int UserLevel = 1;
    int StageClearCount = 0;
    int VisitTrophySceneCount = 0;  // how often the list of heroes was opened

    static UICommonLogic& Instance();

    /// So many days and the time "09:30", in steps of 100 ns. 0 for a text that is no time.
    static int64_t GetTicksFromData(std::string_view startTimeStr, int day);
};
