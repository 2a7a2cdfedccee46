#pragma once
#include "engine/base/Format.h"
#include "menus/realtime/LiveArena.h"
#include "tests/menus/adventure/AdventureTest.h"

/// The live arena by taps, over a line of its own that can be slow and can break.
class DuelTest : public AdventureTest {
protected:
    using State = _tagRealTimeStateType;
    static constexpr char LOBBY[] = "ZiVuriScreen_RealTimeArena_Lobby",
                          DECK[] = "ZiVuriScreen_RealTimeArena_Deck",
                          RESULT[] = "ZiVuriPopup_RealTimeArena_Result";

    DuelTest();
    void TearDown() override;

    void EnterArena(const OnAccount& prepare = {});
    void Await(State state, float seconds = 20);
    void FindDuel();  // until the first pick is due
    /// Waits for the message that the connection is lost, which leads home.
    void GoHomeWithoutLine();
    /// Taps the first heroes of the list that may be taken, and sends them.
    void PickByTaps();
    void DraftByTaps();       // from the first pick to the countdown
    void PickAndBanByTaps();  // from the first pick to the choice of the leader

    FaultLine arenaLine{sandbox.pvp.Port()};
};
