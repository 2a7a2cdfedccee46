/*
 * Turns land cells into stretches of wall. The cells with an open side are strung into one
 * clockwise outline, and `TopCover` runs over it twice, once as it is and once turned by half, to
 * cover top and bottom with straight stretches and diagonals. Covered sides are marked closed in
 * the shared outline, so the order of the passes matters: left and right sides that a diagonal
 * took are gone when `CoverUpright` collects the rest.
 */
#include "battle/terrain/MapOutline.h"

#include "battle/terrain/MapCells.h"
#include "framework/Logging.h"

namespace {

/// A cell at the edge, and which of its sides are still open.
struct stMaskSide {
    int nX, nY;
    bool isTop, isLeft, isRight, isBottom;
};
using EdgeCells = std::vector<stMaskSide>;

EdgeCells FindEdgeCells(const MapCells& cells) {
    EdgeCells edge;
    for (glm::ivec2 at : cells.Covered()) {
        // Outside the grid counts as empty, so land at the border is open there. Cells that touch
        // a gap only diagonally are left out.
        auto isOpen = [&](int x, int y) { return cells.At(at.x + x, at.y + y) == MapCells::EMPTY; };
        stMaskSide cell{at.x, at.y, isOpen(0, 1), isOpen(-1, 0), isOpen(1, 0), isOpen(0, -1)};
        if (cell.isTop || cell.isLeft || cell.isRight || cell.isBottom) edge.push_back(cell);
    }
    return edge;
}

/// Puts them in order, with the clock. The first one comes again at the end, with its right and bottom side.
EdgeCells Check_MapSide(EdgeCells left) {
    if (left.empty()) return {};
    constexpr glm::ivec2 AROUND[] = {{-1, 1}, {0, 1}, {1, 1}, {1, 0}, {1, -1}, {0, -1}, {-1, -1}, {-1, 0}};
    // `Covered` lists the lowest cell of the leftmost column first, and the walk starts there.
    // Rotating keeps a second copy of it at the back of `left`, to be found when the walk comes
    // round. Top and left stay with the first copy, right and bottom with the last, so that no
    // side is covered twice.
    EdgeCells outline{left.front()};
    std::ranges::rotate(left, left.begin() + 1);
    outline.front().isRight = outline.front().isBottom = left.back().isTop = left.back().isLeft = false;

    for (bool goesLeft = false; !left.empty();) {
        const stMaskSide from = outline.back();
        auto next = left.end();
        for (int turn = 0; turn < 8 && next == left.end(); ++turn) {
            // Tries the neighbours with the clock, beginning behind and outside: going right from
            // (3, 2) it looks at (2, 3), (3, 3), (4, 3), then (4, 2); going left it begins below,
            // at (4, 1). This favours the outer edge over a way across the land.
            glm::ivec2 at = glm::ivec2(from.nX, from.nY) + AROUND[(turn + (goesLeft ? 4 : 0)) % 8];
            next = std::ranges::find_if(left, [&](auto& cell) { return cell.nX == at.x && cell.nY == at.y; });
        }
        if (next == left.end()) {  // another island
            UtilFunction::LogError(
                Format("*** Error InGameMapBlock::Check_MapMaskTile(), listMapSide count={0}, "
                       "listMapSideTemp count={1}",
                       std::ssize(outline), std::ssize(left)));
            // Goes on with the first cell left over, so that the loop still ends with all cells
            // placed.
            next = left.begin();
        } else if (outline.size() > 1 && next->nX != from.nX) {
            // A move straight up or down keeps the direction.
            goesLeft = next->nX < from.nX;
        }
        outline.push_back(*next);
        left.erase(next);
    }
    return outline;
}

/// Covers the top sides from left to right. The bottom is the top of the outline turned by half: `way` is -1.
class TopCover {
public:
    TopCover(EdgeCells& outline, int way, std::vector<MapSide>& sides)
        : m_outline(outline), m_count(static_cast<int>(outline.size())), m_way(way), m_sides(sides) {}

    void CoverAll() {
        for (int at = 0; at < m_count;) {
            int run = 0;
            while (at + run < m_count && Top(at + run) && Y(at + run) == Y(at)) ++run;
            // Downward steps are tried first, as they begin at this cell; upward ones begin at the
            // run's last cell, which the straight piece then leaves out. With three flat cells 0
            // to 2 and two steps up to 3 and 4, the straight piece covers 0 and 1, the diagonal
            // the tops of 2 and 3, and the walk goes on at 4.
            if (run == 0) {
                ++at;
            } else if (int down = StepsDown(at)) {
                CoverStepsDown(at, down);
                at += down;
            } else if (int up = StepsUp(at, run)) {
                CoverStraight(at, run - 1);
                CoverStepsUp(at + run - 1, up);
                at += run + up - 1;
            } else {
                CoverStraight(at, run);
                at += run;
            }
        }
    }

private:
    // In the turned pass cell (3, 1) reads as (-3, -1) and its bottom as a top. The flags are
    // handed out by reference, so closing one changes the shared outline.
    int X(int at) const { return m_outline[at].nX * m_way; }
    int Y(int at) const { return m_outline[at].nY * m_way; }
    bool& Top(int at) const { return m_way > 0 ? m_outline[at].isTop : m_outline[at].isBottom; }
    bool& Left(int at) const { return m_way > 0 ? m_outline[at].isLeft : m_outline[at].isRight; }
    bool& Right(int at) const { return m_way > 0 ? m_outline[at].isRight : m_outline[at].isLeft; }
    bool IsStep(int at, int up) const { return X(at) == X(at - 1) + 1 && Y(at) == Y(at - 1) + up; }

