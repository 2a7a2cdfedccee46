/*
 * Holds what the workshop's pages have in common: access to the rows of the chosen recipe, the
 * drawing of its fixed materials, price and limit, and the steps before a request.
 * SetPage_Production stores the recipe and must run before anything that reads it; then the
 * derived page resets its choice and draws. To produce, a page collects its materials through
 * AffordFixedMaterials and passes them to AskToProduce, which leads to the page's own
 * SendProduction if the player agrees. The reply empties the cards and draws again.
 */
#include "menus/production/workshop/ProductionPageBase.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/ItemID.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/values/Callback.h"
#include "menus/production/workshop/ZiVuriScreen_Production.h"
#include "menus/shared/Prices.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "net/requests/event/Shortcuts.h"
#include "net/wire/PacketProtocol.h"
#include "state/hero/HeroShowData.h"
#include "state/shop/ProductionData.h"
#include "state/shop/ShopStore.h"
#include "ui/overlays/UIToastMsg.h"
#include "ui/popups/Ask.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

COMPONENT(SlotFixProduct, Component) FIELDS(AddPanel, ItemCard, CountText) NEEDS(ItemCard);
COMPONENT(ProductionPageBase, Component)
FIELDS(listSlotFixProduct, productionButton, limitText, CompletePanelText, btnCompletePanel, fixProductPanel,
       m_FirstRow, m_SecondRow);

int ProductionsLeft(const Recipes::Recipe& recipe) {
    auto made = UserData::dProductionRecordDatas->GetData(recipe.production_index);
    // Without a record nothing counts as made. With a limit of 5, a record of 3 leaves 2, and a
    // record of 7 leaves 0 rather than -2.
    return std::max(0, recipe.periodlimit_piece - (made ? made->nAmount : 0));
}

bool HasLongPeriod(const Recipes::Recipe& recipe) {
    return recipe.periodlimit_day == 7 || recipe.periodlimit_day == 30;
}

void SlotFixProduct::Show(int itemID, int amount, bool isRevealed) {
    // An id below 1 stands for an unused place: the slot is hidden and what it last showed stays
    // untouched.
    GetObject().SetActive(itemID > 0);
    if (itemID < 1) return;
    SetUI_ActiveSelf(AddPanel, !isRevealed);
    SetUI_ActiveSelf(ItemCard, isRevealed);
    ItemCard->SetItem(itemID);
    int owned = std::max(0, AmountOwned(itemID));
    // Owning 3 of 5 gives a red 3 before "/5"; owning 5 or more leaves the text in its usual
    // colour. Before the reveal the count is blank.
    SetUI_Text(CountText, isRevealed ? Format(owned < amount ? "<color=#FF0000>{0}</color>/{1}" : "{0}/{1}",
                                              owned, amount)
                                     : "");
}

void ProductionPageBase::OnCreate() {
    OnReply(this, PacketProtocol::EINTERCLIENT::IC_ItemProduction, &ProductionPageBase::OnProduced);
}

void ProductionPageBase::SetPage_Production(ZiVuriScreen_Production& screenProduction, int nProductionIndex) {
    constexpr size_t IN_A_ROW = 4;
    m_screenProduction = &screenProduction;
    m_recipe = nProductionIndex;
    // ChoiceCount reads the rows through m_recipe, so that is set first. No choices hide both
    // rows, one to four show the first, and five or more show both.
    SetUI_ActiveSelf(m_FirstRow, ChoiceCount() > 0);
    SetUI_ActiveSelf(m_SecondRow, ChoiceCount() > IN_A_ROW);
    // Comes before Refresh, which would otherwise draw the choice made for the previous recipe.
    SetFirst();
    Refresh();
}

const Recipes::Recipe& ProductionPageBase::Recipe() const {
    // The row is used without a check, so m_recipe has to name an existing recipe by the time this
    // is called.
    return RowOf<DataMain_Production_List>(m_recipe)->excelData;
}

const DataMain_Production_Material::groupData& ProductionPageBase::Needs() const {
    return *RowOf<DataMain_Production_Material>(m_recipe);
}

void ProductionPageBase::OnProduced() {
    // The cards are emptied first because Refresh draws from what lies on them.
    EmptyCards();
    Refresh();
}

