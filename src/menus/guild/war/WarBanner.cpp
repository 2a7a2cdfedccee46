/*
 * Fills a banner with the emblem, name and numbers of whichever guild it is handed. It keeps no
 * guild data, so Show must be called again when the numbers change.
 */
#include "menus/guild/war/WarBanner.h"

#include "data/ResManagerMessage.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/social/GuildEmblem.h"
#include "state/guild/GuildPVPGuildData.h"

using ResManagerMessage::GetMsg;
using namespace UtilFunction;

COMPONENT(WarBanner, Component) FIELDS(m_emblem, m_name, m_entrants, m_rank, m_score) NEEDS(m_emblem);

void WarBanner::Show(const GuildPVPGuildData& guild) {
    constexpr int UNRANKED = 22178;
    ShowGuildEmblem(m_emblem, guild.nGuildEmblemType);
    SetUI_Text(m_name, EscapeMarks(guild.sGuildName));
    SetUI_TextNumber(m_entrants, guild.nEnterUserCount);
    SetUI_TextNumber(m_score, guild.nTotalGetScore);
    // A ranking below 1 means that the guild has no place yet, so text replaces the number.
    SetUI_Text(m_rank,
               guild.nGuildPVPRanking < 1 ? GetMsg(UNRANKED) : GetMsg("War_Rank", {guild.nGuildPVPRanking}));
}
