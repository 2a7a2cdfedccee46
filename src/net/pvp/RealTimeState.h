#pragma once

inline constexpr int REALTIME_ARENA_STAGE = 600102;

/// Where a player stands in the real-time arena. The server leads through these; they travel as numbers.
enum class _tagRealTimeStateType {
    None,      // not logged in to the arena
    Login,     // in its lobby
    Matching,  // looks for somebody, or waits in a friendly room
    Found_Match,
    Select_Hero,  // the two pick in turns
    Ban_Hero,     // each bans a hero of the other
    Leader_Hero,  // each names a leader
    Ready,
    Enter,  // loads the battle
    Ingame,
    WaitPacket,  // only on the client: a choice was sent, its reply is awaited
};

/// What the arena's server answers when it cannot match somebody: numbers of texts.
enum class _tagRealTimeError {
    RealTimePVP_NotExistRoom = 22845,
    RealTimePVP_Version = 22858,
};

/// The slots of a deck that a step of the selection fills. Player 1 has the even steps, counted from 0.
struct PvpPicks {
    int first = 0, end = 0;

    static constexpr int STEPS = 6, HEROES = 5;  // of both sides; of each
    static PvpPicks OfStep(int step) {
        constexpr int counts[STEPS] = {1, 2, 2, 2, 2, 1};
        PvpPicks picks;  // none in a step that does not exist
        if (step < 0 || step >= STEPS) return picks;
        for (int own = step % 2; own <= step; own += 2) picks = {picks.end, picks.end + counts[own]};
        return picks;
    }
};
