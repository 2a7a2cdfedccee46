#pragma once
#include <functional>

#include "engine/objects/Component.h"

class Label;
class SlotItemCard;

/// One of the prizes that a player can pick, with the share of players who picked it: the kit's
/// `SlotSelectHeroCard`.
class SlotSelectHeroCard : public Component {
public:
    void SetCardData(int ItemID, float Percent, int SelectID, bool bShowPercent);
    void SetPercentColor(std::string_view sHexString);
    void SetSelect(bool isSelect);
    void SetSDisable(bool isDisable);

    std::function<void(int selectID)> m_ClickHandler;
    int m_SelectID = 0, m_ItemID = 0;
    Ref<SlotItemCard> sSlotItemCard;

protected:
    void OnButton();

    Ref<Object> m_Panel, SelectImage, PercentBG, DisableImg;
    Ref<Label> PercentText;
};
