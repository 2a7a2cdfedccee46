/*
 * Assigns material heroes to the heroes who are to be promoted, one slot for each target, and
 * opens the confirming popup with the complete slots. SetGradeSelectHero builds the slots, and
 * taps then add or remove materials in the selected one. After an addition CheckNextList moves to
 * a slot that still lacks some, Select fits the hero list to its stars, and UpdateGradeCount
 * refreshes the rows and the price. The methods share listHeroGradeData and m_selected, and keep a
 * hero from serving in two slots by asking SlotThatUses.
 */
#include "menus/heroes/growth/grade/ZiVuriScreen_Hero_Grade.h"

#include "data/ResManagerMessage.h"
#include "data/item/ItemID.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/heroes/growth/GrowthShow.h"
#include "menus/heroes/growth/grade/SlotHeroGradeCard.h"
#include "menus/shared/CardList.h"
#include "menus/shared/Prices.h"
#include "menus/shared/heroes/HeroItemList.h"
#include "net/wire/PacketProtocol.h"
#include "state/hero/CurrentHero.h"
#include "state/hero/HeroStore.h"
#include "ui/popups/Ask.h"
#include "util/hero/Feeding.h"
#include "util/hero/HeroChecks.h"

using namespace UtilFunction;
using enum PacketProtocol::EINTERCLIENT;
using GradeScreen = ZiVuriScreen_Hero_Grade;

COMPONENT(ZiVuriScreen_Hero_Grade, MenuScene)
FIELDS(leftGradeScroll, heroItemList, ButtonGradeUp, effectImage)
HANDLERS(OnButtonAutoElement, OnButtonGradeUp) NEEDS(leftGradeScroll, heroItemList, ButtonGradeUp);

// The maximum is also the requirement: a slot with 2 of 3 materials adds nothing to the price and
// is not passed on for promotion.
static bool IsComplete(const GradeScreen::Slot& slot) {
    return std::ssize(slot->listChoiceHero) >= slot->maxChoiceCount;
}

// The slot gets an object of its own, so the dot set here doesn't disturb the one that
// IsSkipFilterData sets on the hero in the list. Materials must therefore be matched by HSN and
// not by pointer.
static void AddMaterial(HeroGradeSlotData& slot, const GradeScreen::Hero& hero) {
    slot.listChoiceHero.push_back(New<HeroShowData>(hero));
    slot.listChoiceHero.back()->isYellowDot = hero->isHighGradeHero(false, false);
}

void GradeScreen::OnCreate() {
    MenuScene::OnCreate();
    // Either change can affect which heroes may be used, and the redraw drops materials that have
    // become protected.
    OnSuccess(this, {IC_HeroLock, IC_ChangeDefenderHero}, &MenuScene::Redraw);
    heroItemList->callbackClickHandler = [this](auto& hero) { CallbackClickItem(hero); };
    heroItemList->checkIsSkipFilterData = [this](auto& hero) { return IsSkipFilterData(hero); };
    heroItemList->slotChoiceHandler = [this](auto& hero) {
        return static_cast<bool>(SlotThatUses(hero->HSN));
    };
    heroItemList->checkDisableHandler = [this](const Hero& hero) {
        Slot user = SlotThatUses(hero->HSN);
        // With a slot selected, a hero is disabled if its stars differ from the target's or if
        // another slot uses it. Materials of the selected slot itself stay enabled, so that a
        // second tap can take them out.
        return m_selected &&
               (m_selected->beforeData->StarGrade != hero->StarGrade || (user && user != m_selected));
    };
}

void GradeScreen::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    // Emptied first, so that SetGradeSelectHero finds no slots to keep and a newly opened screen
    // starts without materials. If no list is passed in, the current hero is the only target.
    listHeroGradeData.clear();
    Hero current = FreshCurrentHero();
    SetGradeSelectHero(Param(data, 0, current ? List{current} : List()));
}

void GradeScreen::OnDisable() {
    // FillAll shows effectImage while it works, so a visible image means that its wait may still
    // be open and has to be ended here.
    if (GetUI_ActiveSelf(effectImage)) SSSceneManager::DisableWaitSceneCoroutine(GetObject().Name());
    SetUI_ActiveSelf(effectImage, false);
    MenuScene::OnDisable();
}

