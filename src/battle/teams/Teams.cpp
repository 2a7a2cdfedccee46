/*
 * Provides the shared steps for building both teams of a battle, and the table that finds the
 * creating function of a mode. A unit is made from a hero record, gets its numbers, and enters the
 * lists of PlayerManager; owned heroes also get an entry in the battle's result. Effects between
 * units wait for FinishUnits, because they depend on what both teams have brought along. So a
 * creator calls Begin first, places everyone, and finishes last.
 */
#include "battle/teams/Teams.h"

#include "battle/field/GameManager.h"
#include "battle/field/map/MapManager.h"
#include "battle/flow/InGameManager.h"
#include "battle/flow/ScreenCues.h"
#include "battle/rules/UnitSetUp.h"
#include "battle/show/UnitFigure.h"
#include "battle/teams/StageTeams.h"
#include "data/ResManager.h"
#include "engine/board/Board.h"
#include "framework/Logging.h"
#include "framework/elements/Hierarchy.h"
#include "state/hero/HeroData.h"
#include "state/stage/BattleResultData.h"
#include "util/hero/InstantHero.h"

// Creators register from static objects in other files, whose order of construction is not fixed.
// A map inside the function is built on first use, so it exists whichever of them comes first.
static std::map<AreaModeType, void (*)()>& TeamCreators() {
    static std::map<AreaModeType, void (*)()> creators;
    return creators;
}

// A second creator for the same mode replaces the first.
TeamCreator::TeamCreator(AreaModeType mode, void (*create)()) {
    TeamCreators()[mode] = create;
}

void TeamCreator::Run(AreaModeType mode) {
    auto own = TeamCreators().find(mode);
    own != TeamCreators().end() ? own->second() : StageTeams::FirstRoundCreateHero();
}

