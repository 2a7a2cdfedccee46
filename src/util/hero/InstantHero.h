#pragma once
#include <array>
#include <set>

#include "state/hero/HeroAccountStat.h"
#include "state/hero/HeroCostumeData.h"
#include "util/hero/ElementRelation.h"
#include "util/hero/StructSystemEffect.h"

struct GuardTowerDatas;
struct HeroData;
struct HeroUnitData;

/// The effects that the units of one side give to a whole team. The set-up of each unit adds its own.
using CommonEffects = std::vector<Ptr<stCheckSystemEffect>>;

/// The numbers of one unit in battle. The menus use it to show a hero's stats:
///
///     InstantHero hero(*heroData);
///     Show(hero.GetBasicAtk(), hero.GetAtk());
///
/// A `_mul` is in percent (10: a tenth more). A state is on while its sum is 1 or more. What takes a unit
/// counts passives with conditions too, and is defined in battle/rules/StatsInBattle.cpp.
class InstantHero : public Counted {
public:
    using ConditionList = StructSystemEffect::ConditionList;
    using ByHealth = std::array<int, 2>;     // what full health gives, and what no health would give
    using ByBuffCount = std::array<int, 3>;  // for each effect, each buff, each debuff

    InstantHero() = default;
    /// A hero as the menus show him: with passives, runes, account and costumes, but without a team.
    explicit InstantHero(HeroData& sHeroData, bool bLeader = false);

    /// `sHeroUnitData` is what a stage says about its monster; with it the record's stars follow its level.
    void SetInstantHero(HeroData& sHeroData, bool bLeader = false,
                        CommonEffects* lCommonSystemEffect = nullptr,
                        const Ref<PlayerBase>& sParentPlayer = {},
                        const HeroUnitData* sHeroUnitData = nullptr, int nMinBaseStarGrade = 0);
    /// A further hex of a raid boss or a big hero.
    void SetInstantDummyHero(HeroData& sHeroData, const Ref<PlayerBase>& sBossRaidPlayer, bool bLeader,
                             CommonEffects* lCommonSystemEffect, const Ref<PlayerBase>& sParentPlayer,
                             const HeroUnitData* sHeroUnitData);
    void SetInstantGuardTowerHero(HeroData& sHeroData, bool bLeader, CommonEffects* lCommonSystemEffect,
                                  const Ref<PlayerBase>& sParentPlayer,
                                  const GuardTowerDatas* sGuardTowerDatas);
    /// Takes what is meant for this unit from one side's list, shields last. `bFirst` fills the health.
    void SetCommonPassive(const PlayerBase& sMyPlayer, bool bFirst, const CommonEffects& lCommonSystemEffect,
                          std::string_view sOnlyApplyBuff = {});
    void SetAccountStat(const HeroAccountStat& stat);
    void SetHeroCostumeStat(const Ptr<HeroCostumeDatas>& costumes);

    int GetLevel() const { return m_nLevel; }
    int GetStarGrade() const { return m_nStarGrade; }
    DataHero_HeroBase::eHeroElement GetHeroElement() const { return m_eHeroElement; }
    DataHero_HeroBase::eHeroClassType GetHeroClass() const { return m_eHeroClassType; }
    bool GetCheckBigHero() const { return m_bossRaid || m_bigHero; }
    bool GetCheckBigHeroDummy() const { return m_bossRaidDummy || m_bigHeroDummy; }
    int GetFly() const { return m_nFly > 0 && m_nForcibly_Walk < 1; }
    bool GetEquipRuneSet(int nSetIndex) const { return m_EquipRuneSet.contains(nSetIndex); }

    // By level and stars alone.
    int GetBasicAtk() const { return m_nBasicAtk; }
    int GetBasicDef() const { return m_nBasicDef; }
    int GetBasicHP() const { return m_nBasicHP; }
    int GetBasicTurnSpeed() const { return m_nBasicTurnSpeed; }
    int GetBasicCriticalRate() const { return m_nBasiCriticalRate; }
    int GetBasicCriticalDamage() const { return m_nBasicCriticalDamage; }
    int GetBasicAccuracy() const { return m_nBasicAccuracy; }
    int GetBasicResistance() const { return m_nBasicResistance; }
    int GetBasicMoveRange() const { return m_nBasicMoveRange; }

