// From a hero's record to his numbers.
#include "data/RowOf.h"
#include "data/guildbossraid/DataGuildbossraid_Guildbossraid_Config.h"
#include "data/hero/DataHero_LatentAbility.h"
#include "data/hero/DataHero_Tower.h"
#include "data/item/DataItem_Item.h"
#include "data/main/DataMain_EnemyStat_Labyrinth.h"
#include "data/main/heroes/DataMain_HeroRewardExp.h"
#include "data/raid/DataRaid_RaidBoss_Config.h"
#include "engine/base/Numbers.h"
#include "state/arena/GuardTowerData.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroUnitData.h"
#include "util/hero/EffectRules.h"
#include "util/hero/HeroBonuses.h"
#include "util/hero/HeroStat.h"
#include "util/hero/InBattle.h"
#include "util/hero/InstantHero.h"

namespace HeroSetUp {
namespace {

using HeroType = DataHero_HeroBase::eHeroType;
using Passive = StructSystemEffect::CSystemEffectConditionPassive;
using Target = SystemEffectTargetType;

constexpr std::string_view SHIELD = "State_hp_shield";

// The percent is the whole share, not an addition: 200 at 150 percent gives 300, and 100 percent
// changes nothing.
int Corrected(int number, int percent) {
    return ToInt(static_cast<float>(number) * (static_cast<float>(percent) / 100));
}

bool IsForATeam(Target target) {
    // Compares positions in the enum, so a target placed between these two counts as one for a
    // team.
    return (target >= Target::CommonAttackerTeam && target <= Target::CommonOtherTeam) ||
           DataHero_SkillBase::CheckCommonAttakerTeamElement(target) ||
           DataHero_SkillBase::CheckCommonAttakerTeamClass(target);
}

/// The steps that heroes, monsters, parts of bosses and towers share.
struct Steps {
    // Both references must outlive the steps, and both objects are written to. `teamEffects` may
    // be null, as in the menus. `row` is empty until `Identify` has found it, and later steps use
    // it unchecked, so a caller must stop when `Identify` returns false.
    InstantHero& hero;
    HeroData& record;
    CommonEffects* teamEffects;
    Ptr<const DataHero_HeroBase::groupData> row;

    /// False when there is no such hero.
    bool Identify(const Ref<PlayerBase>& unit) {
        // The ID and the unit are set even when the hero has no row; the level is not.
        hero.m_nHeroID = record.HeroID;
        if (unit) {
            hero.m_sParentPlayerBase = unit;
            hero.m_bPlayerTeam = InBattle::IsOnPlayerTeam(*unit);
        }
        row = RowOf<DataHero_HeroBase>(record.HeroID);
        if (row) hero.m_nLevel = record.Level;
        return row != nullptr;
    }

    void TakeStats(const HeroUnitData* onStage, int leastStars) {
        // This changes the caller's own record, and has to come before the calculation, which is
        // given that record.
        if (onStage) record.StarGrade = UtilFunction::GetMonsterGrade(record.Level);
        if (onStage && onStage->bNewMonsterStatCalculate)
            UtilFunction::NewCalculateHeroStat(record, hero, leastStars);
        else
            UtilFunction::CalculateHeroStat(record, hero, leastStars);
        if (onStage) {
            // The stage corrects only these three. Speed, rates and the rest come straight from
            // the hero's row, whatever the stage says.
            hero.m_nAtk = Corrected(hero.m_nAtk, onStage->nCorrectionAtk);
            hero.m_nDef = Corrected(hero.m_nDef, onStage->nCorrectionDef);
            hero.m_nInitHP = Corrected(hero.m_nInitHP, onStage->nCorrectionHP);
        }
        auto& base = row->excelData;
        hero.m_nStarGrade = record.StarGrade;
        hero.m_eHeroElement = row->heroElementType;
        hero.m_eHeroClassType = row->heroClassType;
        hero.m_nFly = base.movetype;
        hero.m_nTurnSpeed = base.Speed;
        hero.m_nMoveRange = base.hexMoveRange;
        hero.m_nCriticalRate = base.critical_rate;
        hero.m_nCriticalDamage = base.critical_damage;
        hero.m_nAccuracy = base.accuracy;
        hero.m_nResistance = base.resistance;
    }

