// Frames with any bytes changed, into the decoder and the stand-in servers. TARROWIND_FRAMES sets how many,
// for a long run by hand.
#include <sys/resource.h>

#include <random>

#include "net/wire/EncDec.h"
#include "net/wire/PacketDefine.h"
#include "state/arena/RealTimePVPActionData.h"
#include "state/arena/RealTimePVPRoomData.h"
#include "state/social/RankingData.h"
#include "tests/sandbox/SandboxTest.h"

using enum PacketProtocol::ECLIENTINTER;

namespace {

using Bytes = std::vector<uint8_t>;

constexpr long MOST_MEMORY = 600;  // MB, half of which the sanitizer keeps of what was freed

long PeakMemory() {  // MB
    rusage usage{};
    getrusage(RUSAGE_SELF, &usage);
    return usage.ru_maxrss / 1024;
}

class MutatedFramesTest : public SandboxTest {
protected:
    int Random(int below) { return static_cast<int>(m_random() % static_cast<unsigned>(below)); }

    /// A few bytes changed, a stretch cut out or doubled, or a number set to one of those that hurt.
    void Mutate(Bytes& bytes, size_t from) {
        for (int times = 1 + Random(4); times > 0 && bytes.size() > from + 4; --times) {
            size_t at = from + static_cast<size_t>(Random(static_cast<int>(bytes.size() - from - 3)));
            auto place = bytes.begin() + static_cast<ptrdiff_t>(at);
            switch (Random(5)) {
                case 0:
                    *place = static_cast<uint8_t>(m_random());
                    break;
                case 1:
                    *place ^= static_cast<uint8_t>(1 << Random(8));
                    break;
                case 2: {
                    const int numbers[] = {-1,    0,      1, 0x7FFFFFFF, static_cast<int>(0x80000000),
                                           65535, 1 << 20};
                    std::memcpy(&*place, &numbers[Random(7)], 4);
                    break;
                }
                case 3:
                    bytes.erase(place, place + 1 + Random(3));
                    break;
                default: {
                    Bytes part(place, bytes.end());
                    bytes.insert(bytes.end(), part.begin(),
                                 part.begin() + Random(static_cast<int>(part.size())));
                }
            }
        }
        if (bytes.size() > 60000) bytes.resize(60000);
    }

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

    const int m_frames = getenv("TARROWIND_FRAMES") ? atoi(getenv("TARROWIND_FRAMES")) : 2'000;
    std::mt19937 m_random{static_cast<unsigned>(m_frames)};  // another number, other frames
};

template <class T>
void Read(InPacket packet) {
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
        bool isHeaderHit = i % 8 == 0;
        EncDec::Decrypt(&frame[18], &frame[18], frame.size() - 18,
                        7);  // so that the mutation is what is read
        Mutate(frame, isHeaderHit ? 0 : 18);
        if (!isHeaderHit) FrameHeader{0, static_cast<int>(frame.size()) - 18, {}}.Write(frame.data());
        if (frame.size() > 18) EncDec::Encrypt(&frame[18], &frame[18], frame.size() - 18, 7);

        received.Clear();
        received.Add(frame.data(), static_cast<int>(frame.size()));
        uint32_t key = 7;
        FrameHeader header;
        try {
            while (auto read = TakeFrame(received, key, header)) {
                read->Decode2();
                Read<RealTimePVPDeckData>(*read);
                Read<RealTimePVPRoomData>(*read);
                Read<RankingDatas>(*read);
                Read<UserChatDatas>(*read);
                Read<RealTimeArenaHallOfHonorData>(*read);
            }
        } catch (const std::exception&) {  // an impossible length
        }
    }
    EXPECT_LT(PeakMemory() - before, MOST_MEMORY);
}

TEST_F(MutatedFramesTest, TheServersStandThemAll) {
    std::vector<std::pair<int, Bytes>> frames;  // port and packet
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
        if (Random(4)) Mutate(bytes, Random(8) ? 2 : 0);
        auto& client = clients[port];
        if (!client) client = std::make_unique<RawClient>(Connect(port, 1001 + Random(3)));
        OutPacket packet(bytes[0] | bytes[1] << 8);
        packet.EncodeBuffer(std::span(bytes).subspan(2));
        client->Send(packet);
        if (i % 16 == 0) Clock::Advance(1);
        while (client->Receive()) {
        }
        if (client->IsClosed()) client = nullptr;
    }
    EXPECT_LT(PeakMemory() - before, MOST_MEMORY);
    RawClient last = Connect(pvp, 5000);
    last.Send(OutPacket(CI_PVPHeartBeat));
    last.Expect(PacketProtocol::EINTERCLIENT::IC_PVPHeartBeat);
}

}  // namespace
