/*
 * Draws a list of guilds and sends the requests for recommended guilds or for one with a given
 * name. The buttons only send or open the filter popup; the list itself is built again in Draw.
 */
#include "data/ResManagerMessage.h"
#include "engine/base/Split.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/controls/InputField.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/guild/GuildScene.h"
#include "menus/guild/search/GuildItemList.h"
#include "net/NetworkManager.h"
#include "net/requests/guild/GuildSearchRequests.h"
#include "ui/popups/Ask.h"

/// A page with a list of guilds, and the search where its scene has one.
class ZiVuriScreen_Guild_EnlistPage : public GuildPage {
protected:
    void Draw() override { guildItemList->MakeItemList(); }
    void OnClickButtonRefreshHandler() { NetworkManager::SendPacket_GuildRecommend(); }
    void OnClickButtonFilterHandler() { SSSceneManager::PopUp("ZiVuriPopup_Guild_Search_Filter"); }
    void OnClickButtonFindHandler();

    Ref<GuildItemList> guildItemList;
    Ref<InputField> uiFrind_InputField;
};

COMPONENT(ZiVuriScreen_Guild_EnlistPage, GuildPage)
FIELDS(guildItemList, uiFrind_InputField)
HANDLERS(OnClickButtonRefreshHandler, OnClickButtonFilterHandler, OnClickButtonFindHandler)
NEEDS(guildItemList);

void ZiVuriScreen_Guild_EnlistPage::OnClickButtonFindHandler() {
    constexpr int NEEDS_A_NAME = 20542;
    // The search field is not among the NEEDS, so it may be null; the name is then empty and the
    // player gets the message. Trim makes a name of nothing but blanks count as empty too.
    std::string name(uiFrind_InputField ? Trim(uiFrind_InputField->GetText()) : "");
    if (name.empty()) return Tell(ResManagerMessage::GetMsg(NEEDS_A_NAME));
    NetworkManager::SendPacket_FindGuild(name);
}
