/*
 * Defines the global records that hold the labyrinth run.
 */
#include "state/labyrinth/LabyrinthStore.h"

#include "state/labyrinth/LabyrinthData.h"
#include "state/labyrinth/LabyrinthTalismanData.h"
#include "state/labyrinth/LabyrinthTileData.h"
#include "state/labyrinth/LabyrinthUseHeroData.h"

namespace UserData {

UserRecord<LabyrinthData> sLabyrinthData;
UserRecord<LabyrinthTileDatas> dLabyrinthTileDatas;
UserRecord<LabyrinthUseHeroDatas> dMyLabyrinthUseHeroData;
// Keyed by the monster's slot, whereas the player's own units above are keyed by hero id.
UserRecord<LabyrinthUseHeroDatas> dMonsterLabyrinthUseHeroData;
UserRecord<LabyrinthTalismanDatas> dLabyrinthTalismanDatas;

}  // namespace UserData
