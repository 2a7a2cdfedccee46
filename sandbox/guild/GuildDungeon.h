#pragma once

class Account;
struct BestPlayTimeHeroDeckDatas;

/// On a visit to the guild: a new week empties the dungeons, and the others have come further.
void CatchUpWithGuildDungeon(Account& player);

/// Who has reached the best round of each dungeon, by its stage; for the profile.
const BestPlayTimeHeroDeckDatas& BestDungeonTeams(const Account& player);
