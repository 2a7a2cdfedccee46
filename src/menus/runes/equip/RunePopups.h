#pragma once
#include <string>

#include "engine/objects/Value.h"
#include "framework/scenes/SSCallBackDelegate.h"

/// The small popups that stand beside a list of runes, which stays in use.
namespace RunePopups {

inline const std::string ITEM_LIST = "ZiVuriPopup_Rune_ItemList", ITEM_INFO = "ZiVuriPopup_Rune_ItemInfo",
                         SLOT_INFO = "ZiVuriPopup_Rune_SlotInfo";

/// From where the last two are opened: their `changeRuneGubun`.
inline constexpr int FROM_HERO_SCREEN = 0, FROM_WORN = 1, FROM_PREVIEW = 2, FROM_PRODUCTION = 3;

/// One that is open gets the data anew, and keeps its first `onClosed`.
void Show(const std::string& name, const List& data, SSCallBackDelegate onClosed = {});
void Close(const std::string& name);
void CloseInfo();       // the last two
void CloseRunePopup();  // all three

void OpenManagement();  // for the current hero, once the player has come far enough
void OpenLevelPopupInBag(int isn);
void OpenLevelPopupOnHero(int slot);  // of the current one

}  // namespace RunePopups

/// Whether the player's choices count among those of the best, in the statistics of runes.
bool IsHighRunePlayer();
