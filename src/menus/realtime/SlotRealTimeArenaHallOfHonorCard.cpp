/*
 * Draws one season of a hall of honor, for the live arena and the guild raid alike. SetCardData
 * stores the data and marks the card as due, and Draw fills the heading and the places from what
 * was stored. Both the drawing and the info button reach a place through Holder, which answers
 * null for a vacant one. The rank type decides whether the guild's name and mark appear.
 */
#include "menus/realtime/SlotRealTimeArenaHallOfHonorCard.h"

#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "engine/base/Format.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/time/ServerTime.h"
#include "menus/shared/social/GuildEmblem.h"
#include "net/requests/social/FriendRequests.h"

using ResManagerMessage::GetMsg;

COMPONENT(SlotRealTimeArenaHallOfHonorCard, Card)
FIELDS(season, seasonTime, userName, guildName, pointText, heroIcon, guildMark, m_emptySeats)
HANDLERS(OnClick_InfoButton) NEEDS(season, seasonTime);

// The numbers are not padded, so the fifth of March 2024 reads 2024/3/5.
static std::string DayOfSeason(int time) {
    DateTime day = UtilFunction::UnixTimeStampToDateTime(time);
    return Format("{0}/{1}/{2}", day.year, day.month, day.day);
}

void SlotRealTimeArenaHallOfHonorCard::SetCardData(const SlotShowData& data) {
    slotShowData = data;
    MarkDue();
}

Ptr<RankingData> SlotRealTimeArenaHallOfHonorCard::Holder(size_t place) const {
    const auto& best = slotShowData.rankingDatas;
    // Covers a season without a list as well as one with fewer holders than the card has places.
    return best && place < best->Datas.size() ? best->Datas[place] : nullptr;
}

void SlotRealTimeArenaHallOfHonorCard::Draw() {
    constexpr int HELD = 22847;
    Ptr<RankingData> first = Holder(0);
    season->SetText(std::to_string(slotShowData.nSeason));
    // The dates are stored with the rows of the ranking, so they are read from the first holder,
    // and a season that nobody took part in shows none.
    seasonTime->SetText(first ? Format("<color=#A3CAEB>{0}</color>\n{1} {2}\n{3}", GetMsg(HELD),
                                       DayOfSeason(first->nSeasonStartTime), GetMsg("System_tilde"),
                                       DayOfSeason(first->nSeasonEndTime))
                              : "");
    // The names set the number of places. The other vectors are indexed with the same place and
    // must be at least as long.
    for (size_t place = 0; place < userName.size(); ++place) DrawPlace(place);
}

void SlotRealTimeArenaHallOfHonorCard::DrawPlace(size_t place) {
    constexpr int POINTS = 26028;
    Ptr<RankingData> holder = Holder(place);
    bool isRaid = slotShowData.rankType == RankType::GuildRaid;
    auto hero = holder ? holder->_heroBaseData : nullptr;
    std::string score = holder ? Format("{0:#,0}", holder->nScore) : "-";

    userName[place]->SetText(holder ? EscapeMarks(holder->sName) : "-");
    // The raid shows the bare number, while the arena puts it into a message, even the dash of a
    // vacant place.
    pointText[place]->SetText(isRaid ? score : GetMsg(POINTS, {score}));
    UtilFunction::SetUI_ImageEnabled(heroIcon[place],
                                     hero ? ResManager::GetResSprite(hero->excelData.heroIcon) : nullptr);
    m_emptySeats[place]->SetActive(!holder);
    guildName[place]->SetText(!isRaid ? "" : holder ? EscapeMarks(holder->sGuildName) : "-");
    guildMark[place]->GetObject().SetActive(isRaid && holder);
    if (isRaid && holder) ShowSmallGuildEmblem(guildMark[place], holder->nDrawCount);  // it travels there
}

void SlotRealTimeArenaHallOfHonorCard::OnClick_InfoButton(int index) {
    // A negative index becomes a huge number in the cast, so Holder turns it down like any place
    // past the end. A holder without a CSN has no details to ask for.
    if (auto holder = Holder(static_cast<size_t>(index)); holder && holder->nCSN > 0)
        NetworkManager::SendPacket_OtherUserDetailInfo(holder->nCSN, holder->sName);
}
