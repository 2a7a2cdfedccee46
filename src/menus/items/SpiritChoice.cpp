/*
 * Holds the heroes being picked for one grade of the spirit summon, from the stored choice to its
 * saving. The constructor fills a fixed row of places in which 0 means empty; Put and the Move
 * methods work on that row alone. The shared choice and the settings change only when Save is
 * called, which compares the row with its state at the start.
 */
#include "menus/items/SpiritChoice.h"

#include "framework/settings/UserPrefs.h"
#include "menus/summon/SlotSpiritChoiceCard.h"
#include "net/requests/shop/Summons.h"
#include "state/shop/HeroDrawData.h"
#include "state/shop/ShopStore.h"

SpiritChoice::SpiritChoice(int stars, int tappedSlot) : m_stars(stars) {
    using Chosen = HeroDrawChoiceSpiritGachaData;
    constexpr int PLACES_OF_FIVE_STARS = Chosen::LIGHT_DARK_STAR5 + Chosen::WATER_FIRE_TREE_STAR5;
    const Chosen& chosen = *UserData::sTempHeroDrawChoiceSpiritGachaData;
    m_heroes = chosen.GetHeroIDListByLD(true, stars);
    // Keeps exactly one place for light or darkness, 0 if none is chosen, so that the other
    // elements begin at index 1.
    m_heroes.resize(1);
    for (int heroID : chosen.GetHeroIDListByLD(false, stars)) m_heroes.push_back(heroID);
    // Fills the places still missing with 0, which IsComplete and MoveToEmpty look for.
    m_heroes.resize(stars == 5 ? PLACES_OF_FIVE_STARS
                               : Chosen::LIGHT_DARK_STAR4 + Chosen::WATER_FIRE_TREE_STAR4);
    m_before = m_heroes;

    // The four-star places are counted after those of five stars. Were there 3 of the latter, a
    // tap on 4 would become place 1.
    if (stars != 5 && tappedSlot >= PLACES_OF_FIVE_STARS) tappedSlot -= PLACES_OF_FIVE_STARS;
    m_current = std::clamp(tappedSlot, 0, static_cast<int>(m_heroes.size()) - 1);
    MoveToEmpty();
}

bool SpiritChoice::IsComplete() const {
    return !std::ranges::count(m_heroes, 0);
}

bool SpiritChoice::Fits(int heroID) const {
    // Place 0 is the one for light or darkness, hence the flag.
    return SlotSpiritChoiceCard::Takes(heroID, m_current == 0, m_stars);
}

bool SpiritChoice::StandsElsewhere(int heroID) const {
    return heroID != CurrentHero() && std::ranges::count(m_heroes, heroID);
}

void SpiritChoice::Put(int heroID) {
    if (Fits(heroID) && !StandsElsewhere(heroID)) m_heroes[static_cast<size_t>(m_current)] = heroID;
}

void SpiritChoice::MoveToEmpty() {
    if (!IsComplete()) m_current = static_cast<int>(std::ranges::find(m_heroes, 0) - m_heroes.begin());
}

void SpiritChoice::Save() const {
    HeroDrawChoiceSpiritGachaData& chosen = *UserData::sTempHeroDrawChoiceSpiritGachaData;
    // Each takes the place of the one before it; what heroes that have changed places leave wrong is set
    // right after.
    for (size_t i = 0; i < m_heroes.size(); ++i) chosen.AddAndDeleteHeroID(m_heroes[i], m_before[i]);
    for (bool isLightOrDark : {true, false})
        for (int heroID : chosen.GetHeroIDListByLD(isLightOrDark, m_stars))
            if (!std::ranges::count(m_heroes, heroID)) chosen.DelHeroID(heroID);
    // Comes last, so that no removal above can take out a hero of the final row.
    for (int heroID : m_heroes) chosen.AddHeroID(heroID);
    UserPrefs::PreSetString(CHOSEN_SPIRITS_KEY, chosen.strHeroIDList);
}
