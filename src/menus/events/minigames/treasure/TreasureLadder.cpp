/*
 * Holds the rules of the ladder board: which tiles exist, how a walk runs over them and where
 * finds may lie. Generate lays bridges by chance and Resume takes them from stored rows;
 * afterwards the board is only read, mostly through HasTile. With rowsOfPhase1 at 10 there are 15
 * rows, the middle one is 9 and the final one 14.
 */
#include "menus/events/minigames/treasure/TreasureLadder.h"

#include <algorithm>

#include "engine/base/Random.h"
#include "state/ValueData.h"

template <class T>
static void ShuffleList(std::vector<T>& list) {
    for (int last = static_cast<int>(list.size()) - 1; last > 0; --last)
        std::swap(list[last], list[Random::Range(0, last + 1)]);
}

// At least 2 rows, so that the middle row lies above row 0.
TreasureLadder::TreasureLadder(int rowsOfPhase1) : m_bridges(std::max(rowsOfPhase1, 2) + TILE_PHASE_2_ROW) {}

TreasureLadder TreasureLadder::Generate(int rowsOfPhase1, float chanceOfOneBridge) {
    TreasureLadder ladder(rowsOfPhase1);
    for (int y = 1; y < ladder.FinalRow(); ++y) {
        // The row above the middle is not told to the server: a hunt that is resumed would lack its bridges.
        if (ladder.IsStartingPoint(y) || y == ladder.MiddleRow() + 1) continue;
        std::vector slots{1, 3, 5, 7};
        ShuffleList(slots);
        int wanted = Random::Range(0.f, 1.f) < chanceOfOneBridge ? 1 : 2;
        for (int x : slots) {
            // Neighbours in one row would give a lane two bridges to choose from: a bridge at 3
            // rules out 1 and 5. One straight below rules out the slot too.
            bool isCrowded =
                ladder.HasTile({x, y - 1}) || ladder.HasTile({x - 2, y}) || ladder.HasTile({x + 2, y});
            // Crowded slots use up none of the wanted bridges. Bridges at 1 and 5 are stored as 2
            // + 32 = 34.
            if (!isCrowded && wanted-- > 0) ladder.m_bridges[y] |= 1 << x;
        }
    }
    return ladder;
}

TreasureLadder TreasureLadder::Resume(int rowsOfPhase1, const ValueDatas& bridges) {
    TreasureLadder ladder(rowsOfPhase1);
    for (int y = 0; y < ladder.Rows(); ++y)
        if (auto row = bridges.GetData(y)) ladder.m_bridges[y] = row->nValueNum;
    return ladder;
}

bool TreasureLadder::HasTile(Coodinate at) const {
    if (at.x < 0 || at.x >= COLUMNS || at.y < 0 || at.y >= Rows()) return false;
    return at.x % 2 == 0 || (m_bridges[at.y] >> at.x & 1) != 0;
}

TreasureLadder::Tiles TreasureLadder::MakePath(Coodinate from, int endY) const {
    Tiles path;
    for (auto [x, y] = from; y <= std::min(endY, FinalRow()); ++y) {
        path.push_back({x, y});
        // From {2, 0} with a bridge at 3 in row 1 the walk gives {2, 0}, {2, 1}, {3, 1}, {4, 1},
        // {4, 2}: x keeps the new lane for the rows above.
        int side = HasTile({x - 1, y}) ? -1 : HasTile({x + 1, y}) ? 1 : 0;
        if (side == 0) continue;
        path.push_back({x += side, y});
        path.push_back({x += side, y});
    }
    return path;
}

TreasureLadder::Tiles TreasureLadder::MakeDifferenceSet(const Tiles& path, const Tiles& other) const {
    constexpr int FIRST_UNSEEN_ROW = 6;  // while the heroes are placed
    Tiles tiles = path;
    // With the middle row at 9, rows 6 to 8 remain; a middle row of 6 or less leaves nothing.
    std::erase_if(tiles, [&](Coodinate at) {
        return at.y < FIRST_UNSEEN_ROW || at.y >= MiddleRow() || std::ranges::count(other, at) > 0;
    });
    ShuffleList(tiles);
    return tiles;
}

TreasureLadder::Tiles TreasureLadder::MakeComplementSet(const Tiles& path, const Tiles& other) const {
    Tiles aside;
    for (int x = 0; x < COLUMNS; ++x)
        for (int y = 0; y < Rows(); ++y)
            if (Coodinate at{x, y}; HasTile(at) && std::ranges::count(path, at) == 0) aside.push_back(at);
    return MakeDifferenceSet(aside, other);
}

Ptr<ValueDatas> TreasureLadder::GetSecondHalfBridge() const {
    constexpr int ROWS_TOLD = 3;
    auto bridges = New<ValueDatas>();
    // With 15 rows these are rows 11, 12 and 13.
    for (int y = FinalRow() - ROWS_TOLD; y < FinalRow(); ++y) {
        auto row = New<ValueData>();
        row->nValueID = y;
        row->nValueNum = m_bridges[y];
        bridges->SetData(row);
    }
    return bridges;
}
