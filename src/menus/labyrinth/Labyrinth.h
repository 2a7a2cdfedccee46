#pragma once
#include <vector>

#include "state/labyrinth/LabyrinthTileData.h"

class MenuScene;
class SlotHeroCard;
struct HeroData;
struct HeroShowData;

/// What the screens of the labyrinth share.
namespace Labyrinth {

using TileType = _tagLABYRINTH_TILE_TYPE;
inline constexpr int UNHURT = 100;  // percent

bool IsSeasonOpen();
/// When it is not open, says why. In its last minutes `popup` closes; later the message leads to the world
/// map.
bool PassesSeasonGuard(MenuScene* popup = nullptr);
/// The same, and before that a new day, which leads home.
bool PassesDayAndSeason();

Ptr<LabyrinthTileData> CurrentTile();  // empty outside of a run
void Complete(const LabyrinthTileData& tile, int slot);
void Pass(const LabyrinthTileData& tile);  // completes it, and takes nothing

int RemainHP(const HeroData& hero);
/// Another hero of its kind has fought in this run, and is the only one who may while the player has him.
bool IsOtherCopy(const HeroData& hero);
/// Of the heroes who have fought and are still the player's, those with so much health.
int CountHeroesBetween(int leastPercent, int mostPercent);
/// After a card has drawn its hero. A fallen one still takes taps.
void ShowWounds(SlotHeroCard& card, int remainHP);
void ShowOwnWounds(SlotHeroCard& card);

/// The enemies of a tile by their slot, as strong as it makes them; empty where none stands.
std::vector<Ptr<HeroShowData>> EnemiesOf(int stageIndex, const Ptr<LabyrinthTileData>& tile);

void ShowHelp();

}  // namespace Labyrinth
