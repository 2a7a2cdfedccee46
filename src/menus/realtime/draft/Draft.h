#pragma once
#include <vector>

#include "state/hero/HeroData.h"

/// What the player is about to choose in the draft of a duel, and the rules of that. Phase, turn and teams
/// are the server's: they stand in the session and its room.
class Draft {
public:
    static bool IsChoosing();  // in one of the three phases, with no request under way
    static bool IsMyTurn();
    static bool IsSelectedHero(int heroID);  // either team has one of that kind
    /// The hero in that slot of the own team or of the other, or empty.
    static Ptr<HeroData> HeroIn(bool isOwn, int slot);
    /// The one whom the other side has taken last; empty when it has none.
    static Ptr<HeroData> LastPick();
    /// A copy of the hero as it fights in this season.
    static Ptr<HeroData> SetHeroBuff(const HeroData& hero);

    /// The server has told of a step. While both choose at the same time, the other side's choice leaves the
    /// player's as it is. `isByCreator`: player 1 has made that step.
    void Begin(bool isNewPhase, bool isByCreator);

    // Picking.
    bool CanPick(const HeroData& hero) const;  // or take back
    /// Adds the hero or takes it back; false when that changes nothing.
    bool Toggle(const HeroData& hero);
    bool Holds(int hsn) const;
    /// The same as `HeroIn`, with the picks that are not sent yet.
    Ptr<HeroData> ShownIn(bool isOwn, int slot) const;

    /// A tap on a hero of a team: bans the other's, or makes an own one the leader. False when it may not.
    bool Point(bool isOwn, const Ptr<HeroData>& hero);
    /// The serial of that team's hero who is banned or leads, or is about to; 0: none.
    int Banned(bool isOwn) const;
    int Leader(bool isOwn) const;

    bool IsComplete() const;
    /// The time is up: takes the first that may be taken, of `heroes` when it picks.
    void Complete(const std::vector<Ptr<HeroData>>& heroes);
    void Send();

private:
    int PointedAt() const {
        return select_heroList.size() == 1 && select_heroList[0] ? select_heroList[0]->HSN : 0;
    }

    std::vector<Ptr<HeroData>> select_heroList;  // one place for each hero that this step asks for
};
