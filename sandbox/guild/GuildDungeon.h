#pragma once

class Account;

/// On a visit to the guild: a new week empties the dungeons, and the others have come further.
void CatchUpWithGuildDungeon(Account& player);
