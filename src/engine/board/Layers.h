#pragma once
#include <cstdint>
#include <string_view>

/// The layers of objects by name: cameras choose by them what they see, rays what they hit. Objects stand on
/// "Default" unless told otherwise.
namespace Layers {

/// Its number, for `Object::SetLayer`; a new name gets the next free one, up to 32.
int Find(std::string_view name);

/// The bits of all layers that the text names, with blanks between them: "Units Ground". "Everything" and
/// "Nothing" are known, and "-Units" takes one off.
uint32_t Mask(std::string_view names);

inline constexpr uint32_t ALL = ~0u;

}  // namespace Layers
