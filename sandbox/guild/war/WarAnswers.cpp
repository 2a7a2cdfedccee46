/*
 * Answers the client's requests about the guild war. Where the phase matters, a handler first
 * calls CatchUpWithWar, so that its checks and its reply include what the others have done until
 * now, then refuses what is not allowed, and changes the war last. An attack of the player's takes
 * two requests: CI_Guild_PVP_Start holds the target and spends the attack, and CI_GuildPVP_Result
 * brings the wounds and ends it. In between, the hold on the target is the one sign that the
 * attack is under way.
 */
#include <set>

#include "data/guild/DataGuild_Guild_Tower.h"
#include "net/Tuning.h"
#include "sandbox/account/Character.h"
#include "sandbox/account/LoginState.h"
#include "sandbox/guild/GuildRankings.h"
#include "sandbox/guild/Membership.h"
#include "sandbox/guild/war/War.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/server/Answer.h"
#include "sandbox/stage/Battles.h"
#include "sandbox/world/Now.h"
#include "sandbox/world/OtherPlayers.h"
#include "state/Defaults.h"
#include "state/hero/HeroAccountStat.h"

using enum _tagGUILDPVPSTATUS;
using namespace _tagDEFAULT;

namespace {

GuildPVPSimpleUserDatas ListOfSide(Account& player, const GuildPVPGuildData& side) {
    GuildPVPSimpleUserDatas list;
    for (Combatant* one : CombatantsOf(player, side)) list.Datas.push_back(Listed(*one));
    return list;
}

GuildPVPUserResultDatas AttacksOn(const GuildWar& war, int csn) {
    // A copy of the list, so that the war keeps its records of attacks on others.
    GuildPVPUserResultDatas attacks = *war.battles;
    std::erase_if(attacks.Datas, [=](auto& battle) { return battle->nOtherCSN != csn; });
    return attacks;
}

bool IsLargeEnough(const GuildData& guild) {
    return guild.GuildMemberCount >= Tuning("c_guildwar_matchstartunit_countmin");
}

/// Whether no officer has been seen for so long that any member may search.
bool AreOfficersAway(const GuildData& guild) {
    // At 5000 with a limit of 1000, an officer seen at 4001 is still there, and one seen at 4000
    // is away. A guild without officers counts as left alone.
    int since = Now() - Tuning("c_guildwar_master_sleep_assign_match");
    return std::ranges::none_of(guild.dMemberDatas->Datas, [=](auto& one) {
        return one.second->IsOfficer() && one.second->LoginDate > since;
    });
}

// Refuses whoever takes no part in the war as well as the player's own side.
Combatant& NeedEnemy(Account& player, int csn) {
    Combatant& target = *Need(FindCombatant(player, csn));
    Need(target.nGuildSN != OwnGuild(player).GuildSN);
    return target;
}

bool IsHeldByPlayer(const Account& player, const Combatant& target) {
    return target.nLastOtherAttakerCSN == Character(player).CSN;
}

/// The player's attack that is under way, if there is one, counts as lost.
void GiveUpAttack(Account& player) {
    for (Combatant* target : CombatantsOf(player, *player.Part<GuildWar>().enemy))
        if (IsHeldByPlayer(player, *target)) EndAttack(player, *target, _tagGAME_RESULT_TYPE::LOSE, Now());
}

/// Each slot keeps the hex that it had in the last attack, where that is still free.
void SetAttackDeck(Account& player, const DeckData& team, int tower) {
    constexpr int LAST_HEX = 9;
    GuildPVPDeckData& deck = *player.Part<GuildPVPDeckDatas>().GetData(GUILD_PVP_ATTACK_DECK_INDEX);
    deck.nCSN = Character(player).CSN;
    // Begins with the kinds of heroes that defend, so that a kind can neither defend and attack
    // nor attack twice.
    std::set<int> kinds, hexes;
    for (auto& [serial, defender] : player.Part<Combatant>().sHeroData->Datas)
        kinds.insert(defender->sHeroData->HeroID);
    for (size_t slot = 0; slot < deck.aSlotHeroHSN.size(); ++slot) {
        int serial = deck.aSlotHeroHSN[slot] = team.aSlotHero[slot].nSlotHSN;
        if (serial != 0) Need(kinds.insert(OwnHero(player, serial).HeroID).second);
        int& hex = deck.aSlotHeroPos[slot];
        // Old hexes of 2, 2 and 0 become 2, 1 and 3: the second is taken and the third is out of
        // range, so each gets the lowest free one. Empty slots take up a hex too.
        if (hex < 1 || hex > LAST_HEX || hexes.contains(hex))
            for (hex = 1; hexes.contains(hex);) ++hex;
        hexes.insert(hex);
    }
    Need(std::ranges::any_of(deck.aSlotHeroHSN, [](int serial) { return serial != 0; }));
    // An attack without a tower is allowed, one with a tower of another type is not.
    Need(tower == 0 || NeedRow<DataGuild_Guild_Tower>(tower).guildtower_type ==
                           static_cast<int>(_tagGUILDTOWERTYPE::ATTACK));
    deck.aSlotTowerID[0] = tower;
}

/// A unit begins with what was left of it, and keeps the same share of that as of its health in the battle.
void WoundAsReported(Combatant& target, const BattleResultData& result) {
    bool hasWon = result.eResult == _tagGAME_RESULT_TYPE::WIN;
    for (size_t slot = 0; int* health : HealthOf(target)) {
        // The slot moves on before anything is skipped, so that the units stay in step with the
        // health even after an empty slot.
        const EndGameHeroUnitData& unit = *result.aMonsterHeroData->aUnitDatas[slot++];
        // In a victory no unit is left standing, not even one for which the report gives no
        // starting health.
        if (health && hasWon) *health = 0;
        if (!health || unit.nStartHP < 1) continue;
        // Kept within 0 and the start, and rounded up: 50 percent with 1 of 3000 left is 3049 /
        // 3000, so 1, and a survivor does not count as fallen. The wide type keeps the product
        // from overflowing.
        int64_t left = std::clamp(unit.nEndHP, 0, unit.nStartHP);
        *health = static_cast<int>((*health * left + unit.nStartHP - 1) / unit.nStartHP);
    }
}

}  // namespace

