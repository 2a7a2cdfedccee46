/*
 * Tells whether the stages a player has won open a place of the lobby. A tuning key is first
 * turned into its stage number, and both forms then share one check, silent in IsOpen and with a
 * notice in Passes.
 */
#include "menus/lobby/LobbyGates.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/stage/DataStage_AreaBase.h"
#include "data/stage/DataStage_StageBase.h"
#include "data/stage/StageRows.h"
#include "framework/StageChecks.h"
#include "menus/adventure/Modes.h"
#include "net/Tuning.h"
#include "ui/overlays/UIToastMsg.h"
#include "util/stage/StageQueries.h"

namespace LobbyGates {

bool IsOpen(std::string_view key) {
    return IsOpen(Tuning(key));
}

bool IsOpen(int stage) {
    return UtilFunction::CheckGame_StageClear(stage, 0);
}

bool Passes(std::string_view key) {
    return Passes(Tuning(key));
}

bool Passes(int stage) {
    return UtilFunction::CheckGame_StageClear(stage, 1);
}

bool PassesNamingStage(int stage) {
    constexpr int CLEAR_STAGE_FIRST = 20590;
    auto row = FindRowOf<DataStage_StageBase>(stage);
    // A stage without a row lets the player through, as there is no name to show.
    if (!row || IsOpen(stage)) return true;
    UIToastMsg::ShowToolTip(ResManagerMessage::GetMsg(CLEAR_STAGE_FIRST, {NumberedName(row->excelData)}));
    return false;
}

bool IsAreaLocked(int area) {
    auto row = FindRowOf<DataStage_AreaBase>(area);
    return row && row->excelData.prev_stage > 0 && !UtilFunction::IsStageCleared(row->excelData.prev_stage);
}

bool PassesArea(int area) {
    auto wanted = FindRowOf<DataStage_AreaBase>(area);
    // An unknown area does not count as locked, so it leaves here with false; a known, open one
    // leaves with true.
    if (!IsAreaLocked(area)) return static_cast<bool>(wanted);
    Adventure::TellOfLock(*wanted);
    return false;
}

}  // namespace LobbyGates
