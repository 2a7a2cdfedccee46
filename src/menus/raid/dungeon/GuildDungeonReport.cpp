/*
 * Works out how a guild's members stand in its dungeon, and shows it. MakeItemList builds a new
 * DungeonStandings at each call, whose constructor adds up the members' rounds, sorts them and
 * gives out the ranks; the guild's texts and the member rows are then filled from it. The members'
 * points follow the chosen weekday, but the guild's totals count all days.
 */
#include "menus/raid/dungeon/GuildDungeonReport.h"

#include "data/ResManagerMessage.h"
#include "engine/base/Format.h"
#include "engine/base/TolerantSort.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/guild/GuildRules.h"
#include "menus/shared/CardList.h"
#include "menus/shared/ranking/RankRow.h"
#include "menus/shared/social/GuildEmblem.h"
#include "state/guild/GuildData.h"
#include "state/social/FriendData.h"
#include "util/guild/GuildDungeons.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

COMPONENT(GuildDungeonReport, Component)
FIELDS(guildReportTotal, tabScroll, guildMarkImage, guildLevelText, guildName, guildReportCount,
       guildReportScore)
NEEDS(tabScroll);

DungeonStandings::DungeonStandings(const GuildData& guild, int weekday) {
    for (const Ptr<FriendData>& person : MembersOf(guild)) {
        // This reference is good until the next emplace_back, which may move the members; it is
        // used within this turn of the loop.
        Member& member = members.emplace_back(person);
        int ofAllDays = 0;
        for (auto& [key, day] : person->mGuildDungeonDatas->Datas) {
            // A negative best round counts as 0, or it would lower the sums.
            int rounds = std::max(day->nShowGuildBestRound, 0);
            ofAllDays += rounds;
            // With 4 rounds on one day and 6 on another, choosing the second gives the member 6
            // points, while the guild's score still gains 10.
            if (weekday == GuildDungeons::ALL_DAYS || weekday == day->nWeekDay)
                member.nGuildDungeonPoint += rounds;
        }
        reportScore += ofAllDays;
        // Adds 1 for a member with rounds on at least one day.
        reportCount += ofAllDays > 0;
    }
    TolerantSort(members, [](auto& a, auto& b) { return a.nGuildDungeonPoint > b.nGuildDungeonPoint; });
    // Needs the sorted order: the first member without points ends the loop, and those after it
    // keep rank 0.
    for (size_t place = 0; place < members.size() && members[place].nGuildDungeonPoint > 0; ++place) {
        // Equal points take the rank above them, and the next lower points take their place
        // number: 9, 7, 7, 4, 0 are ranked 1, 2, 2, 4, 0.
        bool isTie = place > 0 && members[place - 1].nGuildDungeonPoint == members[place].nGuildDungeonPoint;
        members[place].nRanking = isTie ? members[place - 1].nRanking : static_cast<int>(place) + 1;
    }
}

static void ShowDungeonStanding(RankRow& row, const DungeonStandings::Member& member) {
    constexpr int SO_MANY_ROUNDS = 21122;
    const FriendData& person = *member.sFriendData;
    row.Show({.rank = member.nRanking,
              .csn = person.FriendCSN,
              .picture = person.GetHeroIcon(),
              .name = person.Name,
              .detail = Format("Lv.{0}", person.friendLevel),
              .score = GetMsg(SO_MANY_ROUNDS, {member.nGuildDungeonPoint})});
}

void GuildDungeonReport::MakeItemList(const GuildData& guild, int nWeekType) {
    constexpr int TOOK_PART = 21097, ROUNDS_IN_ALL = 21098;
    DungeonStandings standings(guild, nWeekType);
    SetUI_ActiveSelf(guildReportTotal, nWeekType == GuildDungeons::ALL_DAYS);
    SetUI_Text(guildName, EscapeMarks(guild.GuildName));
    ShowSmallGuildEmblem(guildMarkImage, guild.EmblemType);
    SetUI_TextNumber(guildLevelText, GuildLevelOf(guild));
    SetUI_Text(guildReportCount, GetMsg(TOOK_PART, {standings.reportCount, guild.GuildMemberCount}));
    SetUI_Text(guildReportScore, GetMsg(ROUNDS_IN_ALL, {standings.reportScore}));
    tabScroll->Show<RankRow>(standings.members, ShowDungeonStanding);
    tabScroll->ScrollToTop();
}
