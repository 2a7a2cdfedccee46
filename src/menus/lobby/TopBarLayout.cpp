/*
 * Works out what the top bar shows over a screen, given only the screen's name. Of starts from the
 * screen's table row, or a usual one, sets the flags that depend on the name and then takes away
 * what the player's progress does not allow yet. The caller gets a finished layout and needs no
 * further checks.
 */
#include "menus/lobby/TopBarLayout.h"

#include "data/RowOf.h"
#include "data/stage/DataStage_AreaBase.h"
#include "framework/StageChecks.h"
#include "menus/lobby/LobbyGates.h"
#include "net/Tuning.h"
#include "state/Defaults.h"

namespace {

using SceneMenuRow = StructResource::stDataGameUI_SceneMenu;

// Returns a copy, so that Of can change the flags without touching the table.
SceneMenuRow SceneMenuRowOf(std::string_view screenName) {
    auto& table = DataGameUI_SceneMenu::Instance();
    if (auto found = table ? table->FindResource(screenName) : nullptr) return found->excelData;
    SceneMenuRow usual;
    usual.menu_screenbg = "bg_ui";
    usual.menu_topexp = usual.menu_topap = usual.menu_topchat = usual.menu_topnavi = true;
    usual.menu_topruby = usual.menu_topgold = true;
    return usual;
}

// An area without a row counts as closed.
bool IsAreaOpen(int area) {
    auto row = FindRowOf<DataStage_AreaBase>(area);
    return row && UtilFunction::CheckGame_StageClear(row->excelData.prev_stage, 0);
}

}  // namespace

TopBarLayout TopBarLayout::Of(const std::string& screenName) {
    auto isOneOf = [&](std::initializer_list<std::string_view> names) {
        return std::ranges::count(names, screenName) > 0;
    };
    TopBarLayout layout{SceneMenuRowOf(screenName)};
    layout.hasBanners = screenName == "ZiVuriScreen02";
    layout.hasProfile = layout.hasBanners || screenName.empty();
    layout.isShown = !isOneOf({"ZiVuriPlay02", "ZiVuriScreen_GetHero", "ZiVuriScreen_GetItemGacha"});
    layout.hasGround = layout.isShown && screenName != "ZiVuriScreen_Labyrinth_Lobby";

    SceneMenuRow& row = layout.row;
    bool isResult =
        isOneOf({"ZiVuriPopup_BattleResult", "ZiVuriPopup_ReplayResult", "ZiVuriPopup_RealTimeArena_Result"});
    // Overrules the table's own value for the back button, except on the two screens named here:
    // off on the home screen, under an empty name and on results, on elsewhere.
    if (!isOneOf({"ZiVuriScreen_GetHero", "ZiVuriScreen_GetItemGacha"}))
        row.menu_back = !layout.hasProfile && !isResult;
    // Has to follow the line above, since it reads the final menu_back. Screens without a back
    // button keep their chat and home flags even while the shops are closed.
    if (row.menu_back && !LobbyGates::IsOpen(LobbyGates::SHOPS)) row.menu_topchat = row.menu_tophome = false;
    if (screenName == "ZiVuriScreen_Area") {
        // With &= progress can only take a counter away; one that the row leaves out stays hidden.
        row.menu_topBossRaidAP &=
            Tuning("c_lock_raidboss") == 0 && IsAreaOpen(_tagDEFAULT::BOSS_RAID_ROOT_INDEX);
        row.menu_topLabyrinthTicket &= IsAreaOpen(_tagDEFAULT::LABYRINTH_ROOT_INDEX);
    }
    return layout;
}
