#pragma once

/// The talismans that the player has looked at; the others are marked as new. Stored for each character.
namespace UtilFunction {

bool CheckNewTalisman(int index);
void SetCheckedTalisman(int index);
void DeleteCheckedTalisman(int index);  // below 1: all

}  // namespace UtilFunction
