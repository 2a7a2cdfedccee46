/*
 * Derives the phase of a guild war from timestamps and tuning values, without storing it.
 * GuildWarPhaseAt does the work; GetGuildPVPStatus feeds it the current server time and splits its
 * result.
 */
#include "util/guild/GuildPVPStatus.h"

#include "framework/settings/Region.h"
#include "framework/time/ServerTime.h"
#include "net/Tuning.h"
#include "state/guild/GuildPVPGuildData.h"

GuildWarPhase GuildWarPhaseAt(const GuildPVPGuildData& guild, const GuildPVPMatchData& match, int now) {
    using enum _tagGUILDPVPSTATUS;
    // Takes the first phase whose end lies ahead, so the order of the list decides. With ends at
    // 100 and 160, now = 130 gives the second phase with 30 seconds left; past them all it is WAIT
    // with 0.
    auto firstNotOver = [now](std::initializer_list<std::pair<_tagGUILDPVPSTATUS, int>> ends) {
        for (auto [status, end] : ends)
            if (now < end) return GuildWarPhase{status, end - now};
        return GuildWarPhase{};
    };

    if (guild.nGuildSN < 1) return {};
    // Without a start time only the search or the delay after a cancelled one can run; the search
    // wins if both do.
    if (guild.tStartTime < 1)
        return firstNotOver({
            {FIND, match.tCreateTime + Tuning("c_guildwar_matchtimemax")},
            {WAIT_CANCEL, match.nCancelTime + Tuning("c_guildwar_match_repeatdelay")},
        });

    int end = guild.tStartTime + Tuning("c_guildwar_alltime");
    if (now >= end) return {};
    int ready = guild.tStartTime + Tuning("c_guildwar_readytime");
    // The last phases are counted back from the end, so the war itself gets whatever time lies
    // between.
    int settled = end - Tuning("c_guildwar_endwaittime");
    return firstNotOver({
        {READY, ready},
        {WAR_SETTING, ready + Tuning("c_guildwar_calctime")},
        {WAR, settled - Tuning("c_guildwar_endcalctime")},
        {WAR_CALCULATE, settled},
        {WAR_CALCULATE_WAIT, end},
    });
}

_tagGUILDPVPSTATUS UtilFunction::GetGuildPVPStatus(const GuildPVPGuildData& sMyGuildPVPData,
                                                   const GuildPVPMatchData& sMyGuildPVPMatchData,
                                                   int& nRemainTime) {
    GuildWarPhase phase = GuildWarPhaseAt(sMyGuildPVPData, sMyGuildPVPMatchData, GetNowGmTimeSecond());
    nRemainTime = phase.secondsLeft;
    return phase.status;
}

bool IsGuildWarOpen() {
    return UtilFunction::Region_Server() == "kr" || Tuning("c_lock_guild_war") < 1;
}
