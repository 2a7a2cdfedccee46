/*
 * Gives the rest of the battle one place to reach the board's map, camera and units. OnCreate()
 * looks these up below its own object, and OnEnable() makes this manager the one that Instance()
 * returns. The getters read the current stage and fall back to neutral values while it is missing;
 * OnDisable() resets global time and light.
 */
#include "battle/flow/InGameManager.h"

#include "battle/camera/BattleView.h"
#include "battle/camera/InGameCamera.h"
#include "battle/camera/ZP_CameraShakePresets.h"
#include "battle/field/PlayerManager.h"
#include "battle/terrain/InGameMapPlayer.h"
#include "battle/terrain/InGameMapStage.h"
#include "battle/terrain/ItemData_StageItem.h"
#include "engine/base/Clock.h"
#include "engine/base/Static.h"
#include "engine/board/Board.h"
#include "engine/objects/ComponentClass.h"
#include "framework/elements/Hierarchy.h"
#include "ui/canvas/UISettingLogic.h"
#include "util/hero/ElementRelation.h"

COMPONENT(InGameManager, Component) FIELDS(sBlackPanel);

static Static<Ref<InGameManager>> s_inGameManager;

// The stage and its item may both be missing, so callers get null and choose their own default.
static Ptr<const DataTheme_MapTheme::groupData> ThemeOf(const Ref<InGameMapStage>& stage) {
    return stage && stage->gameStageItem ? stage->gameStageItem->tableMapTheme : nullptr;
}

Ref<InGameManager> InGameManager::Instance() {
    return *s_inGameManager;
}

void InGameManager::OnCreate() {
    gameMapStage = GetObject().FindIn<InGameMapStage>();
    gameMapPlayer = GetObject().FindIn<InGameMapPlayer>();
    gameInCamera = GetObject().FindIn<InGameCamera>();
    playerManager = GetObject().FindIn<PlayerManager>();
}

void InGameManager::OnEnable() {
    *s_inGameManager = this;
    UISettingLogic::ApplyGraphicQuaility();
    UISettingLogic::ApplyShaderLOD(true);
}

void InGameManager::OnDisable() {
    // If the next manager is enabled before this one is disabled, a reset here would overwrite the
    // time scale and light of the new battle.
    if (*s_inGameManager != this) return;  // the next battle is here already
    // DeathSequence::FinalKill() leaves the scale at 1.2, which would otherwise carry over into
    // the menus.
    Clock::SetTimeScale(1);
    Board::SetAmbientLight(Color());
}

bool InGameManager::IsMapStageLoad() const {
    return gameMapStage && gameMapStage->IsFindMapStage;
}

int InGameManager::MapID() const {
    // Zero stands for no stage item.
    return gameMapStage && gameMapStage->gameStageItem ? gameMapStage->gameStageItem->stageMapId : 0;
}

Color InGameManager::MapAmbientColor() const {
    auto theme = ThemeOf(gameMapStage);
    return theme ? theme->mapAmbientColor : Color();
}

std::string InGameManager::MapEnvTexture() const {
    auto theme = ThemeOf(gameMapStage);
    return theme ? theme->excelData.map_env_texture : "";
}

void InGameManager::EnableBlackBG(bool isShown) {
    UtilFunction::SetActiveObject(sBlackPanel, isShown);
}

void InGameManager::PlayCameraShaking(UtilFunction::AttackStateType eType) {
    using enum UtilFunction::AttackStateType;
    if (eType == Normal) BattleView::Shake(ZP_CameraShakePresets::Normal);
    if (eType == Smashing) BattleView::Shake(ZP_CameraShakePresets::Smash);
    if (eType == Critical) BattleView::Shake(ZP_CameraShakePresets::Critical);
}
