#pragma once
#include "menus/shared/MenuScene.h"
#include "menus/shop/StoreCard.h"

class Button;
class CardList;
class Countdown;
class ItemInfoPanel;
class Typewriter;

/// What the silver store and the crystal store share: a keeper, places to choose from, and a button to buy.
class StorePopup : public MenuScene {
public:
    void OnEnable() override;

protected:
    virtual void Buy(int id) = 0;
    virtual void Unlock(const StoreSlot&) {}
    void ShowSlots(const std::vector<StoreSlot>& slots, int moneyID);
    void OnButtonBuy();
    void OnButtonCancel();

    Ref<CardList> m_List;
    Ref<ItemInfoPanel> m_ItemInfoPanel;
    Ref<Object> m_Keeper;
    Ref<Typewriter> m_Balloon;
    Ref<Countdown> m_RemainTime;
    Ref<Label> m_Balance;
    Ref<Button> m_BuyButton;

private:
    StoreSlot m_selected;
};
