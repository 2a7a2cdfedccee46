#pragma once
#include <vector>

#include "engine/objects/Component.h"
#include "state/guild/GuildData.h"

class CardList;
class Image;
class Label;

/// A guild's members by their best rounds of one weekday, or of all together.
struct DungeonStandings {
    DungeonStandings(const GuildData& guild, int weekday);

    struct Member {
        Ptr<FriendData> sFriendData;
        int nGuildDungeonPoint = 0;
        int nRanking = 0;  // equal points share one; 0 without points
    };
    std::vector<Member> members;
    int reportCount = 0, reportScore = 0;  // of all days: who has taken part, and their rounds
};

/// Shows them, and for all days the guild over them: the kit's `GuildDungeonReport`.
class GuildDungeonReport : public Component {
public:
    void MakeItemList(const GuildData& guild, int nWeekType);

protected:
    Ref<Object> guildReportTotal;
    Ref<CardList> tabScroll;
    Ref<Image> guildMarkImage;
    Ref<Label> guildLevelText, guildName, guildReportCount, guildReportScore;
};
