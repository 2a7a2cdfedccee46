/*
 * Shows the snowball rankings in tabs and, on the tab that has no ranking, the rewards for each
 * range of ranks. Opening the popup requests the rankings, and the reply triggers a redraw from
 * the stored collection. Draw picks the list by the selected tab. ShowRanking sorts a copy of the
 * rows and may add one for the player, which ShowThrower then turns into a cell. ShowRewards fills
 * its cards straight from the reward table.
 */
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/DataItem_Item.h"
#include "data/item/events/DataItem_Event_Throw_Rank_Reward.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/events/minigames/snow/SnowRankingSummary.h"
#include "menus/shared/CardList.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "menus/shared/ranking/RankRow.h"
#include "net/NetworkManager.h"
#include "net/requests/event/StagedGames.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/event/EventSnowData.h"
#include "state/event/EventStore.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"
#include "state/social/FriendData.h"
#include "state/social/SocialStore.h"
#include "ui/Medals.h"
#include "ui/choices/UITabControl.h"

using ResManagerMessage::GetMsg;

/// What a range of ranks gets.
class ThrowEventRewardCard : public Component {
public:
    void SetCardData(const DataItem_Event_Throw_Rank_Reward::Row* row) {
        constexpr int ITEMS = 4, FIRST_BY_PERCENT = 100;
        // The worst rank of the range decides the medal and is the number that each form of the
        // text contains.
        int worst = row->Rank_Max_Range;
        UtilFunction::SetUI_ImageEnabled(rankingImage, MedalOf(worst));
        // From index 100 on, the limit is kept in hundredths of a percent: 500 is shown as 5, and
        // 550 as well, since the division drops the rest. Below that, a text with a second
        // placeholder gets both ends of the range, and any other text only the worst rank.
        if (row->Rank_index >= FIRST_BY_PERCENT)
            rankingText->SetText(GetMsg(row->Rank_Text, {worst / 100}));
        else if (GetMsg(row->Rank_Text).find("{1}") != std::string::npos)
            rankingText->SetText(GetMsg(row->Rank_Text, {row->Rank_Min_Range, worst}));
        else
            rankingText->SetText(GetMsg(row->Rank_Text, {worst}));

        std::vector<std::pair<int, int>> rewards;
        // The columns are looked up by name, from Rank_Reward_item1 to Rank_Reward_item4. A slot
        // whose item isn't in the item table is left out, so the cards close up without a gap.
        for (int n = 1; n <= ITEMS; ++n)
            if (int item = *FieldOf<int>(*row, Format("Rank_Reward_item{0}", n)); RowOf<DataItem_Item>(item))
                rewards.emplace_back(item, *FieldOf<int>(*row, Format("Rank_Reward_count{0}", n)));
        ShowCells(m_SlotItemCard->GetObject().Parent(), m_SlotItemCard, rewards,
                  [](SlotItemCard& card, std::pair<int, int> reward) {
                      card.SetItem(reward.first, reward.second);
                  });
    }

protected:
    Ref<Image> rankingImage;
    Ref<Label> rankingText;
    Ref<SlotItemCard> m_SlotItemCard;
};

COMPONENT(ThrowEventRewardCard, Component)
FIELDS(rankingImage, rankingText, m_SlotItemCard) NEEDS(rankingText, m_SlotItemCard);

/// The snowball season's rankings, a tab for each of their categories, and what the ranks get.
class ZiVuriPopup_ThrowEventRank : public MenuScene {
public:
    void OnCreate() override {
        MenuScene::OnCreate();
        OnSuccess(this, PacketProtocol::EINTERCLIENT::IC_EventSnowRanking, &MenuScene::Redraw);
    }
    void OnSet(const Value& data) override {
        MenuScene::OnSet(data);
        // Asks anew each time the popup is set; the handler from OnCreate redraws when the answer
        // is there.
        NetworkManager::SendPacket_EventSnowRanking();
    }

protected:
    void Draw() override;

    Ref<UITabControl> m_TabGroup;
    Ref<CardList> m_scrollView_Ranking, m_scrollView_Reward;

private:
    // The rows come by value because they are sorted and added to, which must not change the
    // stored ranking.
    void ShowRanking(int category, std::vector<Ptr<EventSnowRankingData>> rows);
    void ShowRewards();
};

COMPONENT(ZiVuriPopup_ThrowEventRank, MenuScene)
FIELDS(m_TabGroup, m_scrollView_Ranking, m_scrollView_Reward)
NEEDS(m_TabGroup, m_scrollView_Ranking, m_scrollView_Reward);

