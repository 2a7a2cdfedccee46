/*
 * Runs the page for recipes that take fixed materials and, for some, a row of chosen heroes.
 * SetFirst lays out the cards for a recipe; ChoiceHero and OnButton_Auto then fill or empty them.
 * After each such change SelectFirstEmptySlot fits the hero list to the next vacant card and
 * decides whether the production button works. The cards themselves hold the choice, with an HSN
 * of 0 for a vacant one, and SendProduction reads them again when the request is built.
 */
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/ItemID.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/AudioController.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/production/workshop/ProductionPageBase.h"
#include "menus/production/workshop/SlotProductHeroCard.h"
#include "menus/shared/Prices.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "menus/shared/heroes/HeroItemList.h"
#include "net/requests/event/Shortcuts.h"
#include "net/requests/shop/Production.h"
#include "state/hero/HeroStore.h"
#include "state/shop/ProductionData.h"
#include "ui/overlays/UIToastMsg.h"
#include "util/hero/HeroChecks.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// The page for items that are made of other items, and perhaps of heroes.
class ZiVuriScreen_Production_Hero : public ProductionPageBase {
public:
    bool Makes(_tagProduction_MaterialType type) const override {
        return type == _tagProduction_MaterialType::FIX_ONLY || type == _tagProduction_MaterialType::HERO;
    }
    void Refresh() override;
    void OnCreate() override;

protected:
    void SetFirst() override;
    void EmptyCards() override;
    void SendProduction() override;
    void OnButton_Production();
    void OnButton_Auto();
    void OnButton_Shop() { NetworkManager::Open_ShopList(_tagSHOPTYPE::ANCIENTGOLD); }
    void OnClick_ButtonAwaken();

    std::vector<Ref<SlotProductHeroCard>> listChoiceHero;
    Ref<HeroItemList> heroItemList;
    Ref<SlotItemCard> m_productionSlot;
    Ref<Label> m_productName, m_productDesc, m_OwnedText;
    Ref<Object> m_ShopBtn, awakenListButton, m_AutoButton, m_ListPanel;

private:
    using Hero = Ptr<HeroShowData>;

    void DrawProduct();
    void ChoiceHero(Hero hero);
    void SelectFirstEmptySlot();
    Ref<SlotProductHeroCard> CardOf(int hsn) const;  // 0 finds the first empty one
};

COMPONENT(ZiVuriScreen_Production_Hero, ProductionPageBase)
FIELDS(listChoiceHero, heroItemList, m_productionSlot, m_productName, m_productDesc, m_OwnedText, m_ShopBtn,
       awakenListButton, m_AutoButton, m_ListPanel)
HANDLERS(OnButton_Production, OnButton_Auto, OnButton_Shop, OnClick_ButtonAwaken)
NEEDS(heroItemList, m_productionSlot);

/// Those who are away stay in the list, which says why they cannot be chosen.
static bool IsNoMaterial(const Ptr<HeroShowData>& hero) {
    if (hero->StarGrade > HeroData::MAX_STARS || hero->Lock == 1 || IsDeckHero(hero, false) > 0 ||
        IsExceptionHero(hero->heroBaseData, false, true, true))
        return true;
    // Besides answering, the check writes the yellow dot, and only for heroes that stay in the
    // list. OnButton_Auto reads the dot to pass over heroes of high grade, so the list has to be
    // made before it looks.
    hero->isYellowDot = hero->isHighGradeHero(false, false);
    return false;
}

static HeroListFilter ConvertToFilter(const DataMain_Production_Material::stProductionMaterial& material,
                                      const HeroListFilter& order) {
    // Only the sort order is carried over from the present filter; attributes and stars come from
    // the card's material.
    HeroListFilter filter{.orderSort = order.orderSort, .orderIndex = order.orderIndex};
    // Entry 0 of the array is not read, and element 1 becomes bit 0. Positive values at 1 and 3
    // give 1 | 4 = 5.
    for (size_t element = 1; element < material.aMaterialElement.size(); ++element)
        if (material.aMaterialElement[element] > 0) filter.nAttr |= 1 << (element - 1);
    // A single star grade is let through: an index of 3 gives 1 << 2 = 4. The clamp keeps the
    // shift from going negative, as an index of 0 is treated as 1.
    filter.nOriginalStar = 1 << (std::clamp(material.MaterialIndex, 1, HeroData::MAX_STARS) - 1);
    return filter;
}

