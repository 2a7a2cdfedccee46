#pragma once
#include "engine/objects/Component.h"

class Image;
class Label;

/// A stone or a bridge of the treasure hunt, and what lies on it.
class TreasureHuntTile : public Component {
public:
    static int BoxOf(bool isGold);  // its item

    void InitUI(bool isStartingPoint, bool isBridge);
    void SetTile(int itemID, int amount);
    void GetReward();  // a hero steps on it

    int m_ItemID = 0, m_Amount = 0;  // 0: nothing

protected:
    Ref<Image> m_tile, m_Icon;
    Ref<Label> m_Count;
    Ref<Object> rewardItemPanel, rewardItemEffect, m_BoxEffect;

private:
    bool IsTreasureBox() const { return m_ItemID == BoxOf(true) || m_ItemID == BoxOf(false); }
    const char* SoundOfReward() const;
};
