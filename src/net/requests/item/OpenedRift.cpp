/*
 * Files a rift that was just opened with the player's other rifts, pops up its details, and then
 * notes it as the last one found.
 */
#include "net/requests/item/OpenedRift.h"

#include "framework/scenes/SSSceneManager.h"
#include "state/stage/RiftDungeonData.h"
#include "state/stage/StageStore.h"

void ShowOpenedRift(const Ptr<RiftDungeonData>& rift) {
    // `rift` must not be null: everything below reads from it.
    UserData::lRiftDungeonDatas->SetData(rift);
    SSSceneManager::PopUp("ZiVuriPopup_OpenRiftDungeon",
                          List{rift->AreaIndex, rift->FinderCSN, rift->FinderName, rift->RID,
                               rift->RunoutTime, true, true, true, Value()});

    // It is the one found last, and no longer waits to be shown.
    RiftDungeonData& found = *UserData::m_sFindRiftDungeonData;
    found.FinderCSN = rift->FinderCSN;
    found.FinderName = rift->FinderName;
    found.RunoutTime = rift->RunoutTime;
    found.AreaIndex = found.RID = 0;
}
