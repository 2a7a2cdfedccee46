#pragma once
#include <set>

#include "battle/field/GameStatus.h"
#include "data/stage/DataStage_AreaBase.h"
#include "data/stage/DataStage_StageBase.h"
#include "engine/objects/Component.h"
#include "state/stage/BattleChoice.h"

class PlayerBase;
struct ArenaReportData;
struct BattleReportData;
struct BattleResultData;
struct EndGameHeroUnitData;
struct GuildDungeonData;
struct ValueDatas;
enum class StageGameCameraMovingType;
enum class StageGameSpeedType;

/// The state of one battle, which all its parts read: mode, rounds, what input it takes, what it reports.
/// Loading, starting and ending it are other components of the same object.
class GameManager : public Component {
public:
    using StageClearType = DataStage_StageBase::StageClearType;

    GameManager();
    ~GameManager() override;
    static Ref<GameManager> GetInstance();  // empty outside of a battle
    /// The mode of the battle; `None` outside of one.
    static AreaModeType Mode();
    static bool IsDamageLog();
    void OnCreate() override;

    /// What the battle was started with. Outside of one, on the boards of the menus, what those have chosen.
    static const PreLocalStatus::BattleChoice& Battle();
    PreLocalStatus::BattleChoice m_battle;

    // The stage.
    AreaModeType m_eAreaModeType = AreaModeType::Explore;
    StageClearType m_eStageMode = StageClearType::NORMAL;  // of this round
    int m_nTurn = 30;                                      // the limit
    int m_nCurrentRoundStage = 1, m_nPrevRoundStage = 1, m_nLastRoundStage = 3;
    int m_nStageTotalMonsterCount = 0;  // of all rounds
    int m_nBossRaidWeekStage = 0;
    int m_nGuildRaidWeekReward = 0;
    int m_nRanged_hero_surrender = 0;  // how often a stuck archer is warned before surrender is offered
    int m_nCurrentRanged_hero_surrenderCount = 0;

    int StageIndex() const;
    int AreaIndex() const;
    Ptr<const DataStage_StageBase::groupData> Stage() const;  // may be empty
    Ptr<const DataStage_AreaBase::groupData> Area() const;    // likewise
    Ptr<GuildDungeonData> GuildDungeon() const;  // how far the player has come in this one; may be empty
    bool checkLastRound() const { return m_nCurrentRoundStage >= m_nLastRoundStage; }
    /// Guild dungeon: how many rounds a win may jump before any turn is used, and after so many.
    int GetMaxJumpRound() const;
    int GetJumpRound(int usedTurns) const;
    bool GetReTryTowerMode() const;  // a floor that was cleared before
    bool IsDefenseTest() const;      // in the arena, against the player's own defence
    static bool IsReplay();
    static bool IsRepeatRun();
    static bool HasCleared(int stageIndex);
    bool IsArrangeableMode() const;
    bool NeedArrangement() const;
    bool CheckRaidIntroSkipStatus() const;
    bool CheckRaidPhaseSkipStatus() const;

    // How far it is.
    GameReadyStatus m_eGameReadyStatus = GameReadyStatus::None;
    GamePlayStutas m_eGamePlayStatus = GamePlayStutas::NoTouch;
    bool m_bGameStart = false;
    bool m_bGameOver = false;  // also between two rounds
    bool m_bReplayPaused = false;
    bool m_bIsScroll = false;         // a touch drags the camera
    float m_nCreateBossAniDelay = 0;  // the next banner waits so much longer
    bool m_bNoticeEndGuildDungeon = false;

    void SetGamePlayStatus(GamePlayStutas eType) { m_eGamePlayStatus = eType; }
    GamePlayStutas GetGamePlayerStatus() const { return m_eGamePlayStatus; }
    bool checkGameInplayStatus() const { return m_eGamePlayStatus == GamePlayStutas::Play; }
    void SetGameReadyStatus(GameReadyStatus eType) { m_eGameReadyStatus = eType; }
    GameReadyStatus GetGameReadyStatus() const { return m_eGameReadyStatus; }

    // What the player has chosen, and may choose.
    StageGameSpeedType m_eGameSpeed;
    StageGameCameraMovingType m_eCameraMoving;
    bool m_bAuto = false;  // the player's team plays by itself

    bool CheckOpenSpeedOption() const;  // the third speed
    bool CheckOpenAutoOption() const;
    bool CheckOpenExit() const;

    // Lessons.
    std::set<int> m_mIngameTutorialCompleteIndex;
    bool m_mIngameTutorialTipNoCheck = false;  // the player is beyond them
    int TutorialTooltip_Show_Count = 0;

    // What it reports; see Reports.h.
    Ptr<BattleResultData> m_sBattleResultData;
    Ptr<ArenaReportData> m_sArenaReportData;
    Ptr<BattleReportData> m_sBattleReportData;
    Ptr<ValueDatas> m_dQuestDatas;
    std::vector<int> m_lQAQuestCompleteDatas;

    /// The result's entry for the unit's slot; empty for summons, parts and towers, which have none.
    Ptr<EndGameHeroUnitData> ResultRecordOf(const PlayerBase& unit) const;

    // What the scene may set. Times are seconds.
    bool m_IsDebugDamageLog = false;
    bool m_bPassRandomPlayCutScene = false;  // every cut scene is played
    bool m_bDrawAttackRangeTile = false;     // the range stays shown while a target is chosen
    float m_bScrollApplyPos = 0.02f;         // a touch that moves so far, as a share of the view, is a drag
    float m_nTurnDelayTime = 0;
    float m_fDeadMotionDealy = 1;
    float m_nPincerAniDelay = 0.5f;
    float m_nDefaultTimeScale = 1.2f;  // of cut scenes
    int m_nCutScenePlayCriticalRatio = 20, m_nCutScenePlaySmashingRatio = 20;
    int m_nMaxAttValue = 800, m_nMaxDefValue = 800, m_nMaxTurnSpeed = 120;  // what fills a unit's bars
    int m_nMinMoveRange = 1;
};
