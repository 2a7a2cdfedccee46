/*
 * Fills a unit from its hero record and the data tables, and later refits it for a second stage or
 * a new phase. The three entry points for new units first let InstantHero work out its numbers,
 * then copy skills, sounds and scale through TakeHero. Fighters also get kill rewards there, and
 * only SetInitValue collects leader skills. Skills reach a slot through PutSkill, both at set-up
 * and when one is replaced later.
 */
#include "battle/rules/UnitSetUp.h"

#include "battle/field/BattleChance.h"
#include "battle/field/GameManager.h"
#include "battle/field/ShowCues.h"
#include "battle/rules/effects/UnitBuffs.h"
#include "data/hero/DataHero_Costume.h"
#include "data/hero/DataHero_PhaseChangeInfo.h"
#include "data/main/heroes/DataMain_HeroRewardExp.h"
#include "data/stage/DataStage_Tower_Floor.h"
#include "data/vfx/DataVFX_VFX.h"
#include "data/voice/DataVoice_HeroVoice.h"
#include "engine/base/Numbers.h"
#include "engine/objects/Object.h"
#include "framework/values/RecordHelpers.h"
#include "net/Tuning.h"
#include "state/hero/HeroData.h"
#include "state/labyrinth/LabyrinthUseHeroData.h"
#include "state/stage/StageStore.h"
#include "state/stage/TowerStageData.h"
#include "util/hero/EffectRules.h"
#include "util/hero/HeroVoice.h"
#include "util/hero/InstantHero.h"

