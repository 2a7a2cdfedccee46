/*
 * Holds the state of the running battle and answers questions about its mode, stage and permitted
 * options. OnCreate registers the object, takes a copy of the player's choice and fills in the
 * result record, from which StageIndex and AreaIndex later read. The static queries also work
 * without a battle: they then fall back to the current choice, None or false. Whether options are
 * open is decided by the grades stored for certain stages.
 */
#include "battle/field/GameManager.h"

#include "battle/field/PlayerBase.h"
#include "data/stage/DataStage_Tower_Floor.h"
#include "engine/objects/ComponentClass.h"
#include "framework/settings/PlayerPrefManager.h"
#include "framework/time/ServerTime.h"
#include "net/Tuning.h"
#include "state/Defaults.h"
#include "state/ValueData.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/SessionChoices.h"
#include "state/arena/ArenaMatchUserData.h"
#include "state/arena/ArenaReportData.h"
#include "state/arena/ArenaStore.h"
#include "state/guild/GuildDungeonData.h"
#include "state/guild/GuildStore.h"
#include "state/stage/BattleReportData.h"
#include "state/stage/BattleResultData.h"
#include "state/stage/PreLocalStatus.h"
#include "state/stage/StageClearGrade.h"
#include "state/stage/StageStore.h"
#include "state/stage/TowerStageData.h"

COMPONENT(GameManager, Component)
FIELDS(m_IsDebugDamageLog, m_bPassRandomPlayCutScene, m_bDrawAttackRangeTile, m_bScrollApplyPos,
       m_nTurnDelayTime, m_fDeadMotionDealy, m_nPincerAniDelay, m_nDefaultTimeScale,
       m_nCutScenePlayCriticalRatio, m_nCutScenePlaySmashingRatio);

// Empty until OnCreate has run, so callers of GetInstance have to reckon with there being no
// battle.
static Static<Ref<GameManager>> s_gameManager;

// The records are created here and not in OnCreate, which already writes into the result record.
GameManager::GameManager()
    : m_eGameSpeed(StageGameSpeedType::SPEED_1),
      m_eCameraMoving(StageGameCameraMovingType::Only_CutScene),
      m_sBattleResultData(New<BattleResultData>()),
      m_sArenaReportData(New<ArenaReportData>()),
      m_sBattleReportData(New<BattleReportData>()),
      m_dQuestDatas(New<ValueDatas>()) {}
GameManager::~GameManager() = default;

Ref<GameManager> GameManager::GetInstance() {
    return *s_gameManager;
}

const PreLocalStatus::BattleChoice& GameManager::Battle() {
    const GameManager* game = s_gameManager->Get();
    // During a battle this is the copy taken at its start; otherwise it is the choice as it stands
    // now.
    return game ? game->m_battle : *PreLocalStatus::g_SelectStageInfo;
}

AreaModeType GameManager::Mode() {
    const GameManager* game = s_gameManager->Get();
    return game ? game->m_eAreaModeType : AreaModeType::None;
}

bool GameManager::IsDamageLog() {
    const GameManager* game = s_gameManager->Get();
    return game && game->m_IsDebugDamageLog;
}

void GameManager::OnCreate() {
    *s_gameManager = this;
    // A copy, so that a later choice of stage does not change the battle that is running.
    m_battle = *PreLocalStatus::g_SelectStageInfo;
    // Has to come before the call of Stage below, which looks up its row by this very number.
    m_sBattleResultData->nStageIndex = m_battle.StageIndex();
    m_sBattleResultData->nRID = m_battle.nRID;
    m_sBattleResultData->nStartInGameGMTime = UtilFunction::GetNowGmTimeSecond();
    if (auto stage = Stage()) {
        m_sBattleResultData->nAreaIndex = stage->excelData.area;
        m_nLastRoundStage = stage->excelData.roundgroup_vol;
    }
}

int GameManager::StageIndex() const {
    return m_sBattleResultData->nStageIndex;
}

int GameManager::AreaIndex() const {
    return m_sBattleResultData->nAreaIndex;
}

Ptr<const DataStage_StageBase::groupData> GameManager::Stage() const {
    return DataStage_StageBase::Instance()->FindResource(StageIndex());
}

Ptr<const DataStage_AreaBase::groupData> GameManager::Area() const {
    return DataStage_AreaBase::Instance()->FindResource(AreaIndex());
}

Ptr<GuildDungeonData> GameManager::GuildDungeon() const {
    constexpr int SUNDAYS_AREA = 80000;
    // The key is the distance from Sunday's area: area 80003 gives key 3.
    return UserData::mMyGuildDungeonDatas->GetData(AreaIndex() - SUNDAYS_AREA);
}

