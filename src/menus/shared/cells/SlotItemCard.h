#pragma once
#include "menus/shared/Card.h"
#include "menus/shared/cells/ItemShowData.h"

class Button;
class Image;
class Label;
class Slider;
class Sprite;
class bl_ToolTipItem;

/// An item, a rune, a gem, a hero as a prize or a piece of one, wherever the menus show it: the kit's
/// `SlotItemCard`. Its tooltip says what it is. Every part is optional.
class SlotItemCard : public Card {
public:
    using ItemShowData = ::ItemShowData;
    using ItemClickHandler = ItemShowData::ItemClickHandler;
    using CheckItemDataHandler = ItemShowData::CheckItemDataHandler;
    using SlotCardCustomHandler = std::function<void(SlotItemCard&)>;

    /// Without data the card is empty. `ischeckshow`: the data knows its card while that is shown.
    void SetCardData(Ptr<ItemShowData> data, bool ischeckshow = false);
    void SetItem(int itemID, int amount = 0) { SetCardData(New<ItemShowData>(itemID, amount)); }
    void SetStack(const Ptr<InventoryData>& stack) { SetCardData(New<ItemShowData>(stack)); }
    void UpdateCardData();  // draws at once
    void SlotUpdate() { MarkDue(); }

    static Ptr<Sprite> IconOf(const InventoryData& item);  // of one that has its row

    void SetCardScale(float scale);
    void SetTooltip(bool isEnable);  // that of a hero is its page of the hero book
    bool CheckDisableHandler();      // whether it is drawn disabled
    void OnClickSlotCard();

    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnLateUpdate() override;

    CheckItemDataHandler checkDisableHandler;
    SlotCardCustomHandler updateCardCustomHandler;  // before it draws
    bool isShowBG = true;
    Ptr<ItemShowData> itemShowData;

    Ref<Object> cardPanel, emptySlotBG;
    Ref<Button> cardButton;
    Ref<Image> bgSlot, topSlot, cardIcon, cardRuneEquip, cardStar, cardelement, cardClass, AddIcon;
    Ref<Label> cardCount, cardName, cardRarity;
    Ref<Object> cardChange, cardSelect, cardCheck, cardNew, minusImage, LockIcon, EventIcon;
    Ref<Object> DisableBG, DisableLock, InactiveBG, sellItem_BG_Panel;
    Ref<Object> shopEffect_blue, shopEffect_purple, shopEffect_red;
    Ref<Object> piecePanel, pieceIndicator;
    Ref<Slider> pieceSlider;
    Ref<Object> cardCustom;  // left to its screen, as the next is
    Ref<Image> customImage;
    Ref<bl_ToolTipItem> tooltipItem;

protected:
    void Draw() override { UpdateCardData(); }

    bool m_tooltip = true;  // is wanted

private:
    void UpdateTooltip();
    bool OpensHeroBook() const;
    void DrawSlot();
    void DrawItem();
    void DrawHero();
    void DrawMarks();

    bool isCheckShow = false;
};
