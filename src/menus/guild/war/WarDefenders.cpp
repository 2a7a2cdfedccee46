/*
 * Turns a stored defence into one row of cards, heroes first and then towers. Show collects the
 * units in the order of the deck's slots and then gives each card the unit of the same place,
 * along with its handlers.
 */
#include "menus/guild/war/WarDefenders.h"

#include "engine/objects/ComponentClass.h"
#include "menus/guild/war/towers/GuardTowers.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "state/guild/GuildPVPUserData.h"

COMPONENT(WarDefenders, Component) FIELDS(listOtherHeroCard);

void WarDefenders::Show(GuildPVPUserData& defender, int deckKey) {
    const GuildPVPDeckData& deck = *defender.mGuildPVPDeckData->GetData(deckKey);
    std::vector<Ptr<HeroShowData>> units;
    for (int serial : deck.aSlotHeroHSN) {
        auto inWar = defender.sHeroData->GetData(serial);
        // A slot without a living record stays in the row as null. With an empty second slot, the
        // third hero still gets the third card and the towers keep theirs.
        auto& hero =
            units.emplace_back(inWar && inWar->nHSN > 0 ? New<HeroShowData>(inWar->sHeroData) : nullptr);
        if (hero) hero->guildPvpHeroData = inWar;
    }
    for (size_t slot = 0; slot < deck.aSlotTowerID.size(); ++slot)
        units.push_back(GuardTowers::OfDefence(defender, deck, slot));

    // Stops at the shorter of the two, so neither spare units nor spare cards are indexed out of
    // range.
    for (size_t place = 0; place < std::min(units.size(), listOtherHeroCard.size()); ++place) {
        if (auto& unit = units[place]) {
            unit->eAreaModeType = AreaModeType::Guild_PVP_Dungeon;
            unit->isPassDisable = true;
        }
        listOtherHeroCard[place]->slotClickHandler = GuardTowers::ShowDetailOfUnit;
        listOtherHeroCard[place]->slotLeaderHandler = [place](auto&) { return place == 0; };
        listOtherHeroCard[place]->SetCardData(units[place]);
    }
}