    void TakeMonsterBonus(const HeroUnitData* onStage, bool isPart) {
        if (row->heroType != HeroType::Monster) return;
        // Both tables have the columns of accuracy and resistance the other way round.
        auto add = [&](const auto& byLevel, bool withResistance) {
            if (!byLevel) return;
            auto& more = byLevel->excelData;
            // A monster whose row gives it no speed stays at 0 and gets nothing for its level.
            if (row->excelData.Speed >= 1) hero.m_nTurnSpeed += more.enemy_addstat_speed;
            hero.m_nCriticalRate += more.enemy_addstat_crirate;
            hero.m_nCriticalDamage += more.enemy_addstat_cridmg;
            hero.m_nAccuracy += more.enemy_addstat_res;
            if (withResistance) hero.m_nResistance += more.enemy_addstat_acc;
        };
        if (onStage && onStage->bNewMonsterStatCalculate)
            add(FindRowOf<DataMain_EnemyStat_Labyrinth>(hero.m_nLevel), true);
        else
            add(FindRowOf<DataMain_HeroRewardExp>(hero.m_nLevel), !isPart);
    }

    void FixBase() {
        // Copies the numbers as they stand, so it belongs after the monster's bonus and before the
        // first passive. The stat formulas take the difference between a number and its base for a
        // flat amount: a bonus added later would miss the percentages on the base, and a passive
        // added earlier would wrongly get them.
        hero.m_nBasicAtk = hero.m_nAtk;
        hero.m_nBasicDef = hero.m_nDef;
        hero.m_nBasicHP = hero.m_nInitHP;
        hero.m_nBasicPartHP = hero.m_nPartInitHP;
        hero.m_nBasicTurnSpeed = hero.m_nTurnSpeed;
        hero.m_nBasicMoveRange = hero.m_nMoveRange;
        hero.m_nBasiCriticalRate = hero.m_nCriticalRate;
        hero.m_nBasicCriticalDamage = hero.m_nCriticalDamage;
        hero.m_nBasicAccuracy = hero.m_nAccuracy;
        hero.m_nBasicResistance = hero.m_nResistance;
    }

    void GiveToTeam(const stCheckSystemEffect& effect) {
        if (!teamEffects) return;
        // The copy needs a `stSystemEffect` of its own, because `JoinTeamShield` adds to its value
        // later. With a shared one, that would change the effect in the data table for everyone.
        // Without a list, the effect is dropped.
        Ptr<stCheckSystemEffect> copy = new stCheckSystemEffect(effect);
        copy->sSystemEffect = new stSystemEffect(*effect.sSystemEffect);
        // Remembers the giver: `IsMeantFor` compares his side with that of each unit.
        copy->sParentPlayer = hero.m_sParentPlayerBase;
        teamEffects->push_back(copy);
    }

    void Take(const stCheckSystemEffect& effect, int sourceID) {
        // Effects for a team only go into the list here, even when the giver himself is among
        // those meant. They reach units through `SetCommonPassive`.
        if (IsForATeam(effect.sSystemEffect->eSystemEffectTarget))
            GiveToTeam(effect);
        else
            hero.m_SystemEffects.Offer(hero, effect.sSystemEffect->SystemEffectID,
                                       Passive::Of(effect, sourceID));
    }

    void TakeOption(std::string_view key, int sourceID, int value, int value2 = 0) {
        hero.m_SystemEffects.Offer(hero, key,
                                   {.m_nID = sourceID,
                                    .m_nStatUpParam = value,
                                    .m_nStatUpParam2 = value2,
                                    .m_bIsItemPassive = true,
                                    .m_eBuffTarget = Target::Attacker});
    }

