#pragma once
#include "state/Stored.h"

struct LabyrinthData;
struct LabyrinthTalismanDatas;
struct LabyrinthTileDatas;
struct LabyrinthUseHeroDatas;

/// The player's run through the labyrinth.
namespace UserData {

extern UserRecord<LabyrinthData> sLabyrinthData;
extern UserRecord<LabyrinthTileDatas> dLabyrinthTileDatas;  // of the present floor
extern UserRecord<LabyrinthUseHeroDatas> dMyLabyrinthUseHeroData;
extern UserRecord<LabyrinthUseHeroDatas> dMonsterLabyrinthUseHeroData;  // on the present tile
extern UserRecord<LabyrinthTalismanDatas> dLabyrinthTalismanDatas;

}  // namespace UserData
