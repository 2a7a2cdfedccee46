/*
 * Registers the shared tooltip overlay and hides it by name.
 */
#include "ui/bl_ToolTip.h"

#include "engine/objects/ComponentClass.h"

COMPONENT(bl_ToolTip, Overlay);

void bl_ToolTip::HideNow() {
    Hide("bl_ToolTip");
}
