#pragma once
#include "state/Stored.h"
#include "state/account/AutoWarSettingData.h"
#include "state/stage/BattleChoice.h"
#include "state/stage/MenuMemories.h"

struct IngameSettingData;

/// Why a run of battles has ended.
enum class _tagREPEATWAR_STOP_TYPE {
    NONE,
    LOSE,
    MAX_HERO_ONE,
    ALL_MAX_HERO,
    COUNT_ZERO,
    SHOTAGE_AP,
    USER_STOP,
    CONFIRM_REWARD,
    OPEN_RIFT,
    SHORTAGE_TICKET,
    GET_HERO_PIECE,
    CLOSE_DUNGEON,
    RUNES_FULL,
};

/// What the menus leave for a battle, and one screen for another, until the client ends.
namespace PreLocalStatus {

struct SelectStageInfo : MenuMemories, BattleChoice {
    SelectStageInfo();
    SelectStageInfo(const SelectStageInfo&) = delete;
    ~SelectStageInfo() override;

    /// Reads and is set like an int. Setting it looks the stage up, and always ends a replay.
    class StageIndex {
    public:
        explicit StageIndex(SelectStageInfo& info) : m_info(info) {}
        StageIndex(const StageIndex&) = delete;
        operator int() const { return m_info._stageIndex; }
        void operator=(int value) { m_info.SelectStage(value); }

    private:
        SelectStageInfo& m_info;
    };

    StageIndex nStageIndex{*this};
    /// Takes over all that the battle is fought with: nothing of the last one is left.
    void Choose(const BattleChoice& battle);

    std::vector<Ptr<HeroData>> editorDeckHeros;  // the player's team in a battle that runs by itself
    bool bGameLoadingTip = false;                // a battle's loading screen is shown
    int nLastStageClearPack1Difficulty = 0, nLastStageClearPack2Difficulty = 0;  // from 0

    /// Reads all that is stored for the character, and ends a run of battles. For the login.
    void LoadStored();

    // How the automatic battle plays. Each mode has a setting of its own, and so have some dungeons.

    OrderedMap<int, Ptr<IngameSettingData>> dIngameSettingData;
    int GetIngameSettingKey() const;  // 0 without a stage
    std::string GetIngameSettingAreaName() const;
    bool SaveIngameSetting(int nTarget, int nHPPecent);  // false without a stage
    /// Whom to attack first; 0 leaves it to the unit, as always for one that is not on the player's team.
    int GetIngameSetting_Target(bool isPlayerTeam = true) const;
    int GetIngameSetting_UseSkillHPPecent() const;

    // A run: the same stage again and again, or up the tower.

    Ptr<AutoWarSettingData> sRepeatWarSettingData = New<AutoWarSettingData>();
    bool SaveAutoWarSetting(int nAutoCount, int nHeroMaxTarget, int nLoseStop, int nRiftAlarmOn,
                            int nRiftStop, int nEndRepeatWarAlram, int nGetHeroPieceOn,
                            int nGetHeroPieceCount, int nTowerModeFloorAutoCount, int nTowerModeDeckType,
                            int nTowerModeLoseStop);
    void LoadAutoWarSetting();
    /// Takes a _tagREPEATWAR_STATUS_TYPE. A STOP with a reason shows what the run has brought, if
    /// `bOpenRewardList` asks for it.
    void UpdateRepeatWarStatus(int nStatus, bool bOpenRewardList = false,
                               _tagREPEATWAR_STOP_TYPE eStopType = _tagREPEATWAR_STOP_TYPE::NONE,
                               int nParam = 0, int nParam2 = 0);
    /// AUTO: more battles follow; STOP_BEFORE_REWARD: this is the last one; STOP: there is no run.
    int CheckAutoRepeatWarStatus() const { return RunStatusIn(*this); }
    int RunStatusIn(const BattleChoice& battle) const;  // the same for a battle that has begun
    bool IsRepeating() const { return CheckAutoRepeatWarStatus() != _tagREPEATWAR_STATUS_TYPE::STOP; }
    bool CheckAutoRepeatWarGetItemID(int nItemID) const;  // the run gathers these pieces
    bool EndAutoRepeatWarGetItemID() const;               // it has enough of them

private:
    void SelectStage(int index);
    void RememberDifficulty();
};
extern StoredRecord<SelectStageInfo> g_SelectStageInfo;

}  // namespace PreLocalStatus
