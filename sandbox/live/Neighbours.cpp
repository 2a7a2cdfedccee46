#include "sandbox/live/Neighbours.h"

#include "engine/base/Utf.h"
#include "sandbox/account/LoginState.h"
#include "sandbox/guild/OwnGuild.h"
#include "sandbox/social/Friends.h"
#include "sandbox/world/Now.h"
#include "sandbox/world/OtherPlayers.h"
#include "state/account/NoticeData.h"
#include "state/guild/GuildData.h"
#include "state/hero/HeroData.h"
#include "state/item/RuneData.h"
#include "state/social/FriendData.h"
#include "state/social/UserChatData.h"
#include "util/item/RuneText.h"

namespace {

const char* const TALK[] = {
    "Has anybody beaten the tower's twentieth floor without a healer?",
    "Bring two water heroes and it falls over by itself.",
    "Looking for a guild that raids in the evening.",
    "The ancient shop has spirit stones again.",
    "결투장 같이 하실 분?",
    "Who is up for a friendly match?",
    "Good morning from the harbour!",
    "Eleven tries for one rune. I am going for a walk.",
    "Send me a request, I greet back every day.",
    "Is speed really that important? My knight never gets a turn.",
    "It is. Speed first, the rest is decoration.",
};
const char* const GUILD_TALK[] = {
    "Good evening, all. Do not forget to donate.",
    "Done, and I left two raid tickets for tonight.",
    "Could somebody look at my defence? It lost three times in a row.",
    "Put the healer in the back row, and it will hold.",
    "We are close to the next level!",
    "I will be late tomorrow, start without me.",
};
const char* const REPLIES[] = {"Well said.", "Haha!", "Same here.", "You may be right."};

/// The first of which a word is in the line.
constexpr struct {
    const char *word, *answer;
} ANSWERS_TO_WORDS[] = {
    {"HELLO", "Welcome, good to see you here!"},
    {"안녕", "안녕하세요, 반갑습니다!"},
    {"THANK", "Any time."},
    {"RUNE", "Raise them to +12 before you judge them."},
    {"TOWER", "Slow and steady up there. Bring a healer."},
    {"ARENA", "Whoever moves first wins it."},
    {"GUILD", "Last Orders takes beginners."},
    {"FRIEND", "Tap my name and ask, I rarely say no."},
    {"?", "Ask Torvald, he has been there."},
};

constexpr int LINE_PAUSE = 25, REPLY_AFTER = 3;  // seconds
// Of the lines that nobody has asked for, so many go by for each of these.
constexpr int LINES_PER_GUILD_LINE = 4, LINES_PER_NEWS = 3, LINES_PER_ANNOUNCEMENT = 30;

Ptr<UserChatData> LineBy(const OtherPlayer& speaker, const std::string& text) {
    auto line = New<UserChatData>();
    line->nSenderCSN = speaker.CSN;
    line->nSenderUSN = speaker.USN;
    line->sSenderName = speaker.name;
    line->sDesc = text;
    return line;
}

/// Of the speaker's leader, or of one of its runes.
Ptr<UserChatData> NewsOf(const OtherPlayer& speaker, bool isOfRune) {
    Ptr<HeroData> hero = speaker.Heroes()->GetBeginData();
    Ptr<RuneData> rune = hero->dRuneDatas->GetData(1);
    auto line = LineBy(speaker, "");
    line->eChatType = isOfRune ? _tagChatType::RuneGrade : _tagChatType::HeroGrade;
    line->nParam1 = isOfRune ? rune->ItemID : hero->HeroID;
    line->nParam2 = isOfRune ? rune->RuneLevel : hero->StarGrade;
    line->nParam3 = isOfRune ? 0 : hero->HSN;
    if (isOfRune) line->sStringParam = UtilFunction::WriteParseRuneData(*rune);
    return line;
}

/// `status` is what the player is to the speaker.
Ptr<UserChatData> FriendshipTalk(const OtherPlayer& speaker, _tagFRIENDSTATUS status) {
    auto line = LineBy(speaker, "");
    line->eChatType = _tagChatType::FREIND;
    line->eChatRoomType = _tagChatRoomType::UserTalk;
    line->nParam1 = static_cast<int>(status);
    return line;
}

}  // namespace

void Neighbours::OnTime() {
    for (auto due = m_answers.begin(); due != m_answers.end();) {
        if (Now() < due->time) {
            ++due;
            continue;
        }
        Say(due->line);
        due = m_answers.erase(due);
    }
    if (Now() < m_nextTime) return;
    if (std::exchange(m_nextTime, Now() + LINE_PAUSE) == 0) return;  // nobody is there yet
    if (++m_lines % LINES_PER_ANNOUNCEMENT == 0)
        m_chat.Announce("Fair winds, wayfarers!\\nRemember to rest your eyes now and then.");
    auto inGuild = m_lines % LINES_PER_GUILD_LINE == 0
                       ? InGuild(GUILD_TALK[m_guildLines++ % std::size(GUILD_TALK)])
                       : nullptr;
    Say(inGuild ? inGuild : NextInWorld());
}

