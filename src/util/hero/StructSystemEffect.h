#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "data/main/DataMain_SystemEffect.h"

class InstantHero;

/// Buffs, debuffs and passives. What each kind does is one row in EffectKinds.cpp.
namespace StructSystemEffect {

using BuffType = DataMain_SystemEffect::SystemEffectBuffType;
struct EffectKind;

/// Remaining turns of an effect that never ends.
constexpr int E_INFINIT_TURN = 255;

/// A buff or debuff on a unit. It writes its change into the unit's numbers when it comes and takes it back
/// when it goes; in between it does nothing.
struct CSystemEffectPassive {
    std::string m_sEffectID;
    float m_nParam = 0, m_nParam2 = 0, m_nParam3 = 0;
    int m_nRemainTurn = E_INFINIT_TURN;
    int m_nEffectIndex = 0;
    int m_nEffectBaseIndex = 0;  // its group: a new one of the group replaces it
    BuffType m_eBuffType = BuffType::NONE;
    int m_nCasterHRSN = 0;  // whom the report credits with damage and healing over time
    bool m_bShown = false;  // has a mark above the unit
    const EffectKind* m_kind = nullptr;

    /// May lower the parameters to what the owner really got, so that just that is taken back.
    void OnAddEffect(InstantHero& pOwner);
    void OnDelEffect(InstantHero& pOwner) const;

    bool isPassiveBuff() const { return m_nRemainTurn == E_INFINIT_TURN; }
    bool Is(BuffType type) const { return type == BuffType::ALL || type == m_eBuffType; }
    int SubRemainTurn();
    void AddRemainTurn(int nAddRemainTurn);
};

/// A passive that counts only while its condition holds. It waits in one of its owner's lists, and the rules
/// ask anew each time.
struct CSystemEffectConditionPassive {
    int m_nID = 0;  // the skill, item or set that gives it
    SystemEffectConditionType m_eConditionType = SystemEffectConditionType::None;
    int m_nConditionValue1 = 0, m_nConditionValue2 = 0;
    // The amount. For a passive that casts: the index of the effect, and that effect's two values.
    int m_nStatUpParam = 0, m_nStatUpParam2 = 0, m_nStatUpParam3 = 0;
    int m_nStatUpProbability = 100;
    int m_nStatUpDuration = 0;
    bool m_bIsItemPassive = false;  // no skill's name is shown for it
    SystemEffectTargetType m_eBuffTarget = SystemEffectTargetType::Target;
    int m_nBuffTargetNumber = 1;
    Ref<PlayerBase> m_sParentPlayer;  // who gives it to his team

    /// With the condition, values and target of an effect from a table.
    static CSystemEffectConditionPassive Of(const stCheckSystemEffect& effect, int sID);
};
using ConditionList = std::vector<CSystemEffectConditionPassive>;

/// A count that some passives build up and others feed on.
struct ConditionCommonCountPassive {
    using Condition = DataMain_SystemEffect::SystemEffectAddCommonCountCondition;

    int nCommon_Count = 0;
    Condition eCondition = Condition::None;  // what raises it
    int nCommon_Count_Max = 0;

    int increaseCommonCount(int nCount);
    int DecreaseCommonCount(int nCount);
    int getCommonCount() const { return std::min(nCommon_Count_Max, nCommon_Count); }
};

/// An immunity: the index of a debuff, and how many effects keep it off.
struct IntKeyData {
    int m_nKey = 0, m_nValue = 0, m_nValue2 = 0;
};

/// The effects on one unit: lets them in, counts them down, takes them off. `pOwner` is always the numbers
/// that hold this manager.
class CSystemEffectManager {
public:
    using Effects = std::vector<CSystemEffectPassive>;
    static constexpr int MAX_SHOWN = 8;

    Effects m_lInGameBuffSystemEffect;           // oldest first
    Effects m_lInGameAttackPreBuffSystemEffect;  // last for the blow on one target

    /// With less than one turn the effect stays for good, and nothing can find it or take it off. False when
    /// it is unknown, a better one of its group runs, or the unit has no room for another mark.
    bool AddBuff(InstantHero& pOwner, std::string_view sKey, float nParam, float nParam2 = 0,
                 float nParam3 = 0, int nRemainturn = 0, bool bIsPreAttackBuff = false, int nCasterHRSN = 0);
    /// False when the key names no passive with a condition.
    bool AddConditionSystemEffect(InstantHero& pOwner, std::string_view sKey,
                                  const CSystemEffectConditionPassive& passive);
    /// A passive of either sort: as one with a condition, else as an effect of that many turns.
    void Offer(InstantHero& pOwner, std::string_view sKey, const CSystemEffectConditionPassive& passive,
               int turns = 0);

    void SpendAllBuff(InstantHero& pOwner);  // a turn has passed
    void SpendAllPreAttackBuff(InstantHero& pOwner);
    void CheckDelAllBuff(InstantHero& pOwner);  // takes off what has no turn left

    // The dispels answer with what they took off.
    Effects DispelTargetBuff(InstantHero& pOwner, std::string_view sKey);
    Effects DispelTargetBuff(InstantHero& pOwner, int nBaseIndex);
    Effects DispelBuff(InstantHero& pOwner, BuffType type, int nMaxCount);  // the oldest; at least one
    /// Takes off a shield in its last turn, which would else keep out the one that a turn's end brings.
    bool TurnEndSkillPreShieldDispel(InstantHero& pOwner, std::string_view sKey, int nRemainturn);
    void RemoveAt(InstantHero& pOwner, size_t place);

    bool FindBuff(std::string_view sKey) const;
    bool FindBuff(int nEffectIndex) const;
    int FindBuffByBaseIndex(int nBaseIndex) const;  // how many
    bool CheckPreSubBuff(BuffType type) const;      // whether one is in its last turn
    int BuffCount(BuffType type) const;
    const Effects& GetSystemEffectList() const { return m_lInGameBuffSystemEffect; }

    /// The first with that key and those first two parameters, or null; good until the list changes.
    const CSystemEffectPassive* GetSystemEffect(std::string_view sKey, float nParam, float nParam2) const;
    bool SubSystemEffect(InstantHero& pOwner, std::string_view sKey, float nParam, float nParam2);
    bool SubBuff(InstantHero& pOwner, std::string_view sKey, float nParam, float nParam2, float nParam3);
    bool SubPreAttackBuff(InstantHero& pOwner, std::string_view sKey, float nParam, float nParam2,
                          float nParam3);
};

}  // namespace StructSystemEffect
