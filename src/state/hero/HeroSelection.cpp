/*
 * Holds the home screen's choice and the hero list's choice apart, so that setting one leaves the
 * other.
 */
#include "state/hero/HeroSelection.h"

namespace HeroSelection {

UserValue<int> m_SelectHeroHSN(-1);
static UserValue<Ptr<HeroShowData>> s_selectHero;

Ptr<HeroShowData> selectHero() {
    return s_selectHero;
}

void SetSelectHero(const Ptr<HeroShowData>& hero) {
    s_selectHero = hero;
}

}  // namespace HeroSelection
