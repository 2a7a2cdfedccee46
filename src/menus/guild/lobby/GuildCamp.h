#pragma once
#include "engine/objects/Component.h"
#include "state/social/FriendData.h"

class Figure;
class Label;

/// A place in the camp, where a member's defender stands. A tap on the hero opens the member's profile.
class DefenseCardRow : public Component {
public:
    void SetHeroDeck(const Ptr<FriendData>& member);  // or none

protected:
    void OnButton_UserInfo();

    Ref<Figure> model_DefenseDeck;
    Ref<Object> heroDeckUserButton, heroDeckEmptyButton;
    Ref<Label> NameText;

private:
    Ptr<FriendData> m_member;
};

/// The middle of the guild's lobby: its tower, and before it the master and those who give most.
class GuildCamp : public Component {
public:
    void ShowObjectDeck();

    void OnCreate() override;

protected:
    Ref<Object> model_DefenseTower;
    std::vector<Ref<DefenseCardRow>> listHeroDeck;  // the first is the master's
};
