#pragma once
#include "engine/objects/Component.h"

class CardList;
class SlotTeamDeckCard;
class TeamSlots;

/// The player's saved teams on the screen before a battle. Of one that is taken, those join who may.
class ZiVuriPopup_Start_Explore_TeamDeck : public Component {
public:
    void MakeTeamDeckUI();

    Ref<TeamSlots> team;

protected:
    Ref<CardList> m_ListContent;

private:
    void OnClickTeamDeckClickHandler(SlotTeamDeckCard& cell);
};
