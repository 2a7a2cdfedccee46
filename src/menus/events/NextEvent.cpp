#include "menus/events/NextEvent.h"

#include "framework/scenes/SSSceneManager.h"
#include "net/requests/account/Mail.h"
#include "state/account/PopupData.h"

void NextEvent() {
    Ptr<PopupData> next = NetworkManager::m_lAfterLoginPopupDatas->GetNextData();
    if (!next) return;
    if (next->sPopupName == "ZiVuriScreen_Mail")
        NetworkManager::SendMailList(0);  // its reply opens the mailbox
    else
        SSSceneManager::PopUp(next->sPopupName, next->parms);
}
