/*
 * Keeps one shared state for the screens, made at the first call of Instance, along with a few
 * helpers.
 */
#include "ui/UICommonLogic.h"

#include "engine/base/Numbers.h"
#include "engine/base/Static.h"
#include "engine/device/Device.h"
#include "framework/Logging.h"
#include "framework/scenes/SSSceneManager.h"

UICommonLogic& UICommonLogic::Instance() {
    static Static<UICommonLogic> s_logic;
    return *s_logic;
}

std::string UICommonLogic::GetNewDeviceId() {
    UtilFunction::Log("GetDeviceId : new deviceId");
    return Device::Now().id;
}

void UICommonLogic::processInterstitialAd(const std::string& sceneName) {
    SSSceneManager::Screen(sceneName);
}

int64_t UICommonLogic::GetTicksFromData(std::string_view startTimeStr, int day) {
    constexpr int64_t MINUTE = 600'000'000;
    // Shorter texts have no full "hh:mm", and cutting them could throw.
    if (startTimeStr.size() < 5) return 0;
    auto hours = ParseInt(startTimeStr.substr(0, 2)), minutes = ParseInt(startTimeStr.substr(3, 2));
    if (!hours || !minutes) return 0;
    // Day 1 and "09:30" give (24 + 9) * 60 + 30 = 2010 minutes, thus 1,206,000,000,000 steps. The
    // day is widened first so that the product does not overflow an int.
    return ((int64_t(day) * 24 + *hours) * 60 + *minutes) * MINUTE;
}
