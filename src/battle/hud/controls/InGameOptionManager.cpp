/*
 * Switches the battle's buttons on, off or dim as the battle moves on, and answers their presses.
 * Screen and HUD events registered in OnEnable drive what is shown: the mode comes in, options
 * load, units are arranged, play begins, a round ends. The rules by mode are asked anew at these
 * moments instead of being stored. Press handlers test the state of the battle themselves, so a
 * button that is still visible at a wrong moment has no effect. Where a handler calls Hold before
 * a popup, it also hands over Resume, which sets the battle going again.
 */
#include "battle/hud/controls/InGameOptionManager.h"

#include "battle/field/HudCues.h"
#include "battle/field/TurnManager.h"
#include "battle/flow/ArrangementManager.h"
#include "battle/flow/BattleParts.h"
#include "battle/flow/ScreenCues.h"
#include "battle/hud/controls/AutoPlayButtons.h"
#include "battle/hud/controls/BattleExits.h"
#include "battle/hud/controls/LiveOrders.h"
#include "battle/hud/panels/IngameInfoManager.h"
#include "data/ResManagerMessage.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "framework/AudioController.h"
#include "framework/scenes/SSSceneManager.h"
#include "net/Tuning.h"
#include "state/Defaults.h"
#include "ui/popups/Ask.h"

using namespace BattleExits;

COMPONENT(InGameOptionManager, Component)
FIELDS(m_shown, m_sPassBtn, m_sInfoBtn, m_sDrawBtn, m_sAutoBtn, m_sSpeedBtn, m_sCameraBtn, m_sGameChatBtn,
       m_sGameExitBtn, m_sGameSettingBtn, m_settingMark)
HANDLERS(OnPassClick, OnDrawClick, OnExitClick, OnAutoBackgroundExitClick, OnButtonSetting, OnButtonChat,
         OnButton_Info)
NEEDS(m_shown, m_sPassBtn, m_sInfoBtn, m_sDrawBtn, m_sAutoBtn, m_sSpeedBtn, m_sCameraBtn, m_sGameChatBtn,
      m_sGameExitBtn, m_sGameSettingBtn, m_settingMark);

static bool IsTraining() {
    return GameManager::Mode() == AreaModeType::TrainnigStage;
}

void InGameOptionManager::OnEnable() {
    Listen(g_Screen->InitTurnUI, &InGameOptionManager::OnModeKnown);
    Listen(g_Screen->OptionsLoaded, &InGameOptionManager::OnOptionsLoaded);
    Listen(g_Screen->ArrangementAnnounced, &InGameOptionManager::OnArrangement);
    Listen(g_Screen->PlayAnnounced, &InGameOptionManager::OnPlay);
    Listen(g_Screen->ClearHeroTurnUI, &InGameOptionManager::OnRoundOver);
    Listen(g_Screen->OnExitClick, &InGameOptionManager::OnExitClick);
    Listen(g_Hud->UpdatePassTurnAndInfoBtn, &InGameOptionManager::UpdatePassTurnAndInfoBtn);
}

void InGameOptionManager::Show(bool isShown) {
    m_shown->SetActive(isShown);
}

// ActiveChatButton returns this same answer, so a change here also shows or hides the chat button.
bool InGameOptionManager::ActiveAutoButton() const {
    return !GameManager::IsReplay() && !IsLiveArenaStage();
}

bool InGameOptionManager::ActiveSpeedButton() const {
    return !IsLiveArenaStage();
}

// The exit button is for training alone; in other modes the way out leads through the settings
// button.
void InGameOptionManager::OnModeKnown() {
    m_sAutoBtn->SetActive(ActiveAutoButton());
    m_sSpeedBtn->SetActive(ActiveSpeedButton());
    m_sGameChatBtn->SetActive(ActiveChatButton());
    m_sGameExitBtn->GetObject().SetActive(IsTraining());
    if (GameManager::IsReplay()) m_settingMark->SetSprite("Sign_Exit");  // the replay has its own pause
}

void InGameOptionManager::OnOptionsLoaded() {
    const GameManager& game = *GameManager::GetInstance();
    DimUnless(m_sGameExitBtn->GetObject(), game.CheckOpenExit());
    // In training the button stays bright even when the auto option is not open yet. A press makes
    // its own test, of the cleared stage, in OnButtonSetting.
    DimUnless(m_sGameSettingBtn->GetObject(), game.CheckOpenAutoOption() || IsTraining());
    m_sGameSettingBtn->GetObject().SetActive(true);
}

void InGameOptionManager::OnArrangement() {
    for (auto& button : {m_sAutoBtn, m_sSpeedBtn, m_sCameraBtn}) button->SetActive(false);
    SetActiveInfoBtn(true);
}

void InGameOptionManager::OnPlay() {
    m_sAutoBtn->SetActive(ActiveAutoButton());
    m_sSpeedBtn->SetActive(ActiveSpeedButton());
    SetActiveInfoBtn(false);
}

