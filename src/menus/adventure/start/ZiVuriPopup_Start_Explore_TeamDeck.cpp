/*
 * Lists the player's saved teams as cards and passes a taken one on to `team`, which holds the
 * real choice of heroes. MakeTeamDeckUI ties each cell's callbacks to this component, and a tap
 * comes back through OnClickTeamDeckClickHandler. CanJoinFromPreset decides both how a hero is
 * marked and whether it is passed on, so the two agree.
 */
#include "menus/adventure/start/ZiVuriPopup_Start_Explore_TeamDeck.h"

#include "engine/objects/ComponentClass.h"
#include "framework/elements/UiElements.h"
#include "menus/adventure/start/TeamSlots.h"
#include "menus/shared/CardList.h"
#include "menus/shared/HeroDetail.h"
#include "menus/shared/heroes/SlotTeamDeckCard.h"
#include "state/hero/SaveDeckData.h"

COMPONENT(ZiVuriPopup_Start_Explore_TeamDeck, Component) FIELDS(m_ListContent) NEEDS(m_ListContent);

void ZiVuriPopup_Start_Explore_TeamDeck::MakeTeamDeckUI() {
    m_ListContent->Show<SlotTeamDeckCard>(TeamPresets(), [this](SlotTeamDeckCard& cell,
                                                                const Ptr<SaveDeckData>& preset) {
        cell.slotTeamDeckHandler = [this](SlotTeamDeckCard& taken) { OnClickTeamDeckClickHandler(taken); };
        cell.slotClickHandler = [](auto& hero) { ShowHeroDetail(hero); };
        // True for the heroes who may not join, the reverse of the test for cardCustom below.
        cell.slotIncludeDeckHandler = [this](auto& hero) { return !team->CanJoinFromPreset(hero); };
        cell.updateCardAfterHandler = [this](SlotHeroCard& card) {
            team->UpdateCardCustomHandler(card);
            UtilFunction::SetUI_ActiveSelf(card.cardCustom, team->CanJoinFromPreset(card.heroShowData));
        };
        cell.SetCardData(preset);
    });
}

void ZiVuriPopup_Start_Explore_TeamDeck::OnClickTeamDeckClickHandler(SlotTeamDeckCard& cell) {
    // Empty places are skipped. If nobody may join, `team` is not called at all and stays as it
    // was.
    std::vector<int> serials;
    for (auto& card : cell.listSlotHeroCard)
        if (card->heroShowData && team->CanJoinFromPreset(card->heroShowData))
            serials.push_back(card->heroShowData->HSN);
    if (!serials.empty()) team->OnChange_TeamDeck(serials);
}
