/*
 * Joins a hero list with a filter and a keyword search, and shows how many of the listed heroes
 * the player has. `OnCreate` hands the keyword's controls to the list and `OnStart` ties the
 * filter to it; `Draw` sets the callbacks before it makes the list, so that they are in place for
 * the cards.
 */
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "engine/screen/controls/InputField.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/heroes/book/BookHeroes.h"
#include "menus/shared/heroes/HeroFilter.h"
#include "menus/shared/heroes/HeroItemList.h"

/// The book's page with all heroes in one list, to be filtered and searched.
class ZiVuriPopup_HeroBook_ListHero : public Card {
public:
    void OnCreate() override;
    void OnStart() override;
    void OnEnable() override { MarkDue(); }

protected:
    void Draw() override;
    void OnButton_Find() { SSSceneManager::PopUp("ZiVuriPopup_HeroBook_Find"); }

    Ref<HeroItemList> heroItemList;
    Ref<HeroFilter> heroFilter;
    Ref<Label> bookCountText;
    Ref<InputField> m_Keyword;
    Ref<Button> m_Search, m_Clear;

private:
    void ShowCount();
};

COMPONENT(ZiVuriPopup_HeroBook_ListHero, Card)
FIELDS(heroItemList, heroFilter, bookCountText, m_Keyword, m_Search, m_Clear)
HANDLERS(OnButton_Find) NEEDS(heroItemList, heroFilter);

void ZiVuriPopup_HeroBook_ListHero::OnCreate() {
    heroItemList->inputFieldKeyword = m_Keyword;
    heroItemList->searchButton = m_Search;
    heroItemList->cancelButton = m_Clear;
}

void ZiVuriPopup_HeroBook_ListHero::OnStart() {
    heroFilter->Init({heroItemList});
}

void ZiVuriPopup_HeroBook_ListHero::Draw() {
    heroItemList->callbackClickHandler = OpenBookPage;
    heroItemList->checkDisableHandler = IsMissingFromBook;
    // A reload of the list need not come from `Draw`, so the count is also refreshed from here.
    heroItemList->callbackReload = [this] { ShowCount(); };
    heroItemList->MakeHeroList();
    ShowCount();
}

// Counts what the list holds at the moment, not the whole book: with 20 heroes listed and 5 of
// them missing, the text says 15 of 20. It has to run after the list is made.
void ZiVuriPopup_HeroBook_ListHero::ShowCount() {
    auto& heroes = heroItemList->listHeroShow;
    int total = static_cast<int>(heroes.size());
    int missing = static_cast<int>(std::ranges::count_if(heroes, IsMissingFromBook));
    UtilFunction::SetUI_Text(bookCountText, BookCount(total - missing, total));
}
