#pragma once
#include "menus/production/workshop/ProductionPageBase.h"

class Button;
class Image;
class SlotProductCard;
class SlotRuneInfoCard;

/// What the pages for runes and for gems share. The player chooses a set, then fills the cards from a list: a
/// first tap on an entry shows it, a second one puts it on the first empty card. The cards alone say what is
/// chosen; the marks in the list follow from them.
class ProductionSetPage : public ProductionPageBase {
public:
    void Refresh() override;
    void OnCreate() override;
    void OnDisable() override { OnButton_RuneInfoClose(); }

protected:
    using Entry = Ptr<ItemShowData>;

    virtual void AskForSet() = 0;
    virtual void MakeList(const Recipes::Requirement& least) = 0;  // and scrolls it to its top
    virtual const Items& Entries() const = 0;
    /// Marks an entry of which so many lie on the cards; `IsUsedUp` then says whether it has none to spare.
    virtual void MarkPlaced(ItemShowData& entry, int placed) const = 0;
    virtual bool IsUsedUp(const ItemShowData& entry) const = 0;
    virtual int WorthOf(const ItemShowData& entry) const = 0;  // to the player
    virtual void OnTapUsedUp(const Entry&) {}
    virtual std::string OptionText() const { return {}; }
    virtual int NameOnTheWire(const ItemShowData& placed) const = 0;

    void SetFirst() override;
    void EmptyCards() override;
    void SendProduction() override;
    void OnSetChosen(int toast);
    int SetOfMaterials() const { return Recipe().material_set_type > 0 ? SelectedRuneSet : 0; }
    void CallbackClickItem(Entry entry);
    void CheckRuneListSelected();
    void TakeOff(int isn);

    void OnButton_RuneSet();
    /// With the least, however the list is ordered, and with nothing that is as good as what is made.
    void OnButton_AutoElement();
    void OnButton_Production();
    void OnButton_RuneInfoClose();

    std::vector<Ref<SlotProductCard>> listSlotRuneProduct;
    Ref<SlotRuneInfoCard> runeInfoPanel;
    Ref<SlotItemCard> singleSlotItem;
    Ref<Image> singleFirstImage;
    Ref<Label> before_setRuneText, after_setRuneName, after_setRuneDesc, infoText, subNameText;
    Ref<Object> m_InfoFrame, m_ListPanel, buttonFX;
    Ref<Button> m_AutoButton;

    int SelectedRuneSet = 0;  // stays from recipe to recipe
    int SelectedRuneSlot = 0, SelectedOptionID = 0;

private:
    bool HasChosen() const;
    bool IsBelowProduct(const ItemShowData& entry) const;
    void drawBasicProduction();
    void drawSlotEffect();
    void OnCardEmptied();
    void Pick(const Entry& entry);  // none: nothing is picked
    Ref<SlotProductCard> FirstEmptyCard() const;
    int PlacedOf(int isn) const;

    std::optional<std::pair<int, int>> m_listed;  // the least rarity and stars for which the list was made
    int m_pickedISN = 0;
};
