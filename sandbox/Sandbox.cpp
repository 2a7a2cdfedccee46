/*
 * Sets up the servers on the loopback address around one shared account and describes them in a
 * status that the web server hands out as JSON. Poll lets each of them work in turn, and Wait
 * sleeps on the sockets of all of them. While they work, the process-wide server clock is switched
 * to the sandbox's own and then set back.
 */
#include "sandbox/Sandbox.h"

#include "data/ResManager.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/RecordJson.h"
#include "framework/ServerSide.h"
#include "framework/settings/Region.h"
#include "sandbox/account/Login.h"

namespace {

/// While it lives, the client is out of reach and "server time" is the servers' own.
class ServersTurn : ServerSide {
public:
    explicit ServersTurn(int secondsAhead) { Clock::SetServerDifference(secondsAhead); }
    ~ServersTurn() { Clock::SetServerDifference(m_clientsDifference); }

private:
    // Its initializer runs before the constructor's body, so it keeps the client's difference from
    // before that body overwrites it.
    const int64_t m_clientsDifference = Clock::ServerDifference();
};

constexpr char THIS_MACHINE[] = "127.0.0.1";

/// In place of the page on which the players of real servers meet.
constexpr char COMMUNITY[] = R"(<!doctype html><meta charset="utf-8"><title>Tarrowind: Community</title>
<body style="background:#141a2b;color:#f3ead2;font:20px Lato,sans-serif;text-align:center;padding-top:20vh">
<h1 style="color:#e9bd57">Tarrowind</h1>
<p>On a real server, its players' own page opens here.</p>
<p lang="ko">실제 서버에서는 커뮤니티 페이지가 열립니다.</p>
)";

// Asks the servers themselves for their ports, as those ordered may be 0, so they have to be
// constructed before this is called.
Ptr<GameServerDataStatus> StatusOfServers(const Sandbox& servers) {
    auto entry = New<ServerAddress>();
    entry->assetVersion = UserVersion_kr::bundleVersion;
    entry->gameServerIp = entry->chatServerIp = entry->pvpServerIp = THIS_MACHINE;
    entry->gameServerPort = servers.login.Port();
    entry->chatServerPort = servers.chat.Port();
    entry->pvpServerPort = servers.pvp.Port();

    auto status = New<GameServerDataStatus>();
    status->minVersion = UserVersion_kr::buildCount;
    status->urlAppCafe = servers.WebAddress() + "/community";
    status->checkNetworkAsyncSocket = 1;
    status->checkMultiLoading = 16;
    status->checkRecordDelayTime = 5;
    status->checkRecordDelaySpeed = 1000;
    status->checkRecordDelayTryCount = 20;
    status->listServer_DQ = status->listServer_Live = {entry};
    return status;
}

}  // namespace

Sandbox::Sandbox(const Ports& ports, const std::string& webFolder)
    : web(ports.web, webFolder),
      login(ports.login, account, session),
      game(ports.game, account, session),
      pvp(ports.pvp, account, session),
      chat(ports.chat, account) {
    SetDirectPort(game.Port());
    status = StatusOfServers(*this);
    // `status` is read at each request, so a change to it shows in the next answer.
    web.SetPage("/gameserver_android.txt", [this] { return ToJson(*status); });
    web.SetPage("/community", [] { return COMMUNITY; });
    web.AddAlias(Format("/{0}/Android/", UserVersion_kr::bundleVersion));
}

std::string Sandbox::WebAddress() const {
    return Format("http://{0}:{1}", THIS_MACHINE, web.Port());
}

void Sandbox::Poll() {
    ServersTurn turn(secondsAhead);
    // Stands before the check for tables, so downloads go on while the other servers wait.
    web.Poll();
    // A client in the same process renews the tables when it begins anew. Requests wait for that.
    if (m_hadTables && !ResManager::Instance()) return;
    // Stays true once tables have been there, since the return above skips this while they are
    // away. Before they are first opened, the servers are polled without them.
    m_hadTables = static_cast<bool>(ResManager::Instance());
    login.Poll();
    game.Poll();
    pvp.Poll();
    chat.Poll();
}

void Sandbox::Wait(float seconds) const {
    std::vector<Socket::Awaited> sockets;
    web.ListSockets(sockets);
    login.ListSockets(sockets);
    game.ListSockets(sockets);
    pvp.ListSockets(sockets);
    chat.ListSockets(sockets);
    Socket::WaitForAny(sockets, seconds);
}

void Sandbox::Change(const std::function<void(Account&)>& change) {
    ServersTurn turn(secondsAhead);
    account.Change([&] { change(account); });
}
