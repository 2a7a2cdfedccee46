/*
 * Lays pooled marker objects on hexes and takes them away again, with one pool for each kind of
 * mark. Init fills the pools from templates; after that the static Show methods go through Mark
 * and the Clear methods through Clear, and both of these do nothing without a live manager. In
 * each pool the first marks belong, place by place, to the hexes in `marked`, and the rest are
 * inactive spares. Showing a move or an attack range also sets flags on the hexes, which works
 * without a manager too. OnLateUpdate fades the range in.
 */
#include "battle/field/OverlayManager.h"

#include "battle/field/MapCues.h"
#include "battle/field/PlayerManager.h"
#include "battle/field/ShowCues.h"
#include "data/ResManager.h"
#include "engine/board/PictureOnBoard.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/Scenes.h"
#include "framework/elements/Hierarchy.h"

COMPONENT(OverlayManager, Component)
FIELDS(m_sHexAttackTarget, m_sHexBuffTarget, m_sHexSelectUnit, m_sHexWayPoint, m_sHexWayPointIng);

namespace {

// MARK_CLEARANCE is added to these, so a move mark lies 0.02 above its hex, a range mark 0.021 and
// the area of a skill 0.03. The area therefore lies over the range that it is part of.
constexpr float RANGE_MARK_HEIGHT = 0.001f, AREA_MARK_HEIGHT = 0.01f;  // above the other marks
constexpr float MARK_CLEARANCE = 0.02f;  // above the hex, or the two would flicker

Static<Ref<OverlayManager>> s_liveOverlay;

// Callers pass a unit's `m_sCurHex` on unchecked, so an empty hex has to be turned down here as
// well.
bool TakesMark(const Ref<Hex>& hex) {
    return hex && hex->IsActive();
}

/// The battle hides its marks while it loads.
bool AreMarksHidden() {
    // Without a manager the answer is no, so that ShowAttackIndicator still makes the hexes
    // attackable where there are no marks.
    return *s_liveOverlay && !(*s_liveOverlay)->GetObject().ActiveInScene();
}

}  // namespace

Ref<OverlayManager> OverlayManager::GetInstance() {
    return *s_liveOverlay;
}

void OverlayManager::OnCreate() {
    *s_liveOverlay = this;
}

/// The range comes in softly, or it would flash where a unit plays by itself and strikes at once. Cleared and
/// shown again within a frame, it stays as it is.
void OverlayManager::OnLateUpdate() {
    constexpr float SECONDS = 0.25f;
    constexpr bool REAL_TIME = true;  // a lesson that speaks of the range holds the game's
    constexpr Kind RANGE[] = {MOVE, ATTACK, BUFF, ATTACK_ON_UNIT, BUFF_ON_UNIT};
    // As long as no range is shown, the clock starts anew and the share is 0 in each frame, so the
    // next range begins invisible.
    if (std::ranges::all_of(RANGE, [&](Kind kind) { return m_pools[kind].marked.empty(); })) {
        m_rangeTime.Begin();
        m_rangeShare = 0;
        return;
    }
    // The share grows evenly and is squared for the opacity: after 0.125 seconds it is 0.5, and
    // the marks stand at 0.25. Marks that join a range already on show take its present share and
    // do not fade in by themselves.
    m_rangeShare = std::min(m_rangeShare + m_rangeTime.Passed(REAL_TIME) / SECONDS, 1.f);
    for (Kind kind : RANGE)
        for (size_t place = 0; place < m_pools[kind].marked.size(); ++place)
            m_pools[kind].marks[place]->Get<PictureOnBoard>()->opacity = m_rangeShare * m_rangeShare;
}

glm::vec3 OverlayManager::MapScale() {
    return GetInstance() ? GetInstance()->GetObject().Scale() : glm::vec3(1);
}

