#pragma once
#include "menus/shared/heroes/detail/HeroSheet.h"

/// A kind of hero as it is born, beside an item that gives it: the kit's `HeroInfoPanel`.
class HeroInfoPanel : public HeroSheet {
public:
    void SetData(int nHeroID);
};
