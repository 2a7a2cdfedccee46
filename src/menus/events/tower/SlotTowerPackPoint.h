#pragma once
#include "data/quest/DataQuest_Achievement.h"
#include "menus/shared/Card.h"
#include "state/quest/QuestData.h"

class Label;
class SlotItemCard;

/// A threshold of the tower pack, with its free reward and those for its buyers.
class SlotTowerPackPoint : public Card {
public:
    struct SlotShowData {
        int nPoint = 0, nNextPoint = 0;  // the next higher one; 0 at the top
        int nTotalPoint = 0;             // the player's
        DataQuest_Achievement::Quest freeRewardQuestData, payRewardQuestData;  // the second may be missing
        bool isOwned = false, isLowest = false;

        _tagQUESTSTATUS Status(bool isFree) const;
    };

    void SetCardData(const SlotShowData& data);

protected:
    void Draw() override;
    void OnClickFreeReward() { Claim(true); }
    void OnClickPayReward() { Claim(false); }

    Ref<Label> m_pointText;
    Ref<Object> m_NextLine, m_NextLineLit, m_CurrentOn, m_CurrentFocus, m_payPanel;
    Ref<SlotItemCard> m_freeReward, m_payReward, m_paySubReward;
    Ref<Object> m_freeRewardComplete, m_freeRewardButton, m_payRewardButton;
    std::vector<Ref<Object>> m_payRewardComplete, m_payRewardLock;

private:
    void Claim(bool isFree);

    SlotShowData slotShowData;
};
