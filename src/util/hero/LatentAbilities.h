#pragma once
#include <vector>

#include "data/hero/DataHero_LatentAbility.h"

struct HeroData;

// The rules of latent abilities. Both sides go by them.

using LatentAbility = StructResource::stDataHero_LatentAbility;

/// Why one cannot be opened: numbers of texts.
namespace LatentObstacle {
inline constexpr int NONE = 0, TOO_FEW_STARS = 40206, ASLEEP = 40207, IS_OPEN = 40209,
                     EARLIER_ONE_CLOSED = 40210, LACKS_ITEMS = 40211, LACKS_HERO = 40212,
                     QUEST_UNDONE = 40213;
}

std::vector<Ptr<const DataHero_LatentAbility::groupData>> LatentAbilitiesOf(int heroID);  // as on the board

/// NONE when it is the turn of this ability.
int CheckOpenCondition(const HeroData& hero, const LatentAbility& ability);
/// That, and all else that depends on the hero alone.
int LatentObstacleOf(const HeroData& hero, const LatentAbility& ability, int questProgress);

/// How far its quest has come since it became the ability's turn; `counter` is the quest's, over all time.
int LatentQuestProgress(const HeroData& hero, const LatentAbility& ability, int counter);

std::vector<std::pair<int, int>> LatentItemsOf(const LatentAbility& ability);  // item, amount
bool CostsHero(const LatentAbility& ability);
bool StillCostsHero(const HeroData& hero, const LatentAbility& ability);  // none was given for it yet
bool FitsAsLatentMaterial(const HeroData& material, const LatentAbility& ability);

/// The skill that it teaches, at the level of the one whose place it takes.
int LatentSkillOf(const HeroData& hero, const LatentAbility& ability);
