/*
 * Computes guild war points from tuning values, scaled for attacks by the defender's grade.
 */
#include "util/guild/GuildWarRules.h"

#include "data/guild/DataGuild_Guild_War_Grade.h"
#include "engine/base/Numbers.h"
#include "net/Tuning.h"
#include "state/guild/GuildPVPGuildData.h"

GuildWarSpoils SpoilsOfAttack(int power, int percent) {
    auto share = [](int hundredths, int of) {
        return ToInt(static_cast<float>(hundredths) / 100 * static_cast<float>(of));
    };
    auto grade = DataGuild_Guild_War_Grade::Instance()->GetResourceByGuildPower(power);
    // A power without a grade is paid at the plain 100 percent.
    int ratio = grade ? grade->excelData.guildwar_grade_reward_ratio : 100;
    // With 50 percent of 200 points and a ratio of 150, the damage earns 100, then 150.
    // forBreaking is filled in whatever the percent is.
    return {share(ratio, share(percent, Tuning("c_guildwar_reward_person_max"))),
            share(ratio, Tuning("c_guildwar_reward_person_elimination"))};
}

GuildWarEndBonus EndBonusOf(const GuildPVPGuildData& guild) {
    // With 10 entrants, 3 attacks each and 24 made, 6 are left; more attacks than that product
    // give 0.
    int left =
        std::max(guild.nEnterUserCount * Tuning("c_guildwar_attackcount") - guild.nTotalAttackCount, 0);
    return {left, left * Tuning("c_guildwar_attackpoint_endbonus1")};
}