    // With everything that needs no condition.
    int GetAtk() const;
    int GetDef() const;
    int GetTurnSpeed() const;
    int GetMoveRange() const;
    int GetCriticalRate() const { return m_nCriticalRate + mHeroCostumeStat.nCostumeCriticalRate; }
    int GetCriticalDamage() const;
    int GetAccuracy() const { return m_nAccuracy + mHeroCostumeStat.nCostumeAccuracy; }
    int GetResistance() const { return m_nResistance + mHeroCostumeStat.nCostumeResistance; }
    int GetSmashingRate() const { return m_nSmashingRate; }
    int GetGlancingRate() const { return m_nGlancingRate; }
    int GetStatgeRevenge() const { return m_nState_revenge + mHeroCostumeStat.nCostumeRevenge; }
    float GetStateVampire() const;
    float GetStateVampireHPLow() const { return m_State_vampire_hp_low; }
    int GetStateDebuffReflect() const { return m_nState_debuff_reflect; }
    int GetExtra_dmg_mul() const { return m_nExtra_dmg; }
    int GetExtra_dmg_mul_double_atk() const { return m_nExtra_dmg_mul_double_atk; }
    int GetReduce_dmg_mul() const { return m_nReduce_dmg_mul; }

    // As things stand for `my`, who has these numbers, against `other`, who may be null.
    int GetAtk(const PlayerBase& my, UtilFunction::ElementRelationType e, const PlayerBase* other) const;
    int GetDef(const PlayerBase& my, const PlayerBase* other) const;
    int GetTurnSpeed(const PlayerBase& my) const;
    int GetMoveRange(const PlayerBase& my) const;
    int GetCriticalRate(const PlayerBase& my, const PlayerBase* other) const;
    int GetCriticalDamage(const PlayerBase& my, const PlayerBase* other) const;
    int GetAccuracy(const PlayerBase& my, const PlayerBase* other) const;
    int GetResistance(const PlayerBase& my, const PlayerBase* other) const;

    // A boss's health is many bars; `bBossRaidSingleHP` asks for the one that is being emptied.
    int GetHP(bool bBossRaidSingleHP) const;
    /// `bGetBasicMaxHP`: with what was broken off.
    int GetMaxHP(bool bBossRaidSingleHP, bool bGetBasicMaxHP) const;
    int GetBossRaidSingleHP() const;
    int GetMaxBossRaidSingleHP() const { return m_nMax_Single_bossRaid_Value; }
    int GetPartHP() const { return m_nPartCurHP; }
    int GetMaxPartHP() const;
    int GetUseResult_MaxHP() const { return m_nUseResult_InitHP; }
    void SetUseResult_MaxHP(int hp) { m_nUseResult_InitHP = hp; }
    void SetH_Final_maxhp_up_mul(float percent) { m_nH_Final_maxhp_up_mul = percent; }

    bool CheckIngameBuff(std::string_view sEffectName) const { return m_SystemEffects.FindBuff(sEffectName); }
    bool IsHelpless() const { return m_nState_stun >= 1 || m_nState_sleep >= 1; }
    /// Immune to all debuffs, or to the one with that index.
    bool IsImmuneTo(int nEffectIndex) const;

    // Who it is.
    int m_nHeroID = 0;
    int m_nLevel = 0;  // of a guard tower: the sum of its skills' levels
    int m_nStarGrade = 1;
    bool m_bPlayerTeam = true;
    DataHero_HeroBase::eHeroElement m_eHeroElement{};
    DataHero_HeroBase::eHeroClassType m_eHeroClassType{};
    int m_nFly = 0;
    int m_nForcibly_Walk = 0;  // set while a way on foot is sought for a flyer
    int m_nPhase_index = 0, m_nChangePhase_index = 0;
    Ref<PlayerBase> m_sParentPlayerBase;  // the unit; empty in the menus

