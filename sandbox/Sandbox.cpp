#include "sandbox/Sandbox.h"

#include "data/ResManager.h"
#include "engine/base/Clock.h"
#include "framework/ServerSide.h"
#include "sandbox/account/Login.h"

namespace {

/// While it lives, the client is out of reach and "server time" is the servers' own.
class ServersTurn : ServerSide {
public:
    explicit ServersTurn(int secondsAhead) { Clock::SetServerDifference(secondsAhead); }
    ~ServersTurn() { Clock::SetServerDifference(m_clientsDifference); }

private:
    const int64_t m_clientsDifference = Clock::ServerDifference();
};

}  // namespace

Sandbox::Sandbox(const Ports& ports, const std::string& webFolder)
    : web(ports.web, webFolder),
      login(ports.login, account, session),
      game(ports.game, account, session),
      pvp(ports.pvp),
      chat(ports.chat, account) {
    SetDirectPort(game.Port());
}

void Sandbox::Poll() {
    ServersTurn turn(secondsAhead);
    web.Poll();
    // A client in the same process renews the tables when it begins anew. Requests wait for that.
    if (m_hadTables && !ResManager::Instance()) return;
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
