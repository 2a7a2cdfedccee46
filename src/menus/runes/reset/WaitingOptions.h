#pragma once
#include "engine/base/Ptr.h"
#include "framework/scenes/SSSceneManager.h"

struct RuneData;
struct RuneOptionResetData;

/// The player's rune, as it still is, for which these options were rolled. Empty when none were, or it is
/// gone.
Ptr<RuneData> RuneThatOptionsWaitFor(const RuneOptionResetData& rolled);

/// Opens the choice between the old options and the rolled ones, if the player has left it open.
void ShowWaitingOptions(SSCallBackDelegate onClosed);