    void TakePassiveSkills(bool leads) {
        auto mode = InBattle::Mode();
        for (int id : record.SkillID) {
            auto skill = RowOf<DataHero_SkillBase>(id);
            if (!skill || skill->excelData.is_passive < 1 || record.Awaken < skill->excelData.awakenskill)
                continue;
            // A leader skill needs a leader, and in battle also a mode that allows it. In the
            // menus there is no mode, so leading is enough.
            if (skill->excelData.leaderskill >= 1 &&
                (!leads || (mode && !UtilFunction::GetLeaderSkillMode(*skill, *mode))))
                continue;
            for (auto& effect : skill->listSystemEffect) Take(*effect, id);
        }
    }

    void TakeRunes() {
        constexpr int OPTIONS = 4;
        OrderedMap<int, int> piecesOfSets;
        for (auto& [slot, rune] : record.dRuneDatas->Datas) {
            auto item = RowOf<DataItem_Item>(rune->ItemID);
            if (!item) continue;
            // Sets are only counted here and applied after the loop, when all pieces are known. A
            // rune without an item row has been skipped and doesn't count towards its set.
            ++piecesOfSets[item->excelData.setIndex];
            auto take = [&, id = rune->ItemID](const Ptr<RuneOptionData>& option) {
                if (option) TakeOption(option->EffectStrID, id, option->Param, option->Param2);
            };
            TakeOption(rune->runeSystemEffect, rune->ItemID, rune->RuneMainOptionParam,
                       rune->RuneMainOptionParam2);
            // The sub option exists as an object even when the rune has none; an ID below 1 marks
            // that. The other options may be null, which `take` checks.
            if (rune->sRuneSubOptionData->OptionID >= 1) take(rune->sRuneSubOptionData);
            for (int place = 1; place <= OPTIONS; ++place) take(rune->dRuneOptionDatas->GetData(place));
        }
        for (auto& [set, pieces] : piecesOfSets) TakeRuneSet(set, pieces);
    }

    void TakeRuneSet(int index, int pieces) {
        auto set = RowOf<DataItem_Item_SetData>(index);
        if (!set || set->excelData.set_piece_required < 1) return;
        // A set works once for each full number of pieces: 5 pieces of a set of 2 give its effects
        // twice, and the odd one gives nothing. The check above also keeps a requirement of 0 from
        // dividing.
        for (int times = pieces / set->excelData.set_piece_required; times > 0; --times) {
            hero.m_EquipRuneSet.insert(index);
            for (auto& effect : set->listSystemEffect)
                if (!JoinTeamShield(*effect->sSystemEffect)) Take(*effect, index);
        }
    }

    /// One shield would replace the other, so those of a team's rune sets add up to one.
    bool JoinTeamShield(const stSystemEffect& effect) {
        // False means that the caller must still take the effect in the usual way. This covers
        // other effects, a shield for the unit itself and units without a team list.
        if (!teamEffects || effect.SystemEffectID != SHIELD || !IsForATeam(effect.eSystemEffectTarget))
            return false;
        bool hasJoined = false;
        for (auto& other : *teamEffects) {
            if (other->sSystemEffect->SystemEffectID != SHIELD) continue;
            // The first shield finds none in the list, so it is put there by `Take`. If it was
            // worth 10 and the next is worth 15, the listed one becomes 25 and the second isn't
            // listed.
            other->sSystemEffect->SystemEffectValue1 += effect.SystemEffectValue1;
            hasJoined = true;
        }
        return hasJoined;
    }

