/*
 * Shows the banks of a water hex: for each of its six neighbours, the bank is active exactly when
 * that cell is not water. Every bank present is set either way, so the method can be called again
 * with other cells.
 */
#include "battle/terrain/UnitMapHole.h"

#include "battle/terrain/MapCells.h"
#include "data/stage/StageTile.h"
#include "engine/objects/ComponentClass.h"

COMPONENT(UnitMapHole, Component) FIELDS(sideC0, sideC1, sideU0, sideU1, sideD0, sideD1);

void UnitMapHole::SetMapHoleSide(const MapCells& cells, int n1, int n2) {
    posX = n1;
    posY = n2;
    auto show = [&](const Ref<Object>& bank, int x, int y) {
        if (bank) bank->SetActive(cells.At(x, y) != StageTile::WATER);
    };
    // Odd rows lie half a hex further right. Cell (3, 2) has 2 and 3 as neighbours in rows 1 and
    // 3, while cell (3, 3) has 3 and 4 in rows 2 and 4.
    const int left = posY % 2 == 0 ? posX - 1 : posX;  // of the two neighbours in another row
    show(sideC0, posX - 1, posY);
    show(sideC1, posX + 1, posY);
    show(sideU0, left, posY + 1);
    show(sideU1, left + 1, posY + 1);
    show(sideD0, left, posY - 1);
    show(sideD1, left + 1, posY - 1);
}
