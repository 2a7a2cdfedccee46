#pragma once
#include <optional>

#include "data/main/production/DataMain_Production_Material.h"
#include "engine/objects/Component.h"
#include "state/hero/HeroShowData.h"
#include "util/item/Recipes.h"

class Label;
class PriceButton;
class SlotItemCard;
class ZiVuriScreen_Production;
struct ItemShowData;
struct ProductionMaterialData;

int ProductionsLeft(const Recipes::Recipe& recipe);  // in its present period
bool HasLongPeriod(const Recipes::Recipe& recipe);   // a week or a month: only those are shown as sold out

/// An item that a recipe always takes, with how many the player has of how many.
class SlotFixProduct : public Component {
public:
    void Show(int itemID, int amount, bool isRevealed);

protected:
    Ref<Object> AddPanel;  // until it is revealed
    Ref<SlotItemCard> ItemCard;
    Ref<Label> CountText;
};

/// Base of the workshop's pages: the fixed materials, price and limit of a recipe, and the way to its
/// request.
class ProductionPageBase : public Component {
public:
    virtual bool Makes(_tagProduction_MaterialType type) const = 0;
    void SetPage_Production(ZiVuriScreen_Production& screenProduction, int nProductionIndex);
    /// Draws anew from what the player has now; what was chosen and is gone is let go.
    virtual void Refresh() = 0;

    void OnCreate() override;

protected:
    using Items = std::vector<Ptr<ItemShowData>>;
    using Heroes = std::vector<Ptr<HeroShowData>>;

    virtual void SetFirst() = 0;    // another recipe was chosen
    virtual void EmptyCards() = 0;  // what was on them is used up
    virtual void SendProduction() = 0;

    // Asked for anew each time: another language brings other rows.
    const Recipes::Recipe& Recipe() const;
    const DataMain_Production_Material::groupData& Needs() const;
    size_t ChoiceCount() const;  // runes, gems or heroes that it takes

    void SetActiveSpine(bool bActive);
    void ShowFixedMaterials(bool areRevealed);
    void ShowPrice(bool showsLimit);
    /// None when one of them is lacking; the player has then been offered the shop.
    std::optional<Items> AffordFixedMaterials() const;
    static void TellOfMissingMaterials();
    void AskToProduce(const Items& items, const Heroes& heroes = {});

    std::vector<Ref<SlotFixProduct>> listSlotFixProduct;
    Ref<PriceButton> productionButton;
    Ref<Label> limitText, CompletePanelText;
    Ref<Object> btnCompletePanel, fixProductPanel;
    Ref<Object> m_FirstRow, m_SecondRow;  // of the cards

private:
    void OnProduced();

    Ref<ZiVuriScreen_Production> m_screenProduction;
    int m_recipe = 0;
};
