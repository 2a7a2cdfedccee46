/*
 * Drives a choice in three steps: a category tab, a recipe of that category, and the page that
 * makes the recipe's material type. Picking a tab collects the recipe keys and picks a default
 * recipe, which redraws the list, switches the page and hands it the recipe. The chosen tab and
 * recipe live in members, so a plain redraw keeps both. A reply to a production redraws the recipe
 * cards alone, while a renewal goes back to the default recipe.
 */
#include "menus/production/workshop/ZiVuriScreen_Production.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/main/production/DataMain_Production.h"
#include "engine/base/Random.h"
#include "engine/objects/ComponentClass.h"
#include "framework/AudioController.h"
#include "framework/elements/UiElements.h"
#include "menus/production/workshop/ProductionPageBase.h"
#include "menus/production/workshop/SlotProductionCard.h"
#include "menus/shared/CardList.h"
#include "menus/shared/Typewriter.h"
#include "net/requests/shop/Production.h"
#include "net/wire/PacketProtocol.h"
#include "ui/popups/Ask.h"

using ResManagerMessage::GetMsg;
using enum PacketProtocol::EINTERCLIENT;

COMPONENT(ZiVuriScreen_Production, MenuScene)
FIELDS(m_categoryTabMenuParent, m_prefabTabMenu, m_ProductionscrollView, m_pages, m_goSpinePanel,
       m_BalloonText)
HANDLERS(OnButtonSpine)
NEEDS(m_categoryTabMenuParent, m_prefabTabMenu, m_ProductionscrollView, m_BalloonText);

void ZiVuriScreen_Production::OnCreate() {
    MenuScene::OnCreate();
    // Tabs are known by their place in this list, not by the category key, so the order of the
    // table is the order of the tabs.
    for (auto& row : DataMain_Production::Instance()->GetResEnumerator())
        m_categories.push_back(row.excelData.production_category);
    OnReply(this, IC_ItemProduction, &ZiVuriScreen_Production::DrawRecipes);
    OnReply(this, IC_ItemProductionResetDate, &ZiVuriScreen_Production::OnRenewed);
    OnSuccess(this, {IC_UpdateValue, IC_HeroLock, IC_ChangeDefenderHero}, &MenuScene::Redraw);
}

void ZiVuriScreen_Production::Draw() {
    // The index is -1 until a first tab is picked. Picking it draws tabs, recipes and page by
    // itself, hence the early return.
    if (m_selectCategoryTabIndex < 0 && !m_categories.empty()) return OnSelectCategoryTab(0);
    MakeMainTab();
    DrawRecipes();
    if (m_page) m_page->Refresh();
}

// Categories

void ZiVuriScreen_Production::MakeMainTab() {
    ShowCells(m_categoryTabMenuParent, m_prefabTabMenu, m_categories,
              [this](SlotProductionCategoryCard& tab, int category, int place) {
                  tab.SetUI(category, place == m_selectCategoryTabIndex);
                  tab.chosen = Safe([this, place] {
                      AudioController::PlayEffect("RUNE_product_ui_category");
                      OnSelectCategoryTab(place);
                  });
              });
}

void ZiVuriScreen_Production::OnSelectCategoryTab(int nCategoryTabIndex) {
    constexpr int TAB_OF_LATENT_ITEM = 2, NEW_STOCK_HAS_COME = 22634;
    // The new index is stored before the tabs are drawn, as they compare their place with it. A
    // tap on the open tab ends here and keeps the chosen recipe.
    if (std::exchange(m_selectCategoryTabIndex, nCategoryTabIndex) == nCategoryTabIndex) return;
    // The question does not hold up the switch: the tab and its default recipe are drawn below at
    // once, and the reply to a renewal arrives in OnRenewed.
    if (nCategoryTabIndex == TAB_OF_LATENT_ITEM && NetworkManager::CheckShow_Production())
        Ask(this, GetMsg(NEW_STOCK_HAS_COME), NetworkManager::SendPacket_ItemProductionResetDate);
    MakeMainTab();
    SelectDefaultRecipe();
}

// The index does not change here, so OnSelectCategoryTab would return early; its last two steps
// are run directly instead.
void ZiVuriScreen_Production::OnRenewed() {
    MakeMainTab();
    SelectDefaultRecipe();
}

// Recipes

void ZiVuriScreen_Production::SelectDefaultRecipe() {
    // A tab must have been chosen by now: -1 cast to size_t is out of range, and at() would throw.
    int category = m_categories.at(static_cast<size_t>(m_selectCategoryTabIndex));
    lProductionDatas.clear();
    for (auto& row : DataMain_Production_List::Instance()->GetResEnumerator())
        if (row.excelData.production_category == category)
            lProductionDatas.push_back(row.excelData.production_index);

    int recipe = RowOf<DataMain_Production>(category)->excelData.default_list;
    // The default from the table holds only if it belongs to this category. With recipes 11 and 12
    // and a default of 30, recipe 11 is taken; with no recipes, 0.
    if (!std::ranges::count(lProductionDatas, recipe))
        recipe = lProductionDatas.empty() ? 0 : lProductionDatas[0];
    OnSelectProductionTab(recipe);
    m_ProductionscrollView->ScrollToTop();
}

void ZiVuriScreen_Production::DrawRecipes() {
    m_ProductionscrollView->Show<SlotProductionCard>(
        lProductionDatas, [this](SlotProductionCard& card, int recipe) {
            card.SetCardData(recipe, recipe == m_selectProduction);
            card.chosen = Safe([this, recipe] {
                if (recipe == m_selectProduction) return;
                AudioController::PlayEffect("RUNE_product_ui_category");
                OnSelectProductionTab(recipe);
            });
        });
}

void ZiVuriScreen_Production::OnSelectProductionTab(int nProductionIndex) {
    using Type = _tagProduction_MaterialType;
    // Stored before DrawRecipes, because the cards compare themselves with it to show which one is
    // chosen.
    m_selectProduction = nProductionIndex;
    DrawRecipes();
    auto needs = RowOf<DataMain_Production_Material>(nProductionIndex);
    // A recipe without a material row counts as NONE. If no page makes that type, m_page stays
    // null and the recipe is handed to nobody.
    OpenProductionPage(needs ? static_cast<Type>(needs->excelData.material_type) : Type::NONE);
    if (m_page) m_page->SetPage_Production(*this, nProductionIndex);
}

void ZiVuriScreen_Production::OpenProductionPage(_tagProduction_MaterialType type) {
    // Cleared first, so that a type without a page does not leave the former page to be refreshed
    // by Draw. The loop runs to its end because the pages that do not match must be hidden.
    m_page = nullptr;
    for (auto& page : m_pages) {
        page->GetObject().SetActive(page->Makes(type));
        if (page->Makes(type)) m_page = page;
    }
}

// The smith

void ZiVuriScreen_Production::SetActiveSpine(bool bActive) {
    UtilFunction::SetUI_ActiveSelf(m_goSpinePanel, bActive);
    // The flag is touched only when the smith is shown, so hiding him beforehand does not use up
    // his greeting. After that he speaks when tapped.
    if (bActive && !std::exchange(m_hasSpoken, true)) OnButtonSpine();
}

void ZiVuriScreen_Production::OnButtonSpine() {
    constexpr int LINES[] = {22566, 22567, 22568, 22569, 22570};
    m_BalloonText->Say(GetMsg(LINES[Random::Range(0, static_cast<int>(std::size(LINES)))]));
}