    void TakeLatentAbilities() {
        for (auto& [key, latent] : record.dLatentAbilityDatas->Datas) {
            auto found =
                DataHero_LatentAbility::Instance()->GetResource(record.HeroID, latent->nLatentAbilityID);
            if (!found) continue;
            auto& ability = found->excelData;
            auto take = [&](const std::string& type, int value) {
                // Unused reward columns are passed over here: a value below 1, or a type that
                // isn't a known system effect, gives nothing.
                if (value >= 1 && DataMain_SystemEffect::Instance()->FindResource(type))
                    TakeOption(type, ability.latent_ability_group_index, value);
            };
            take(ability.reward1_type, ability.reward1_value);
            take(ability.reward2_type, ability.reward2_value);
            take(ability.reward3_type, ability.reward3_value);
        }
    }

    void TakeAllHeHas(bool leads) {
        TakePassiveSkills(leads);
        TakeRunes();
        TakeLatentAbilities();
    }

    // Only a player's hero with an owner gets account bonuses; a monster has none, whatever its
    // record says.
    bool HasOwner() const { return row->heroType == HeroType::Player && record.UserCSN >= 1; }

    void TakeTowerSkills(const GuardTowerDatas& upgrades) {
        for (auto& skill : DataHero_Tower::Instance()->GetResEnumerator()) {
            auto upgrade = upgrades.GetData(skill.excelData.skill_id);
            // Goes through all tower skills, not just the upgraded ones: a skill without an
            // upgrade counts as level 0 and still gives the first value of its list.
            int level = upgrade ? upgrade->Level : 0;
            if (level < 0 || level >= std::ssize(skill.lSystemEffectValue)) continue;
            // Runs after the check, so a level without a value neither counts nor has an effect.
            // Skills at levels 3, 0 and 2 make a tower of level 5.
            hero.m_nLevel += level;
            stCheckSystemEffect effect;
            effect.bIsTowerBuff = true;
            stSystemEffect& what = *effect.sSystemEffect;
            what.SystemEffectID = skill.excelData.tower_skill_system_efx;
            what.eSystemEffectTarget = skill.eSystemEffectTarget;
            what.SystemEffectValue1 = skill.lSystemEffectValue[static_cast<size_t>(level)];
            // The effect is a local one, which `GiveToTeam` copies. Skills with a target other
            // than these two add to the level but do nothing else.
            if (skill.eSystemEffectTarget == Target::CommonAttackerTeam) GiveToTeam(effect);
            if (skill.eSystemEffectTarget == Target::Attacker)
                hero.m_SystemEffects.AddBuff(hero, what.SystemEffectID,
                                             static_cast<float>(what.SystemEffectValue1));
        }
    }

    void MarkAsPart() {
        hero.m_bossRaidDummy = row->heroType == HeroType::BossRaid_Dummy;
        hero.m_bigHeroDummy = row->heroType == HeroType::BigHeroDummy;
    }

