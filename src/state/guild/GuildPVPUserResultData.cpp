/*
 * Describes the battles of a guild war and adds up what one player has done in them, as attacker
 * and as defender, in a single pass over the list.
 */
#include "state/guild/GuildPVPUserResultData.h"

#include "engine/base/Describe.h"
#include "net/Tuning.h"

DESCRIBE(GuildPVPUserResultData, nSN, tBattleTime, eResult, nAttackerCSN, nAttackerGuildSN, nAttackerWarKey,
         nAttackerMainExp, sAttackerGuildName, sAttackerName, nOtherCSN, nOtherGuildSN, nOtherGuildWarKey,
         nOtherMainExp, sOtherGuildName, sOtherUserName, nGetDamagedScore, nGetBreakScore,
         nGetDamagedRewardPoint, nGetBreakRewardPoint, nGetDamagedPecent, aAttackSlotHeroID)
DESCRIBE(GuildPVPUserResultDatas, Datas)
DESCRIBE(LastGuildPVPAttackResultData, LOCAL, nGetDamagedPecent, nGetDamagedScore, nGetBreakScore)

GuildPVPUserResultDatas::UserTotals GuildPVPUserResultDatas::GetUserData(int nCSN) const {
    UserTotals totals;
    // The tuned number of attacks fixes how many outcomes there are. A negative one is raised to 0
    // first, since as a size_t it would become huge.
    totals.outcomes.resize(static_cast<size_t>(std::max(Tuning("c_guildwar_attackcount"), 0)));
    for (auto& battle : Datas) {
        // The result is the attacker's, so a draw also counts as a successful defence.
        if (battle->nOtherCSN == nCSN && battle->eResult != _tagGAME_RESULT_TYPE::WIN)
            ++totals.totalDefenseSueccssCount;
        if (battle->nAttackerCSN != nCSN) continue;
        // Scores and damage are added for every attack, outcomes only while there is room: with 2
        // allowed and 3 in the list, three scores are summed but totalAttackerCount stays at 2.
        totals.totalGetScore += battle->nGetDamagedScore + battle->nGetBreakScore;
        totals.totalDamagedPecent += battle->nGetDamagedPecent;
        if (totals.totalAttackerCount < std::ssize(totals.outcomes))
            totals.outcomes[static_cast<size_t>(totals.totalAttackerCount++)] = battle->eResult;
    }
    return totals;
}