void ZiVuriScreen_Production_Hero::OnCreate() {
    ProductionPageBase::OnCreate();
    auto choose = Safe([this](const Hero& hero) { ChoiceHero(hero); });
    heroItemList->callbackClickHandler = choose;
    // Without the test for HSN > 0, an entry with an HSN of 0 would match a vacant card and show
    // as chosen.
    heroItemList->slotChoiceHandler = [this](const Hero& hero) { return hero->HSN > 0 && CardOf(hero->HSN); };
    heroItemList->checkDisableHandler = HeroItemList::IsPassedOverByTutorial;
    heroItemList->checkIsSkipFilterData = IsNoMaterial;
    heroItemList->SetSelectFilter({.orderSort = 1});  // what is to be used up begins with the least
    // A tap on a filled card goes the same way as a tap in the list: ChoiceHero finds the hero on
    // his card and takes him off.
    for (auto& card : listChoiceHero) card->slotHeroCard->slotClickHandler = choose;
}

// Drawing

void ZiVuriScreen_Production_Hero::SetFirst() {
    // All cards are emptied, even those about to be hidden. SendProduction reads every card, so a
    // hero left over from a longer recipe would be sent along.
    EmptyCards();
    for (size_t place = 0; place < listChoiceHero.size(); ++place) {
        listChoiceHero[place]->GetObject().SetActive(place < ChoiceCount());
        // listMaterial is read only below ChoiceCount, since a recipe can have fewer requirements
        // than the page has cards.
        if (place < ChoiceCount()) listChoiceHero[place]->SetMaterialInfo(Needs().listMaterial[place]);
    }
    auto awakens = [](auto& material) {
        auto item = RowOf<DataItem_Item>(material.MaterialIndex);
        return item && item->excelData.type == static_cast<int>(_tagITEMTYPE::AWAKEN_MATERIAL);
    };
    SetUI_ActiveSelf(awakenListButton, std::ranges::any_of(Needs().listFixMaterial, awakens));
    SetUI_ActiveSelf(m_ShopBtn, Recipe().reward_base_index == _tagITEMID::ANCIENT_GOLD);
    SetUI_ActiveSelf(m_AutoButton, ChoiceCount() > 0);
    SetUI_ActiveSelf(m_ListPanel, ChoiceCount() > 0);
    // The smith and the list panel have opposite conditions, so a recipe without heroes shows him
    // and any other shows the list.
    SetActiveSpine(ChoiceCount() == 0);
}

void ZiVuriScreen_Production_Hero::EmptyCards() {
    for (auto& card : listChoiceHero) card->SetHero(nullptr);
}

void ZiVuriScreen_Production_Hero::Refresh() {
    // Each hero is looked up again, as he may be gone or have become protected since he was
    // placed. His card is then emptied, while the others keep their heroes.
    for (auto& card : listChoiceHero)
        if (auto hero = UserData::dHeroDatas->GetData(card->GetHSN());
            !hero || HeroItemList::IsProtected(*hero))
            card->SetHero(nullptr);
    DrawProduct();
    ShowFixedMaterials(true);
    ShowPrice(Recipe().periodlimit_day != 0);
    // This comes after the cards were checked, because a card emptied above can now be the first
    // vacant one.
    SelectFirstEmptySlot();
}

void ZiVuriScreen_Production_Hero::DrawProduct() {
    constexpr int PIECES_OWNED = 21829, OWNED = 22504;
    auto row = RowOf<DataItem_Item>(Recipe().reward_base_index);
    m_productionSlot->SetCardData(row ? New<ItemShowData>(row->excelData.index, Recipe().reward_count)
                                      : nullptr);
    SetUI_Text(m_productName, row ? row->excelData.name : "");
    SetUI_Text(m_productDesc, row ? row->excelData.desc : "");
    SetUI_ActiveSelf(m_OwnedText, static_cast<bool>(row));
    // With no item row the slot and both texts have been cleared and the amount hidden; the lines
    // below need the row.
    if (!row) return;
    int owned = AmountOwned(row->excelData.index), pieces = row->excelData.system_efx_param2;
    // With pieces at 50 and 12 owned, the text receives both numbers; with pieces at 0 it receives
    // only the 12.
    SetUI_Text(m_OwnedText, pieces != 0 ? GetMsg(PIECES_OWNED, {pieces, owned}) : GetMsg(OWNED, {owned}));
}

