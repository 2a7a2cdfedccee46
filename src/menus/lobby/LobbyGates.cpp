#include "menus/lobby/LobbyGates.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/stage/DataStage_AreaBase.h"
#include "data/stage/DataStage_Difficulty.h"
#include "data/stage/DataStage_StageBase.h"
#include "engine/base/Format.h"
#include "framework/StageChecks.h"
#include "net/Tuning.h"
#include "ui/overlays/UIToastMsg.h"
#include "util/stage/StageQueries.h"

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

bool IsAreaLocked(int area) {
    auto row = FindRowOf<DataStage_AreaBase>(area);
    return row && row->excelData.prev_stage > 0 && !UtilFunction::IsStageCleared(row->excelData.prev_stage);
}

bool PassesArea(int area) {
    constexpr int CLEAR_STAGE_TO_OPEN_AREA = 20493;
    auto wanted = FindRowOf<DataStage_AreaBase>(area);
    if (!IsAreaLocked(area)) return static_cast<bool>(wanted);
    auto stage = FindRowOf<DataStage_StageBase>(wanted->excelData.prev_stage);
    auto before = stage ? FindRowOf<DataStage_AreaBase>(stage->excelData.area) : nullptr;
    auto difficulty = stage ? FindRowOf<DataStage_Difficulty>(stage->excelData.difficulty) : nullptr;
    if (!before || !difficulty) return false;
    std::string name = Format("{0} ({1})", stage->excelData.stagename, difficulty->excelData.difficulty_name);
    UIToastMsg::ShowToolTip(
        ResManagerMessage::GetMsg(CLEAR_STAGE_TO_OPEN_AREA,
                                  {before->excelData.areaname, name, wanted->excelData.areaname}),
        2.5f);
    return false;
}

}  // namespace LobbyGates
