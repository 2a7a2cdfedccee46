/*
 * Fills a card with two units' faces and frames, then runs a single routine that slides it in,
 * waits, fades it and deactivates the object. ShowCard overrules that routine and leaves the card
 * in its place, shown or hidden.
 */
#include "battle/hud/replay/SlotReplayKillLogCard.h"

#include "battle/field/PlayerBase.h"
#include "battle/hud/HudHelpers.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/CanvasGroup.h"
#include "engine/screen/Image.h"
#include "framework/elements/TimedRoutines.h"
#include "framework/elements/UiElements.h"

COMPONENT(SlotReplayKillLogCard, Component)
FIELDS(goPanel, canvasGroup, AttackerHeroIcon, DefenderHeroIcon, AttackerFrame, DefenderFrame, Appear,
       Waiting, Disappear)
NEEDS(goPanel, canvasGroup, AttackerHeroIcon, DefenderHeroIcon);

void SlotReplayKillLogCard::SetCardData(const PlayerBase& attacker, const PlayerBase& defender) {
    ShowFace(attacker, AttackerHeroIcon);
    ShowFace(defender, DefenderHeroIcon);
    UtilFunction::SetUI_SetImage(AttackerFrame, attacker.m_bPlayerTeam ? "CardWater" : "CardFire");
    UtilFunction::SetUI_SetImage(DefenderFrame, defender.m_bPlayerTeam ? "CardWater" : "CardFire");
    StartRoutine(PlayAni());
}

Routine SlotReplayKillLogCard::PlayAni() {
    auto slide = [this](float time) {
        // The square makes the card slow down as it arrives: at a width of 200 it stands 200 off
        // at time 0, 50 off at 0.5 and at rest at 1.
        goPanel->SetPosition({(1 - time) * (1 - time) * GetObject().Size().x, 0, 0});
    };
    co_await UtilFunction::Animate(0, Appear, slide);
    co_await UtilFunction::FadeOutRoutine(Waiting, Disappear, canvasGroup);
    GetObject().SetActive(false);
}

void SlotReplayKillLogCard::ShowCard(bool visible) {
    // This comes first, since a routine still running would go on to move, fade or deactivate the
    // card set up below.
    StopAllRoutines();
    goPanel->SetPosition({0, 0, 0});
    ShowGroup(*canvasGroup, true);
    GetObject().SetActive(visible);
}
