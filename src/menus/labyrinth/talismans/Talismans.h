#pragma once
#include <string>

#include "state/labyrinth/LabyrinthTalismanData.h"
#include "util/labyrinth/TalismanOffer.h"

/// The talismans of the player's run, as screens ask for them.
namespace Talismans {

using Kind = _tagLABYRINTH_TALISMAN_BUFF_TYPE;

std::vector<TalismanRow> Held(Kind kind);  // at their levels, by their index
/// Every one that there is, in the order of the table: at the level that is held, or else at the first.
std::vector<TalismanRow> All(Kind kind);
TalismanRow AsHeld(int index);  // of a first level: the one that is held, if any
TalismanOffer OfferOf(int baseIndex);
/// The text that says why it cannot be taken; 0 when it can.
int WhyNot(const TalismanOffer& offer);

bool HasNew(Kind kind);
void MarkSeen(Kind kind);

std::string GradeName(int grade);  // empty for one that has none

}  // namespace Talismans
