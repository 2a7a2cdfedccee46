#pragma once
#include "menus/arena/decks/ArenaTeamPicker.h"

class CardList;
class Toggle;

/// The pages from which the attacking team is filled: the player's heroes, and the saved teams.
class ZiVuriScreen_Arena_ExploreDeck_HeroList : public ArenaTeamPicker {
public:
    void Open(const Team& team);

protected:
    void CallbackClickItem(const Hero& hero) override;

    Ref<Toggle> m_heroesTab, m_presetsTab;
    Ref<CardList> m_ListContent;

private:
    void MakeTeamList();
};
