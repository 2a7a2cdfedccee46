/*
 * Runs the buttons for automatic play, its preferred target and repeated battles. The saved choice
 * in UserData is copied to GameManager::m_bAuto, where UpdateHeroAuto lets the mode override it
 * before it reaches the units and the buttons. A tap made while a unit is acting is remembered and
 * carried out by OnUpdate once the action is over. The preferred target is kept apart from this,
 * in the stage's settings.
 */
#include "battle/hud/controls/AutoPlayButtons.h"

#include "battle/ai/UnitSkills.h"
#include "battle/field/MapCues.h"
#include "battle/field/map/MapRanges.h"
#include "battle/flow/BattleOptions.h"
#include "battle/flow/BattleParts.h"
#include "battle/flow/ScreenCues.h"
#include "battle/hud/controls/BattleExits.h"
#include "battle/hud/controls/InGameOptionManager.h"
#include "battle/rules/UnitOrders.h"
#include "data/ResManagerMessage.h"
#include "engine/base/Clock.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/CanvasGroup.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/scenes/SSSceneManager.h"
#include "net/Tuning.h"
#include "state/account/SessionChoices.h"
#include "state/stage/BattleResultData.h"
#include "state/stage/PreLocalStatus.h"
#include "state/stage/StageClearGrade.h"
#include "state/stage/StageStore.h"
#include "state/stage/TowerStageData.h"
#include "ui/overlays/UIToastMsg.h"
#include "ui/overlays/UITouchEffect.h"
#include "util/hero/InstantHero.h"
#include "util/stage/StageQueries.h"

using namespace BattleExits;
using PreLocalStatus::g_SelectStageInfo;
using ResManagerMessage::GetMsg;

COMPONENT(AutoPlayButtons, Component)
FIELDS(m_sGameAutoBtn, m_sGameAutoBtnIcon, m_targetMark, m_autoText, m_sRepeatText, m_sGameAutoTargetBtn,
       m_sRepeatBtn)
HANDLERS(OnAutoClick, OnAutoTargetClick, OnRepeatWarClick)
NEEDS(m_sGameAutoBtn, m_sGameAutoBtnIcon, m_targetMark, m_autoText, m_sRepeatText, m_sGameAutoTargetBtn,
      m_sRepeatBtn);

void DimUnless(Object& button, bool isOpen) {
    button.GetOrAdd<CanvasGroup>()->SetAlpha(isOpen ? 1 : 0.4f);
}

// Steps through a cycle that depends on the mode. Against players it goes 0, 1, 0; in a raid 0, 1,
// 2, 4, 3, 0; elsewhere 0, 1, 2, 3, 0. Any other number leads back to 0.
NextAutoTarget NextAutoTarget::After(int target, bool isAgainstPlayers, bool isRaid) {
    constexpr NextAutoTarget OWN_CHOICE{0, 22136}, ANYBODY{1, 25098}, MINIONS{2, 22137}, BOSS{3, 22138},
        RAID_BOSS{3, 22445}, BOSS_PARTS{4, 22444};
    if (target == OWN_CHOICE.target) return ANYBODY;
    if (target == ANYBODY.target) return isAgainstPlayers ? OWN_CHOICE : MINIONS;
    if (target == MINIONS.target) return isRaid ? BOSS_PARTS : BOSS;
    return target == BOSS_PARTS.target ? RAID_BOSS : OWN_CHOICE;
}

void AutoPlayButtons::OnEnable() {
    Listen(g_Screen->OptionsLoaded, &AutoPlayButtons::OnOptionsLoaded);
    Listen(g_Screen->ReloadAutoInfo, &AutoPlayButtons::ReloadAutoInfo);
    Listen(g_Screen->ArrangementAnnounced, &AutoPlayButtons::OnArrangement);
    Listen(g_Screen->PlayAnnounced, &AutoPlayButtons::OnPlay);
}

