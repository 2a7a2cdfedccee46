#pragma once
#include "menus/shared/MenuScene.h"
#include "state/social/OtherUserDetailData.h"

/// Base of the popups that are opened with a player's profile: it has their `ProfilePart`s show it.
class ProfileScene : public MenuScene {
public:
    void OnSet(const Value& data) override;
    const Ptr<OtherUserDetailData>& Shown() const { return m_OtherUserDetailData; }

protected:
    void Draw() override;

    Ptr<OtherUserDetailData> m_OtherUserDetailData = New<OtherUserDetailData>();
    Ref<Object> m_GuildTab;  // optional; hidden where there are no guilds
};
