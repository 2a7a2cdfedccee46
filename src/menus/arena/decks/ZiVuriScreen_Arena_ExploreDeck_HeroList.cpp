/*
 * Lets the player fill the attacking team from two tabs, the hero list that comes with the base
 * class and a list of saved teams. Open sets the hero list's handlers first and then builds both
 * lists. A tapped hero goes on to the base's CallbackClickItem, while a preset goes as a whole to
 * OnChange_TeamDeck.
 */
#include "menus/arena/decks/ZiVuriScreen_Arena_ExploreDeck_HeroList.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/controls/Toggle.h"
#include "menus/arena/decks/ArenaWeekBuff.h"
#include "menus/shared/CardList.h"
#include "menus/shared/HeroDetail.h"
#include "menus/shared/heroes/HeroFilter.h"
#include "menus/shared/heroes/HeroItemList.h"
#include "menus/shared/heroes/SlotTeamDeckCard.h"
#include "state/hero/SaveDeckData.h"

COMPONENT(ZiVuriScreen_Arena_ExploreDeck_HeroList, ArenaTeamPicker)
FIELDS(m_heroesTab, m_presetsTab, m_ListContent) NEEDS(m_heroesTab, m_presetsTab, m_ListContent);

void ZiVuriScreen_Arena_ExploreDeck_HeroList::Open(const Team& team) {
    m_heroesTab->SetOn(true);
    selectheroItemList->updateCardCustomHandler = ArenaWeekBuff::MarkCard;
    // A hero for whom HasKindOf is true cannot be added.
    selectheroItemList->checkAddDeckHandler = [this](const Hero& hero) { return !HasKindOf(hero); };
    MakeHeroList(team);
    MakeTeamList();
}

void ZiVuriScreen_Arena_ExploreDeck_HeroList::MakeTeamList() {
    m_ListContent->Show<SlotTeamDeckCard>(
        TeamPresets(), [this](SlotTeamDeckCard& cell, const Ptr<SaveDeckData>& preset) {
            // The handlers are set before SetCardData, so they are in place when the cell gets its
            // preset.
            cell.slotTeamDeckHandler = [this](SlotTeamDeckCard& taken) {
                const auto& serials = taken.sDeckData->aSaveSlotHSN;
                OnChange_TeamDeck({serials.begin(), serials.end()});
            };
            cell.slotClickHandler = [](auto& hero) { ShowHeroDetail(hero); };
            cell.updateCardCustomHandler = ArenaWeekBuff::MarkCard;
            cell.SetCardData(preset);
        });
}

void ZiVuriScreen_Arena_ExploreDeck_HeroList::CallbackClickItem(const Hero& hero) {
    // A HeroID of 0 marks an entry that is no hero: a tap on it resets the filter and turns to the
    // presets.
    if (hero->HeroID != 0) return ArenaTeamPicker::CallbackClickItem(hero);
    heroFilter->InitHeroFilter();  // the list's way to the presets
    m_presetsTab->SetOn(true);
}
