/*
 * Fills one row of a boss's ranking for whichever of the three lists it stands in. SetCardData
 * writes the player, date and guild itself and leaves the place to DrawRank and the points to
 * DrawScores. The mode decides which of the two panels is seen, but both are filled on each call,
 * so a card that is used again keeps nothing of the former fight.
 */
#include "menus/raid/boss/SlotBossRaidRankingCard.h"

#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/hero/DataHero_HeroBase.h"
#include "engine/base/Calendar.h"
#include "engine/base/Format.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/time/ServerTime.h"
#include "framework/values/TextHelpers.h"
#include "menus/raid/RaidHeroScores.h"
#include "menus/raid/boss/BossRaidGradeMark.h"
#include "menus/raid/boss/BossRaidMenus.h"
#include "menus/shared/social/GuildEmblem.h"
#include "menus/social/records/PlayerRecords.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/stage/BossRaidData.h"
#include "ui/Medals.h"
#include "ui/UIScreenSprite.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

COMPONENT(SlotBossRaidRankingCard, Component)
FIELDS(myInfoPanel, rankuserPanel, m_own, myPlayDate, myPlayTime, userName, guildName, rankText, bestScore,
       etcScore, guildEmblem, rankImage, listColorImage, bestScoreGrade, heroListPanel)
NEEDS(listColorImage, bestScoreGrade, heroListPanel);

void SlotBossRaidRankingCard::SetCardData(const BossRaidRankingData& fight, BossRaidRankingMode mode,
                                          int place) {
    constexpr int NO_GUILD = 20235;
    // Names are chosen by players, so marks in them are escaped before they reach a label.
    SetUI_Text(userName, EscapeMarks(fight.Name));
    SetUI_ActiveSelf(m_own, fight.nCSN == UserData::sCharacterData->CSN);
    // The colour follows the element of the fight, not the tab.
    listColorImage->SetColor(BossRaidMenus::ColorsOf(fight.nDungeonElement).light);
    DrawRank(mode, place);
    DrawScores(fight);

    SetUI_ActiveSelf(myInfoPanel, mode == BossRaidRankingMode::OWN);
    // A date below 1 means that none is known, and the same holds for the play time.
    SetUI_Text(myPlayDate, fight.nPlayDate < 1
                               ? "-"
                               : FormatTime("yyyy-MM-dd", GetUnixTimeStampToDateTime(fight.nPlayDate, true)));
    SetUI_Text(myPlayTime, fight.nPlayTime < 1 ? "-" : GetBestPlayTime(fight.nPlayTime));

    SetUI_ActiveSelf(rankuserPanel, mode != BossRaidRankingMode::OWN);
    // A GuildSN below 1 means no guild: the name becomes a fixed text and the emblem is asked for
    // with 0, whatever the other guild fields hold.
    SetUI_Text(guildName, fight.GuildSN < 1 ? GetMsg(NO_GUILD) : EscapeMarks(fight.GuildName));
    ShowSmallGuildEmblem(guildEmblem, fight.GuildSN < 1 ? 0 : fight.GuildEmblemType);
}

/// One's own fights have no place among the others.
void SlotBossRaidRankingCard::DrawRank(BossRaidRankingMode mode, int place) {
    Ptr<Sprite> mark;
    // Places count from 0 and medals from 1, so place 0 asks for the first medal.
    if (mode == BossRaidRankingMode::TOP) mark = MedalOf(place + 1);
    if (mode == BossRaidRankingMode::FOUND) mark = ResManager::GetResSprite("bossraid_i_hero");
    SetUI_ImageEnabled(rankImage, mark);
    // The number steps in wherever no picture was found. In the TOP list, place 7 without a medal
    // reads 8; in the player's own list both stay empty.
    SetUI_Text(rankText, mark || mode == BossRaidRankingMode::OWN ? "" : std::to_string(place + 1));
}

void SlotBossRaidRankingCard::DrawScores(const BossRaidRankingData& fight) {
    using enum DataHero_HeroBase::eHeroElement;
    constexpr int BY_OTHERS = 21989, LEAST_WORTH_TELLING = 11;
    heroListPanel->Show(fight.heroScores);
    SetUI_TextNumber(bestScore, fight.nDungeonBestScore);
    bestScoreGrade->ShowScore(fight.nDungeonElement, fight.nDungeonBestScore);

    // Only two of the bosses can be hurt by their own side.
    int rest = fight.nDungeonBestScore;
    // What the heroes' scores leave of the total is the part done by others. With a best score of
    // 1000 and heroes at 600 and 390, the rest is 10 and goes untold; at 600 and 389 it is 11 and
    // is shown for a WATER or TREE boss.
    for (auto& [heroID, score] : fight.heroScores) rest -= score;
    auto element = static_cast<DataHero_HeroBase::eHeroElement>(fight.nDungeonElement);
    bool hasRest = rest >= LEAST_WORTH_TELLING && (element == WATER || element == TREE);
    // The text is emptied when there is nothing to tell, or a reused card would keep the old one.
    SetUI_Text(etcScore, hasRest ? GetMsg(BY_OTHERS, {GetNumberComma(rest)}) : "");
}
