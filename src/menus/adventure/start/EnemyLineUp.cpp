/*
 * Builds the enemy side of the screen before a battle and draws it on a fixed row of cards. Of
 * picks the source by mode: the rival's team in the arena and the guild war, the boss table in a
 * boss raid, and the monster group of one round elsewhere. Show keeps a copy of the plan, because
 * taps and the server's reply come later and are judged by its mode. A tap opens a popup or the
 * hero's details at once, or first asks the server for clear decks, and ShowFloorInfo goes on when
 * they arrive.
 */
#include "menus/adventure/start/EnemyLineUp.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/guildbossraid/DataGuildbossraid_Guildbossraid_Boss.h"
#include "data/hero/DataHero_HeroBase.h"
#include "data/raid/DataRaid_RaidBoss_Info.h"
#include "data/stage/AreaModeType.h"
#include "data/stage/DataStage_Empower.h"
#include "data/stage/DataStage_StageBase.h"
#include "data/stage/DataStage_StageCorrectionBase.h"
#include "data/stage/DataStage_StageMonsterGroupBase.h"
#include "data/stage/DataStage_Tower_Floor.h"
#include "data/stage/StageRows.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/settings/UserPrefs.h"
#include "menus/shared/HeroDetail.h"
#include "menus/shared/Replies.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "menus/shared/cells/eHeroList.h"
#include "net/NetworkManager.h"
#include "net/Tuning.h"
#include "net/requests/stage/TowerRequests.h"
#include "net/wire/PacketProtocol.h"
#include "state/Defaults.h"
#include "state/UserData.h"
#include "state/arena/ArenaMatchUserData.h"
#include "state/arena/ArenaStore.h"
#include "state/guild/GuildDungeonData.h"
#include "state/guild/GuildPVPUserData.h"
#include "state/guild/GuildStore.h"
#include "state/hero/DeckData.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroUnitData.h"
#include "state/stage/StageStore.h"
#include "state/stage/TowerStageClearDeckUserData.h"
#include "state/stage/TowerStageData.h"
#include "ui/cards/SlotPowerCard.h"
#include "ui/cards/SlotPowerShowData.h"
#include "util/guild/GuildDungeons.h"
#include "util/guild/GuildRaidBoss.h"

using namespace UtilFunction;
using enum PacketProtocol::EINTERCLIENT;
using ResManagerMessage::GetMsg;

COMPONENT(EnemyLineUp, Component)
FIELDS(listEnemyHero, weaknessPointPanel, weaknessPointCard, weaknessPointDesc, m_goal)
NEEDS(weaknessPointCard);

using enum AreaModeType;

