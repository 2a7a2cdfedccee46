/*
 * Collects a hero's health, attack and defence and writes two such sets into two columns of
 * labels. Basic and Total differ only in which values they ask of InstantHero.
 */
#include "menus/heroes/growth/GrowthStats.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "state/hero/GetBeforeAwakenData.h"
#include "state/hero/HeroData.h"
#include "util/hero/InstantHero.h"

COMPONENT(GrowthStats, Component) FIELDS(m_Before, m_After);

static GrowthStats::Numbers NumbersOf(int health, int attack, int defence) {
    auto numbers = New<GetBeforeAwakenData>();
    numbers->HP = health;
    numbers->ATK = attack;
    numbers->DEF = defence;
    return numbers;
}

GrowthStats::Numbers GrowthStats::Basic(HeroData& hero) {
    InstantHero stats(hero);
    return NumbersOf(stats.GetBasicHP(), stats.GetBasicAtk(), stats.GetBasicDef());
}

GrowthStats::Numbers GrowthStats::Total(HeroData& hero) {
    InstantHero stats(hero);
    return NumbersOf(stats.GetMaxHP(false, false), stats.GetAtk(), stats.GetDef());
}

void GrowthStats::Show(const Numbers& before, const Numbers& after) {
    size_t row = 0;
    // This order fixes the rows: HP in 0, ATK in 1, DEF in 2. Each column needs three labels,
    // since at() throws past the end.
    for (auto number : {&GetBeforeAwakenData::HP, &GetBeforeAwakenData::ATK, &GetBeforeAwakenData::DEF}) {
        UtilFunction::SetUI_TextNumber(m_Before.at(row), (*before).*number);
        // The row advances only after both labels have used it.
        UtilFunction::SetUI_TextNumber(m_After.at(row++), (*after).*number);
    }
}
