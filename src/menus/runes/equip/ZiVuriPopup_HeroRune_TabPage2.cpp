/*
 * Gathers runes from the bag and from heroes into a row of cards and passes them to the popup that
 * enhances them together. Taps on single runes and on whole heroes both go through Choose and
 * Drop, and UpdateChoice then redraws the row, the count and the marks. listChoiceRune is the one
 * record of the choice, and its order is that of the cards. It is emptied when the page opens, on
 * request and after a reported enhancement.
 */
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/UtilEventManager.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/runes/equip/RunePopups.h"
#include "menus/runes/equip/RuneViewsPage.h"
#include "menus/runes/equip/ZiVuriPopup_HeroRune.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "menus/shared/heroes/HeroItemList.h"
#include "menus/shared/runes/RuneWearer.h"

using namespace UtilFunction;

/// The page on which runes are gathered to be enhanced together. `ZiVuriPopup_MultiRune` gets List{List of
/// their ItemShowData}; those that are worn know their hero (`GetCustomHeroData`).
class ZiVuriPopup_HeroRune_TabPage2 : public RuneViewsPage {
public:
    void OnCreate() override;
    void OnEnable() override;
    void OnUpdate() override;

protected:
    void CallbackClickRune(const Entry& rune) override;
    bool IsChosen(int isn) const override;
    // Runes at the highest level cannot be raised further, so they are not offered.
    bool IsOffered(const RuneData& rune) const override { return rune.RuneLevel < RuneData::MAX_LEVEL; }
    void DrawHeroRow(SlotHeroCard& card) override;
    void OnButton_HeroCardRune() override;
    void OnButton_MultiRuneUpgrade();
    void OnButton_ItemReturn();

    Ref<ZiVuriPopup_HeroRune> scriptPopup_HeroRune;
    std::vector<Ref<SlotItemCard>> listChoiceCard;  // as many as can be chosen
    Ref<Label> uiRuneCount;
    Ref<Button> uiButton_MultiRuneUpgrade;

private:
    bool Choose(const Entry& rune);
    void Drop(int isn);
    bool AreAllChosen(const std::vector<Entry>& runes) const;
    void ToggleAllOf(const Ptr<HeroShowData>& hero);
    void UpdateChoice();
    void HandleEventManagerReportRuneUpgrade(int, const List& runes);

    // Copies made by Choose, never more than there are cards; runes are matched by serial, not by
    // pointer.
    std::vector<Entry> listChoiceRune;
};

COMPONENT(ZiVuriPopup_HeroRune_TabPage2, RuneViewsPage)
FIELDS(listChoiceCard, uiRuneCount, uiButton_MultiRuneUpgrade)
HANDLERS(OnButton_MultiRuneUpgrade, OnButton_ItemReturn) NEEDS(listChoiceCard);

void ZiVuriPopup_HeroRune_TabPage2::OnCreate() {
    RuneViewsPage::OnCreate();
    scriptPopup_HeroRune = GetObject().FindAbove<ZiVuriPopup_HeroRune>();
    // Marks the hero that the owning popup shows, whereas a hero's runes being chosen is marked by
    // DrawHeroRow.
    heroItemList->slotChoiceHandler = [this](auto& hero) {
        return hero->HSN == scriptPopup_HeroRune->before_HeroData->HSN;
    };
    heroItemList->slotAlarmHandler = [](auto& hero) { return hero->nCardCustomValue > 0; };
    // Whatever the event's name, it toggles the hero's runes as a group.
    heroItemList->slotHeroEventHandler = [this](auto&, SlotHeroCard& card) {
        ToggleAllOf(card.heroShowData);
        return true;
    };
}

void ZiVuriPopup_HeroRune_TabPage2::OnEnable() {
    RuneViewsPage::OnEnable();
    Listen(UtilEventManager::reportRuneUpgrade,
           &ZiVuriPopup_HeroRune_TabPage2::HandleEventManagerReportRuneUpgrade);
    // Starts with an empty choice, since runes chosen earlier may have been sold or enhanced while
    // another page was open.
    OnButton_ItemReturn();
}

void ZiVuriPopup_HeroRune_TabPage2::OnUpdate() {
    if (!std::exchange(isItemUpdate, false)) return;
    // The other pages may have left the numbers of a trial behind; previewing the hero's own runes
    // puts them right.
    scriptPopup_HeroRune->Preview(scriptPopup_HeroRune->before_HeroData->dRuneDatas);
    ShowChoice();
}

void ZiVuriPopup_HeroRune_TabPage2::HandleEventManagerReportRuneUpgrade(int, const List& runes) {
    if (runes.empty()) return;
    // The copies still carry the old levels, and a rune may now be at the highest one. They are
    // dropped before the lists are rebuilt, so that no stale choice is marked.
    listChoiceRune.clear();
    UpdateChoice();
    Rebuild();
}

bool ZiVuriPopup_HeroRune_TabPage2::IsChosen(int isn) const {
    return static_cast<bool>(FirstWith<ItemShowData>(listChoiceRune, &InventoryData::ISN, isn));
}

