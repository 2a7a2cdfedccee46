#include "net/ResultPopup.h"

#include "data/ResManagerMessage.h"
#include "framework/overlays/UILoadScene.h"
#include "framework/scenes/SSSceneManager.h"
#include "ui/popups/OpTypedPopupMsg.h"

void ShowPopup(const std::string& text, SSCallBackDelegate onClosed) {
    SSSceneManager::PopUp("OpTypedPopup", New<OpTypedPopupMsg>(OpTypedPopupMsg::OkCancel, text), {},
                          std::move(onClosed));
}

void ShowResultPopup(int nResult, SSCallBackDelegate onClosed) {
    // The cover of a screen that the reply was to open would hide the reason why it does not come.
    if (UILoadScene::IsShowWaiter()) UILoadScene::SceneHideWaiter("");
    ShowPopup(ResManagerMessage::GetMsg(nResult), std::move(onClosed));
}
