#pragma once
#include <functional>

#include "data/quest/DataQuest_Achievement.h"
#include "state/Datas.h"

enum class _tagQUEST_CHALLENGEMISSIONTYPE {
    BOSSRAID_ALL,
    BOSSRAID_WATER,
    BOSSRAID_FIRE,
    BOSSRAID_TREE,
    BOSSRAID_LIGHT,
    BOSSRAID_DARK,
    ARENA = 10,
};

/// A quest that the server has dealt to the player, with a count and a reward of its own. Times are GMT
/// seconds.
struct ChallengeMissionData : Record {
    int nSlot = 0;
    int nQuestIndex = 0;
    int nRegDate = 0;
    int nRewardIndex = 0, nRewardCount = 0;
    int nCompleteDate = 0;  // 0: still open
    int nRequire = 0;
    int nRefreshDate = 0;  // when the player exchanged it
};

/// The player's missions of the arena and the boss raid. One that was dealt just now counts as new, and
/// lights the red dot.
struct ChallengeMissionDatas : Record {
    using Missions = std::vector<Ptr<ChallengeMissionData>>;

    OrderedMap<int, Ptr<ChallengeMissionData>> Datas;  // by slot
    OrderedMap<int, int> m_dNewQuest;                  // its keys are slots

    void OnDecoded() override;
    /// Its counter begins anew.
    void SetData(const Ptr<ChallengeMissionData>& sData);
    void SetDatas(const ChallengeMissionDatas& dDatas);
    void RemoveData(int nSlot) { Datas.Remove(nSlot); }

    // Empty when there is none.
    Ptr<ChallengeMissionData> GetDataBySlot(int nSlot) const { return DataAt(Datas, nSlot); }
    Ptr<ChallengeMissionData> GetDataByQuestIndex(int nQuestIndex) const;
    /// The one to offer: the first that can be claimed, or else any open one.
    Ptr<ChallengeMissionData> GetDataQuick(bool bossRaidOnly) const;

    static bool IsBossRaidQuest(const DataQuest_Achievement::Quest& row);
    static bool IsBossRaidQuest(int nChallengeMissionType);
    static bool IsAranaQuest(int nChallengeMissionType);
    static bool IsSelectedTabQuest(int nQuestIndex, int nSubTabType);  // 0: arena, 1: boss raid
    bool IsActivetedQuest(int nQuestIndex) const;                      // it is dealt and open

    bool IsNewChallengeMission(int nSlot) const { return m_dNewQuest.Has(nSlot); }
    void ClearNewChallengeMissionInfo(int nSlot);
    void ClearNewChallengeMissionInfoAll();

    // Of the open missions.
    int Count() const;
    Missions GetQuestList(const std::function<bool(int nChallengeMissionType)>& predicate) const;
    Missions GetArenaQuestList() const;
    Missions GetBossRaidQuestList() const;
    static int GetQuestClearCount(const Missions& list);
    int GetArenaClearCount() const { return GetQuestClearCount(GetArenaQuestList()); }
    int GetBossRaidClearCount() const { return GetQuestClearCount(GetBossRaidQuestList()); }
    int GetNewQuestCount(const Missions& list) const;
    int GetNewArenaQuestCount() const { return GetNewQuestCount(GetArenaQuestList()); }
    int GetNewBossRaidQuestCount() const { return GetNewQuestCount(GetBossRaidQuestList()); }

private:
    void MarkIfNew(const ChallengeMissionData& mission);
};
