/*
 * Draws one row of an arena or tower list in one of three shapes: an attack, a place in a ranking,
 * or a grade. SetCardData stores the data and list type and marks the card as due; Draw later
 * picks the shape by which pointer is filled. The list type then decides which parts of that shape
 * are visible. The click handlers work on the stored attack, asking the network layer for the
 * attacker's details, a revenge or a replay.
 */
#include "menus/arena/ranks/SlotArenaRankCard.h"

#include "data/ResManagerMessage.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/time/ServerTime.h"
#include "menus/arena/ArenaGates.h"
#include "menus/arena/ArenaMemory.h"
#include "menus/arena/ArenaRules.h"
#include "menus/arena/parts/ArenaBadge.h"
#include "menus/arena/parts/ArenaSide.h"
#include "menus/shared/Cells.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "menus/shared/ranking/RankRow.h"
#include "net/requests/arena/ArenaRecordRequests.h"
#include "net/requests/social/FriendRequests.h"
#include "state/arena/ArenaData.h"
#include "state/arena/ArenaStore.h"
#include "state/social/RankingStore.h"
#include "util/arena/ArenaChecks.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

COMPONENT(SlotArenaRankCard, Card)
FIELDS(m_attacker, resultTime, pointText, rewardPointText, rewardArenaStarText, resultTextSuccess,
       resultTextFail, battleButton, battleResultSuccess, battleResultFail, replayButton)
FIELDS(m_badge, m_firstLine, m_secondLine, arena_my_list, rewardItemParent, m_itemCell)
HANDLERS(OnClickSlotCard, OnClickBattleButton, OnClickReplayButton);

void SlotArenaRankCard::SetCardData(const SlotShowData& data, eArenaRankList listType) {
    slotShowData = data;
    cardType = listType;
    // The RankRow gets its player here and not in Draw, because DrawPlace later reads back what
    // the row shows and changes only part of it.
    if (data.arenaRankingData) GetObject().Get<RankRow>()->SetRank(data.arenaRankingData);
    MarkDue();
}

// The three tests don't exclude each other, so the caller should fill just one pointer: a place
// and a grade write to the same badge and the same two lines.
void SlotArenaRankCard::Draw() {
    if (slotShowData.arenaResultData) DrawAttack(*slotShowData.arenaResultData);
    if (slotShowData.arenaRankingData) DrawPlace(slotShowData.arenaRankingData);
    if (slotShowData.grade) DrawGrade(slotShowData.grade);
}

/// An attack's record knows neither stars nor level, so none are shown; a leader's skill is taken to work.
static Ptr<HeroShowData> AttackerOfKind(int heroID) {
    // An ID without a row in the hero table gives an empty pointer, which the caller still puts in
    // the team.
    auto row = DataHero_HeroBase::Instance()->FindResource(heroID);
    if (!row) return {};
    auto hero = HeroShowData::OfKind(heroID);
    hero->StarGrade = 0;
    hero->Awaken = 1;
    // Fills SkillID from its first place on, so it must have at least as many places as listSkill.
    std::ranges::copy(row->listSkill, hero->SkillID.begin());
    return hero;
}

void SlotArenaRankCard::DrawAttack(const ArenaResultData& attack) {
    using enum _tagGAME_RESULT_TYPE;
    m_attacker->ShowPlayer(attack.sAttackerName, attack.nAttackerArenaPoint,
                           attack.nAttackerMasterGradeRatio);
    // One entry is pushed for each ID, even an empty one, so the heroes keep their positions: if
    // the second of three IDs is unknown, the third hero still stands third.
    Team team;
    for (int heroID : attack.nAttackerHeroID) team.push_back(AttackerOfKind(heroID));
    for (auto& card : m_attacker->listHeroDeck) {
        // A tap on any of the hero cards does the same as a tap on the row: the handler ignores
        // which hero was hit and asks about the attacker.
        card->isLongPress = false;
        card->slotClickHandler = Safe([this](const Ptr<HeroShowData>&) { OnClickSlotCard(); });
    }
    m_attacker->ShowTeam(team);
    SetUI_Text(resultTime, GetLastTimeStr(-GetRemainTime(attack.tBattleTime)));
    // eResult is told from the attacker's side, so it is turned round for the player who defended:
    // LOSE and DRAW show the success text, WIN the failure text.
    SetUI_ActiveSelf(resultTextSuccess, attack.eResult == LOSE || attack.eResult == DRAW);
    SetUI_ActiveSelf(resultTextFail, attack.eResult == WIN);
    SetUI_TextNumberMark(pointText, attack.nDefenderGetPoint);
    // Only a loss of points takes the red; zero shares the gold of a gain.
    pointText->SetColor(*Color::Parse(attack.nDefenderGetPoint < 0 ? "#f54b69" : "#e9bd57"));
    DrawRevenge(attack);
}