/// Those who were here before keep their materials.
void GradeScreen::SetGradeSelectHero(const List& heroes) {
    std::vector<Slot> before = std::exchange(listHeroGradeData, {});
    for (const Value& value : heroes) {
        auto hero = value.Is<Hero>() ? UserData::dHeroDatas->GetData(value.As<Hero>()->HSN) : nullptr;
        if (!hero) continue;
        auto kept =
            std::ranges::find(before, hero->HSN, [](const Slot& slot) { return slot->beforeData->HSN; });
        // A kept slot is the same object with its materials and handlers, and only its number
        // changes. A new one has no beforeData yet, which is how the check below tells them apart.
        // Slots of heroes no longer in the list are dropped, and their materials become free.
        Slot slot = listHeroGradeData.emplace_back(kept != before.end() ? *kept : New<HeroGradeSlotData>());
        // The number must equal the position in the list, as ScrollTo and CheckNextList rely on
        // it.
        slot->slotSeqNo = static_cast<int>(listHeroGradeData.size()) - 1;
        if (slot->beforeData) continue;
        slot->SetInitData(New<HeroShowData>(hero));
        slot->slotClickAutoElement = [this](const Slot& tapped) { return SlotClickAutoElement(tapped); };
        slot->slotClickHandler = [this](const Slot& tapped) {
            Select(tapped);
            return true;
        };
    }
    m_selected = listHeroGradeData.empty() ? nullptr : listHeroGradeData.front();
    // With 0 stored, Select sees a change of stars even if the new target has as many as the last
    // one, and so rebuilds the list and scrolls it to the top.
    heroItemList->orderStarGrade = 0;
    if (m_selected) CheckNextList(m_selected);
    Redraw();
}

std::vector<GradeScreen::Hero> GradeScreen::Targets() const {
    std::vector<Hero> targets;
    for (auto& slot : listHeroGradeData) targets.push_back(slot->beforeData);
    return targets;
}

GradeScreen::Slot GradeScreen::SlotThatUses(int hsn) const {
    for (auto& slot : listHeroGradeData)
        for (auto& material : slot->listChoiceHero)
            if (material->HSN == hsn) return slot;
    return {};
}

bool GradeScreen::IsSkipFilterData(const Hero& hero) const {
    // The filter also has a side effect: it sets the dot on each hero it is asked about. Besides
    // protected and deck heroes it leaves out the targets themselves, so that none can be material
    // for another.
    hero->isYellowDot = hero->isHighGradeHero(false, true);
    return hero->StarGrade >= HeroData::MAX_STARS || HeroItemList::IsProtected(*hero) ||
           IsDeckHero(hero, false) || IsExceptionHero(hero->heroBaseData, false, true, true) ||
           std::ranges::any_of(listHeroGradeData,
                               [&](auto& slot) { return slot->beforeData->HSN == hero->HSN; });
}

/// What lies above may have locked a material, or used it up.
void GradeScreen::Draw() {
    for (auto& slot : listHeroGradeData)
        std::erase_if(slot->listChoiceHero, [](const Hero& material) {
            auto owned = UserData::dHeroDatas->GetData(material->HSN);
            return !owned || HeroItemList::IsProtected(*owned);
        });
    // Comes after the removal above, because which heroes count as used depends on the materials
    // left. Select then refreshes the rows and the price, and copes with a null selection.
    heroItemList->MakeHeroList();
    Select(m_selected);
}

void GradeScreen::Select(const Slot& slot) {
    m_selected = slot;
    for (auto& other : listHeroGradeData) other->_isSelect = other == m_selected;
    int stars = m_selected ? m_selected->beforeData->StarGrade : 0;
    // The exchange stores the new stars and returns the old. Going from one 3-star target to
    // another rebuilds nothing here, while going on to a 4-star target builds the list anew and
    // starts at its top.
    if (std::exchange(heroItemList->orderStarGrade, stars) != stars) {
        heroItemList->MakeHeroList();
        heroItemList->tabScroll->ScrollToTop();
    }
    UpdateGradeCount();
    if (m_selected) leftGradeScroll->ScrollTo(m_selected->slotSeqNo);
}

/// On to the nearest slot that lacks materials: below, or else above.
void GradeScreen::CheckNextList(const Slot& from) {
    // A candidate is replaced as long as it lies above the starting slot. If slots 0, 1 and 3 lack
    // materials and the start is 2, the candidates are 0, 1 and then 3; were 3 complete, it would
    // end at 1. A starting slot that still lacks materials keeps the selection.
    Slot next;
    for (auto& slot : listHeroGradeData)
        if (!IsComplete(slot) && (!next || next->slotSeqNo < from->slotSeqNo)) next = slot;
    Select(next ? next : from);
}

