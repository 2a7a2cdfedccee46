#pragma once
#include <functional>

#include "engine/objects/Object.h"

/// What lies folded out over a screen: the panel of a drop-down, a filter. The back key folds it in before it
/// leaves anything.
namespace FoldedOut {

/// `foldIn` is asked for as long as the panel is shown, until another one opens.
void Open(Ref<Object> panel, std::function<void()> foldIn);  // make it with `Safe(…)`
bool Close();                                                // false when nothing is folded out

}  // namespace FoldedOut
