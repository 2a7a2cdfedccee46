#pragma once
#include "engine/base/Ptr.h"
#include "engine/objects/Object.h"
#include "framework/scenes/SSCallBackDelegate.h"

class MenuScene;
struct InventoryData;

// What the popups of rewards have in common.

/// Battles repeat by themselves and a result is shown: nobody is there to tap, so rewards close on their own.
bool IsUnattendedRepeat();
/// The same, unless the player is looking through what the series has brought.
bool DetailsCloseByThemselves();

/// Whether it strengthens or replaces an option of a rune.
bool IsRuneGem(const InventoryData& item);
/// Whether so many of it make a hero, or something else.
bool IsPieces(const InventoryData& item);

/// The options of one of the player's runes, which may be sold there unless `isInfoOnly`; of anything else
/// its text, and how much of it the player has.
void ShowRewardDetail(const InventoryData& item, bool isInfoOnly, SSCallBackDelegate onClosed = {});

/// For so long the popup cannot be left: its button is hidden, and the back key waits.
Routine WithholdExit(std::string popup, Ref<Object> button, float seconds);

/// The popup goes by itself.
Routine CloseAfter(MenuScene& popup, float seconds);

/// In the workshop, the popup opens with that sound.
void SoundLikeWorkshop(SSController& popup, const char* sound);
