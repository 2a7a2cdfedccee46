/*
 * Draws the two kinds of cards by which the player finds a recipe: one for the recipe itself with
 * what is left of its limit, and one for its category. Both look up their row by index and take
 * the chosen state from the caller, so a change of selection means setting them again.
 */
#include "menus/production/workshop/SlotProductionCard.h"

#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/main/production/DataMain_Production.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/values/TextHelpers.h"
#include "menus/production/workshop/ProductionPageBase.h"
#include "net/requests/shop/Production.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

COMPONENT(SlotProductionCard, Component)
FIELDS(m_name, m_sub_name, m_periodLimit, m_icon, m_whenChosen) HANDLERS(OnClick);
COMPONENT(SlotProductionCategoryCard, Component)
FIELDS(m_name, m_icon, m_whenChosen, m_reddot) HANDLERS(OnClick) NEEDS(m_name);

constexpr int CATEGORY_OF_GEMS = 2, CATEGORY_OF_LATENT_ITEM = 3;

void SlotProductionCard::SetCardData(int nProductionIndex, bool isChosen) {
    constexpr int LEFT_THIS_MONTH = 22490, LEFT_THIS_WEEK = 22491, WEEK = 7;
    auto row = RowOf<DataMain_Production_List>(nProductionIndex);
    // An unknown index leaves the card exactly as it was, including its chosen mark.
    if (!row) return;
    auto& recipe = row->excelData;
    SetUI_ActiveSelf(m_whenChosen, isChosen);
    SetUI_ImageEnabled(m_icon, ResManager::GetResSprite(recipe.production_first_icon));
    SetUI_Text(m_name, recipe.production_name);
    SetUI_Text(m_sub_name, recipe.production_sub_name);
    SetUI_ActiveSelf(m_sub_name, recipe.production_category == CATEGORY_OF_GEMS ||
                                     recipe.production_category == CATEGORY_OF_LATENT_ITEM);
    // A limit of 0 pieces counts as no limit here, and so does a period other than 7 or 30 days.
    SetUI_ActiveSelf(m_periodLimit, HasLongPeriod(recipe) && recipe.periodlimit_piece != 0);
    // Periods other than a week fall to the monthly text, which does no harm because the label is
    // hidden unless the period is 30. A limit of 5 with 2 made passes 3 and 5.
    SetUI_Text(m_periodLimit, GetMsg(recipe.periodlimit_day == WEEK ? LEFT_THIS_WEEK : LEFT_THIS_MONTH,
                                     {ProductionsLeft(recipe), recipe.periodlimit_piece}));
}

void SlotProductionCategoryCard::SetUI(int nProductionCategory, bool isChosen) {
    auto row = RowOf<DataMain_Production>(nProductionCategory);
    if (!row) return;
    SetUI_ActiveSelf(m_whenChosen, isChosen);
    // The icon of a category that is not chosen has the same name with "_d" at its end.
    SetUI_ImageEnabled(m_icon,
                       ResManager::GetResSprite(row->excelData.category_icon + (isChosen ? "" : "_d")));
    m_name->SetText(row->excelData.category_name);
    m_name->SetColor(HexToColor(isChosen ? "#2b1a05" : "#f3ead2"));
    // The category is compared first, so the check for something to produce runs for that one
    // category and the others never show the dot.
    SetUI_ActiveSelf(
        m_reddot, nProductionCategory == CATEGORY_OF_LATENT_ITEM && NetworkManager::CheckShow_Production());
}
