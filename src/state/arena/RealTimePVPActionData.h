#pragma once
#include "state/stage/MapPoint.h"

enum class _tagRealTimePVPAction {
    START,         // a turn begins
    PLAY,          // a hex was touched
    PLAY_PASS,     // a hex was touched, and the turn ends
    PASS,          // the pass button
    SELECT_SKILL,  // a skill button
    TURN_END,      // the server ends the turn
    AUTO_PASS,     // the server passes for an idle player
    NONE,
};

/// One action of a real-time battle. The server numbers it and sends it to both players; only then it counts.
struct RealTimePVPActionData : Record {
    int nPVPActiontNum = 0;
    int nCSN = 0;  // who acts
    _tagRealTimePVPAction eActionType = _tagRealTimePVPAction::NONE;
    MapPoint TouchPoint;
    int nParam1 = 0, nParam2 = 0;
    int nSelectSkillSlot = 0;
    int tNextTurnTime = 0;  // GMT seconds
    int nChangeTurn = 0;
    int nPosValue = 0;
    int nHpValue = 0;
    int nAttackerDead = 0;
    int nCurHeroID = 0;  // of the unit whose turn it is
    int nCurTurn = 0;    // turns that remain
};

/// How a battle begins.
struct PVPMatchData : Record {
    int nRoomSrl = 0;
    int nFirstTurnCSN = 0;
    int nPVPRandomIndex = 0;
    int nMapIndex = 0;
    int nRound = 0;
};