ANSWER(CI_EnterGuildPVP, RESULT) {
    const GuildData& guild = NeedGuild(player);
    _tagGUILDPVPSTATUS status = CatchUpWithWar(player);
    // The others' officers search when the player looks in.
    bool searchesByItself = guild.GuildPVPAuto > 0 || !OwnFriendData(player)->IsOfficer();
    // The new phase replaces the old one, since the rest of the reply depends on it.
    if (status == WAIT && searchesByItself && IsLargeEnough(guild)) status = BeginNextWar(player);
    const GuildWar& war = player.Part<GuildWar>();
    reply << static_cast<int>(status) << PlayerInFull(player) << war.own << war.search;
    if (status <= FIND || status == WAR_CALCULATE_WAIT) {
        GuildPVPGuildDatas past;
        past.Datas = war.pastOwn;
        // A guild that has not fought yet is shown with place 0.
        bool hasFought = guild.GuildPVPWinCount + guild.GuildPVPLoseCount + guild.GuildPVPDrawCount > 0;
        reply << past
              << (hasFought ? PlaceInRanking(player, _tagRANKINGVIEW::GUILD_PVP_RANKING, guild.GuildSN) : 0);
    }
    if (status > FIND) reply << ListOfSide(player, *war.own) << war.enemy << ListOfSide(player, *war.enemy);
}

ANSWER(CI_GuildPVP_SyncData, PLAIN) {
    // Both numbers are read and dropped, as the account holds just one war to tell of.
    request.Decode4();  // guild
    request.Decode4();  // war
    CatchUpWithWar(player);
    const GuildWar& war = player.Part<GuildWar>();
    reply << PlayerInFull(player) << war.search << war.own << war.enemy;
    reply << ListOfSide(player, *war.own) << ListOfSide(player, *war.enemy);
}

