/*
 * Prepares a war whose enemies have no health left, gives the own guild a matching score, and
 * opens the lobby on it.
 */
#include "framework/scenes/SSSceneManager.h"
#include "menus/guild/war/WarRules.h"
#include "menus/shared/Sample.h"
#include "net/Tuning.h"

/// Only to the eye: the server's enemies still stand.
SAMPLE(WarWithEveryEnemyBeaten) {
    GuildPVPGuildData& guild = WarRules::GuildOf(WarRules::OWN);
    guild.nTotalGetScore = 0;
    for (auto& enemy : WarRules::CombatantsOf(WarRules::ENEMY).Datas) {
        enemy->nAllTotalHPGauge = enemy->nLastOtherAttackerBattleTime = 0;
        // With tunings of 10 and 5, three enemies make 45.
        guild.nTotalGetScore +=
            Tuning("c_guildwar_attackpoint_elimination") + Tuning("c_guildwar_reward_person_max");
    }
    SSSceneManager::AddScreen("ZiVuriScreen_GuildPVP_Lobby");
}
