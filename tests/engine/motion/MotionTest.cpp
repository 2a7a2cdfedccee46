/*
 * Registers the recorder and its four handlers, so that scene texts can place it and clips can
 * call it by name.
 */
#include "tests/engine/motion/MotionTest.h"

COMPONENT(CallRecorder, Component) HANDLERS(event_startattack, event_Sound, event_shake, OnState);
