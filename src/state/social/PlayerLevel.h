#pragma once

/// The level of a player with so much experience; at least 1.
int PlayerLevelOf(int playerExp);
