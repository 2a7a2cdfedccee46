/*
 * Defines the three shared cue sets through which battle code raises its events.
 */
#include "battle/field/FlowCues.h"
#include "battle/field/HudCues.h"
#include "battle/field/ShowCues.h"

Static<ShowCues> g_Show;
Static<HudCues> g_Hud;
Static<FlowCues> g_Flow;
