#pragma once

/// What a unit is doing.
enum class ACT {
    IDLE,           // it is not its turn
    MOVEHILIGHT,    // waits for a move, an attack or a pass
    MOVEING,        // walks along its path
    ATTACKHILIGHT,  // waits for a target
    ATTACK,
    PASS,
    DEAD,  // leaves the battle with its next frame
};
