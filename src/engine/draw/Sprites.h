#pragma once
#include <string_view>

#include "engine/draw/Sprite.h"

class Bundle;

/// All sprites by name: those of the open bundles, and those made at run time. Upper and lower case are the
/// same.
namespace Sprites {

/// Makes the sprites of a bundle known. Where two bundles have the same name, the one added last counts.
void Add(const Ptr<Bundle>& bundle);
void Remove(const Ptr<Bundle>& bundle);

/// A sprite made at run time; it goes before those of the bundles. An empty one takes the name back.
void Add(std::string_view name, Ptr<Sprite> sprite);

/// Empty when nobody has this name.
Ptr<Sprite> Find(std::string_view name);

/// What a screen shows in place of a picture that its scene file names and nobody has.
Ptr<Sprite> Placeholder();

/// Lets go of the textures of bundles that nobody shows any more. Call it between two screens.
void DropUnused();
/// Frees the card of the pages that were not drawn since the last call, whoever still holds them.
void ReleaseIdle();

}  // namespace Sprites
