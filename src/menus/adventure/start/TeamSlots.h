#pragma once
#include "engine/objects/Component.h"
#include "menus/shared/heroes/HeroListFilter.h"
#include "state/hero/DeckData.h"
#include "state/hero/HeroShowData.h"

class FriendHelpItemList;
class HeroFilter;
class HeroItemList;
class Label;
class SlotHeroCard;
class SlotSkillCard;
class Toggle;
class ZiVuriPopup_Start_Explore_TeamDeck;
struct StartPlan;

/// The player's side of the screen before a battle: the team, and the lists from which it is filled. The team
/// is kept here alone; the lists ask who is in it.
class TeamSlots : public Component {
public:
    using Hero = Ptr<HeroShowData>;
    using Team = std::array<Hero, DeckData::SLOTS>;  // the leader first; a lent hero has its owner's `CSN`

    void Open();  // for another battle
    void DrawLists();
    void UpdateMyDeck();   // from the stored one
    void LocalSaveDeck();  // if the player has changed it
    const Team& Heroes() const { return m_team; }
    Ptr<DeckData> Deck() const;  // under the key of the stored one

    void OnChange_TeamDeck(const std::vector<int>& listTeamDeckHSN);
    bool CanJoinFromPreset(const Hero& hero) const;
    void UpdateCardCustomHandler(SlotHeroCard& card) const;

    void OnCreate() override;

protected:
    std::vector<Ref<SlotHeroCard>> listChoiceHero;
    Ref<Label> heroLeaderSkillDescStageText;
    Ref<Object> heroLeaderSkillText;
    Ref<SlotSkillCard> LeaderSlotSkillCard;
    Ref<HeroItemList> selectheroItemList;
    Ref<HeroFilter> heroFilter;
    Ref<FriendHelpItemList> friendHelpItemList;
    Ref<ZiVuriPopup_Start_Explore_TeamDeck> m_presets;
    Ref<Toggle> m_heroesTab, m_presetsTab;

private:
    const StartPlan& Plan() const;
    Ptr<DeckData> StoredDeck() const;
    void BindLists();
    void ShowFriendHeroList();
    void DrawTeam();
    void CallbackClickItem(const Hero& hero);
    void Remove(const Hero& hero);
    bool Add(const Hero& hero);
    bool IsInTeam(const Hero& hero) const;
    bool HasKindOf(const Hero& hero) const;
    bool ListSlotIncludeDeckHandler(const Hero& hero) const;

    Team m_team;
    HeroListFilter m_usualFilter;  // an element's dungeon has one of its own, which nobody keeps
    bool m_isChanged = false;      // by the player, since it was taken from the stored one
};
