#pragma once
#include "data/item/ItemTypes.h"
#include "menus/shared/MenuScene.h"
#include "state/hero/HeroShowData.h"

class Button;
class ItemInfoPanel;
class Label;
class RuneDescription;
class TabPageBase;
struct InventoryData;
struct ItemShowData;

/// All that the player has, by kinds. Each tab has a page that says what is chosen; the panel on the left
/// shows that, with what can be done with it. Opened with the number of a tab, from 1.
class ZiVuriPopup_Inventory : public MenuScene {
public:
    /// What a page has chosen; none for nothing. `wearer`: the hero on whom a rune is shown.
    void Callback_Rune(const Ptr<ItemShowData>& rune, const Ptr<HeroShowData>& wearer);
    void Callback_RuneWork(const Ptr<ItemShowData>& gem) { SetLeftPanel(gem, nullptr); }
    void Callback_Item(const Ptr<ItemShowData>& item) { SetLeftPanel(item, nullptr); }
    _tagInventoryTabType nCurTabType() const;

    ZiVuriPopup_Inventory();
    ~ZiVuriPopup_Inventory() override;
    void OnSet(const Value& data) override;

protected:
    void Draw() override;
    void OnTab();
    void OnButton_Blue();
    void OnButton_Red();

    Ref<ItemInfoPanel> m_ItemInfoPanel;
    Ref<RuneDescription> m_RuneInfoPanel;
    Ref<Label> m_EmptyInfoText, m_RuneCount;
    Ref<Button> m_BlueButton, m_RedButton;  // to sell, or to go where it is used; to use it here

private:
    void SetLeftPanel(const Ptr<ItemShowData>& showData, const Ptr<HeroShowData>& heroShowData);
    void DrawButtons();
    void DrawCount();
    _tagInventoryItemType ChosenKind() const;
    Ptr<InventoryData> ChosenStack() const;  // as the player has it; empty when it is gone
    void Sell(const Ptr<InventoryData>& stack);
    void GoSummoning();
    void GoToWorkshop();
    void LeaveFor(const std::string& screen);

    Ptr<ItemShowData> m_chosen;
    Ptr<HeroShowData> m_wearer;
};
