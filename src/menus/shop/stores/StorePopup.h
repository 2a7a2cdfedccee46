#pragma once
#include "menus/shared/MenuScene.h"
#include "menus/shop/stores/StoreCard.h"

class CardList;
class Countdown;
class HeroInfoPanel;
class ItemInfoPanel;
class PriceButton;
class RuneInfoPanel;
class Typewriter;

/// What the silver store and the crystal store share: a keeper, places to choose from, and in the keeper's
/// place what was chosen, with the button that buys it.
class StorePopup : public MenuScene {
public:
    void OnEnable() override;

protected:
    virtual void Buy(int) {}
    virtual void Unlock(const StoreSlot&) {}
    void ShowSlots(const std::vector<StoreSlot>& slots);
    /// One of these lines by chance, which it answers with; 0 when there is none.
    int SayOneOf(const std::vector<int>& lines);
    void OnGoodsChanged();
    void OnButtonBuy();
    void OnButtonCancel();

    Ref<Object> m_ContentPanel, m_Keeper, m_ButtonPanel;
    Ref<CardList> m_List;
    Ref<ItemInfoPanel> m_ItemInfoPanel;
    Ref<RuneInfoPanel> m_RuneInfoPanel;
    Ref<HeroInfoPanel> m_HeroInfoPanel;
    Ref<Typewriter> m_Balloon;
    Ref<Countdown> m_RemainTime;
    Ref<Label> m_SilverText, m_CrystalText;
    Ref<PriceButton> m_BuyButton;

    bool m_hasNews = true;  // the keeper says something at the next drawing

private:
    void CallbackClickItem(const StoreSlot& slot);
    void DrawItemInfo();

    StoreSlot m_selected;
};
