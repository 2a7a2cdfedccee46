/*
 * Shows two lists side by side: the rewards on every fifth floor of the chosen element's tower,
 * and the quests for the floors cleared in the element towers together. Draw fills both from the
 * present progress and scrolls each to what comes next. Only the second list has something to
 * claim, so the reply to a claim refreshes that one alone and leaves the first where the player
 * has scrolled it.
 */
#include "data/ResManagerMessage.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/CardList.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/QuestStatus.h"
#include "menus/shared/Replies.h"
#include "menus/tower/TowerMode.h"
#include "menus/tower/rewards/RewardRows.h"
#include "net/wire/PacketProtocol.h"
#include "state/quest/QuestData.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// What every fifth floor of the chosen element's tower gives, and what is claimed for the floors of all
/// five.
class ZiVuriPopup_TowerElementReward : public MenuScene {
public:
    void OnCreate() override {
        MenuScene::OnCreate();
        OnReply(this, PacketProtocol::EINTERCLIENT::IC_QuestReward,
                &ZiVuriPopup_TowerElementReward::RefreshTotals);
    }

protected:
    void Draw() override {
        DrawFloors(TowerMode::Chosen());
        DrawTotals();
    }

    Ref<Object> GamePopup, TotalRewardPanel;
    Ref<CardList> m_ElementScrollRect, m_TotalScrollRect;
    Ref<Label> ElementNameText, TotalText;
    Ref<Image> ElementImage;

private:
    static constexpr int FLOORS = 23627;

    void RefreshTotals() { m_TotalScrollRect->Refresh(); }

    void DrawFloors(TowerMode mode) {
        constexpr int NAME_OF_WATER = 23635, STEP = 5;
        constexpr const char* EMBLEMS[] = {"i_tower_top_water", "i_tower_top_fire", "i_tower_top_wood",
                                           "i_tower_top_light", "i_tower_top_dark"};
        if (!mode.IsElement()) return;
        // Before the first win the popup speaks of floor 1 instead of 0. No reward is marked as
        // received by this, as the first one comes at floor 5.
        int reached = std::max(mode.ClearedFloors(), 1);
        // Element() counts from 1: element 2 takes message 23636 and EMBLEMS[1]. A sixth element
        // would need an emblem and a message of its own.
        SetUI_Text(ElementNameText, GetMsg(NAME_OF_WATER + mode.Element() - 1, {reached}));
        ElementImage->SetSprite(EMBLEMS[mode.Element() - 1]);
        std::vector<TowerRewardRow> rows;
        for (auto& floor : FloorsOf(mode))
            if (floor.number % STEP == 0 && floor.reward)
                rows.push_back({.title = GetMsg(FLOORS, {floor.number}),
                                .prize = floor.reward,
                                .isReceived = reached >= floor.number});
        ShowTowerRewardRows(*m_ElementScrollRect, rows);
        // The rows count from 0, so 12 floors reached give 12 / 5 = 2, the row of floor 15, if
        // every fifth floor has a reward.
        m_ElementScrollRect->ScrollTo(reached / STEP);
    }

    void DrawTotals() {
        constexpr int ALL_TOWERS = 23634;
        constexpr float WIDTH_OF_ONE_LIST = 460;
        int sum = std::max(ClearedElementFloors(), 1);
        auto quests = ElementTotalQuests();
        std::vector<TowerRewardRow> rows;
        for (auto& quest : quests) {
            auto& row = quest->excelData;
            rows.push_back({.title = GetMsg(FLOORS, {row.require}),
                            .prize = {row.rewarditem, row.count},
                            .quest = row.index,
                            .floor = sum});
        }
        SetUI_ActiveSelf(TotalRewardPanel, !rows.empty());
        // Without quests the second panel is hidden, and the popup shrinks to the width of one
        // list but keeps its height.
        if (rows.empty()) return GamePopup->SetSize({WIDTH_OF_ONE_LIST, GamePopup->Size().y});
        SetUI_Text(TotalText, GetMsg(ALL_TOWERS, {sum}));
        ShowTowerRewardRows(*m_TotalScrollRect, rows);
        // The rows were made in the order of the quests, so a place in one serves for the other.
        // If all are finished, the place equals the number of rows.
        auto next = std::ranges::find_if(
            quests, [](auto& quest) { return StatusOf(*quest) != _tagQUESTSTATUS::FINISH; });
        m_TotalScrollRect->ScrollTo(static_cast<int>(next - quests.begin()));
    }
};

COMPONENT(ZiVuriPopup_TowerElementReward, MenuScene)
FIELDS(GamePopup, TotalRewardPanel, m_ElementScrollRect, m_TotalScrollRect, ElementNameText, TotalText,
       ElementImage)
NEEDS(GamePopup, m_ElementScrollRect, m_TotalScrollRect, ElementImage);