namespace {

bool IsBossWar(const StartPlan& plan) {
    return plan.m_sStageBase->eStageClearType == DataStage_StageBase::StageClearType::BOSS_WAR;
}

/// The last one; in the guild's dungeon the one at which the player begins.
int RoundToShow(const StartPlan& plan) {
    // The number of rounds serves as the number of the last one, so a stage of 3 rounds shows
    // round 3.
    if (!plan.Is(GuildDungeon)) return plan.m_sStageBase->excelData.roundgroup_vol;
    // The area's prev_stage is used here as the weekday under which the member's record is kept,
    // not as a stage.
    return GuildDungeons::StartRound(MyGuildDungeonRecord(plan.m_sAreaBase->excelData.prev_stage));
}

// Reads the group of the round to show and turns each entry into a monster; without a group the
// line-up is empty. The tower and guild raid rows are looked up only in their own modes and stay
// null otherwise, which is what the loop tests.
EnemyLineUp::Enemies MonstersOfStage(const StartPlan& plan) {
    auto& stage = plan.m_sStageBase->excelData;
    auto group = MonstersOfRound(plan.m_sStageBase, RoundToShow(plan));
    if (!group) return {};
    auto floor = !plan.Is(TowerDungeon)
                     ? nullptr
                     : DataStage_Tower_Floor::Instance()->GetResourceByStage(
                           *plan.m_sAreaBase, UserData::sTowerStageData->nTowerCurrentMonth, stage.Index);
    auto boss =
        !plan.Is(Guild_Raid)
            ? nullptr
            : DataGuildbossraid_Guildbossraid_Boss::Instance()->GetCurResourceDataByStageIndex(stage.Index);

    EnemyLineUp::Enemies monsters;
    for (int place = -1; auto& entry : group->listStageMonsterInfo) {
        // A tower floor sets one level for all its monsters and drops the additions of the
        // entries. Elsewhere they are added: a stage level of 30 with nAddLevel 2 gives 32.
        int level = floor ? floor->excelData.monster_lv : stage.monsterlv + entry.nAddLevel;
        int stars = floor ? 1 : stage.monsterstargrade + entry.nAddStarGrade;
        // The place goes up before it is compared, so the first entry has place 0. With mon_leader
        // at 1 only that one leads, with 2 the first two do, with 0 none.
        auto monster =
            EnemyLineUp::MakeMonster(plan, entry.nIndex, level, stars, ++place < group->excelData.mon_leader);
        if (!monster) continue;
        // The place also counts entries that were skipped as unknown, so it stays the position
        // within the group. HasFallenToday looks up the dead by this number.
        monster->slotSeqNo = place;
        monster->sHeroUnitData->nUnitRespawnPos = entry.nRespawn_pos;
        // Changes only the level on the card; the unit inside keeps the level that MakeMonster
        // gave it.
        if (boss) monster->Level = std::max(boss->excelData.level, 1);
        monsters.push_back(monster);
    }
    return monsters;
}

// Asks the table for each slot from 1 up, in the first pattern only, and makes the boss of slot 1
// the leader. A slot without a row, or with an unknown hero, is left out, so the bosses after it
// move up.
EnemyLineUp::Enemies BossesOfRaid(const StartPlan& plan) {
    constexpr int FIRST_PATTERN = 1;
    EnemyLineUp::Enemies bosses;
    for (int slot = 1; slot <= DeckData::SLOTS; slot++) {
        auto info = DataRaid_RaidBoss_Info::Instance()->FindResource(plan.m_nStageIndex, slot, FIRST_PATTERN);
        auto boss = !info ? nullptr
                          : EnemyLineUp::MakeMonster(plan, info->excelData.raidboss_info_heroid,
                                                     info->excelData.raidboss_info_hero_lv, 1, slot == 1);
        if (!boss) continue;
        boss->isBossRaidEnemy = true;
        bosses.push_back(boss);
    }
    return bosses;
}

// A hero without a row in the hero table counts as absent, so the callers get an empty pointer for
// both cases.
Ptr<HeroShowData> ShownIfKnown(const Ptr<HeroData>& hero) {
    return hero && RowOf<DataHero_HeroBase>(hero->HeroID) ? New<HeroShowData>(hero) : nullptr;
}

EnemyLineUp::Enemies TeamInArena() {
    constexpr size_t HEROES = 4;
    ArenaMatchUserData& rival = *UserData::sCurrentBattleMatchUserData;
    EnemyLineUp::Enemies team;
    // Empty slots close up here: a team of A, gap, B, C becomes A, B, C.
    for (auto& slot : std::span(rival.sDeckList->aSlotHero).first(HEROES))
        if (auto hero = ShownIfKnown(DataAt(rival.mHeroDatas->Datas, slot.nSlotHSN))) team.push_back(hero);
    // Fills up with empty entries at the end, so that the screen still shows four cards for a
    // smaller team.
    team.resize(HEROES);
    return team;
}

// Unlike the arena's team, this one keeps its gaps: each serial of the deck adds an entry, empty
// or not, so places match the slots of the deck.
EnemyLineUp::Enemies TeamInGuildWar() {
    GuildPVPUserData& rival = *UserData::sSelectGuildPVPUserData;
    EnemyLineUp::Enemies team;
    for (int serial :
         rival.mGuildPVPDeckData->GetData(_tagDEFAULT::GUILD_PVP_FIXED_DECK_INDEX)->aSlotHeroHSN) {
        auto inWar = rival.sHeroData->GetData(serial);
        // Tests the entry just added. It is filled only if the war record exists, so the record
        // can be attached without another check.
        if (auto& hero = team.emplace_back(inWar ? ShownIfKnown(inWar->sHeroData) : nullptr))
            hero->guildPvpHeroData = inWar;
    }
    return team;
}

// The list of the dead counts only once the player has entered today; without a record for this
// weekday nobody has fallen.
bool HasFallenToday(const Ptr<HeroShowData>& monster) {
    auto today = MyGuildDungeonRecord(GuildDungeonWeekday());
    return today && today->nEnterCount > 0 && today->mGuildDungeonDeadUnitDatas->GetData(monster->slotSeqNo);
}

}  // namespace

