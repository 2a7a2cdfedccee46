/*
 * Gives a raid boss or its dummies a child object with the tiles that show the state of a part.
 * `Of` finds or makes that object and ties it to its unit, which the other methods then read.
 */
#include "battle/show/PartTiles.h"

#include "battle/rules/BossParts.h"
#include "data/ResManager.h"
#include "engine/board/PictureOnBoard.h"
#include "engine/objects/ComponentClass.h"
#include "framework/elements/Hierarchy.h"
#include "util/hero/InstantHero.h"

COMPONENT(PartTiles, Component)
FIELDS(PartTile, PartTouchTile, WeakPartTouchTile, lPartTileStatus)
NEEDS(PartTile, PartTouchTile, WeakPartTouchTile, lPartTileStatus);

Ref<PartTiles> PartTiles::Of(PlayerBase& unit) {
    if (!unit.m_sInstantHero->m_bossRaid && !unit.m_sInstantHero->m_bossRaidDummy) return {};
    if (Ref<PartTiles> tiles = unit.GetObject().FindIn<PartTiles>()) return tiles;
    Ref<Object> object = UtilFunction::AddChild(&unit, ResManager::GetResPrefab("PartTiles"));
    object->SetName("PartTiles");
    // A unit scaled by 2 gives its tiles 0.5, which together make 1.
    object->SetScale(1.f / unit.GetObject().Scale());  // a field is no larger for who stands on it
    Ref<PartTiles> tiles = object->Get<PartTiles>();
    tiles->m_unit = &unit;
    return tiles;
}

void PartTiles::ShowPartTile(bool bEnable) {
    UtilFunction::SetActiveObject(PartTile, bEnable);
    ShowStatus();
}

void PartTiles::ShowTouchPartTile(bool bEnable) {
    // Passing true is only a request: the touch tile also needs a dummy, the weak mark a weak one.
    UtilFunction::SetActiveObject(PartTouchTile, bEnable && m_unit->IsDummy());
    WeakPartTouchTile->SetActive(bEnable && m_unit->m_sInstantHero->m_bWeakDummy);
    ShowStatus();
}

void PartTiles::ShowStatus() {
    auto status = static_cast<size_t>(BossParts::GetPartTileStatusIndex(*m_unit));
    // Both tiles share one picture; `at` throws if the status has no entry in the list.
    PartTile->sprite = PartTouchTile->sprite = lPartTileStatus.at(status);
}
