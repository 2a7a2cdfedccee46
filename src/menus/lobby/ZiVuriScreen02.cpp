/*
 * Brings up the home screen and orders what happens on arrival. `OnEnable` starts the fade and,
 * after it, the daily update, while `CheckAnimEnded` holds back the end of the opening until that
 * update has been asked for. Overlays put up by these routines are taken down by them, or by
 * `OnDisable` if the player leaves sooner. The rest offers the stage won last and prepares the
 * shared stage choice for going back to it.
 */
#include "menus/lobby/ZiVuriScreen02.h"

#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/stage/DataStage_AreaBase.h"
#include "data/stage/DataStage_Difficulty.h"
#include "engine/base/Format.h"
#include "engine/base/Static.h"
#include "engine/draw/Sprites.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/SceneText.h"
#include "engine/objects/Scenes.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/ScrollView.h"
#include "framework/AppState.h"
#include "framework/Application.h"
#include "framework/UtilEventManager.h"
#include "framework/elements/UiElements.h"
#include "framework/overlays/GameUI_Notice.h"
#include "framework/overlays/UILoadScene.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/scenes/TutorialGate.h"
#include "framework/settings/UserPrefs.h"
#include "menus/lobby/LobbyGates.h"
#include "menus/lobby/LobbyHero.h"
#include "menus/social/chat/UIChatMsg.h"
#include "net/NetworkManager.h"
#include "net/Tuning.h"
#include "net/WhenFree.h"
#include "net/requests/account/DailyData.h"
#include "state/Defaults.h"
#include "state/account/SessionChoices.h"
#include "state/stage/PreLocalStatus.h"
#include "state/stage/StageClearGrade.h"
#include "state/stage/StageStore.h"
#include "ui/popups/Ask.h"
#include "util/guild/GuildLock.h"

using ResManagerMessage::GetMsg;

COMPONENT(ZiVuriScreen02, MenuScene)
FIELDS(m_Background, m_GuildButton, m_StageAgainButton, m_StageAgainText)
HANDLERS(OnClick_StageAgain)
NEEDS(m_Background);

static Static<bool> s_isScreenFadeStart;  // it fades in only once in a run

void ZiVuriScreen02::OnCreate() {
    MenuScene::OnCreate();
    if (AreGuildsLocked()) UtilFunction::SetUI_ActiveSelf(m_GuildButton, false);
    LoadTheme();
    UIChatMsg::ShowChatIcon();
}

void ZiVuriScreen02::OnEnable() {
    MenuScene::OnEnable();
    Sprites::DropUnused();
    Overlay::Hide("UILoading");
    NetworkManager::GetQuestCount();
    ShowLayout_StageAgain();
    Listen(UtilEventManager::checkCanvasUpdate, &ZiVuriScreen02::CenterBackground);
    PreLocalStatus::g_SelectStageInfo->UpdateRepeatWarStatus(_tagREPEATWAR_STATUS_TYPE::STOP);
    // `BeginFade` runs first, as the argument, and its result is how long the daily update has to
    // wait.
    StartRoutine(CheckDailyPopup(BeginFade()));
}

void ZiVuriScreen02::OnAnimEnded(const std::string& curSn, const std::string& openType) {
    // The routine takes both strings by value, since it goes on in later frames, when the caller's
    // may be gone.
    StartRoutine(CheckAnimEnded(curSn, openType));
}

// Coming up

void ZiVuriScreen02::LoadTheme() {
    // Padded to two digits: a tuning value of 3 gives `LobbyThema_03`. A theme without a template
    // falls back to `LobbyThema_00`.
    std::string theme = Format("LobbyThema_{0:D2}", Tuning("c_lobby_background"));
    Templates::Make(SceneTexts::Has("templates/" + theme) ? theme : "LobbyThema_00", m_Background->Content());
}

void ZiVuriScreen02::CenterBackground() {
    m_Background->SetPosition(0, 0.5f);
}

/// The seconds that it takes.
float ZiVuriScreen02::BeginFade() {
    constexpr int FIRST_TUTORIAL = 50711;
    constexpr float FADE_SECONDS = 1.5f;
    // Exchanged before the tutorial is looked at, so a first visit during the tutorial uses up the
    // fade too.
    bool isFirst = !std::exchange(*s_isScreenFadeStart, true);
    if (!TutorialGate::IsTutorialComplete(FIRST_TUTORIAL)) {
        StartRoutine(CheckFirstTutorial());
        // With no fade there is nothing to wait for, and the daily update is asked for without
        // delay.
        return 0;
    }
    if (isFirst) SSSceneManager::StartMotionFade(GetObject().Name(), FADE_SECONDS);
    return isFirst ? FADE_SECONDS : 0;
}

Routine ZiVuriScreen02::CheckDailyPopup(float fDailyTime) {
    if (fDailyTime > 0) co_await Seconds(fDailyTime);
    NetworkManager::SendWhenFree(*this, [this] {
        // Set when the request goes out, not when its reply arrives. Nothing sets it back, so on
        // later visits `CheckAnimEnded` passes without waiting, although the update is asked for
        // again.
        isCheck_AnimEnded = true;
        NetworkManager::SendPacket_DailyDataUpdate();  // the day's popups come with the reply
    });
}

/// The day's popups come before the player's first tap, and before a tutorial.
Routine ZiVuriScreen02::CheckAnimEnded(std::string curSn, std::string openType) {
    // Stays up until `CheckDailyPopup` has set the flag, which may take the length of the fade and
    // longer if the network is busy.
    GameUI_Notice::EnableEmptyBG(true);
    while (!isCheck_AnimEnded) co_await NextFrame();
    GameUI_Notice::EnableEmptyBG(false);
    // The base class hears of the end of the animation only now, so whatever it starts then is
    // held back as well.
    MenuScene::OnAnimEnded(curSn, openType);
    CenterBackground();
}

