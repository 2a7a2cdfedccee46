#pragma once
#include "framework/UtilEventManager.h"
#include "menus/shared/Card.h"
#include "menus/shared/MenuScene.h"

/// A screen or popup that hears the guild's replies while it is shown; unless it says otherwise, it redraws.
class GuildScene : public MenuScene {
public:
    void OnEnable() override;

protected:
    virtual void HandleManagerCheckEventGuild(PacketProtocol::EINTERCLIENT, const List&) { Redraw(); }
};

/// The page of a tab, which draws when it comes up and after each of the guild's replies.
class GuildPage : public Card {
public:
    void OnEnable() override;

private:
    void HandleManagerCheckEventGuild(PacketProtocol::EINTERCLIENT, const List&) { MarkDue(); }
};
