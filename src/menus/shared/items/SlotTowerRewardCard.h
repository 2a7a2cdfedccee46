#pragma once
#include <functional>
#include <string>

#include "menus/shared/Card.h"

class Label;
class SlotItemCard;

/// A row of a list of rewards, the kit's `SlotTowerRewardCard`: what it is for, the prize, and a stamp or a
/// button to claim it. Without a quest it only shows.
class SlotTowerRewardCard : public Card {
public:
    /// `floor` is what its quest is judged by: the floor that it asks for, or in a tower of the elements the
    /// one that the player has reached.
    void SetCardData(std::string sTitle, int nItemID, int nItemAmount, bool isComplete, int nQuestIndex = 0,
                     int floor = 0);
    void SetUpdate() { MarkDue(); }  // after a claim

    /// Claims the quest.
    std::function<void(int nQuestIndex, SlotTowerRewardCard& card)> slotClickHandler;

protected:
    void Draw() override;
    void OnClickRewardButton();

    Ref<Label> FloorText, RewardText;
    Ref<SlotItemCard> slotItemCard;
    Ref<Object> CompletePanel, RewardButtonPanel;

private:
    std::string m_sTitle;
    int m_nItemID = 0, m_nItemAmount = 0, m_nQuestIndex = 0, m_nFloor = 0;
    bool m_isComplete = false;
};
