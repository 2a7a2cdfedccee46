/*
 * Turns a hero's kind, level and stars into attack, defence and starting health, and sums the
 * bonuses of costumes. `CalculateHeroStat` derives one strength from the grade tables,
 * `NewCalculateHeroStat` reads it from a table by level, and both hand it to `ShareOutStrength`,
 * which writes the three numbers into the `InstantHero`. When a row they need is missing, they
 * return early and leave those numbers as they were.
 */
#include "util/hero/HeroStat.h"

#include <algorithm>

#include "data/RowOf.h"
#include "data/hero/DataHero_Costume.h"
#include "data/hero/DataHero_Costume_Option.h"
#include "data/main/DataMain_Config.h"
#include "data/main/DataMain_EnemyStat_Labyrinth.h"
#include "data/main/heroes/DataMain_Grade.h"
#include "engine/base/Numbers.h"
#include "state/arena/ArenaMatchUserData.h"
#include "state/arena/ArenaStore.h"
#include "state/hero/HeroCostumeData.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"
#include "util/hero/InstantHero.h"

// Battles depend on every bit of this: it is all in single precision, in this order.
namespace {

using HeroKind = DataHero_HeroBase::groupData;
using eHeroType = DataHero_HeroBase::eHeroType;

float TuningFactor(std::string_view key) {
    return static_cast<float>(DataMain_Config::GetConfigValue(key));
}

/// A hero's table gives attack, defence and health as shares of its whole strength.
void ShareOutStrength(float strength, const HeroKind& kind, InstantHero& hero) {
    constexpr float WHOLE = 30000;
    // Rounds up: a strength of 901 with a part of 15000 gives 450.5, so 451. Dividing before
    // multiplying is part of the result, as another order can round differently in single
    // precision.
    auto share = [&](int part) { return std::ceil(strength * (static_cast<float>(part) / WHOLE)); };
    hero.m_nAtk = ToInt(share(kind.excelData.attack));
    hero.m_nDef = ToInt(share(kind.excelData.defense));
    // A raid boss's `hp` is the health itself; for others it is a share, rounded up once before
    // the tuning factor and again after it.
    hero.m_nInitHP = kind.heroType == eHeroType::BossRaid
                         ? kind.excelData.hp
                         : ToInt(std::ceil(share(kind.excelData.hp) * TuningFactor("c_hero_stat_factor_hp")));
}

float StarFactor(const DataMain_EnemyStat_Labyrinth::Row& level, int stars) {
    const float fromTwo[] = {level.star_2, level.star_3, level.star_4, level.star_5};
    // The array starts at two stars, so 3 reads index 1; counts outside 2 to 5 take `star_1`.
    return stars >= 2 && stars <= 5 ? fromTwo[stars - 2] : level.star_1;
}

constexpr std::pair<std::string_view, int HeroCostumeStat::*> COSTUME_EFFECTS[] = {
    {"H_maxhp_up_add", &HeroCostumeStat::nCostumeHP},
    {"H_atk_up_add", &HeroCostumeStat::nCostumeAtk},
    {"H_def_up_add", &HeroCostumeStat::nCostumeDef},
    {"H_spd_up_add", &HeroCostumeStat::nCostumeSpeed},
    {"H_cri_up_add", &HeroCostumeStat::nCostumeCriticalRate},
    {"H_cri_dmg_up_add", &HeroCostumeStat::nCostumeCriticalDamage},
    {"H_acc_up_add", &HeroCostumeStat::nCostumeAccuracy},
    {"H_res_up_add", &HeroCostumeStat::nCostumeResistance},
    {"State_vampire", &HeroCostumeStat::nCostumeVampire},
    {"State_revenge", &HeroCostumeStat::nCostumeRevenge},
};

void AddCostumeOption(HeroCostumeStat& stat, int optionID, int level) {
    auto option = RowOf<DataHero_Costume_Option>(optionID);
    // The level is a zero-based index into the option's values; one outside them adds nothing.
    if (!option || level < 0 || level >= std::ssize(option->lLevelupOptionValue)) return;
    // Values are added, not set, so options with the same effect pile up; an effect that isn't in
    // the table is passed over.
    for (auto [effect, field] : COSTUME_EFFECTS)
        if (effect == option->excelData.costume_option_system_efx)
            stat.*field += option->lLevelupOptionValue[static_cast<size_t>(level)];
}

}  // namespace

