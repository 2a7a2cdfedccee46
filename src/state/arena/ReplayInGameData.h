#pragma once
#include <vector>

#include "state/stage/MapPoint.h"

// Of their points only the column and the row travel.

struct ReplayMoveData : Record {
    MapPoint from, to;

    void DecodeData(InPacket& packet) override;
    void EncodeData(OutPacket& packet) const override;
    bool NotMoving() const { return from == to; }
};

struct ReplaySkillData : Record {
    int nSkillSlot = 0;  // 0: none
    MapPoint target;

    void DecodeData(InPacket& packet) override;
    void EncodeData(OutPacket& packet) const override;
    bool NotActing() const { return nSkillSlot == 0; }
};

/// One thing that a unit did.
struct ReplayActionData : Record {
    enum class eActionType { None = 0, Pass = 1, Move = 2, Skill = 3, Escape = 10 };

    int nActionIndex = 0;  // from 1
    int nHSN = 0;
    eActionType ActionType = eActionType::None;
    Ptr<ReplayMoveData> sMoveData = New<ReplayMoveData>();     // travels for a Move
    Ptr<ReplaySkillData> sSkillData = New<ReplaySkillData>();  // for a Skill

    void DecodeData(InPacket& packet) override;
    void EncodeData(OutPacket& packet) const override;
    bool TurnOver() const { return sMoveData->NotMoving() && sSkillData->NotActing(); }
};

/// The course of a recorded fight: with these the battle comes out the same again.
struct ReplayInGameData : Record {
    int nRSN = 0;
    int nRandomSeed = 0;
    std::vector<Ptr<ReplayActionData>> lReplayActionDatas;
    int nSeasonID = 0;  // the arena's buff of that week

    void InitRecord(int _nRandomSeed, int _nSeasonID);
    void AddReplayTurnActionInfo(const Ptr<ReplayActionData>& info);  // and numbers it
};
