/*
 * Sets up the two sides' members as combatants of a guild war and keeps their defences.
 * EnlistPlayer and EnlistOther find a defence deck and pass it to TakePost, which fills in heroes,
 * towers, power and health and stores a copy as the fixed deck. HealthOf and SumUpHealth later
 * work from that fixed deck, so it must exist before they are called. InFull and Listed turn a
 * combatant into the detailed and the short form for replies. The two answers at the end save a
 * defence and raise tower levels, bringing the war up to date before and after.
 */
#include "sandbox/guild/war/Defences.h"

#include <set>

#include "data/guild/DataGuild_Guild_Tower.h"
#include "data/guild/DataGuild_Guild_Tower_EnchantCost.h"
#include "engine/base/Describe.h"
#include "net/Tuning.h"
#include "sandbox/account/Character.h"
#include "sandbox/guild/Membership.h"
#include "sandbox/guild/war/War.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/item/Pay.h"
#include "sandbox/server/Answer.h"
#include "sandbox/world/OtherPlayers.h"
#include "state/Defaults.h"

using namespace _tagDEFAULT;

namespace {

constexpr int UNHURT = 100, LAST_HEX_OF_HEROES = 9, LAST_HEX_OF_TOWERS = 11;

// The rows come in table order, and the pointers lead into the table itself, so they are not to be
// deleted.
std::vector<const DataGuild_Guild_Tower::Row*> TowersOfKind(_tagGUILDTOWERTYPE kind) {
    std::vector<const DataGuild_Guild_Tower::Row*> towers;
    for (auto& row : DataGuild_Guild_Tower::Instance()->GetResEnumerator())
        if (row.excelData.guildtower_type == static_cast<int>(kind)) towers.push_back(&row.excelData);
    return towers;
}

/// A hero counts 30 at most, a tower 6.
void TakePost(Combatant& combatant, const FriendData& member, const GuildPVPGuildData& side,
              const GuildPVPDeckData& deck, const HeroMap& heroes) {
    combatant.nSN = combatant.nCSN = member.FriendCSN;
    combatant.nMainExp = member.PlayerExp;
    combatant.sUserName = member.Name;
    combatant.nGuildSN = side.nGuildSN;
    combatant.nGuildWarKey = side.nGuildWarKey;
    combatant.sGuildName = side.sGuildName;
    combatant.nGuildPVPAttackCount = Tuning("c_guildwar_attackcount");
    // The player's combatant is used again each time it is enlisted, so the sum, the leader and
    // the heroes must start empty or they would pile up.
    combatant.nTotalPower = combatant.nLeaderHeroIndex = 0;
    combatant.sHeroData->Datas.Clear();
    for (int serial : deck.aSlotHeroHSN) {
        Ptr<HeroData> hero = DataAt(heroes, serial);
        // Empty slots, and heroes the player no longer has, are passed over.
        if (!hero) continue;
        auto defender = New<GuildPVPHeroData>();
        defender->nHSN = serial;
        defender->nRemainHP = UNHURT;
        combatant.sHeroData->SetData(defender);
        // Division is by whole numbers: 5 stars at level 60 count 15 + 12 = 27, while 6 stars at
        // level 80 would make 34 and are cut to 30.
        combatant.nTotalPower += std::min(3 * hero->StarGrade + hero->Level / 5, 30);
        // The first hero found in slot order leads.
        if (combatant.nLeaderHeroIndex == 0) combatant.nLeaderHeroIndex = hero->HeroID;
    }
    // A tower at level 5 counts 6. The levels are read from the combatant, so a caller has to set
    // them before TakePost.
    for (int tower : deck.aSlotTowerID)
        if (tower > 0) combatant.nTotalPower += 1 + TowerLevel(combatant, _tagGUILDTOWERTYPE::DEFENSE);
    combatant.nTowerHP1 = deck.aSlotTowerID[0] > 0 ? UNHURT : 0;
    combatant.nTowerHP2 = deck.aSlotTowerID[1] > 0 ? UNHURT : 0;
    combatant.nAllTotalHPGauge = UNHURT;
    // The war fights with its own copy under another key, so editing the deck later does not shift
    // the slots in which health is counted.
    Ptr<GuildPVPDeckData> fixed = new GuildPVPDeckData(deck);
    fixed->nKey = GUILD_PVP_FIXED_DECK_INDEX;
    combatant.mGuildPVPDeckData->SetData(fixed);
}

/// Refuses a defence without a hero, with a hero's kind or a tower twice, or with two on one hex.
void NeedSoundDefence(Account& player, const GuildPVPDeckData& deck) {
    std::set<int> kinds, towers, hexes;
    // Heroes and towers share one set of hexes, so a tower cannot stand where a hero does, though
    // towers may use two hexes more. insert reports false for a value already there, which refuses
    // the deck.
    auto takeHex = [&](int hex, int last) { Need(hex >= 1 && hex <= last && hexes.insert(hex).second); };
    for (size_t slot = 0; int serial : deck.aSlotHeroHSN) {
        // The slot moves on before an empty one is skipped, which keeps each serial paired with
        // its own position.
        int hex = deck.aSlotHeroPos[slot++];
        if (serial == 0) continue;
        // Compared by HeroID and not by serial, so two copies of the same hero are refused too.
        Need(kinds.insert(OwnHero(player, serial).HeroID).second);
        takeHex(hex, LAST_HEX_OF_HEROES);
    }
    for (size_t slot = 0; int tower : deck.aSlotTowerID) {
        int hex = deck.aSlotTowerPos[slot++];
        if (tower == 0) continue;
        Need(NeedRow<DataGuild_Guild_Tower>(tower).guildtower_type ==
             static_cast<int>(_tagGUILDTOWERTYPE::DEFENSE));
        Need(towers.insert(tower).second);
        takeHex(hex, LAST_HEX_OF_TOWERS);
    }
    Need(deck.nKey == GUILD_PVP_DEFENSE_DECK_INDEX && !kinds.empty());
}

}  // namespace

