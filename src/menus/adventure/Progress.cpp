/*
 * Turns the stage, area and difficulty tables and the player's clear grades into the yes-or-no
 * answers and texts that the adventure screens show. The questions about progress build on one
 * another: HasAllStars counts through StarsOf, and IsPassed adds the case of no stage to
 * IsStageCleared. The texts look up a chain of rows and give a shorter text, an empty one or no
 * toast when a link is missing. Nothing here changes the player's data.
 */
#include "menus/adventure/Progress.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/main/DataMain_Story.h"
#include "data/stage/DataStage_AreaBase.h"
#include "data/stage/DataStage_Difficulty.h"
#include "data/stage/StageRows.h"
#include "engine/base/Format.h"
#include "state/UserData.h"
#include "state/stage/StageClearGrade.h"
#include "state/stage/StageStore.h"
#include "ui/overlays/UIToastMsg.h"
#include "util/stage/StageQueries.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

namespace Adventure {

bool IsPassed(int stage) {
    return stage < 1 || IsStageCleared(stage);
}

// The condition is a zero-based position in aLastClearStar. A stage without a grade has no stars.
bool HasStar(int stage, int condition) {
    auto grade = UserData::dStageClearGrades->GetData(stage);
    return grade && grade->aLastClearStar.at(static_cast<size_t>(condition)) > 0;
}

int StarsOf(int stage) {
    auto grade = UserData::dStageClearGrades->GetData(stage);
    return grade ? grade->GetStarCount() : 0;
}

bool HasAllStars(int area) {
    auto row = FindRowOf<DataStage_AreaBase>(area);
    // The stages of an area are numbered in a row: a start_stage of 100101 with a volume of 7
    // checks 100101 to 100107. The first one short of three stars ends the search, and an area
    // with no stages passes.
    for (int i = 0; row && i < row->excelData.start_stage_vol; i++)
        if (StarsOf(row->excelData.start_stage + i) != STARS) return false;
    return true;
}

std::vector<Ptr<const DataStage_StageBase::groupData>> StagesOf(int area) {
    constexpr size_t MOST = 10;
    std::vector<Ptr<const DataStage_StageBase::groupData>> stages;
    auto row = RowOf<DataStage_AreaBase>(area);
    auto stage = row ? RowOf<DataStage_StageBase>(row->excelData.start_stage) : nullptr;
    // Follows next_stage from the area's first stage. A stage is added before the tests, so the
    // last one of the area is included; the walk ends where the next stage lies in another area,
    // points back to itself or has no row. The limit of ten also ends a chain that runs in a
    // circle.
    while (stage && stages.size() < MOST) {
        stages.push_back(stage);
        auto& last = stage->excelData;
        if (last.area != last.next_area || last.next_stage == last.Index) break;
        stage = RowOf<DataStage_StageBase>(last.next_stage);
    }
    return stages;
}

std::string AreaNumberText(int place) {
    constexpr int BEFORE_FIRST_AREA = 90019;
    // Place 3 reads message 90022. A place outside 1 to 13, such as 14, has no message and becomes
    // "Area.14".
    return place >= 1 && place <= AREAS ? GetMsg(BEFORE_FIRST_AREA + place) : Format("Area.{0}", place);
}

std::string TitleOfStoryStage(const DataStage_StageBase::Row& stage) {
    constexpr int BEFORE_FIRST_TITLE = 20312;
    auto difficulty = RowOf<DataStage_Difficulty>(stage.difficulty);
    if (!difficulty) return stage.stagename;
    auto story = RowOf<DataMain_Story>(stage.story_in);
    std::string line = story && story->excelData.L_Script > 0 ? GetMsg(story->excelData.L_Script) : "";
    // Each difficulty has its own message, so 1 reads 20313 and 3 reads 20315. The story line
    // stays empty when the stage has no story row or that row has no script.
    return GetMsg(BEFORE_FIRST_TITLE + stage.difficulty,
                  {stage.stagename, line, difficulty->excelData.difficulty_name});
}

std::string TextOfCondition(const DataStage_StageBase::StageStarRank& star) {
    using enum DataStage_StageBase::StageStarRankType;
    constexpr int WIN = 20088, TURNS_LEFT = 20089, FEW_FALL = 20090, NOBODY_FALLS = 20095;
    int number = star.nStageStarRankParam;
    if (star.eStageStarRankType == CHECK_REMAIN_TURN) return GetMsg(TURNS_LEFT, {number});
    if (star.eStageStarRankType != Check_DEAD_COUNT) return GetMsg(WIN);
    // A parameter of 0 or 1 gives the text that nobody falls; from 2 on the number itself goes
    // into the text.
    return number < 2 ? GetMsg(NOBODY_FALLS) : GetMsg(FEW_FALL, {number});
}

std::string LockText(int stage, const std::string& place) {
    constexpr int CLEAR_TO_OPEN = 20493;
    auto row = RowOf<DataStage_StageBase>(stage);
    auto area = AreaOfStage(row);
    auto difficulty = row ? RowOf<DataStage_Difficulty>(row->excelData.difficulty) : nullptr;
    // A difficulty is found only through the stage's row, so this test also covers a missing row
    // before it is read below.
    if (!area || !difficulty) return {};
    std::string name = Format("{0} ({1})", row->excelData.stagename, difficulty->excelData.difficulty_name);
    return GetMsg(CLEAR_TO_OPEN, {area->excelData.areaname, name, place});
}

void TellOfStarsNeeded(int area) {
    constexpr int WIN_ALL_STARS_OF = 21328;
    auto row = RowOf<DataStage_AreaBase>(area);
    // Each lookup depends on the one before, so a missing area, gate or difficulty ends in no
    // toast at all.
    auto gate = row ? RowOf<DataStage_AreaBase>(row->excelData.area_open_3star) : nullptr;
    auto difficulty = gate ? RowOf<DataStage_Difficulty>(gate->excelData.difficulty) : nullptr;
    if (difficulty)
        UIToastMsg::ShowToolTip(
            GetMsg(WIN_ALL_STARS_OF, {AreaNumberText(gate->excelData.ui_area_id), gate->excelData.areaname,
                                      difficulty->excelData.difficulty_name}));
}

bool MustGoHome() {
    return CheckDailyDataUpdateGotoLobby();
}

}  // namespace Adventure