ANSWER(CI_GuildPVP_Matching, RESULT) {
    constexpr int NO_ENEMY_YET = 0, NO_WAR_KEY = 0;
    const GuildData& guild = NeedGuild(player);
    Need(OwnFriendData(player)->IsOfficer() || AreOfficersAway(guild), GuildRefusal::RANK_TOO_LOW);
    // Comes before the checks, which run from the particular to the general: whatever is left
    // besides WAIT at the third one means that there is an enemy.
    _tagGUILDPVPSTATUS status = CatchUpWithWar(player);
    Need(status != FIND, WarRefusal::SEARCHES_ALREADY);
    Need(status != WAIT_CANCEL && status != WAR_CALCULATE_WAIT, WarRefusal::MUST_WAIT);
    Need(status == WAIT, WarRefusal::HAS_AN_ENEMY);
    Need(IsLargeEnough(guild), WarRefusal::TOO_FEW);
    BeginSearch(player);
    // There is no enemy to name yet. The war begins in a later look, when the time to find one is
    // over.
    reply << NO_ENEMY_YET << guild.GuildSN << NO_WAR_KEY;
}

ANSWER(CI_GuildPVP_Cancel_Matching, RESULT) {
    NeedGuild(player, _tagGUILDAUTHORITY::MANAGER);
    _tagGUILDPVPSTATUS status = CatchUpWithWar(player);
    Need(status == FIND, status > FIND ? WarRefusal::HAS_AN_ENEMY : WarRefusal::NO_SEARCH);
    GuildPVPMatchData& search = *player.Part<GuildWar>().search;
    // With this at 0 the search no longer counts as open, so FindEnemyInTime begins no war from
    // it.
    search.tCreateTime = 0;
    search.nCancelTime = Now();
    reply << search;
}

ANSWER(CI_GuildPVP_Auto, RESULT) {
    GuildData& guild = NeedGuild(player, request.Decode4(), _tagGUILDAUTHORITY::MANAGER);
    // Any number above 0 is kept as 1. CI_EnterGuildPVP reads it to search without being asked.
    guild.GuildPVPAuto = request.Decode4() > 0;
    reply << guild.GuildPVPAuto;
}

ANSWER(CI_GuildPVP_Detail_UserInfo, RESULT) {
    request.Decode4();  // guild
    request.Decode4();  // war
    int csn = request.Decode4();
    request.Decode4();  // the phase as the client sees it
    request.Decode4();  // whether it takes that one for an ally
    const GuildData& guild = NeedGuild(player);
    _tagGUILDPVPSTATUS status = CatchUpWithWar(player);
    Need(status > FIND, WarRefusal::NO_WAR);
    const Combatant& shown = *Need(FindCombatant(player, csn));
    bool isAlly = shown.nGuildSN == guild.GuildSN;
    // An ally can be looked at as soon as there is an enemy, the enemy's defence not before the
    // fighting.
    Need(isAlly || status >= WAR, WarRefusal::ONLY_AT_WAR);

    // Null stands for the player, whose bonuses and costumes come from the account. The others get
    // empty ones.
    const OtherPlayer* other = FindOtherPlayer(csn);
    reply << InFull(player, shown) << static_cast<int>(status) << int{isAlly};
    if (isAlly) reply << (other ? other->Heroes() : New<HeroDatas>());
    HeroAccountStat bonus = other ? HeroAccountStat() : player.Part<HeroAccountStat>();
    bonus.nCSN = csn;
    reply << AttacksOn(player.Part<GuildWar>(), csn) << bonus
          << (other ? HeroCostumeListDatas() : Costumes(player));
}

ANSWER(CI_Guild_PVP_Start, RESULT) {
    int csn = request.Decode4();
    Ptr<DeckData> team = ReadOwnDeck(player, request);
    int tower = request.Decode4();
    bool isResumed = request.Decode4() != 0;
    NeedGuild(player);
    // A new attack needs the fighting to be on, while a result is still taken in the phase
    // WAR_CALCULATE.
    Need(CatchUpWithWar(player) == WAR, WarRefusal::TOO_LATE);
    Combatant& attacker = *Need(FindCombatant(player, Character(player).CSN), WarRefusal::TAKES_NO_PART);
    Combatant& target = NeedEnemy(player, csn);
    if (isResumed) {
        // Going on with an attack needs the hold to be still there. It spends no further attack
        // and leaves the deck as it was.
        Need(IsHeldByPlayer(player, target), WarRefusal::TOO_LATE);
        Need(target.nLastOtherAttackerReTryCount++ <= Tuning("c_guildwar_retry_count"),
             Refusal::LIMIT_REACHED);
    } else {
        // Frees what the player held before, perhaps this very target, so that the check for a
        // held target below can only meet somebody else's hold.
        GiveUpAttack(player);
        Need(target.nAllTotalHPGauge > 0, WarRefusal::TARGET_IS_BEATEN);
        Need(target.nLastOtherAttakerCSN == 0, WarRefusal::TARGET_IS_HELD);
        Need(attacker.nGuildPVPAttackCount > 0, WarRefusal::NO_ATTACK_LEFT);
        // Set before the attack is counted, so that a deck which is refused does not cost one.
        SetAttackDeck(player, *team, tower);
        BeginAttack(player, attacker, target, Now());
    }
    reply << PlayerInFull(player) << InFull(player, target) << HeroCostumeListDatas() << ListInventoryDatas();
}