namespace UtilFunction {

void CalculateHeroStat(const HeroData& sHeroData, InstantHero& sInstantHero, int nMinBaseStarGrade) {
    constexpr int LAST_ENEMY_CURVE_LEVEL = 70;  // from here on enemies grow by a fixed rate
    auto kind = RowOf<DataHero_HeroBase>(sHeroData.HeroID);
    if (!kind) return;
    auto gradeNow = RowOf<DataMain_Grade>(sHeroData.StarGrade);
    // The minimum can only raise the kind's own stars: with a minimum of 3, a kind of 2 counts as
    // 3 and one of 4 stays at 4.
    auto gradeBorn = RowOf<DataMain_Grade>(std::max(kind->excelData.stargrade, nMinBaseStarGrade));
    if (!gradeNow || !gradeBorn) return;

    auto& grade = gradeNow->excelData;
    int level = sHeroData.Level;
    bool isEnemy = kind->heroType != eHeroType::Player && kind->heroType != eHeroType::GuildTower;

    // How many times stronger it will be at the grade's last level.
    float toGo = static_cast<float>(grade.MaxLv - level) / static_cast<float>(grade.MaxLv - 1);
    // The exponent is 1 at level 1 and 0 at the grade's last level. With a ratio of 4, level 1
    // gets a quarter of the final strength and the last level all of it. Enemies from level 70 on
    // aren't divided at all.
    float growth = !isEnemy                         ? Pow(grade.MaxLv_div_by_StartLv, toGo)
                   : level < LAST_ENEMY_CURVE_LEVEL ? Pow(grade.MaxLv_div_by_StartLv_Enemy, toGo)
                                                    : 1.f;
    // Written as a negation so that NaN is caught too, which can come from 0 / 0 when `MaxLv` and
    // the level are both 1.
    if (!(growth > 0)) return;

    int factor = sHeroData.Awaken > 0 ? gradeBorn->excelData.Awaken_star_grade_factor
                                      : gradeBorn->excelData.Unawaken_star_grade_factor;
    int atLastLevel = isEnemy ? grade.Star_grade_ref_status_Enemy : grade.Star_grade_ref_status;
    float strength = static_cast<float>(factor) * static_cast<float>(atLastLevel) / growth;
    // The rate is applied once per level beyond 70, so twice at level 72.
    if (isEnemy && level > LAST_ENEMY_CURVE_LEVEL)
        strength *= Pow(TuningFactor("c_status_rate_after_sixty"),
                        static_cast<float>(level - LAST_ENEMY_CURVE_LEVEL));
    ShareOutStrength(strength, *kind, sInstantHero);
}

void NewCalculateHeroStat(const HeroData& sHeroData, InstantHero& sInstantHero, int nMinBaseStarGrade) {
    auto kind = RowOf<DataHero_HeroBase>(sHeroData.HeroID);
    auto row = kind ? RowOf<DataMain_EnemyStat_Labyrinth>(sHeroData.Level) : nullptr;
    // An empty `row` also stands for a missing kind, so past this line both can be read.
    if (!row) return;
    auto& level = row->excelData;
    int stars = std::max(kind->excelData.stargrade, nMinBaseStarGrade);
    ShareOutStrength(StarFactor(level, stars) * level.sum_of_status, *kind, sInstantHero);

    // Works on numbers that `ShareOutStrength` has already rounded: 150 percent of 400 gives 600.
    auto scale = [](int& stat, int percent) {
        stat = ToInt(static_cast<float>(percent) / 100.f * static_cast<float>(stat));
    };
    scale(sInstantHero.m_nAtk, level.rate_ATK);
    scale(sInstantHero.m_nDef, level.rate_DEF);
    scale(sInstantHero.m_nInitHP, level.rate_HP);
}

Ptr<HeroCostumeDatas> GetHeroCostumeDatasByCSN(int nCSN, int HeroID) {
    auto ofOwner = [&](const Ptr<HeroCostumeListDatas>& list) { return list->CSN == nCSN ? list : nullptr; };
    auto ofOpponent = [&](const Ptr<ArenaMatchUserData>& opponent) {
        return opponent && opponent->nDefenderCSN == nCSN ? opponent->sHeroCostumeListDatas : nullptr;
    };
    // The order is a ranking: the first source with costumes for this hero wins. A list of the
    // right owner that lacks this hero doesn't end the search.
    const Ptr<HeroCostumeListDatas> known[] = {
        ofOwner(UserData::dOtherGuildPVPHeroCostumeListDatas),
        ofOwner(UserData::dHelpFriendHeroCostumeListDatas),
        ofOpponent(FirstWith(UserData::sArenaMatchUserDatas->Datas, &ArenaMatchUserData::nDefenderCSN, nCSN)),
        ofOpponent(UserData::sCurrentBattleMatchUserData),
        ofOwner(UserData::dOtherHeroCostumeListDatas),
    };
    for (auto& list : known)
        if (auto costumes = list ? list->GetData(HeroID) : nullptr) return costumes;
    return {};
}

Ptr<HeroCostumeStat> GetHeroCostumeStat(const Ptr<HeroCostumeDatas>& sHeroCostumeDatas) {
    auto stat = New<HeroCostumeStat>();
    // The result is never an empty pointer: without costumes it is a new stat to which nothing was
    // added.
    if (!sHeroCostumeDatas) return stat;
    for (auto& [key, costume] : sHeroCostumeDatas->Datas)
        if (auto row = RowOf<DataHero_Costume>(costume->HeroCostume))
            for (int optionID : row->lOptionID) AddCostumeOption(*stat, optionID, costume->CostumeLevel);
    return stat;
}

}  // namespace UtilFunction
