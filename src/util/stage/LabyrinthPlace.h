#pragma once
#include <string>

/// Where the player stands in the labyrinth: the floor, and its entrance, its boss or a hall. Empty outside.
std::string LabyrinthPlace();
/// The same of any place; `group` counts the halls of a floor.
std::string LabyrinthPlace(int floor, int group);
