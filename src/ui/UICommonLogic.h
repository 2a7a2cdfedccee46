#pragma once
#include <cstdint>
#include <string>
#include <string_view>

/// What screens share for the length of a run.
struct UICommonLogic {
    int UserLevel = 1;
    int StageClearCount = 0;
    int VisitTrophySceneCount = 0;  // how often the list of heroes was opened
    std::string SceneName;          // the screen that was asked for last; popups do not count

    static UICommonLogic& Instance();

    /// What the device is known by. Guests sign in with it alone, so it stays out of the log.
    std::string GetNewDeviceId();
    /// Opens the screen. An advertisement could come first, but there are none.
    void processInterstitialAd(const std::string& sceneName);
    void OnAccountChange() {}  // nothing here belongs to an account

    /// So many days and the time "09:30", in steps of 100 ns. 0 for a text that is no time.
    static int64_t GetTicksFromData(std::string_view startTimeStr, int day);
};
