#pragma once
#include "battle/field/Cue.h"
#include "battle/field/PlayerBase.h"
#include "battle/field/map/Hex.h"

/// What the map, its taps and its camera have to say to the HUD, the show and the flow.
struct MapCues {
    using Unit = Ref<PlayerBase>;

    // While a skill is aimed.
    /// On these targets, how the attacker's element stands against theirs; true: as good for all of them.
    Cue<Unit, Units, bool> ShowElementRelationIcon;
    Cue<> ClearElementRelationIcon;
    Cue<Unit, Unit> ShowPincerAttackEffect;  // who would join the first against the second
    Cue<> ClearAllPincerAttackEffect;
    Cue<Unit> TargetChosen;  // by that unit: a tip of the kind 3 may begin
    Cue<bool> AllShowPartTile;
    Cue<> ShowBombUI;  // whom the raid boss has announced has changed

    // While the team is arranged.
    Cue<Hexes, Hexes> ShowHexOverlay;  // over units that can be picked up, and over places for one
    Cue<> ClearHexOverlayList;
    Cue<Ref<Hex>> OnSelectHex;  // the player wants to know who stands there
    Cue<bool> ShowHeroInfoUI;

    // Taps.
    Cue<Unit> setUnitInfo;                 // the player wants its details
    Cue<Unit, bool> showAutoTargetEffect;  // he has marked it for the automatic play, or no longer
    Cue<> Surrender;                       // he gives up: the battle is lost, as by escape

    // A cut scene.
    Cue<int> ShowCutSceneSkillInfo;  // the caption of that skill
    Cue<> UpdateGameSpeed;           // it is over: the player's speed holds again
};

extern Static<MapCues> g_Map;
