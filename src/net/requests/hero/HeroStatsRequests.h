#pragma once
#include <string>

enum class HeroMessageAppraisal { LIKE = 1, REPORT = 2 };

/// What all players make of a kind of hero: the runes that they give it, and their comments.
namespace NetworkManager {

/// The reply shows it. False when what is here is fresh enough, and nothing is asked.
bool SendPacket_Hero_Stats(int nHeroID, int nLanguage);

void SendPacket_HeroStatsMessageInfo(int nHeroID);  // the reply opens the player's own comment for writing
void SendPacket_HeroStatsMessageWrite(int nHeroID, int nLanguage, const std::string& sMessage);
void SendPacket_HeroStatsMessageLike(int nSN, int nHeroID, HeroMessageAppraisal nAppraisal);

}  // namespace NetworkManager
