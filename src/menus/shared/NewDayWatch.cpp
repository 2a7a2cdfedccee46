#include "engine/base/TimeSpans.h"
#include "engine/objects/ComponentClass.h"
#include "framework/overlays/UISceneAnimWaiter.h"
#include "framework/scenes/TutorialGate.h"
#include "framework/time/ServerTime.h"
#include "net/NetworkManager.h"
#include "net/requests/account/DailyData.h"

/// On a scene with quests and gifts of the day: when it is open as the day turns, it asks for the new one.
/// The day's greetings then come up over it, so a game or a lesson that is under way is let finish.
class NewDayWatch : public Component {
public:
    void OnUpdate() override {
        if (NetworkManager::CheckDailyDataUpdate() && HaveLimitsEnded() &&
            !NetworkManager::GetSendingPacket() && !UISceneAnimWaiter::IsShowingWaiter() &&
            !TutorialGate::IsShowTutorial())
            NetworkManager::SendPacket_DailyDataUpdate();
    }

private:
    /// What is sold out stays so for the first second of the day.
    static bool HaveLimitsEnded() {
        return UtilFunction::GetNowGmTimeSecond() > UtilFunction::GetDailyInitTime() - A_DAY;
    }
};

COMPONENT(NewDayWatch, Component);
