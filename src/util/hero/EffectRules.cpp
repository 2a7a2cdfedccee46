/*
 * Answers small questions by comparing an effect's key, a level or a mode with fixed lists and
 * ranges; the functions keep no state and need no order of calls.
 */
#include "util/hero/EffectRules.h"

#include "data/ResManagerMessage.h"
#include "engine/base/Format.h"

namespace UtilFunction {

bool CheckBossImmuneStunTypebuff(std::string_view sEffect) {
    static constexpr std::string_view KEYS[] = {"State_stun",    "State_sleep",     "State_no_skilluse",
                                                "State_provoke", "H_move_down_add", "Instant_cool_increase",
                                                "State_panic"};
    return std::ranges::count(KEYS, sEffect) > 0;
}

bool CheckTowerStunTypebuff(std::string_view sEffect) {
    return CheckBossImmuneStunTypebuff(sEffect);
}

// Clamping first keeps the result within 1 to 6: level 5 counts as 11 and gives 10 / 10 = 1, level
// 20 still gives 1, 21 gives 2, and 95 counts as 70 and gives 6.
int GetMonsterGrade(int nMonsterLevel) {
    return (std::clamp(nMonsterLevel, 11, 70) - 1) / 10;
}

bool GetLeaderSkillMode(const DataHero_SkillBase::groupData& sSkillBase, AreaModeType eAreaMode) {
    using enum AreaModeType;
    enum { IN_DUNGEONS = 1, AGAINST_PLAYERS = 2, EVERYWHERE = 99 };
    static constexpr AreaModeType DUNGEONS[] = {
        RuneDungeon,    RiftDungeon,     AwakenDungeon,  TowerDungeon,     GuildDungeon,
        SpecialDungeon, BossRaidDungeon, ElementDungeon, LabyrinthDungeon, Guild_Raid};
    static constexpr AreaModeType ARENAS[] = {Guild_PVP_Dungeon, PVPDungeon, RealTime_PVPDungeon};

    int where = sSkillBase.excelData.leaderskill_mode;
    // This comes before the test for `ALL`, so a skill whose mode is below 1 fails even there.
    if (where < 1) return false;
    return where == EVERYWHERE || eAreaMode == ALL ||
           (where == IN_DUNGEONS && std::ranges::count(DUNGEONS, eAreaMode)) ||
           (where == AGAINST_PLAYERS && std::ranges::count(ARENAS, eAreaMode));
}

std::string GameSystemEffectText(std::string_view systemEffect, int nValue) {
    static constexpr std::string_view RATES[] = {"H_cri_up_add", "H_cri_dmg_up_add", "H_acc_up_add",
                                                 "H_res_up_add"};
    // The four rates also end in `_add`, so they must be tested before the plain `_add` case, or 5
    // would read "+5" instead of "+5%".
    if (systemEffect.ends_with("_mul") || std::ranges::count(RATES, systemEffect))
        return Format("+{0}%", nValue);
    if (systemEffect.ends_with("_add")) return Format("+{0}", nValue);
    return ResManagerMessage::GetMsg(systemEffect, {nValue});
}

}  // namespace UtilFunction
