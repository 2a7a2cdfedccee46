/*
 * Drives the extra HUD of a replay from three signals and a check in each frame. OnEnable
 * subscribes only in a replay, and Init fills the team panels and activates m_shown, without which
 * OnLateUpdate does nothing. The replay button resumes at once or toggles a request,
 * bReserveInfoBtn, which OnLateUpdate tries to carry out. m_showsPause is the state last drawn;
 * ShowPaused runs when the game's own state differs from it.
 */
#include "battle/hud/replay/UIArenaReplayManager.h"

#include "battle/field/FlowCues.h"
#include "battle/field/GameManager.h"
#include "battle/field/HudCues.h"
#include "battle/field/PlayerManager.h"
#include "battle/field/TurnManager.h"
#include "battle/flow/ScreenCues.h"
#include "battle/hud/controls/InGameOptionManager.h"
#include "battle/hud/panels/IngameInfoManager.h"
#include "battle/hud/replay/SlotArenaTeam.h"
#include "battle/hud/replay/SlotReplayKillLogCard.h"
#include "data/ResManagerMessage.h"
#include "data/stage/arena/DataStage_Arena_Stat_Adjust.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/AudioController.h"
#include "framework/elements/Hierarchy.h"
#include "framework/elements/UiElements.h"
#include "state/arena/ReplayData.h"

using ResManagerMessage::GetMsg;

COMPONENT(UIArenaReplayManager, Component)
FIELDS(m_shown, m_content, m_goLeaderSkillBtn, m_CurrentTeamUI, AttackTeamUI, DefenseTeamUI, TurnText,
       m_CurrentTeamText, m_ReplayBtn, m_CurrentTeamBG, m_SlotItemCard)
HANDLERS(OnButtonReplay, OnButtonLeaderSkill)
NEEDS(m_shown, m_content, m_goLeaderSkillBtn, m_CurrentTeamUI, AttackTeamUI, DefenseTeamUI, TurnText,
      m_CurrentTeamText, m_CurrentTeamBG, m_SlotItemCard);

static bool IsReplayPaused() {
    return GameManager::GetInstance()->GetGamePlayerStatus() == GamePlayStutas::Info;
}

void UIArenaReplayManager::OnEnable() {
    if (!GameManager::IsReplay()) return;
    Listen(g_Screen->OptionsLoaded, &UIArenaReplayManager::Init);
    Listen(g_Flow->TurnDecided, &UIArenaReplayManager::UpdateCurrentTeamUI);
    Listen(g_Hud->AddKillLog, &UIArenaReplayManager::AddKillLog);
}

void UIArenaReplayManager::Init() {
    const ReplayData& fight = *GameManager::Battle().sReplayData;
    m_shown->SetActive(true);
    AttackTeamUI->InitTeamHP(true, fight.sAttackerName);
    DefenseTeamUI->InitTeamHP(false, fight.sDefenderName);
    UpdateReplayBtn();
    UpdateCurrentTeamUI();
}

void UIArenaReplayManager::OnLateUpdate() {
    if (!m_shown->ActiveSelf()) return;
    UtilFunction::SetUI_TextNumber(TurnText, TurnManager::GetInstance()->GetRemainTurn());
    // The request stands until OnInfoBtnClick returns true, so a halt refused in one frame is
    // tried again in the next.
    if (bReserveInfoBtn) bReserveInfoBtn = !InGameOptionManager::GetInstance()->OnInfoBtnClick();
    if (IsReplayPaused() != m_showsPause) ShowPaused(IsReplayPaused());  // the back key ends a halt, too
}

void UIArenaReplayManager::UpdateCurrentTeamUI() {
    constexpr int ATTACKERS_TURN = 22784, DEFENDERS_TURN = 22785;
    const Color BLUE{0.17f, 0.3f, 0.6f, 0.9f}, RED{0.62f, 0.16f, 0.24f, 0.9f};
    Ref<PlayerBase> unit = PlayerManager::GetInstance()->GetCurrentTurnPlayer();
    // The player's team stands for the attacker here, and so does the case in which no unit has
    // the turn.
    bool bIsUserTeam = !unit || unit->m_bPlayerTeam;
    m_CurrentTeamBG->SetColor(bIsUserTeam ? BLUE : RED);
    m_CurrentTeamText->SetText(GetMsg(bIsUserTeam ? ATTACKERS_TURN : DEFENDERS_TURN));
}

void UIArenaReplayManager::UpdateReplayBtn() {
    // The picture tells what a press will do. A halt still pending shows "Play" already, because
    // another press withdraws it.
    UtilFunction::SetUI_SetImage(m_ReplayBtn, m_showsPause || bReserveInfoBtn ? "Play" : "Pause");
    m_goLeaderSkillBtn->SetActive(m_showsPause);
}

// While the battle is halted, a press asks to end that, and the picture follows once OnLateUpdate
// sees the change. Otherwise it flips the request, so two presses before the halt cancel out.
void UIArenaReplayManager::OnButtonReplay() {
    if (IsReplayPaused())
        IngameInfoManager::GetInstance()->OnInfoBtnClick();
    else
        bReserveInfoBtn = !bReserveInfoBtn;
    UpdateReplayBtn();
}

void UIArenaReplayManager::OnButtonLeaderSkill() {
    IngameInfoManager::GetInstance()->OnBuffBtnClick();
}

void UIArenaReplayManager::ShowPaused(bool isPaused) {
    constexpr int ARENA = 1, ALL_HAVE_GROWN = 21155;
    // Set before UpdateReplayBtn, which reads it for both the picture and the leader skill button.
    m_showsPause = isPaused;
    UpdateReplayBtn();
    m_CurrentTeamUI->SetActive(!isPaused);
    // The list keeps the cards of the whole replay, so a halt brings back those that have faded.
    // Resuming hides them all, including one whose slide the halt cut short.
    for (const Ref<SlotReplayKillLogCard>& card : m_lKillLogCard) card->ShowCard(isPaused);
    if (!isPaused) return g_Screen->DisibleIngameTip();
    int turnsLeft = TurnManager::GetInstance()->GetRemainTurn();
    // A tip is drawn only if the table has a row for this number of turns left.
    if (auto growth = DataStage_Arena_Stat_Adjust::Instance()->FindStatAdjustByTurn(ARENA, turnsLeft))
        g_Hud->DrawIngameTip(GetMsg(ALL_HAVE_GROWN, {growth->excelData.arena_stat_msg_number_01,
                                                     growth->excelData.arena_stat_msg_number_02}),
                             Color());
}

void UIArenaReplayManager::AddKillLog(Ref<PlayerBase> sAttackerHero, Ref<PlayerBase> sDefenderHero) {
    auto card = UtilFunction::AddChild(m_content, m_SlotItemCard);
    card->GetObject().SetActive(true);
    // Kept after it has faded, because ShowPaused shows it again.
    m_lKillLogCard.push_back(card);
    m_lKillLogCard.back()->SetCardData(*sAttackerHero, *sDefenderHero);
    AudioController::PlayEffect("ARENA_replay_slide_popup");
}