    // Units of several hexes. Each further hex is a dummy, a unit with a health of its own for that part.
    bool m_bossRaid = false, m_bossRaidDummy = false, m_bigHero = false, m_bigHeroDummy = false;
    bool m_bWeakDummy = false;
    Ref<PlayerBase> m_sParentBossRaid;  // of a dummy: whose part it is
    int m_nBossRaidWeekStage = 0;       // set it before the stats: it picks the size of a bar
    int m_nMax_Single_bossRaid_Value = 0;
    int m_nBasicPartHP = 0, m_nPartInitHP = 0, m_nPartCurHP = 0;
    int m_AddMaxPartHPPecent = 0;
    int m_ZeroPartHPAfterTurnCount = 0;  // turns since the part broke

    // Fixed at set-up.
    int m_nBasicAtk = 0, m_nBasicDef = 0, m_nBasicHP = 0, m_nBasicTurnSpeed = 0, m_nBasicMoveRange = 0;
    int m_nBasiCriticalRate = 0, m_nBasicCriticalDamage = 0, m_nBasicAccuracy = 0, m_nBasicResistance = 0;
    HeroAccountStat mHeroAccountStat;
    HeroCostumeStat mHeroCostumeStat;
    std::set<int> m_EquipRuneSet;

    // The base with what effects add and take.
    int m_nAtk = 0, m_nDef = 0, m_nInitHP = 0, m_nTurnSpeed = 0, m_nMoveRange = 0;
    int m_nCriticalRate = 0, m_nCriticalDamage = 0, m_nAccuracy = 0, m_nResistance = 0;
    int m_nSmashingRate = 0, m_nGlancingRate = 0;
    int m_nInstantTurnSpeed = 0;

    // Percentages: of the base alone; of that and the flat amounts; and of the whole, last.
    float m_nBasic_Atk_up_mul = 0, m_nAtk_up_mul = 0, m_nH_Final_Atk_up_mul = 0;
    float m_nBasic_Def_up_mul = 0, m_nDef_up_mul = 0, m_nH_Final_Def_up_mul = 0;
    float m_nBasic_H_maxhp_up_mul = 0, m_nH_maxhp_up_mul = 0, m_nH_Final_maxhp_up_mul = 0;
    float m_nBasic_H_spd_up_mul = 0, m_nH_spd_up_mul = 0;

    // Health.
    int m_nCurHP = 0;
    int m_nUseResult_InitHP = 0;
    float m_nH_State_Final_maxhp_value = 0;                   // broken off the maximum for good
    float m_nState_hp_shield = 0, m_nMaxState_hp_shield = 0;  // points left, and at first
    float m_nState_dot_heal = 0, m_nState_dot_dmg = 0;        // percent of the maximum each turn
    float m_nState_dot_dmg_reduce = 0;
    float m_nState_revive = 0;  // percent of the maximum with which it rises again
    int m_nState_no_heal = 0;
    int State_hp_recovery_up = 0;

    // What holds it back. The slots are the `m_nInitSlot` of another unit; -1: nobody.
    int m_nState_stun = 0, m_nState_sleep = 0, m_nState_no_skilluse = 0, m_State_move_hold = 0;
    int m_nState_provoke = -1, m_nState_Panic = -1;

    // What protects it.
    int m_nState_invincible = 0, m_nState_Hide = 0;
    int m_nState_debuff_immune = 0, m_nState_buff_immune = 0, m_nState_All_buff_immune = 0;
    int m_State_cc_immune = 0;
    std::vector<StructSystemEffect::IntKeyData> m_Immune_debuff;
    float m_State_spd_down_mul_reduce = 0, m_State_spd_gauge_down_reduce = 0;
    int m_nState_posfunc_hold = 0, m_nState_rotate_hold = 0, m_nState_move_direct = 0;
    int m_nState_dmg_share_slot = -1;
    float m_nState_dmg_share = 0, m_nState_dmg_share_Other = 0;  // percent that it keeps, and passes on
    int m_nReduce_dmg_mul = 0;
    int m_nReduce_dmg_limit_by_hp = 0;  // the most that one blow takes, in percent of the maximum

