/*
 * Opens the hero storage, asking the server for its contents first when none are held. A tap opens
 * it at once or sets m_hasAsked and sends the request, and TakeReply opens it only if that flag is
 * set.
 */
#include "menus/heroes/list/HeroStorageDoor.h"

#include "engine/objects/ComponentClass.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/shared/Replies.h"
#include "net/requests/hero/HeroRequests.h"
#include "net/wire/PacketProtocol.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"

COMPONENT(HeroStorageDoor, Component) FIELDS(opening) HANDLERS(OnStorageButton);

void HeroStorageDoor::OnEnable() {
    // Forgets a tap from before the last disabling, so a late reply does not open the storage
    // unasked.
    m_hasAsked = false;
    OnReply(this, PacketProtocol::EINTERCLIENT::IC_GetHeroStorage, &HeroStorageDoor::TakeReply);
}

void HeroStorageDoor::OnStorageButton() {
    // An empty storage looks the same as one not yet fetched, so it is asked for at each tap.
    if (UserData::dHeroStorageDatas->Datas.Count() > 0) return Open();
    m_hasAsked = true;
    NetworkManager::SendPacket_GetHeroStorage();
}

void HeroStorageDoor::TakeReply(int nResult) {
    // The flag is cleared on failure too, so another tap is needed to try again.
    if (std::exchange(m_hasAsked, false) && nResult == 0) Open();
}

void HeroStorageDoor::Open() {
    // Raised before the popup is requested, so listeners can act first.
    opening.Raise();
    SSSceneManager::PopUp("ZiVuriPopup_HeroStorage");
}
