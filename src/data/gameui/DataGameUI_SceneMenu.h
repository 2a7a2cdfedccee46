#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataGameUI_SceneMenu : stResDataClone {
    std::string sceneIndex;  // the screen, with a suffix for some of its views: "ZiVuriScreen_Shop_Silver"
    std::string menu_name, menu_icon;
    std::string screen_bgmName;  // empty: the music goes on
    bool menu_enable = false, menu_lobby = false, menu_scene = false, menu_back = false, menu_topexp = false,
         menu_topap = false, menu_topgold = false, menu_topruby = false, menu_topfriendPoint = false,
         menu_tophonorPoint = false, menu_topchat = false;
    std::string menu_screenbg;  // empty: black
    bool menu_tophome = false, menu_toparenaticket = false, menu_topguildPoint = false,
         menu_topSpiritStone = false, menu_topBossRaidAP = false, menu_topCostumeCoin = false,
         menu_topConquestPoint = false, menu_topAncientCoin = false, menu_topnavi = false;
    std::string screen_guard_name;  // what the power-saving screen says over it; a key
    bool menu_topLabyrinthTicket = false, menu_topLabyrinthPoint = false,
         menu_topLabyrinthInGamePoint = false, menu_topBossRaidPoint = false,
         menu_topRealTimeArenaPoint = false;
    std::string help_popup_name, help_popup_contents;  // numbers of texts; the help button needs both
    bool menu_topGuildRaidTicket = false, menu_topGuildRaidPoint = false;
};

}  // namespace StructResource

/// What the top bar shows over each screen.
class DataGameUI_SceneMenu : public ItemData__BaseRes<StructResource::stDataGameUI_SceneMenu,
                                                      DataGameUI_SceneMenu, std::string_view> {};
