// The guild war: both sides have towers, and the defenders keep the wounds of earlier attacks.

#include "battle/field/GameManager.h"
#include "battle/field/PlayerManager.h"
#include "battle/field/map/MapManager.h"
#include "battle/teams/Teams.h"
#include "data/guild/DataGuild_Guild_Tower.h"
#include "state/Defaults.h"
#include "state/guild/GuildPVPUserData.h"
#include "state/guild/GuildStore.h"
#include "state/hero/HeroStore.h"
#include "state/stage/BattleResultData.h"
#include "util/hero/EffectRules.h"
#include "util/hero/InstantHero.h"

namespace GuildWarTeams {
namespace {

// Heroes a side. Towers are numbered after them, so the first tower has slot HEROES and the second
// HEROES + 1.
constexpr size_t HEROES = _tagDEFAULT::MAX_GUILDPVP_HERO_TROOPS;

// Returns the entry itself, so writing to it changes the battle's result. The slot is not checked
// here.
EndGameHeroUnitData& RecordOfDefender(size_t slot) {
    return *GameManager::GetInstance()->m_sBattleResultData->aMonsterHeroData->aUnitDatas[slot];
}

// Serves both sides: the deck gives the hex, and slot 0 leads. The result may be empty.
Ref<PlayerBase> PlaceHero(const Ptr<HeroData>& hero, const GuildPVPDeckData& deck, size_t slot,
                          bool bMyTeam) {
    return Teams::PlaceOwnedHero({
        .hero = hero,
        .hex = MapManager::GetInstance()->getUnitRespownHex(bMyTeam, deck.aSlotHeroPos[slot]),
        .playerTeam = bMyTeam,
        .slot = static_cast<int>(slot),
        .leader = slot == 0,
    });
}

/// Of the heroes that stand; 0 when none does.
int MeanLevel(bool bMyTeam) {
    int sum = 0, count = 0;
    for (const Ref<PlayerBase>& unit : PlayerManager::GetAllUnit()) {
        // Units marked as towers are left out, so they do not shift the mean.
        if (unit->m_bPlayerTeam != bMyTeam || unit->m_bTowerHero) continue;
        sum += unit->m_sInstantHero->GetLevel();
        count++;
    }
    // Whole-number division rounds down: levels 10 and 11 give 10.
    return count > 0 ? std::max(1, sum / count) : 0;
}

/// A tower is as old as its side's heroes; its own level is that of its skills. Returns the hero that stands
/// for it, or 0.
int CreateGuildPVPHero(bool bMyTeam, const GuildPVPDeckData& deck, size_t place, int towerLevel, int health) {
    auto tower = DataGuild_Guild_Tower::Instance()->FindResource(deck.aSlotTowerID[place]);
    auto row =
        tower ? DataHero_HeroBase::Instance()->FindResource(tower->excelData.guildtower_heroid) : nullptr;
    // An empty tower place, or a tower whose hero is not in the table, ends here with nothing
    // recorded.
    if (!row) return 0;
    int id = row->excelData.id;
    // A fallen tower is not placed, only noted in the result, and its id is still returned. This
    // can only concern the defenders, since the attackers' tower comes with full health.
    if (health < 1) {
        RecordOfDefender(HEROES + place).nHSN = deck.aSlotTowerID[place];
        return RecordOfDefender(HEROES + place).nUnitIndex = id;
    }

    // Counts the units already placed, so the side's heroes must come before its towers.
    int level = MeanLevel(bMyTeam);
    Ptr<HeroData> hero = Teams::MakeHero(*row, id, level, UtilFunction::GetMonsterGrade(level));
    // Skill ids rise by one with each level: at tower level 3, skill 101 becomes 103. Levels of 1
    // or less change nothing, and empty skills stay 0.
    for (int& skill : hero->SkillID)
        if (skill > 0) skill += std::max(towerLevel, 1) - 1;
    Ref<PlayerBase> unit = Teams::PlaceOwnedHero({
        .hero = hero,
        .hex = MapManager::GetInstance()->getUnitRespownHex(bMyTeam, deck.aSlotTowerPos[place]),
        .playerTeam = bMyTeam,
        .slot = static_cast<int>(HEROES + place),
    });
    if (unit) Teams::KeepWounds(*unit, health);
    return id;
}

// Places the deck's heroes first, then its one tower, whose level is taken from them. The tower is
// then written to the battle's result.
void PlaceAttackers(const GuildPVPUserData& player) {
    constexpr int UNHURT = 100;
    const GuildPVPDeckData& deck =
        *player.mGuildPVPDeckData->GetData(_tagDEFAULT::GUILD_PVP_ATTACK_DECK_INDEX);
    for (size_t slot = 0; slot < HEROES; slot++)
        PlaceHero(Teams::FindAttacker(*UserData::dHeroDatas, deck.aSlotHeroHSN[slot]), deck, slot, true);

    int id = CreateGuildPVPHero(true, deck, 0, player.nAttackTowerLevel, UNHURT);
    // Without a tower the result's entry is left as it was.
    if (id < 1) return;
    GuildPVPTowerData& tower = *GameManager::GetInstance()->m_sBattleResultData->sPlayerGuildTower1;
    tower.nUnitIndex = id;
    tower.nUnitLevel = player.nAttackTowerLevel;
    tower.nUnitRemainHP = UNHURT;
}

// Notes who the fallen hero was, since no unit will stand for it in this battle. Its health is not
// written here.
void NoteFallen(const HeroData& hero, EndGameHeroUnitData& record) {
    record.nHSN = hero.HSN;
    record.nUnitIndex = hero.HeroID;
    record.nUnitLevel = hero.Level;
    record.nUnitExp = hero.Exp;
    record.nUnitStarGrade = hero.StarGrade;
}

// Each slot goes one of three ways: no data for the hero skips it, health below 1 only notes it in
// the result, and otherwise it is placed with the health it had left.
void PlaceDefenders(const GuildPVPUserData& defender) {
    const GuildPVPDeckData& deck =
        *defender.mGuildPVPDeckData->GetData(_tagDEFAULT::GUILD_PVP_FIXED_DECK_INDEX);
    for (size_t slot = 0; slot < HEROES; slot++) {
        Ptr<GuildPVPHeroData> inWar = defender.sHeroData->GetData(deck.aSlotHeroHSN[slot]);
        if (!inWar) continue;
        if (inWar->nRemainHP < 1)
            NoteFallen(*inWar->sHeroData, RecordOfDefender(slot));
        else if (Ref<PlayerBase> unit = PlaceHero(inWar->sHeroData, deck, slot, false))
            Teams::KeepWounds(*unit, inWar->nRemainHP);
    }
    // After the heroes, so that the towers' level is the mean of those still standing; the fallen
    // do not count. Each tower has its own remaining health.
    CreateGuildPVPHero(false, deck, 0, defender.nTowerLevel1, defender.nTowerHP1);
    CreateGuildPVPHero(false, deck, 1, defender.nTowerLevel1, defender.nTowerHP2);
}

// The player's side comes from the player's own war data, the other from the opponent that was
// selected. FinishUnits comes last, when both sides are placed.
void GuildPVPCreateHero() {
    Teams::Begin();
    PlaceAttackers(*UserData::sMyGuildPVPUserData);
    PlaceDefenders(*UserData::sSelectGuildPVPUserData);
    Teams::FinishUnits();
}

// Registers the function for the guild war's mode at program start.
const TeamCreator s_guildWar(AreaModeType::Guild_PVP_Dungeon, GuildPVPCreateHero);

}  // namespace
}  // namespace GuildWarTeams
