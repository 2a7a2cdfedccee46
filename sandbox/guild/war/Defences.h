#pragma once
#include "state/guild/GuildPVPUserData.h"

class Account;
struct FriendData;
struct GuildPVPGuildData;

// Those who take part in a war, and what they defend with. The player's record is a part of the account by
// itself, with the towers' levels and the defence as it was fixed; the decks that the player may change are
// the part `GuildPVPDeckDatas`. Of the others' heroes only the wounds are kept.

using Combatant = GuildPVPUserData;

/// Unhurt, and with all attacks.
Ptr<Combatant> EnlistOther(const FriendData& member, const GuildPVPGuildData& side);
/// The same for the player, with the defence as it is saved now. False when there is none.
bool EnlistPlayer(Account& player, const GuildPVPGuildData& side);

Ptr<Combatant> InFull(const Account& player, const Combatant& combatant);  // a copy with all heroes and decks
Ptr<Combatant> PlayerInFull(const Account& player);
Ptr<GuildPVPSimpleUserData> Listed(const Combatant& combatant);

/// The level of the player's towers of that kind.
int TowerLevel(const Combatant& combatant, _tagGUILDTOWERTYPE kind);

/// The health in percent of four heroes and two towers, by their slots; null for an empty one.
std::array<int*, 6> HealthOf(Combatant& combatant);
/// Works the gauge out anew. A defence falls with its last hero.
void SumUpHealth(Combatant& combatant);