    void MarkAsBig() {
        constexpr std::string_view BAR = "boss_hpbar_share";
        hero.m_bossRaid = row->heroType == HeroType::BossRaid;
        hero.m_bigHero = row->heroType == HeroType::BigHero;
        // Reads `m_nBossRaidWeekStage`, which must be set by then. A big hero has bars only in a
        // guild raid; elsewhere the size stays as it was, and at 0 his health is shown as a whole.
        if (hero.m_bossRaid)
            hero.m_nMax_Single_bossRaid_Value =
                ToInt(DataRaid_RaidBoss_Config::Instance()->GetResource(BAR, hero.m_nBossRaidWeekStage));
        if (hero.m_bigHero && InBattle::Mode() == AreaModeType::Guild_Raid)
            hero.m_nMax_Single_bossRaid_Value =
                ToInt(DataGuildbossraid_Guildbossraid_Config::Instance()->GetResource(BAR));
    }
};

bool IsMeantFor(const stCheckSystemEffect& effect, const InstantHero& hero, const PlayerBase& unit) {
    // Towers are let through before sides and targets are looked at, so their effects reach every
    // unit that is given the list. Any other effect without a giver reaches nobody.
    if (effect.bIsTowerBuff) return true;
    if (!effect.sParentPlayer) return false;
    bool isFriend = InBattle::IsOnPlayerTeam(unit) == InBattle::IsOnPlayerTeam(*effect.sParentPlayer);
    Target target = effect.sSystemEffect->eSystemEffectTarget;
    // Turns a target into its place within its block, from 1. The water target gives 1 and the one
    // after it 2, so both blocks must keep the order and numbering of the element and class enums.
    auto counted = [&](Target first) { return static_cast<int>(target) - static_cast<int>(first) + 1; };
    if (DataHero_SkillBase::CheckCommonAttakerTeamElement(target))
        return isFriend && counted(Target::CommonAttackerTeam_WATER) == static_cast<int>(hero.m_eHeroElement);
    if (DataHero_SkillBase::CheckCommonAttakerTeamClass(target))
        return isFriend &&
               counted(Target::CommonAttackerTeam_Guardian) == static_cast<int>(hero.m_eHeroClassType);
    if (target == Target::CommonAttackerTeam) return isFriend;
    if (target == Target::CommonAttackerTeamOutParent) return isFriend && effect.sParentPlayer != &unit;
    // What is left is the other team, which must not be the giver's, or a target that isn't
    // checked by side.
    return target != Target::CommonOtherTeam || !isFriend;
}

}  // namespace
}  // namespace HeroSetUp

int UtilFunction::BasicHealthOf(const HeroUnitData& monster) {
    HeroData record;
    record.HeroID = monster.nUnitIndex;
    record.Level = monster.nUnitLevel;
    InstantHero numbers;
    // Uses a throwaway record and no team list, and stops after `TakeStats`. The result includes
    // the stage's correction but no passives. An unknown monster has 0.
    HeroSetUp::Steps steps{numbers, record, nullptr};
    if (!steps.Identify({})) return 0;
    steps.TakeStats(&monster, 0);
    return numbers.m_nInitHP;
}

InstantHero::InstantHero(HeroData& sHeroData, bool bLeader) {
    SetInstantHero(sHeroData, bLeader);
}

void InstantHero::SetInstantHero(HeroData& sHeroData, bool bLeader, CommonEffects* lCommonSystemEffect,
                                 const Ref<PlayerBase>& sParentPlayer, const HeroUnitData* sHeroUnitData,
                                 int nMinBaseStarGrade) {
    HeroSetUp::Steps steps{*this, sHeroData, lCommonSystemEffect};
    // For an unknown hero the stats stay as they were.
    if (!steps.Identify(sParentPlayer)) return;
    m_nPhase_index = m_nChangePhase_index = steps.row->excelData.phase_index;
    steps.TakeStats(sHeroUnitData, nMinBaseStarGrade);
    steps.TakeMonsterBonus(sHeroUnitData, false);
    steps.FixBase();
    steps.TakeAllHeHas(bLeader);
    if (steps.HasOwner()) {
        // A unit in battle takes its bonuses by its side, while the menus take them from the
        // record alone. Either part may be missing, and then its stats stay as they are.
        auto bonuses =
            sParentPlayer ? HeroBonuses::InBattle(sHeroData, m_bPlayerTeam) : HeroBonuses::Of(sHeroData);
        if (bonuses.account) SetAccountStat(*bonuses.account);
        if (bonuses.costumes) SetHeroCostumeStat(bonuses.costumes);
    }
    steps.MarkAsBig();
    steps.MarkAsPart();
    // Comes last, since passives, account and costumes all raise the maximum. Effects of the team
    // are not in it yet; `SetCommonPassive` fills the health again for those.
    m_nCurHP = GetMaxHP(false, false);
}

