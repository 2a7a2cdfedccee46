/*
 * Runs the choice of a set and the filling of the cards for recipes that take listed items. A
 * choice empties the cards and gives them their requirements; Refresh then checks the cards
 * against the inventory and draws the product. From there changes pass through drawSlotEffect,
 * which finds the first empty card, remakes the list if that card asks for something else, and
 * marks the entries again. The request is read off the cards, so they are the state to keep right.
 */
#include "menus/production/workshop/ProductionSetPage.h"

#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/AudioController.h"
#include "framework/elements/UiElements.h"
#include "menus/production/workshop/SlotProductCard.h"
#include "menus/shared/Prices.h"
#include "menus/shared/runes/RarityColor.h"
#include "menus/shared/runes/RuneDescription.h"
#include "menus/shared/runes/RuneSetMark.h"
#include "net/requests/shop/Production.h"
#include "state/item/ItemStore.h"
#include "state/shop/ProductionData.h"
#include "ui/overlays/UIToastMsg.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

COMPONENT(ProductionSetPage, ProductionPageBase)
FIELDS(listSlotRuneProduct, runeInfoPanel, singleSlotItem, singleFirstImage, before_setRuneText,
       after_setRuneName, after_setRuneDesc, infoText, subNameText, m_InfoFrame, m_ListPanel, buttonFX,
       m_AutoButton)
HANDLERS(OnButton_RuneSet, OnButton_AutoElement, OnButton_Production, OnButton_RuneInfoClose)
NEEDS(runeInfoPanel, singleSlotItem, after_setRuneName);

void ProductionSetPage::OnCreate() {
    ProductionPageBase::OnCreate();
    // The card has already emptied itself when it calls this, so the sound and the redraw are all
    // that is left to do.
    for (auto& card : listSlotRuneProduct) card->slotClickHandler = Safe([this] { OnCardEmptied(); });
}

// Drawing

bool ProductionSetPage::HasChosen() const {
    // A recipe with reward_slot_index 0 needs just a set; with 2, a set without a slot is still an
    // incomplete choice.
    return SelectedRuneSet > 0 && (Recipe().reward_slot_index < 1 || SelectedRuneSlot > 0);
}

void ProductionSetPage::SetFirst() {
    // The slot is cleared before EmptyCards, which asks HasChosen. The set is kept, so a recipe
    // that needs no slot can start with its choice already made.
    SelectedRuneSlot = SelectedOptionID = 0;
    EmptyCards();
}

void ProductionSetPage::EmptyCards() {
    for (size_t place = 0; place < listSlotRuneProduct.size(); ++place) {
        SlotProductCard& card = *listSlotRuneProduct[place];
        // Cards beyond the recipe's count are hidden but still reset, so that nothing from a
        // longer recipe stays on them and gets counted or sent.
        card.GetObject().SetActive(place < ChoiceCount());
        card.SetFirst();
        if (place < ChoiceCount() && HasChosen())
            card.SetBackSlot(
                Recipes::MaterialOf(Recipe(), Needs().listMaterial[place].MaterialIndex, SelectedRuneSet));
    }
}

void ProductionSetPage::Refresh() {
    constexpr int CHOOSE_SET = 22496, CHOOSE_SET_AND_SLOT = 22503;
    bool hasChosen = HasChosen();
    for (Element part : {Element(singleSlotItem), Element(after_setRuneName), Element(after_setRuneDesc),
                         Element(subNameText), Element(m_ListPanel)})
        SetUI_ActiveSelf(part, hasChosen);
    for (Element part : {Element(singleFirstImage), Element(before_setRuneText), Element(buttonFX)})
        SetUI_ActiveSelf(part, !hasChosen);
    SetActiveSpine(!hasChosen);
    SetUI_ImageEnabled(singleFirstImage, ResManager::GetResSprite(Recipe().production_first_icon));
    SetUI_Text(before_setRuneText, GetMsg(Recipe().reward_slot_index > 0 ? CHOOSE_SET_AND_SLOT : CHOOSE_SET));
    SetUI_Text(subNameText, Recipe().production_sub_name);
    SetUI_Text(infoText, Recipe().production_info);
    SetUI_ButtonInteractable(m_AutoButton, hasChosen);
    ShowFixedMaterials(hasChosen);
    ShowPrice(HasLongPeriod(Recipe()));
    OnButton_RuneInfoClose();
    // Forgetting the requirement makes drawSlotEffect build the list again even if the same rarity
    // and stars are wanted, because the inventory may have changed.
    m_listed.reset();
    m_pickedISN = 0;
    if (!hasChosen) return SetUI_ButtonInteractable(productionButton, false);

    for (auto& card : listSlotRuneProduct) {
        if (!card->IsItemChoice()) continue;
        auto held = UserData::dInventoryDatas->GetData(card->GetFrontItemShowData()->ISN);
        // PlacedOf counts the cards as they are now, so just the surplus is let go. If two cards
        // hold the same ISN and one is left, 1 < 2 empties the first card; the count is then 1 and
        // the second card stays.
        if (!held || held->Amount < PlacedOf(held->ISN) || !card->Requirement().Admits(*held))
            card->SetFrontSlotDisable();
    }
    drawBasicProduction();
    drawSlotEffect();
}

