/*
 * Gives the other players a voice in the chat. What they say without being asked comes from
 * OnTime, one line per pause, and counters choose between guild talk, news and the next phrase of
 * a fixed round. Hear and HearTalk post nothing themselves: they put an answer with its time into
 * m_answers, and a later OnTime sends it. Whatever is said live goes through Say, which picks the
 * way by the line's room type, while the Earlier methods hand their dated lines to the caller.
 */
#include "sandbox/live/Neighbours.h"

#include "engine/base/Format.h"
#include "engine/base/Utf.h"
#include "sandbox/account/LoginState.h"
#include "sandbox/account/Words.h"
#include "sandbox/guild/OwnGuild.h"
#include "sandbox/live/ChatServer.h"
#include "sandbox/live/PvpServer.h"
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

// NextInWorld goes through these in order and then starts again, so a line may answer the one
// before it, as the last does. Each text passes through Format, which fills {0} with the room key.
constexpr Phrase TALK[] = {
    {"Has anybody beaten the tower's twentieth floor without a healer?",
     "탑 20층을 치유사 없이 깨신 분 있나요?"},
    {"Bring two water heroes and it falls over by itself.", "물 영웅 둘만 데려가면 저절로 쓰러져요."},
    {"Looking for a guild that raids in the evening.", "저녁에 레이드하는 길드 찾습니다."},
    {"The ancient shop has Hearts of Fire again.", "고대 상점에 불의 심장이 다시 들어왔어요."},
    {"Who is up for a friendly duel? My room is {0}.", "친선 결투 하실 분? 방 번호는 {0}번이에요."},
    {"Good morning from the harbour!", "항구에서 아침 인사 드립니다!"},
    {"Eleven tries for one rune. I am going for a walk.",
     "룬 하나에 열한 번째 시도라니. 산책이나 다녀올게요."},
    {"Send me a request, I greet back every day.", "친구 신청 주세요. 매일 답인사 드려요."},
    {"Is speed really that important? My knight never gets a turn.",
     "속도가 정말 그렇게 중요한가요? 제 기사는 턴이 안 와요."},
    {"It is. Speed first, the rest is decoration.", "중요하죠. 속도가 먼저고 나머지는 장식이에요."},
};
constexpr Phrase GUILD_TALK[] = {
    {"Good evening, all. Do not forget to donate.", "모두 좋은 저녁이에요. 기부 잊지 마세요."},
    {"Done, and I left two raid tickets for tonight.", "했어요. 오늘 밤 쓸 레이드 입장권도 두 장 남겼고요."},
    {"Could somebody look at my defence? It lost three times in a row.",
     "제 방어팀 좀 봐 주실 분? 세 번 연속 졌어요."},
    {"Put the healer in the back row, and it will hold.", "치유사를 뒷줄에 두면 버틸 거예요."},
    {"We are close to the next level!", "다음 레벨이 얼마 안 남았어요!"},
    {"I will be late tomorrow, start without me.", "내일은 늦어요. 먼저 시작하세요."},
};
constexpr Phrase REPLIES[] = {
    {"Well said.", "맞는 말이에요."},
    {"Haha!", "하하!"},
    {"Same here.", "저도요."},
    {"You may be right.", "그럴지도 모르겠네요."},
};

/// The first of which a word is in the line.
constexpr struct {
    // Hear looks for the word in a line that went through Upper, so the English words must be in
    // capitals. Order decides: "Thanks, which rune?" meets THANK before RUNE and "?". The question
    // mark stands last because it would otherwise catch every question.
    Phrase word, answer;
} ANSWERS_TO_WORDS[] = {
    {{"HELLO", "안녕"}, {"Welcome, good to see you here!", "어서 오세요, 반갑습니다!"}},
    {{"THANK", "감사"}, {"Any time.", "언제든지요."}},
    {{"RUNE", "룬"}, {"Raise them to +12 before you judge them.", "+12까지 올려 보고 판단하세요."}},
    {{"TOWER", "탑"},
     {"Slow and steady up there. Bring a healer.", "탑은 천천히 꾸준히요. 치유사는 꼭 데려가세요."}},
    {{"ARENA", "투기장"}, {"Whoever moves first wins it.", "먼저 움직이는 쪽이 이겨요."}},
    {{"GUILD", "길드"}, {"Last Orders takes beginners.", "Last Orders 길드는 초보도 받아요."}},
    {{"FRIEND", "친구"},
     {"Tap my name and ask, I rarely say no.", "제 이름을 눌러서 신청하세요. 거의 다 받아요."}},
    {{"?", "?"}, {"Ask Torvald, he has been there.", "Torvald 님께 물어보세요. 가 본 분이에요."}},
};

