#pragma once
#include <vector>

#include "engine/base/Ptr.h"

struct HeroShowData;

/// Levels, skills, awakening and latent abilities; and room for more heroes.
namespace NetworkManager {

// `sSelectHeroData` are the heroes that are used up.
void SendPacket_LevelUpHero(int nHSN, const std::vector<Ptr<HeroShowData>>& sSelectHeroData, bool byTutorial);
void SendPacket_HeroSkillLevelUp(int nHSN, const std::vector<Ptr<HeroShowData>>& sSelectHeroData);
/// Its reply is announced as IC_HeroSkillLevelUp.
void SendPacket_HeroSelectSkillLevelUp(int nHSN, const std::vector<Ptr<HeroShowData>>& sSelectHeroData,
                                       int nSkillID);

void SendPacket_HeroAwaken(int nTargetHSN, int nIsDefenderHero);
void SendPacket_HeroLatentAbility(int nHSN, int nLatentAbilityIndex, int nResourceHSN);
void SendPacket_HeroLatentAbilityReset(int nHSN);

void SendPacket_UpgradeHeroSlot();
void SendPacket_UpgradeHeroStorageSlot();

/// Counts anew how many heroes have reached each level that quests ask for; after whatever changes heroes.
void SetHeroLevelQuest();
/// Whether that is the hero whom the player has chosen to raise in the running New Year's event.
bool IsEventHero(int nHSN);

}  // namespace NetworkManager
