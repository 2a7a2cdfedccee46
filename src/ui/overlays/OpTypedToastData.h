#pragma once
#include <string>

#include "engine/base/Record.h"
#include "ui/overlays/OpTypedToast.h"

/// Base of what a toast scene shows: a text, and perhaps whom a tap on it tells.
struct OpTypedToastData : Record {
    using Callback = OpTypedToast::Callback;

    void OnSet(OpTypedToast& popup);

    std::string _text;
    Callback _okHandler;

protected:
    OpTypedToastData(OpTypedToast::ToastType popupType, std::string text, Callback okHandler)
        : _text(std::move(text)), _okHandler(std::move(okHandler)), _type(popupType) {}

private:
    OpTypedToast::ToastType _type;
};

struct OpTypedToastMsg : OpTypedToastData {
    /// With a handler it can be tapped, and then goes.
    explicit OpTypedToastMsg(std::string text, Callback okHandler = {})
        : OpTypedToastData(OpTypedToast::TypedToastMsg, std::move(text), std::move(okHandler)) {}
};

/// The same beside a picture.
struct OpTypedToastImageMsg : OpTypedToastData {
    explicit OpTypedToastImageMsg(std::string text, Callback okHandler = {})
        : OpTypedToastData(OpTypedToast::TypedToastImageMsg, std::move(text), std::move(okHandler)) {}
};
