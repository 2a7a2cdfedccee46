#pragma once
#include <map>

#include "battle/field/PlayerBase.h"

/// The effects that hang on one unit. On the unit's object.
class UnitEffects : public Component {
public:
    using NodeType = DataHero_SkillBase::SkillEffectNodeType;
    static constexpr char DUST[] = "VFX_MoveDust", TARGET_MARK[] = "VFX_TargetAtk",
                          PINCER_MARK[] = "Ef_buff_coop";

    static UnitEffects& Of(PlayerBase& unit);
    void OnDisable() override;

    /// Of its present model; the unit itself where that has none.
    Object& Node(NodeType type) const;
    /// Puts it at the node. It follows the node with a CHILD type, else only the unit.
    void Attach(Object& effect, NodeType type, bool isSecondWeapon = false);

    // Effects by name: made once for this unit, then shown and hidden.
    void ShowBuffEffect(float nDealyTime, const std::string& nKey, NodeType sNodeType);
    void BuffEffectActive(const std::string& nKey, bool bActive);
    void BuffEffectAllDisable();

    // Effects of skills are borrowed from the `SkillEffectManager`.
    void setMyAttackSkillEffect(const Ref<Object>& effect) { m_lAttackSkillEffect.push_back(effect); }
    void setTargetAttackSkillEffect(const Ref<Object>& effect) { m_lTargetSkillEffect.push_back(effect); }
    void InitMyAttackSkillEffect() { HandBack(m_lAttackSkillEffect); }
    void InitTargetSkillEffect() { HandBack(m_lTargetSkillEffect); }

    void showDustEffect(bool isShown);

private:
    void DirectBuffEffect(const std::string& nKey, NodeType sNodeType);
    Routine BuffEffect(float nDealyTime, std::string nKey, NodeType sNodeType);
    void HandBack(std::vector<Ref<Object>>& effects);

    std::map<std::string, Ref<Object>> m_lBuffEffectManager;
    std::vector<Ref<Object>> m_lAttackSkillEffect, m_lTargetSkillEffect, m_dust;
};

/// Hands the cues about effects on units to theirs. On the object of the `PlayerManager`.
class UnitEffectCues : public Component {
public:
    void OnEnable() override;

private:
    using Unit = Ref<PlayerBase>;

    void OnShow(Unit unit, float delay, std::string name, UnitEffects::NodeType node);
    void OnSwitch(Unit unit, std::string name, bool isShown);
    void OnHideAll(Unit unit);
    void OnAttackOver(Unit unit);
    void OnHitsOver(Unit unit);
    void OnWalk(Unit unit, bool walks);
    void showAutoTargetEffect(Unit unit, bool isShown);
    void ShowPincerAttackEffect(Unit attacker, Unit target);
    void ClearAllPincerAttackEffect();
};
