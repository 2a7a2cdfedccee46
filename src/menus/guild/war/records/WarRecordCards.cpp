/*
 * Fills the two kinds of rows in the war's report, one with a member's totals and one with a
 * single battle. Both take their data as given and ask WarRules who the player is and how an
 * outcome looks. Names are escaped first, so that marks in them aren't read as formatting.
 */
#include "menus/guild/war/records/WarRecordCards.h"

#include "data/ResManagerMessage.h"
#include "engine/base/Format.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/guild/war/WarRules.h"
#include "menus/shared/Cells.h"

using ResManagerMessage::GetMsg;
using namespace UtilFunction;

COMPONENT(GuildBattleResultCard, Component)
FIELDS(MyBGPanel, m_chosen, m_outcomes, m_outcome, reportScore, reportName, reportCount)
HANDLERS(OnClickSlotCard)
NEEDS(m_outcomes, m_outcome);

void GuildBattleResultCard::SetCardData(const SlotShowData& showData, bool isChosen) {
    const auto& totals = showData.totals;
    SetUI_ActiveSelf(MyBGPanel, WarRules::IsPlayer(showData.member->nCSN));
    SetUI_ActiveSelf(m_chosen, isChosen);
    SetUI_Text(reportName, EscapeMarks(showData.member->sUserName));
    SetUI_TextNumber(reportScore, totals.totalGetScore);
    SetUI_TextNumber(reportCount, totals.totalDefenseSueccssCount);
    // Attacks not made yet take the first places. With five outcomes and two attacks, unused is 3:
    // places 0 to 2 stay as the template has them, and places 3 and 4 show outcomes 0 and 1.
    int count = static_cast<int>(totals.outcomes.size()), unused = count - totals.totalAttackerCount;
    Cells::Show(m_outcomes, m_outcome, count, [&](Object& mark, int place) {
        if (place >= unused)
            WarRules::ShowOutcome(mark.Get<Image>(), totals.outcomes[static_cast<size_t>(place - unused)]);
    });
}

COMPONENT(GuildBattleRecordCard, Component)
FIELDS(MyBGPanel, m_outcome, reportAttackerName, reportOtherUserName, reportDamagedPecent);

static std::string NameInColourOfSide(int csn, int guildSN, const std::string& name) {
    constexpr int THE_PLAYER = 22299, AN_ALLY = 22300, AN_ENEMY = 22301;
    bool isAlly = guildSN == WarRules::GuildOf(WarRules::OWN).nGuildSN;
    // The player is asked for first, as the guild alone would make them just another ally.
    return GetMsg(WarRules::IsPlayer(csn) ? THE_PLAYER : isAlly ? AN_ALLY : AN_ENEMY, {EscapeMarks(name)});
}

void GuildBattleRecordCard::SetCardData(const Ptr<GuildPVPUserResultData>& battle) {
    // The highlight follows the name in view: the attacker's if the card has a label for it, or
    // else the other one's.
    SetUI_ActiveSelf(MyBGPanel,
                     WarRules::IsPlayer(reportAttackerName ? battle->nAttackerCSN : battle->nOtherCSN));
    SetUI_Text(reportAttackerName,
               NameInColourOfSide(battle->nAttackerCSN, battle->nAttackerGuildSN, battle->sAttackerName));
    SetUI_Text(reportOtherUserName,
               NameInColourOfSide(battle->nOtherCSN, battle->nOtherGuildSN, battle->sOtherUserName));
    SetUI_Text(reportDamagedPecent, Format("{0}%", battle->nGetDamagedPecent));
    WarRules::ShowOutcome(m_outcome, battle->eResult);
}