void ProductionSetPage::drawBasicProduction() {
    // Without a row for the product the card, name and description are emptied rather than left
    // showing the previous one.
    auto row = RowOf<DataItem_Item>(Recipes::ProductOf(Recipe(), SelectedRuneSet, SelectedRuneSlot));
    auto set = row ? RowOf<DataItem_Item_SetData>(row->excelData.setIndex) : nullptr;
    singleSlotItem->SetCardData(row ? New<ItemShowData>(row) : nullptr);
    after_setRuneName->SetText(row ? row->excelData.name : "");
    after_setRuneName->SetColor(RarityColor(row ? Recipes::RarityOf(row->excelData) : 0));
    SetUI_Text(after_setRuneDesc, set ? OptionText() + RuneSetBonusText(set) : "");
}

/// The list is made for the first empty card. When all are filled it stays as it is.
void ProductionSetPage::drawSlotEffect() {
    Ref<SlotProductCard> next = FirstEmptyCard();
    for (auto& card : listSlotRuneProduct) card->SetSlotEffect(card == next);
    SetUI_ButtonInteractable(productionButton, !next);
    // With all cards filled the first card stands in, so that a list can still be made after
    // Refresh has reset m_listed. The page therefore needs at least one card.
    const Recipes::Requirement& least = (next ? next : listSlotRuneProduct.front())->Requirement();
    // If the next card wants the same rarity and stars, the list is kept and does not jump back to
    // its top between two taps.
    if (std::pair wanted{least.rarity, least.stars}; !m_listed || (next && wanted != *m_listed)) {
        m_listed = wanted;
        MakeList(least);
    }
    CheckRuneListSelected();
}

void ProductionSetPage::CheckRuneListSelected() {
    for (const Entry& entry : Entries()) {
        // An m_pickedISN of 0 matches no entry as long as real entries have other numbers; that is
        // how the marks are cleared.
        entry->SetMinus(entry->ISN == m_pickedISN);
        entry->SetSelect(entry->ISN == m_pickedISN);
        MarkPlaced(*entry, PlacedOf(entry->ISN));
    }
}

// Choosing

void ProductionSetPage::OnButton_RuneSet() {
    OnButton_RuneInfoClose();
    AskForSet();
}

void ProductionSetPage::OnSetChosen(int toast) {
    // The cards must get the requirements of the new set before Refresh makes the list from them.
    EmptyCards();
    Refresh();
    constexpr float ABOVE_THE_MATERIALS = 110;
    if (HasChosen()) UIToastMsg::ShowToolTip(GetMsg(toast), 2, ABOVE_THE_MATERIALS);
}

Ref<SlotProductCard> ProductionSetPage::FirstEmptyCard() const {
    // Bounded by both counts: a recipe for 4 on a page with 8 cards looks at the first 4, and the
    // hidden ones never count as empty.
    for (size_t place = 0; place < std::min(ChoiceCount(), listSlotRuneProduct.size()); ++place)
        if (!listSlotRuneProduct[place]->IsItemChoice()) return listSlotRuneProduct[place];
    return {};
}

int ProductionSetPage::PlacedOf(int isn) const {
    return static_cast<int>(std::ranges::count_if(listSlotRuneProduct, [isn](auto& card) {
        // The order matters: an empty card has no item data to read an ISN from.
        return card->IsItemChoice() && card->GetFrontItemShowData()->ISN == isn;
    }));
}

