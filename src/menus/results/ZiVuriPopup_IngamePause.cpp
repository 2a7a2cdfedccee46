/*
 * Draws a battle's pause menu from the running mode and carries out its buttons. An ordinary close
 * lets OnDisable bring back the battle's speed. Giving up or leaving training goes through
 * CloseForGood, which sets m_bExit so that OnDisable leaves the speed alone. The two settings
 * buttons open the same popup and differ only in the tab they store first.
 */
#include "menus/results/ZiVuriPopup_IngamePause.h"

#include "battle/field/GameManager.h"
#include "battle/flow/BattleOptions.h"
#include "battle/hud/TurnDisplay.h"
#include "battle/hud/controls/BattleExits.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "engine/base/Clock.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/adventure/Progress.h"
#include "state/Defaults.h"
#include "state/account/ScreenChoices.h"
#include "state/account/SessionChoices.h"
#include "ui/overlays/UITouchEffect.h"
#include "ui/popups/Ask.h"
#include "util/stage/FloorText.h"

COMPONENT(ZiVuriPopup_IngamePause, MenuScene)
FIELDS(m_pauseText, m_goesOn, m_stageText, m_exitBtnText, m_exitBtn, m_settingBtn, m_ingameSettingBtn)
HANDLERS(OnButton_Back, OnButton_Exit, OnButton_Setting, OnButton_IngameSetting, OnButton_ScreenLock)
NEEDS(m_pauseText, m_goesOn, m_stageText, m_exitBtnText, m_exitBtn, m_settingBtn, m_ingameSettingBtn);

static std::string PausedStageText(const GameManager& game) {
    auto stage = game.Stage();
    auto area = game.Area();
    if (!stage || !area) return {};
    const std::string& areaName = area->excelData.areaname;
    using enum AreaModeType;
    switch (area->eAreaModeType) {
        case Explore:
            return Adventure::TitleOfStoryStage(stage->excelData);
        case TowerDungeon:
        case LabyrinthDungeon:
            return TurnDisplay::GetRoundString(*stage, *area);
        case GuildDungeon:
        case PVPDungeon:
        case RealTime_PVPDungeon:
        case Guild_Raid:
            return areaName;
        case ElementDungeon:
            // The floor comes from the battle's nRID here, not from the stage's row.
            return PlaceText(areaName, FloorText(GameManager::Battle().nRID));
        case TrainnigStage:
            return {};
        default:
            return PlaceText(areaName, stage->excelData.stagename);
    }
}

static void OpenBattleSettings(int tab) {
    // The popup is opened without parameters, so the tab has to be stored before it.
    ScreenChoices::m_SelectIngameSettingTabMenu = tab;
    SSSceneManager::CheckPopUp("ZiVuriPopup_IngameSetting");
}

void ZiVuriPopup_IngamePause::Draw() {
    constexpr int END_REPLAY = 22720, LEAVE_BATTLE = 22596;
    Ref<GameManager> game = GameManager::GetInstance();
    if (!game) return;
    bool isLive = BattleExits::IsLiveArenaStage(), isReplay = GameManager::IsReplay();
    // In a timed mode m_goesOn takes the place of the pause text; one of the two is shown, not
    // both.
    bool isTimed = isLive || GameManager::Mode() == AreaModeType::Guild_PVP_Dungeon;
    m_pauseText->GetObject().SetActive(!isTimed);
    m_goesOn->SetActive(isTimed);
    m_stageText->SetText(PausedStageText(*game));
    m_exitBtnText->SetText(ResManagerMessage::GetMsg(isReplay ? END_REPLAY : LEAVE_BATTLE));
    m_exitBtn->SetActive(game->CheckOpenExit());
    // Both settings buttons follow one rule, and a live arena stage or a replay hides them even
    // where the auto option is open.
    for (auto& button : {m_settingBtn, m_ingameSettingBtn})
        button->SetActive(game->CheckOpenAutoOption() && !isLive && !isReplay);
}

void ZiVuriPopup_IngamePause::OnDisable() {
    MenuScene::OnDisable();
    // The scale returns to 1 however the popup goes away. The battle's own speed is put back on
    // top of that only if the player stays, and after the game is over only if the battle can
    // still be left.
    Clock::SetTimeScale(1);
    Ref<GameManager> game = GameManager::GetInstance();
    if (!m_bExit && game && (!game->m_bGameOver || BattleExits::CanBeLeft()))
        BattleOptions::UpdateGameSpeed();
}

void ZiVuriPopup_IngamePause::CloseForGood() {
    // This must come before the close, since OnDisable reads it to decide about the speed.
    m_bExit = true;
    SSSceneManager::CheckSceneClose("ZiVuriPopup_IngamePause");
}

void ZiVuriPopup_IngamePause::OnButton_Exit() {
    using namespace BattleExits;
    auto giveUp = [this] {
        CloseForGood();
        GiveUp(_tagGAME_RESULT_TYPE::LOSE);
    };
    // The order of these checks is the rule. Training leaves at once, and a replay gives up at
    // once, both without a question. Other battles first need OPEN_BATTLE_EXIT to be cleared,
    // which otherwise brings the locked toast, and then the player's answer.
    if (GameManager::Mode() == AreaModeType::TrainnigStage) {
        CloseForGood();
        return LeaveTraining();
    }
    if (GameManager::IsReplay()) return giveUp();
    if (!GameManager::HasCleared(_tagDEFAULT::OPEN_BATTLE_EXIT))
        return ToastLocked(MENU_IS_LOCKED, _tagDEFAULT::OPEN_BATTLE_EXIT);
    // If the battle can't be left, the press does nothing and the popup stays open.
    if (CanBeLeft()) Ask(this, GiveUpQuestion(), giveUp);
}

void ZiVuriPopup_IngamePause::OnButton_Setting() {
    constexpr int GENERAL_TAB = 1;
    OpenBattleSettings(GENERAL_TAB);
}

void ZiVuriPopup_IngamePause::OnButton_IngameSetting() {
    constexpr int BATTLE_TAB = 0;
    OpenBattleSettings(BATTLE_TAB);
}

void ZiVuriPopup_IngamePause::OnButton_ScreenLock() {
    // The black screen is not asked for while the waiter is showing, but the popup closes either
    // way.
    if (!UITouchEffect::IsShowingWaiter()) UITouchEffect::SetBlackScreen(true, false);
    Close();
}
