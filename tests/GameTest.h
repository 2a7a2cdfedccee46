#pragma once
#include <functional>

#include "sandbox/Sandbox.h"
#include "tests/net/FaultLine.h"
#include "tests/ui/UiTest.h"

/// The whole game in one process: real screens, real tables, and the stand-in servers, which have their turn
/// in every frame. A request or a reply that is not read exactly to its end fails the test.
///
///     TEST_F(GameTest, ASecondClaimIsRefused) {
///         LogIn("advanced", [](Account& player) { SendMail(player, "Yours", _tagITEMID::GEM, 5); });
///         Screen("ZiVuriScreen_Mail");
///         Tap("Row_0/TakeButton");
///         AwaitReply();
///         ExpectFreshLoginAgrees();
///     }
class GameTest : public UiTest {
protected:
    using OnAccount = std::function<void(Account& player)>;

    GameTest();

    /// Makes that sample account, lets `prepare` change it, and sends the requests of a login without the
    /// screens before them. "new" gets its character on the way, and has its tutorials done; "pupil" is the
    /// same with the tutorials still to come.
    void LogIn(std::string_view sample = "advanced", const OnAccount& prepare = {});
    /// With the account as it is now; the client forgets what it held.
    void LogInAgain();
    /// Makes the clients of the chat and the arena, as the login screen does. Neither has logged in yet.
    void StartLiveClients();

    /// Looks at the account or changes it, as an answer would. The client is not told.
    void OnServer(const OnAccount& change) { sandbox.Change(change); }

    /// Frames until no request waits for its reply. False when the player is then shown a popup with a text,
    /// as after a refusal.
    bool AwaitReply(Place place = Place::current());
    /// Frames until that is so; fails after so many seconds.
    void Until(const std::function<bool()>& isSo, float seconds = 10, Place place = Place::current());
    /// Until it is open, or has nothing over it, and has had time to come in.
    void AwaitScene(const std::string& scene, float seconds = 60, Place place = Place::current());
    void AwaitOnTop(const std::string& scene, float seconds = 20, Place place = Place::current());
    /// The date moves on, for the client and the servers, without a frame.
    void PassTime(int64_t seconds);

    /// Logs in again, and fails for each field that the client had otherwise. `LoginDifferences.cpp` lists
    /// those that may differ. Fails also when the servers would forget something at their next start.
    void ExpectFreshLoginAgrees();

    static int Silver();  // as the client has it

    Sandbox sandbox;
    /// Between the client and the game server: `line.Cut()`, `line.Close()`, `line.toClient.isHeld = true`.
    FaultLine line{sandbox.game.Port()};

private:
    void PollServers();
    void Ask(PacketProtocol::EINTERCLIENT reply, const std::function<void()>& send);
};
