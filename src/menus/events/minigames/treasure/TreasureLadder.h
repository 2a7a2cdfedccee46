#pragma once
#include <vector>

#include "engine/base/Ptr.h"

struct ValueDatas;

/// The treasure hunt's board as a rule: five lanes, on the even columns, with bridges between them on the odd
/// ones. Row 0 is at the bottom. Who meets a bridge crosses it.
class TreasureLadder {
public:
    static constexpr int COLUMNS = 9, TILE_PHASE_2_ROW = 5;
    struct Coodinate {
        int x = 0, y = 0;
        bool operator==(const Coodinate&) const = default;
    };
    using Tiles = std::vector<Coodinate>;

    /// `rowsOfPhase1` counts the row on which the second phase begins.
    static TreasureLadder Generate(int rowsOfPhase1, float chanceOfOneBridge);
    /// With the bridges that the server has kept, by row.
    static TreasureLadder Resume(int rowsOfPhase1, const ValueDatas& bridges);

    int Rows() const { return static_cast<int>(m_bridges.size()); }
    int MiddleRow() const { return Rows() - TILE_PHASE_2_ROW - 1; }
    int FinalRow() const { return Rows() - 1; }
    bool IsStartingPoint(int y) const { return y == 0 || y == MiddleRow(); }
    bool HasTile(Coodinate at) const;

    Tiles MakePath(Coodinate from, int endY) const;
    /// Where the finds of the first phase may lie, shuffled: on `path` but not on `other`; and on neither.
    Tiles MakeDifferenceSet(const Tiles& path, const Tiles& other) const;
    Tiles MakeComplementSet(const Tiles& path, const Tiles& other) const;
    Ptr<ValueDatas> GetSecondHalfBridge() const;

private:
    explicit TreasureLadder(int rowsOfPhase1);

    std::vector<int> m_bridges;  // by row: a bit for each column that has one
};
