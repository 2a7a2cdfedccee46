#pragma once
#include <functional>

#include "menus/shared/MenuScene.h"

class ArenaBadge;
class Label;

/// Base of the three screens from which the player sets out in the arena: the own standing, the ways that
/// they share, and the popups with which they greet the player.
class ArenaLobbyScene : public MenuScene {
public:
    void OnEnable() override;

protected:
    using Greeting = std::function<bool(SSCallBackDelegate closed)>;  // false: it has nothing to show
    /// One after the other, each when the last has closed, and `last` in the end. Not while others are shown.
    void Greet(std::vector<Greeting> greetings, std::function<void()> last = {});
    bool IsGreeting() const { return m_isGreeting; }
    static bool TellOfDefences(SSCallBackDelegate closed);
    static bool TellOfNewWeek(SSCallBackDelegate closed);
    static bool TellOfNewGrade(SSCallBackDelegate closed);

    void ShowStanding();

    void OnButton_ArenaRank(int listType);
    void OnButton_DefenseDeck();
    void OnButton_ArenaTower();
    void OnButton_ArenaProfile();
    void OnButton_ArenaStarReward();
    void OnButton_AllClearReward();
    void OnButton_Help();

    Ref<ArenaBadge> m_ownBadge;
    Ref<Label> m_ownName, arenaPoint, arenaRanking;
    Ref<Object> ui_ResultNoticeDot;

private:
    void GreetFrom(size_t place);
    void OnArenaChanged(int, const List&) { Redraw(); }

    std::vector<Greeting> m_greetings;
    std::function<void()> m_afterGreetings;
    bool m_isGreeting = false;
};
