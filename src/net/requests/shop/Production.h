#pragma once
#include "data/quest/QuestCategory.h"
#include "engine/base/Ptr.h"

struct ProductionMaterialData;

/// The workshop.
namespace NetworkManager {

void SendPacket_ItemProduction(int nProductionIndex,
                               const Ptr<ProductionMaterialData>& sProductionMaterialData, int nSetIndex,
                               int nSlotIndex, int nOptionID);
/// Tells the server that the player has seen what the workshop offers for latent abilities in this period.
void SendPacket_ItemProductionResetDate();
bool CheckShow_Production();  // whether that is still to be seen

_tagQUESTCATEGORY GetCraftQuestCategory(int nProductionIndex);  // NONE for what no quest counts

}  // namespace NetworkManager
