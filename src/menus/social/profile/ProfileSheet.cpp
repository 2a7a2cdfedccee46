/*
 * Turns a profile into text and pictures each time Show is called and keeps no copy of it. The
 * level is derived from the player's experience, and the defender's card comes last because its
 * absence ends the method.
 */
#include "engine/base/Format.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "menus/social/Acquaintance.h"
#include "menus/social/profile/ProfilePart.h"
#include "state/social/OtherUserDetailData.h"
#include "state/social/PlayerLevel.h"

using namespace UtilFunction;

/// Who a player is: level, name, guild and the card of the defender. Every part is optional.
class ProfileSheet : public ProfilePart {
public:
    void Show(const Ptr<OtherUserDetailData>& profile) override {
        // The name is the player's own text, so its marks are escaped; otherwise a color tag typed
        // into a name would be drawn as markup beside the real one.
        SetUI_Text(m_UserNameText, Format("<color=#6EAAFF>Lv.{0}</color> {1}",
                                          PlayerLevelOf(profile->nPlayerExp), EscapeMarks(profile->sName)));
        ShowGuildOfPlayer(m_GuildNameText, m_GuildEmblemImage, profile->nGuildSN, profile->sGuildName,
                          profile->nGuildEmblemType);
        if (!m_UserDefenderHero) return;
        m_UserDefenderHero->slotClickHandler = OnClickHeroHandler;
        m_UserDefenderHero->SetCardData(HeroOnShow(profile->sDefenderHero));
    }

    Ref<Label> m_UserNameText, m_GuildNameText;
    Ref<Image> m_GuildEmblemImage;
    Ref<SlotHeroCard> m_UserDefenderHero;
};

COMPONENT(ProfileSheet, ProfilePart)
FIELDS(m_UserNameText, m_GuildNameText, m_GuildEmblemImage, m_UserDefenderHero);
