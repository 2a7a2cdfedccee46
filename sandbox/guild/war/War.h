#pragma once
#include "sandbox/guild/war/Defences.h"
#include "sandbox/player/Chance.h"
#include "state/guild/GuildPVPGuildData.h"
#include "state/guild/GuildPVPUserResultData.h"
#include "util/guild/GuildPVPStatus.h"

/// The texts with which requests about the war are refused.
namespace WarRefusal {
inline constexpr int TOO_FEW = 22207, SEARCHES_ALREADY = 22227, HAS_AN_ENEMY = 22228, MUST_WAIT = 22229;
inline constexpr int NO_SEARCH = 22230, NO_WAR = 22196, IS_OVER = 22231, TOO_LATE = 22215;
inline constexpr int TAKES_NO_PART = 22219, NO_ATTACK_LEFT = 22220, TARGET_IS_HELD = 22222,
                     TARGET_IS_BEATEN = 22223;
inline constexpr int ONLY_AT_WAR = 22236, ONLY_WHILE_PREPARING = 22237;
}  // namespace WarRefusal

/// The war that the player's guild fights or has fought last, and its search for the next.
struct GuildWar : Record {
    Ptr<GuildPVPMatchData> search = New<GuildPVPMatchData>();
    Ptr<GuildPVPGuildData> own = New<GuildPVPGuildData>(), enemy = New<GuildPVPGuildData>();
    std::vector<Ptr<Combatant>> others;  // of both sides; the player's record is a part of its own
    Ptr<GuildPVPUserResultDatas> battles = New<GuildPVPUserResultDatas>();
    int turnsOfOthers = 0;  // how many of their attacks have begun
    Ptr<Chance> dice = New<Chance>();
    std::vector<Ptr<GuildPVPGuildData>> pastOwn, pastEnemies;  // of the last three wars, the newest first
    int rewarded = 0;  // the key of the last war whose outcome has counted for the guild
    int visited = 0;   // the key of the last war that was fought while the player was there
};

/// Lets the others do what they have done since the last look, and ends a war whose time is up. Only for
/// answers that tell the client of it, or of nothing else.
_tagGUILDPVPSTATUS CatchUpWithWar(Account& player);
void BeginSearch(Account& player);
/// For a guild that searches by itself. Who took part in the last war and missed all of it finds the next one
/// under way, or whoever comes seldom would never meet any.
_tagGUILDPVPSTATUS BeginNextWar(Account& player);

std::vector<Combatant*> CombatantsOf(Account& player, const GuildPVPGuildData& side);
Combatant* FindCombatant(Account& player, int csn);  // of either side; null when that one takes no part

/// An attack begins: it is counted, and nobody else can attack that target for a while.
void BeginAttack(Account& player, Combatant& attacker, Combatant& target, int time);
/// It ends, after the target's units have got their wounds. Scores it, frees the target, and keeps the
/// record.
GuildPVPUserResultData& EndAttack(Account& player, Combatant& target, _tagGAME_RESULT_TYPE outcome, int time);
void Release(Combatant& target);
