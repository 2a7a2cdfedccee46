#pragma once
#include <optional>

#include "data/stage/DataStage_AreaBase.h"

/// The ways into the modes, as the world map and its list of dungeons show them. A mode is named by its root
/// area.
namespace Adventure {

using Area = DataStage_AreaBase::groupData;

std::string NameOf(const Area& area);  // an open raid goes by the name of its boss's stage
bool IsLocked(const Area& area);
void TellOfLock(const Area& area);
bool IsUnvisited(const Area& area);
bool ExistNewDungeon();                             // a mode is open, and the player has never been there
std::optional<const char*> MusicOfFeast(int area);  // three special dungeons have their own

/// True, and a message, while the end of the mode's season is counted.
bool TellIfSettled(const Area& area);
void EnterMode(const Area& area);

}  // namespace Adventure
