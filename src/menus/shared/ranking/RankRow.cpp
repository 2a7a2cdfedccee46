/*
 * Shows one place of a ranking from a stored Entry. Show keeps the entry and marks the row as due,
 * and Draw writes it into the labels and images; SetRank only turns a RankingData into an Entry.
 * The tap handler reads the same entry, so it opens the player who was shown last.
 */
#include "menus/shared/ranking/RankRow.h"

#include "data/ResManager.h"
#include "engine/base/Format.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "net/requests/social/FriendRequests.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/social/RankingData.h"
#include "ui/Medals.h"

COMPONENT(RankRow, Card)
FIELDS(m_own, m_medal, m_face, m_rank, m_name, m_detail, m_score)
HANDLERS(OnButtonUserInfo)
NEEDS(m_own, m_medal, m_face, m_rank, m_name, m_detail, m_score);

void RankRow::Show(const Entry& entry) {
    m_entry = entry;
    MarkDue();
}

void RankRow::SetRank(const Ptr<RankingData>& player) {
    Show({.rank = player->nRanking,
          .csn = player->nCSN,
          .picture = player->_heroBaseData ? player->_heroBaseData->excelData.heroIcon : "",
          .name = player->sName,
          .detail = Format("Lv.{0}   {1}", player->_PlayerLevel, player->sGuildName),
          .score = Format("{0:#,0}", player->nScore)});
}

void RankRow::Draw() {
    Ptr<Sprite> medal = MedalOf(m_entry.rank);
    UtilFunction::SetUI_ImageEnabled(m_medal, medal);
    // A medal takes the place of the number. Without one, rank 0 reads "-" and rank 1200 reads
    // "1,200".
    m_rank->SetText(medal ? "" : m_entry.rank < 1 ? "-" : Format("{0:#,0}", m_entry.rank));
    UtilFunction::SetUI_ImageEnabled(m_face, ResManager::GetResSprite(m_entry.picture));
    // Names of players and guilds end up here and below; unescaped marks in them would be read as
    // formatting.
    m_name->SetText(EscapeMarks(m_entry.name));
    m_detail->SetText(EscapeMarks(m_entry.detail));
    m_score->SetText(m_entry.score);
    // Without the test for more than 0, a row that stands for no player could match an account
    // whose CSN is 0.
    m_own->SetActive(m_entry.isOwn || (m_entry.csn > 0 && m_entry.csn == UserData::sCharacterData->CSN));
}

void RankRow::OnButtonUserInfo() {
    if (m_entry.csn > 0) NetworkManager::SendPacket_OtherUserDetailInfo(m_entry.csn, m_entry.name);
}
