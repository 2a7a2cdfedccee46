/*
 * Measures the network layer in two groups. The first sends a request through a sandbox server and
 * back, and the same number of bytes through two bare sockets, so the difference is what packets
 * and handlers add. The second builds one large set of heroes and times packing it, unpacking it
 * and merely copying its bytes. Client and server share one thread here, so each loop has to drive
 * both ends in turn.
 */
#include <benchmark/benchmark.h>

#include <cstring>

#include "net/sockets/BlockingSocket.h"
#include "net/wire/PacketDefine.h"
#include "net/wire/PacketProtocol.h"
#include "sandbox/Sandbox.h"
#include "sandbox/server/Answer.h"
#include "state/hero/HeroData.h"

// A request and its reply over loopback, beside a bare echo of the same bytes. A reply of 100 KB written and
// read, beside copying it.

using enum PacketProtocol::ECLIENTINTER;
using enum PacketProtocol::EINTERCLIENT;

namespace {

constexpr int FIELDS = 100;  // bytes of the request, and of its reply

// A number that no feature uses.
const Answer s_same(CI_NotUsePacket, Answer::PLAIN, [](Account&, InPacket& request, OutPacket& reply) {
    // Sends back what is left of the request, so the reply carries as many bytes as came in.
    reply.EncodeBuffer(request.Rest());
});

void RequestAndReply(benchmark::State& state) {
    Sandbox sandbox;
    BlockingSocket client;
    int replies = 0;
    client.AddPacketHandler(IC_NotUsePacket, [&](InPacket&) { ++replies; });
    client.Connect("127.0.0.1", sandbox.game.Port());
    for (auto _ : state) {
        OutPacket packet(CI_NotUsePacket);
        packet.EncodeBuffer(std::vector<uint8_t>(FIELDS));
        client.SendPacket(packet);
        // Nothing runs in the background: Poll lets the server answer and Update lets the client
        // receive. The handler's count tells when the reply is there.
        for (int before = replies; replies == before;) {
            sandbox.game.Poll();
            client.Update();
        }
    }
}

void Echo(benchmark::State& state) {
    Socket port = Socket::Listen(0);
    Socket client = Socket::Open("127.0.0.1", port.Port());
    // Connecting before accepting works in one thread, because the system completes a connection
    // to a listening port by itself.
    client.Connect(1);
    Socket server = port.Accept();
    // As long as the packet above: the header, two bytes before the fields, and the fields.
    std::vector<uint8_t> bytes(PacketDefine::HEADERSIZE + 2 + FIELDS);
    for (auto _ : state) {
        // There and back: first the client writes and the server reads, then the other way round.
        for (auto [from, to] : {std::pair(&client, &server), {&server, &client}}) {
            from->Write(bytes);
            // Spins for as long as Read returns a negative number.
            while (to->Read(bytes) < 0) {
            }
        }
    }
}

/// Some 450 heroes as the login brings them: about 100 KB.
HeroDatas Heroes() {
    HeroDatas heroes;
    for (int i = 1; i <= 450; ++i) {
        auto hero = New<HeroData>();
        hero->HSN = i;
        for (int slot = 1; slot <= 2; ++slot) {
            hero->dRuneDatas->Datas[slot] = New<RuneData>();
            hero->dRuneDatas->Datas[slot]->RuneSlot = slot;
        }
        heroes.SetData(hero, false);
    }
    return heroes;
}

void EncodeReply(benchmark::State& state) {
    HeroDatas heroes = Heroes();
    for (auto _ : state) {
        OutPacket packet(IC_PostLogin);
        heroes.EncodeData(packet);
        std::deque<std::vector<uint8_t>> pieces;
        packet.Pack(pieces, PacketProtocol::PACKET_VER, 1, {});
        benchmark::DoNotOptimize(pieces);
        state.counters["KB"] = packet.Offset() / 1024;
    }
}

void DecodeReply(benchmark::State& state) {
    OutPacket packet(IC_PostLogin);
    Heroes().EncodeData(packet);
    std::deque<std::vector<uint8_t>> pieces;
    packet.Pack(pieces, PacketProtocol::PACKET_VER, 1, {});
    RecvBuffer received(PacketDefine::RECVDATA_MAXSIZE);
    for (auto _ : state) {
        // The packed pieces are only read, so one packing serves the whole run.
        for (auto& piece : pieces) received.Add(piece.data(), static_cast<int>(piece.size()));
        // Starts at 1 again in each round, to match the 1 given to Pack above.
        uint32_t key = 1;
        FrameHeader header;
        auto reply = TakeFrame(received, key, header);
        // Takes the two bytes in front of the heroes, or DecodeData would start at the wrong
        // place.
        reply->Decode2();
        HeroDatas heroes;
        heroes.DecodeData(*reply);
        benchmark::DoNotOptimize(heroes);
    }
}

void CopyReply(benchmark::State& state) {
    OutPacket packet(IC_PostLogin);
    Heroes().EncodeData(packet);
    std::vector<uint8_t> copy(packet.Offset());
    for (auto _ : state) {
        std::memcpy(copy.data(), packet.Body().data(), copy.size());
        // This and the next line keep the compiler from dropping a copy that nobody reads.
        benchmark::DoNotOptimize(copy.data());
        benchmark::ClobberMemory();
    }
}

BENCHMARK(RequestAndReply);
BENCHMARK(Echo);
BENCHMARK(EncodeReply);
BENCHMARK(DecodeReply);
BENCHMARK(CopyReply);

}  // namespace
