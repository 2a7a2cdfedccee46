/*
 * Finds the cameras of the battle's rig, scales shakes for them and runs the round's music.
 * `ChangeChapter` picks the track and hands over to `Audio_PlayMusic`, which plays it through the
 * scene manager or, without one, as a sound that this object holds and must stop itself. The rig
 * enabled last is the one `GetInstance` returns. The mouse functions move the main camera directly
 * and share `Distance` and `mousePos` between calls.
 */
#include "battle/camera/InGameCamera.h"

#include "battle/field/GameManager.h"
#include "data/stage/DataStage_Roundgroup.h"
#include "engine/base/Static.h"
#include "engine/board/BoardCamera.h"
#include "engine/motion/tweens/Shaker.h"
#include "engine/objects/ComponentClass.h"
#include "engine/sound/Music.h"
#include "engine/sound/Sound.h"
#include "framework/Logging.h"
#include "framework/elements/Hierarchy.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/settings/PlayerPrefManager.h"
#include "state/stage/PreLocalStatus.h"
#include "ui/canvas/UISettingLogic.h"

COMPONENT(InGameCamera, Component) FIELDS(_gameCameraMain, _gameCameraUI, _gameCameraTextUI);

static Static<Ref<InGameCamera>> s_shownRig;

Ref<InGameCamera> InGameCamera::GetInstance() {
    return *s_shownRig;
}

void InGameCamera::OnEnable() {
    *s_shownRig = this;
}

void InGameCamera::FindObjects() {
    using UtilFunction::FindChildByNameComponent;
    // Looks just for what is still missing, so references set by the scene stay and repeated calls
    // are harmless to them.
    if (!_gameCameraMain) _gameCameraMain = FindChildByNameComponent<BoardCamera>(this, "CameraMain");
    if (!_gameCameraUI) _gameCameraUI = FindChildByNameComponent<ScreenCamera>(this, "CameraUI");
    if (!_gameCameraTextUI) _gameCameraTextUI = FindChildByNameComponent<ScreenCamera>(this, "CameraUIText");
}

Ref<BoardCamera> InGameCamera::GetGameCameraMain() {
    if (!_gameCameraMain) FindObjects();
    return _gameCameraMain;
}

Ref<ScreenCamera> InGameCamera::GetGameCameraUI() {
    FindObjects();
    return _gameCameraUI;
}

Ref<ScreenCamera> InGameCamera::GetGameCameraTextUI() {
    FindObjects();
    return _gameCameraTextUI;
}

void InGameCamera::Shake(const ShakeInstance& preset) {
    // Presets say how shakes compare. At these sizes a plain blow moves the picture by a few pixels, and the
    // hardest by a fifth of a hex.
    constexpr float MOVE = 0.1f, TURN = 0.06f;
    Ref<Shaker> shaker = UtilFunction::FindParentByComponent<Shaker>(GetGameCameraMain());
    if (!shaker) return;
    ShakeInstance shake = preset;
    // The root narrows the gap between weak and strong: a move of 1 becomes 0.1, and one of 4
    // becomes 0.2. Turns stay proportional, so 2 becomes 0.12.
    shake.move = glm::sqrt(preset.move) * MOVE;
    shake.turn *= TURN;
    shaker->Shake(shake);
}

void InGameCamera::ChangeChapter() {
    constexpr int LABYRINTH_LOBBY_STAGE = 1400000;
    Audio_Destroy();
    const auto& choice = GameManager::Battle();
    Ref<GameManager> game = GameManager::GetInstance();
    // A scene without a `GameManager` counts as round 1.
    const int round = game ? game->m_nCurrentRoundStage : 1;
    auto row = choice.choice_RoundId > 0
                   ? DataStage_Roundgroup::Instance()->GetResource(choice.choice_RoundId, round)
                   : nullptr;
    if (!row)
        UtilFunction::LogWarning("*** Warning , name=" + GetObject().Name() + ", ChangeChapter() SoundBGM");
    // Without a chosen round or its row, a fixed track stands in.
    chapterSoundBGM = row ? row->excelData.soundbgm : "bgm_round_01_02";
    // The lobby's track is chosen but not started here.
    if (choice.StageIndex() != LABYRINTH_LOBBY_STAGE) Audio_PlayMusic();
}

void InGameCamera::Audio_PlayMusic() {
    if (SSSceneManager::Instance()) {
        SSSceneManager::Audio_PlayMusic(chapterSoundBGM, true);
        return;
    }
    // The old track has to stop first, or its pointer would be replaced while it still plays. With
    // the sound setting at 0 it stays silent.
    Audio_Destroy();
    if (PlayerPrefManager::Setting_Sound.Get() > 0 && !chapterSoundBGM.empty())
        objAudioMusic = Music::Play(chapterSoundBGM);
}

void InGameCamera::Audio_Destroy() {
    // The pointer is emptied as it is taken, so a second call, such as the one from `OnDisable`,
    // finds nothing to stop.
    if (auto music = std::exchange(objAudioMusic, nullptr)) music->Stop();
}

void InGameCamera::Zoom(float notches) {
    // The camera moves by what the clamp left of the change: from 40, two notches give 37 and a
    // step of 3; at 30, further notches in give 0.
    const float before = std::exchange(Distance, std::clamp(Distance - 1.5f * notches, 30.f, 50.f));
    Object& camera = GetGameCameraMain()->GetObject();
    camera.SetPosition(camera.Position() + glm::vec3(0, 0, before - Distance));
}

void InGameCamera::MouseMove(glm::vec2 pixels) {
    constexpr float UNITS_PER_PIXEL = 0.03f;
    Object& camera = GetGameCameraMain()->GetObject();
    // The step is previous minus present, so dragging 100 pixels to the right moves the camera 3
    // units to the left. `MouseDown` has to set the starting point, or the first step would jump.
    camera.SetPosition(camera.Position() +
                       glm::vec3((std::exchange(mousePos, pixels) - pixels) * UNITS_PER_PIXEL, 0));
}

bool UISettingLogic::PlayBattleMusic() {
    Ref<InGameCamera> camera = InGameCamera::GetInstance();
    // False tells the caller that no battle took over the music.
    if (!camera || !SSSceneManager::IsSceneActive("ZiVuriPlay02")) return false;
    camera->Audio_PlayMusic();
    return true;
}
