/*
 * Draws the heroes of the collection in named groups and counts how many the player has. The list
 * is told the number of steps, and each row then fetches its own by index in `Reload`. The count
 * goes over the table and not over the rows, so it does not depend on which of them are on the
 * screen.
 */
#include "data/RowOf.h"
#include "data/main/heroes/DataMain_Collection.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/heroes/book/BookHeroes.h"
#include "menus/shared/CardList.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "state/hero/HeroShowData.h"

using namespace UtilFunction;

/// One step of the grouped book: in each of its two lanes a title, a line of heroes, or nothing.
class HeroBookRow : public Component {
public:
    void Reload(int index);

protected:
    std::vector<Ref<Label>> groupName;             // by lane
    std::vector<Ref<SlotHeroCard>> arrayHeroBook;  // lane after lane
};

COMPONENT(HeroBookRow, Component) FIELDS(groupName, arrayHeroBook);

// Sets or hides every title and card, so a row that showed another step before keeps nothing of it
// in view.
void HeroBookRow::Reload(int index) {
    constexpr size_t IN_A_LANE = DataMain_Collection::HeroCount;
    auto step = DataMain_Collection::Instance()->GetBookData(index);
    for (size_t lane = 0; lane < DataMain_Collection::RowCount; ++lane) {
        auto& line = step->rowDatas[lane];
        size_t count = line ? line->listHeroBook.size() : 0;
        // A line without heroes is a title. A lane without a line shows neither title nor cards.
        SetUI_ActiveSelf(groupName.at(lane), line && count == 0);
        if (line) SetUI_Text(groupName[lane], line->groupName);
        for (size_t place = 0; place < IN_A_LANE; ++place) {
            // The cards of all lanes are in one array. If a lane held 5, place 2 of lane 1 would
            // be card 1 * 5 + 2 = 7.
            auto& card = arrayHeroBook.at(lane * IN_A_LANE + place);
            // Places past the end of the line ask for hero 0. A card is shown only if its hero has
            // a row, which also hides entries of the collection whose hero is unknown.
            int heroID = place < count ? line->listHeroBook[place]->excelData.CollectionHeroID : 0;
            bool exists = static_cast<bool>(FindRowOf<DataHero_HeroBase>(heroID));
            SetUI_ActiveSelf(card, exists);
            if (!exists) continue;
            card->heroDispType = SlotHeroCard::SlotDispType::TypeA;
            card->ItemListType = eHeroList::HeroBook;
            card->slotClickHandler = OpenBookPage;
            card->checkDisableHandler = IsMissingFromBook;
            card->SetCardData(HeroShowData::OfKind(heroID));
        }
    }
}

/// The book's page with the heroes in named groups.
class ZiVuriPopup_HeroBook_ListBook : public Card {
public:
    // The player may have got new heroes while the page was hidden, so cards and count are drawn
    // again.
    void OnEnable() override { MarkDue(); }

protected:
    void Draw() override;

    Ref<CardList> tabScroll;
    Ref<Label> bookCountText;
};

COMPONENT(ZiVuriPopup_HeroBook_ListBook, Card) FIELDS(tabScroll, bookCountText) NEEDS(tabScroll);

void ZiVuriPopup_HeroBook_ListBook::Draw() {
    auto& table = DataMain_Collection::Instance();
    tabScroll->Show(table->GetCollectionListCount(),
                    [](Object& row, int index) { row.Get<HeroBookRow>()->Reload(index); });
    int total = 0, collected = 0;
    for (auto& entry : table->GetResEnumerator()) {
        // Entries without a hero's row have no card, so they count neither as collected nor in the
        // total: of 10 entries with 2 such and 6 owned, the text says 6 of 8. A hero that is
        // entered twice counts twice.
        if (!FindRowOf<DataHero_HeroBase>(entry.excelData.CollectionHeroID)) continue;
        ++total;
        collected += !IsMissingFromBook(HeroShowData::OfKind(entry.excelData.CollectionHeroID));
    }
    SetUI_Text(bookCountText, BookCount(collected, total));
}