int GradeScreen::Silver() const {
    int price = 0;
    for (auto& slot : listHeroGradeData)
        price += IsComplete(slot) ? SilverOfPromotion(slot->beforeData->StarGrade) : 0;
    return price;
}

void GradeScreen::UpdateGradeCount() {
    std::vector<Slot> rows = listHeroGradeData;
    // The extra row has no beforeData, so its card shows the offer to add heroes. It is added only
    // to this local copy and so never counts as a target or in the price.
    rows.emplace_back(New<HeroGradeSlotData>())->slotClickAddHero = [this] { SlotClickAddHero(); };
    leftGradeScroll->Show<SlotHeroGradeCard>(rows, [this](SlotHeroGradeCard& card, const Slot& row) {
        card.SetCardData(row);
        card.materialClickHandler = [this](const Slot& slot, const Hero& hero) {
            // In the selected slot a tap on a material takes it out again. In another slot the
            // first tap only selects that slot, since CallbackClickItem works on m_selected alone.
            slot == m_selected ? CallbackClickItem(hero) : Select(slot);
        };
    });
    heroItemList->updateHeroList();
    // Silver adds up complete slots only, so a price of 0 serves as the sign that there is nothing
    // to promote.
    SetUI_ButtonInteractable(ButtonGradeUp, Silver() != 0);
    ButtonGradeUp->Show({_tagITEMID::SILVER, Silver()});
}

void GradeScreen::CallbackClickItem(const Hero& hero) {
    Slot slot = m_selected;
    if (!slot) return;
    // Removal is tried first, which makes the tap a toggle, and the selection stays on this slot
    // afterwards. The HSN is copied beforehand, because hero may refer to the very entry that is
    // being erased.
    if (std::erase_if(slot->listChoiceHero,
                      [hsn = hero->HSN](const Hero& chosen) { return chosen->HSN == hsn; }))
        return UpdateGradeCount();
    if (IsComplete(slot) || hero->StarGrade != slot->beforeData->StarGrade || SlotThatUses(hero->HSN)) return;
    AddMaterial(*slot, hero);
    CheckNextList(slot);
}

/// Takes only heroes in whom nothing was invested. False when there was none to take.
bool GradeScreen::SlotClickAutoElement(const Slot& slot) {
    size_t had = slot->listChoiceHero.size();
    // The conditions are checked again for each hero, because each one added changes what
    // IsComplete and SlotThatUses answer. With 3 free places and 5 suitable heroes, the first 3
    // are taken.
    for (auto& hero : heroItemList->listHeroShow)
        if (!IsComplete(slot) && hero->StarGrade == slot->beforeData->StarGrade && hero->Level == 1 &&
            !hero->isHighGradeHero(false, true) && !SlotThatUses(hero->HSN))
            AddMaterial(*slot, hero);
    if (slot->listChoiceHero.size() == had) return false;
    CheckNextList(slot);
    return true;
}

Routine GradeScreen::FillAll() {
    SetUI_ActiveSelf(effectImage, true);
    // Counts by index and reads the size each time, because the slot list can be replaced during
    // the pause, and an iterator would not survive that. Slots that gain nothing are passed over
    // without a pause.
    for (size_t i = 0; i < listHeroGradeData.size(); ++i) {
        if (!SlotClickAutoElement(listHeroGradeData[i])) continue;
        SSSceneManager::AddWaitSceneCoroutine(GetObject().Name());
        co_await Seconds(0.5f);
        SSSceneManager::RemoveWaitSceneCoroutine(GetObject().Name());
    }
    SetUI_ActiveSelf(effectImage, false);
}

void GradeScreen::SlotClickAddHero() {
    // The popup receives this screen, so that it can start from the present targets and disable
    // heroes in use as materials. Unless it answers with a list, the slots stay as they are.
    SSSceneManager::PopUp("ZiVuriPopup_Hero_GradeSelect", List{this}, {}, Safe([this](SSController& popup) {
                              if (popup.m_paramRetData.Is<List>())
                                  SetGradeSelectHero(popup.m_paramRetData.As<List>());
                          }));
}

void GradeScreen::OnButtonGradeUp() {
    List complete;
    for (auto& slot : listHeroGradeData)
        if (IsComplete(slot)) complete.push_back(slot);
    // Silver counts the same complete slots, so the list and the price agree. Exactly two values
    // are passed, which makes the popup ask first instead of presenting at once.
    SSSceneManager::PopUp("ZiVuriPopup_Hero_GradeUp", List{complete, Silver()});
}
