#pragma once
#include "engine/device/Device.h"

/// The system's clipboard.
namespace EditorBoard {

inline void SetText(std::string_view str) {
    Device::SetClipboard(str);
}
inline std::string GetText() {
    return Device::Clipboard();
}

}  // namespace EditorBoard
