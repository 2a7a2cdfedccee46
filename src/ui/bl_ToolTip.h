#pragma once
#include "framework/Overlay.h"

/// The one tooltip panel, which all elements with a tooltip share.
class bl_ToolTip : public Overlay {
public:
    static Ref<bl_ToolTip> Instance() { return One<bl_ToolTip>("bl_ToolTip"); }

    static void HideNow();
};
