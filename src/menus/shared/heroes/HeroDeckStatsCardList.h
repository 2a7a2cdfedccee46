#pragma once
#include "menus/shared/cells/SlotHeroCard.h"

class CardList;

/// The heroes with whom the best players have cleared a stage, the most used first: the kit's
/// `HeroDeckStatsCardList`.
class HeroDeckStatsCardList : public Component {
public:
    void MakeStageList(AreaModeType eAreaMode);  // of the stage whose statistics were asked for last

    SlotHeroCard::HeroClickHandler callbackClickHandler;

protected:
    Ref<CardList> tabScroll;
};