void SlotArenaRankCard::DrawRevenge(const ArenaResultData& attack) {
    using enum _tagARENA_REVENGE_STATUS;
    // In the list of unheard attacks the row shows the points won or lost and none of the revenge
    // parts. In other lists the points are hidden and at most one of the three parts appears: the
    // button while the status is NONE, otherwise the mark for a won or lost revenge.
    bool isNews = cardType == eArenaRankList::ArenaRank_Defense;
    SetUI_ActiveSelf(pointText, isNews);
    SetUI_ActiveSelf(battleButton, !isNews && attack.eRevengeStatus == NONE);
    SetUI_ActiveSelf(battleResultSuccess, !isNews && attack.eRevengeStatus == WIN);
    SetUI_ActiveSelf(battleResultFail, !isNews && attack.eRevengeStatus == LOSE);
    // The amount comes from the player's own current grade, not from the attack. Without a grade
    // the label keeps the text it had.
    if (auto grade = UserData::sArenaData->_findArenaRankReward)
        SetUI_TextNumber(rewardPointText, grade->excelData.win_honor_count);
    SetUI_TextNumber(rewardArenaStarText, attack.nRewardArenaStar);
    // The button's parent is switched, so whatever else stands under that parent appears and
    // vanishes with it.
    replayButton->GetObject().Parent()->SetActive(cardType == eArenaRankList::ArenaRank_Revenge);
    ShowReplayMark(replayButton, UserData::sArenaReplayDatas->GetData(attack.nRSN));
}

void SlotArenaRankCard::DrawPlace(const Ptr<RankingData>& player) {
    // Numbers of messages in the text table. The tower ranking uses TOP, TURNS and FLOOR; the
    // arena rankings other than the world's use the two counts of wins.
    constexpr int ATTACKS_WON = 20876, DEFENCES_WON = 20877, TOP = 23545, TURNS = 23548, FLOOR = 23549;
    bool isWorld = cardType == eArenaRankList::ArenaRank_World;
    SetUI_ActiveSelf(m_badge, isWorld);
    std::string first, second;
    // The world ranking shows a badge and leaves both lines empty; they are still written below,
    // which clears text left from an earlier use of the card.
    if (isWorld) {
        m_badge->Show(player->nScore, MasterGradeRatio(player->nScore, player->nRanking,
                                                       UserData::nCurrentArenaRankMasterGradeUserCount));
    } else if (cardType == eArenaRankList::TowerRank_World) {
        // Share of players placed ahead, in percent, before TopPercent shapes it: place 11 of 200
        // gives (1100 - 100) / 200 = 5, and place 1 gives 0. With a total of zero the line stays
        // empty, which also avoids a division by zero.
        if (int all = UserData::nTowerHardTotalRankingCount; all > 0)
            first = GetMsg(TOP, {ArenaRules::TopPercent(static_cast<float>(player->nRanking * 100 - 100) /
                                                        static_cast<float>(all))});
        second = GetMsg(TURNS, {player->nWinCount});
        Ref<RankRow> row = GetObject().Get<RankRow>();
        // Takes the entry that SetRank made in SetCardData and replaces only its score with the
        // floor text, so the other values stay. The row is shown again before DrawIfDue so that
        // the changed entry is the one drawn.
        RankRow::Entry entry = row->Shown();
        entry.score = GetMsg(FLOOR, {player->nScore});
        row->Show(entry);
        row->DrawIfDue();
    } else {
        first = GetMsg(ATTACKS_WON, {player->nWinCount});
        second = GetMsg(DEFENCES_WON, {player->nDefenseWinCount});
    }
    SetUI_Text(m_firstLine, first);
    SetUI_Text(m_secondLine, second);
}

