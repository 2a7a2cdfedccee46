#pragma once
#include "menus/raid/RaidChoices.h"

/// The dungeons to choose from, by their weekday; `isShowAll` puts all days together before them.
std::vector<RaidChoices::Choice> GuildDungeonList(bool isShowAll);

int AllSeasonBestRound(int weekday);  // the player's