size_t ProductionPageBase::ChoiceCount() const {
    if (Needs().excelData.material_type == static_cast<int>(_tagProduction_MaterialType::FIX_ONLY)) return 0;
    // Entries with an index of 0 are unused places. ProductionSetPage matches cards to the places
    // below this count, so the used entries have to come first in the list.
    return static_cast<size_t>(std::ranges::count_if(
        Needs().listMaterial, [](auto& material) { return material.MaterialIndex > 0; }));
}

void ProductionPageBase::SetActiveSpine(bool bActive) {
    if (m_screenProduction) m_screenProduction->SetActiveSpine(bActive);
}

void ProductionPageBase::ShowFixedMaterials(bool areRevealed) {
    auto& fixed = Needs().listFixMaterial;
    // The first entry alone decides whether the panel shows, so fixed materials must start in the
    // first place.
    SetUI_ActiveSelf(fixProductPanel, fixed.front().MaterialIndex > 0);
    // A page may not have more slots than the list has places: at() throws past the end.
    for (size_t place = 0; place < listSlotFixProduct.size(); ++place)
        listSlotFixProduct[place]->Show(fixed.at(place).MaterialIndex, fixed[place].MaterialAmount,
                                        areRevealed);
}

void ProductionPageBase::ShowPrice(bool showsLimit) {
    constexpr int MAY_BE_MADE = 22495, SOLD_OUT = 22564;
    int left = ProductionsLeft(Recipe());
    productionButton->Show({_tagITEMID::SILVER, Needs().excelData.production_price});
    SetUI_ActiveSelf(limitText, showsLimit);
    SetUI_Text(limitText, GetMsg(MAY_BE_MADE, {left}));
    // With a monthly limit of 5 and 5 made, the panel takes the place of the button. A recipe with
    // any other period keeps its button, whatever is left.
    bool isSoldOut = HasLongPeriod(Recipe()) && left < 1;
    SetUI_ActiveSelf(btnCompletePanel, isSoldOut);
    SetUI_ActiveSelf(productionButton, !isSoldOut);
    SetUI_Text(CompletePanelText, GetMsg(SOLD_OUT) + Format("(0/{0})", Recipe().periodlimit_piece));
}

static void OpenShopPoup(int nItemID) {
    constexpr int LOOK_IN_THE_SHOP = 22781;
    auto item = RowOf<DataItem_Item>(nItemID);
    if (!item) return;
    bool isPlain = item->excelData.type == static_cast<int>(_tagITEMTYPE::NORMAL);
    // The flag is captured by value, since the answer comes after this function has returned and
    // its locals are gone.
    Ask(nullptr, GetMsg(LOOK_IN_THE_SHOP), [isPlain] {
        SSSceneManager::CloseAllPopUp();
        NetworkManager::Open_ShopList(isPlain ? _tagSHOPTYPE::LABYRINTH : _tagSHOPTYPE::SHOP);
    });
}

// Stops at the first material that is short, so the player is asked about one item at most. A
// recipe without fixed materials gives an empty list, which is a success and differs from none.
auto ProductionPageBase::AffordFixedMaterials() const -> std::optional<Items> {
    Items items;
    for (auto [itemID, amount] : Needs().listFixMaterial) {
        if (itemID < 1) continue;
        if (AmountOwned(itemID) < amount) {
            OpenShopPoup(itemID);
            return {};
        }
        items.push_back(New<ItemShowData>(itemID, amount));
    }
    return items;
}

void ProductionPageBase::TellOfMissingMaterials() {
    constexpr int MATERIALS_MISSING = 20651;
    UIToastMsg::ShowToolTip(ResManagerMessage::GetMsg(MATERIALS_MISSING), 2);
}

void ProductionPageBase::AskToProduce(const Items& items, const Heroes& heroes) {
    List itemList, heroList;
    itemList.assign(items.begin(), items.end());
    heroList.assign(heroes.begin(), heroes.end());
    // Zero or less sends nothing. SendProduction is not given the lists shown in the popup; the
    // derived page has to know what to send when the answer comes.
    auto answered = Safe([this](int check) {
        if (check > 0) SendProduction();
    });
    SSSceneManager::PopUp(
        "ZiVuriPopup_ItemProductionCheck",
        List{itemList, CallbackOf<int>(answered), Needs().excelData.production_price, heroList});
}
