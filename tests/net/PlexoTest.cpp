/*
 * Runs parts of the networking library one at a time: the action queue, the timer, the logger, the
 * packet serializer and the connections. Waits are counted in frames, which a test steps through
 * with Frames. The connection tests play the server themselves, with plain sockets on the loopback
 * address. Results are gathered by callbacks that capture locals of the test by reference, so
 * nothing may call them after the test has returned.
 */
#include <gtest/gtest.h>

#include "net/plexo/CoEngineLogger.h"
#include "net/plexo/CoEngineTimer.h"
#include "net/plexo/DefaultLogger.h"
#include "net/plexo/NetworkClient.h"
#include "net/plexo/PacketSerializer.h"
#include "net/plexo/RoutineRunner.h"
#include "net/sockets/BinaryPacketDefinition.h"
#include "net/wire/FrameHeader.h"
#include "tests/engine/objects/ObjectsTest.h"
#include "tests/net/Loopback.h"

using namespace Plexo;
using namespace Plexo::Engine;

namespace {

/// The library alone, on a test clock whose frames take 0.1 seconds.
class PlexoTest : public ObjectsTest {
protected:
    // Loopback traffic is settled first, so that workers find what was sent before; the frame runs
    // last and can deliver what the workers have just handed over.
    static void Frames(int count) {
        for (; count > 0; --count) {
            SettleLoopback();
            Worker::RunDue();
            Frame::Run();
        }
    }
};

// An action given before Start is dropped, and so is one still waiting at Stop, even if Start
// follows before the next frame.
TEST_F(PlexoTest, ActionsRunInTheNextFrameInTheirOrder) {
    std::string done;
    CoMainThreadInvoker invoker;
    invoker.InvokeInMainThread([&] { done += "before "; });
    invoker.Start();
    invoker.InvokeInMainThread([&](int number) { done += std::to_string(number) + " "; }, 1);
    // An action queued by a running action waits for the following frame, so a callback that
    // queues itself again cannot hold up a frame forever.
    invoker.InvokeInMainThread([&] {
        done += "2 ";
        invoker.InvokeInMainThread([&] { done += "3 "; });
    });
    EXPECT_EQ(done, "");
    Frames(1);
    EXPECT_EQ(done, "1 2 ");
    Frames(1);
    EXPECT_EQ(done, "1 2 3 ");
    invoker.InvokeInMainThread([&] { done += "never "; });
    invoker.Stop();
    invoker.Start();
    Frames(1);
    EXPECT_EQ(done, "1 2 3 ");
}

TEST_F(PlexoTest, ATimerTicksUntilItIsStopped) {
    auto invoker = std::make_shared<CoMainThreadInvoker>();
    invoker->Start();
    int ticks = 0;
    CoEngineTimer timer(500);
    timer.Elapsed().Add([&] { ++ticks; });
    timer.SetMainThreadInvoker(invoker);
    timer.Start();
    // 4 frames are 0.4 seconds, short of the 500 ms. The 12 after them make 1.6 seconds in all,
    // which holds the ticks at 0.5, 1.0 and 1.5.
    Frames(4);
    EXPECT_EQ(ticks, 0);
    Frames(12);
    EXPECT_EQ(ticks, 3);
    timer.Stop();
    Frames(20);
    EXPECT_EQ(ticks, 3);
}

TEST_F(PlexoTest, CollectedLinesAreWrittenAtTheEndOfTheFrame) {
    std::vector<std::string> lines;
    int receiver = Log::AddReceiver([&](Log::Level, const std::string& line) { lines.push_back(line); });
    CoEngineLogger logger;
    logger.Start();
    logger.LogWarningFormat("{0} of {1}", 1, 2);
    EXPECT_TRUE(lines.empty());
    Frames(1);
    EXPECT_EQ(lines, std::vector<std::string>{"NetWarning: 1 of 2"});
    // Stop writes what is still collected without waiting for a frame, so the last lines before an
    // end are not lost.
    logger.Log("last");
    logger.Stop();
    EXPECT_EQ(lines.back(), "Net: last");
    // The receiver writes into a local vector, so it has to go before the test returns.
    Log::RemoveReceiver(receiver);
}

// A kind of packet of its own, with a type for each body: a length of one byte, a number of one byte, a text.
struct Greeting : Packet::PacketBodyBase {
    explicit Greeting(std::string t) : text(std::move(t)) {}
    std::string text;
};
struct ShortHeader : Packet::IPacketHeaderStructure {
    int BaseHeaderSize() const override { return 1; }
    std::optional<Frame> TryParse(Packet::IPacketParserState&, Packet::Segment received) const override {
        // Takes all that was received as one frame and steps over the length byte without reading
        // it, which is enough for a test that hands over whole frames.
        return Frame{received.size(), received.subspan(1)};
    }
    void WriteBaseHeader(Packet::IPacketParserState&, std::span<uint8_t> to,
                         size_t bodyLength) const override {
        // The length includes the number before the text, so "hi" gives 3. One byte can carry
        // lengths up to 255.
        to[0] = static_cast<uint8_t>(bodyLength);
    }
};
struct ShortNumber : Packet::IPacketProtocolStructure {
    size_t ReadHeaderSize() const override { return 1; }
    std::optional<int> TryParse(Packet::Segment body) const override {
        // An empty body has no number, which is reported as none and not as 0.
        return body.empty() ? std::nullopt : std::optional<int>(body[0]);
    }
    void WriteProtocol(std::span<uint8_t> to, int protocol) const override {
        to[0] = static_cast<uint8_t>(protocol);
    }
};
struct TextBody : Packet::IPacketBodyStructure {
    std::shared_ptr<Packet::PacketBodyBase> TryParse(Packet::Segment bytes) const override {
        return std::make_shared<Greeting>(std::string(bytes.begin(), bytes.end()));
    }
    Packet::Bytes WriteBody(const Packet::PacketBodyBase& body) const override {
        // The cast to a reference throws std::bad_cast when the body is of another type.
        auto& text = dynamic_cast<const Greeting&>(body).text;
        return {text.begin(), text.end()};
    }
};

TEST_F(PlexoTest, BodiesWithATypeTravelUnderItsNumber) {
    Packet::PacketStructure structure;
    structure.HeaderStructure = std::make_unique<ShortHeader>();
    structure.ProtocolStructure = std::make_unique<ShortNumber>();
    structure.BodyStructure = std::make_unique<TextBody>();
    Packet::IPacketParserState state;
    Packet::PacketSerializer serializer(structure);
    // Without a registered number for the type of the body there is nothing to write into the
    // protocol field, so serializing throws.
    EXPECT_THROW(serializer.Serialize(Greeting("hi"), state), std::runtime_error);
    Packet::PacketDefinitionMapper::RegisterPacketDefinition(typeid(Greeting), 9);
    Packet::Bytes frame = serializer.Serialize(Greeting("hi"), state);
    EXPECT_EQ(frame, Packet::Bytes({3, 9, 'h', 'i'}));
    // Deserialize begins at the number, so the length byte is cut off first.
    EXPECT_EQ(Packet::Deserialize<Greeting>(structure, Packet::Segment(frame).subspan(1))->text, "hi");
}

TEST_F(PlexoTest, ASessionTriesFiveTimesAndThenSaysSoOnce) {
    // Listening on port 0 yields a free port number. It is read before the socket closes, and from
    // then on nobody answers there.
    Socket port = Socket::Listen(0);
    int number = port.Port(), lost = 0;
    port.Close();
    NetworkClient client(
        "Test", std::make_shared<KeyPacketDefinition>(), std::make_shared<BinaryPacketParserState>(),
        {[] {}, [&](DisconnectReason reason) { lost += reason == DisconnectReason::NetworkError; },
         [](int, Packet::Bytes) {}},
        {true, 5, 10}, std::make_shared<CoEngineLogger>());
    EXPECT_TRUE(client.StartConnect("127.0.0.1", number));
    // A second start is refused while the first is still trying.
    EXPECT_FALSE(client.StartConnect("127.0.0.1", number));
    // After 0.4 seconds the client is still trying and has reported nothing; after 2.4 it has
    // given up, with one NetworkError for all its tries together.
    Frames(4);
    EXPECT_TRUE(client.Connecting());
    EXPECT_EQ(lost, 0);
    Frames(20);
    EXPECT_FALSE(client.Connecting());
    EXPECT_EQ(lost, 1);
}

TEST_F(PlexoTest, AFailureDoesNotCloseTheNextConnection) {
    Socket closed = Socket::Hold(0), port = Socket::Listen(0);
    DefaultLogger logger;
    Brevo::Network::TcpConnection connection(logger);
    int errors = 0;
    // The next connection is opened from inside the error callback, while the failed one is still
    // being dealt with. Any tidying up after the callback must leave the new socket alone.
    connection.Error = [&](const std::exception&) {
        ++errors;
        EXPECT_TRUE(connection.Connect("127.0.0.1", port.Port()));
    };
    connection.Connect("127.0.0.1", closed.Port());
    Frames(5);
    EXPECT_EQ(errors, 1);
    EXPECT_TRUE(connection.IsConnected());
}

TEST_F(PlexoTest, OnlyARealKeyPacketOpensTheSession) {
    Socket port = Socket::Listen(0);
    std::string told;
    NetworkClient client("Test", std::make_shared<KeyPacketDefinition>(),
                         std::make_shared<BinaryPacketParserState>(),
                         {[&] { told += "connected "; },
                          [&](DisconnectReason reason) { told += Name(reason); }, [](int, Packet::Bytes) {}},
                         {true, 5, 10}, std::make_shared<CoEngineLogger>());
    client.StartConnect("127.0.0.1", port.Port());
    Frames(3);
    Socket server = port.Accept();
    // Sent before the keys have come, the payload is accepted and kept until the session opens.
    EXPECT_TRUE(client.SendPayload(7, {1, 2}));

    std::vector<uint8_t> sent(100);
    uint32_t keys[] = {7, 100, 200};
    // This is a view of `keys`, so changing keys[0] below changes the packet that is sent next.
    std::span<const uint8_t> keyPacket(reinterpret_cast<const uint8_t*>(keys), sizeof keys);
    server.Write(keyPacket);
    Frames(2);
    // -1 means nothing to read, where 0 would mean a closed connection: the wrong first number
    // neither opens the session nor ends it.
    EXPECT_EQ(server.Read(sent), -1);
    keys[0] = 8;
    server.Write(keyPacket);
    Frames(2);
    // 18 bytes of header, 2 of number and 2 of payload make 22.
    EXPECT_EQ(server.Read(sent), 22) << "header, number and payload";
    EXPECT_EQ(FrameHeader::Read(sent.data()).checkWord, 42);  // the key's upper half is 0

    client.Close();
    Frames(1);
    EXPECT_EQ(told, "connected ClientClosed");
}

}  // namespace
