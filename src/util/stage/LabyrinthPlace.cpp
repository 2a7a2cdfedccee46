/*
 * Turns a floor and a board group into a text, for the board where the player stands or for a
 * given one. The current board is found by the run's map and tile, and without a row for it the
 * text is empty.
 */
#include "util/stage/LabyrinthPlace.h"

#include "data/ResManagerMessage.h"
#include "data/labyrinth/DataLabyrinth_Labyrinth_Area.h"
#include "state/labyrinth/LabyrinthData.h"
#include "state/labyrinth/LabyrinthStore.h"

std::string LabyrinthPlace(int floor, int group) {
    constexpr int ENTRANCE = 1, BOSS = 9, LAST_BOARD = 23, FLOOR_AND_HALL = 40337, FLOORS_ENTRANCE = 40338,
                  FLOORS_BOSS = 40339;
    // Groups 9 and 23 both read as the boss; a group such as 4 falls through to the hall.
    return ResManagerMessage::GetMsg(group == BOSS || group == LAST_BOARD ? FLOORS_BOSS
                                     : group == ENTRANCE                  ? FLOORS_ENTRANCE
                                                                          : FLOOR_AND_HALL,
                                     {floor, group});
}

std::string LabyrinthPlace() {
    const LabyrinthData& run = *UserData::sLabyrinthData;
    auto board = DataLabyrinth_Labyrinth_Area::Instance()->FindResource(run.nLabyrintMapIndex,
                                                                        run.nCurrentlocationTileIndex);
    return board ? LabyrinthPlace(run.nLabyrinthFloor, board->excelData.board_group) : "";
}
