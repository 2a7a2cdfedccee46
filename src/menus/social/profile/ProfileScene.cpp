#include "menus/social/profile/ProfileScene.h"

#include "engine/objects/ComponentClass.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/MenuScene.h"
#include "menus/social/profile/ProfilePart.h"
#include "state/social/OtherUserDetailData.h"
#include "util/guild/GuildLock.h"

COMPONENT(ProfileScene, MenuScene) FIELDS(m_GuildTab);

void ProfileScene::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    m_OtherUserDetailData = Param(data, 0, New<OtherUserDetailData>());
    UtilFunction::SetUI_ActiveSelf(m_GuildTab, !AreGuildsLocked());
}

void ProfileScene::Draw() {
    ProfilePart::ShowAll(GetObject(), m_OtherUserDetailData);
}

/// A player's defence in the arena and in a guild war: its parts do it all.
class ZiVuriPopup_UserInfo_Deck : public ProfileScene {};

COMPONENT(ZiVuriPopup_UserInfo_Deck, ProfileScene);
