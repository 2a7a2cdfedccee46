#include "sandbox/Sandbox.h"

Sandbox::Sandbox(const Ports& ports, const std::string& webFolder)
    : web(ports.web, webFolder),
      login(ports.login, account, session),
      game(ports.game, account, session),
      pvp(ports.pvp),
      chat(ports.chat, account) {}

void Sandbox::Poll() {
    web.Poll();
    login.Poll();
    game.Poll();
    pvp.Poll();
    chat.Poll();
}

void Sandbox::Wait(float seconds) const {
    std::vector<const Socket*> sockets;
    web.ListSockets(sockets);
    login.ListSockets(sockets);
    game.ListSockets(sockets);
    pvp.ListSockets(sockets);
    chat.ListSockets(sockets);
    Socket::WaitForAny(sockets, seconds);
}
