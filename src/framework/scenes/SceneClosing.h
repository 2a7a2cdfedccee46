#pragma once
#include <memory>
#include <string>

#include "framework/scenes/SceneCompanion.h"
#include "framework/scenes/SceneStacks.h"

/// Closes what was opened, and goes back.
class SceneClosing : public SceneCompanion {
public:
    void Close(bool immediate, NoParamCallback callback);
    void CheckSceneClose(const std::string& sceneName, bool imme, NoParamCallback callback);
    void CloseAllPopUp();
    void BackToScreenTop(const std::string& bot, SSCallBackDelegate onActive);
    /// A stack that another one replaces: ends it, or keeps it hidden when its base screen is kept.
    void HideAll(std::shared_ptr<SceneStacks::Stack> stackScreen);

private:
    Routine IEClose(bool immediate, NoParamCallback callback);
    Routine IECheckSceneClose(std::string sceneName, bool imme, NoParamCallback callback);
    Routine IEBackScreenTop(std::string bot, SSCallBackDelegate onActive);

    // These take scenes that have left their stack already. They end when the scene has gone.
    Routine CmClose(std::string sceneName, bool imme, bool forceDontDestroy);
    Routine ClosePopUp(std::string curSn);
    Routine HoldTouches();
    Routine CloseScreen(std::string curSn, bool imme);
    Routine ComeBack(std::string preSn, bool imme);  // the screen below one that closes
};
