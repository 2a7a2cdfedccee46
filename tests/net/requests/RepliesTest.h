#pragma once
#include "engine/objects/Value.h"
#include "state/hero/HeroData.h"
#include "state/item/InventoryData.h"
#include "tests/net/requests/ScriptedServer.h"
#include "tests/state/PlayerTest.h"

/// Requests and their replies, byte for byte: the server only notes what it gets, and says what the test
/// tells it.
///
///     SendPacket_CapsuleMachine(2);
///     EXPECT_EQ(Sent(990), Fields(2));
///     Reply(990, 0, machine, GOLD, Stack(GOLD, 5));
class RepliesTest : public PlayerTest {
protected:
    // Items.
    static constexpr int ORE = 700, BARK = 701, HERO_CARD = 702;
    static constexpr int OWN_CSN = 5;
    static constexpr uint8_t NO = 0, YES = 1;

    RepliesTest();
    ~RepliesTest() override;

    /// The fields of the request with that number that was sent last; none when there was none. Asked once.
    std::optional<Bytes> Sent(int request);
    /// All that were sent since the last question, to compare with `Request(CI_FriendCancel, 7)`.
    using Requests = std::map<int, Bytes>;
    Requests Sent();
    static Requests Request(PacketProtocol::ECLIENTINTER request, const auto&... fields) {
        return {{static_cast<int>(request), Fields(fields...)}};
    }
    /// The handler must read exactly these.
    void Reply(auto reply, const auto&... fields) { Deliver(static_cast<int>(reply), Fields(fields...)); }

    static Ptr<InventoryData> Stack(int item, int amount);
    static Ptr<HeroData> Hero(int serial, int level = 1);  // the player's own
    static int Held(int item) { return InventoryDatas::GetAmountByItemID(item); }

    static std::string Top() { return SSSceneManager::GetTopSceneName(); }
    static bool IsOpen(const std::string& scene) { return SSSceneManager::IsSceneActive(scene); }
    void EmptyScenes(std::initializer_list<const char*> names);
    void Open(const std::string& screen);
    void CloseTop();
    void Close(const std::string& scene = "OpTypedPopup");
    Value Given(const std::string& scene,
                size_t place = 0);  // what it was opened with, be that a list or not

    std::string Message();  // of the generic popup, with its price; empty when it is not open
    void SayYes();
    static std::string Toast();  // the one that is shown, which this takes away

    /// What the screens were told.
    struct Announcement {
        int reply, result;
        List values;
    };
    std::vector<Announcement> m_announced;

private:
    void Deliver(int reply, const Bytes& fields);
    void Exchange();

    ScriptedServer m_server;
    Requests m_sent;
};
