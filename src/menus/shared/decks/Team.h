#pragma once
#include <functional>
#include <vector>

#include "data/stage/AreaModeType.h"
#include "state/hero/HeroShowData.h"

class Component;
struct DeckData;

/// A hero or none for each slot that a mode has, the leader first.
using Team = std::vector<Ptr<HeroShowData>>;

Team TeamOf(const DeckData& deck, HeroDatas& heroes, int slots);  // without those who are not among `heroes`
Ptr<DeckData> DeckOf(const Team& team, int key);                  // without an order
Ptr<HeroShowData> FirstOf(const Team& team);                      // empty for an empty team

/// False when it has asked whether the player really wants a free slot, or a leader's skill that lies idle.
/// The latter is asked once in a run of the client. `again` follows a yes, and asks with `mayHaveFreePlace`.
bool ConfirmTeam(Component* owner, const Team& team, AreaModeType mode, bool mayHaveFreePlace,
                 std::function<void()> again);
void PlayStartVoice(const Team& team);  // one of them speaks
