/*
 * Builds one of two reward lists on each draw and hands the rows to the scroll list: rewards of
 * tower floors, or rewards of dice board laps. The flag read in OnSet chooses the source of the
 * rows and also the progress value that the list scrolls to, so the two must stay paired.
 */
#include "data/ResManagerMessage.h"
#include "data/item/events/DataItem_event_Marble.h"
#include "engine/objects/ComponentClass.h"
#include "menus/shared/CardList.h"
#include "menus/shared/MenuScene.h"
#include "menus/tower/TowerMode.h"
#include "menus/tower/rewards/RewardRows.h"
#include "state/event/EventStates.h"
#include "state/event/EventStore.h"
#include "util/stage/FloorText.h"

/// What every tenth floor gives this month. Opened with `false`: what each lap of the dice board gives.
class ZiVuriPopup_TowerReward : public MenuScene {
public:
    void OnSet(const Value& data) override {
        MenuScene::OnSet(data);
        // Opened without a parameter, the popup shows the tower.
        m_isOfTower = Param(data, 0, true);
    }

protected:
    /// It opens at the next one that the player can reach.
    void Draw() override {
        ShowTowerRewardRows(*m_ScrollRect, m_isOfTower ? FloorRewards() : LapRewards());
        // Whole division gives the row: with 37 cleared floors 37 / 10 is 3, which counted from 0
        // is the row of floor 40. This relies on FloorRewards having left out no tenth floor below
        // it.
        m_ScrollRect->ScrollTo(m_isOfTower ? TowerMode::Chosen().ClearedFloors() / 10
                                           : UserData::sEventMarbleData->nCompleteCount);
    }

    Ref<CardList> m_ScrollRect;

private:
    static std::vector<TowerRewardRow> FloorRewards() {
        std::vector<TowerRewardRow> rows;
        for (auto& floor : FloorsOf(TowerMode::Chosen()))
            if (floor.number % 10 == 0 && floor.reward)
                rows.push_back({.title = FloorText(floor.number),
                                .prize = floor.reward,
                                .isGrand = floor.number % 100 == 0});
        return rows;
    }

    static std::vector<TowerRewardRow> LapRewards() {
        constexpr int GOAL = 50;
        std::vector<TowerRewardRow> rows;
        // A set has many slots, but only its slot 50 makes a row, and Set_Index serves as the lap
        // number. With nCompleteCount at 3, the rows of sets 1 to 3 are marked as received.
        for (auto& slot : DataItem_event_Marble::Instance()->GetResEnumerator())
            if (auto& row = slot.excelData; row.Slot_number == GOAL)
                rows.push_back({.title = ResManagerMessage::GetMsg("Dice_LapNumber", {row.Set_Index}),
                                .prize = {row.Reward_item, row.Reward_amount},
                                .isReceived = UserData::sEventMarbleData->nCompleteCount >= row.Set_Index});
        return rows;
    }

    bool m_isOfTower = true;
};

COMPONENT(ZiVuriPopup_TowerReward, MenuScene) FIELDS(m_ScrollRect) NEEDS(m_ScrollRect);