bool ZiVuriPopup_HeroRune_TabPage2::AreAllChosen(const std::vector<Entry>& runes) const {
    // all_of is true for an empty range. Without the first test, a hero with nothing to offer
    // would be shown as fully chosen.
    return !runes.empty() && std::ranges::all_of(runes, [this](auto& rune) { return IsChosen(rune->ISN); });
}

/// False when it is chosen already, or there is no more room.
bool ZiVuriPopup_HeroRune_TabPage2::Choose(const Entry& rune) {
    if (IsChosen(rune->ISN) || listChoiceRune.size() >= listChoiceCard.size()) return false;
    // A copy can have a click handler of its own without changing the entry in the list. A tap on
    // its card comes back to CallbackClickRune, which finds the serial chosen and drops it.
    Entry copy = listChoiceRune.emplace_back(New<ItemShowData>(rune));
    copy->slotClickHandler = Safe([this](const Entry& tapped) { CallbackClickRune(tapped); });
    return true;
}

void ZiVuriPopup_HeroRune_TabPage2::Drop(int isn) {
    std::erase_if(listChoiceRune, [=](const Entry& chosen) { return chosen->ISN == isn; });
}

// A tap toggles the rune: Choose fails for one that is chosen already, and Drop then removes it.
// When the row is full, Choose fails as well, but Drop finds nothing, so the choice stays as it
// was. A newly chosen rune shows its details, by a popup that depends on whether a hero wears it.
void ZiVuriPopup_HeroRune_TabPage2::CallbackClickRune(const Entry& rune) {
    using namespace RunePopups;
    if (!Choose(rune)) {
        Drop(rune->ISN);
        CloseRunePopup();
    } else if (rune->GetCustomHeroData()) {
        // Slot 0 stands for no slot of a wheel, and the popup gets a separate copy of the entry.
        Show(SLOT_INFO, List{0, New<ItemShowData>(rune), FROM_PREVIEW});
    } else {
        Show(ITEM_INFO, List{rune->ISN, rune->slotCard, FROM_PREVIEW});
    }
    UpdateChoice();
}

void ZiVuriPopup_HeroRune_TabPage2::ToggleAllOf(const Ptr<HeroShowData>& hero) {
    RunePopups::CloseRunePopup();
    // Drops the hero's runes if all are chosen, else adds those that still fit. With room for 10,
    // 8 taken and a hero offering 4 new ones, the first 2 go in. As the hero is then not fully
    // chosen, a further tap tries to add again and drops nothing.
    std::vector<Entry> runes = OfferedRunesOf(hero);
    if (AreAllChosen(runes))
        for (const Entry& rune : runes) Drop(rune->ISN);
    else
        for (const Entry& rune : runes) Choose(rune);
    UpdateChoice();
}

void ZiVuriPopup_HeroRune_TabPage2::DrawHeroRow(SlotHeroCard& card) {
    SetUI_ActiveSelf(card.cardCustom, AreAllChosen(OfferedRunesOf(card.heroShowData)));
}

// To be called after each change of listChoiceRune, as Choose and Drop draw nothing themselves.
void ZiVuriPopup_HeroRune_TabPage2::UpdateChoice() {
    for (size_t i = 0; i < listChoiceCard.size(); ++i) {
        // Cards past the end of the choice get null, which clears what a dropped rune left there:
        // with 3 chosen, the fourth card and those after it.
        Entry rune = i < listChoiceRune.size() ? listChoiceRune[i] : nullptr;
        listChoiceCard[i]->SetCardData(rune);
        ShowRuneWearer(*listChoiceCard[i], rune ? rune->GetCustomHeroData() : nullptr);
    }
    SetUI_Text(uiRuneCount, Format("{0}/{1}", static_cast<int>(listChoiceRune.size()),
                                   static_cast<int>(listChoiceCard.size())));
    SetUI_ButtonInteractable(uiButton_MultiRuneUpgrade, !listChoiceRune.empty());
    ShowChoice();
}

// The base page acts first; an open rune popup belongs to what was shown before, so it is closed.
void ZiVuriPopup_HeroRune_TabPage2::OnButton_HeroCardRune() {
    RuneViewsPage::OnButton_HeroCardRune();
    RunePopups::CloseRunePopup();
}

// Empties the whole choice. OnEnable uses it too, which also brings the cards and the count up to
// date.
void ZiVuriPopup_HeroRune_TabPage2::OnButton_ItemReturn() {
    RunePopups::CloseRunePopup();
    listChoiceRune.clear();
    UpdateChoice();
}

void ZiVuriPopup_HeroRune_TabPage2::OnButton_MultiRuneUpgrade() {
    RunePopups::CloseRunePopup();
    List runes;
    runes.assign(listChoiceRune.begin(), listChoiceRune.end());
    // Wrapped in a Value, the runes arrive as one entry, the list within a list that the popup
    // expects. The choice is kept here and cleared once an enhancement is reported, so closing the
    // popup without one loses nothing.
    if (!runes.empty()) SSSceneManager::PopUp("ZiVuriPopup_MultiRune", List{Value(runes)});
}