void AutoPlayButtons::OnUpdate() {
    constexpr float DEGREES_A_SECOND = 180;
    Ref<GameManager> game = GameManager::GetInstance();
    if (game && !game->m_bAuto) UITouchEffect::KeepAwake();  // the player may think as long as it takes
    // The icon makes half a turn a second in game time, so it spins faster when the battle does.
    // The remainder is taken before the conversion to float, which keeps the angle small and exact
    // in a long session.
    if (game && game->m_bAuto)
        m_sGameAutoBtnIcon->GetObject().SetAngle(
            static_cast<float>(std::fmod(-Clock::GameTime() * DEGREES_A_SECOND, 360)));
    // Carries out a remembered tap in the first update in which no action blocks it. OnAutoClick
    // then makes its own checks again, since the battle may have ended meanwhile.
    if (!m_bTempAuto || CheckAutoDisableState()) return;
    m_bTempAuto = false;
    OnAutoClick();
}

// The labyrinth overwrites the saved choice itself. The repeat button comes last because a
// repeated run turns automatic play on, whatever was loaded before.
void AutoPlayButtons::OnOptionsLoaded() {
    if (GameManager::Mode() == AreaModeType::LabyrinthDungeon) UserData::m_bSaveIngameAuto = true;
    ReloadAutoInfo(false);
    UpdateRepeatBtn();
}

void AutoPlayButtons::ReloadAutoInfo(bool arrangeMode) {
    GameManager::GetInstance()->m_bAuto = UserData::m_bSaveIngameAuto;
    UpdateHeroAuto(arrangeMode);
}

void AutoPlayButtons::SetAuto(bool isOn) {
    UserData::m_bSaveIngameAuto = isOn;
    ReloadAutoInfo(false);
}

void AutoPlayButtons::UpdateHeroAuto(bool arrangeMode) {
    GameManager& game = *GameManager::GetInstance();
    // These overrides change only the flag of this battle. The saved choice stays as it was and
    // counts again in the next mode that allows it.
    if (game.m_eAreaModeType == AreaModeType::LabyrinthDungeon)
        game.m_bAuto = true;
    else if (game.m_eAreaModeType == AreaModeType::TrainnigStage || GameManager::IsReplay() ||
             IsLiveArenaStage())
        game.m_bAuto = false;

    for (const Ref<PlayerBase>& unit : PlayerManager::GetAllUnit()) {
        // In the live arena both sides get the flag; elsewhere the opponents keep their own.
        if (unit->m_bPlayerTeam || IsLiveArenaStage()) unit->m_bAuto = game.m_bAuto;
        // With automatic play off a chosen target point has no more use. The exchange clears it
        // and tells whether there was one, so the mark is removed only where it was set.
        if (!game.m_bAuto && std::exchange(unit->m_nTargetPoint, 0) != 0)
            g_Map->showAutoTargetEffect(unit, false);
    }
    DrawAuto();
    updateAutoTargetBtn();
    // While heroes are being arranged, the buttons that belong to a turn are left alone.
    if (arrangeMode) return;

    Ref<PlayerBase> acting = PlayerManager::GetInstance()->GetCurrentTurnPlayer();
    // This only ever switches the pass button off. Bringing it back for a waiting unit is left to
    // ToggleDuringTurn.
    if (!acting || !acting->m_bPlayerTeam || acting->m_bAuto)
        InGameOptionManager::GetInstance()->UpdatePassTurnAndInfoBtn(false);
    SetActiveAutoTargetBtn(true);
}

void AutoPlayButtons::DrawAuto() {
    const GameManager& game = *GameManager::GetInstance();
    Color ink = *Color::Parse(game.m_bAuto ? "#2b1a05" : "#f3ead2");
    m_sGameAutoBtn->SetSprite(game.m_bAuto ? "GoldButton" : "BlueButton");
    m_sGameAutoBtnIcon->SetColor(ink);
    // OnUpdate turns the icon only while automatic play is on, so without this it would stop at a
    // slant when switched off.
    m_sGameAutoBtnIcon->GetObject().SetAngle(0);
    m_autoText->SetColor(ink);
    DimUnless(m_sGameAutoBtn->GetObject(), game.CheckOpenAutoOption());
    DimUnless(*m_sGameAutoTargetBtn, game.CheckOpenAutoOption());
}

