#pragma once
#include "engine/objects/Component.h"
#include "menus/shared/decks/Team.h"

class HeroFilter;
class HeroItemList;

/// Fills the four slots of a team from a list of heroes: a tap puts one into the first free slot. The team is
/// kept here alone; its screen shows it.
class ArenaTeamPicker : public Component {
public:
    using Hero = Ptr<HeroShowData>;

    void MakeHeroList(const Team& team);
    const Team& Heroes() const { return m_team; }
    void CallRemove_HeroChoice(const Hero& hero);
    void OnChange_TeamDeck(const std::vector<int>& listTeamDeckHSN);  // those of them that the player has

    Event<> changed;
    Ref<HeroItemList> selectheroItemList;

protected:
    virtual void CallbackClickItem(const Hero& hero);
    bool HasKindOf(const Hero& hero) const;

    Ref<HeroFilter> heroFilter;

private:
    Team::iterator Find(const Hero& hero);
    bool Add(const Hero& hero);
    void TellOfChange(const char* sound);

    Team m_team;
};
