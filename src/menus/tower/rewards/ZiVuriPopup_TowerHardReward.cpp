/*
 * Shows the first rewards of the hard tower's floors beside the ranking tiers of its season. Draw
 * builds both lists from the floors, the tier table and the player's stored ranking, which must
 * have come before the popup opens. A claim goes out from a reward row, and its reply calls
 * Redraw, which also scrolls on to the next reward that is not finished.
 */
#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/quest/DataQuest_Achievement.h"
#include "data/stage/DataStage_Tower_Rank.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/CardList.h"
#include "menus/shared/Cells.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/Replies.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "menus/tower/TowerMode.h"
#include "menus/tower/rewards/RewardRows.h"
#include "net/wire/PacketProtocol.h"
#include "state/social/RankingData.h"
#include "state/social/RankingStore.h"
#include "ui/UIScreenSprite.h"
#include "util/quest/QuestRules.h"
#include "util/stage/FloorText.h"
#include "util/stage/TowerSeasons.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// A tier of the season's ranking, with what it gives.
class SlotTowerHardRewardCard : public Component {
public:
    void SetCardData(const DataStage_Tower_Rank::Row& tier, bool isSelected) {
        constexpr int TIER = 21540, TOP_PERCENT = 23553;
        SetUI_ImageEnabled(gradeImage, ResManager::GetResSprite(tier.rank_image));
        SetUI_ImageEnabled(gradeRoman, ResManager::GetResSprite(tier.rank_image_roman));
        SetUI_Text(gradeText, GetMsg(TIER, {tier.rank_text}));
        // rank_prob_max is in tenths of a percent, so 50 is shown as 5.
        SetUI_Text(gradeScore, GetMsg(TOP_PERCENT, {tier.rank_prob_max / 10}));
        SetUI_ActiveSelf(arena_my_list, isSelected);
        // The second reward is put first on the card. Those without an item or with an amount
        // below 1 are then dropped, so no empty cell is made.
        std::vector<TowerFloor::Prize> prizes{{tier.season_reward2_index, tier.season_reward2_index_count},
                                              {tier.season_reward1_index, tier.season_reward1_index_count}};
        std::erase_if(prizes, [](auto prize) { return !prize || prize.amount < 1; });
        ShowCells(rewardItemParent, m_itemCard, prizes, [](SlotItemCard& card, TowerFloor::Prize prize) {
            card.SetItem(prize.item, prize.amount);
        });
    }

protected:
    Ref<Image> gradeImage, gradeRoman;
    Ref<Label> gradeText, gradeScore;
    Ref<Object> rewardItemParent, arena_my_list;
    Ref<SlotItemCard> m_itemCard;
};

/// The first rewards of the hard tower's floors, which are claimed here, and those of its seasons.
class ZiVuriPopup_TowerHardReward : public MenuScene {
public:
    void OnCreate() override {
        MenuScene::OnCreate();
        OnReply(this, PacketProtocol::EINTERCLIENT::IC_QuestReward, &MenuScene::Redraw);
    }

protected:
    void Draw() override {
        std::vector<TowerRewardRow> rows;
        // Takes every fifth floor that has a quest. Floor 45 gets a plain row and floor 50 a grand
        // one.
        for (auto& floor : FloorsOf(TowerMode::HardNow()))
            if (floor.number % 5 == 0 && floor.quest > 0)
                rows.push_back({.title = FloorText(floor.number),
                                .prize = floor.firstReward,
                                .isGrand = floor.number % 50 == 0,
                                .quest = floor.quest,
                                .floor = floor.number});
        ShowTowerRewardRows(*m_FirstScrollRect, rows);
        // Finds the first reward still to be finished. A quest without a row is passed over, and
        // if nothing is left, the place equals the number of rows.
        auto next = std::ranges::find_if(rows, [](auto& row) {
            auto quest = RowOf<DataQuest_Achievement>(row.quest);
            return quest && !ThisPlayer().HasFinished(*quest);
        });
        m_FirstScrollRect->ScrollTo(static_cast<int>(next - rows.begin()));
        DrawTiers();
    }

    Ref<CardList> m_FirstScrollRect, m_ScrollRect;

private:
    void DrawTiers() {
        float percent = TowerSeasons::TopPercent(UserData::sMyTowerHardRankingData->nRanking,
                                                 UserData::nTowerHardTotalRankingCount);
        std::vector<DataStage_Tower_Rank::Row> tiers;
        for (auto& tier : DataStage_Tower_Rank::Instance()->GetResEnumerator())
            tiers.push_back(tier.excelData);
        // Both sides are compared in percent. With limits of 10, 50 and 100 and a player at 3.2,
        // the first tier ends at 1 and the second at 5, so the second is the player's own. The
        // tiers must therefore come with the smallest limit first. A percentage of 0 fits no tier.
        auto covers = [=](auto& tier) {
            return percent > 0 && percent <= static_cast<float>(tier.rank_prob_max) / 10;
        };
        // If no tier fits, this is the number of tiers, which equals no card's place, so none is
        // marked.
        auto own = std::ranges::find_if(tiers, covers) - tiers.begin();
        m_ScrollRect->Show<SlotTowerHardRewardCard>(
            tiers, [=](SlotTowerHardRewardCard& card, const DataStage_Tower_Rank::Row& tier, int place) {
                card.SetCardData(tier, place == own);
            });
    }
};

COMPONENT(SlotTowerHardRewardCard, Component)
FIELDS(gradeImage, gradeRoman, gradeText, gradeScore, rewardItemParent, arena_my_list, m_itemCard)
NEEDS(rewardItemParent, m_itemCard);

COMPONENT(ZiVuriPopup_TowerHardReward, MenuScene)
FIELDS(m_FirstScrollRect, m_ScrollRect) NEEDS(m_FirstScrollRect, m_ScrollRect);
