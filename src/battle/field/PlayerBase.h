#pragma once
#include <map>

#include "battle/field/ACT.h"
#include "battle/field/UnitSkillData.h"
#include "data/hero/DataHero_SkillBase.h"
#include "engine/objects/Component.h"

class Hex;
class InstantHero;
class PlayerBase;
struct HeroData;
enum class _tagREVIVE_MAGIC_TYPE;

using Units = std::vector<Ref<PlayerBase>>;

/// An attack that was chosen before the walk that leads to it.
struct ReadyAttackData {
    bool bReadyAttack = false;
    Ref<PlayerBase> sTargetPlayer;
};

/// One unit on the map: a hero, a monster, a tower, a boss, or one further field of a big unit (a "dummy").
/// This is its data and what can be read off it. The rules change it; what walks, moves and shines are other
/// components of its object, and a unit can do without them.
class PlayerBase : public Component {
public:
    using SkillType = DataHero_SkillBase::SkillType;
    static constexpr int ARENA_TOWER_ID = 9900;   // hero id of the arena's guard towers
    static constexpr int FIRST_SUMMON_SLOT = 20;  // the slots before it count for results
    static constexpr int FIRST_DUMMY_SLOT = 100;
    static constexpr int AUTO_TARGET_POINT = 199999999;
    static constexpr float FULL_GAUGE = 100;

    PlayerBase();
    ~PlayerBase() override;

    // Who it is.
    Ptr<InstantHero> m_sInstantHero;  // its numbers and effects; never empty
    Ptr<HeroData> m_sHeroData;        // a copy of the hero that it was made from
    bool m_bPlayerTeam = true;
    int m_nInitSlot = 0;  // in its team; the key of its rolls
    int m_nHSN = 0;
    int m_nCostume = 0;
    int m_nLeader = 0;
    bool m_bHaveLeaderSkill = false;
    bool m_bBoss = false;
    bool m_bFriend = false;     // lent by a friend
    bool m_bTowerHero = false;  // a tower of the guild war
    int m_nInitAtk = 0, m_nInitDef = 0, m_nInitTurnSpeed = 0, m_nIncludeEffectInitMaxHP = 0;
    int m_nMonsterRewardExp = 0, m_nMonsterRewardSilver = 0, m_nMonsterRewardAP = 0,
        m_nMonsterRewardCristal = 0;
    std::string m_sDeadSound, m_sMoveSound, m_sSkillSound;

    bool CheckPlayControlTeam() const { return m_bPlayerTeam; }
    int HeroID() const;
    bool IsArenaTower() const { return HeroID() == ARENA_TOWER_ID; }
    bool IsSummon() const { return m_nInitSlot >= FIRST_SUMMON_SLOT && !IsDummy(); }
    bool IsBig() const;    // it covers several fields
    bool IsDummy() const;  // it is one of those
    /// The big unit of which it is a part, or else itself.
    Ref<PlayerBase> Whole();

    // Where it is.
    Ref<Hex> m_sCurHex;                 // during a walk: where that ends
    Ref<Hex> m_sBeforeMoveHex;          // where its turn began
    std::vector<Ref<Hex>> m_lMoveHexs;  // what is left of its walk, the next field first
    int m_nCurrentMovePathCount = 0;    // how long the walk was when it began
    float m_nMoveSpeed = 6, m_nMove_speed_Table_Value = 1;
    float m_nCorrectionPlayerPosZ = 0.3f;  // it stands so far before the middle of its field
    glm::vec3 m_UnitFixedBodyPos{0}, m_UnitFixedFootPos{0}, m_UnitFixedWeaponPos{0};

    void SetCurHex(Ref<Hex> sHex, bool bFinalize);
    /// Puts it on the ground at a field's position.
    void SetPos(glm::vec3 pos);
    /// Stands on `hex` at once, as if its turn had begun there.
    void PlaceOn(Ref<Hex> hex);
    /// Where its foot, its weapon or else its body was when it was last placed.
    glm::vec3 GetFixedPos(DataHero_SkillBase::SkillEffectNodeType eNodeType) const;
    bool CheckRoatationHold() const;

    // A dummy's field, counted from that of its big unit when this stands in an even row.
    int m_nDummyOffSetX = 0, m_nDummyOffSetY = 0;
    int PrevPartTouchIndex = 0;  // how cracked this part of a raid boss was last seen to be; see BossParts

    void SetDummyHexOffset(int nOffsetX, int nOffSetY);
    /// Its field when the big unit stands on `parentHex`; empty outside of the map.
    Ref<Hex> DummyHexFor(const Hex& parentHex) const;
    static Ref<Hex> HexBeside(const Hex& hex, int columns, int rows);
    void UpdateDummyHexOffset(const PlayerBase& sBossRaid);
    /// Whether it could not stand, or not even pass, where it would be with its big unit on `sMoveHex`.
    bool CheckDummyHex(const PlayerBase& sMovePlayer, const Hex& sMoveHex) const;
    bool CheckAbleMovePathDummyHex(const PlayerBase& sMovePlayer, const Hex& sMoveHex, bool checkFly) const;