// Makes both halves of a monster: the unit with its battle values and the show data for the card.
// The unit's level and stars are raised to at least 1, while the show data keeps the numbers as
// given. The plan must have its area, which is read for each known kind.
Ptr<HeroShowData> EnemyLineUp::MakeMonster(const StartPlan& plan, int kind, int level, int stars,
                                           bool isLeader) {
    if (!RowOf<DataHero_HeroBase>(kind)) return {};
    auto unit = New<HeroUnitData>();
    unit->nUnitIndex = kind;
    unit->nUnitLevel = std::max(level, 1);
    unit->nUnitStarGrade = std::max(stars, 1);
    unit->nLeader = isLeader;
    unit->bNewMonsterStatCalculate = plan.m_sAreaBase->excelData.enemystat_labyrinth > 0;
    // The corrections are optional; a stage without such a row leaves the unit's own defaults.
    if (auto corrections = FindRowOf<DataStage_StageCorrectionBase>(plan.m_nStageIndex)) {
        auto& row = corrections->excelData;
        // The boss columns apply to a leader in a boss war only. Its companions, and leaders of
        // other stages, take the common ones.
        bool isBoss = isLeader && IsBossWar(plan);
        unit->nCorrectionHP = isBoss ? row.boss_hp : row.hp;
        unit->nCorrectionAtk = isBoss ? row.boss_attack : row.attack;
        unit->nCorrectionDef = isBoss ? row.boss_defense : row.defense;
    }
    auto monster = New<HeroShowData>();
    monster->HeroID = kind;
    monster->Level = level;
    monster->StarGrade = stars;
    monster->sHeroUnitData = unit;
    monster->FindBaseData();
    return monster;
}

// The plan must have its stage and area. For the arena and the guild war the rival must already be
// chosen in UserData, since the team is read from there and not from the plan.
EnemyLineUp::Enemies EnemyLineUp::Of(const StartPlan& plan) {
    if (plan.Is(PVPDungeon)) return TeamInArena();
    if (plan.Is(Guild_PVP_Dungeon)) return TeamInGuildWar();
    return plan.Is(BossRaidDungeon) ? BossesOfRaid(plan) : MonstersOfStage(plan);
}

// Goes straight to the monster group whatever the mode, so it needs no chosen rival. The area is
// found only through the stage, so testing it covers a missing stage too.
EnemyLineUp::Enemies EnemyLineUp::OfStage(int nStageIndex) {
    StartPlan plan(nStageIndex, 0);
    return plan.m_sAreaBase ? MonstersOfStage(plan) : Enemies();
}

void EnemyLineUp::OnCreate() {
    // Answers the request that OnClickEnemyHeroHandler sends.
    OnReply(this, IC_TowerMode_Normal_Clear_Deck, &EnemyLineUp::ShowFloorInfo);
}

