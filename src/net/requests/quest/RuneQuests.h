#pragma once

struct HeroData;
struct HeroDatas;

/// Quests that ask how heroes are equipped. Called when a change of runes has been stored.
namespace NetworkManager {

/// Counts when all runes of the hero, or its last three, have reached a level.
void AddRuneQuestValueData(const HeroData& sHeroData);

/// Tells the server how many sets all heroes wear and how many good runes these do, if a quest waits for
/// that. The counters change with its reply.
void UpdateRuneEquipQuest(const HeroData& sHeroData);
void UpdateRuneEquipQuest_HeroList(const HeroDatas& dHeroDatas);

}  // namespace NetworkManager
