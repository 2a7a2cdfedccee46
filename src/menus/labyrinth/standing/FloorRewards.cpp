/*
 * Finds the achievement quests that reward labyrinth floors, tells whether one can be claimed, and
 * lists them in a popup. The claim check and the popup share one filter, so they agree on which
 * floors count. A tap on a card sends the claim, and the reply redraws the list.
 */
#include "menus/labyrinth/standing/FloorRewards.h"

#include "data/ResManagerMessage.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/CardList.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/QuestStatus.h"
#include "menus/shared/items/SlotTowerRewardCard.h"
#include "net/requests/quest/QuestRewards.h"
#include "net/wire/PacketProtocol.h"
#include "state/labyrinth/LabyrinthData.h"
#include "state/labyrinth/LabyrinthStore.h"
#include "util/quest/QuestRules.h"

using ResManagerMessage::GetMsg;

namespace {

using FloorQuest = const DataQuest_Achievement::groupData*;

// Keeps the labyrinth quests whose floor divides by five, in table order: 5 and 10 stay, 7 is
// dropped. The results point into the table's own rows and are valid only as long as those rows
// stay in place.
std::vector<FloorQuest> LabyrinthFloorQuests() {
    constexpr int FLOORS_APART = 5;
    std::vector<FloorQuest> quests;
    for (auto& quest : DataQuest_Achievement::Instance()->GetResEnumerator())
        if (quest.Type() == _tagQUESTTYPE::LABYRINTH_REWARD_QUEST &&
            quest.excelData.require % FLOORS_APART == 0)
            quests.push_back(&quest);
    return quests;
}

}  // namespace

bool HasLabyrinthRewardToClaim() {
    return std::ranges::any_of(LabyrinthFloorQuests(), [](FloorQuest quest) {
        // The best floor counts, not the current one, so a reset of the run takes no claim away.
        // With a best floor of 12, the quests for 5 and 10 qualify until finished, and 15 does
        // not.
        return UserData::sLabyrinthData->nBestLabyrinthFloor >= quest->excelData.require &&
               !ThisPlayer().HasFinished(*quest);
    });
}

/// What every fifth floor gives to who reaches it for the first time.
class ZiVuriPopup_Labyrinth_Reward : public MenuScene {
public:
    void OnCreate() override {
        MenuScene::OnCreate();
        OnReply(this, PacketProtocol::EINTERCLIENT::IC_QuestReward, &MenuScene::Redraw);
    }

protected:
    void Draw() override {
        constexpr int BEST_FLOOR = 40386;
        UtilFunction::SetUI_Text(m_BestText,
                                 GetMsg(BEST_FLOOR, {UserData::sLabyrinthData->nBestLabyrinthFloor}));
        std::vector<FloorQuest> quests = LabyrinthFloorQuests();
        std::vector<DataQuest_Achievement::Row> rows;
        for (FloorQuest quest : quests) rows.push_back(quest->excelData);
        m_FirstScrollRect->Show<SlotTowerRewardCard>(rows, ShowFloor);
        // Scrolls to the first unfinished quest, whether or not its floor has been reached. With 5
        // and 10 finished the index is 2, the row of floor 15. When all are finished it equals the
        // number of rows.
        auto next =
            std::ranges::find_if(quests, [](auto quest) { return !ThisPlayer().HasFinished(*quest); });
        m_FirstScrollRect->ScrollTo(static_cast<int>(next - quests.begin()));
    }

    Ref<CardList> m_FirstScrollRect;
    Ref<Label> m_BestText;

private:
    static void ShowFloor(SlotTowerRewardCard& card, const DataQuest_Achievement::Row& row) {
        constexpr int FLOOR = 40387;
        // The handler gets the quest's index from the card and captures nothing, so it does not
        // depend on `row` or the popup.
        card.slotClickHandler = [](int quest, SlotTowerRewardCard&) {
            NetworkManager::SendPacket_QuestReward(quest);
        };
        card.SetCardData(GetMsg(FLOOR, {row.require}), row.rewarditem, row.count, false, row.index,
                         row.require);
    }
};

COMPONENT(ZiVuriPopup_Labyrinth_Reward, MenuScene)
FIELDS(m_FirstScrollRect, m_BestText) NEEDS(m_FirstScrollRect);
