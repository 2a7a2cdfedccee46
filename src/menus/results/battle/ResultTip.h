#pragma once
#include "engine/objects/Component.h"

class Image;
class Label;
class SlotHeroCard;
struct BattleOutcome;

/// After a defeat it names a hero of the team who could be made stronger now, and leads there.
class ResultTip : public Component {
public:
    void Show(const BattleOutcome& outcome);  // hidden after a victory

protected:
    void OnButtonQuickUpgrade();

    Ref<Object> m_LoseUpgradeButton, m_advice;  // the second when there is nothing to be done at once
    Ref<SlotHeroCard> m_hero;
    Ref<Image> m_LoseUpgradeIcon;
    Ref<Label> m_LoseUpgradeTitle, m_LoseUpgradeTipDesc;

private:
    int m_nUpgradeTipHero = 0;
    bool m_isAboutRunes = false;
};
