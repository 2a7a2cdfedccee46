/*
 * Reads and writes the record of a fight: the random seed, the season and the list of actions.
 * Plain described fields travel through Record, while those after LOCAL are handled by hand here.
 * An action sends its common fields first and then its move or skill, so decoding and encoding
 * must keep the same order.
 */
#include "state/arena/ReplayInGameData.h"

#include "engine/base/Describe.h"
#include "net/wire/InPacket.h"
#include "net/wire/OutPacket.h"

DESCRIBE(ReplayMoveData, LOCAL, from, to)
DESCRIBE(ReplaySkillData, LOCAL, nSkillSlot, target)
DESCRIBE(ReplayActionData, nActionIndex, nHSN, ActionType, LOCAL, sMoveData, sSkillData)
DESCRIBE(ReplayInGameData, nRSN, nRandomSeed, lReplayActionDatas, nSeasonID)

void ReplayMoveData::DecodeData(InPacket& packet) {
    from.DecodeData2(packet);
    to.DecodeData2(packet);
}
void ReplayMoveData::EncodeData(OutPacket& packet) const {
    from.EncodeData2(packet);
    to.EncodeData2(packet);
}

void ReplaySkillData::DecodeData(InPacket& packet) {
    nSkillSlot = packet.Decode4();
    target.DecodeData2(packet);
}
void ReplaySkillData::EncodeData(OutPacket& packet) const {
    packet.Encode4(nSkillSlot);
    target.EncodeData2(packet);
}

void ReplayActionData::DecodeData(InPacket& packet) {
    Record::DecodeData(packet);
    // ActionType has just been read above, so it can tell which part follows; for a Pass or an
    // Escape nothing does.
    if (ActionType == eActionType::Move) sMoveData->DecodeData(packet);
    if (ActionType == eActionType::Skill) sSkillData->DecodeData(packet);
}
void ReplayActionData::EncodeData(OutPacket& packet) const {
    Record::EncodeData(packet);
    if (ActionType == eActionType::Move) sMoveData->EncodeData(packet);
    if (ActionType == eActionType::Skill) sSkillData->EncodeData(packet);
}

void ReplayInGameData::InitRecord(int _nRandomSeed, int _nSeasonID) {
    nRSN = 0;
    nRandomSeed = _nRandomSeed;
    nSeasonID = _nSeasonID;
    lReplayActionDatas.clear();
}

void ReplayInGameData::AddReplayTurnActionInfo(const Ptr<ReplayActionData>& info) {
    lReplayActionDatas.push_back(info);
    // Taken after the push, so the first action gets 1 and the third 3.
    info->nActionIndex = static_cast<int>(lReplayActionDatas.size());
}
