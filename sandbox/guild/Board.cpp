// The guild's board: lines that stay with the account, unlike those of the chat.
#include "engine/base/Describe.h"
#include "sandbox/account/Character.h"
#include "sandbox/guild/Membership.h"
#include "sandbox/server/Answer.h"
#include "sandbox/world/Now.h"
#include "state/social/UserChatData.h"

namespace {

constexpr size_t BOARD_LINES_KEPT = 100;

struct GuildBoard : Record {
    int guildSN = 0;
    std::vector<Ptr<UserChatData>> lines;  // oldest first
};
DESCRIBE(GuildBoard, guildSN, lines)

/// Who has changed guilds finds an empty one.
GuildBoard& NeedBoard(Account& player, int guildSN) {
    NeedGuild(player, guildSN);
    GuildBoard& board = player.Part<GuildBoard>();
    // The exchange stores the new guild and compares the old one in one step, so the lines of the
    // former guild are gone at the first look at the new board.
    if (std::exchange(board.guildSN, guildSN) != guildSN) board.lines.clear();
    return board;
}

// The line numbered chatSN itself is left out in both directions, and the lines found stay oldest
// first. All of them come at once, so there are no further pages.
UserChatDatas BoardLinesBeside(const GuildBoard& board, int chatSN, bool isBefore) {
    UserChatDatas found;
    for (auto& line : board.lines)
        if (isBefore ? line->nChatSN < chatSN : line->nChatSN > chatSN) found.Datas.push_back(line);
    return found;
}

}  // namespace

ANSWER(CI_GuildSendChat, RESULT) {
    int guildSN = request.Decode4(), lastSN = request.Decode4();
    Ptr<UserChatData> line = Read<UserChatData>(request);
    GuildBoard& board = NeedBoard(player, guildSN);
    line->nChatSN = board.lines.empty() ? 1 : board.lines.back()->nChatSN + 1;
    // The guild, sender and date are set here, whatever the request held in them.
    line->nGuildSN = guildSN;
    line->nSenderCSN = Character(player).CSN;
    line->nSenderUSN = Character(player).USN;
    line->sSenderName = Character(player).Name;
    line->nDate = Now();
    board.lines.push_back(line);
    if (board.lines.size() > BOARD_LINES_KEPT) board.lines.erase(board.lines.begin());
    reply << BoardLinesBeside(board, lastSN, false);
}

ANSWER(CI_GuildGetChat, RESULT) {
    constexpr uint8_t NO_MORE_PAGES = 0;
    int guildSN = request.Decode4(), lastSN = request.Decode4();
    uint8_t isBefore = request.Decode1();
    reply << BoardLinesBeside(NeedBoard(player, guildSN), lastSN, isBefore) << lastSN << isBefore
          << NO_MORE_PAGES;
}
