#pragma once
#include "engine/objects/Object.h"

/// Small helps for the battle's HUD.
namespace BoardGameUI {

/// Whether that finger is on an element of the screen.
bool IsCursorOnUI(int inputID);
/// An unscaled copy beside `src`, moved by so much. Without a name it keeps that of `src`.
Ref<Object> Clone(Object& src, std::string_view name, float x, float y, float z);

}  // namespace BoardGameUI