constexpr int LINE_PAUSE = 25, REPLY_AFTER = 3;  // seconds
// Of the lines that nobody has asked for, so many go by for each of these.
constexpr int LINES_PER_GUILD_LINE = 4, LINES_PER_NEWS = 3, LINES_PER_ANNOUNCEMENT = 30;

// Leaves the chat type and the room type as a new UserChatData has them; the callers that need
// others set them afterwards.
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
    // The answers wait for different times, so the queue is not sorted by time and is walked to
    // its end. erase returns the next element, which is why only the other branch steps on.
    for (auto due = m_answers.begin(); due != m_answers.end();) {
        if (Now() < due->time) {
            ++due;
            continue;
        }
        Say(due->line);
        due = m_answers.erase(due);
    }
    if (m_chat.IsEmpty() || Now() < m_nextTime) return;
    // The old value is 0 only the first time, and then nothing but the timer is set: the first
    // line follows 25 seconds later.
    if (std::exchange(m_nextTime, Now() + LINE_PAUSE) == 0) return;  // the first player has just come
    if (++m_lines % LINES_PER_ANNOUNCEMENT == 0)
        m_chat.Announce(Words(m_account, "Fair winds, wayfarers!\\nRemember to rest your eyes now and then.",
                              "순풍이 함께하길!\\n가끔은 눈도 쉬게 해 주세요."));
    // Every fourth line belongs to the guild, even where news would be due, as at 12. Without a
    // mate to say it, the world gets a line instead, so the pause is not left silent.
    auto inGuild = m_lines % LINES_PER_GUILD_LINE == 0 ? InGuild(NextInGuild()) : nullptr;
    Say(inGuild ? inGuild : NextInWorld());
}

Ptr<UserChatData> Neighbours::NextInWorld() {
    constexpr size_t VETERANS = 20;                                      // have something to be proud of
    // News alternates by m_lines: 3 / 3 = 1 is odd and tells of a hero, 6 / 3 = 2 is even and
    // tells of a rune. m_worldLines stands still meanwhile, so the talk goes on where it stopped.
    if (m_lines % LINES_PER_NEWS == 0 && DataHero_HeroBase::Instance())  // the chat also runs without tables
        return NewsOf(m_dice.OneOf(OtherPlayers().first(VETERANS)), m_lines / LINES_PER_NEWS % 2 == 0);
    const char* text = Words(m_account, TALK[m_worldLines++ % std::size(TALK)]);
    return LineBy(m_dice.OneOf(OtherPlayers()), Format(text, PvpServer::NEIGHBOURS_KEY));
}

// Collected anew for each line, so a change in the guild shows at once. Members whom
// FindOtherPlayer does not know, and those not yet accepted, are left out.
std::vector<const OtherPlayer*> Neighbours::GuildMates() const {
    std::vector<const OtherPlayer*> mates;
    for (auto& [csn, member] : OwnGuild(m_account).dMemberDatas->Datas)
        if (auto* mate = FindOtherPlayer(csn); mate && member->Status == _tagFRIENDSTATUS::ACCEPTED)
            mates.push_back(mate);
    return mates;
}

// The counter moves on even if InGuild then finds nobody to say the phrase.
const char* Neighbours::NextInGuild() {
    return Words(m_account, GUILD_TALK[m_guildLines++ % std::size(GUILD_TALK)]);
}

Ptr<UserChatData> Neighbours::InGuild(const std::string& text) {
    auto mates = GuildMates();
    // There is nobody to draw from an empty list, so callers must expect an empty pointer.
    if (mates.empty()) return {};
    auto line = LineBy(*m_dice.OneOf(mates), text);
    line->eChatRoomType = _tagChatRoomType::Guild;
    return line;
}

std::vector<Ptr<UserChatData>> Neighbours::EarlierInWorld() {
    constexpr int EARLIER = 5, MINUTES_BETWEEN = 2;
    std::vector<Ptr<UserChatData>> lines;
    // Dates run from 5 * 2 = 10 minutes ago down to 2. m_lines advances here as in OnTime, or
    // NextInWorld would choose between news and talk the same way five times.
    for (int ago = EARLIER; ago > 0; --ago, ++m_lines)
        lines.emplace_back(NextInWorld())->nDate = Now() - ago * MINUTES_BETWEEN * 60;
    return lines;
}

