#pragma once
#include <functional>

#include "state/hero/DeckData.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"
#include "state/stage/BattleChoice.h"

struct ArenaMatchUserData;
class SSController;

/// The way from the menus into a battle. Each begins with one of the three `Start`: they make `battle` all
/// that it is fought with, and leave nothing of the last one.
namespace BattleEntry {

using PreLocalStatus::BattleChoice;
using OnScene = std::function<void(SSController&)>;

void Start(const BattleChoice& battle);
/// Behind a picture of the two sides; a duel knows its own.
void StartVersus(const BattleChoice& battle, const Ptr<ArenaMatchUserData>& opponent = {},
                 OnScene onOpen = {});
/// A hero tries a look on the training ground. The menus wait beneath; `onLeft` hears of it when the player
/// comes back to them.
void StartTrial(int heroID, int costume, OnScene onLeft = {});

/// Reads the team that fights, and keeps it among the player's decks.
Ptr<DeckData> ReadDeck(InPacket& iPacket);
/// The servers keep a battle of the stages or the raids until it is reported: it can be gone on with if the
/// client ends in the middle of it. They keep one, so the next takes its place.
void NoteForResume(int nStageIndex, const Ptr<DeckData>& deck, int dungeonSN = 0, int rewardCrystal = 0,
                   int rewardAP = 0);
/// What the monsters carry. For a battle of another mode this is all: one that waits at the servers stays.
void NoteDrops(int rewardCrystal = 0, int rewardAP = 0);
/// The world map opens on that stage's mode from now on.
void RememberOnWorldMap(int nStageIndex);

/// Notes the team's heroes among those that have had their turn in a raid.
template <class Use, int Use::* Id>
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
