#pragma once
#include "framework/scenes/SceneCompanion.h"

/// A scene that lies over everything while the client is busy, until it was hidden as often as it was shown.
class LoadingOverlay : public SceneCompanion {
public:
    /// Loads the overlay and hides it; `then` runs when it is there, or cannot be.
    void CreateLoadingTop(const std::string& sceneName, NoParamCallback then);
    /// `alpha` darkens what lies behind. After `timeOut` seconds, if any, it goes by itself and calls back.
    void ShowLoading(float alpha, float timeOut, NoParamCallback callBack);
    void HideLoading(bool isForceHide);

private:
    struct CallbackData {
        float TimeOut = 0;  // seconds
        NoParamCallback Callback;
    };

    Routine ShieldTopOn(float alpha);
    Routine IEHideLoading(CallbackData data);

    Ref<Object> m_LoadingTop, m_ShieldTop;
    int m_LoadingCount = 0;
    Ptr<RunningRoutine> co_IEHideLoading;
};