    // Its turn.
    ACT m_sAct = ACT::IDLE;  // change it with SetPlayerAction
    ReadyAttackData m_sReadyAttackData;
    bool m_bAuto = true;
    bool m_bUsedSkill = false;                // it has attacked in this turn
    bool m_bUsedSkillCoolTimeUpdate = false;  // its cooldowns were counted down in this turn
    bool m_bFlagClickPassTurn = true;         // it has asked for the end of its turn
    int m_nRunActionTurnCount = 0;            // turns that it has finished
    float m_nTurnValue = 0;                   // its gauge: it may act when that is full
    float m_nInitTurnValue = 0;               // the gauge when its turn began
    float m_nPreTurnValue = 0;                // a copy, for the preview
    std::vector<int> m_lTurnOrders;           // when it acts in the preview, from 1

    void SetPlayerAction(ACT eType);
    void InitState();  // opens its turn
    void SetFlagClickPassTurn(bool bActive) { m_bFlagClickPassTurn = bActive; }
    bool IsAwaitingOrders() const { return m_sAct == ACT::MOVEHILIGHT || m_sAct == ACT::ATTACKHILIGHT; }
    /// Set to automatic, provoked, in panic, or a tower.
    bool GetAutoState() const;
    /// The AI plays it: by that, or as an enemy whom no other player leads.
    bool IsPlayedByComputer() const;
    /// The player could lead it: it is his, and neither a tower nor out of its mind. A replay has the orders
    /// of these alone.
    bool ObeysPlayer() const;
    void updateTurnValue() { m_nTurnValue += GaugeTick(); }
    void updatePreTurnValue() { m_nPreTurnValue += GaugeTick(); }
    float GaugeTick();
    float GetTurnValue() const { return m_nTurnValue; }
    float GetPreTurnValue() const { return m_nPreTurnValue; }

    // Its skills.
    std::vector<UnitSkillData> m_lSkillData;  // at most four
    int m_nSelectSkillID = 0, m_nPrevSelectSkillID = 0;
    SkillType m_eSelectSkillType = SkillType::Attack;
    int m_nAttackRange = 1;                     // of the selected skill
    std::map<int, int> m_dUseSummonSkillCount;  // by skill
    Units m_lPreTargetUnits;                    // whom it has chosen in advance

    std::vector<UnitSkillData>& GetSkillDatas() { return m_lSkillData; }
    /// Selects the skill in that slot; nothing changes when there is none.
    void setSkillSlot(int nSkillSlot);
    int getSkillSlot(int nSkillID) const;  // 0 when it has no such skill
    /// Null, with an error in the log, when it has no such skill. Not to be kept: a new phase replaces all.
    UnitSkillData* GetUnitSkillData(int nSkillID);
    Ptr<const DataHero_SkillBase::groupData> SelectedSkill() const;  // may be empty
    /// The `m_bPlayerTeam` of those at whom the selected skill aims.
    bool checkUseSkillTeam() const;
    /// Whether it hides from skills of that type.
    bool CheckHideSkillState(SkillType sSkillType) const;

    // As a target.
    int m_nTargetPoint = 0;     // AUTO_TARGET_POINT while the player has marked it
    int m_nAddTargetPoint = 0;  // what the AI adds to its score
    int m_nInfoClickCount = 0;  // taps that were answered with "out of range"
    bool m_bPincerState = false;
    Ref<PlayerBase> m_sPincerTargetBase;

    void SetPincerState(bool bPincerState, Ref<PlayerBase> sDefender);

    // Its end.
    bool bDead = false;
    bool m_bRevive = false;  // it has fallen, and will rise again
    _tagREVIVE_MAGIC_TYPE m_eReviveState{};
    int m_nReviveHealth = 0;  // with so much, as the effect promised when the unit fell
    int m_nPassiveReviveCount = 0;

    // Shares from 0 to 1 for bars. A bar is as long as the greatest health, or as that and the whole shield
    // when health and shield together are more. A part of a raid boss answers with its own health.
    float GetTurnRatio() const;
    float GetHPRatio(bool bCheckShield) const;
    float GetPartHPRatio(bool bCheckShield) const;
    float GetHPRatioBigHero(bool bCheckShield, bool singleHP) const;
    float GetShieldHPRatio() const;
    float GetPartShieldHPRatio() const;
    float GetMaxHPAndShield() const;  // the length of the bar
    float GetMaxPartHPAndShield() const;
    float GetTurnSpeedRatio(int nTurnSpeed) const;
    float GetAtkRatio(int nAtk) const;
    float GetDefRatio(int nDef) const;
    float GetCommonCountRatio() const;

    float GetHPPecent() const;  // from 0 to 100
    float GetPartHPPecent() const;
};
