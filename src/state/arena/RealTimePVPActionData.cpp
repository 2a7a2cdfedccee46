/*
 * Describes one action of a real-time battle, with its type wrapped in Byte, and the record with
 * which a battle begins.
 */
#include "state/arena/RealTimePVPActionData.h"

#include "engine/base/Describe.h"

DESCRIBE(RealTimePVPActionData, nPVPActiontNum, nCSN, Byte(eActionType), TouchPoint, nParam1, nParam2,
         nSelectSkillSlot, tNextTurnTime, nChangeTurn, nPosValue, nHpValue, nAttackerDead, nCurHeroID,
         nCurTurn)
DESCRIBE(PVPMatchData, nRoomSrl, nFirstTurnCSN, nPVPRandomIndex, nMapIndex, nRound)
