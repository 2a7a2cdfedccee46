/*
 * Shows the heroes who are favoured in the arena this week and marks their cards on other screens.
 * Both ways look up the week's entry anew through BuffOfArenaWeek, so neither depends on the other
 * having run. Without an entry the panel is left as it is and the mark is switched off.
 */
#include "menus/arena/decks/ArenaWeekBuff.h"

#include "data/stage/arena/DataStage_Arena_Week_Buff.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/HeroDetail.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "util/stage/Seasons.h"

COMPONENT(ArenaWeekBuff, Component) FIELDS(listBuffHero, m_buffDescText);

static auto BuffOfArenaWeek() {
    return DataStage_Arena_Week_Buff::Instance()->FindResource(
        UtilFunction::GetArenaWeekHeroBuffCurrentWeek());
}

void ArenaWeekBuff::DrawArenaWeekBuff() {
    auto week = BuffOfArenaWeek();
    if (!week) return;
    UtilFunction::SetUI_Text(m_buffDescText, week->sHeroBuffDesc);
    for (size_t place = 0; auto& card : listBuffHero) {
        // `at` throws past the end, so there must not be more cards than entries.
        int heroID = week->aBuffHeroIndex.at(place++);
        card->slotClickHandler = [](auto& hero) { ShowHeroDetail(hero); };
        card->SetCardData(heroID > 0 ? HeroShowData::OfKind(heroID) : nullptr);
    }
}

void ArenaWeekBuff::MarkCard(SlotHeroCard& card) {
    auto week = BuffOfArenaWeek();
    int heroID = card.heroShowData ? card.heroShowData->HeroID : 0;
    UtilFunction::SetUI_ActiveSelf(
        card.cardCustom->Find("SlotCustom_PowerUp"),
        week && heroID > 0 && std::ranges::count(week->aBuffHeroIndex, heroID) > 0);
}
