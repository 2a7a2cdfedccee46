/*
 * Fills a profile card with the grade, points, rank and win rates of one ArenaShowData.
 */
#include "menus/arena/ranks/SlotArenaProfileCard.h"

#include "data/ResManagerMessage.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/values/TextHelpers.h"
#include "menus/arena/ArenaRules.h"
#include "menus/arena/parts/ArenaBadge.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

COMPONENT(SlotArenaProfileCard, Component)
FIELDS(m_badge, bestPanel, profileRecodeText, rankingText, attackText, defenseText, rank_Ratio)
NEEDS(m_badge);

static std::string ArenaWinRate(int message, int won, int lost) {
    // No fights give a rate of 0 and avoid dividing by zero. With 3 won and 1 lost, the message
    // gets 75, 3 and 4.
    int all = won + lost;
    return GetMsg(message,
                  {all > 0 ? static_cast<float>(won * 100) / static_cast<float>(all) : 0.f, won, all});
}

void SlotArenaProfileCard::SetCardData(const ArenaShowData& data) {
    // Indexed directly by profileType, which must therefore lie between 0 and 2.
    constexpr int TITLES[] = {20810, 20809, 20808};
    constexpr int AMONG_MASTERS = 21344, RANKED = 22748, NOT_RANKED = 22749, UNRANKED = 20880,
                  ATTACKS = 22115, DEFENCES = 22116;
    ArenaGrade grade = ArenaGradeOf(data.arenaPoint, data.masterGradeRatio);
    m_badge->Show(grade);
    SetUI_ActiveSelf(bestPanel, data.profileType == BEST);
    SetUI_Text(profileRecodeText, GetMsg(TITLES[data.profileType]));
    // The cast keeps the decimal: a ratio of 25 goes in as 2.5, not 2.
    float top = ArenaRules::TopPercent(static_cast<float>(data.masterGradeRatio) / 10);
    // The grade is tested before IsMasterGrade sees it; without a master grade the text is
    // emptied.
    SetUI_Text(rank_Ratio, grade && IsMasterGrade(grade) ? GetMsg(AMONG_MASTERS, {top}) : "");
    std::string points = GetNumberComma(data.arenaPoint);
    // A ranking below 1 means no rank, and the points are shown either way.
    SetUI_Text(rankingText, data.ranking < 1 ? GetMsg(NOT_RANKED, {points, GetMsg(UNRANKED)})
                                             : GetMsg(RANKED, {points, GetNumberComma(data.ranking)}));
    SetUI_Text(attackText, ArenaWinRate(ATTACKS, data.attackSuccess, data.attackFail));
    SetUI_Text(defenseText, ArenaWinRate(DEFENCES, data.defenseSuccess, data.defenseFail));
}
