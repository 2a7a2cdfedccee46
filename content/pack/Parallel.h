#pragma once
#include <cstddef>
#include <functional>
#include <string>

namespace Packing {

/// Hears how far the packer is: "Drawing the pictures", 212 of 565. From any thread, one call at a time.
using Listener = std::function<void(const std::string& step, std::size_t done, std::size_t count)>;
void ListenToProgress(Listener listener);

/// Calls `work` with 0 to `count` - 1, on all cores and in any order, so each call may write only to what is
/// its own. What one of them throws is thrown here.
void ForAll(const std::string& step, std::size_t count, const std::function<void(std::size_t)>& work);

}  // namespace Packing
