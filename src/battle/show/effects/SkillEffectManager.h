#pragma once
#include <map>

#include "battle/field/map/Hex.h"
#include "battle/show/StrikeCues.h"

/// Shows the effects of skills and of what befalls units: copies of the templates in
/// content/templates/effects. A copy is free while it is hidden, and is used again; one that has an end hides
/// itself. The free ones lie below this object.
class SkillEffectManager : public Component {
public:
    using Unit = Ref<PlayerBase>;

    static Ref<SkillEffectManager> GetInstance();
    void OnCreate() override;
    void OnEnable() override;

    /// Hidden, upright and unscaled below this object; empty when there is no such template.
    Ref<Object> Take(const std::string& name);
    /// Hides it, and takes it off its unit.
    void HandBack(const Ref<Object>& effect);
    Ref<Object> ShowAt(const std::string& name, glm::vec3 place);

    void ResouceGetEffect(const std::string& name, glm::vec3 place, int amount);

private:
    void PreLoadSkillEffect();
    void PreLoad(int skillID, int effectKey);

    void AttackerSkillEffect(Unit attacker, int effectKey, bool isSecondWeapon);
    void TargetSKillEffect(Unit attacker, Unit target, int effectKey);
    void HexSKillEffect(Unit attacker, Ref<Hex> hex, int effectKey);
    void CutscenceSkillEffect(Unit unit);
    void ShootArrow(Missile missile);
    void SummonSKillEffect(float delay, std::string name, Ref<Hex> hex);

    void showDeadEffect(float delay, std::string name, Unit unit, std::string sound);
    void showResouceEffect(float delay, std::string name, Unit unit, int amount, std::string sound);
    void showResouceGroupEffect(float delay, std::string name, Unit unit, IngameRewardGroupData group);
    void DisibleResourceAmount();

    void After(float delay, std::function<void()> show);

    std::map<std::string, std::vector<Ref<Object>>> m_pools;  // by template; a unit takes its own along
};
