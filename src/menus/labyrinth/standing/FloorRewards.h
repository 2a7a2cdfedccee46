#pragma once

/// Whether the player has reached a floor whose reward is still to be claimed.
bool HasLabyrinthRewardToClaim();
