/*
 * Turns taps on starting places into moves of the player's units. `OnSelectHex_ArrangeMode`
 * filters the tapped hex and passes its number to `OnSelectUserRespawnHex`, which picks a unit up,
 * or swaps two places and ends the selection. The only state of its own is
 * `m_nSelectedRespawnNumber` in `MapManager`; who is held is worked out anew from the unit
 * standing on that place. Each change of the selection redraws the marks, after clearing the old
 * ones.
 */
#include "battle/field/map/MapArrangement.h"

#include "battle/field/GameManager.h"
#include "battle/field/MapCues.h"
#include "battle/field/OverlayManager.h"
#include "battle/field/PlayerManager.h"
#include "battle/field/map/MapManager.h"
#include "framework/AudioController.h"
#include "framework/Logging.h"

namespace MapArrangement {

static bool IsArranging() {
    return GameManager::GetInstance()->GetGameReadyStatus() == GameReadyStatus::Arrange;
}

void OnSelectHex_ArrangeMode(const Ref<Hex>& hex) {
    if (!IsArranging()) return;
    // The map's cue gets each tap made while arranging, even on a hex that is no starting place;
    // only the selection below is limited to the open places.
    g_Map->OnSelectHex(hex);
    if (hex->m_bUserPlayerRespown && hex->m_nRespownNumber <= MapManager::LAST_OPEN_SLOT)
        OnSelectUserRespawnHex(GetSlotNum(hex));
}

void OnSelectUserRespawnHex(int slotNum) {
    if (!IsArranging()) return;
    // With nothing selected there is no hex for the number, so `held` is empty and this tap can
    // only pick up.
    Ref<PlayerBase> held = GetPlayerBase(GetSelectedRespawnHex(), true);
    Ref<PlayerBase> tapped = GetPlayerBase(GetUserRespawnHex(slotNum), true);
    if (!held) {
        if (tapped) SetSelectedRespawnSlotNum(slotNum);
        return;
    }
    // Tapping the held unit again just puts it down. An empty place differs from `held` too, so
    // the swap then simply moves the unit there.
    if (held != tapped) {
        SwapRespawnPosition(MapManager::GetInstance()->m_nSelectedRespawnNumber, slotNum);
        g_Map->ShowHeroInfoUI(false);
    }
    ClearSelectedRespawnSlot();
}

void SwapRespawnPosition(int slotNum_1, int slotNum_2) {
    Ref<Hex> first = GetUserRespawnHex(slotNum_1), second = GetUserRespawnHex(slotNum_2);
    if (!first || !second)
        return UtilFunction::LogWarning(
            Format("Invalid spawn index #1. slotNum_1 : {0},  slotNum_2 : {1}", slotNum_1, slotNum_2));
    // Both units are looked up before either moves. After the first `PlaceOn` two units could
    // stand on `second`, and the search might return the wrong one.
    Ref<PlayerBase> onFirst = GetPlayerBase(first, true), onSecond = GetPlayerBase(second, true);
    if (onFirst) onFirst->PlaceOn(second);
    if (onSecond) onSecond->PlaceOn(first);
    AudioController::PlayEffect("ARENA_click_position");
}

void SetSelectedRespawnSlotNum(int slotNum) {
    MapManager::GetInstance()->m_nSelectedRespawnNumber = slotNum;
    // Putting down returns here, before the pick-up sound.
    if (slotNum == MapManager::NO_SLOT) return ShowArrangementUnit();
    ShowArrangementTile();
    AudioController::PlayEffect("ARENA_click_hero");
}

void ClearSelectedRespawnSlot() {
    SetSelectedRespawnSlotNum(MapManager::NO_SLOT);
}

void ShowArrangementUnit() {
    ClearArrangementHex();
    Hexes units;
    for (auto& unit : PlayerManager::GetAllUnit())
        if (unit->m_bPlayerTeam && !unit->m_bTowerHero) units.push_back(unit->m_sCurHex);
    g_Map->ShowHexOverlay(units, {});
    OverlayManager::ShowArrangementTileIndicator(GetUserRespawnHexList(MapManager::LAST_OPEN_SLOT), {});
}

void ShowArrangementTile() {
    ClearArrangementHex();
    Ref<Hex> selected = GetSelectedRespawnHex();
    Hexes others = GetUserRespawnHexList(MapManager::LAST_OPEN_SLOT);
    // The selected place is taken out of the list because it gets an indicator of its own below.
    std::erase(others, selected);
    g_Map->ShowHexOverlay({}, others);
    OverlayManager::ShowArrangementTileIndicator(others, {selected});
}

void ClearArrangementHex() {
    OverlayManager::ClearArrangementUnitIndicator();
    OverlayManager::ClearArrangementTileIndicator();
    g_Map->ClearHexOverlayList();
}

Ref<Hex> GetUserRespawnHex(int slotNum) {
    const Ref<Hex>* hex = MapManager::GetInstance()->m_lUserRespown.Find(slotNum);
    return hex ? *hex : nullptr;
}

Ref<Hex> GetSelectedRespawnHex() {
    return GetUserRespawnHex(MapManager::GetInstance()->m_nSelectedRespawnNumber);
}

// True only for one of the player's open places that is empty, and only while a place is selected.
// The selected place itself fails, since its unit stands on it.
bool AwaitsHeldHero(const Ref<Hex>& hex) {
    return GetSelectedRespawnHex() && hex && hex->m_bUserPlayerRespown &&
           hex->m_nRespownNumber <= MapManager::LAST_OPEN_SLOT && !GetPlayerBase(hex, true);
}

Hexes GetUserRespawnHexList(int nMaxSlotNumber) {
    Hexes hexes;
    for (auto& [number, hex] : MapManager::GetInstance()->m_lUserRespown)
        if (number <= nMaxSlotNumber) hexes.push_back(hex);
    return hexes;
}

int GetSlotNum(const Ref<Hex>& hex) {
    return hex && hex->m_bUserPlayerRespown ? hex->m_nRespownNumber : MapManager::NO_SLOT;
}

Ref<PlayerBase> GetPlayerBase(const Ref<Hex>& hex, bool playerTeamOnly) {
    // An empty hex must stop here: it would compare equal to the `m_sCurHex` of a unit that stands
    // nowhere.
    if (!hex) return {};
    if (!PlayerManager::GetInstance()) UtilFunction::LogWarning("PlayerManager is null.");
    for (auto& unit : PlayerManager::GetAllUnit())
        if (unit->m_sCurHex == hex && (unit->m_bPlayerTeam || !playerTeamOnly)) return unit;
    return {};
}

}  // namespace MapArrangement
