/*
 * Ties the columns of the top bar's settings to their row type and registers them as a table. A
 * row is found by the string in sceneIndex, so a view with its own suffix has its own row.
 */
#include "data/gameui/DataGameUI_SceneMenu.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataGameUI_SceneMenu, sceneIndex, menu_name, menu_icon, screen_bgmName, menu_enable, menu_lobby,
         menu_scene, menu_back, menu_topexp, menu_topap, menu_topgold, menu_topruby, menu_topfriendPoint,
         menu_tophonorPoint, menu_topchat, menu_screenbg, menu_tophome, menu_toparenaticket,
         menu_topguildPoint, menu_topSpiritStone, menu_topBossRaidAP, menu_topCostumeCoin,
         menu_topConquestPoint, menu_topAncientCoin, menu_topnavi, screen_guard_name, menu_topLabyrinthTicket,
         menu_topLabyrinthPoint, menu_topLabyrinthInGamePoint, menu_topBossRaidPoint,
         menu_topRealTimeArenaPoint, help_popup_name, help_popup_contents, menu_topGuildRaidTicket,
         menu_topGuildRaidPoint)
}

// Only menu_name is declared as a text of this table. The guard and help columns hold keys of
// texts kept elsewhere, so they are declared as references.
TABLE(DataGameUI_SceneMenu)
    .Key("sceneIndex")
    .Texts("menu_name")
    .RefersToTexts("screen_guard_name, help_popup_name, help_popup_contents")
    .Pictures("menu_screenbg")
    .Sounds("screen_bgmName");
