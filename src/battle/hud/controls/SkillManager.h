#pragma once
#include "battle/field/PlayerBase.h"
#include "battle/hud/HudPart.h"

class Image;
class Label;
class SkillRow;
class Slider;

/// The skill bar, on which the player picks the skill of the unit whose turn it is, and the panel that says
/// who that is.
class SkillManager : public HudPart<SkillManager> {
public:
    void OnEnable() override;
    void OnLateUpdate() override;
    void OnDisable() override;

    void OnUnitSelected(Ref<PlayerBase> unit);
    void EnableSkillBtn(const Ref<PlayerBase>& unit, bool bEnable);
    void EnableSkillBtnOnlyHeroImage(bool bEnable);  // the hero stands there in full, as while a tip speaks
    void EnableSkillUI(bool bEnable);
    bool GetParentSkillListEnable() const;

    void OnAbilityButton(int slot);
    /// The real-time arena's server has sent the choice of that slot, which may be anything.
    void ApplyAbility(int ID);

    bool GetEnableSlot(int nSlot) const;
    bool GetSelectSlot(int nSlot) const;
    int GetDrawCount() const;

    Ref<SkillRow> parentSkillList;

protected:
    Ref<Object> m_shown, MonsterTurnInfoUI, HeroInfoPanel, UI_HeroSpinePanel;
    Ref<Label> heroName, m_health;
    Ref<Image> heroElenemt, heroClass, m_face, m_sHeroImg;
    Ref<Slider> m_healthBar;

private:
    void HideSkillButtons() { EnableSkillBtn({}, false); }
    void FindHeroSpine(const PlayerBase& unit);
    void Choose(PlayerBase& unit, int slot);

    Ref<PlayerBase> m_unit;             // whom the panel shows
    std::pair<int, int> m_healthShown;  // the unit's health and maximum on the bar; zeros: draw it anew
};