// No current unit counts as busy too, so a caller that gets false may use the current unit without
// a check. An opponent's turn doesn't block.
bool AutoPlayButtons::CheckAutoDisableState() {
    Ref<PlayerBase> unit = PlayerManager::GetInstance()->GetCurrentTurnPlayer();
    return !unit || (unit->m_bPlayerTeam && (unit->m_sAct == ACT::MOVEING || unit->m_sAct == ACT::ATTACK ||
                                             unit->m_sAct == ACT::PASS));
}

// The refusals come first, and those with a reason to tell show it. Past them, a tap outside a
// running battle only saves the choice and applies it, a tap during an action waits for OnUpdate,
// and any other takes effect in the middle of the turn.
void AutoPlayButtons::OnAutoClick() {
    constexpr int ALWAYS_IN_LABYRINTH = 40305, ALWAYS_WHEN_REPEATED = 21312;
    const GameManager& game = *GameManager::GetInstance();
    if (game.m_eAreaModeType == AreaModeType::TrainnigStage) return;
    if (!game.m_bGameStart && BattleOptions::GetIngameTutorial()) return;
    if (!game.CheckOpenAutoOption()) return ToastLocked(AUTO_IS_LOCKED, OPENS_SETTINGS);
    if (game.m_eAreaModeType == AreaModeType::LabyrinthDungeon)
        return UIToastMsg::ShowAtAnySpeed(ALWAYS_IN_LABYRINTH);
    if (GameManager::IsRepeatRun()) return UIToastMsg::ShowAtAnySpeed(ALWAYS_WHEN_REPEATED);

    if (!IsRunning())
        SetAuto(!game.m_bAuto);
    else if (CheckAutoDisableState())
        m_bTempAuto = true;
    else
        ToggleDuringTurn();
}

// Needs a current unit, which OnAutoClick has made sure of through CheckAutoDisableState.
void AutoPlayButtons::ToggleDuringTurn() {
    Ref<PlayerBase> unit = PlayerManager::GetInstance()->GetCurrentTurnPlayer();
    bool isOn = !GameManager::GetInstance()->m_bAuto;
    // Asked before SetAuto hands the new choice to the units, so that it describes the turn as it
    // was at the tap.
    bool awaitsPlayer = unit->m_bPlayerTeam && unit->IsAwaitingOrders();
    SetAuto(isOn);
    // The player may already have begun to choose. The unit is put back to the choice of a move,
    // with the skill slot that automatic play picks, and its range is drawn anew for that slot
    // before it is announced as selected.
    if (isOn && awaitsPlayer) {
        UnitOrders::updateActionState(*unit, ACT::MOVEHILIGHT, false, {});
        unit->setSkillSlot(UnitSkills::getAutoPlayerSkillSlot(*unit));
        MapRanges::DrawMoveHexbyMoveRange(unit, unit->m_sInstantHero->GetMoveRange(*unit), true);
        g_Screen->OnUnitSelected(unit);
    }
    // SetAuto can only have hidden the pass button, so it is shown again here when the player
    // takes over a unit that still waits for orders.
    InGameOptionManager::GetInstance()->UpdatePassTurnAndInfoBtn(awaitsPlayer && !unit->GetAutoState());
}

void AutoPlayButtons::SetActiveAutoTargetBtn(bool bActive) {
    // Asking for the button isn't enough: it has no meaning while automatic play is off, and stays
    // hidden then.
    m_sGameAutoTargetBtn->SetActive(bActive && GameManager::GetInstance()->m_bAuto);
    updateAutoTargetBtn();
}

