#pragma once
#include "menus/shared/Card.h"

class Button;
class CardList;
class SlotHeroCard;

/// The list of recipes, and the tree of the chosen one, `ScreenChoices::m_SelectHeroMixGroup`: the kit's
/// `HeroMixTree`. With `mixes="true"` each node that has materials has a button that leads to its mix.
class HeroMixTree : public Card {
public:
    Event<> change;  // after it has drawn

    void OnEnable() override;

protected:
    void Draw() override;
    void OnButtonHeroMix(int node);

    Ref<CardList> m_ListContent;
    std::vector<Ref<SlotHeroCard>> m_lSlotHeroCards;  // branch by branch: a node, then its materials
    std::vector<Ref<Object>> m_lResourcePanel;        // of the nodes 2 to 5
    std::vector<Ref<Button>> m_lButtonHeroMix;        // of the nodes 1 to 5, as the dots are
    std::vector<Ref<Object>> m_lRedDot;

private:
    void MakeList();
    void MakeContent();
};