namespace Teams {

void Begin() {
    InitAmbientLight();
    g_Screen->DrawMoodBG();
    PlayerManager::GetInstance()->lPlyaerTeamSkill.clear();
    PlayerManager::GetInstance()->lEnemyTeamSkill.clear();
}

void InitAmbientLight() {
    Board::SetAmbientLight(InGameManager::Instance()->MapAmbientColor());
    PlayerManager::GetInstance()->m_InitRightColor = Board::AmbientLight();
}

// Without a stage, or before the last round, the mode is NORMAL. Call this before anything that
// reads m_eStageMode, such as the boss test of the training ground.
void SetStageMode() {
    GameManager& game = *GameManager::GetInstance();
    auto stage = game.Stage();
    game.m_eStageMode =
        stage && game.checkLastRound() ? stage->eStageClearType : GameManager::StageClearType::NORMAL;
    g_Screen->StageModeSet();
}

Ptr<const DataHero_HeroBase::groupData> FindHeroRow(int heroID, std::string_view warning) {
    auto row = DataHero_HeroBase::Instance()->FindResource(heroID);
    if (!row) UtilFunction::LogWarning(std::string(warning) + std::to_string(heroID));
    return row;
}

// `row.listSkill` must not be longer than SkillID, as the copy has no other bound. FindBaseData
// comes last, when the id, level and grades are in place; whoever changes the record afterwards
// calls it again, as FullyGrown does.
Ptr<HeroData> MakeHero(const DataHero_HeroBase::groupData& row, int hsn, int level, int starGrade,
                       int awaken) {
    auto hero = New<HeroData>();
    hero->HSN = hsn;
    hero->HeroID = row.excelData.id;
    hero->Level = level;
    hero->StarGrade = starGrade;
    hero->Awaken = awaken;
    std::ranges::copy(row.listSkill, hero->SkillID.begin());
    hero->FindBaseData();
    return hero;
}

Ref<PlayerBase> MakeUnit(const HeroData& hero, std::string_view warning) {
    Ref<Object> look = hero.GetHeroPrefab();
    if (!look) {
        UtilFunction::LogWarning(std::string(warning) + std::to_string(hero.HeroID));
        return {};
    }
    // Most heroes name only their figure; a boss with phases or parts names a whole unit.
    bool isWhole = static_cast<bool>(look->Get<PlayerBase>());
    // A look that already carries a PlayerBase is copied as the unit itself. Any other is only a
    // figure, so the common "BattleUnit" is copied and told by name which figure to show.
    Ref<Object> original = isWhole ? look : ResManager::GetResPrefab("BattleUnit");
    Ref<Object> unit = UtilFunction::AddChild(PlayerManager::GetInstance(), original, true);
    unit->SetName(look->Name());
    if (!isWhole) unit->Get<UnitFigure>()->SetFigure(look->Name());
    return unit->Get<PlayerBase>();
}

// The facing follows m_bPlayerTeam, so the team must be set before. Arena towers stay out of
// m_lPlayers; in PVPDungeon the second list takes every unit, towers included.
void Enter(PlayerBase& unit, const Ref<Hex>& hex) {
    UnitFigure::Of(unit).updateAttackRotation(unit.m_bPlayerTeam);
    unit.PlaceOn(hex);
    PlayerManager& all = *PlayerManager::GetInstance();
    if (!unit.IsArenaTower()) all.m_lPlayers.push_back(&unit);
    if (GameManager::Mode() == AreaModeType::PVPDungeon) all.m_lIncludeTowerPlayers.push_back(&unit);
}

// Needs a hero, which is dereferenced without a test; PlaceOwnedHero tests it for its callers,
// others must do so themselves. The unit enters the battle only at the end, so an early return
// leaves nothing in the lists.
Ref<PlayerBase> PlaceUnit(const Placing& placing) {
    if (!placing.hex) return {};
    Ref<PlayerBase> unit =
        MakeUnit(*placing.hero, placing.playerTeam ? "*** Warning PlayerManager #12 no Prefa heroIndex="
                                                   : "*** Warning PlayerManager #22 no Prefa heroIndex=");
    if (!unit) return {};
    unit->SetCurHex(placing.hex, true);
    unit->m_sInstantHero->m_nBossRaidWeekStage = GameManager::GetInstance()->m_nBossRaidWeekStage;
    UnitSetUp::SetInitValue(*unit, *placing.hero, placing.leader, placing.playerTeam, placing.slot,
                            &PlayerManager::GetInstance()->CommonEffectsOf(placing.playerTeam),
                            placing.monster, placing.minStarGrade);
    Enter(*unit, placing.hex);
    return unit;
}

Ref<PlayerBase> PlaceOwnedHero(const Placing& placing) {
    const char* warning = placing.playerTeam ? "*** Warning ArenaCreateHero #11 no data heroIndex="
                                             : "*** Warning PlayerManager #21 no data heroIndex=";
    if (!placing.hero || !FindHeroRow(placing.hero->HeroID, warning)) return {};
    Ref<PlayerBase> unit = PlaceUnit(placing);
    if (!unit) return {};
    // This blanks the entry, so the owner's fields can only be filled in afterwards.
    EndGameHeroUnitData& record = AddResultRecord(*unit);
    record.nHSN = placing.hero->HSN;
    record.nUnitExp = placing.hero->Exp;
    // Here the leader is whoever stands in slot 0 of the player's team, whatever `placing.leader`
    // says. For the other team it stays 0.
    record.nLeader = placing.playerTeam && placing.slot == 0;
    return unit;
}

// The loss is expressed as a change of the maximum: 70 percent left gives -30, and 100 gives 0.
void KeepWounds(PlayerBase& unit, int percentLeft) {
    unit.m_sInstantHero->SetH_Final_maxhp_up_mul(static_cast<float>(percentLeft - 100));
}

Ptr<HeroData> FindAttacker(HeroDatas& heroes, int hsn) {
    Ptr<HeroData> hero = heroes.GetData(hsn);
    if (!hero && hsn > 0)
        UtilFunction::LogWarning("*** Warning ArenaCreateHero #11 no data=" + std::to_string(hsn));
    return hero;
}

// The first place may be missing as well. PlaceUnit then returns empty for the empty hex.
Ref<Hex> OwnStartingHex(int number) {
    Ref<Hex> hex = MapManager::GetInstance()->getUnitRespownHex(true, number);
    return hex ? hex : MapManager::GetInstance()->getUnitRespownHex(true, 1);
}

// The entry is dereferenced, so the unit must have one. The starting health noted here is
// provisional: FinishUnit writes it again once the effects have been applied.
EndGameHeroUnitData& AddResultRecord(const PlayerBase& unit) {
    EndGameHeroUnitData& record = *GameManager::GetInstance()->ResultRecordOf(unit);
    record = {};
    record.nUnitIndex = unit.HeroID();
    record.nUnitLevel = unit.m_sInstantHero->GetLevel();
    record.nUnitStarGrade = unit.m_sHeroData->StarGrade;
    record.nStartHP = unit.m_sInstantHero->GetMaxHP(false, false);
    return record;
}

// Adds to the totals of the unit's side, so a unit that is finished twice would count twice. No
// opponent is known yet, hence the nullptr and the element relation DRAW.
static void AddToTotals(const PlayerBase& unit) {
    const InstantHero& hero = *unit.m_sInstantHero;
    BattleResultData& result = *GameManager::GetInstance()->m_sBattleResultData;
    bool own = unit.m_bPlayerTeam;
    (own ? result.nPlayerTotalAtk : result.nMonsterTotalAtk) +=
        hero.GetAtk(unit, UtilFunction::ElementRelationType::DRAW, nullptr);
    (own ? result.nPlayerTotalDef : result.nMonsterTotalDef) += hero.GetDef(unit, nullptr);
    (own ? result.nPlayerTotalTurnValue : result.nMonsterTotalTurnValue) += hero.GetTurnSpeed(unit);
    (own ? result.nPlayerTotalMoveRange : result.nMonsterTotalMoveRange) += hero.GetMoveRange(unit);
    (own ? result.nPlayerTotalHP : result.nMonsterTotalHP) += hero.GetMaxHP(false, false);
}

/// What the other team does to this one. The rest of its list stays its own, the gifts of its towers too.
static CommonEffects EffectsAgainst(bool team) {
    // This is a copy. Erasing from the other team's own list would take its effects away from its
    // units.
    CommonEffects effects = PlayerManager::GetInstance()->CommonEffectsOf(!team);
    std::erase_if(effects, [](auto& effect) {
        return effect->sSystemEffect->eSystemEffectTarget != SystemEffectTargetType::CommonOtherTeam;
    });
    return effects;
}

// The order matters: first the effects of the other team and of its own, then everything that
// reads the resulting numbers. Health noted or totals added earlier would lack those effects.
void FinishUnit(PlayerBase& unit) {
    InstantHero& hero = *unit.m_sInstantHero;
    hero.SetCommonPassive(unit, false, EffectsAgainst(unit.m_bPlayerTeam));
    hero.SetCommonPassive(unit, true, PlayerManager::GetInstance()->CommonEffectsOf(unit.m_bPlayerTeam));
    if (auto record = GameManager::GetInstance()->ResultRecordOf(unit))
        record->nStartHP = hero.GetMaxHP(false, false);
    // Summoned units and arena towers get their effects but do not count towards the totals.
    if (unit.m_nInitSlot < PlayerBase::FIRST_SUMMON_SLOT && !unit.IsArenaTower()) AddToTotals(unit);
    UnitSetUp::NoteFirstNumbers(unit);
}

void FinishUnits() {
    for (const Ref<PlayerBase>& unit : PlayerManager::GetAllUnit()) FinishUnit(*unit);
}

}  // namespace Teams
