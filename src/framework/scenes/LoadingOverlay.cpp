/*
 * Shows a loading scene, with a shield behind it, over the rest of the game and counts how often
 * it was asked for. CreateLoadingTop has to deliver the scene first; until then ShowLoading and
 * HideLoading do nothing. ShowLoading raises the count and may start a timed IEHideLoading, which
 * ends in HideLoading like a call from outside.
 */
#include "framework/scenes/LoadingOverlay.h"

#include "engine/objects/Object.h"
#include "framework/scenes/InputShields.h"
#include "framework/scenes/SSApplication.h"
#include "framework/scenes/SceneLayers.h"

void LoadingOverlay::CreateLoadingTop(const std::string& sceneName, NoParamCallback then) {
    // Without such a scene `then` runs within this call, and m_LoadingTop stays empty.
    if (!SSApplication::CanLoad(sceneName)) return then();
    auto arrived = [=, this](Ref<Object> root) {
        m_LoadingTop = root;
        root->SetName(sceneName + "Top");
        root->SetParent(&GetObject());
        // One layer above its shield, as with popups: the shield has level 18, this scene layer
        // 19.
        SceneLayers::SetLayer(*root, InputShields::LOADING + 1);
        root->SetActive(false);
        then();
    };
    SSApplication::LoadLevel(sceneName, true, Safe(arrived));
}

void LoadingOverlay::ShowLoading(float alpha, float timeOut, NoParamCallback callBack) {
    if (!m_LoadingTop) return;
    StartRoutine(ShieldTopOn(alpha));
    m_LoadingTop->SetActive(true);
    ++m_LoadingCount;
    if (timeOut > 0) co_IEHideLoading = StartRoutine(IEHideLoading({timeOut, std::move(callBack)}));
}

Routine LoadingOverlay::ShieldTopOn(float alpha) {
    constexpr float UNSEEN = 0.05f;  // what takes no longer does not darken the screen
    if (!m_ShieldTop) m_ShieldTop = Manager().shields->CreateShield(InputShields::LOADING);
    if (!m_ShieldTop) co_return;
    // A shield that is already on keeps its colour, so a second ShowLoading does not make the
    // darkness flicker.
    if (!m_ShieldTop->ActiveSelf()) InputShields::SetShieldColor(m_ShieldTop, {0, 0, 0, 0});
    m_ShieldTop->SetActive(true);
    co_await Seconds(UNSEEN);
    InputShields::SetShieldColor(m_ShieldTop, {0, 0, 0, alpha});
}

Routine LoadingOverlay::IEHideLoading(CallbackData data) {
    co_await Seconds(data.TimeOut);
    co_IEHideLoading = nullptr;  // else HideLoading would end the wait of a later ShowLoading
    HideLoading(false);
    if (data.Callback) data.Callback();
}

void LoadingOverlay::HideLoading(bool isForceHide) {
    if (!m_LoadingTop || !m_LoadingTop->ActiveSelf()) return;
    if (auto waiting = std::exchange(co_IEHideLoading, nullptr)) waiting->Stop();
    // After two shows the first hide lowers the count from 2 to 1 and leaves the overlay up; the
    // second takes it away. A forced hide does so at once.
    if (--m_LoadingCount > 0 && !isForceHide) return;
    m_LoadingCount = 0;
    StopAllRoutines();
    if (m_ShieldTop) m_ShieldTop->SetActive(false);
    m_LoadingTop->SetActive(false);
}