ANSWER(CI_GuildPVP_Result, RESULT) {
    auto result = Read<BattleResultData>(request);
    request.Decode4();  // whether the player has fled
    request.Decode4();  // whether it was taken up again
    request.Decode4();  // whether it played by itself
    auto arranged = Read<GuildPVPDeckData>(request);
    NeedGuild(player);
    _tagGUILDPVPSTATUS status = CatchUpWithWar(player);
    Need(status == WAR || status == WAR_CALCULATE, WarRefusal::IS_OVER);
    Combatant& target = NeedEnemy(player, result->nRID);
    // If the 15 minutes have run out, CatchUpWithWar has just ended the attack as lost and freed
    // the target, and the report comes too late.
    Need(IsHeldByPlayer(player, target), WarRefusal::TOO_LATE);

    GuildPVPDeckData& deck = *player.Part<GuildPVPDeckDatas>().GetData(GUILD_PVP_ATTACK_DECK_INDEX);
    // Kept for the next attack, in which SetAttackDeck starts from these places.
    deck.aSlotHeroPos = arranged->aSlotHeroPos;
    // Has to come before EndAttack, which takes the damage from the difference between the old
    // gauge and these wounds.
    WoundAsReported(target, *result);
    GuildPVPUserResultData& battle = EndAttack(player, target, result->eResult, Now());
    // EndAttack does not know the player's team, so the heroes are added to its record here.
    for (size_t slot = 0; slot < battle.aAttackSlotHeroID.size(); ++slot)
        battle.aAttackSlotHeroID[slot] = result->aMyHeroData->aUnitDatas[slot]->nUnitIndex;

    auto points = [&](int amount) {
        // Without points nothing is granted, and the client gets an empty list in that place.
        return amount > 0 ? Grant(player, _tagITEMID::GUILDPOINT, amount) : Gains();
    };
    const GuildWar& war = player.Part<GuildWar>();
    reply << result << battle.nGetDamagedPecent << battle.nGetBreakScore << battle.nGetDamagedScore;
    reply << war.own << war.enemy << ListOfSide(player, *war.own) << ListOfSide(player, *war.enemy);
    reply << InFull(player, target) << points(battle.nGetBreakRewardPoint).list;
    reply << points(battle.nGetDamagedRewardPoint).list << AttacksOn(war, target.nCSN);
}

ANSWER(CI_GuildPVP_CancelCrash, RESULT) {
    const Combatant& target = NeedEnemy(player, request.Decode4());
    request.Decode4();  // guild
    request.Decode4();  // war
    // Ends whatever attack the player has under way, even on a target other than the one named.
    // The one named is just what the reply shows.
    GiveUpAttack(player);
    reply << InFull(player, target);
}

ANSWER(CI_GuildPVP_ResultInfo, PLAIN) {
    request.Decode4();  // guild
    int key = request.Decode4();
    const GuildWar& war = std::as_const(player).Part<GuildWar>();
    for (auto* past : {&war.pastOwn, &war.pastEnemies}) {
        // Both sides of a war share the key, so one key finds the two of them. For a war that is
        // no longer remembered an empty side is sent.
        auto side = FirstWith(*past, &GuildPVPGuildData::nGuildWarKey, key);
        reply << (side ? side : New<GuildPVPGuildData>());
    }
}

ANSWER(CI_GuildPVP_BattleRecord, PLAIN) {
    int side = request.Decode4();
    request.Decode4();  // guild
    request.Decode4();  // war
    CatchUpWithWar(player);
    // The side is handed back as it came. The list is not narrowed by it and holds the attacks of
    // both guilds.
    reply << side << player.Part<GuildWar>().battles;
}
