// Frames with any bytes changed, into the decoder and the stand-in servers.
#include "net/wire/EncDec.h"
#include "net/wire/PacketDefine.h"
#include "net/wire/PacketProtocol.h"
#include "state/arena/RealTimePVPActionData.h"
#include "state/arena/RealTimePVPRoomData.h"
#include "state/social/RankingData.h"
#include "tests/net/Mutator.h"
#include "tests/sandbox/SandboxTest.h"

using enum PacketProtocol::ECLIENTINTER;

namespace {

// Feeds damaged bytes first to the decoder alone, then to the servers of the sandbox. Both tests
// compare peak memory before and after, so that a damaged count which reserves a huge list is
// noticed even if nothing crashes.
class MutatedFramesTest : public SandboxTest, public Mutator {
protected:
    // Fills the nested records too, heroes with a rune each and slots that point at them, so that
    // mutations can hit the inner counts.
    static RealTimePVPDeckData Deck() {
        RealTimePVPDeckData deck;
        for (int i = 1; i <= 3; ++i) {
            auto hero = New<HeroData>();
            hero->HSN = hero->HeroID = i;
            hero->sRuneSetTitle = "Title";
            hero->dRuneDatas->Datas[1] = New<RuneData>();
            deck.mHeroDatas->SetData(hero, false);
            deck.mDeckData->aSlotHero[static_cast<size_t>(i)].nSlotHSN = i;
        }
        return deck;
    }
};

// The packet comes by value, so each record type reads the same bytes from the same place,
// wherever the last one stopped.
template <class T>
void TryToRead(InPacket packet) {
    try {
        T record;
        record.DecodeData(packet);
    } catch (const std::exception&) {  // refused: fine
    }
}

TEST_F(MutatedFramesTest, TheDecoderStandsThemAll) {
    OutPacket packet(CI_SelectPVPHero);
    Deck().EncodeData(packet);
    RealTimePVPRoomData().EncodeData(packet);
    packet.EncodeStr("text");
    long before = PeakMemory();
    RecvBuffer received(PacketDefine::RECVDATA_MAXSIZE);
    for (int i = 0; i < m_frames; ++i) {
        std::deque<Bytes> pieces;
        packet.Pack(pieces, PacketProtocol::PACKET_VER, 7, {});
        Bytes frame;
        for (auto& piece : pieces) frame.insert(frame.end(), piece.begin(), piece.end());
        // One frame in eight may be hit in its 18 bytes of header; in the others the damage starts
        // behind it.
        bool isHeaderHit = i % 8 == 0;
        EncDec::Decrypt(&frame[18], &frame[18], frame.size() - 18,
                        7);  // so that the mutation is what is read
        Mutate(frame, isHeaderHit ? 0 : 18);
        // Mutate may change the size, so a header that was spared is written anew to match: a
        // frame of 118 bytes gets a length of 100. With the old length the decoder would stop
        // short or wait for more.
        if (!isHeaderHit) FrameHeader{0, static_cast<int>(frame.size()) - 18, {}}.Write(frame.data());
        // With 18 bytes or fewer there is no body, and the unsigned subtraction would wrap.
        if (frame.size() > 18) EncDec::Encrypt(&frame[18], &frame[18], frame.size() - 18, 7);

        // Leftovers of a frame that was refused or incomplete must not run into the next one.
        received.Clear();
        received.Add(frame.data(), static_cast<int>(frame.size()));
        uint32_t key = 7;
        FrameHeader header;
        try {
            while (auto read = TakeFrame(received, key, header)) {
                // Steps over the packet's number, which stands before the fields.
                read->Decode2();
                TryToRead<RealTimePVPDeckData>(*read);
                TryToRead<RealTimePVPRoomData>(*read);
                TryToRead<RankingDatas>(*read);
                TryToRead<UserChatDatas>(*read);
                TryToRead<RealTimeArenaHallOfHonorData>(*read);
            }
        } catch (const std::exception&) {  // an impossible length
        }
    }
    EXPECT_LT(PeakMemory() - before, MOST_MEMORY);
}

TEST_F(MutatedFramesTest, TheServersStandThemAll) {
    std::vector<std::pair<int, Bytes>> frames;  // port and packet
    // Body starts with the packet's number in two bytes, so Mutate starts at 2 below when the
    // number is to survive.
    auto add = [&](int port, const OutPacket& packet) { frames.emplace_back(port, packet.Body()); };
    auto numbers = [](PacketProtocol::ECLIENTINTER id, std::initializer_list<int> values) {
        OutPacket packet(id);
        for (int value : values) packet.Encode4(value);
        return packet;
    };
    int pvp = m_sandbox.pvp.Port(), chat = m_sandbox.chat.Port(), game = m_sandbox.game.Port();
    OutPacket login = numbers(CI_PostPVPLogin, {1, 2, 0});
    login.EncodeStr("Player");
    add(pvp, login);
    add(pvp, numbers(CI_StartPVPMatching, {1, 2, 1, 0, 1}));
    for (auto id :
         {CI_CancelPVPMatching, CI_RejectPVPMatching, CI_ReadyPVPGame, CI_SelectPVPHero_Ready,
          CI_EnterPVPGameComplete, CI_PVPActionComplete, CI_PVPHeartBeat, CI_PVP_HallOfHonor, CI_PVPEscape})
        add(pvp, numbers(id, {1, 1, 0, 50, 1101}));
    OutPacket select = numbers(CI_SelectPVPHero, {1, 1});
    Deck().EncodeData(select);
    add(pvp, select);
    OutPacket action = numbers(CI_PVPAction, {1});
    RealTimePVPActionData().EncodeData(action);
    add(pvp, action);
    add(chat, numbers(CI_ChatLogin, {1, 2, 9999}));
    add(chat, numbers(CI_SyncChatMessage, {0, 0, 1}));
    add(chat, numbers(CI_ChangeChatRoom, {1, 2, 3}));
    OutPacket line = numbers(CI_ChatMessage, {0});
    UserChatData().EncodeData(line);
    add(chat, line);
    for (auto id : {CI_PVP_CheckReLogin, CI_ShopList, CI_PostLogin}) add(game, numbers(id, {1}));

    std::map<int, std::unique_ptr<RawClient>> clients;
    long before = PeakMemory();
    for (int i = 0; i < m_frames; ++i) {
        auto [port, bytes] = frames[static_cast<size_t>(Random(static_cast<int>(frames.size())))];
        // One packet in four goes out undamaged; of the others, seven in eight keep their number,
        // so that the damage lies in the fields.
        if (Random(4)) Mutate(bytes, Random(8) ? 2 : 0);
        auto& client = clients[port];
        if (!client) client = std::make_unique<RawClient>(Connect(port, 1001 + Random(3)));
        // Low byte first: 0x08 and 0x07 make 1800.
        OutPacket packet(bytes[0] | bytes[1] << 8);
        packet.EncodeBuffer(std::span(bytes).subspan(2));
        client->Send(packet);
        if (i % 16 == 0) Clock::Advance(1);
        while (client->Receive()) {
        }
        // A server may hang up after a damaged packet; the next one for this port then gets a new
        // connection.
        if (client->IsClosed()) client = nullptr;
    }
    EXPECT_LT(PeakMemory() - before, MOST_MEMORY);
    // A newcomer under a number not used above must still be answered, which shows that the server
    // has kept working.
    RawClient last = Connect(pvp, 5000);
    last.Send(OutPacket(CI_PVPHeartBeat));
    last.Expect(PacketProtocol::EINTERCLIENT::IC_PVPHeartBeat);
}

}  // namespace