void InstantHero::SetInstantDummyHero(HeroData& sHeroData, const Ref<PlayerBase>& sBossRaidPlayer,
                                      bool bLeader, CommonEffects* lCommonSystemEffect,
                                      const Ref<PlayerBase>& sParentPlayer,
                                      const HeroUnitData* sHeroUnitData) {
    m_sParentBossRaid = sBossRaidPlayer;
    HeroSetUp::Steps steps{*this, sHeroData, lCommonSystemEffect};
    if (!steps.Identify(sParentPlayer)) return;
    steps.TakeStats(sHeroUnitData, 0);
    if (sHeroUnitData && !sHeroUnitData->bNewMonsterStatCalculate)
        // `TakeStats` has corrected it once already: a part's health counts the stage's percent twice.
        m_nPartInitHP = HeroSetUp::Corrected(m_nInitHP, sHeroUnitData->nCorrectionHP);
    steps.TakeMonsterBonus(sHeroUnitData, true);
    steps.FixBase();
    steps.TakeAllHeHas(bLeader);
    // A part gets the account's stats but none of the costumes'.
    if (auto account = steps.HasOwner() ? HeroBonuses::AccountOf(sHeroData.UserCSN) : nullptr)
        SetAccountStat(*account);
    steps.MarkAsPart();
    m_nCurHP = GetMaxHP(false, false);
    // Set after the passives, which may have raised the part's maximum.
    m_nPartCurHP = GetMaxPartHP();
}

void InstantHero::SetInstantGuardTowerHero(HeroData& sHeroData, bool bLeader,
                                           CommonEffects* lCommonSystemEffect,
                                           const Ref<PlayerBase>& sParentPlayer,
                                           const GuardTowerDatas* sGuardTowerDatas) {
    HeroSetUp::Steps steps{*this, sHeroData, lCommonSystemEffect};
    if (!steps.Identify(sParentPlayer)) return;
    steps.TakeStats(nullptr, 0);
    steps.FixBase();
    // The record's level has served for the stats. From here on the level is a sum, which
    // `TakeTowerSkills` builds up from 0; without upgrades it stays 0.
    m_nLevel = 0;
    if (sGuardTowerDatas && DataHero_Tower::Instance()) steps.TakeTowerSkills(*sGuardTowerDatas);
    steps.TakePassiveSkills(bLeader);
    m_nCurHP = GetMaxHP(false, false);
}

void InstantHero::SetCommonPassive(const PlayerBase& sMyPlayer, bool bFirst,
                                   const CommonEffects& lCommonSystemEffect,
                                   std::string_view sOnlyApplyBuff) {
    // A shield is a share of the health that the other effects have raised.
    for (bool shields : {false, true}) {
        for (auto& effect : lCommonSystemEffect) {
            const std::string& key = effect->sSystemEffect->SystemEffectID;
            // The first round skips shields and the second takes nothing else. A name in
            // `sOnlyApplyBuff` narrows both rounds to that effect; an empty one lets all through.
            if ((key == HeroSetUp::SHIELD) != shields || (!sOnlyApplyBuff.empty() && key != sOnlyApplyBuff))
                continue;
            if (!HeroSetUp::IsMeantFor(*effect, *this, sMyPlayer)) continue;
            auto passive = HeroSetUp::Passive::Of(*effect, 1);
            passive.m_sParentPlayer = effect->sParentPlayer;
            passive.m_bIsItemPassive = true;
            m_SystemEffects.Offer(*this, key, passive, effect->sub_act_duration);
        }
    }
    // Later calls must leave the current health alone, or a new team effect in mid-battle would
    // heal the unit completely.
    if (bFirst) m_nCurHP = GetMaxHP(false, false);
}

void InstantHero::SetAccountStat(const HeroAccountStat& stat) {
    // Replaces the earlier stats, so calling it again doesn't add them twice.
    mHeroAccountStat = stat;
}

void InstantHero::SetHeroCostumeStat(const Ptr<HeroCostumeDatas>& costumes) {
    mHeroCostumeStat = *UtilFunction::GetHeroCostumeStat(costumes);
}
