/*
 * Defines the single set of cues that battle code shares with the HUD.
 */
#include "battle/flow/ScreenCues.h"

Static<ScreenCues> g_Screen;