// bActive is only a wish: training, replays and the real-time arena keep the button hidden even
// when a caller passes true.
void InGameOptionManager::SetActiveInfoBtn(bool bActive) {
    m_sInfoBtn->SetActive(bActive && !IsTraining() && !GameManager::IsReplay() &&
                          GameManager::Mode() != AreaModeType::RealTime_PVPDungeon);
}

void InGameOptionManager::UpdatePassTurnAndInfoBtn(bool bEnable) {
    m_sPassBtn->SetActive(bEnable && !GameManager::IsReplay());
    SetActiveInfoBtn(bEnable);
    // Reads the pass button's state, so it must come after the line that sets it. The limit is
    // inclusive: with a tuning value of 5, the button appears at 5 turns left but not at 6.
    m_sDrawBtn->SetActive(m_sPassBtn->ActiveSelf() && GameManager::Mode() == AreaModeType::PVPDungeon &&
                          TurnManager::GetInstance()->GetRemainTurn() <= Tuning("c_arena_show_draw_turn"));
}

// Works only for a unit of the player's team that awaits orders and is not on auto; otherwise the
// press is dropped without a message.
void InGameOptionManager::OnPassClick() {
    Ref<PlayerBase> unit = PlayerManager::GetInstance()->GetCurrentTurnPlayer();
    if (!IsRunning() || GameManager::IsReplay() || !unit) return;
    if (!unit->m_bPlayerTeam || !unit->IsAwaitingOrders()) return;
    if (unit->GetAutoState()) return;
    // The button stays until the turn ends: the request may get lost.
    if (GameManager::Mode() == AreaModeType::RealTime_PVPDungeon) return LiveOrders::Pass();
    AudioController::PlayEffect("CLICK_passturn");
    // Here the pass takes effect at once, so the buttons are hidden straight away. The real-time
    // arena has returned above and waits for its server instead.
    unit->SetPlayerAction(ACT::PASS);
    UpdatePassTurnAndInfoBtn(false);
}

void InGameOptionManager::OnDrawClick() {
    constexpr int REALLY_DRAW = 21152;
    if (!IsRunning()) return;
    // The battle is held before the question opens, so each way out of it must end in GiveUp or
    // Resume.
    Hold();
    Ask(this, ResManagerMessage::GetMsg(REALLY_DRAW), [] { GiveUp(_tagGAME_RESULT_TYPE::DRAW); }, Resume);
}

void InGameOptionManager::OnExitClick() {
    if (IsTraining()) return LeaveTraining();
    OnButtonSetting();
}

void InGameOptionManager::OnAutoBackgroundExitClick() {
    if (SSSceneManager::IsSceneActive("ZiVuriPopup_Story") ||
        SSSceneManager::IsSceneActive("ZiVuriPopup_IngameTutorial_New") || !m_sGameExitBtn->IsActive())
        return;
    // While units are still being arranged, leaving needs no question: the arranging is just
    // stopped.
    if (IsArranging()) return ArrangementManager::GetInstance()->StopArrangeMode();
    Ask(this, GiveUpQuestion(), LeaveTraining, Resume);
}

void InGameOptionManager::OnButtonSetting() {
    // This test comes before the one for the lock, so that no toast appears at a moment when the
    // popup could not open anyway.
    if (!CanBeLeft()) return;
    if (!GameManager::HasCleared(OPENS_SETTINGS)) return ToastLocked(MENU_IS_LOCKED, OPENS_SETTINGS);
    // A real-time battle is shared with another player and runs on beneath the popup. Resume is
    // handed over in that mode too, though nothing was held.
    if (GameManager::Mode() != AreaModeType::RealTime_PVPDungeon) Hold();
    SSSceneManager::CheckPopUp("ZiVuriPopup_IngamePause", {}, {}, Safe([](SSController&) { Resume(); }));
}

void InGameOptionManager::OnButtonChat() {
    if (CanBeLeft()) ToggleChat();
}

bool InGameOptionManager::OnInfoBtnClick() {
    const GameManager& game = *GameManager::GetInstance();
    const PlayerManager& units = *PlayerManager::GetInstance();
    GamePlayStutas status = game.GetGamePlayerStatus();
    // Two separate rules: while arranging, the player status must be Arrange or Play; otherwise
    // the game must be completely ready and its round running.
    if (IsArranging() ? status != GamePlayStutas::Arrange && status != GamePlayStutas::Play
                      : game.GetGameReadyStatus() != GameReadyStatus::Complete || !IsRunning())
        return false;

    Ref<PlayerBase> unit =
        IsArranging() ? units.GetPlayerTeamFirstPlayerBase() : units.GetCurrentTurnPlayer();
    // Compares by the order of the ACT values: whatever stands after ATTACKHILIGHT counts as busy.
    // A new value put into that enum can therefore change when the details open.
    if (!unit || !unit->m_bPlayerTeam || unit->m_sAct == ACT::MOVEING || unit->m_sAct > ACT::ATTACKHILIGHT)
        return false;
    // Auto play bars the details only once the battle runs, not while arranging.
    if (!IsArranging() && unit->m_bAuto) return false;
    IngameInfoManager::GetInstance()->Open(unit);
    return true;
}
