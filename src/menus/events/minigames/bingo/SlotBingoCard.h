#pragma once
#include "engine/objects/Component.h"

class Image;
class SlotItemCard;

/// What can be stamped on the bingo board.
class SlotBingoCard : public Component {
public:
    /// With a delay the stamp comes down then, and is heard; without one it is simply there.
    void SetStamp(bool isComplete, float nCompleteDelay = 0);

protected:
    Ref<Object> m_CompletePanel;
    std::string m_sound;

private:
    Routine DrawComplete(float nCompleteDelay);
};

/// A field; a tap opens the page of its hero.
class SlotBingoHeroCard : public SlotBingoCard {
public:
    void SetCardData(int nHeroID);

protected:
    void OnButton();

    Ref<Image> m_HeroIcon;

private:
    int m_nHeroID = 0;
};

/// What a line gives.
class SlotBingoItemCard : public SlotBingoCard {
public:
    void SetCardData(int nItemID, int nAmount);

protected:
    Ref<SlotItemCard> m_SlotItemCard;
};
