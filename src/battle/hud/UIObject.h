#pragma once
#include <functional>

#include "engine/objects/Component.h"
#include "engine/screen/input/Pointer.h"

class Image;
class Label;

/// Tells callbacks what a finger does on its object.
class UIItemCallback : public Component, public HoverHandler, public PressHandler {
public:
    using Callback = std::function<void(Object&)>;
    Callback enterCB, exitCB, downCB, upCB;

    void OnEnter(const Pointer&) override { Call(enterCB); }
    void OnLeave(const Pointer&) override { Call(exitCB); }
    void OnPress(const Pointer&) override { Call(downCB); }
    void OnRelease(const Pointer&) override { Call(upCB); }

private:
    void Call(const Callback& callback) const {
        if (callback) callback(GetObject());
    }
};

/// A small element of which the HUD has many: a picture with a number, such as an effect and its turns.
class UIObject : public Component {
public:
    using Callback = UIItemCallback::Callback;

    /// Shows so many of a row, which grows by copies of its first one, named `name` and their number.
    static void ShowRow(std::vector<Ref<UIObject>>& row, size_t count, std::string_view name);
    void SetCallback(Callback enter, Callback exit, Callback down, Callback up);
    virtual void SetActive(bool flag);

    Ref<Image> imgIcon;
    Ref<Label> label;
};
