/*
 * Registers the component beneath Graphic, with no fields of its own.
 */
#include "engine/screen/input/TouchArea.h"

#include "engine/objects/ComponentClass.h"

COMPONENT(TouchArea, Graphic);