void AutoPlayButtons::updateAutoTargetBtn() {
    bool isRaid = GameManager::Mode() == AreaModeType::BossRaidDungeon;
    // The position in the list is the saved target number. Only a raid has different pictures for
    // 3 and 4.
    const std::array faces{"i_be_target_e", "i_be_target_m", "i_be_target",
                           isRaid ? "i_be_target_boss_b" : "i_be_target_boss",
                           isRaid ? "i_be_target_boss_a" : "i_be_target_boss"};
    // A negative number becomes a huge one in this conversion, so the single comparison below
    // catches both ends of the range and falls back to picture 1.
    auto target = static_cast<size_t>(g_SelectStageInfo->GetIngameSetting_Target());
    m_targetMark->SetSprite(faces[target < faces.size() ? target : 1]);
}

void AutoPlayButtons::OnAutoTargetClick() {
    constexpr int NOW_PREFERS = 25022;
    using enum AreaModeType;
    if (!IsRunning()) return;
    AreaModeType mode = GameManager::Mode();
    auto next =
        NextAutoTarget::After(g_SelectStageInfo->GetIngameSetting_Target(),
                              mode == PVPDungeon || mode == Guild_PVP_Dungeon, mode == BossRaidDungeon);
    // Both settings are saved together, so the health limit for skills is read and passed on
    // unchanged.
    g_SelectStageInfo->SaveIngameSetting(next.target, g_SelectStageInfo->GetIngameSetting_UseSkillHPPecent());
    updateAutoTargetBtn();
    UIToastMsg::ShowAtAnySpeed(GetMsg(NOW_PREFERS, {GetMsg(next.text)}));
}

/// How far the run is; empty where there is none, or none may be.
static std::string RepeatText(const GameManager& game) {
    constexpr int CLIMBING = 22433, DONE_AND_LEFT = 21290, ALL_STARS = 3;
    // All of these must hold: a repeated run, a known area whose mode can be repeated, and the
    // stage cleared that opens the feature.
    auto area = game.Area();
    if (!GameManager::IsRepeatRun() || !area || !UtilFunction::checkRepeatWarMode(area) ||
        !GameManager::HasCleared(Tuning("c_button_repeat_battle_open")))
        return {};
    // The tower has no number of runs to count; it shows the floor above the current one, so 11
    // gives 12.
    if (area->eAreaModeType == AreaModeType::TowerDungeon)
        return GetMsg(CLIMBING, {UserData::sTowerStageData->GetCurrentFloor(area) + 1});

    auto grade = UserData::dStageClearGrades->GetData(game.StageIndex());
    // A stage without a grade has no run to show, and one in Explore needs its three stars.
    if (!grade || (area->eAreaModeType == AreaModeType::Explore && grade->nTotalStar < ALL_STARS)) return {};
    const AutoWarSettingData& run = *g_SelectStageInfo->sRepeatWarSettingData;
    // With 10 runs set and 4 remaining, the text gets 6 done and 4 left.
    return GetMsg(DONE_AND_LEFT, {run.nSaveAutoCount - run.nRemainRepeatWarCount, run.nRemainRepeatWarCount});
}

void AutoPlayButtons::UpdateRepeatBtn() {
    std::string text = RepeatText(*GameManager::GetInstance());
    m_sRepeatBtn->SetActive(!text.empty());
    m_sRepeatText->SetText(text);
    // A repeated run plays by itself, so this also overwrites the saved choice.
    if (!text.empty()) SetAuto(true);
}

void AutoPlayButtons::OnRepeatWarClick() {
    if (!IsRunning()) return;
    GameManager& game = *GameManager::GetInstance();
    game.SetGamePlayStatus(GamePlayStutas::NoTouch);  // time goes on for what is bought and shown over it
    auto closed = [this](SSController&) {
        // Play is resumed first; then the button is drawn again, as the popup may have started,
        // changed or ended the run.
        Resume();
        UpdateRepeatBtn();
    };
    SSSceneManager::PopUp("ZiVuriPopup_AutoWarSetting",
                          List{game.StageIndex(), game.m_sBattleResultData->nRID}, {}, Safe(closed));
}
