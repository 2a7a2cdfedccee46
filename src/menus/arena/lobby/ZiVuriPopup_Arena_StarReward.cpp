/*
 * Lists the steps of the star reward table, each with its item, count and whether the player's
 * stars reach it, and scrolls to the first step still ahead.
 */
#include "data/ResManagerMessage.h"
#include "data/quest/DataQuest_Arena_Star_Reward.h"
#include "engine/objects/ComponentClass.h"
#include "menus/shared/CardList.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/items/SlotTowerRewardCard.h"
#include "state/arena/ArenaData.h"
#include "state/arena/ArenaStore.h"

/// All that the week's stars give.
class ZiVuriPopup_Arena_StarReward : public MenuScene {
protected:
    void Draw() override {
        std::vector<StructResource::stDataQuest_Arena_Star_Reward> steps;
        for (auto& step : DataQuest_Arena_Star_Reward::Instance()->GetResEnumerator())
            steps.push_back(step.excelData);
        m_ScrollRect->Show<SlotTowerRewardCard>(steps, [](SlotTowerRewardCard& card, const auto& step) {
            card.SetCardData(ResManagerMessage::GetMsg("Arena_Stars", {step.require}), step.rewarditem,
                             step.count, UserData::sArenaData->nArenaStar >= step.require);
        });
        auto isReached = [](auto& step) { return UserData::sArenaData->nArenaStar >= step.require; };
        // The number of steps reached is also the index of the next one, provided the table rises
        // by require. With 23 stars and steps at 10, 20 and 30 it is 2, the place of the 30.
        m_ScrollRect->ScrollTo(static_cast<int>(std::ranges::count_if(steps, isReached)));
    }

    Ref<CardList> m_ScrollRect;
};

COMPONENT(ZiVuriPopup_Arena_StarReward, MenuScene) FIELDS(m_ScrollRect) NEEDS(m_ScrollRect);