    // When it is struck.
    int m_nState_revenge = 0, m_nState_cri_revenge = 0, m_nState_debuff_reflect = 0;  // chances
    float m_State_dmg_reflect = 0, m_State_dmg_increase = 0;
    float m_nState_lost_hp_per_spd_gauge_up = 0;

    // When it strikes.
    int m_nExtra_dmg = 0, m_nExtra_dmg_mul_double_atk = 0;
    int m_State_def_penetration = 0;
    int m_State_element_breaker = 0, m_State_element_notweak = 0;
    int m_nInstant_stun = 0;  // a chance
    int m_nInstant_destruction_self = 0;
    float m_nState_hp_change_dmg = 0;  // percent of its own health that it puts into a blow
    float m_State_vampire = 0, m_State_vampire_hp_low = 0;
    int m_State_vampire_hp_low_Target_count = 0;
    float m_nState_maxhp_decrease = 0, m_nState_maxhp_decrease_Limit = 0;
    int m_nIgnore_limit_Cnd_H_maxhp_decrease = 0;
    float m_nState_pincer_attack = 0;  // percent that it adds to a friend's blow
    int m_nLastAttack_CriticalHit = 0;

    // What grows with its count, its health, its effects or the fallen.
    StructSystemEffect::ConditionCommonCountPassive m_sCnd_add_common_count;
    float m_nH_common_count_atk_up_mul = 0, m_nH_common_count_final_atk_up_mul = 0,
          m_nH_common_count_dmg_increase_mul = 0;
    ByHealth m_aH_atk_up_add_hp_ratio{}, m_aH_atk_up_mul_hp_ratio{}, m_aH_def_up_add_hp_ratio{},
        m_aH_def_up_mul_hp_ratio{}, m_aH_spd_up_add_hp_ratio{}, m_aH_spd_up_mul_hp_ratio{},
        m_aH_cri_up_add_hp_ratio{}, m_aH_cri_dmg_up_add_hp_ratio{}, m_aH_acc_up_add_hp_ratio{},
        m_aH_res_up_add_hp_ratio{}, m_aExtra_dmg_mul_hp_ratio{}, m_aReduce_dmg_mul_hp_ratio{};
    ByBuffCount m_aExtra_dmg_mul_buff_count{}, m_aReduce_dmg_mul_buff_count{};
    std::array<int, 2> m_aH_spd_up_add_dead_count{};  // for each fallen friend, and foe

    // Passives with a condition: those that add to a number, and those that cast an effect.
    ConditionList m_lCnd_H_atk_up_add, m_lCnd_H_atk_up_mul, m_lCnd_H_def_up_add, m_lCnd_H_def_up_mul,
        m_lCnd_H_spd_up_add, m_lCnd_H_spd_up_mul, m_lCnd_H_cri_up_add, m_lCnd_H_cri_dmg_up_add,
        m_lCnd_H_acc_up_add, m_lCnd_H_res_up_add, m_lCnd_H_move_up_add, m_lCnd_H_revenge,
        m_lCnd_H_maxhp_decrease, m_lCnd_extra_dmg_mul, m_lCnd_reduce_dmg_mul, m_lCnd_reduce_dmg_limit_by_hp,
        m_lCnd_State_revive;
    ConditionList m_lCnd_turn_start_evt_cast, m_lCnd_turn_end_evt_cast, m_lCnd_atk_end_evt_cast,
        m_lCnd_atk_end_evt_cast_team, m_lCnd_pincer_atk_end_evt_cast, m_lCnd_Dead_evt_cast;

    StructSystemEffect::CSystemEffectManager m_SystemEffects;

    /// What passives add to a stat just now.
    struct Bonus {
        float percent = 0;  // all of it, with that of buffs
        int flat = 0;
    };

private:
    float AtkWith(Bonus bonus) const;
    int DefWith(Bonus bonus, int flatByHealth) const;
    int TurnSpeedWith(Bonus bonus, int instant) const;
    int MoveRangeWith(int more) const;
};
