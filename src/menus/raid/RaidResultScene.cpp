/*
 * Sets up and closes a raid's result while leaving the drawing to derived scenes. OnSet takes the
 * battle's result and the rewards from the opening list and shuts the way on; a derived scene then
 * calls LockFor, whose routine opens it again. The button and the inherited back key both pass
 * through OnButtonContinue, where one flag decides whether Continue may run. HandOutRewards is the
 * last step a derived scene can take before it leaves.
 */
#include "menus/raid/RaidResultScene.h"

#include "battle/field/GameManager.h"
#include "data/ResManagerMessage.h"
#include "data/stage/StageRows.h"
#include "engine/base/Clock.h"
#include "engine/base/Record.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSController.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/raid/RaidStages.h"
#include "menus/shared/MenuScene.h"
#include "state/item/InventoryData.h"
#include "state/stage/BattleResultData.h"
#include "util/item/GetItemPopups.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

COMPONENT(RaidResultScene, MenuScene)
FIELDS(StageNameText, m_land, m_continue) HANDLERS(OnButtonContinue) NEEDS(m_land, m_continue);

RaidResultScene::RaidResultScene() = default;
RaidResultScene::~RaidResultScene() = default;

void RaidResultScene::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    m_sBattleResultData = Param(data, 0, New<BattleResultData>());
    m_lRewardInventory = Param(data, 1, New<ListInventoryDatas>());
    AllowTouch(false);
    Clock::SetTimeScale(1);
    SSSceneManager::Audio_Destroy();
    // A stage without an area leaves the name and the picture as they were.
    if (auto area = AreaOfStage(m_sBattleResultData->nStageIndex)) {
        bool isPractice = GameManager::Battle().bPracticeGame;
        SetUI_Text(StageNameText, isPractice ? GetMsg("Raid_Practised", {area->excelData.areaname})
                                             : area->excelData.areaname);
        m_land->SetSprite(area->excelData.area_bg_img_prefab);
    }
}

void RaidResultScene::OnKeyBack() {
    if (!CheckSceneWaitKey()) OnButtonContinue();
}

void RaidResultScene::OnButtonContinue() {
    if (!isValidTryTouch) return;
    // Shut before Continue runs, so that a second tap or back key cannot start it again.
    AllowTouch(false);
    Continue();
}

// This does not shut the way itself: OnSet has done that, and the wait only opens it.
void RaidResultScene::LockFor(float seconds) {
    StartLasting(WaitResult(seconds));
}

Routine RaidResultScene::WaitResult(float seconds) {
    co_await Seconds(seconds);
    AllowTouch(true);
}

void RaidResultScene::AllowTouch(bool isAllowed) {
    isValidTryTouch = isAllowed;
    SetUI_ActiveSelf(m_continue, isAllowed);
}

void RaidResultScene::HandOutRewards(int message, const std::function<void()>& leave) {
    // The rewards are copied before the scene's own list is emptied, so a second call finds
    // nothing to show and leaves directly.
    Ptr<ListInventoryDatas> rewards = CopyDeep(m_lRewardInventory);
    m_lRewardInventory->Datas.clear();
    if (rewards->Datas.empty()) return leave();
    ShowRewardList(rewards, message, Safe([leave](SSController&) { leave(); }));
}
