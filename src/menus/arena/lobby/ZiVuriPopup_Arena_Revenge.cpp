#include "engine/objects/ComponentClass.h"
#include "menus/arena/ArenaMemory.h"
#include "menus/shared/MenuScene.h"
#include "net/requests/arena/ArenaRecordRequests.h"

/// The attacks that the player may still avenge; its page and the rows of that do all the work.
class ZiVuriPopup_Arena_Revenge : public MenuScene {
public:
    void OnSet(const Value& data) override {
        MenuScene::OnSet(data);
        ArenaMemory::s_isOpenRevengePopup = false;
        NetworkManager::SendPacket_ArenaResultList();
    }
};

COMPONENT(ZiVuriPopup_Arena_Revenge, MenuScene);
