#pragma once
#include "battle/field/PlayerBase.h"
#include "engine/base/Color.h"

class TableRow;

/// The units of the battle, which are the children of its object, and whose turn it is. Team creation fills
/// it; the turn flow and the attack sequence are other components of the same object.
///
/// A team is a bool here: true for the player's.
class PlayerManager : public Component {
public:
    using CommonEffects = std::vector<Ptr<stCheckSystemEffect>>;
    static constexpr std::string_view SUMMON_EFFECT = "Instant_summon";

    static Ref<PlayerManager> GetInstance();  // empty outside of a battle
    void OnCreate() override;

    Units m_lPlayers;              // in the order of their making; without the arena's guard towers
    Units m_lIncludeTowerPlayers;  // only in the arena: with them
    CommonEffects m_lMyteamCommonSystemEffect, m_lEnemyteamCommonSystemEffect;
    std::vector<int> lPlyaerTeamSkill, lEnemyTeamSkill;  // leader skills
    int m_nMytemaDeadCount = 0, m_nOtherTeamDeadCount = 0;
    int m_nCreateSummonMonsterCount = 0;
    Ptr<const TableRow> sMyTeamRageMode, sEnemyTeamRageMode;  // rows of DataStage_Arena_Rage_Mode
    Color m_InitRightColor;                                   // the ambient light of the map

    // The turn.
    Ref<PlayerBase> m_sCurrentPlayer;
    int m_nCurTurnIndex = 0;
    int m_nCurrentRandomSeedIndex = 1;       // where rolls read the table of numbers
    bool m_bCurrentTurnDeadUnit = false;     // somebody has died in it
    bool m_AttackDistanceOutTip = true;      // it is open for orders
    bool m_bDirectCallCheckEndGame = false;  // the last death is being shown, and will end the battle itself
    bool m_bDrawIngameTip = false;           // this round's tip was shown

    // The attack, or the counter-attack.
    Ref<PlayerBase> m_sAttackPlayer, m_sDefenderPlayer;
    bool m_bRevengeAttackState = false;

    float nSuccessBuffDelay = 0.2f;     // seconds between two texts over a unit
    float m_nHeroRotationDelay = 0.3f;  // seconds in which a unit turns back

    /// None outside of a battle. Walk a copy where units may come or go meanwhile.
    static const Units& GetAllUnit();
    const Units& _GetAllUnit() const { return m_lPlayers; }
    /// All that take turns and block fields: in the arena with its towers.
    const Units& UnitsAndTowers() const;
    Ref<PlayerBase> GetCurrentTurnPlayer() const { return m_sCurrentPlayer; }
    CommonEffects& CommonEffectsOf(bool bPlayerTeam);

    /// Who stands there; or, unless `bOnlyCurHex`, who stood there when his turn began.
    Ref<PlayerBase> FindPlayerByHexPos(const Ref<Hex>& hex, bool bOnlyCurHex) const;
    Ref<PlayerBase> FindAllPlayerByHexPos(const Ref<Hex>& hex, bool bOnlyCurHex) const;  // towers too
    /// A big `sMovePlayer` finds neither itself nor its parts.
    Ref<PlayerBase> FindPlayerNoCheckDummyByHexPos(const PlayerBase& sMovePlayer, const Ref<Hex>& hex,
                                                   bool bOnlyCurHex) const;
    Ref<PlayerBase> GetPlayerTeamFirstPlayerBase() const;
    Ref<PlayerBase> GetHeroBySlot(bool bPlayerTeam, int nSlot) const;
    Ref<PlayerBase> GetBossRaid() const;
    Units PartsOf(const PlayerBase& bigUnit) const;

    // A big unit counts as one.
    int GetReaminHeroCount(bool bPlayerTeam) const;  // living, without towers
    int GetPreReaminHeroCount(bool bPlayerTeam) const { return GetReaminHeroCount(bPlayerTeam); }
    int GetBossHeroCount() const;  // living enemies
    int GetPreBossHeroCount() const { return GetBossHeroCount(); }
    int GetLiveHeroCount(bool bTeam, bool bAll) const;
    int GetLiveHeroCount_NoCheckDeadValue(bool bTeam, bool bAll) const;
    int GetLiveSummonHeroCount() const;
    int GetLiveSummonHeroCountByHeroID(int nHeroID) const;
    int RoomForSummons(const DataHero_SkillBase::groupData& skill) const;  // below the skill's limit
    /// How many the skill would summon, were there fields enough.
    int GetPreCreateSummonMonsterCount(const DataHero_SkillBase::groupData& skill) const;
    bool CheckLivePlayer(const Ref<PlayerBase>& sCheckPlayer) const;
    /// A dead unit has not left yet. When it leaves depends on the frames, so no rule may run meanwhile.
    bool IsSomebodyDying() const;
    int GetTeamDeadCount(bool bPlayerTeam) const;
    int GetTeamTotalCurHP(bool playerTeam) const;
    int GetTeamTotalMaxHP(bool playerTeam) const;  // as the round began

    /// Whether an effect with that kind of target is meant for friends.
    static bool IsSameTeam(const Ref<PlayerBase>& target, SystemEffectTargetType eSystemEffectTarget);

    /// Takes a dead unit off the map, and has the end of the battle checked.
    void RemovePlayer(Ref<PlayerBase> sDiePlayer);
    /// The raid boss no longer aims at it.
    void RemoveBossRaidPreTarget(const Ref<PlayerBase>& sTarget);
    /// The parts of a big unit follow it.
    void UpdateBossRaidDummyHex(const PlayerBase& sBossRaid);
};
