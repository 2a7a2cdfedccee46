/*
 * Shows the inventory's runes and keeps one of them as the current choice. Each finished build of
 * the view ends in OnViewBuilt, which picks a rune and passes it to Select; a tap takes the same
 * way through CallbackClickRune. Select is the one place that stores the choice, sets the lock
 * controls and tells the inventory popup above. News about runes rebuilds the view but keeps the
 * choice if that rune is still shown, while other builds go back to the first rune.
 */
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "menus/items/ZiVuriPopup_Inventory.h"
#include "menus/runes/equip/RunePopups.h"
#include "menus/runes/equip/RuneViewsPage.h"
#include "menus/shared/heroes/HeroItemList.h"
#include "menus/shared/runes/InvenRuneList.h"
#include "menus/shared/runes/RuneNews.h"
#include "net/requests/item/RuneEquip.h"

/// The inventory's page of runes. As long as it shows any, one of them is chosen.
class ZiVuriPopup_Inventory_Rune : public RuneViewsPage {
public:
    void OnCreate() override;
    void OnEnable() override;

protected:
    void CallbackClickRune(const Entry& rune) override;
    bool IsChosen(int isn) const override { return select_RuneData && select_RuneData->ISN == isn; }
    void OnViewBuilt() override;
    void OnButton_RuneLock();

    Ref<ZiVuriPopup_Inventory> scriptPopup_Inventory;
    Ref<Button> m_LockButton;
    Ref<Image> m_LockMark;

private:
    void Select(const Entry& rune);
    void HandleChange();
    std::vector<Entry> ShownRunes() const;

    Entry select_RuneData;
    bool m_keepsChoice = false;  // when the view is built next
};

COMPONENT(ZiVuriPopup_Inventory_Rune, RuneViewsPage)
FIELDS(m_LockButton, m_LockMark) HANDLERS(OnButton_RuneLock);

void ZiVuriPopup_Inventory_Rune::OnCreate() {
    RuneViewsPage::OnCreate();
    scriptPopup_Inventory = GetObject().FindAbove<ZiVuriPopup_Inventory>();
    heroItemList->checkIsSkipFilterData = [](auto& hero) { return hero->nCardCustomValue == 0; };
    RuneNews::For(*this).change.Add(this, &ZiVuriPopup_Inventory_Rune::HandleChange);
}

void ZiVuriPopup_Inventory_Rune::OnEnable() {
    RuneViewsPage::OnEnable();
    RunePopups::CloseRunePopup();
}

// The flag has to be set before Rebuild, because OnViewBuilt reads it to tell this build from one
// that starts afresh.
void ZiVuriPopup_Inventory_Rune::HandleChange() {
    m_keepsChoice = true;
    Rebuild();
}

// Gives the runes in the order of the screen. Without isShowListType that is the rune list itself;
// with it, the offered runes of each listed hero are joined, hero after hero.
std::vector<RuneViewsPage::Entry> ZiVuriPopup_Inventory_Rune::ShownRunes() const {
    if (!isShowListType) return runeItemList->listHeroShow;
    std::vector<Entry> runes;
    for (auto& hero : heroItemList->listHeroShow)
        std::ranges::copy(OfferedRunesOf(hero), std::back_inserter(runes));
    return runes;
}

void ZiVuriPopup_Inventory_Rune::OnViewBuilt() {
    std::vector<Entry> runes = ShownRunes();
    // Reading the flag also clears it, so one piece of news keeps the choice for one build. The
    // search goes by ISN and not by pointer, so it also finds the rune in a new entry.
    auto kept = std::exchange(m_keepsChoice, false)
                    ? std::ranges::find_if(runes, [this](const Entry& rune) { return IsChosen(rune->ISN); })
                    : runes.end();
    // Falls back to the first rune, and to null when the page is empty.
    Select(kept != runes.end() ? *kept : runes.empty() ? nullptr : runes.front());
}

void ZiVuriPopup_Inventory_Rune::CallbackClickRune(const Entry& rune) {
    Select(rune);
    ShowChoice();
}

// Also takes null, for an empty page: the lock button goes dead, the mark shows unlocked and the
// popup above is told that there is no rune.
void ZiVuriPopup_Inventory_Rune::Select(const Entry& rune) {
    select_RuneData = rune;
    UtilFunction::SetUI_ButtonInteractable(m_LockButton, static_cast<bool>(rune));
    UtilFunction::SetUI_SetImage(m_LockMark, rune && rune->sRuneData->RuneLock > 0 ? "Lock" : "Sign_Unlock");
    scriptPopup_Inventory->Callback_Rune(rune, rune ? rune->GetCustomHeroData() : nullptr);
}

// A worn rune is named to the server by its hero and slot, one in the bag by its own ISN. Nothing
// is redrawn here; the mark changes with the next Select.
void ZiVuriPopup_Inventory_Rune::OnButton_RuneLock() {
    if (!select_RuneData) return;
    if (auto wearer = select_RuneData->GetCustomHeroData())
        NetworkManager::SendPacket_HeroRuneLock(wearer->HSN, select_RuneData->sRuneData->RuneSlot);
    else
        NetworkManager::SendPacket_InventoryRuneLock(select_RuneData->ISN);
}