// A level never raised is stored as 0 but counts as 1. Each kind other than ATTACK reads the
// defence level.
int TowerLevel(const Combatant& combatant, _tagGUILDTOWERTYPE kind) {
    return std::max(kind == _tagGUILDTOWERTYPE::ATTACK ? combatant.nAttackTowerLevel : combatant.nTowerLevel1,
                    1);
}

Ptr<Combatant> EnlistOther(const FriendData& member, const GuildPVPGuildData& side) {
    constexpr int LEVELS_FOR_A_TOWER_LEVEL = 15;
    const OtherPlayer& other = *FindOtherPlayer(member.FriendCSN);
    Ptr<HeroDatas> heroes = other.Heroes();
    GuildPVPDeckData deck;
    deck.nCSN = other.CSN;
    auto hero = heroes->Datas.begin();
    // The iterator is advanced before it is read, so the first hero is left out. The profile must
    // therefore hold at least one hero more than the deck has slots.
    for (int& serial : deck.aSlotHeroHSN) serial = (++hero)->first;  // those whom the profile shows
    auto towers = TowersOfKind(_tagGUILDTOWERTYPE::DEFENSE);
    // Stops at whichever is fewer, the defence towers in the table or the slots of the deck.
    for (size_t slot = 0; slot < std::min(towers.size(), deck.aSlotTowerID.size()); ++slot)
        deck.aSlotTowerID[slot] = towers[slot]->guildtower_index;

    auto combatant = New<Combatant>();
    // A player of level 44 gets 1 + 2 = 3 for both towers. This has to precede TakePost, which
    // reckons the towers' power from it.
    combatant->nAttackTowerLevel = combatant->nTowerLevel1 = 1 + other.level / LEVELS_FOR_A_TOWER_LEVEL;
    TakePost(*combatant, member, side, deck, heroes->Datas);
    return combatant;
}

