#pragma once
#include <vector>

/// The heroes of one grade that the player is choosing for the spirit summon: one of light or darkness in the
/// first place, two or four of the other elements behind it.
class SpiritChoice {
public:
    /// With those chosen so far. It stands at the first empty place, or without one at `tappedSlot`, which
    /// counts over the places of both grades.
    SpiritChoice(int stars, int tappedSlot);

    int Stars() const { return m_stars; }
    const std::vector<int>& Heroes() const { return m_heroes; }  // 0: empty
    int Current() const { return m_current; }
    int CurrentHero() const { return m_heroes[static_cast<size_t>(m_current)]; }
    bool IsComplete() const;

    bool Fits(int heroID) const;  // the current place
    bool StandsElsewhere(int heroID) const;
    void Put(int heroID);  // if it may stand there
    void MoveTo(int slot) { m_current = slot; }
    void MoveToEmpty();

    /// Into the copy of the choice that is being edited, and into the settings.
    void Save() const;

private:
    int m_stars, m_current = 0;
    std::vector<int> m_heroes, m_before;
};
