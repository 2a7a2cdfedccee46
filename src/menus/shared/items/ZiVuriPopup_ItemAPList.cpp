/*
 * Lists the energy that SlotAPCard::Stock() finds, together with the player's present energy and
 * the maximum for the level. The popup keeps no copy of these: replies about taken mail and used
 * items redraw it, and Draw asks for everything anew.
 */
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "menus/shared/CardList.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/items/SlotAPCard.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/MailData.h"
#include "state/account/UserInfo.h"
#include "state/item/InventoryData.h"
#include "util/item/HeldItems.h"

/// The energy that waits in the mail and in the inventory.
class ZiVuriPopup_ItemAPList : public MenuScene {
public:
    void OnCreate() override {
        using enum PacketProtocol::EINTERCLIENT;
        MenuScene::OnCreate();
        OnReply(this, {IC_MailTakeGift, IC_ItemUse}, &MenuScene::Redraw);
    }

protected:
    void Draw() override {
        m_List->Show<SlotAPCard>(SlotAPCard::Stock(), &SlotAPCard::SetCardData);
        // With 45 energy at a level that allows 90 this reads "45/90".
        APText->SetText(Format("{0}/{1}", UserData::myUserInfo->MyPoint_AP.Get(),
                               NetworkManager::MaxApAtLevel(UserData::sCharacterData->GetPlayerLevel())));
    }

    Ref<CardList> m_List;
    Ref<Label> APText;
};

COMPONENT(ZiVuriPopup_ItemAPList, MenuScene) FIELDS(m_List, APText) NEEDS(m_List, APText);
