#pragma once
#include "battle/field/Cue.h"
#include "battle/field/PlayerBase.h"

/// What the flow of the battle tells the HUD, which listens where it has a part for it.
struct ScreenCues {
    using Unit = Ref<PlayerBase>;

    // Loading and rounds.
    Cue<> InitTurnUI;                      // the mode is known
    Cue<> DrawMoodBG;                      // a round's map stands
    Cue<> StageModeSet;                    // whether this round is won by felling its boss
    Cue<Unit, int> BossRaidIntroCutscene;  // with that skill; it may end early by `EndIntroCutscene`
    Cue<> OptionsLoaded;         // speed and camera are set: the control bar sets the automatic play
    Cue<> ArrangementAnnounced;  // only the info button stays; skills cannot be chosen
    Cue<> PlayAnnounced;         // the buttons of a running battle come
    /// The banner: this round, the last, whether an arrangement has ended, and whether with a guild
    /// dungeon's reward.
    Cue<int, int, bool, bool> CreateRound;
    Cue<float> CreateRoundBG;  // covers the change of the map for so long, then shows the banner
    Cue<bool> OnGameStart;     // true in the first round; later ones bring only new enemies
    Cue<> DisibleIngameTip;
    Cue<> ClearHeroTurnUI;  // the round is over

    // What the player has chosen.
    Cue<> GameSpeedSet, CameraMovingSet;
    Cue<bool> ReloadAutoInfo;  // true while arranging
    Cue<> OnExitClick, OnInfoBtnClick;

    // Turns.
    Cue<Unit> OnUnitSelected;  // its turn is open, its skill selected
    Cue<> DisableSkillButtons;
    Cue<> HideTutorialToolTip;
    Cue<Unit, int> CheckTutorialStatus;  // for tips of that kind
    Cue<> TurnCounted;                   // against the limit
    /// The unit changes its phase. Who listens does that, and then calls `TurnFlow::BeginTurn` with the
    /// pause.
    Cue<Unit, bool, float> TuronOverChangeUnit;
    Cue<std::function<void()>> ShowChangeUnitSkipActive;  // a button that calls this; with none it goes
    Cue<bool> ReplayTurnOverLock, ReplayMoveLock;

    // What cut scenes and the last death hide.
    Cue<bool> SetObjectActive;  // the HUD as a whole
    Cue<bool> ShowUnitOverlay;
    Cue<> HideTextOverlay;
    Cue<bool> ChangeAllUnitGaugeChildLayer;
    Cue<Unit> UpdateExceptTargetAllUnitBuffIcon;  // the others take their poses again
};

extern Static<ScreenCues> g_Screen;
