#pragma once

/// What `ZiVuriScreen_Guild_Report` is opened with. From INVITE on they are for officers.
namespace GuildReportTab {
inline constexpr int MEMBERS = 0, DUNGEON_RANKING = 1, RANKING = 2, QUESTS = 3, INVITE = 4, REQUESTS = 5;
}