// May be called again for another plan on the same cards, so each call sets all handlers and marks
// anew. Cards beyond the enemies are hidden, and enemies beyond the cards are not drawn.
void EnemyLineUp::Show(const StartPlan& plan) {
    constexpr int DEFEAT_ALL = 20091, DEFEAT_BOSS = 20092, TURN_LIMIT = 20094;
    // Must come before DrawWeakness, which reads the stored plan and not the argument.
    m_plan = plan;
    Enemies enemies = Of(plan);
    for (size_t place = 0; place < listEnemyHero.size(); place++) {
        SlotHeroCard& card = *listEnemyHero[place];
        auto enemy = place < enemies.size() ? enemies[place] : nullptr;
        if (enemy) enemy->eAreaModeType = plan.m_eAreaMode;
        card.ItemListType = eHeroList::HeroDeck;
        card.slotClickHandler =
            Safe([this](const Ptr<HeroShowData>& tapped) { OnClickEnemyHeroHandler(tapped); });
        // Goes by place alone: the first card has the leader's mark whoever stands there. The boss
        // icon below goes by the unit's own nLeader instead.
        card.slotLeaderHandler = [place](auto&) { return place == 0; };
        // Outside the guild's dungeon the test is taken off again, or a card used there before
        // would go on asking about the dead.
        card.slotDeadHerorHandler = plan.Is(GuildDungeon) ? HasFallenToday : nullptr;
        card.SetCardData(enemy);
        SetUI_ActiveSelf(&card, place < enemies.size());
        SetUI_ActiveSelf(card.cardCustom->Find("BossIcon"),
                         enemy && enemy->sHeroUnitData && enemy->sHeroUnitData->nLeader && IsBossWar(plan));
    }
    // The weakness and the goal share the space, so just one of them is visible. DrawWeakness runs
    // only in a guild raid and may still find nothing, and then the goal stays.
    bool hasWeakness = plan.Is(Guild_Raid) && DrawWeakness();
    SetUI_ActiveSelf(weaknessPointPanel, hasWeakness);
    SetUI_ActiveSelf(m_goal, !hasWeakness);
    std::string goal = plan.Is(BossRaidDungeon) ? GetMsg("Start_DamageCounts")
                                                : GetMsg(IsBossWar(plan) ? DEFEAT_BOSS : DEFEAT_ALL);
    SetUI_Text(m_goal, goal + "  ·  " + GetMsg(TURN_LIMIT, {plan.m_sStageBase->excelData.turn}));
}

// On false the card and text keep their former content, which is why the caller must hide the
// panel.
bool EnemyLineUp::DrawWeakness() {
    auto power = WeaknessOfGuildRaidBoss(m_plan.m_nStageIndex);
    if (!power) return false;
    weaknessPointCard->SetCardData(New<SlotPowerShowData>(power->excelData.index));
    SetUI_Text(weaknessPointDesc, power->excelData.desc);
    return true;
}

// Boss raids have their own popup, and modes other than the tower and the element dungeons show
// the plain hero details. In the tower a stored choice above 0 opens the floor popup at once,
// without clear decks. What remains waits for the server.
void EnemyLineUp::OnClickEnemyHeroHandler(const Ptr<HeroShowData>& enemy) {
    if (m_plan.Is(BossRaidDungeon))
        return SSSceneManager::PopUp("ZiVuriPopup_Bossraid_Dungeon_Info", List{enemy});
    if (!m_plan.Is(TowerDungeon) && !m_plan.Is(ElementDungeon)) return ShowHeroDetail(enemy);
    if (m_plan.Is(TowerDungeon) && UserPrefs::PreGetInt("UserPrefs_SelectTowerMode") > 0)
        return SSSceneManager::PopUp("ZiVuriPopup_TowerStageInfo", List{enemy, m_plan.m_nStageIndex});
    // Kept before the request goes out, because the reply does not carry the tapped enemy.
    selectEnemyData = enemy;
    // The tower's month is sent one higher than it is stored, so 3 goes out as 4. For an element
    // dungeon the same field carries the stage's area.
    int month = m_plan.Is(TowerDungeon) ? UserData::sTowerStageData->nTowerCurrentMonth + 1
                                        : m_plan.m_sStageBase->excelData.area;
    NetworkManager::SendPacket_TowerModeNormalClearDeck(month, m_plan.m_nStageIndex);
}

void EnemyLineUp::ShowFloorInfo() {
    // Takes the enemy and clears the field, so a later reply that no tap here caused does not show
    // an old one. The last value given to the popup tells the cases apart: 0 with an enemy, 1
    // without.
    Ptr<HeroShowData> enemy = std::exchange(selectEnemyData, nullptr);
    Ptr<TowerStageClearDeckUserDatas> decks = UserData::lTowerStageClearDeckUserData;
    SSSceneManager::PopUp("ZiVuriPopup_TowerStageInfo",
                          List{enemy, m_plan.m_nStageIndex, decks, enemy ? 0 : 1});
}