Ptr<EndGameHeroUnitData> GameManager::ResultRecordOf(const PlayerBase& unit) const {
    const auto& records =
        (unit.m_bPlayerTeam ? m_sBattleResultData->aMyHeroData : m_sBattleResultData->aMonsterHeroData)
            ->aUnitDatas;
    // A negative slot turns into a huge number here, fails the comparison and gives null, just
    // like a slot past the end.
    auto slot = static_cast<size_t>(unit.m_nInitSlot);
    return slot < records.size() ? records[slot] : nullptr;
}

int GameManager::GetMaxJumpRound() const {
    int most = Tuning("c_guild_dungeon_jumping_round_repeat");
    int roundsBeyond = m_nCurrentRoundStage - Tuning("c_guild_dungeon_jumping_round_repeat_decrease_round");
    if (roundsBeyond < 0) return most;
    // With a maximum of 5, a decrease of 1 and a threshold of round 10, round 12 leaves 5 - 2 * 1
    // = 3. Round 10 itself still gives the full 5, and late rounds stop at 0.
    int left = most - roundsBeyond * Tuning("c_guild_dungeon_jumping_round_repeat_decrease");
    return std::min(std::max(left, 0), most);
}

int GameManager::GetJumpRound(int usedTurns) const {
    // At least one round is gained, however slow the win: a maximum of 3 after 5 turns would be -2
    // and becomes 1.
    return std::max(1, GetMaxJumpRound() - usedTurns);
}

bool GameManager::GetReTryTowerMode() const {
    auto area = Area();
    if (m_eAreaModeType != AreaModeType::TowerDungeon || !area) return false;
    // The last argument is the floor to be climbed next: with a current floor of 7 it is 8.
    return DataStage_Tower_Floor::Instance()->CheckRetryTowerMode(
        *area, UserData::sTowerStageData->nTowerCurrentMonth, StageIndex(),
        UserData::sTowerStageData->GetCurrentFloor(area) + 1);
}

bool GameManager::IsDefenseTest() const {
    // The mode is tested first, so the opponent's data is touched only in the arena. The player is
    // then his own defender.
    return m_eAreaModeType == AreaModeType::PVPDungeon &&
           UserData::sCurrentBattleMatchUserData->nDefenderCSN == UserData::sCharacterData->CSN;
}

bool GameManager::IsArrangeableMode() const {
    using enum AreaModeType;
    constexpr AreaModeType MODES[] = {TowerDungeon,    Guild_PVP_Dungeon, GuildDungeon, PVPDungeon,
                                      BossRaidDungeon, ElementDungeon,    Guild_Raid};
    return std::ranges::count(MODES, m_eAreaModeType) > 0;
}

bool GameManager::NeedArrangement() const {
    // Repeated battles and replays go without arranging, even in a mode that has it.
    return IsArrangeableMode() && !IsRepeatRun() && !IsReplay();
}

bool GameManager::IsRepeatRun() {
    // The run's status is kept in the shared choice and not in the battle's copy, so a run that is
    // stopped during the battle is noticed at once.
    return PreLocalStatus::g_SelectStageInfo->RunStatusIn(Battle()) != _tagREPEATWAR_STATUS_TYPE::STOP;
}

bool GameManager::IsReplay() {
    return Battle().bReplayMode();
}

bool GameManager::CheckRaidIntroSkipStatus() const {
    // Two conditions must hold: the setting is below 1, and the stage is one that the shared
    // choice lists for skipping.
    return PlayerPrefManager::Setting_RaidAni_Type < 1 &&
           PreLocalStatus::g_SelectStageInfo->checkBossIntroSkipStageIndex(StageIndex());
}

bool GameManager::CheckRaidPhaseSkipStatus() const {
    return PlayerPrefManager::Setting_RaidAni_Type < 1 &&
           PreLocalStatus::g_SelectStageInfo->checkBossPhaseSkipStageIndex(StageIndex());
}

bool GameManager::HasCleared(int stageIndex) {
    // A stored grade is enough, whatever its number of stars.
    return UserData::dStageClearGrades->GetData(stageIndex) != nullptr;
}

bool GameManager::CheckOpenSpeedOption() const {
    return HasCleared(Tuning("c_button_ingame_x3_speed_open"));
}

bool GameManager::CheckOpenAutoOption() const {
    constexpr int OPENS_AUTO = 100103;
    // Training never offers automatic play, even after the stage that opens it is cleared.
    return m_eAreaModeType != AreaModeType::TrainnigStage && HasCleared(OPENS_AUTO);
}

bool GameManager::CheckOpenExit() const {
    // Training can be left from the start; elsewhere the exit waits until its stage is cleared.
    return m_eAreaModeType == AreaModeType::TrainnigStage || HasCleared(_tagDEFAULT::OPEN_BATTLE_EXIT);
}
