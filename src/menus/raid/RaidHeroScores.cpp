/*
 * Fills a fixed row of hero cards and score labels from a map of hero kind to score, in the map's
 * own order.
 */
#include "menus/raid/RaidHeroScores.h"

#include "data/stage/AreaModeType.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/values/TextHelpers.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "menus/shared/cells/eHeroList.h"
#include "menus/social/records/SlotBestRecordCard.h"
#include "state/hero/HeroShowData.h"

using namespace UtilFunction;

COMPONENT(RaidHeroScores, Component) FIELDS(m_heroes, m_scores);

void RaidHeroScores::Show(const OrderedMap<int, int>& scoreByKind) {
    auto entry = scoreByKind.begin();
    for (size_t slot = 0; slot < m_heroes.size(); ++slot) {
        // Once the entries run out, the remaining slots ask for kind 0. A slot for which no hero
        // is found hides its card and blanks its score; entries beyond the last slot aren't shown.
        auto [heroID, score] =
            entry != scoreByKind.end() ? std::pair(entry->first, entry->second) : std::pair(0, 0);
        if (entry != scoreByKind.end()) ++entry;
        Ptr<HeroShowData> hero = HeroOfRecord(heroID, AreaModeType::BossRaidDungeon);
        SlotHeroCard& card = *m_heroes[slot];
        SetUI_ActiveSelf(&card, hero != nullptr);
        SetUI_Text(m_scores.at(slot), hero ? GetNumberComma(score) : "");
        card.ItemListType = eHeroList::HeroDeck;
        // The first slot has its own display type. Both settings are made before SetCardData hands
        // over the hero.
        card.heroDispType = slot == 0 ? SlotHeroCard::SlotDispType::TypeD : SlotHeroCard::SlotDispType::TypeA;
        card.SetCardData(hero);
    }
}
