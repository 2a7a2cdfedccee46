/*
 * Draws the tournament's bracket from the vote totals. Draw finds the current match and whether
 * the final is over, DrawMatch fills two cells for each match, and ShowHero puts the champion into
 * one further cell. Cards, percentages, icons and voting marks share one numbering of cells, so
 * the layout must list them all in the same order.
 */
#include "data/ResManager.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/time/ServerTime.h"
#include "menus/shared/HeroDetail.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "state/event/EventStore.h"
#include "state/event/EventTournamentData.h"
#include "util/event/EventDays.h"
#include "util/event/Tournament.h"

/// The whole bracket of the tournament, with the results so far.
class ZiVuriPopup_TournamentMatch : public MenuScene {
protected:
    void Draw() override;

    std::vector<Ref<SlotHeroCard>> m_lSlotHeroCard;  // two for each match, and the champion's
    // This list and the next two have an entry for each cell of a match, and need none for the
    // champion.
    std::vector<Ref<Label>> m_lPercentText;
    std::vector<Ref<Image>> m_lResultIcon;
    std::vector<Ref<Object>> m_lVoting;  // marks the match that is open
    Ref<Object> m_Glory;

private:
    void DrawMatch(int match, int current, bool isFinished);
    void ShowHero(size_t cell, int heroID);
};

COMPONENT(ZiVuriPopup_TournamentMatch, MenuScene)
FIELDS(m_lSlotHeroCard, m_lPercentText, m_lResultIcon, m_lVoting, m_Glory) NEEDS(m_Glory);

void ZiVuriPopup_TournamentMatch::Draw() {
    constexpr int FINAL = EventDays::TournamentMatch::FINAL;
    int end = 0;
    int current = UtilFunction::GetEventTournamentMatchOrder(end);
    // The order alone does not tell an open final from a decided one, so the end time filled in by
    // the call above decides.
    bool isOver = current == FINAL && UtilFunction::GetRemainTime(end) < 0;
    // With match 3 current, 1 and 2 are finished; once the final is over, all of them are.
    for (int match = 1; match <= FINAL; ++match) DrawMatch(match, current, match < current || isOver);
    // The champion's cell follows the pairs: with N matches they take cells 0 to 2N - 1, and this
    // is 2N. Until the final is over, 0 leaves the card empty.
    ShowHero(2 * FINAL, isOver ? Tournament::WinnerOf(*UserData::lEventTournamentDatas, FINAL) : 0);
    m_Glory->SetActive(isOver);
}

void ZiVuriPopup_TournamentMatch::DrawMatch(int match, int current, bool isFinished) {
    const EventTournamentDatas& totals = *UserData::lEventTournamentDatas;
    Tournament::Pairing heroes = Tournament::CaluelateMatch(totals, match, current);
    auto shares = Tournament::ShareTexts(totals.GetVoteCount(match, heroes[0]),
                                         totals.GetVoteCount(match, heroes[1]), true);
    for (size_t side : {0u, 1u}) {
        // Match 1 has cells 0 and 1, match 3 has 4 and 5.
        size_t cell = 2 * static_cast<size_t>(match - 1) + side;
        bool hasWon = heroes[side] == Tournament::WinnerOf(totals, match);
        ShowHero(cell, heroes[side]);
        // The final is still the current match after its end, hence the second condition.
        m_lVoting.at(cell)->SetActive(match == current && !isFinished);
        m_lPercentText.at(cell)->SetText(isFinished ? shares[side] : "");
        auto mark = ResManager::GetResSprite(hasWon ? "i_tournament_win" : "i_tournament_lose");
        // Without a finished match the icon gets null and the text above is empty, so the running
        // count does not show.
        UtilFunction::SetUI_ImageEnabled(m_lResultIcon.at(cell), isFinished ? mark : nullptr);
    }
}

void ZiVuriPopup_TournamentMatch::ShowHero(size_t cell, int heroID) {
    SlotHeroCard& card = *m_lSlotHeroCard.at(cell);
    // An ID of 0, for a place not yet decided, becomes a null card.
    card.SetCardData(heroID > 0 ? HeroShowData::OfKind(heroID) : nullptr);
    card.slotClickHandler = [](const Ptr<HeroShowData>& hero) { ShowHeroDetail(hero, UnownedHero::BOOK); };
}
