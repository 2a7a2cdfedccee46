#pragma once
#include "state/labyrinth/LabyrinthTileData.h"

struct DeckData;
struct HeroShowData;

/// The labyrinth. The server keeps the run: every step is a move, and then the completion of the tile.
namespace NetworkManager {

bool SendPacket_LabylinthEnter();  // the reply opens its lobby
bool SendPacket_LabylinthMove(int nMoveTileIndex);
/// `nSelectSlot` is what was chosen there, or `_tagDEFAULT::LABYRINTH_REWARD_PASS_SLOT` for nothing. The
/// reply's event has the kind of tile in place of a result.
bool SendPacket_LabylinthComplete(int nCurrentlocationTileIndex,
                                  _tagLABYRINTH_TILE_TYPE nCurrentlocationTileType, int nSelectSlot);
bool SendPacket_LabyrintReset_TalismanReward();  // other talismans to choose from

bool SendPacket_LabylinthStartStage(int nStageIndex, const DeckData& sDeckData);

bool SendPacket_LabylinthReset(int flag);  // 1: from the first floor; 0: from the chosen one
bool SendPacket_LabylinthRevive(int nHeroIndex, int nUseItem);
/// Asks whether a fallen hero is to be revived, for an item or else for crystals, and sends that.
void OpenPopup_LabyrinthHeroRevive(const Ptr<HeroShowData>& showData);

/// The reply opens it. False when the one that is here is fresh enough: then the caller does.
bool SendPacket_LabylinthRankingList();

}  // namespace NetworkManager
