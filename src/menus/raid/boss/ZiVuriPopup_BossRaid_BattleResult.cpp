/*
 * Shows the outcome of a boss raid fight and leads back to that boss. Draw takes the score from
 * the battle's report and starts the wait that opens the way on. From there two paths end in
 * MoveToBoss: the button goes through Continue and the list of rewards, while the back key skips
 * that list.
 */
#include "battle/end/StageResult.h"
#include "battle/field/GameManager.h"
#include "data/ResManagerMessage.h"
#include "data/stage/AreaModeType.h"
#include "data/stage/StageRows.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/AudioController.h"
#include "framework/components/NumberAction.h"
#include "framework/elements/UiElements.h"
#include "menus/raid/RaidResultScene.h"
#include "menus/raid/RaidStages.h"
#include "menus/raid/boss/BossRaidGradeMark.h"
#include "menus/raid/boss/BossRaidMenus.h"
#include "menus/raid/boss/BossRaidStand.h"
#include "menus/results/ResultExits.h"
#include "menus/results/report/BattleReports.h"
#include "state/stage/BattleReportData.h"
#include "state/stage/BattleResultData.h"
#include "util/item/GetItemPopups.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// The score of a fight against a boss of the raid, and its grade.
class ZiVuriPopup_BossRaid_BattleResult : public RaidResultScene {
public:
    /// It leaves at once; the rewards are the player's all the same.
    void OnKeyBack() override {
        // Unlike the base, this does not wait for the way on to open. A repeated run and a new day
        // both keep the key from leaving, and the day is asked about last, only when the other two
        // let the key pass.
        if (!CheckSceneWaitKey() && !GameManager::IsRepeatRun() && !ResultExits::IsNewDay()) MoveToBoss();
    }

protected:
    void Draw() override {
        constexpr float SECONDS_TO_LOOK = 2;
        int stage = m_sBattleResultData->nStageIndex, element = BossRaidMenus::ElementOfStage(stage);
        // Without a report the score is 0, for which ShowScore draws the mark of no grade.
        int score = Report() ? Report()->GetTotalScore() : 0;
        AudioController::PlayResult("RESULT_win");
        AudioController::PlayEffect("ARENA_result_report");
        // The stand must sit on the same object as this scene.
        GetObject().Get<BossRaidStand>()->Show(stage);
        DungeonBestScore->SetAnimationText(0, score, 1, false);
        DungeonScoreGrade->ShowScore(element, score);
        SetUI_Text(m_best, GetMsg("BossRaid_BestSoFar", {BossRaidMenus::BestScore(element)}));
        // The button needs a report in hand as well as one that can be shown for this mode.
        SetUI_ActiveSelf(m_reportButton, Report() && HasBattleReport(AreaModeType::BossRaidDungeon));
        // The wait starts after everything is drawn; until it ends, OnButtonContinue does nothing.
        LockFor(SECONDS_TO_LOOK);
    }

    void Continue() override {
        // MoveToBoss is passed on rather than called, so that it runs after the rewards are
        // closed, or at once when there are none.
        HandOutRewards(ITEMS_DRAWN, [this] { MoveToBoss(); });
    }
    void OnButtonBattleRecord() { ShowBattleReport(AreaModeType::BossRaidDungeon, Report()); }

    Ref<NumberAction> DungeonBestScore;
    Ref<BossRaidGradeMark> DungeonScoreGrade;
    Ref<Label> m_best;
    Ref<Object> m_reportButton;

private:
    static Ptr<BattleReportData> Report() {
        // The report belongs to the battle, which may be gone, so it is asked for anew each time
        // and may be empty.
        Ref<GameManager> game = GameManager::GetInstance();
        return game ? game->m_sBattleReportData : nullptr;
    }

    void MoveToBoss() {
        auto area = AreaOfStage(m_sBattleResultData->nStageIndex);
        // An area of 0 stands for a stage whose area was not found.
        ResultExits::ToBossRaid(area ? area->excelData.area_index : 0);
    }
};

COMPONENT(ZiVuriPopup_BossRaid_BattleResult, RaidResultScene)
FIELDS(DungeonBestScore, DungeonScoreGrade, m_best, m_reportButton)
HANDLERS(OnButtonBattleRecord) NEEDS(DungeonBestScore, DungeonScoreGrade);
