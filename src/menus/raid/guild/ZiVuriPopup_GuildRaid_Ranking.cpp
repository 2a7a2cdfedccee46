/*
 * Fills one list with either guilds or guild members, depending on the selected tab. Draw picks
 * the rows, the key that identifies the player's own row and the function that fills a row, and
 * ShowRanks then treats both kinds alike. Guild rows keep the rank they hold in the store, while
 * member rows are filtered, sorted and numbered here. A change of tab redraws from stored data and
 * sends no request.
 */
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/guild/DataGuild_Guild_Emblem.h"
#include "engine/base/TolerantSort.h"
#include "engine/objects/ComponentClass.h"
#include "framework/values/TextHelpers.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/ranking/RankRow.h"
#include "menus/shared/ranking/RankingList.h"
#include "state/Datas.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildStore.h"
#include "state/social/RankingData.h"
#include "state/social/RankingStore.h"
#include "ui/choices/UITabControl.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// The guilds in the raid, and the members of the player's, as the last reply has them.
class ZiVuriPopup_GuildRaid_Ranking : public MenuScene {
protected:
    void Draw() override {
        // Tab 0 shows the guilds, and any other index the members. The own row is found by the
        // guild's number in the first case and by the player's CSN in the second.
        if (GetObject().Get<UITabControl>()->Selected() == 0)
            ShowRanks(UserData::dGuildRaidRankingData->Datas, &RankingData::nGuildSN,
                      UserData::sGuildData->GuildSN, ShowGuild);
        else
            ShowRanks(RankedMembers(), &RankingData::nCSN, UserData::sCharacterData->CSN, ShowMember);
    }
    void OnTabValueChanged() { Redraw(); }

    Ref<RankingList> tabScroll;

private:
    using Ranks = std::vector<Ptr<RankingData>>;

    /// Who has left the guild takes no place.
    static Ranks RankedMembers() {
        // A copy of the vector, so erasing and sorting leave the stored list as it is.
        Ranks members = UserData::dGuildRaidMemberRankingData->Datas;
        std::erase_if(members,
                      [](auto& row) { return !UserData::sGuildData->GetGuildMemberData(row->nCSN); });
        // Those who left are gone before the sort, so the ranks have no gaps: of 900, 700 and 500
        // points, if the 900 has left, the 700 gets rank 1 and the 500 rank 2.
        TolerantSort(members, [](auto& a, auto& b) { return a->nScore > b->nScore; });
        // Equal scores still get different ranks, by their place after the sort.
        for (int rank = 0; auto& row : members) row->nRanking = ++rank;
        return members;
    }

    static void ShowGuild(RankRow& row, const Ptr<RankingData>& guild) {
        // In a guild's row nHeroIndex is the key of an emblem, not of a hero. Without a matching
        // emblem the picture stays empty.
        auto emblem = FindRowOf<DataGuild_Guild_Emblem>(guild->nHeroIndex);
        row.Show({.rank = guild->nRanking,
                  .picture = emblem ? emblem->excelData.emblem_img : "",
                  .name = guild->sGuildName,
                  .detail = guild->sName,
                  .score = GetNumberComma(guild->nScore),
                  .isOwn = guild->nGuildSN == UserData::sGuildData->GuildSN});
    }

    // The number of fights is the sum of wins and losses, so 3 wins and 2 losses read as 5.
    static void ShowMember(RankRow& row, const Ptr<RankingData>& member) {
        row.Show({.rank = member->nRanking,
                  .csn = member->nCSN,
                  .picture = member->_heroBaseData ? member->_heroBaseData->excelData.heroIcon : "",
                  .name = member->sName,
                  .detail = GetMsg("GuildRaid_LevelAndFights",
                                   {member->_PlayerLevel, member->nWinCount + member->nLoseCount}),
                  .score = GetNumberComma(member->nScore)});
    }

    // The key is a pointer to a member of RankingData, which lets one search serve nGuildSN and
    // nCSN. When no row has the player's key, the place for the own row says that there is no
    // rank.
    void ShowRanks(const Ranks& ranks, int RankingData::* key, int ownKey,
                   void (*fill)(RankRow&, const Ptr<RankingData>&)) {
        tabScroll->Show<RankRow>(ranks, fill);
        tabScroll->ScrollToTop();
        if (auto own = FirstWith(ranks, key, ownKey))
            tabScroll->ShowOwn<RankRow>(own, fill);
        else
            tabScroll->ShowUnranked();
    }
};

COMPONENT(ZiVuriPopup_GuildRaid_Ranking, MenuScene)
FIELDS(tabScroll) HANDLERS(OnTabValueChanged) NEEDS(tabScroll);
