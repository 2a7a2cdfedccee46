#pragma once
#include "engine/objects/Component.h"
#include "engine/screen/input/Pointer.h"

/// Writes the touches of its object to the debug log: for finding out where a tap goes.
class InGameMouseButton : public Component, public PressHandler, public HoverHandler {
public:
    void OnPress(const Pointer&) override { Trace("down"); }
    void OnEnter(const Pointer&) override { Trace("enter"); }
    void OnLeave(const Pointer&) override { Trace("exit"); }

private:
    void Trace(const std::string& what) const;
};
