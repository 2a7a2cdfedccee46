// What the frame costs beside the work that components do in it.
#include <benchmark/benchmark.h>

#include "engine/base/Clock.h"
#include "engine/objects/Lifecycle.h"
#include "engine/objects/Object.h"

namespace {

constexpr int COUNT = 10'000;

class Idle : public Component {
public:
    void OnUpdate() override {}
};

/// The limit: the same calls from a plain list.
void PlainVirtualCalls(benchmark::State& state) {
    std::vector<Component*> plain;
    Ref<Object> root = Object::Make("root");
    for (int i = 0; i < COUNT; ++i) plain.push_back(Object::Make("idle", root)->Add<Idle>().Get());
    for (auto _ : state)
        for (Component* c : plain) c->OnUpdate();
    Lifecycle::EndAll();
}
BENCHMARK(PlainVirtualCalls);

void EmptyUpdates(benchmark::State& state) {
    Ref<Object> root = Object::Make("root");
    for (int i = 0; i < COUNT; ++i) Object::Make("idle", root)->Add<Idle>();
    Lifecycle::Update();
    for (auto _ : state) Lifecycle::Update();
    Lifecycle::EndAll();
}
BENCHMARK(EmptyUpdates);

}  // namespace