std::vector<Ptr<UserChatData>> Neighbours::EarlierInGuild() {
    constexpr int EARLIER = 4, MINUTES_BETWEEN = 25;
    std::vector<Ptr<UserChatData>> lines;
    // Dates run from 100 minutes ago down to 25. The phrases come from the same round as the live
    // ones, which therefore continue after them.
    for (int ago = EARLIER; ago > 0; --ago)
        if (auto line = InGuild(NextInGuild()))
            lines.emplace_back(line)->nDate = Now() - ago * MINUTES_BETWEEN * 60;
    return lines;
}

void Neighbours::Say(const Ptr<UserChatData>& line) {
    if (line->eChatRoomType == _tagChatRoomType::Normal) return m_chat.Post(m_chat.RoomOfPlayer(), line);
    if (line->eChatRoomType == _tagChatRoomType::Guild)
        return m_chat.Post(OwnGuild(m_account).GuildSN + GUILD_ROOMS, line);
    // What is left is talk between two. The line may have waited in m_answers, so the friend list
    // is asked only now, when it is delivered.
    if (FriendsOf(m_account)->GetData(line->nSenderCSN)) m_chat.TellPlayer(line);  // unless it was withdrawn
}

void Neighbours::Hear(const UserChatData& line) {
    // News and talk of friendship get no answer, only what somebody typed.
    if (line.eChatType != _tagChatType::UserMessage) return;
    std::string heard = Upper(line.sDesc);
    auto known = std::ranges::find_if(ANSWERS_TO_WORDS, [&](auto& one) {
        return heard.find(one.word.english) != std::string::npos ||
               heard.find(one.word.korean) != std::string::npos;
    });
    const char* text =
        Words(m_account, known != std::end(ANSWERS_TO_WORDS) ? known->answer : m_dice.OneOf(REPLIES));
    // The answer goes back to the kind of room the line came from. A guild without mates stays
    // silent.
    auto answer = line.nRoomSri >= GUILD_ROOMS ? InGuild(text) : LineBy(m_dice.OneOf(OtherPlayers()), text);
    if (answer) m_answers.push_back({Now() + REPLY_AFTER, answer});
    // Only the first typed message leads here; the flag is set even if no request is waiting.
    if (!std::exchange(m_hasAskedForFriendship, true)) AskForFriendship();
}

/// One whose request waits notices that the player is there.
void Neighbours::AskForFriendship() {
    Ptr<FriendDatas> friends = FriendsOf(m_account);
    // Only the first request found is taken up, 9 seconds from now and so after the reply, which
    // comes at 3. INVITED in the player's list becomes WAIT in the message, since that names the
    // other side's view.
    for (auto& [csn, other] : friends->Datas)
        if (other->Status == _tagFRIENDSTATUS::INVITED)
            return m_answers.push_back(
                {Now() + 3 * REPLY_AFTER, FriendshipTalk(*FindOtherPlayer(csn), _tagFRIENDSTATUS::WAIT)});
}

void Neighbours::HearTalk(const std::string& name, const UserChatData& line) {
    auto asked = std::ranges::find(OtherPlayers(), name, &OtherPlayer::name);
    bool isRequest =
        line.eChatType == _tagChatType::FREIND && line.nParam1 == static_cast<int>(_tagFRIENDSTATUS::WAIT);
    // An unknown name gives end(), so that is tested before `asked` is dereferenced. The friend
    // list is not changed here; only the message is queued.
    if (isRequest && asked != OtherPlayers().end() && AcceptsFriends(*asked))
        m_answers.push_back({Now() + SECONDS_TO_ACCEPT, FriendshipTalk(*asked, _tagFRIENDSTATUS::ACCEPTED)});
}

// Adds one notice to each login's data. Its dates reach a week to either side of the present, so
// it is current whenever the player logs in.
AT_LOGIN(ChatNotice) {
    auto& notice = *login.lNoticeDatas->Datas.emplace_back(New<NoticeData>());
    notice.nIndex = 1;
    notice.nStartDate = Now() - A_WEEK;
    notice.nEndDate = Now() + A_WEEK;
    notice.sMessage =
        Words(player, "Be kind to each other. Nobody who works here will ever ask for your password.",
              "서로 예의를 지켜 주세요. 운영진은 절대 비밀번호를 묻지 않습니다.");
}