/// The player, as long as no ranking has a row of theirs. Empty without a hero who stands for them.
static Ptr<EventSnowRankingData> UnrankedThrower() {
    const CharacterData& me = *UserData::sCharacterData;
    // The defending hero lends the row its picture. Callers must expect an empty result when that
    // hero has no data.
    auto face = UserData::dHeroDatas->GetData(me.DefenderHero);
    if (!face) return {};
    auto row = New<EventSnowRankingData>();
    row->nCSN = me.CSN;
    row->sName = me.Name;
    row->nHeroIndex = face->HeroID;
    row->nPlayerExp = me.PlayerExp;
    // Called once the hero and the experience are filled in: ShowThrower reads _heroBaseData and
    // _PlayerLevel, which are not assigned here.
    row->FindBaseData();
    return row;
}

static void ShowThrower(RankRow& cell, const Ptr<EventSnowRankingData>& row) {
    // Without a score the cell shows a score of 0 and leaves out the percentage.
    bool hasScore = row->nNum > 0 && row->nScore > 0;
    cell.Show({.rank = row->nRanking,
               .csn = row->nCSN,
               .picture = row->_heroBaseData ? row->_heroBaseData->excelData.heroIcon : "",
               .name = row->sName,
               .detail = Format("Lv.{0}   {1}", row->_PlayerLevel,
                                hasScore ? SnowRankingSummary::TopPercentText(row->nRanking) : ""),
               .score = SnowRankingSummary::ScoreText(hasScore ? row->nScore : 0)});
}

void ZiVuriPopup_ThrowEventRank::Draw() {
    // A null result marks the reward tab, so exactly one of the two lists is visible.
    auto ranking =
        UserData::sEventSnowRankingDataCollection->GetEventSnowRankingDatas(m_TabGroup->Selected());
    UtilFunction::SetUI_ActiveSelf(m_scrollView_Ranking, ranking != nullptr);
    UtilFunction::SetUI_ActiveSelf(m_scrollView_Reward, !ranking);
    ranking ? ShowRanking(m_TabGroup->Selected(), ranking->Datas) : ShowRewards();
}

void ZiVuriPopup_ThrowEventRank::ShowRanking(int category, std::vector<Ptr<EventSnowRankingData>> rows) {
    using enum EventSnowRankingDataCollection::eCategory;
    constexpr int IN_NO_GUILD = 21639;
    // Stable, so that equal ranks keep the order they came in.
    std::ranges::stable_sort(rows, {}, &EventSnowRankingData::nRanking);
    bool hasThrown = UserData::sEventSnowData->nTotalScore > 0;
    bool lacksGuild = category == GuildRanking && UserData::sCharacterData->GuildSN < 1;
    bool lacksFriends =
        category == FriendRanking && UserData::dFriendDatas->GetStatusCount(_tagFRIENDSTATUS::ACCEPTED) < 1;
    // The player's own row is only ever added among guild members or friends, and only if there
    // are some.
    bool isAmongOwn = category != WorldRanking && !lacksGuild && !lacksFriends;

    // An empty list gets the player's row only if they have thrown; otherwise the empty text
    // explains more. A list with rows gets it whenever the collection has no row of theirs, even
    // if they haven't thrown.
    bool lacksOwnRow =
        rows.empty() ? hasThrown : !UserData::sEventSnowRankingDataCollection->GetEventSnowMyRankingData();
    // Added after the sort, so that the unranked player stands last whatever the row's nRanking
    // says.
    if (auto own = isAmongOwn && lacksOwnRow ? UnrankedThrower() : nullptr) rows.push_back(own);
    // The first reason that fits wins: a player who hasn't thrown reads that even without a guild.
    // The world tab never says it, and a missing friend has no text of its own.
    m_scrollView_Ranking->SetEmptyText(GetMsg(category != WorldRanking && !hasThrown
                                                  ? SnowRankingSummary::NOT_THROWN_YET
                                              : lacksGuild ? IN_NO_GUILD
                                                           : SnowRankingSummary::BEING_COUNTED));
    m_scrollView_Ranking->Show<RankRow>(rows, ShowThrower);
    m_scrollView_Ranking->ScrollToTop();
}

void ZiVuriPopup_ThrowEventRank::ShowRewards() {
    std::vector<const DataItem_Event_Throw_Rank_Reward::Row*> rows;
    // Taken by reference, since the pointers collected here must lead into the table and not to a
    // copy that ends with the loop step.
    for (auto& row : DataItem_Event_Throw_Rank_Reward::Instance()->GetResEnumerator())
        rows.push_back(&row.excelData);
    m_scrollView_Reward->Show<ThrowEventRewardCard>(rows, &ThrowEventRewardCard::SetCardData);
}
