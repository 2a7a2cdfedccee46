#pragma once
#include "boot/patch/GameServerDataStatus.h"
#include "sandbox/live/ChatServer.h"
#include "sandbox/live/PvpServer.h"
#include "sandbox/player/Account.h"
#include "sandbox/server/GameServer.h"
#include "sandbox/server/GameSession.h"
#include "sandbox/server/WebServer.h"

/// Stands in for all the servers that the client needs, on this machine only. `run` gives it a process of its
/// own; tests poll it between frames. It reads the tables that its process has opened.
class Sandbox {
public:
    /// Where the servers listen; 0: any free port.
    struct Ports {
        int web = 0, login = 0, game = 0, pvp = 0, chat = 0;
    };
    /// `webFolder` holds what the client downloads.
    Sandbox(const Ports& ports, const std::string& webFolder);
    Sandbox() : Sandbox(Ports(), "build/content") {}

    /// What the client is told by `--server`: the status file lies there.
    std::string WebAddress() const;
    /// As the web server gives it: where these servers are, and how to download from them.
    Ptr<GameServerDataStatus> status;

    void Poll();
    /// Returns when something arrives, or after so many seconds.
    void Wait(float seconds) const;

    /// Works on the account as an answer does: by the servers' clock, apart from the client, all or nothing.
    void Change(const std::function<void(Account& player)>& change);

    int secondsAhead = 0;  // of the device's clock

    Account account;
    GameSession session;
    WebServer web;
    GameServer login, game;  // both answer every request: clients choose when they connect
    PvpServer pvp;
    ChatServer chat;

private:
    bool m_hadTables = false;
};
