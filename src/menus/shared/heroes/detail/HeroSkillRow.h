#pragma once
#include "engine/objects/Component.h"
#include "menus/shared/cells/SkillShowData.h"

class Image;
class Label;
struct HeroData;

/// A hero's skills. In the kit's `HeroSkills` each explains itself by its tooltip; in `HeroSkillPage` one is
/// chosen, and described below them.
class HeroSkillRow : public Component {
public:
    Event<> tapped;  // after the choice has followed

    /// The chosen place stays chosen when this hero has a skill there.
    void Show(const HeroData& hero);
    Ptr<SkillShowData> Selected() const;  // empty for a hero without skills
    int LevelsToGain() const;             // over all skills

protected:
    std::vector<Ref<SlotSkillCard>> listSkillMenu;
    Ref<Label> uiSkillLevel, uiSkillName, uiSkillDesc, uiLevelupSkillDesc1, uiLevelupSkillDesc2;
    Ref<Object> EmptyLevelUp_Panel, panelBuff;
    Ref<Image> effectBuff;

private:
    void Select(size_t place);

    size_t m_selected = 0;
};

/// Fills `panelBuff` with a copy of `effectBuff`, which has a tooltip, for each effect of the skill.
void ShowSkillEffects(const Ref<Object>& panelBuff, const Ref<Image>& effectBuff,
                      const Ptr<const DataHero_SkillBase::groupData>& skill);
void ShowEffectsOfSkills(const Ref<Object>& panelBuff, const Ref<Image>& effectBuff,
                         const std::vector<int>& skills);
