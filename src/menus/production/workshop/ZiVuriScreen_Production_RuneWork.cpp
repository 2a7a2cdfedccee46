/*
 * Adds to the shared set page what is special to gems, for two kinds of recipe that differ in
 * captions, stock and list. Only a set is chosen, and then the list is made for it. Entries are
 * stacks: MarkPlaced lowers the amount shown by the pieces on the cards, and both the test for a
 * used-up stack and the disabled state go by that amount.
 */
#include "data/ResManagerMessage.h"
#include "engine/objects/ComponentClass.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/values/Callback.h"
#include "menus/production/workshop/ProductionSetPage.h"
#include "menus/runes/choice/RuneSetChoice.h"
#include "menus/shared/CardList.h"
#include "menus/shared/items/InvenItemList.h"

using ResManagerMessage::GetMsg;

/// The page for gems that are made of gems. One stack may fill several cards.
class ZiVuriScreen_Production_RuneWork : public ProductionSetPage {
public:
    bool Makes(_tagProduction_MaterialType type) const override {
        return type == _tagProduction_MaterialType::RUNE_AMPLIFY ||
               type == _tagProduction_MaterialType::RUNE_CONVERT;
    }
    void OnCreate() override;

protected:
    void AskForSet() override;
    void MakeList(const Recipes::Requirement& least) override;
    const Items& Entries() const override { return invenItemList->listHeroShow; }
    void MarkPlaced(ItemShowData& entry, int placed) const override;
    // MarkPlaced has already taken off the placed pieces, so a stack is used up as soon as its
    // last piece lies on a card, before anything is produced.
    bool IsUsedUp(const ItemShowData& entry) const override { return entry.Amount < 1; }
    int WorthOf(const ItemShowData& gem) const override {
        return gem.itemBaseData->excelData.system_efx_param2;
    }
    // Pieces of one stack are alike, so the item's ID is sent, where the rune page sends the ISN
    // of the single rune.
    int NameOnTheWire(const ItemShowData& placed) const override { return placed.ItemID; }

    Ref<InvenItemList> invenItemList;

private:
    bool Amplifies() const {
        // Asked anew each time, as the same page serves both kinds and the recipe can change while
        // it exists.
        return Needs().excelData.material_type == static_cast<int>(_tagProduction_MaterialType::RUNE_AMPLIFY);
    }
};

COMPONENT(ZiVuriScreen_Production_RuneWork, ProductionSetPage) FIELDS(invenItemList) NEEDS(invenItemList);

void ZiVuriScreen_Production_RuneWork::OnCreate() {
    ProductionSetPage::OnCreate();
    invenItemList->callbackClickHandler = Safe([this](const Entry& entry) { CallbackClickItem(entry); });
    invenItemList->callbackReload = Safe([this] { CheckRuneListSelected(); });
    // The same test as IsUsedUp, so the list disables the very stacks that the page counts as used
    // up.
    invenItemList->checkDisableHandler = [](const Entry& entry) { return entry->Amount < 1; };
}

void ZiVuriScreen_Production_RuneWork::AskForSet() {
    constexpr int AMPLIFYING_GEM = 21795, CONVERTING_GEM = 21796, CHOOSE_ITS_SET = 21797,
                  NOW_CHOOSE_GEMS = 22493;
    auto chosen = Safe([this](int set) {
        // The set is stored first, because OnSetChosen goes on from the new choice.
        SelectedRuneSet = set;
        OnSetChosen(NOW_CHOOSE_GEMS);
    });
    int stock = Amplifies() ? RuneSetChoice::AMPLIFYING_GEMS : RuneSetChoice::CONVERTING_GEMS;
    SSSceneManager::PopUp("ZiVuriPopup_SelectRuneType",
                          List{GetMsg(Amplifies() ? AMPLIFYING_GEM : CONVERTING_GEM), GetMsg(CHOOSE_ITS_SET),
                               CallbackOf<int>(chosen), stock});
}

void ZiVuriScreen_Production_RuneWork::MakeList(const Recipes::Requirement& least) {
    invenItemList->RuneSetIndex = SetOfMaterials();
    invenItemList->RuneWorkType = Amplifies() ? "Cash_rune_amplify" : "Cash_rune_convert";
    // Of the requirement only the rarity is passed on; the stars, which the rune page also uses,
    // play no part here.
    invenItemList->orderRarity = least.rarity;
    invenItemList->MakeInvenList();
    invenItemList->tabScroll->ScrollToTop();
}

void ZiVuriScreen_Production_RuneWork::MarkPlaced(ItemShowData& entry, int placed) const {
    // The amount is worked out from nOriginAmount and not counted down, so repeated calls agree: 5
    // pieces with 2 placed give 3 each time. The exchange returns the amount shown before, and the
    // slot is redrawn only if that differs.
    if (std::exchange(entry.Amount, entry.nOriginAmount - placed) != entry.nOriginAmount - placed)
        entry.SlotUpdate();
    entry.SetCheck(placed > 0);
}
