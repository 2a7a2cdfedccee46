#pragma once
#include <array>
#include <string>
#include <vector>

#include "engine/base/Record.h"
#include "state/stage/GameResult.h"

/// One battle of a guild war; the "other" one has defended.
struct GuildPVPUserResultData : Record {
    int nSN = 0;
    int tBattleTime = 0;
    _tagGAME_RESULT_TYPE eResult = _tagGAME_RESULT_TYPE::LOSE;  // for the attacker
    int nAttackerCSN = 0, nAttackerGuildSN = 0, nAttackerWarKey = 0, nAttackerMainExp = 0;
    std::string sAttackerGuildName, sAttackerName;
    int nOtherCSN = 0, nOtherGuildSN = 0, nOtherGuildWarKey = 0, nOtherMainExp = 0;
    std::string sOtherGuildName, sOtherUserName;
    int nGetDamagedScore = 0, nGetBreakScore = 0;  // for the damage, and for breaking the defence
    int nGetDamagedRewardPoint = 0, nGetBreakRewardPoint = 0;
    int nGetDamagedPecent = 0;
    std::array<int, 6> aAttackSlotHeroID{};
};

struct GuildPVPUserResultDatas : Record {
    /// What one player has done in these battles.
    struct UserTotals {
        int totalGetScore = 0;
        int totalDefenseSueccssCount = 0;
        int totalDamagedPecent = 0;
        int totalAttackerCount = 0;                  // never more than a war allows
        std::vector<_tagGAME_RESULT_TYPE> outcomes;  // as many as it allows; those count that were made
    };

    std::vector<Ptr<GuildPVPUserResultData>> Datas;

    UserTotals GetUserData(int nCSN) const;
};

/// What the player's last attack has brought, until the war's lobby has shown it.
struct LastGuildPVPAttackResultData : Record {
    int nGetDamagedPecent = 0;
    int nGetDamagedScore = 0, nGetBreakScore = 0;
};