bool EnlistPlayer(Account& player, const GuildPVPGuildData& side) {
    // A player who has not saved a defence is not enlisted, and the caller learns so from false.
    auto deck = DataAt(player.Part<GuildPVPDeckDatas>().Datas, GUILD_PVP_DEFENSE_DECK_INDEX);
    if (!deck) return false;
    Combatant& own = player.Part<Combatant>();
    TakePost(own, *OwnFriendData(player), side, *deck, Heroes(player));
    // The heroes are copied, so levelling one afterwards does not alter the hero who stands in the
    // war.
    for (auto& [serial, defender] : own.sHeroData->Datas)
        defender->sHeroData = CopyDeep(DataAt(Heroes(player), serial));
    Release(own);
    return true;
}

// The combatant is copied first, so the details added for the reply do not end up in the war.
// Other players' heroes come from their profile, the player's own from the copies made by
// EnlistPlayer.
Ptr<Combatant> InFull(const Account& player, const Combatant& combatant) {
    Ptr<Combatant> full = CopyDeep(combatant).As<Combatant>();
    GuildPVPDeckDatas& decks = *full->mGuildPVPDeckData;
    if (const OtherPlayer* other = FindOtherPlayer(combatant.nCSN)) {
        Ptr<HeroDatas> heroes = other->Heroes();
        for (auto& [serial, defender] : full->sHeroData->Datas)
            defender->sHeroData = DataAt(heroes->Datas, serial);
        // Another deep copy is needed because the key is changed: on the shared deck this would
        // rename the fixed one as well.
        Ptr<GuildPVPDeckData> saved = CopyDeep(decks.GetData(GUILD_PVP_FIXED_DECK_INDEX));
        saved->nKey = GUILD_PVP_DEFENSE_DECK_INDEX;
        decks.SetData(saved);
        return full;
    }
    // The player may not be enlisted yet, so the CSN and levels of at least 1 are filled in here.
    full->nCSN = Character(player).CSN;
    full->nAttackTowerLevel = TowerLevel(combatant, _tagGUILDTOWERTYPE::ATTACK);
    full->nTowerLevel1 = TowerLevel(combatant, _tagGUILDTOWERTYPE::DEFENSE);
    for (auto& [key, deck] : player.Part<GuildPVPDeckDatas>().Datas) decks.SetData(CopyDeep(deck));
    return full;
}

Ptr<Combatant> PlayerInFull(const Account& player) {
    return InFull(player, player.Part<Combatant>());
}

// A flat summary for lists, without heroes, towers and decks.
Ptr<GuildPVPSimpleUserData> Listed(const Combatant& combatant) {
    auto listed = New<GuildPVPSimpleUserData>();
    listed->nSN = listed->nCSN = combatant.nCSN;
    listed->nGuildSN = combatant.nGuildSN;
    listed->nGuildKey = combatant.nGuildWarKey;
    listed->nMainExp = combatant.nMainExp;
    listed->sUserName = combatant.sUserName;
    listed->sGuildName = combatant.sGuildName;
    listed->nGuildPVPAttackCount = combatant.nGuildPVPAttackCount;
    listed->nLeaderHeroIndex = combatant.nLeaderHeroIndex;
    listed->nTotalPower = combatant.nTotalPower;
    listed->nAllTotalHPGauge = combatant.nAllTotalHPGauge;
    listed->nLastOtherAttackerBattleTime = combatant.nLastOtherAttackerBattleTime;
    listed->nLastOtherAttakerCSN = combatant.nLastOtherAttakerCSN;
    listed->sLastOtherUserName = combatant.sLastOtherUserName;
    listed->nLastOtherAttackerReTryCount = combatant.nLastOtherAttackerReTryCount;
    return listed;
}

