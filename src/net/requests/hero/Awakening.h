#pragma once

struct HeroData;

/// What happens when a hero awakens, by materials or by an item.
namespace NetworkManager {

/// Marks the hero and its entry in the hero book. True for the first of its kind.
bool MarkAwakened(HeroData& hero);
/// Of one who is awake and has all stars: that it can learn its latent abilities. The quests' alarm answers.
void AnnounceLatentAbilities(const HeroData& hero);
/// Tells the chat, and counts for quests.
void ReportAwakening(const HeroData& hero, bool isFirst);

}  // namespace NetworkManager
