#pragma once
#include <functional>

#include "engine/objects/Component.h"

class Draft;
class Label;
class SlotHeroCard;
class SlotSkillCard;
struct HeroData;

/// One team in the draft of a duel: its five places, in the rows in which they are picked, with the marks of
/// ban and leader, and the leader's skill.
class SlotDeckInfo : public Component {
public:
    void Show(const Draft& draft);

    void OnCreate() override;

    std::function<void(const Ptr<HeroData>&)> tapped;

protected:
    bool m_isOwn = true;
    Ref<Label> userName, m_leaderText;
    Ref<SlotSkillCard> leaderSlotSkillCard;
    std::vector<Ref<SlotHeroCard>> listHeroDeck;
    std::vector<Ref<Object>> m_places, listTurnEffect;  // of each slot

private:
    void Arrange();
    void ShowPlace(const Draft& draft, int slot);
    void ShowLeaderSkill(const Ptr<HeroData>& leader);
    bool IsAskedFor(int slot, const Ptr<HeroData>& hero) const;
};
