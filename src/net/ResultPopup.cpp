#include "net/ResultPopup.h"

#include "data/ResManagerMessage.h"
#include "framework/scenes/SSSceneManager.h"
#include "ui/popups/OpTypedPopupMsg.h"

void ShowPopup(const std::string& text, SSCallBackDelegate onClosed) {
    SSSceneManager::PopUp("OpTypedPopup", New<OpTypedPopupMsg>(OpTypedPopupMsg::OkCancel, text), {},
                          std::move(onClosed));
}

void ShowResultPopup(int nResult, SSCallBackDelegate onClosed) {
    ShowPopup(ResManagerMessage::GetMsg(nResult), std::move(onClosed));
}
