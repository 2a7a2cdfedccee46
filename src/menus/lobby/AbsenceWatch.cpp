/*
 * Reacts to the program's pause and resume events. Leaving notes the server time and drops the
 * connections; returning measures the gap and ends in a restart, a pause popup over a running
 * battle, or nothing. nLastActiveTime carries the time between the two, and m_bOpenIngamePause
 * keeps a second pause popup from opening.
 */
#include "battle/field/GameManager.h"
#include "battle/field/PlayerManager.h"
#include "engine/base/Clock.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/input/Input.h"
#include "framework/Application.h"
#include "framework/overlays/UISceneAnimWaiter.h"
#include "framework/overlays/UIWaiter.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/time/ServerTime.h"
#include "net/NetworkManager.h"
#include "net/Tuning.h"
#include "net/chat/NetworkChatManager.h"
#include "net/pvp/NetworkPVPManager.h"
#include "ui/overlays/UITouchEffect.h"

/// On the top bar: lets go of the servers while the player is in another program. One who comes back finds a
/// battle paused; after a long time the game begins anew.
class AbsenceWatch : public Component {
public:
    void OnUpdate() override {
        for (const InputEvent& event : Input::Events()) {
            if (event.kind == InputEvent::PAUSE) OnLeave();
            // A resume with no leave before it is ignored, since OnReturn would otherwise measure
            // from 0.
            if (event.kind == InputEvent::RESUME && nLastActiveTime) OnReturn();
        }
    }

private:
    void OnLeave() {
        nLastActiveTime = UtilFunction::GetNowGmTimeSecond();
        NetworkManager::Disconnect();
        if (auto chat = NetworkChatManager::GetInstance()) chat->Disconnect();
        if (auto arena = NetworkPVPManager::GetInstance()) arena->bCheckReLogin = false;
    }

    void OnReturn() {
        // Resets the time while reading it, so a repeated resume counts as having no leave.
        int seconds = UtilFunction::GetNowGmTimeSecond() - std::exchange(nLastActiveTime, 0);
        bool wasLong = seconds > Tuning("c_longtime_no_access_notice_time");
        if (wasLong && Tuning("c_longtime_no_access_notice") >= 1) {
            Freeze();
            return SSSceneManager::CheckPopUp("ZiVuriPopup_Pause", {}, {},
                                              [](SSController&) { BeginAnew(); });
        }
        // Here the notice is off or the absence was short. Where no battle can be interrupted, a
        // long absence restarts at once; in a battle even a long one goes on to the pause below.
        if (!IsBattleInterruptible()) {
            if (wasLong) BeginAnew();
            return;
        }
        // Order matters: the flag is set only once a running battle is certain, or it would stay
        // set with no popup to clear it.
        if (!IsBattleRunning() || std::exchange(m_bOpenIngamePause, true)) return;
        Freeze();
        SSSceneManager::PopUp("ZiVuriPopup_IngamePause", {}, {},
                              Safe([this](SSController&) { m_bOpenIngamePause = false; }));
    }

    static bool IsBattleInterruptible() {
        // These scenes rule out a pause even when the battle scene is active as well.
        for (const char* scene :
             {"ZiVuriLoadingTip", "ZiVuriPopup_Story", "ZiVuriPopup_IngamePause", "ZiVuriLoading_arena"})
            if (SSSceneManager::IsSceneActive(scene)) return false;
        return SSSceneManager::IsSceneActive("ZiVuriPlay02");
    }

    /// Against a living opponent it cannot wait.
    static bool IsBattleRunning() {
        Ref<GameManager> game = GameManager::GetInstance();
        Ref<PlayerManager> units = PlayerManager::GetInstance();
        return game && units && !units->m_bDirectCallCheckEndGame && !game->m_bGameOver &&
               game->m_eAreaModeType != AreaModeType::RealTime_PVPDungeon;
    }

    static void Freeze() {
        if (UITouchEffect::IsShowingWaiter()) UITouchEffect::SetBlackScreen(false, false);
        if (UISceneAnimWaiter::IsShowingWaiter()) UISceneAnimWaiter::ClearWaiter();
        UIWaiter::HideWaiter();  // its request went with the connection; if need be, a question follows
        Clock::SetTimeScale(0);
    }

    static void BeginAnew() {
        // Undoes the stop made by Freeze first, so that the new game does not begin with time
        // standing still.
        Clock::SetTimeScale(1);
        UtilFunction::GameReStart(true);
    }

    int nLastActiveTime = 0;  // server time at which the player left; 0: has not
    bool m_bOpenIngamePause = false;
};

COMPONENT(AbsenceWatch, Component);
