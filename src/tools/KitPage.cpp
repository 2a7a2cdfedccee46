/*
 * Fills the cards that its scene already holds with made-up data and switches between pages.
 * OnCreate goes through the hero, item and skill cards in the order in which they are found and
 * derives the content of each from a running number. The two handlers only put objects to sleep or
 * wake them.
 */
#include "tools/KitPage.h"

#include "engine/objects/ComponentClass.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "menus/shared/cells/SlotSkillCard.h"

COMPONENT(KitPage, Component)
FIELDS(m_Pages, m_Popup) HANDLERS(OnTab, OnPopup) NEEDS(m_Pages, m_Popup);

/// Each card has another hero, in another state.
static void FillHeroCard(SlotHeroCard& card, int number) {
    auto hero = New<HeroShowData>();
    // Five heroes of neighbouring hundreds, then the next of each: number 7 gives 1101 + 200 + 1 =
    // 1302.
    hero->HeroID = 1101 + number % 5 * 100 + number / 5;
    hero->StarGrade = 6 - number % 4;
    hero->Level = 40 - number * 2;
    hero->Awaken = number % 3 == 1;
    hero->Lock = number == 2;
    hero->isNewItem = number == 3;
    hero->isRedDot = number == 4;
    hero->markerValue = number == 9;
    // The card keeps these functions after this call has ended, so they hold the number by value.
    card.slotChoiceHandler = [number](auto&) { return number == 5; };
    card.slotIncludeDeckHandler = [number](auto&) { return number == 7; };
    if (number == 11) card.slotDeadHerorHandler = [](auto&) { return true; };
    card.SetCardData(hero);
}

void KitPage::OnCreate() {
    constexpr std::pair<int, int> ITEMS[] = {{10, 128450}, {561014, 1},  {533032, 1},
                                             {31102, 1},   {3130101, 3}, {6, 50}};
    int number = 0;
    for (auto& card : GetObject().FindAllIn<SlotHeroCard>()) FillHeroCard(*card, number++);
    number = 0;
    for (auto& card : GetObject().FindAllIn<SlotItemCard>()) {
        // With more than six cards the items start over.
        auto [item, amount] = ITEMS[number++ % std::size(ITEMS)];
        card->SetItem(item, amount);
    }
    number = 0;
    for (auto& card : GetObject().FindAllIn<SlotSkillCard>()) {
        card->SetSkill(110110 + 10 * number);
        card->SetSelect(number == 0);
        card->SetSliderCooltime(number == 1 ? 0.6f : 0);
        // The step of the loop: it stands in the last use, as the lines above need the old number.
        card->SetRemainTurn(number++ == 1 ? 3 : 0);
    }
}

void KitPage::OnTab(int page) {
    for (int i = 0; i < m_Pages->ChildCount(); ++i) m_Pages->Child(i)->SetActive(i == page);
}

void KitPage::OnPopup(bool open) {
    m_Popup->SetActive(open);
}