namespace UnitSetUp {
namespace {

using SkillRow = DataHero_SkillBase::groupData;

// PutSkill fills the rest of the slot, and for that it reads the unit's costume, which must
// already be set.
void AddSkillSlot(PlayerBase& unit, const SkillRow& skill, bool locked, bool selected) {
    UnitSkillData& slot = unit.m_lSkillData.emplace_back();
    slot.sIcon = skill.excelData.icon;
    slot.nLeaderSkill = skill.excelData.leaderskill;
    slot.m_bLock = locked;
    PutSkill(unit, slot, skill);
    // Selects the first slot whichever one was just added, so `selected` belongs to the first
    // skill only.
    if (selected) unit.setSkillSlot(0);
}

Ptr<const SkillRow> SkillOrNone(int id) {
    // An id of 0 or below stands for an empty place and is not looked up.
    return id > 0 ? DataHero_SkillBase::Instance()->GetResource(id) : nullptr;
}

/// What all kinds of units take from their record and their row, once they have their numbers.
void TakeHero(PlayerBase& unit, const HeroData& hero, int slot) {
    unit.m_nInitSlot = slot;
    // Set before the skills are added, because their effects depend on the costume.
    unit.m_nCostume = hero.HeroCostume;
    // A deep copy, so later changes to the caller's record do not reach this unit.
    unit.m_sHeroData = UtilFunction::FieldDeepClone(hero);

    unit.m_lSkillData.clear();
    unit.m_nSelectSkillID = 0;
    unit.m_eSelectSkillType = PlayerBase::SkillType::Attack;
    // Empty places are skipped, so a slot's place can be lower than the skill's place in the
    // record. A hero awakened to 2 gets a skill that needs 3, but locked. If the first place is
    // empty, no slot is selected here.
    for (size_t i = 0; i < hero.SkillID.size(); i++)
        if (auto skill = SkillOrNone(hero.SkillID[i]))
            AddSkillSlot(unit, *skill, hero.Awaken < skill->excelData.awakenskill, i == 0);

    auto row = DataHero_HeroBase::Instance()->GetResource(unit.HeroID());
    // Without a row the unit keeps its skills, but its sounds, walking speed and scale are left as
    // they were.
    if (!row) return;
    using enum DataVoice_HeroVoice::HeroVoiceType;
    const auto& base = row->excelData;
    unit.m_sSkillSound = UtilFunction::GetHeroVoiceAudioID(base.id, unit.m_nCostume, battle_skill, "");
    unit.m_sDeadSound =
        UtilFunction::GetHeroVoiceAudioID(base.id, unit.m_nCostume, battle_death, base.dead_sound);
    unit.m_sMoveSound = base.move_sound;
    unit.m_nMove_speed_Table_Value = base.move_speed > 0 ? base.move_speed : 1;  // every walk must end
    unit.GetObject().SetScale(glm::vec3(base.heroscale > 0 ? base.heroscale : 1));
}

// Needs the team, the leader mark and the slots to be set already. The flag tells that the unit
// has an unlocked leader skill, even if it does not lead; the team's list gets the skill only from
// a leader, and only if it works in this mode.
void TakeLeaderSkills(PlayerBase& unit) {
    unit.m_bHaveLeaderSkill = false;
    Ref<PlayerManager> all = PlayerManager::GetInstance();
    if (!GameManager::GetInstance() || !all) return;
    for (const UnitSkillData& slot : unit.m_lSkillData) {
        if (slot.nLeaderSkill < 1 || slot.m_bLock) continue;
        unit.m_bHaveLeaderSkill = true;
        if (unit.m_nLeader > 0 &&
            UtilFunction::GetLeaderSkillMode(*SkillOrNone(slot.nSkillID), GameManager::Mode()))
            (unit.m_bPlayerTeam ? all->lPlyaerTeamSkill : all->lEnemyTeamSkill).push_back(slot.nSkillID);
    }
}

int VaryKillSilver(int silver) {
    // With a chance of 30, a roll of 30 still pays and 31 pays nothing.
    if (Tuning("c_silver_drop_chance") < BattleChance::Range(1, 101)) return 0;
    // A factor between 0.6 and 1.4 makes 100 silver come out between 60 and 140.
    return silver > 0 ? ToInt(BattleChance::Range(0.6f, 1.4f) * static_cast<float>(silver)) : silver;
}

/// What its level is worth in this area, and its share of what the stage gives.
void SetKillRewards(PlayerBase& unit, int level) {
    Ref<GameManager> game = GameManager::GetInstance();
    if (!game) return;
    auto stage = game->Stage();
    auto area = game->Area();
    auto byLevel = DataMain_HeroRewardExp::Instance()->FindResource(level);
    // When the stage, the area or the level's row is missing, the rewards keep the values they
    // had.
    if (!stage || !area || !byLevel) return;

    auto give = [&](int exp, int silver, int sharedExp, int sharedSilver) {
        auto monsters = static_cast<float>(game->m_nStageTotalMonsterCount);
        // The area's rate applies to the unit's own worth and not to its share. At a rate of 150,
        // with 40 of its own and 1000 shared among 30 monsters, it is worth 60 + 33 = 93. With no
        // monsters the share is 0, which avoids a division by zero.
        auto worth = [&](int rate, int own, int shared) {
            int share = monsters > 0 ? ToInt(static_cast<float>(shared) / monsters) : 0;
            return ToInt(static_cast<float>(rate) / 100 * static_cast<float>(own)) + share;
        };
        unit.m_nMonsterRewardExp = worth(area->excelData.exp_reward_rate, exp, sharedExp);
        unit.m_nMonsterRewardSilver = worth(area->excelData.silver_reward_rate, silver, sharedSilver);
    };
    const auto& own = byLevel->excelData;
    if (area->eAreaModeType == AreaModeType::PVPDungeon) {
        // Arena units have their own columns and get no share of the stage's reward.
        give(own.Arena_Monster_Reward_Exp, own.Arena_Monster_Reward_Silver, 0, 0);
    } else if (area->eAreaModeType != AreaModeType::TowerDungeon) {
        give(own.Monster_Reward_Exp, own.Monster_Reward_Silver, stage->excelData.exp_reward,
             stage->excelData.silver_reward);
    } else if (auto floor = DataStage_Tower_Floor::Instance()->GetResource(
                   UserData::sTowerStageData->GetCurrentFloor(area) + 1)) {
        // In the tower the shared part comes from the floor's row instead of the stage's.
        give(own.Monster_Reward_Exp, own.Monster_Reward_Silver, floor->excelData.reward_exp,
             floor->excelData.reward_silver);
    }
    // Done last, so the chance and the factor act on the whole sum, the share included.
    unit.m_nMonsterRewardSilver = VaryKillSilver(unit.m_nMonsterRewardSilver);
}

// The steps that ordinary units and raid dummies have in common. Guard towers call TakeHero
// directly and so get neither kill rewards nor a value for m_bTowerHero here.
void TakeFighter(PlayerBase& unit, const HeroData& hero, int slot) {
    TakeHero(unit, hero, slot);
    SetKillRewards(unit, hero.Level);
    auto row = DataHero_HeroBase::Instance()->FindResource(unit.HeroID());
    unit.m_bTowerHero = row && row->heroType == DataHero_HeroBase::eHeroType::GuildTower;
}

}  // namespace

// The order matters: the team is set before InstantHero is given the unit, and TakeLeaderSkills
// comes last because it reads the team, the leader mark and the finished slots.
void SetInitValue(PlayerBase& unit, HeroData& sHeroData, bool bLeader, bool bPlayerTeam, int nSlot,
                  CommonEffects* lCommonSystemEffect, const HeroUnitData* sHeroUnitData,
                  int nMinBaseStarGrade) {
    unit.m_bPlayerTeam = bPlayerTeam;
    unit.m_nHSN = sHeroData.HSN;
    unit.m_sInstantHero->SetInstantHero(sHeroData, bLeader, lCommonSystemEffect, &unit, sHeroUnitData,
                                        nMinBaseStarGrade);
    // Only ever set here; a call with bLeader false does not clear an earlier mark.
    if (bLeader) unit.m_nLeader = 1;
    TakeFighter(unit, sHeroData, nSlot);
    TakeLeaderSkills(unit);
}

// A dummy is built with the raid boss's unit at hand and is never a leader, so its leader skills
// are not collected.
void SetInitDummyValue(PlayerBase& unit, HeroData& sHeroData, bool bPlayerTeam, int nSlot,
                       const Ref<PlayerBase>& sBossRaidPlayer, CommonEffects* lCommonSystemEffect,
                       const HeroUnitData* sHeroUnitData, bool bWeakDummy) {
    unit.m_bPlayerTeam = bPlayerTeam;
    unit.m_nHSN = sHeroData.HSN;
    unit.m_sInstantHero->SetInstantDummyHero(sHeroData, sBossRaidPlayer, false, lCommonSystemEffect, &unit,
                                             sHeroUnitData);
    unit.m_sInstantHero->m_bWeakDummy = bWeakDummy;
    TakeFighter(unit, sHeroData, nSlot);
}

// A tower can be marked as leader, but its leader skills do not join the team's list, and m_nHSN
// is left alone.
void SetGuardTowerInitValue(PlayerBase& unit, HeroData& sHeroData, bool bLeader, bool bPlayerTeam, int nSlot,
                            CommonEffects* lCommonSystemEffect, const GuardTowerDatas* sGuardTowerDatas) {
    unit.m_bPlayerTeam = bPlayerTeam;
    unit.m_sInstantHero->SetInstantGuardTowerHero(sHeroData, bLeader, lCommonSystemEffect, &unit,
                                                  sGuardTowerDatas);
    if (bLeader) unit.m_nLeader = 1;
    TakeHero(unit, sHeroData, nSlot);
}

void PutSkill(const PlayerBase& unit, UnitSkillData& slot, const SkillRow& skill) {
    slot.nSkillID = skill.excelData.id;
    slot.nCoolTime = skill.excelData.skill_cool;
    slot.nVFXID = skill.excelData.VFXID;
    // The costume shifts the effect's id: 1200 with a costume value of 3 looks up 1203. Without a
    // costume row the skill's own id is used.
    if (auto costume = DataHero_Costume::Instance()->FindResource(unit.m_nCostume))
        slot.nVFXID += costume->excelData.skillVFXID;
    // If no row has that id, the slot keeps the delays it had before, which matters when a filled
    // slot is overwritten.
    if (auto look = DataVFX_VFX::Instance()->FindResource(slot.nVFXID)) {
        slot.nVFX_my_delay = look->excelData.VFX_my_delay;
        slot.lVFX_tg_delay = look->lVFX_Tg_delay;
        slot.lVFX_tg_motion_delay = look->lVFX_Tg_motion_delay;
        slot.nVFX_tg_text_delay = look->excelData.VFX_tg_text_delay;
        slot.nVFX_tg_delay_distance = look->excelData.VFX_tg_delay_distance;
        slot.nVFX_turnend_delay = look->excelData.VFX_turnend_delay;
    }
}

// These overloads are given neither the unit nor an opponent, so what depends on who stands where
// is not in the noted numbers. Call it once the hero has its stats.
void NoteFirstNumbers(PlayerBase& unit) {
    const InstantHero& hero = *unit.m_sInstantHero;
    unit.m_nInitAtk = hero.GetAtk();
    unit.m_nInitDef = hero.GetDef();
    unit.m_nInitTurnSpeed = hero.GetTurnSpeed();
    unit.m_nIncludeEffectInitMaxHP = hero.GetMaxHP(false, false);
}

void InitSecondStageValue(PlayerBase& unit, const Ref<Hex>& hex) {
    constexpr int ALL_EFFECTS = 99;
    unit.PlaceOn(hex);
    unit.m_nTurnValue = 0;
    InstantHero& hero = *unit.m_sInstantHero;
    // The old effects go before the passives are applied again; in the other order this call could
    // take the new ones away too.
    hero.m_SystemEffects.DispelBuff(hero, StructSystemEffect::BuffType::ALL, ALL_EFFECTS);
    hero.SetCommonPassive(unit, false, PlayerManager::GetInstance()->CommonEffectsOf(unit.m_bPlayerTeam),
                          "State_hp_shield");
    UnitBuffs::UpdateBuffIcon(unit);
}

// Replaces the whole skill list, so remaining cooldowns and locks of the old slots are gone. An
// unknown phase index changes nothing.
void PhaseUnitSkill(PlayerBase& unit, int nPhaseIndex) {
    auto row = DataHero_PhaseChangeInfo::Instance()->GetResource(nPhaseIndex);
    if (!row) return;
    const auto& phase = row->excelData;
    InstantHero& hero = *unit.m_sInstantHero;

    unit.m_lSkillData.clear();
    // These casts are cleared before the new passives are added, or those registered earlier would
    // go on firing beside them.
    for (auto* casts :
         {&hero.m_lCnd_turn_start_evt_cast, &hero.m_lCnd_turn_end_evt_cast, &hero.m_lCnd_atk_end_evt_cast,
          &hero.m_lCnd_atk_end_evt_cast_team, &hero.m_lCnd_pincer_atk_end_evt_cast})
        casts->clear();
    const int skills[] = {phase.skill_1, phase.skill_2, phase.skill_3, phase.skill_4};
    for (size_t i = 0; i < std::size(skills); i++) {
        auto skill = SkillOrNone(skills[i]);
        if (!skill) continue;
        AddSkillSlot(unit, *skill, false, i == 0);
        // Active skills need only their slot. A passive also has each of its effects registered
        // under the skill's id, so that it works without being cast.
        if (skill->excelData.is_passive < 1) continue;
        for (const Ptr<stCheckSystemEffect>& effect : skill->listSystemEffect)
            hero.m_SystemEffects.AddConditionSystemEffect(
                hero, effect->sSystemEffect->SystemEffectID,
                StructSystemEffect::CSystemEffectConditionPassive::Of(*effect, skills[i]));
    }
    // Kept on the hero so that the next change knows which row to ask for.
    hero.m_nPhase_index = phase.next_phaseindex;
    // Added to what earlier phases gave: 20 and then 30 leave 50.
    hero.m_nH_Final_Atk_up_mul += static_cast<float>(phase.phase_atk_mul);
    hero.m_nH_Final_Def_up_mul += static_cast<float>(phase.phase_def_mul);
    g_Show->PhaseChanged(&unit, phase.change_prefabindex);
}

// Call it after the slots are filled, since skills are matched by id and those that the unit does
// not have are passed over. Slots without a kept entry stay as they are.
void UpdateLabyrintySkillRemainTurn(PlayerBase& unit, const LabyrinthUseHeroData& sLabyrinthUseHeroData) {
    for (const auto& [skillID, kept] : sLabyrinthUseHeroData.dLabyrinthHeroSkillDatas->Datas) {
        auto slot = std::ranges::find(unit.m_lSkillData, skillID, &UnitSkillData::nSkillID);
        // The kept turns are held between 0 and the skill's cooldown: 5 kept turns with a cooldown
        // of 3 become 3, and -1 becomes 0.
        if (slot != unit.m_lSkillData.end())
            slot->nRemainTurn = std::min(std::max(kept->nRemainTurn, 0), slot->nCoolTime);
    }
}

// Answers whether the unit was hidden, so a caller can tell if anything changed. The icons are
// updated after the effect has gone, or they would still show it.
bool InitHideSkillState(PlayerBase& unit) {
    InstantHero& hero = *unit.m_sInstantHero;
    if (hero.m_nState_Hide < 1) return false;
    hero.m_SystemEffects.DispelTargetBuff(hero, "State_hide");
    UnitBuffs::UpdateBuffIcon(unit);
    return true;
}

}  // namespace UnitSetUp
