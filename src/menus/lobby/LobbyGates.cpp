#include "menus/lobby/LobbyGates.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/stage/DataStage_StageBase.h"
#include "framework/StageChecks.h"
#include "net/Tuning.h"
#include "ui/overlays/UIToastMsg.h"

namespace LobbyGates {

constexpr int SILENTLY = 0, WITH_TOAST = 2;

bool IsOpen(std::string_view key) {
    return UtilFunction::CheckGame_StageClear(Tuning(key), SILENTLY);
}

bool Passes(std::string_view key) {
    return Passes(Tuning(key));
}

bool Passes(int stage) {
    return UtilFunction::CheckGame_StageClear(stage, WITH_TOAST);
}

bool PassesNamingStage(int stage) {
    constexpr int CLEAR_STAGE_FIRST = 20590;
    auto row = FindRowOf<DataStage_StageBase>(stage);
    if (!row || UtilFunction::CheckGame_StageClear(stage, SILENTLY)) return true;
    UIToastMsg::ShowToolTip(ResManagerMessage::GetMsg(CLEAR_STAGE_FIRST, {row->excelData.stagename}));
    return false;
}

}  // namespace LobbyGates
