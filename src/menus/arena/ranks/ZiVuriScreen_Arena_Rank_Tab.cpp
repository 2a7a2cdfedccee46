/*
 * Marks a page as due when it is enabled and whenever checkUpdateArenaRank is raised; derived
 * pages supply Draw.
 */
#include "menus/arena/ranks/ZiVuriScreen_Arena_Rank_Tab.h"

#include "engine/objects/ComponentClass.h"
#include "framework/UtilEventManager.h"

COMPONENT(ZiVuriScreen_Arena_Rank_Tab, Card);

void ZiVuriScreen_Arena_Rank_Tab::OnEnable() {
    MarkDue();
    Listen(UtilEventManager::checkUpdateArenaRank, &ZiVuriScreen_Arena_Rank_Tab::UpdateArenaRank);
}
