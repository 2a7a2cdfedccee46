#pragma once

struct GuildPVPGuildData;
struct GuildPVPMatchData;

enum class _tagGUILDPVPSTATUS {
    WAIT,
    WAIT_CANCEL,
    FIND,
    READY,
    WAR_SETTING,
    WAR,
    WAR_CALCULATE,
    WAR_CALCULATE_WAIT
};

struct GuildWarPhase {
    _tagGUILDPVPSTATUS status = _tagGUILDPVPSTATUS::WAIT;
    int secondsLeft = 0;
};
/// Where a guild's war stands follows from when it began, or the search for an opponent did. `now`: GMT
/// seconds.
GuildWarPhase GuildWarPhaseAt(const GuildPVPGuildData& guild, const GuildPVPMatchData& match, int now);

/// Regions other than "kr" may have the wars of guilds locked.
bool IsGuildWarOpen();

namespace UtilFunction {

_tagGUILDPVPSTATUS GetGuildPVPStatus(const GuildPVPGuildData& sMyGuildPVPData,
                                     const GuildPVPMatchData& sMyGuildPVPMatchData, int& nRemainTime);

}  // namespace UtilFunction
