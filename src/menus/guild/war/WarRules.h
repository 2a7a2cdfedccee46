#pragma once
#include <string>
#include <vector>

#include "engine/objects/Ref.h"
#include "state/guild/GuildPVPGuildData.h"
#include "state/guild/GuildPVPUserData.h"
#include "state/guild/GuildStore.h"
#include "util/guild/GuildPVPStatus.h"

class Image;

/// What the screens of the guild war ask and do alike.
namespace WarRules {

enum Side { OWN, ENEMY };  // the number travels

GuildPVPGuildData& GuildOf(int side);
GuildPVPSimpleUserDatas& CombatantsOf(int side);
GuildWarPhase Phase();  // now

/// Of the deck that is shown as a defence: until the attacks begin, the saved one.
int DefenceKeyIn(_tagGUILDPVPSTATUS status);

bool IsPlayer(int csn);
/// A text with a player's level and name.
std::string LevelAndName(int message, int playerExp, const std::string& name);
void ShowOutcome(const Ref<Image>& mark, _tagGAME_RESULT_TYPE outcome);

void ChooseStage();  // the war's, as the battle to come
void OpenOwnDefence();
void ShowGuildInfo(int guildSN);

/// The enemy whom the map shows first.
struct Recommendation {
    int index = -1;         // -1: all are beaten
    bool isMarked = false;  // false when all who stand are far stronger
    bool operator==(const Recommendation&) const = default;
};
/// The nearest to the player's power within the range; else the first who is weaker; else the last who
/// stands.
Recommendation Recommend(const GuildPVPSimpleUserDatas& enemies, int ownPower, int range);

/// A guild's score. Until the server has added the bonus for beating everybody, the client does.
struct Score {
    Score(const GuildPVPGuildData& guild, const GuildPVPSimpleUserDatas& opponents);

    int total = 0;
    int forAttacks = 0, forBeaten = 0, endBonus = 0;  // its parts
    bool hasCrushed = false;                          // everybody is beaten, and the server has counted it
};

}  // namespace WarRules
