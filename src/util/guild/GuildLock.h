#pragma once

/// The operators may close the guilds, in every region but Korea.
bool AreGuildsLocked();
