#pragma once
#include <array>

#include "data/quest/DataQuest_Request_List.h"
#include "state/Datas.h"

enum class _tagRequestMissionBonusType { NONE, CLASS, HEROBOOK, HERO, HERO_EXP = 99 };

/// One slot of the request board: an offer, or a party that is away on it. Times are GMT seconds.
struct RequestMissionData : Record {
    static constexpr int SLOTS = 5;

    int nSlot = 0;          // from 1
    int nRequestIndex = 0;  // 0: no request
    int nRequestLv = 0;
    int nCompleteTime = 0;   // when the party is back; 0: nobody was sent
    int nAutoResetTime = 0;  // when another offer takes its place; 0: never
    int nNormalRewardID = 0, nNormalRewardAmount = 0;
    int nBigRewardID = 0, nBigRewardCount = 0;
    int nGetBigRaewardRate = 0;
    std::array<int, 5> aBonusDeckID{};  // classes, groups of the hero book or heroes, by nBonusDeckType
    std::array<int, 6> aSlotHero{};     // HSN; 0: empty

    Ptr<const DataQuest_Request_List::groupData> sRequestBaseData;
    int nBonusDeckType = 0;  // _tagRequestMissionBonusType

    void FindBaseData() override;
};

struct RequestMissionDatas : Record {
    OrderedMap<int, Ptr<RequestMissionData>> Datas;  // by slot

    Ptr<RequestMissionData> GetData(int key) const { return DataAt(Datas, key); }
    void SetData(const Ptr<RequestMissionData>& sData);  // not one without a slot

    /// The offers that a player of that level sees, and the parties that may be away at once.
    static int OpenSlots(int playerLevel);
    static int OpenParties(int playerLevel);
    int GetRequestMissionOpenSlot() const;
    int GetRequestMissionOpenPartyCount() const;
    int GetRequestMissionRunningPartyCount() const;
    /// The red dot: a party is back, or one more could be sent.
    bool CheckRequestMissionEvent() const;
};

/// Which offers are new since the board was last drawn.
struct RequestMissionResetData : Record {
    std::array<int, RequestMissionData::SLOTS> aSlotReset{};

    // Slots count from 1; others are never marked.
    bool GetSlotReset(int nSlot) const;
    void SetSlotReset(int nSlot);
    void ClearSlotReset() { aSlotReset = {}; }
};