Routine ZiVuriScreen02::CheckFirstTutorial() {
    // Covers the screen until the tutorial check is through, and a tenth of a second more.
    GameUI_Notice::EnableTutorialBlackBG(true);
    while (!IsCheckTutorial) co_await NextFrame();
    co_await Seconds(0.1f);
    GameUI_Notice::EnableTutorialBlackBG(false);
}

void ZiVuriScreen02::OnDisable() {
    MenuScene::OnDisable();
    // The routines that would take these away have just ended.
    if (UtilFunction::isShuttingDown() || !SSSceneManager::Instance()) return;
    // The two flags are those the routines wait for: while one is false, its loop cannot have
    // reached the line that takes the cover away.
    if (!isCheck_AnimEnded) GameUI_Notice::EnableEmptyBG(false);
    if (!IsCheckTutorial) GameUI_Notice::EnableTutorialBlackBG(false);
}

// The last stage again

static int LastStageWon() {
    return UserPrefs::PreGetInt("UserPrefs_Lobby_StageAgain");
}

bool ZiVuriScreen02::CheckExploreShoatcut() {
    auto stage = FindRowOf<DataStage_StageBase>(LastStageWon());
    // The remembered number may have no row in the tables, so stage and area are looked up with
    // `FindRowOf`. Having passed here, `ShowLayout_StageAgain` and `GotoStage` can rely on `RowOf`
    // for both.
    return UserData::dStageClearGrades->GetData(LobbyGates::FIRST_STAGE) && stage &&
           FindRowOf<DataStage_AreaBase>(stage->excelData.area);
}

void ZiVuriScreen02::ShowLayout_StageAgain() {
    constexpr int PLAY_AGAIN = 20644, STAGE_AND_DIFFICULTY = 20645;
    // 0 stands for no stage; it hides the button and makes `OnClick_StageAgain` do nothing.
    nStageAgain = CheckExploreShoatcut() ? LastStageWon() : 0;
    UtilFunction::SetUI_ActiveSelf(m_StageAgainButton, nStageAgain > 0);
    if (nStageAgain < 1) return;
    const auto& stage = RowOf<DataStage_StageBase>(nStageAgain)->excelData;
    auto area = RowOf<DataStage_AreaBase>(stage.area);
    auto difficulty = FindRowOf<DataStage_Difficulty>(stage.difficulty);
    // An exploration stage is named with its difficulty, if that has a row. Otherwise area and
    // stage are joined: "Forest" and "1-3" become "Forest 1-3".
    std::string name =
        area->eAreaModeType == AreaModeType::Explore && difficulty
            ? GetMsg(STAGE_AND_DIFFICULTY, {stage.stagename, difficulty->excelData.difficulty_name})
            : area->excelData.areaname + " " + stage.stagename;
    UtilFunction::SetUI_Text(m_StageAgainText, GetMsg(PLAY_AGAIN, {name}));
}

void ZiVuriScreen02::OnClick_StageAgain() {
    if (nStageAgain < 1) return;
    // Has to come before `GotoStage`, or it would close the popups that are opened there.
    SSSceneManager::CloseAllPopUp();
    GotoStage(nStageAgain);
}

void ZiVuriScreen02::GotoStage(int stageID) {
    constexpr char START[] = "ZiVuriPopup_Start_Explore";
    auto stage = RowOf<DataStage_StageBase>(stageID);
    auto area = RowOf<DataStage_AreaBase>(stage->excelData.area);
    // This choice is shared state, and it is filled in before the screens that follow are added.
    auto& choice = *PreLocalStatus::g_SelectStageInfo;
    choice.nAreaIndex = area->excelData.area_index;
    if (area->eAreaModeType == AreaModeType::AwakenDungeon)
        choice.nAreaRootIndex = _tagDEFAULT::AWAKEN_DUNGEON_ROOT_INDEX;
    if (area->eAreaModeType == AreaModeType::RuneDungeon)
        choice.nAreaRootIndex = _tagDEFAULT::RUNE_DUNGEON_ROOT_INDEX;
    choice.nStageIndex = stageID;
    choice.nRID = 0;
    // Exploration gets its stage selection first, so that the start popup is added after it and
    // closing that one leads back to the selection.
    if (area->eAreaModeType == AreaModeType::Explore) {
        UserData::m_nExplore_Difficulty = stage->excelData.difficulty;
        SSSceneManager::AddScreen("ZiVuriPopup_Select_ExploreStage");
    }
    UILoadScene::ShowWaiter(START);
    SSSceneManager::AddScreen(START);
}

// Leaving

void ZiVuriScreen02::OnKeyBack() {
    if (CheckSceneWaitKey()) return;
    // Back undoes the topmost thing first: an open popup, then the hero list, and with neither of
    // them it asks about quitting.
    if (SSSceneManager::GetPopUpCount() > 0) return MenuScene::OnKeyBack();
    auto hero = GetObject().Get<LobbyHero>();
    hero->IsListOpen() ? hero->OnButton_ListClose() : OnGameQuitButton();
}

void ZiVuriScreen02::OnGameQuitButton() {
    // `AppQuit` is handed over as the answer's action and not called here.
    Ask(this, GetMsg("System_Exit_Game"), &UtilFunction::AppQuit);
}
