#pragma once
#include "menus/shared/MenuScene.h"
#include "util/item/Recipes.h"

class CardList;
class ProductionPageBase;
class SlotProductionCategoryCard;
class Typewriter;

/// The workshop: its categories, their recipes, and the page on which the chosen one is made. Opened again,
/// it is where it was left.
class ZiVuriScreen_Production : public MenuScene {
public:
    /// The smith, who stands where a page has no list.
    void SetActiveSpine(bool bActive);

    void OnCreate() override;

protected:
    void Draw() override;
    void OnButtonSpine();

    Ref<Object> m_categoryTabMenuParent;
    Ref<SlotProductionCategoryCard> m_prefabTabMenu;
    Ref<CardList> m_ProductionscrollView;
    std::vector<Ref<ProductionPageBase>> m_pages;  // the hero page, the rune page, the gem page
    Ref<Object> m_goSpinePanel;
    Ref<Typewriter> m_BalloonText;

private:
    void MakeMainTab();
    void DrawRecipes();
    void OnSelectCategoryTab(int nCategoryTabIndex);
    void SelectDefaultRecipe();
    void OnSelectProductionTab(int nProductionIndex);
    void OpenProductionPage(_tagProduction_MaterialType type);
    void OnRenewed();

    std::vector<int> m_categories, lProductionDatas;  // their keys; the recipes of the chosen one
    int m_selectCategoryTabIndex = -1, m_selectProduction = 0;
    Ref<ProductionPageBase> m_page;
    bool m_hasSpoken = false;
};
