#pragma once
#include "engine/base/Color.h"
#include "menus/raid/RaidChoices.h"

/// What the screens of the boss raid ask and do alike.
namespace BossRaidMenus {

int BestScore(int element);  // the player's
/// The element of the boss that waits there; without one, what the stage says.
int ElementOfStage(int stageIndex);

struct Colors {
    Color ground, name, light;
};
Colors ColorsOf(int element);

/// The bosses that have tabs, by their element.
std::vector<RaidChoices::Choice> Bosses();
int ChosenOrFirst(int element);  // the first of them when that one has no tab; 0 when none has

/// The quests: on those of the raids, unless something waits to be claimed.
void OpenAchievements();

}  // namespace BossRaidMenus
