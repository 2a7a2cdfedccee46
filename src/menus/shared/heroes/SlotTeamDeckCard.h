#pragma once
#include "menus/shared/cells/SlotHeroCard.h"
#include "state/hero/SaveDeckData.h"

class SlotSkillCard;

std::vector<Ptr<SaveDeckData>> TeamPresets();  // one for each slot that the player has, saved or not
std::string TeamPresetTitle(int number, const std::string& title = {});  // "Team 2" for one without

/// A saved team in a list from which a player takes one: the kit's `SlotTeamDeckCard`.
class SlotTeamDeckCard : public Card {
public:
    void SetCardData(const Ptr<SaveDeckData>& deck);

    std::function<void(SlotTeamDeckCard&)> slotTeamDeckHandler;  // its button was pressed
    // For its heroes' cards.
    SlotHeroCard::HeroClickHandler slotClickHandler;
    SlotHeroCard::CheckHeroHandler slotIncludeDeckHandler, checkDisableHandler;
    SlotHeroCard::SlotHeroCardHandler updateCardCustomHandler, updateCardAfterHandler;

    Ptr<SaveDeckData> sDeckData;  // a copy
    std::vector<Ref<SlotHeroCard>> listSlotHeroCard;
    Ref<Button> ResultButton;

protected:
    void Draw() override;
    void OnClickResultBtn();

    Ref<Label> TeamNameText;
    Ref<SlotSkillCard> LeaderSlotSkillCard;
};
