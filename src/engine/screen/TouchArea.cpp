/*
 * Registers a graphic that has no saved fields of its own.
 */
#include "engine/screen/TouchArea.h"

#include "engine/objects/ComponentClass.h"

COMPONENT(TouchArea, Graphic);