void ProductionSetPage::Pick(const Entry& entry) {
    m_pickedISN = entry ? entry->ISN : 0;
    SetUI_ActiveSelf(m_InfoFrame, static_cast<bool>(entry));
    if (entry) runeInfoPanel->OnSet(List{entry->ISN, entry});
    // Moves the effect, the button and the marks along, so callers change the cards first and need
    // no redraw of their own.
    drawSlotEffect();
}

void ProductionSetPage::CallbackClickItem(Entry entry) {
    // Asked before the search for an empty card, so that a used-up entry still answers a tap when
    // all cards are filled.
    if (IsUsedUp(*entry)) return OnTapUsedUp(entry);
    Ref<SlotProductCard> next = FirstEmptyCard();
    if (!next) return;
    if (entry->ISN != m_pickedISN) return Pick(entry);
    // If the card refuses the entry, it stays picked and nothing is drawn anew.
    if (!next->SetFrontSlot(entry)) return;
    AudioController::PlayEffect("RUNE_product_ui_slot_add");
    Pick(nullptr);
}

void ProductionSetPage::TakeOff(int isn) {
    // Empties all cards that hold this ISN. SetFrontSlotDisable does not call the card's handler,
    // so OnCardEmptied is called once afterwards, with one sound for them all.
    for (auto& card : listSlotRuneProduct)
        if (card->IsItemChoice() && card->GetFrontItemShowData()->ISN == isn) card->SetFrontSlotDisable();
    OnCardEmptied();
}

void ProductionSetPage::OnCardEmptied() {
    AudioController::PlayEffect("RUNE_product_ui_slot_remove");
    Pick(nullptr);
}

bool ProductionSetPage::IsBelowProduct(const ItemShowData& entry) const {
    auto product = RowOf<DataItem_Item>(Recipes::ProductOf(Recipe(), SelectedRuneSet, SelectedRuneSlot));
    return product && WorthOf(entry) < WorthOf(ItemShowData(product));
}

void ProductionSetPage::OnButton_AutoElement() {
    if (!HasChosen()) return;
    AudioController::PlayEffect("RUNE_product_ui_slot_add_auto");
    Pick(nullptr);
    // Each turn fills one card or leaves. Redrawing at the end of a turn updates the marks and
    // perhaps the list, so the entries are fetched and sorted again for the next card.
    while (Ref<SlotProductCard> next = FirstEmptyCard()) {
        auto takes = [&](const Entry& entry) {
            return !IsUsedUp(*entry) && IsBelowProduct(*entry) && next->SetFrontSlot(entry);
        };
        // A copy is sorted, which leaves the order on the screen alone. With entries worth 5, 2
        // and 9 and a product worth 8, the 2 is tried first, then the 5, and the 9 is passed over.
        Items leastFirst = Entries();
        std::ranges::stable_sort(leastFirst, {}, [this](const Entry& entry) { return WorthOf(*entry); });
        // The test itself places the entry: none_of stops at the first one the card accepts, so no
        // more than one is used. If none fits, the cards filled so far stay filled.
        if (std::ranges::none_of(leastFirst, takes)) return TellOfMissingMaterials();
        drawSlotEffect();
    }
}

void ProductionSetPage::OnButton_RuneInfoClose() {
    SetUI_ActiveSelf(m_InfoFrame, false);
}

// Producing

void ProductionSetPage::OnButton_Production() {
    AudioController::PlayEffect("RUNE_product_ui_progress_01");
    // Fixed materials are checked first, so a lack of them brings up the shop question and not the
    // toast about the cards.
    auto items = AffordFixedMaterials();
    if (!items) return;
    if (FirstEmptyCard()) return TellOfMissingMaterials();
    for (auto& card : listSlotRuneProduct)
        if (card->IsItemChoice()) items->push_back(card->GetFrontItemShowData());
    AskToProduce(*items);
}

void ProductionSetPage::SendProduction() {
    auto materials = New<ProductionMaterialData>();
    // The place advances for empty cards too, so position and card stay matched: with 4 of 8 cards
    // in use, places 4 to 7 are sent as 0.
    for (size_t place = 0; auto& card : listSlotRuneProduct)
        materials->aMaterial.at(place++) =
            card->IsItemChoice() ? NameOnTheWire(*card->GetFrontItemShowData()) : 0;
    NetworkManager::SendPacket_ItemProduction(Recipe().production_index, materials, SelectedRuneSet,
                                              SelectedRuneSlot, SelectedOptionID);
}
