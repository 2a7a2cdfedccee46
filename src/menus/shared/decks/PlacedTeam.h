#pragma once
#include <functional>

#include "data/stage/AreaModeType.h"
#include "data/stage/StageTile.h"
#include "engine/objects/Component.h"
#include "menus/shared/decks/Team.h"

class HeroFilter;
class HeroItemList;
class LeaderSkillPanel;
class PlacementBoard;
class PlacementHex;
class SlotHeroCard;
struct DeckData;

/// A team that is put on a map: a tap in the list picks a hero, a tap on a free hex puts it there, and a tap
/// on its figure, its card or its entry takes it off. On the root of a screen with a `PlacementBoard`, a
/// list of heroes and the cards of the team; `ZiVuriScreen_Arena_DefenseDeck` shows how.
///
///     m_team->Open({.stage = STAGE, .side = eMapObjType::enemy, .mode = AreaModeType::PVPDungeon});
///     m_team->Restore(*storedDeck);
class PlacedTeam : public Component {
public:
    using Hero = Ptr<HeroShowData>;
    enum Kind { HEROES, TOWERS };  // towers have a list and cards of their own, and may stand beyond hex 9
    struct Member {
        Hero hero;      // none: the slot is empty
        int place = 0;  // the number of its hex
    };
    struct Setting {
        int stage = 0;
        eMapObjType side = eMapObjType::player;
        AreaModeType mode = AreaModeType::ALL;
        bool isEditable = true;
    };

    /// Shows the map and the lists, with nobody placed. The stage says how many heroes it takes; there are
    /// as many towers as cards for them.
    void Open(const Setting& setting);
    void Restore(const DeckData& deck);  // of the player's heroes, those who are still there and alive
    /// When that hex is taken or none of this side's, on the first free one.
    void Restore(Kind kind, int slot, const Hero& hero, int place);

    const std::vector<Member>& Members(Kind kind = HEROES) const { return m_members[kind]; }
    Team Heroes() const;
    int Count(Kind kind = HEROES) const;
    Ptr<DeckData> Deck(int key) const;

    void CalcChoiceCount(const Hero& hero);  // a tap in a list
    void ClearAddheroData();                 // nobody waits for a hex any more
    void Draw();                             // after the answers to its questions have changed

    Event<> changed;
    // What it asks its screen; all are optional.
    std::function<bool(const Hero&)> isBarred;  // drawn as in the team, and not to be picked
    std::function<bool(const Hero&)> mayPick;   // asked on a tap; the screen says why not
    std::function<int(const Hero&)> remainHP;   // percent

    void OnCreate() override;

    Ref<PlacementBoard> board;
    Ref<HeroItemList> selectHeroItemList, selectTowerItemList;
    std::vector<Ref<SlotHeroCard>> listChoiceHero, listChoiceTower;

protected:
    Ref<HeroFilter> heroFilter;
    Ref<LeaderSkillPanel> m_leaderSkill;
    Ref<Object> m_hint;  // shown while somebody waits for a hex

private:
    static Kind KindOf(const Hero& hero) { return hero->typeHeroTower > 0 ? TOWERS : HEROES; }
    const std::vector<Ref<SlotHeroCard>>& Cards(Kind kind) const;
    void Bind(HeroItemList& list);
    Member* Find(const Hero& hero);
    bool IsPicked(const Hero& hero) const;
    bool HasTwinOf(const Hero& hero) const;
    bool IsFull(Kind kind) const { return Count(kind) >= std::ssize(m_members[kind]); }
    bool IsFreeFor(Kind kind, int place) const;
    void OnClickRangeMap(PlacementHex& hex);
    void RemoveHeroChoice(const Hero& hero);
    void DrawHex(PlacementHex& hex) const;

    Setting m_setting;
    std::array<std::vector<Member>, 2> m_members;
    Hero mapAddheroData;  // picked, and waiting for a hex
};
