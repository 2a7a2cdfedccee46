/*
 * Adds to the shared set page what is special to runes: the choice of the rune to be made, and the
 * reading and marking of the entries in the rune list. The choice begins with a popup for set and
 * slot, and some recipes add a second one for the option. Both ways end in
 * CallbackHandlerSelectOption, which stores the three values and only then calls OnSetChosen. A
 * placed rune is known by its ISN and marked by a check.
 */
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/runes/DataItem_Item_Choice_MainOp.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/values/Callback.h"
#include "menus/production/workshop/ProductionSetPage.h"
#include "menus/runes/choice/RuneSetChoice.h"
#include "menus/shared/CardList.h"
#include "menus/shared/runes/InvenRuneList.h"

using ResManagerMessage::GetMsg;

/// The page for runes that are made of runes. Some recipes let the player choose slot and option, too.
class ZiVuriScreen_Production_Rune : public ProductionSetPage {
public:
    bool Makes(_tagProduction_MaterialType type) const override {
        return type == _tagProduction_MaterialType::RUNE;
    }
    void OnCreate() override;

protected:
    void AskForSet() override;
    void MakeList(const Recipes::Requirement& least) override;
    const Items& Entries() const override { return runeItemList->listHeroShow; }
    void MarkPlaced(ItemShowData& entry, int placed) const override;
    // A rune cannot be split like a stack, so the check that MarkPlaced sets is enough to tell
    // that it is in use.
    bool IsUsedUp(const ItemShowData& entry) const override { return entry.isCheck(); }
    int WorthOf(const ItemShowData& entry) const override;
    // A tap on a rune that is already placed therefore takes it off its card.
    void OnTapUsedUp(const Entry& entry) override { TakeOff(entry->ISN); }
    std::string OptionText() const override;
    int NameOnTheWire(const ItemShowData& placed) const override { return placed.ISN; }

    Ref<InvenRuneList> runeItemList;

private:
    void CallbackHandlerSelectRuneType(int set, int slot);
    void CallbackHandlerSelectOption(int set, int slot, int option);
};

COMPONENT(ZiVuriScreen_Production_Rune, ProductionSetPage) FIELDS(runeItemList) NEEDS(runeItemList);

void ZiVuriScreen_Production_Rune::OnCreate() {
    ProductionSetPage::OnCreate();
    runeItemList->callbackClickHandler = Safe([this](const Entry& entry) { CallbackClickItem(entry); });
    runeItemList->callbackReload = Safe([this] { CheckRuneListSelected(); });
}

void ZiVuriScreen_Production_Rune::AskForSet() {
    constexpr int CHOOSE_A_RUNE = 21532, CHOOSE_ITS_SET = 21533;
    auto chosen = Safe([this](int set, int slot) { CallbackHandlerSelectRuneType(set, slot); });
    // The empty third value keeps its place in the list: the gem page puts its callback for the
    // set alone there, while the one for set and slot comes last.
    SSSceneManager::PopUp(
        "ZiVuriPopup_SelectRuneType",
        List{GetMsg(CHOOSE_A_RUNE), GetMsg(CHOOSE_ITS_SET), Value(), static_cast<int>(RuneSetChoice::RUNES),
             Recipe().reward_slot_index, CallbackOf<int, int>(chosen)});
}

void ZiVuriScreen_Production_Rune::CallbackHandlerSelectRuneType(int set, int slot) {
    constexpr int CHOOSE_AN_OPTION = 22763;
    // Without a material set type there is no second popup. The option becomes 0, for which
    // OptionText gives an empty text.
    if (Recipe().material_set_type < 1) return CallbackHandlerSelectOption(set, slot, 0);
    auto chosen = Safe(
        [this](int ofSet, int ofSlot, int option) { CallbackHandlerSelectOption(ofSet, ofSlot, option); });
    // Set and slot travel through the popup and come back with the option, so nothing is stored
    // until the last choice is made.
    SSSceneManager::PopUp("ZiVuriPopup_SelectRuneOption",
                          List{GetMsg(CHOOSE_AN_OPTION), "", Value(), 0, set, slot,
                               New<Recipes::Recipe>(Recipe()), CallbackOf<int, int, int>(chosen)});
}

void ZiVuriScreen_Production_Rune::CallbackHandlerSelectOption(int set, int slot, int option) {
    constexpr int NOW_CHOOSE_RUNES = 22492;
    // All three are stored before OnSetChosen, so that it finds the whole new choice and no part
    // of an earlier one.
    SelectedRuneSet = set;
    SelectedRuneSlot = slot;
    SelectedOptionID = option;
    OnSetChosen(NOW_CHOOSE_RUNES);
}

std::string ZiVuriScreen_Production_Rune::OptionText() const {
    constexpr int MAIN_OPTION = 22764, FURTHER_OPTION = 22765;
    // An empty text is given both for recipes without a choice of option and while no option is
    // chosen.
    if (Recipe().reward_op_choice < 1 || SelectedOptionID < 1) return {};
    auto line = [](int caption, const std::string& option) {
        return Format("{0} : {1}\n", GetMsg(caption), option);
    };
    auto mainOptions = DataItem_Item_Choice_MainOp::Instance()->GetResources(SelectedRuneSlot);
    // A slot with a single main option leaves nothing to choose there, so the ID is looked up
    // among the further options. Otherwise it is compared with the upgrade_op_id of each main
    // option. An ID that is not found gives an empty text.
    if (mainOptions.size() == 1) {
        auto option = RowOf<DataItem_Item_Upgrade_SubOp>(SelectedOptionID);
        return option ? line(FURTHER_OPTION, option->excelData.production_desc) : "";
    }
    for (auto& option : mainOptions)
        if (option->excelData.upgrade_op_id == SelectedOptionID)
            return line(MAIN_OPTION, option->excelData.production_desc);
    return {};
}

/// The list leaves out what is locked or does not fit.
void ZiVuriScreen_Production_Rune::MakeList(const Recipes::Requirement& least) {
    // The three orders have to be set before MakeInvenList, which builds the entries from them;
    // the scroll follows once the list is new.
    runeItemList->orderSetIndex = SetOfMaterials();
    runeItemList->orderRarity = least.rarity;
    runeItemList->orderStarGrade = least.stars;
    runeItemList->MakeInvenList();
    runeItemList->tabScroll->ScrollToTop();
}

/// A star, a rarity and three levels count alike; what is left over of the levels decides between equals.
int ZiVuriScreen_Production_Rune::WorthOf(const ItemShowData& entry) const {
    constexpr int LEVELS_OF_A_GRADE = 3;
    auto& row = entry.itemBaseData->excelData;
    // A rune with 5 stars, rarity 3 and level 7 is worth (5 + 3) * 3 + 7 = 31. At level 3 it is
    // worth 27, as much as one with 6 stars, rarity 3 and level 0.
    return (row.star + row.rarity) * LEVELS_OF_A_GRADE + entry.sRuneData->RuneLevel;
}

void ZiVuriScreen_Production_Rune::MarkPlaced(ItemShowData& entry, int placed) const {
    entry.SetCheck(placed > 0);
    // Selection is only switched on here. When a rune is taken off, its check goes but its
    // selection is left as it is.
    if (placed > 0) entry.SetSelect(true);
}