void SlotArenaRankCard::DrawGrade(const ArenaGrade& grade) {
    constexpr int NAME = 21539, FROM_POINTS = 20878, FROM_POINTS_AND_PLACE = 21342;
    const auto& row = grade->excelData;
    m_badge->Show(grade);
    SetUI_Text(m_firstLine, GetMsg(NAME, {row.rank_text}));
    // rank_require_master_prob_max counts in tenths of a percent; the float division keeps the
    // fraction, so 25 becomes 2.5 and not 2.
    SetUI_Text(m_secondLine,
               GetMsg(IsMasterGrade(grade) ? FROM_POINTS_AND_PLACE : FROM_POINTS,
                      {row.rank_require_pt_min, static_cast<float>(row.rank_require_master_prob_max) / 10}));
    // Marks the row whose key equals the player's current grade.
    SetUI_ActiveSelf(arena_my_list, row.rank_index == UserData::sArenaData->_nArenaRankIndex);
    // The rewards are listed from the third to the first, which is the order the cells take. A
    // pair with an item or a count below 1 is an unused place in the table and is dropped, so no
    // empty cell is made for it.
    std::vector<std::pair<int, int>> rewards{{row.weekly_reward_item_3, row.weekly_reward_count_3},
                                             {row.weekly_reward_item_2, row.weekly_reward_count_2},
                                             {row.weekly_reward_item_1, row.weekly_reward_count_1}};
    std::erase_if(rewards, [](auto reward) { return reward.first < 1 || reward.second < 1; });
    ShowCells(rewardItemParent, m_itemCell, rewards,
              [](SlotItemCard& card, auto reward) { card.SetItem(reward.first, reward.second); });
}

// Needs an attack in slotShowData, as do the other two handlers: none of them tests the pointer.
// An attacker whose CSN is zero or less gets no request.
void SlotArenaRankCard::OnClickSlotCard() {
    const ArenaResultData& attack = *slotShowData.arenaResultData;
    if (attack.nAttackerCSN > 0)
        NetworkManager::SendPacket_OtherUserDetailInfo(attack.nAttackerCSN, attack.sAttackerName);
}

void SlotArenaRankCard::OnClickBattleButton() {
    int serial = slotShowData.arenaResultData->nRSN;
    // A true result from the request ends the click here. Only when it is false and the arena is
    // open does the handler go on with the deck from GetRevengeDeckInfo.
    if (NetworkManager::SendPacket_ArenaRevengeData(serial) || !ArenaGates::IsOpen()) return;
    SSSceneManager::CheckSceneClose("ZiVuriPopup_Arena_Revenge", false);
    SSSceneManager::AddScreen("ZiVuriScreen_Arena_ExploreDeck",
                              List{NetworkManager::GetRevengeDeckInfo(serial), 1, serial});
}

void SlotArenaRankCard::OnClickReplayButton() {
    int serial = slotShowData.arenaResultData->nRSN;
    // The tests run in this order so that the log is requested only for a replay that passed the
    // check. If either fails, the revenge popup stays open and the flag is left alone.
    if (!CheckReplayDataAndShowToolTip(UserData::sArenaReplayDatas->GetData(serial)) ||
        !NetworkManager::SendPacket_Arena_GetReplayLog(serial))
        return;
    SSSceneManager::CheckSceneClose("ZiVuriPopup_Arena_Revenge", false);
    ArenaMemory::s_isOpenRevengePopup = true;
}
