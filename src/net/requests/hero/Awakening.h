#pragma once

struct HeroData;

/// What happens when a hero awakens, by materials or by an item.
namespace NetworkManager {

/// Marks the hero and its entry in the hero book. True for the first of its kind.
bool MarkAwakened(HeroData& hero);
/// Tells the chat, and counts for quests.
void ReportAwakening(const HeroData& hero, bool isFirst);

}  // namespace NetworkManager
