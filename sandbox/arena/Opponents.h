#pragma once
#include "state/arena/ArenaMatchUserData.h"

class Account;

/// One of the six whom the player may attack. All else about them follows from the serial.
struct ArenaOffer : Record {
    int csn = 0;  // of the computer's: its row
    bool isNPC = false;
    int points = 0, stars = 0;
    bool isBeaten = false;
};

struct ArenaOffers : Record {
    std::vector<Ptr<ArenaOffer>> slots;  // the first has the number 1
    int season = 0;
};

/// With heroes, deck and towers, as the client fights them.
Ptr<ArenaMatchUserData> ArenaOpponent(const Account& player, const ArenaOffer& offer, int slot);
int ArenaStarsFor(int ownPoints, int opponentPoints);
