/*
 * Controls what lies over or behind the whole HUD: the banner of a round, the curtain between two
 * maps, the mood picture and the dark shade for highlights. Four cues of the screen call its
 * methods. `SweepCurtain` is a routine that others run, and at its end it sends the `CreateRound`
 * cue itself, which comes back to this class for the banner and also reaches the other parts of
 * the HUD that listen to it.
 */
#include "battle/hud/UIObjectManager.h"

#include "battle/camera/InGameCameraControl.h"
#include "battle/camera/ZP_Test_FlotFallow.h"
#include "battle/field/GameManager.h"
#include "battle/field/ShowCues.h"
#include "battle/flow/InGameManager.h"
#include "battle/flow/ScreenCues.h"
#include "battle/hud/HudHelpers.h"
#include "battle/hud/banners/UIFX_ingame_round.h"
#include "battle/terrain/InGameMapStage.h"
#include "battle/terrain/ItemData_StageItem.h"
#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/CanvasGroup.h"
#include "engine/screen/Image.h"
#include "framework/AudioController.h"
#include "framework/elements/Hierarchy.h"
#include "framework/elements/TimedRoutines.h"
#include "state/account/SessionChoices.h"

COMPONENT(UIObjectManager, Component)
FIELDS(sCanvasMain, sMoodPanel, m_curtain, m_sHighlightBlackBG)
NEEDS(sCanvasMain, sMoodPanel, m_curtain, m_sHighlightBlackBG);

void UIObjectManager::OnEnable() {
    Listen(g_Screen->SetObjectActive, &UIObjectManager::SetObjectActive);
    Listen(g_Screen->CreateRound, &UIObjectManager::CreateRound);
    Listen(g_Screen->CreateRoundBG, &UIObjectManager::CreateRoundBG);
    Listen(g_Screen->DrawMoodBG, &UIObjectManager::DrawMoodBG);
}

void UIObjectManager::SetObjectActive(bool bEnable) {
    ShowGroup(*sCanvasMain, bEnable);
}

// The first case that fits decides the text. `GuildDungeon` counts up from the previous round
// unless an arrangement has just ended. A battle that needs arranging says standby while its ready
// status is `None`, and afterwards that it begins. The count of rounds is left for the rest.
void UIObjectManager::CreateRound(int nCurrentRound, int nLastRound, bool bArrangeEnd, bool) {
    using ResManagerMessage::GetMsg;
    const GameManager& game = *GameManager::GetInstance();
    if (game.m_eAreaModeType == AreaModeType::TrainnigStage) return;

    // Removes the banner of the round before, so that two never overlap.
    UtilFunction::DestroyObject(m_banner);
    m_banner = UtilFunction::AddChild(sCanvasMain, ResManager::GetResPrefab("UIFX_ingame_round"));
    UIFX_ingame_round& banner = *m_banner->Get<UIFX_ingame_round>();
    AudioController::PlayEffect("Round_efx");
    if (game.m_eAreaModeType == AreaModeType::GuildDungeon && !bArrangeEnd)
        banner.CountRounds(game.m_nPrevRoundStage, nCurrentRound);
    else if (game.NeedArrangement() && game.GetGameReadyStatus() == GameReadyStatus::None)
        banner.Say(GetMsg("Battle_Standby"));
    else if (game.NeedArrangement() || bArrangeEnd || GameManager::IsReplay())
        banner.Say(GetMsg("Battle_Begins"));
    else
        banner.Say(GetMsg("Battle_RoundOf", {nCurrentRound, nLastRound}));
}

// With `seconds` at 1 the curtain closes in 0.5, covers the screen for 0.6 and opens during the
// next 1, so it is gone after 2.1. Whoever changes the map has to do it within the time it is
// covered.
Routine UIObjectManager::SweepCurtain(float seconds) {
    constexpr float SECONDS_TO_CLOSE = 0.5f;
    if (auto view = InGameCameraControl::GetInstance())
        view->sZP_Test_FlotFallow->SetZoomPostion(true, false);
    g_Show->HighlightUnit(false);
    AudioController::PlayEffect("Round_change_efx");
    m_curtain->SetActive(true);
    co_await MoveCurtain(1, 0, SECONDS_TO_CLOSE);
    co_await Seconds(seconds + 0.1f - SECONDS_TO_CLOSE);  // the map changes meanwhile
    co_await MoveCurtain(0, -1, seconds);
    m_curtain->SetActive(false);

    const GameManager& game = *GameManager::GetInstance();
    // In `GuildDungeon` no banner is called for here when the player has chosen to arrange his
    // units before the next round.
    if (game.m_eAreaModeType != AreaModeType::GuildDungeon || !UserData::m_bSaveNextRoundArrange)
        g_Screen->CreateRound(game.m_nCurrentRoundStage, game.m_nLastRoundStage, false, true);
}

/// At 0 it covers the screen; at 1 and -1 it has left to the right and to the left, with its soft edges.
Routine UIObjectManager::MoveCurtain(float from, float to, float seconds) {
    // The factor carries the curtain further than its own width: one 1000 wide starts at 1500,
    // covers at 0 and ends at -1500.
    constexpr float WITH_EDGES = 1.5f;
    return UtilFunction::Animate(0, seconds, [=, this](float share) {
        m_curtain->SetPosition({std::lerp(from, to, share) * WITH_EDGES * m_curtain->Size().x, 0, 0});
    });
}

// The old mood is removed first, so a map without a theme or a prefab for it is left with none.
void UIObjectManager::DrawMoodBG() {
    UtilFunction::DestroyChild(sMoodPanel);
    Ref<InGameMapStage> stage = InGameManager::Instance()->gameMapStage;
    auto theme = stage && stage->gameStageItem ? stage->gameStageItem->tableMapTheme : nullptr;
    if (auto mood = theme ? ResManager::GetResPrefab(theme->excelData.map_mood_prefab) : nullptr)
        UtilFunction::AddChild(sMoodPanel, mood);
}

void UIObjectManager::SetHighlightBG(bool bEnable) {
    constexpr float SECONDS = 0.2f;
    // Asking for the state it already has does nothing; otherwise the fade would start anew with
    // each call.
    if (std::exchange(m_bHighlightBlackEnable, bEnable) == bEnable) return;
    // Needed for both directions, as the fades work on a visible object.
    m_sHighlightBlackBG->GetObject().SetActive(true);
    Ref<Graphic> shade = m_sHighlightBlackBG;
    StartRoutine(bEnable ? UtilFunction::FadeInRoutine(0, SECONDS, shade)
                         : UtilFunction::FadeOutRoutine(0, SECONDS, shade));
}
