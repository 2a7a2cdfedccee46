/*
 * Draws rank badges, sorts battle results into arena results and decides whether a battle can be
 * replayed. WhyNoReplay is the common ground of the replay functions:
 * CheckReplayDataAndShowToolTip shows its reason as a toast, ShowReplayMark turns it into a bright
 * or a pale icon.
 */
#include "util/arena/ArenaChecks.h"

#include "data/ResManager.h"
#include "engine/draw/Sprite.h"
#include "engine/screen/Image.h"
#include "framework/elements/UiElements.h"
#include "framework/settings/Region.h"
#include "net/Tuning.h"
#include "net/requests/Reply.h"
#include "state/arena/ArenaData.h"
#include "state/arena/ArenaStore.h"

namespace UtilFunction {

static void ShowBadgePart(const Ref<Image>& image, std::string_view picture) {
    // An empty name is passed on as a null sprite instead of being looked up.
    if (image) SetUI_ImageEnabled(image, picture.empty() ? nullptr : ResManager::GetResSprite(picture));
}

Ptr<const DataStage_Arena_Rank_Reward::groupData> DrawArenaRankImageSmall(int arenaPoint,
                                                                          int MasterGradeRatio,
                                                                          const Ref<Image>& gradeImage,
                                                                          const Ref<Image>& gradeRoman,
                                                                          const Ref<Label>& gradeText) {
    // Points and ratio are replaced together, so a ratio passed along with 0 points is ignored.
    if (arenaPoint == 0) {
        arenaPoint = UserData::sArenaData->nArenaPoint;
        MasterGradeRatio = UserData::sArenaData->nMasterGradeRatio;
    }
    auto rank = DataStage_Arena_Rank_Reward::Instance()->GetRankPoint(arenaPoint, MasterGradeRatio);
    // Without a matching rank, the picture names and the text are empty, so the badge does not
    // keep those of an earlier rank.
    ShowBadgePart(gradeImage, rank ? rank->excelData.rank_image_small : "");
    ShowBadgePart(gradeRoman, rank ? rank->excelData.rank_image_roman : "");
    SetUI_Text(gradeText, rank ? rank->excelData.rank_text : "");
    return rank;
}

_tagARENA_RESULT_TYPE GetArenaResultType(_tagGAME_RESULT_TYPE eGameResult, bool isRevenge) {
    using enum _tagARENA_RESULT_TYPE;
    if (eGameResult == _tagGAME_RESULT_TYPE::WIN) return isRevenge ? REVENGE_WIN : ATTACK_WIN;
    if (eGameResult == _tagGAME_RESULT_TYPE::DRAW) return isRevenge ? REVENGE_DRAW : ATTACK_DRAW;
    if (eGameResult == _tagGAME_RESULT_TYPE::LOSE) return isRevenge ? REVENGE_LOSE : ATTACK_LOSE;
    // A result other than win, draw or loss has no arena counterpart.
    return NONE;
}

/// The number of the text, or 0 when there is no reason.
static int WhyNoReplay(const Ptr<ReplayData>& replay) {
    constexpr int REPLAY_OUT_OF_DATE = 22717;
    constexpr int BY_ERROR[] = {0, 22777, 22778, 22780};
    // The test for null must stay first, as the others read the replay. One older than the
    // configured date is refused, and so is each replay while the client's build is below the
    // configured one.
    if (!replay || replay->nRegDate < Tuning("c_arena_battle_record_replay_condition_check_date") ||
        UserVersion_kr::buildCount < Tuning("c_arena_battle_record_replay_condition_check_version"))
        return REPLAY_OUT_OF_DATE;
    int error = replay->nReplayDataError;
    // The error is the index into the table: 1 gives 22777, 3 gives 22780. 0, a negative number or
    // one past the end, such as 4, gives 0.
    return error > 0 && error < std::ssize(BY_ERROR) ? BY_ERROR[error] : 0;
}

void ShowReplayMark(const Ref<Image>& mark, const Ptr<ReplayData>& sReplayData) {
    // The error is tested once more because WhyNoReplay also gives 0 for numbers outside its
    // table; an error of 4 thus still gets the pale icon.
    bool isWhole = WhyNoReplay(sReplayData) == 0 && sReplayData->nReplayDataError == 0;
    SetUI_ImageEnabled(mark, ResManager::GetResSprite(isWhole ? "bt_replay" : "bt_replay_d"));
}

bool CheckReplayDataAndShowToolTip(const Ptr<ReplayData>& sReplayData) {
    int reason = WhyNoReplay(sReplayData);
    if (reason != 0) NetworkManager::ShowResultToast(reason);
    return reason == 0;
}

}  // namespace UtilFunction
