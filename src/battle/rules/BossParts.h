#pragma once

class PlayerBase;

/// The parts of a raid boss crack, break and grow back.
namespace BossParts {

constexpr int WHOLE = 0, BROKEN = 3;

/// From `WHOLE` to `BROKEN`; `WHOLE` for any other unit.
int GetPartTileStatusIndex(const PlayerBase& part);
/// After its health has changed: true when its status has, too, which is then announced.
bool UpdateShowTouchPartTileMeterial(PlayerBase& part, float nDelay);
/// What a blow on this part does to the boss: more, once the part is broken.
int DamageThrough(const PlayerBase& part, int damage);

}  // namespace BossParts