    /// How many steps lead down to the cell at `at`, and on from it.
    int StepsDown(int at) const {
        if (at < 1 || !Right(at - 1) || !IsStep(at, -1)) return 0;
        // If the walk came up to the cell before, or back to it from the right, that cell is a
        // tip, and its side is no part of a staircase.
        if (at >= 2 && (X(at - 2) > X(at - 1) || (X(at - 2) == X(at - 1) && Y(at - 2) < Y(at - 1)))) return 0;
        int steps = 1;
        while (at + steps < m_count && Top(at + steps) && Right(at + steps - 1) && IsStep(at + steps, -1))
            ++steps;
        // At the bottom of a dip the last step is given back: with heights 5, 4, 3, 4 the diagonal
        // covers only the first 4, and the 3 gets a straight piece.
        bool risesAgain = at + steps < m_count && Y(at + steps - 1) < Y(at + steps);
        return steps - risesAgain;
    }

    /// How many lead up from the end of a run.
    int StepsUp(int at, int run) const {
        const int first = at + run;
        if (first >= m_count || !Left(first) || Y(first) <= Y(at) || X(first) != X(at) + run) return 0;
        // A single cell at the bottom of a dip stays flat.
        bool isDip = at >= 1 && run == 1 && (Y(at - 1) > Y(at) || (Y(at - 1) == Y(at) && X(at - 1) > X(at)));
        if (isDip) return 0;
        int steps = 1;
        while (first + steps < m_count - 1 && Top(first + steps - 1) && Left(first + steps) &&
               IsStep(first + steps, 1))
            ++steps;
        // If the outline turns back to the left after the last step, the diagonal ends one step
        // earlier.
        bool turnsBack = first + steps < m_count - (m_way > 0) && X(first + steps - 1) > X(first + steps);
        return steps - turnsBack;
    }

    void CoverStraight(int at, int size) {
        if (size < 1) return;
        for (int cell = at; cell < at + size; ++cell) Top(cell) = false;
        // The turned pass walks towards smaller true columns, so its last cell is the leftmost:
        // columns 5, 4, 3 read as -5, -4, -3, and -5 + 3 - 1 = -3 turns back into 3.
        Add(eSidePlan::North, eSidePlan::South, m_way > 0 ? X(at) : X(at) + size - 1, Y(at), size);
    }

    void CoverStepsDown(int at, int steps) {
        for (int cell = at; cell < at + steps; ++cell) Top(cell) = Right(cell - 1) = false;
        // The start is the lower left corner of the square that the notches fill: steps at (4, 3)
        // and (5, 2) leave notches at (4, 4) and (5, 3), so it is (4, 3).
        Add(eSidePlan::NE, eSidePlan::SW, X(at), Y(at) + 2 - steps, steps);
    }

    void CoverStepsUp(int at, int steps) {
        for (int cell = at; cell < at + steps; ++cell) Top(cell) = Left(cell + 1) = false;
        // Here it is the lower right corner: two steps up from (2, 2) leave notches at (2, 3) and
        // (3, 4), which gives (3, 3).
        Add(eSidePlan::NW, eSidePlan::SE, X(at) + steps - 1, Y(at) + 1, steps);
    }

    void Add(eSidePlan onTop, eSidePlan atBottom, int x, int y, int size) {
        m_sides.push_back({m_way > 0 ? onTop : atBottom, x * m_way, y * m_way, size});
    }

    EdgeCells& m_outline;
    const int m_count, m_way;
    std::vector<MapSide>& m_sides;
};

void CoverUpright(const EdgeCells& outline, bool stMaskSide::* isOpen, eSidePlan type,
                  std::vector<MapSide>& sides) {
    for (auto first = outline.begin(); first != outline.end();) {
        auto end = std::find_if(first, outline.end(),
                                [&](auto& cell) { return !(cell.*isOpen) || cell.nX != first->nX; });
        // Size 0 means that the first cell is closed; it is skipped below. Cells (6, 5), (6, 4),
        // (6, 3) on the right give size 3 and begin at row 5 - 3 + 1 = 3.
        int size = static_cast<int>(end - first);
        // The right side is walked downwards.
        if (size > 0)
            sides.push_back(
                {type, first->nX, type == eSidePlan::West ? first->nY : first->nY - size + 1, size});
        first += std::max(size, 1);
    }
}

}  // namespace

std::vector<MapSide> FindMapSides(const MapCells& cells) {
    EdgeCells outline = Check_MapSide(FindEdgeCells(cells));
    std::vector<MapSide> sides;
    TopCover(outline, 1, sides).CoverAll();
    TopCover(outline, -1, sides).CoverAll();
    CoverUpright(outline, &stMaskSide::isLeft, eSidePlan::West, sides);
    CoverUpright(outline, &stMaskSide::isRight, eSidePlan::East, sides);
    return sides;
}