Ptr<UserChatData> Neighbours::NextInWorld() {
    constexpr size_t VETERANS = 20;                                      // have something to be proud of
    if (m_lines % LINES_PER_NEWS == 0 && DataHero_HeroBase::Instance())  // the chat also runs without tables
        return NewsOf(m_dice.OneOf(OtherPlayers().first(VETERANS)), m_lines / LINES_PER_NEWS % 2 == 0);
    return LineBy(m_dice.OneOf(OtherPlayers()), TALK[m_worldLines++ % std::size(TALK)]);
}

std::vector<const OtherPlayer*> Neighbours::GuildMates() const {
    std::vector<const OtherPlayer*> mates;
    for (auto& [csn, member] : OwnGuild(m_account).dMemberDatas->Datas)
        if (auto* mate = FindOtherPlayer(csn); mate && member->Status == _tagFRIENDSTATUS::ACCEPTED)
            mates.push_back(mate);
    return mates;
}

Ptr<UserChatData> Neighbours::InGuild(const std::string& text) {
    auto mates = GuildMates();
    if (mates.empty()) return {};
    auto line = LineBy(*m_dice.OneOf(mates), text);
    line->eChatRoomType = _tagChatRoomType::Guild;
    return line;
}

std::vector<Ptr<UserChatData>> Neighbours::EarlierInGuild() {
    constexpr int EARLIER = 4, MINUTES_BETWEEN = 25;
    std::vector<Ptr<UserChatData>> lines;
    for (int ago = EARLIER; ago > 0; --ago)
        if (auto line = InGuild(GUILD_TALK[m_guildLines++ % std::size(GUILD_TALK)]))
            lines.emplace_back(line)->nDate = Now() - ago * MINUTES_BETWEEN * 60;
    return lines;
}

void Neighbours::Say(const Ptr<UserChatData>& line) {
    if (line->eChatRoomType == _tagChatRoomType::Normal) return m_chat.Post(m_chat.RoomOfPlayer(), line);
    if (line->eChatRoomType == _tagChatRoomType::Guild)
        return m_chat.Post(OwnGuild(m_account).GuildSN + GUILD_ROOMS, line);
    if (FriendsOf(m_account)->GetData(line->nSenderCSN)) m_chat.TellPlayer(line);  // unless it was withdrawn
}

void Neighbours::Hear(const UserChatData& line) {
    if (line.eChatType != _tagChatType::UserMessage) return;
    std::string heard = Upper(line.sDesc);
    auto known = std::ranges::find_if(ANSWERS_TO_WORDS,
                                      [&](auto& one) { return heard.find(one.word) != std::string::npos; });
    const char* text = known != std::end(ANSWERS_TO_WORDS) ? known->answer : m_dice.OneOf(REPLIES);
    auto answer = line.nRoomSri >= GUILD_ROOMS ? InGuild(text) : LineBy(m_dice.OneOf(OtherPlayers()), text);
    if (answer) m_answers.push_back({Now() + REPLY_AFTER, answer});
    if (!std::exchange(m_hasAskedForFriendship, true)) AskForFriendship();
}

/// One whose request waits notices that the player is there.
void Neighbours::AskForFriendship() {
    Ptr<FriendDatas> friends = FriendsOf(m_account);
    for (auto& [csn, other] : friends->Datas)
        if (other->Status == _tagFRIENDSTATUS::INVITED)
            return m_answers.push_back(
                {Now() + 3 * REPLY_AFTER, FriendshipTalk(*FindOtherPlayer(csn), _tagFRIENDSTATUS::WAIT)});
}

void Neighbours::HearTalk(const std::string& name, const UserChatData& line) {
    auto asked = std::ranges::find(OtherPlayers(), name, &OtherPlayer::name);
    bool isRequest =
        line.eChatType == _tagChatType::FREIND && line.nParam1 == static_cast<int>(_tagFRIENDSTATUS::WAIT);
    if (isRequest && asked != OtherPlayers().end() && AcceptsFriends(*asked))
        m_answers.push_back({Now() + SECONDS_TO_ACCEPT, FriendshipTalk(*asked, _tagFRIENDSTATUS::ACCEPTED)});
}

AT_LOGIN(ChatNotice) {
    auto& notice = *login.lNoticeDatas->Datas.emplace_back(New<NoticeData>());
    notice.nIndex = 1;
    notice.nStartDate = Now() - A_WEEK;
    notice.nEndDate = Now() + A_WEEK;
    notice.sMessage = "Be kind to each other. Nobody who works here will ever ask for your password.";
}
