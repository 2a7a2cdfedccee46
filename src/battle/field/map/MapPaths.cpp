/*
 * Finds ways over the hex map for moves and for attacks. Both public searches settle who moves,
 * then give `FindPath` a rule that says from which hexes this unit may go on. The rule is never
 * asked about the destination, so a path can end on a hex that could not be crossed, such as an
 * enemy's. Paths are rebuilt from parent links and leave out the start. An empty result means no
 * way, no mover, or a start that is already the goal.
 */
#include "battle/field/map/MapPaths.h"

#include "battle/field/PlayerManager.h"
#include "battle/field/map/MapManager.h"
#include "framework/Logging.h"
#include "util/hero/InstantHero.h"

namespace {

// A step to another row costs more, so the search prefers ways with fewer changes of row.
constexpr int COST_IN_ROW = 10, COST_TO_OTHER_ROW = 14;

/// What a search knows of one hex.
struct MapPath {
    enum State { UNSEEN, OPEN, CLOSED } state = UNSEEN;
    int Parent = -1;  // like all places here: in `MapManager::AllHexes`
    int G = 0;        // the cost from the start
    int F = 0;        // and with the estimate of the rest
};

/// A*. Replays depend on its ties: of equal estimates, the hex that has been open longest is taken.
/// `mayLeave` says whether the way goes on from a hex.
template <class MayLeave>
Hexes FindPath(const Ref<Hex>& start, const Ref<Hex>& dest, const MayLeave& mayLeave) {
    const MapManager& map = *MapManager::GetInstance();
    const Hexes& hexes = map.AllHexes();
    // Must be the same formula as the index in `MapManager::GetHex`, as it addresses `hexes` and
    // `nodes` alike.
    auto placeOf = [&](const Hex& hex) { return hex.Column() * map.m_nMapSizeY + hex.Row(); };
    std::vector<MapPath> nodes(hexes.size());
    std::vector<int> openList;

    int at = placeOf(*start);
    // The search ends when the goal is taken from the open list, not when it is first seen, since
    // a cheaper way to it may still turn up.
    for (const int goal = placeOf(*dest); at != goal;) {
        nodes[at].state = MapPath::CLOSED;
        const Ref<Hex>& from = hexes[at];
        // A hex that may not be left gets a span of length 0. It can be reached, but nothing is
        // opened from it. The start is asked as well.
        for (auto step : std::span(MapManager::m_aDirs[from->Row() % 2], mayLeave(from) ? 6 : 0)) {
            Ref<Hex> next = map.GetHex(from->Column() + step.X, from->Row() + step.Y);
            if (!next) continue;
            int place = placeOf(*next);
            int cost = nodes[at].G + (step.Y == 0 ? COST_IN_ROW : COST_TO_OTHER_ROW);
            MapPath& known = nodes[place];
            // An equal cost does not replace the known way, so the parent found first stays.
            if (known.state == MapPath::CLOSED || (known.state == MapPath::OPEN && known.G <= cost)) continue;
            // The order of `openList` is the age that decides ties. A hex with a better way is
            // taken out and added again at the end, and so counts as newly opened.
            if (known.state == MapPath::OPEN) std::erase(openList, place);
            // The estimate takes 10 for each remaining step, never more than the real cost. A hex
            // one row away from the start with 3 steps to go has G 14 and F 44.
            known = {MapPath::OPEN, at, cost, cost + MapManager::GetDistance(next, dest) * COST_IN_ROW};
            openList.push_back(place);
        }
        // This has to come before `min_element`, whose result could not be read for an empty list.
        if (openList.empty()) return {};
        auto best = std::ranges::min_element(openList, {}, [&](int place) { return nodes[place].F; });
        at = *best;
        openList.erase(best);
    }

    Hexes path;
    // The start is the one hex on the way without a parent. It is closed first and never opened
    // again, so the walk back ends there.
    for (; nodes[at].Parent >= 0; at = nodes[at].Parent) path.push_back(hexes[at]);
    std::ranges::reverse(path);
    return path;
}

}  // namespace

Hexes MapPaths::GetPath(const Ref<Hex>& start, const Ref<Hex>& dest, const Ref<PlayerBase>& sInputMovePlayer,
                        bool bCheckMoveByMoveAbleTile, bool bAllUnitCheck) {
    if (!start || !dest) return {};
    const PlayerManager& units = *PlayerManager::GetInstance();
    Ref<PlayerBase> mover = sInputMovePlayer ? sInputMovePlayer : units.FindAllPlayerByHexPos(start, false);
    if (!mover) {
        UtilFunction::LogError("Null MovePlayer    " + start->m_sMapPos.ToString());
        return {};
    }
    const bool isBig = mover->IsBig();
    // The destination is checked for a big unit here because the rule below is not asked about it.
    if (isBig && MapManager::CheckAbleAllDummyHexTile(mover, dest, false)) return {};

    const int moveType = mover->m_sInstantHero->GetFly();
    return FindPath(start, dest, [&](const Ref<Hex>& hex) {
        if (moveType < hex->m_nPassable) return false;
        // The hex where the big unit stands now is exempt, so that it can set out.
        if (isBig && hex != mover->m_sCurHex && MapManager::CheckAbleAllDummyHexTile(mover, hex, true))
            return false;
        Ref<PlayerBase> occupant = isBig ? units.FindPlayerNoCheckDummyByHexPos(*mover, hex, false)
                                         : units.FindPlayerByHexPos(hex, false);
        if (bAllUnitCheck && occupant && occupant != mover) return false;
        // Fliers pass over enemies and need no movable mark, but `bAllUnitCheck` above holds them
        // up too.
        if (moveType == MapManager::FLY) return true;
        // A walker passes its own side, even where the hex is not marked movable; only empty hexes
        // are tested for the mark.
        if (occupant) return occupant->m_bPlayerTeam == mover->m_bPlayerTeam;
        return hex->m_bMovable || !bCheckMoveByMoveAbleTile;
    });
}

// The range limits the length of the finished path, not the search. A unit's own hex is not
// reachable, as its path is empty. Movable marks are ignored, so they need not be set.
bool MapPaths::isReachable(const Ref<Hex>& start, const Ref<Hex>& Dest, int moveRange) {
    Hexes path = GetPath(start, Dest, {}, false, false);
    return !path.empty() && std::ssize(path) <= moveRange;
}

Hexes MapPaths::GetAbleAttackHexPath(const Ref<Hex>& start, const Ref<Hex>& dest,
                                     const Ref<PlayerBase>& sInputMovePlayer) {
    if (!start || !dest) return {};
    const PlayerManager& units = *PlayerManager::GetInstance();
    Ref<PlayerBase> mover = sInputMovePlayer ? sInputMovePlayer : units.FindPlayerByHexPos(start, false);
    if (!mover) {
        UtilFunction::LogError("Null MovePlayer");
        return {};
    }
    const int moveType = mover->m_sInstantHero->GetFly();
    const bool canPass = mover->m_sInstantHero->GetMoveRange() > 1;  // one step would end on the other
    return FindPath(start, dest, [&](const Ref<Hex>& hex) {
        if (moveType < hex->m_nPassable) return false;
        Ref<PlayerBase> occupant = units.FindPlayerByHexPos(hex, false);
        if (!occupant || occupant == mover) return true;
        // With a move range of 1, any other unit blocks the way, though the path may still end on
        // it. With more, fliers pass all units and walkers those of their own side.
        return canPass && (moveType == MapManager::FLY || occupant->m_bPlayerTeam == mover->m_bPlayerTeam);
    });
}