void OverlayManager::Init(const std::string& map_tile) {
    // Stores the new theme and compares the old one in a single step. For the same theme the pools
    // stay as they are, with the marks that are on show.
    if (map_tile == std::exchange(m_theme, map_tile)) return;
    constexpr size_t RANGE = 20, TEAM = 6;
    // One row for each Kind, in the order of the enum, because the loop below takes the index for
    // the kind. The numbers are what a pool starts with and no limit: Mark lets it grow.
    const std::pair<std::string, size_t> kinds[KINDS] = {{map_tile + "_Move", RANGE},
                                                         {map_tile + "_Atk", RANGE},
                                                         {map_tile + "_PreAtk", RANGE},
                                                         {map_tile + "_PreAtkCenter", TEAM},
                                                         {map_tile + "_Buff", RANGE},
                                                         {map_tile + "_AtkRange", RANGE},
                                                         {map_tile + "_BuffRange", RANGE},
                                                         {m_sHexAttackTarget, RANGE},
                                                         {m_sHexBuffTarget, RANGE},
                                                         {map_tile + "_ArrangementUnit", TEAM},
                                                         {map_tile + "_ArrangementUnit", TEAM},
                                                         {m_sHexSelectUnit, 1},
                                                         {m_sHexWayPoint, 1},
                                                         {m_sHexWayPointIng, 1}};
    // The old marks are children of this object. Each pool is then replaced as a whole, which
    // empties `marks` and `marked` too, so that no entry is left for a destroyed mark.
    UtilFunction::DestroyChild(&GetObject(), true);
    for (int kind = 0; kind < KINDS; ++kind) {
        m_pools[kind] = {ResManager::GetResPrefab(kinds[kind].first)};
        Grow(m_pools[kind], kinds[kind].second);
    }
}

// Without a template the pool stays empty, which is why Mark checks for one before it takes a
// place.
void OverlayManager::Grow(Pool& pool, size_t size) {
    while (pool.original && pool.marks.size() < size)
        pool.marks.emplace_back(UtilFunction::AddChild(&GetObject(), pool.original, true))->SetActive(false);
}

/// The mark of that kind on the hex; a hex gets one at most.
Ref<Object> OverlayManager::Mark(Kind kind, const Ref<Hex>& hex, float height) {
    Ref<OverlayManager> manager = GetInstance();
    if (!manager || !manager->m_pools[kind].original || !TakesMark(hex)) return {};
    Pool& pool = manager->m_pools[kind];
    // A hex that is already marked keeps its place, and its mark is only set down again. For a new
    // hex the place is the old size: with three hexes marked it gets place 3, so the pool needs
    // four marks before it is read below.
    auto place = static_cast<size_t>(std::ranges::find(pool.marked, hex) - pool.marked.begin());
    if (place == pool.marked.size()) pool.marked.push_back(hex);
    manager->Grow(pool, pool.marked.size());
    Ref<Object> mark = pool.marks[place];
    mark->SetWorldPosition(hex->WorldPosition() + glm::vec3(0, MARK_CLEARANCE + height, 0));
    mark->SetActive(true);
    return mark;
}

void OverlayManager::Clear(std::initializer_list<Kind> kinds) {
    Ref<OverlayManager> manager = GetInstance();
    if (!manager) return;
    for (Kind kind : kinds) {
        Pool& pool = manager->m_pools[kind];
        // The marks are kept for the next showing. Mark has made `marks` at least as long as
        // `marked`, so each place exists.
        for (size_t place = 0; place < pool.marked.size(); ++place) pool.marks[place]->SetActive(false);
        pool.marked.clear();
    }
}

void OverlayManager::ShowMoveableIndicator(const Hexes& hexes) {
    for (auto& hex : hexes) {
        if (!TakesMark(hex)) continue;
        // The flag does not depend on the mark: rules such as
        // PlayerBase::CheckAbleMovePathDummyHex read it even when no mark can be shown.
        hex->m_bMovable = true;
        Mark(MOVE, hex);
    }
}

// Takes the marks alone; `m_bMovable` stays as it is on the hexes.
void OverlayManager::ClearMoveableIndicator() {
    Clear({MOVE});
}

void OverlayManager::ShowAttackIndicator(const Hexes& hexes, SkillType eSkillType) {
    if (AreMarksHidden()) return;
    const PlayerManager& units = *PlayerManager::GetInstance();
    const Kind onGround = IsFriendly(eSkillType) ? BUFF : ATTACK;
    const Kind onUnit = IsFriendly(eSkillType) ? BUFF_ON_UNIT : ATTACK_ON_UNIT;
    bool reachesBigUnit = false;
    for (auto& hex : hexes) {
        if (!TakesMark(hex)) continue;
        hex->m_bAttackable = true;
        Ref<PlayerBase> unit = units.FindPlayerByHexPos(hex, true);
        Mark(unit ? onUnit : onGround, hex, RANGE_MARK_HEIGHT);
        if (!unit) continue;
        // Stays set until ClearAttackIndicator, so a second range shown without clearing keeps the
        // answer of the first.
        if (GetInstance()) GetInstance()->m_TargetInRangeEnable = true;
        reachesBigUnit |= unit->IsBig() || unit->IsDummy();
    }
    Ref<PlayerBase> current = units.GetCurrentTurnPlayer();
    // With a big unit or a part of one in range, false is sent whoever's turn it is. Without one,
    // true is sent on the turn of the player's team and nothing on that of the enemy.
    if (reachesBigUnit || (current && current->m_bPlayerTeam)) g_Show->AllShowTouchPartTile(!reachesBigUnit);
}

