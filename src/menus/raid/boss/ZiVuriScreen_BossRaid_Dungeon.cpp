/*
 * Shows one boss with its description, best score and grade, and moves to its neighbours with the
 * arrows. nCurrentRaidIdx, the area, is the choice; Draw derives the stage from it and sets
 * nCurBossElement, which the ranking and reward buttons pass on. So the arrows change just the
 * area and must redraw, or those buttons would still speak of the boss before.
 */
#include "data/RowOf.h"
#include "data/stage/DataStage_AreaBase.h"
#include "data/stage/DataStage_Difficulty.h"
#include "data/stage/DataStage_StageBase.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/AudioController.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/adventure/Modes.h"
#include "menus/raid/RaidStages.h"
#include "menus/raid/boss/BossRaidGradeMark.h"
#include "menus/raid/boss/BossRaidMenus.h"
#include "menus/raid/boss/BossRaidStand.h"
#include "menus/shared/MenuScene.h"
#include "net/requests/stage/BossRaidRequests.h"
#include "util/stage/BossRaids.h"

using namespace UtilFunction;

/// One boss of the raid, with the player's best score against it. Opened with its area.
class ZiVuriScreen_BossRaid_Dungeon : public MenuScene {
public:
    void OnSet(const Value& data) override {
        MenuScene::OnSet(data);
        // Opened without an area, the screen keeps the one it has, at first the area right after
        // ROOT_AREA.
        nCurrentRaidIdx = Param(data, 0, nCurrentRaidIdx);
    }

protected:
    void Draw() override;
    void OnClick_ButtonStart();
    void OnClick_ButtonRanking() { NetworkManager::SendPacket_BossRaidRanking(nCurBossElement); }
    void OnClick_ButtonReward();
    void OnClick_ButtonDungeonDetail();
    void OnClick_ButtonAchievement() { BossRaidMenus::OpenAchievements(); }
    // One place to the left is ELEMENTS - 1 places to the right round the circle, which keeps the
    // sum under the % from going negative.
    void OnClick_Left() { StepOn(BossRaids::ELEMENTS - 1); }
    void OnClick_Right() { StepOn(1); }

    Ref<Label> StageText, DungeonBossDesc, DungeonBestScore;
    Ref<Image> m_land;
    Ref<BossRaidGradeMark> DungeonScoreGrade;

private:
    static bool CheckBossRaidArea(int idx);
    void StepOn(int places);

    int nCurrentRaidIdx = BossRaids::ROOT_AREA + 1, nCurBossElement = 0;
};

COMPONENT(ZiVuriScreen_BossRaid_Dungeon, MenuScene)
FIELDS(StageText, DungeonBossDesc, DungeonBestScore, m_land, DungeonScoreGrade)
HANDLERS(OnClick_ButtonStart, OnClick_ButtonRanking, OnClick_ButtonReward, OnClick_ButtonDungeonDetail,
         OnClick_ButtonAchievement, OnClick_Left, OnClick_Right)
NEEDS(m_land, DungeonScoreGrade);

void ZiVuriScreen_BossRaid_Dungeon::Draw() {
    auto area = ChooseRaidArea(BossRaids::ROOT_AREA, nCurrentRaidIdx);
    auto stage = area ? RowOf<DataStage_StageBase>(area->excelData.start_stage) : nullptr;
    // With no area or no stage nothing is drawn, and nCurBossElement keeps its last value, 0 if
    // there was none.
    if (!stage) return;
    nCurBossElement = BossRaidMenus::ElementOfStage(stage->excelData.Index);
    GetObject().Get<BossRaidStand>()->Show(stage->excelData.Index);
    m_land->SetSprite(area->excelData.area_bg_img_prefab);
    SetUI_Text(StageText, stage->excelData.stagename);
    // The description is in the difficulty table under the area's own index; without a row the
    // text is emptied, so that no other boss's words stay.
    auto lore = RowOf<DataStage_Difficulty>(nCurrentRaidIdx);
    SetUI_Text(DungeonBossDesc, lore ? lore->excelData.difficulty_desc : "");

    int best = BossRaidMenus::BestScore(nCurBossElement);
    SetUI_TextNumber(DungeonBestScore, best);
    DungeonScoreGrade->ShowScore(nCurBossElement, best);
}

/// The arrows lead to no boss whose card is locked.
bool ZiVuriScreen_BossRaid_Dungeon::CheckBossRaidArea(int idx) {
    auto area = FindRowOf<DataStage_AreaBase>(idx);
    return area && area->excelData.start_stage_vol > 0 && !Adventure::IsLocked(*area);
}

// Tries the other bosses one by one round the circle and takes the first that is open; if none is,
// nothing changes. With five bosses and the third on show (offset 2), the left arrow adds 4 at
// each step: (2 + 4) % 5 = 1, then 0, 4 and 3, so the second, first, fifth and fourth. The loop
// stops before step 5, which would come back to the third.
void ZiVuriScreen_BossRaid_Dungeon::StepOn(int places) {
    constexpr int FIRST = BossRaids::ROOT_AREA + 1;
    for (int step = 1; step < BossRaids::ELEMENTS; ++step) {
        int area = FIRST + (nCurrentRaidIdx - FIRST + step * places) % BossRaids::ELEMENTS;
        if (!CheckBossRaidArea(area)) continue;
        nCurrentRaidIdx = area;
        return Redraw();
    }
}

void ZiVuriScreen_BossRaid_Dungeon::OnClick_ButtonStart() {
    // Stands before the sound, so a tap that is held back is silent too.
    if (CheckSceneWaitKey()) return;
    AudioController::PlayEffect("CLICK_dungeon");
    SSSceneManager::AddScreen("ZiVuriPopup_Start_Explore");
}

void ZiVuriScreen_BossRaid_Dungeon::OnClick_ButtonReward() {
    SSSceneManager::PopUp("ZiVuriPopup_BossRaid_Reward",
                          List{BossRaidMenus::BestScore(nCurBossElement), nCurBossElement});
}

void ZiVuriScreen_BossRaid_Dungeon::OnClick_ButtonDungeonDetail() {
    if (auto area = RowOf<DataStage_AreaBase>(nCurrentRaidIdx))
        SSSceneManager::PopUp("ZiVuriPopup_Bossraid_Dungeon_Info",
                              List{Value(), area->excelData.start_stage});
}
