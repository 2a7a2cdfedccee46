#pragma once
#include "state/hero/DeckData.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"

/// The way from the menus into a battle, which the replies that start one share.
namespace BattleEntry {

/// Reads the team that fights, and keeps it among the player's decks.
Ptr<DeckData> ReadDeck(InPacket& iPacket);

/// Makes it the stage to be played, with no friend to help, and the battle to go on with if the client ends
/// in the middle of it.
void SetStage(int nStageIndex, const Ptr<DeckData>& deck, int dungeonSN = 0, int rewardCrystal = 0,
              int rewardAP = 0);
/// The world map opens on that stage's mode from now on.
void RememberOnWorldMap(int nStageIndex);
/// Leaves the menus for the loading screen.
void Load();

/// Notes the team's heroes among those that have had their turn in a raid.
template <class Use, int Use::*Id>
void MarkHeroesUsed(KeyedDatas<Use, Id>& uses, const DeckData& deck) {
    for (auto& slot : deck.aSlotHero) {
        auto hero = UserData::dHeroDatas->GetData(slot.nSlotHSN);
        if (!hero) continue;
        auto use = New<Use>();
        use->nHeroID = hero->HeroID;
        use->UseCount = 1;
        uses.SetData(use);
    }
}

}  // namespace BattleEntry
