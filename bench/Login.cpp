#include <benchmark/benchmark.h>

#include "boot/Content.h"
#include "net/requests/account/LoginRecordTypes.h"
#include "sandbox/Sandbox.h"
#include "sandbox/account/LoginState.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/item/Grant.h"
#include "sandbox/item/Runes.h"
#include "sandbox/player/Samples.h"
#include "sandbox/server/Answer.h"
#include "state/account/SystemLanguage.h"

// All records of a login with so many heroes and four times as many runes, as the client decodes them: with
// their rows and texts. Beside one frame at 60 in a second.

namespace {

OutPacket LoginWith(int heroes) {
    OutPacket packet(0);
    Sandbox().Change([&](Account& player) {
        MakeSample(player, "advanced", SystemLanguage::English);  // a hundred heroes, three hundred runes
        std::vector<int> kinds = SummonedHeroIDs();
        for (size_t i = 0; Heroes(player).Count() < heroes; ++i) GrantHero(player, kinds[i % kinds.size()]);
        for (int i = 300; i < 4 * heroes; ++i) Grant(player, RuneItemID(5, 0, 1 + i % 6, i % 5));
        LoginState login(player);
#define WRITE(Type, name, ...) packet << *login.name;
        LOGIN_RECORDS(WRITE, WRITE)
    });
    return packet;
}

void DecodeLogin(benchmark::State& state) {
    if (!Content::Open()) return state.SkipWithError("the content is not packed");
    OutPacket packet = LoginWith(static_cast<int>(state.range(0)));
    auto start = std::chrono::steady_clock::now();
    for (auto _ : state) {
        InPacket reply(packet.Body());
        reply.Decode2();
#define READ_NESTED(Type, name, place) UserData::place->DecodeData(reply);
#define READ(Type, name) READ_NESTED(Type, name, name)
        LOGIN_RECORDS(READ, READ_NESTED)
    }
    std::chrono::duration<double> took = std::chrono::steady_clock::now() - start;
    state.counters["KB"] = packet.Offset() / 1024;
    state.counters["frames"] = took.count() * 60 / static_cast<double>(state.iterations());
}
BENCHMARK(DecodeLogin)->Arg(125)->Arg(250)->Arg(500)->Unit(benchmark::kMillisecond);

#undef WRITE
#undef READ
#undef READ_NESTED

}  // namespace