/// The list shows who fits the first empty card, so whoever is tapped there fits where it lands.
void ZiVuriScreen_Production_Hero::SelectFirstEmptySlot() {
    Ref<SlotProductHeroCard> next = CardOf(0);
    // The button works once no card is vacant. A recipe without heroes has no card to fill, so it
    // is enabled at once.
    SetUI_ButtonInteractable(productionButton, !next);
    for (auto& card : listChoiceHero) card->SetEffect(card == next);
    if (ChoiceCount() == 0) return;
    // With every card filled, the list keeps to the last requirement: three choices give place 2.
    // The return above keeps ChoiceCount() - 1 from wrapping round at 0.
    auto place = next ? static_cast<size_t>(std::ranges::find(listChoiceHero, next) - listChoiceHero.begin())
                      : ChoiceCount() - 1;
    // The filter must be set before MakeHeroList, which builds the list that OnButton_Auto picks
    // from.
    heroItemList->SetSelectFilter(ConvertToFilter(Needs().listMaterial[place], heroItemList->SelectFilter()));
    heroItemList->MakeHeroList();
}

// Choosing

Ref<SlotProductHeroCard> ZiVuriScreen_Production_Hero::CardOf(int hsn) const {
    // Hidden cards beyond the recipe's count are passed over, or they would be taken for vacant
    // ones. The lower of the two bounds also holds when a recipe asks for more heroes than there
    // are cards.
    for (size_t place = 0; place < std::min(ChoiceCount(), listChoiceHero.size()); ++place)
        if (listChoiceHero[place]->GetHSN() == hsn) return listChoiceHero[place];
    return {};
}

void ZiVuriScreen_Production_Hero::ChoiceHero(Hero hero) {
    // A hero who is already placed is taken off again. A new one goes to the first vacant card,
    // and if there is none, the cards stay as they are.
    if (auto taken = CardOf(hero->HSN)) {
        AudioController::PlayEffect("RUNE_product_ui_slot_remove");
        taken->SetHero(nullptr);
    } else if (auto vacant = CardOf(0)) {
        AudioController::PlayEffect("RUNE_product_ui_slot_add");
        vacant->SetHero(hero);
    }
    SelectFirstEmptySlot();
}

void ZiVuriScreen_Production_Hero::OnButton_Auto() {
    AudioController::PlayEffect("RUNE_product_ui_slot_add_auto");
    auto isSpare = [this](const Hero& hero) {
        return !hero->isYellowDot && !HeroItemList::IsProtected(*hero) && !CardOf(hero->HSN);
    };
    // The list is fitted to the next vacant card before each pick, so the hero taken meets that
    // card's requirement. The loop ends when no card is vacant. If nobody is spare, it stops with
    // a message, and the cards filled so far stay filled.
    for (SelectFirstEmptySlot(); CardOf(0); SelectFirstEmptySlot()) {
        Heroes spare;
        std::ranges::copy_if(heroItemList->listHeroShow, std::back_inserter(spare), isSpare);
        if (spare.empty()) return TellOfMissingMaterials();
        // The fewest stars win, then the least experience: a hero with 2 stars and 900 Exp goes
        // before one with 3 stars and 0.
        CardOf(0)->SetHero(*std::ranges::min_element(
            spare, {}, [](const Hero& hero) { return std::pair(hero->StarGrade, hero->Exp); }));
    }
}

void ZiVuriScreen_Production_Hero::OnClick_ButtonAwaken() {
    SSSceneManager::PopUp("ZiVuriPopup_AwakenResourceList", {}, {},
                          Safe([this](SSController&) { Refresh(); }));
}

// Producing

void ZiVuriScreen_Production_Hero::OnButton_Production() {
    constexpr int LIMIT_REACHED = 22565;
    // Only recipes with a positive periodlimit_day are held to a limit; the others skip this
    // check.
    if (Recipe().periodlimit_day > 0 && ProductionsLeft(Recipe()) < 1)
        return UIToastMsg::ShowToolTip(GetMsg(LIMIT_REACHED), 2);
    auto items = AffordFixedMaterials();
    if (!items) return;
    if (CardOf(0)) return TellOfMissingMaterials();
    Heroes heroes;
    // Vacant cards are left out here, such as the hidden ones, so the question lists only real
    // heroes.
    for (auto& card : listChoiceHero)
        if (card->GetHSN() > 0) heroes.push_back(card->slotHeroCard->heroShowData);
    // Items and heroes are captured by copy, because the action may run after this method has
    // returned.
    CheckAction_HeroMessage(false, heroes, Safe([this, items, heroes] {
                                AudioController::PlayEffect("RUNE_product_ui_progress_01");
                                AskToProduce(*items, heroes);
                            }));
}

void ZiVuriScreen_Production_Hero::SendProduction() {
    auto materials = New<ProductionMaterialData>();
    // A hero's place in the request is that of his card, and a vacant card sends 0. at() throws if
    // there are more cards than places in aMaterial.
    for (size_t place = 0; auto& card : listChoiceHero) materials->aMaterial.at(place++) = card->GetHSN();
    NetworkManager::SendPacket_ItemProduction(Recipe().production_index, materials, 0, 0, 0);
}