// Indices 0 to 3 are the hero slots, 4 and 5 the towers; an empty slot stays null. The pointers
// lead into the combatant, so writing through them changes its health, and they must not outlive
// its hero data.
std::array<int*, 6> HealthOf(Combatant& combatant) {
    const GuildPVPDeckData& deck = *combatant.mGuildPVPDeckData->GetData(GUILD_PVP_FIXED_DECK_INDEX);
    std::array<int*, 6> health{};
    for (size_t slot = 0; slot < deck.aSlotHeroHSN.size(); ++slot)
        if (auto defender = combatant.sHeroData->GetData(deck.aSlotHeroHSN[slot]))
            health[slot] = &defender->nRemainHP;
    if (deck.aSlotTowerID[0] > 0) health[4] = &combatant.nTowerHP1;
    if (deck.aSlotTowerID[1] > 0) health[5] = &combatant.nTowerHP2;
    return health;
}

void SumUpHealth(Combatant& combatant) {
    // Towers alone cannot hold a defence: once no hero stands, whatever health they had left is
    // set to 0 below.
    bool stands =
        std::ranges::any_of(combatant.sHeroData->Datas, [](auto& one) { return one.second->nRemainHP > 0; });
    int sum = 0, units = 0;
    for (int* health : HealthOf(combatant)) {
        if (!health) continue;
        if (!stands) *health = 0;
        sum += *health;
        ++units;
    }
    // The average is kept at 1 or more while a hero stands. One hero at 3 with five other units at
    // 0 gives 3 / 6 = 0, which would otherwise look like a defeat.
    combatant.nAllTotalHPGauge = stands ? std::max(sum / units, 1) : 0;
}

ANSWER(CI_GuildPVP_DeckData, RESULT) {
    auto deck = Read<GuildPVPDeckData>(request);
    // CatchUpWithWar also returns the current stage, so a war that has meanwhile begun refuses the
    // deck. The comparison relies on READY coming before the stages of fighting.
    Need(CatchUpWithWar(player) <= _tagGUILDPVPSTATUS::READY, WarRefusal::ONLY_WHILE_PREPARING);
    NeedSoundDefence(player, *deck);
    // The owner is taken from the account and not from what the request says.
    deck->nCSN = Character(player).CSN;
    player.Part<GuildPVPDeckDatas>().SetData(deck);
    for (int serial : deck->aSlotHeroHSN)
        if (serial != 0) OwnHero(player, serial).Lock = 1;
    CatchUpWithWar(player);  // while the guild prepares, this defence goes to the war
    reply << deck;
}

ANSWER(CI_GuildPVP_Tower_LevelUp, RESULT) {
    request.Decode4();  // guild
    request.Decode4();  // war
    auto kind = static_cast<_tagGUILDTOWERTYPE>(request.Decode4());
    // The slot is just sent back. Levels are kept per kind, so one purchase raises both defence
    // towers.
    int slot = request.Decode4();
    bool attacks = kind == _tagGUILDTOWERTYPE::ATTACK;
    auto towers = TowersOfKind(kind);
    // Has to stand before towers.front() is used below, which an empty list does not allow.
    Need(!towers.empty());
    NeedGuild(player);
    // Attack towers can be raised during the war, defence towers while it is being prepared.
    Need(CatchUpWithWar(player) == (attacks ? _tagGUILDPVPSTATUS::WAR : _tagGUILDPVPSTATUS::READY),
         attacks ? WarRefusal::ONLY_AT_WAR : WarRefusal::ONLY_WHILE_PREPARING);

    Combatant& own = player.Part<Combatant>();
    int level = TowerLevel(own, kind);
    Need(level < towers.front()->guildtower_maxlevel, Refusal::LIMIT_REACHED);
    // The cost is that of the level being left: going from 1 to 2 pays the row for 1. The level
    // rises after Pay, so a refused payment leaves it as it was.
    auto cost = Pay(player, _tagITEMID::GUILDPOINT,
                    NeedRow<DataGuild_Guild_Tower_EnchantCost>(level).guildtower_enchant_cost);
    (attacks ? own.nAttackTowerLevel : own.nTowerLevel1) = level + 1;
    CatchUpWithWar(player);
    reply << static_cast<int>(kind) << slot << PlayerInFull(player) << cost;
}
