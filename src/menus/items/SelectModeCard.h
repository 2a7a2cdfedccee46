#pragma once
#include <functional>

#include "menus/shared/Card.h"

class Image;
class Label;
class SlotItemCard;

/// A difficulty to be chosen; that of a rune dungeon shows what its first stage gives. The kit has it.
class SelectModeCard : public Card {
public:
    struct SelectModeCardShowData {
        int nDifficulty = 0;  // without a row the card hides
        bool bCheck = false;
        std::function<void(const SelectModeCardShowData&)> slotClickHandler;
    };
    SelectModeCardShowData itemShowData;  // then `MarkDue`, unless it is about to be shown

    void OnEnable() override { MarkDue(); }

protected:
    void Draw() override;
    void OnClickSlotCard();

    Ref<Image> m_Picture, rewardIcon;
    Ref<Label> ModeName, rewardIconName, rewardIconDesc;
    Ref<Object> selectBG, RewardPanel;
    std::vector<Ref<SlotItemCard>> lSlotItmeList;

private:
    void DrawRewards();
};
