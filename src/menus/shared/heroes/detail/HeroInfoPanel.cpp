/*
 * Fills a hero sheet from the id of a kind, without a stored hero.
 */
#include "menus/shared/heroes/detail/HeroInfoPanel.h"

#include "engine/objects/ComponentClass.h"
#include "state/hero/HeroShowData.h"

COMPONENT(HeroInfoPanel, HeroSheet);

void HeroInfoPanel::SetData(int nHeroID) {
    Show(HeroShowData::OfKind(nHeroID));
}