// Clears the marks for friends and foes alike, so the caller need not know which type of skill was
// shown.
void OverlayManager::ClearAttackIndicator() {
    if (GetInstance()) GetInstance()->m_TargetInRangeEnable = false;
    Clear({ATTACK, BUFF, ATTACK_ON_UNIT, BUFF_ON_UNIT});
}

bool OverlayManager::GetTargetInRangeEnable() {
    return GetInstance() && GetInstance()->m_TargetInRangeEnable;
}

void OverlayManager::ShowPreAttackIndicator(const Hexes& hexes, const Units& lPreMainTargetUnits) {
    if (AreMarksHidden()) return;
    for (auto& hex : hexes) {
        // A hex under one of the main targets gets the centre mark. The list may hold empty
        // entries.
        auto standsThere = [&](auto& unit) { return unit && unit->m_sCurHex == hex; };
        Mark(std::ranges::any_of(lPreMainTargetUnits, standsThere) ? PRE_ATTACK_CENTER : PRE_ATTACK, hex,
             RANGE_MARK_HEIGHT);
    }
    g_Map->ShowBombUI();
}

void OverlayManager::ClearPreAttackIndicator() {
    Clear({PRE_ATTACK, PRE_ATTACK_CENTER});
    g_Map->ShowBombUI();
}

void OverlayManager::ShowAttackTargetIndicator(const Hexes& hexes, SkillType eSkillType) {
    for (auto& hex : hexes) Mark(IsFriendly(eSkillType) ? BUFF_TARGET : ATTACK_TARGET, hex, AREA_MARK_HEIGHT);
}

void OverlayManager::ClearAttackTargetIndicator() {
    Clear({ATTACK_TARGET, BUFF_TARGET});
    ClearSelectAttackTargetIndicator();
}

void OverlayManager::ClearSelectAttackTargetIndicator() {
    g_Map->ClearElementRelationIcon();
    g_Map->ClearAllPincerAttackEffect();
}

void OverlayManager::ShowArrangementTileIndicator(const Hexes& tileList, const Hexes& tileAndEffectList) {
    // A mark from the pool still has its effect as the last use left it, so it is set either way.
    // A hex in both lists ends up with the effect, since the second call finds the same mark.
    auto show = [](const Hexes& hexes, bool withEffect) {
        for (auto& hex : hexes)
            UtilFunction::SetActiveObject(
                UtilFunction::FindChildByName(Mark(ARRANGEMENT_TILE, hex), "VFX_HexaArrangeUnit"),
                withEffect);
    };
    show(tileList, false);
    show(tileAndEffectList, true);
}

void OverlayManager::ClearArrangementTileIndicator() {
    Clear({ARRANGEMENT_TILE});
}

void OverlayManager::ShowArrangementUnitIndicator() {
    for (auto& unit : PlayerManager::GetAllUnit())
        if (unit->m_bPlayerTeam) Mark(ARRANGEMENT_UNIT, unit->m_sCurHex);
}

void OverlayManager::ClearArrangementUnitIndicator() {
    Clear({ARRANGEMENT_UNIT});
}

// Clears first, since Mark would otherwise add a second mark for the new hex. An empty unit just
// removes the selection.
void OverlayManager::ShowSelectUnitIndicator(const Ref<PlayerBase>& unit) {
    ClearSelectUnitIndicator();
    if (unit) Mark(SELECT_UNIT, unit->m_sCurHex);
}

void OverlayManager::ClearSelectUnitIndicator() {
    Clear({SELECT_UNIT});
}

// The two kinds are shown and cleared together, so IsActiveWayPointIndicator has to look at one of
// them only.
void OverlayManager::ShowWayPointIndicator(const Ref<Hex>& hex) {
    ClearWayPointIndicator();
    Mark(WAY_POINT, hex);
    Mark(WAY_POINT_ING, hex);
}

void OverlayManager::ClearWayPointIndicator() {
    Clear({WAY_POINT, WAY_POINT_ING});
}

bool OverlayManager::IsActiveWayPointIndicator() {
    return GetInstance() && !GetInstance()->m_pools[WAY_POINT].marked.empty();
}

// The attack range goes through its own method because Clear alone would leave
// `m_TargetInRangeEnable` set. The element icons and pincer effects vanish too, although the
// target area stays.
void OverlayManager::ClearAllOverlay() {
    ClearSelectAttackTargetIndicator();
    ClearAttackIndicator();
    Clear({SELECT_UNIT, MOVE, ARRANGEMENT_UNIT, ARRANGEMENT_TILE, WAY_POINT, WAY_POINT_ING});
}
