#pragma once
#include "data/stage/arena/DataStage_Arena_Rank_Reward.h"
#include "state/arena/ReplayData.h"
#include "state/stage/GameResult.h"

class Image;
class Label;

namespace UtilFunction {

/// Draws the badge of a rank into those parts that are given, and answers with the rank. 0 points stand for
/// the player's own.
Ptr<const DataStage_Arena_Rank_Reward::groupData> DrawArenaRankImageSmall(int arenaPoint,
                                                                          int MasterGradeRatio,
                                                                          const Ref<Image>& gradeImage,
                                                                          const Ref<Image>& gradeRoman,
                                                                          const Ref<Label>& gradeText);

_tagARENA_RESULT_TYPE GetArenaResultType(_tagGAME_RESULT_TYPE eGameResult, bool isRevenge);

/// Whether that battle can be played back; a toast says why not.
bool CheckReplayDataAndShowToolTip(const Ptr<ReplayData>& sReplayData);
void ShowReplayMark(const Ref<Image>& mark, const Ptr<ReplayData>& sReplayData);  // pale for one that cannot

}  // namespace UtilFunction
