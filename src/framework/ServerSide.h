#pragma once

/// Lives while a stand-in server runs on this thread. The servers use the client's records, and in tests both
/// share one process: a record that is decoded there must not act on the client.
class ServerSide {
public:
    ServerSide() { ++s_depth; }
    ~ServerSide() { --s_depth; }
    ServerSide(const ServerSide&) = delete;

    static bool IsOn() { return s_depth > 0; }
    /// Throws when a server is running: `what` is the client's alone.
    static void Forbid(const char* what) {
        if (IsOn()) Throw(what);
    }

private:
    [[noreturn]] static void Throw(const char* what);
    static inline thread_local int s_depth = 0;
};
