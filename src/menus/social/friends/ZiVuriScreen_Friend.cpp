/*
 * Hosts the friend pages, asks for the friend list when it opens and shows two indicators.
 * OnEnable subscribes to friend updates and value replies first, then opens a tab chosen
 * beforehand and queues the request. Both kinds of news lead to a redraw, in which Draw reads the
 * indicators afresh from the shared friend data.
 */
#include "engine/objects/ComponentClass.h"
#include "framework/UtilEventManager.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/MenuScene.h"
#include "net/NetworkManager.h"
#include "net/WhenFree.h"
#include "net/requests/social/FriendRequests.h"
#include "net/wire/PacketProtocol.h"
#include "state/UserData.h"
#include "state/account/ScreenChoices.h"
#include "state/social/FriendData.h"
#include "state/social/SocialStore.h"
#include "ui/choices/UITabControl.h"

/// Friends, requests and the search for more, a page for each.
class ZiVuriScreen_Friend : public MenuScene {
public:
    void OnEnable() override {
        constexpr int LIST_IS_FRESH_SECONDS = 5;
        MenuScene::OnEnable();
        Listen(UtilEventManager::checkFriendUpdate,
               &ZiVuriScreen_Friend::HandleEventManagerCheckFriendUpdate);
        OnReply(this, PacketProtocol::EINTERCLIENT::IC_UpdateValue, &MenuScene::Redraw);
        int tab = ScreenChoices::selectFriendTab;
        // Reset at once, so a choice made elsewhere holds for one opening and does not force the
        // tab the next time.
        ScreenChoices::selectFriendTab = ScreenChoices::NO_TAB;
        // Tab 0 is not selected explicitly; the control is left as it stands.
        if (tab > 0) GetObject().Get<UITabControl>()->OnSelectTab(tab);
        // A page that looks for candidates has asked first.
        NetworkManager::SendWhenFree(*this,
                                     [] { NetworkManager::SendPacket_FriendList(LIST_IS_FRESH_SECONDS); });
    }

    Ref<Object> InvateIndicator, SendFriendPointIndicator;

private:
    void HandleEventManagerCheckFriendUpdate(int, const List&) { Redraw(); }

    void Draw() override {
        const FriendDatas& friends = *UserData::dFriendDatas;
        // Shown while at least one received request waits for an answer.
        UtilFunction::SetUI_ActiveSelf(InvateIndicator,
                                       friends.GetStatusCount(_tagFRIENDSTATUS::INVITED) > 0);
        UtilFunction::SetUI_ActiveSelf(SendFriendPointIndicator, friends.GetSendFriendPointCount());
    }
};

COMPONENT(ZiVuriScreen_Friend, MenuScene) FIELDS(InvateIndicator, SendFriendPointIndicator);
