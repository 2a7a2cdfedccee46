#pragma once
#include <string_view>

#include "engine/motion/AnimationClip.h"

class Bundle;

/// All figures by name, with their clips.
namespace Figures {

/// Makes the figures of a bundle known. Where two bundles have the same name, the one added last counts.
void Add(const Ptr<Bundle>& bundle);
void Remove(const Ptr<Bundle>& bundle);

bool Has(std::string_view figure);

/// Empty when the figure has no such clip. In place of a numbered one that it lacks it gives the plain one:
/// `attack` for `attack3`.
Ptr<AnimationClip> FindClip(std::string_view figure, std::string_view clip);

}  // namespace Figures
