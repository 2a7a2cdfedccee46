#include <benchmark/benchmark.h>
#include <time.h>

#include "engine/base/Color.h"
#include "engine/draw/DrawList.h"
#include "engine/draw/Gl.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Window.h"

// What a frame costs: a menu page of small pictures and texts, of which few, all or none change.

namespace {

constexpr float WIDTH = 1138, HEIGHT = 640;

Window& OpenWindow() {
    static Window s_window;
    if (s_window.Width() == 0) s_window.Open({.isOffscreen = true, .waitsForScreen = false});
    return s_window;
}

Ptr<Texture> Noise(int size, bool isOpaque) {
    Picture picture(size, size);
    for (size_t i = 0; i < picture.pixels.size(); ++i)
        picture.pixels[i] = i % 4 == 3 && isOpaque ? 255 : static_cast<uint8_t>(i * 2654435761u >> 24);
    for (size_t i = 0; i < picture.pixels.size(); i += 4)
        for (size_t c = i; c < i + 3; ++c)
            picture.pixels[c] = std::min(picture.pixels[c], picture.pixels[i + 3]);
    return Texture::From(std::move(picture));
}

/// A screen as players see it: a landscape, and cells each with a picture and a text of eight letters.
struct Page {
    DrawList list;
    std::vector<DrawList::Slot> slots;
    Ptr<Texture> pictures = Noise(2048, false), letters = Texture::Coverage(1024, 1024),
                 ground = Noise(1024, true);
    std::vector<UiVertex> scratch;

    explicit Page(int elements) {
        AddQuad(0, 0, WIDTH, HEIGHT, 0xffffffff);
        Add(ground);
        for (int i = 0; i < elements; ++i) {
            Fill(i, 0);
            Add(i % 2 ? letters : pictures);
        }
        list.SetOrder(slots);
    }

    void Add(const Ptr<Texture>& texture) {
        slots.push_back(list.Add());
        list.SetQuads(slots.back(), scratch);
        list.SetLook(slots.back(), texture);
        scratch.clear();
    }

    void AddQuad(float x, float y, float width, float height, uint32_t color) {
        float u = std::fmod(x * 0.37f, 0.9f), v = std::fmod(y * 0.51f, 0.9f);
        glm::vec2 size(width / 2048, height / 2048);
        scratch.push_back({{x, y}, {u, v}, color});
        scratch.push_back({{x + width, y}, {u + size.x, v}, color});
        scratch.push_back({{x + width, y + height}, {u + size.x, v + size.y}, color});
        scratch.push_back({{x, y + height}, {u, v + size.y}, color});
    }

    /// The quads of element `i`: a picture of 30 × 18, or the text on it.
    void Fill(int i, uint32_t change) {
        int cell = i / 2;
        float x = cell % 32 * 35.f + 5, y = cell / 32 % 32 * 20.f + 1;
        uint32_t color = 0xff808080 + change % 100;
        scratch.clear();
        if (i % 2 == 0) return AddQuad(x, y, 30, 18, color);
        for (int letter = 0; letter < 8; ++letter) AddQuad(x + 1 + letter * 3.5f, y + 4, 4, 8, color);
    }

    void Change(int count, uint32_t change) {
        for (int k = 0; k < count; ++k) {
            int i = k * (static_cast<int>(slots.size()) - 1) / count;
            Fill(i, change);
            list.SetQuads(slots[i + 1], scratch);
        }
    }
};

double Seconds(clockid_t clock) {
    timespec time;
    clock_gettime(clock, &time);
    return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
}

/// Processor time of handing over the changes and bringing the list up to date: all there is before the first
/// call to the drawing context.
double Prepare(Page& page, int changes) {
    constexpr int FRAMES = 200;
    static uint32_t s_change = 0;
    double start = Seconds(CLOCK_THREAD_CPUTIME_ID);
    for (int i = 0; i < FRAMES; ++i) {
        page.Change(changes, ++s_change);
        page.list.Prepare();
    }
    return (Seconds(CLOCK_THREAD_CPUTIME_ID) - start) / FRAMES;
}

void ChangeFewAgainstAll(benchmark::State& state) {
    Page page(2000);
    page.list.Prepare();
    double few = 0, all = 0;
    for (auto _ : state) {
        few += Prepare(page, 20);
        all += Prepare(page, 2000);
    }
    state.counters["few/all"] = few / all;
    state.counters["all_us"] = all / static_cast<double>(state.iterations()) * 1e6;
}
BENCHMARK(ChangeFewAgainstAll)->Unit(benchmark::kMillisecond);

void Regroup(benchmark::State& state) {
    Page page(2000);
    std::vector<DrawList::Slot> other = page.slots;
    std::swap(other[5], other[7]);
    for (auto _ : state) {
        std::swap(page.slots, other);
        page.list.SetOrder(page.slots);
        page.list.Prepare();
    }
}
BENCHMARK(Regroup)->Unit(benchmark::kMicrosecond);

/// A whole screen fades, as under every popup.
void Fade(benchmark::State& state) {
    Page page(2000);
    float alpha = 0;
    for (auto _ : state) {
        alpha = alpha > 0.9f ? 0.1f : alpha + 0.01f;
        for (auto slot : page.slots) page.list.SetTint(slot, {1, 1, 1, alpha});
        page.list.Prepare();
    }
}
BENCHMARK(Fade)->Unit(benchmark::kMicrosecond);

/// Whole frames, until the picture is there. Argument: small elements over the landscape.
void Frame(benchmark::State& state) {
    Window& window = OpenWindow();
    Page page(static_cast<int>(state.range(0)));
    uint32_t change = 0;
    double best = 1;  // seconds; others may use the machine at the same time
    double processor = Seconds(CLOCK_PROCESS_CPUTIME_ID);  // of all threads
    for (auto _ : state) {
        double start = Seconds(CLOCK_MONOTONIC);
        page.Change(std::min(20, static_cast<int>(state.range(0))), ++change);
        Pass pass{.clear = Pass::Clear::COLOR};
        pass.canvases.push_back({&page.list, Renderer::CanvasMatrix(WIDTH, HEIGHT)});
        Renderer::Draw(window, {pass});
        window.Swap();
        glFinish();
        best = std::min(best, Seconds(CLOCK_MONOTONIC) - start);
    }
    processor = Seconds(CLOCK_PROCESS_CPUTIME_ID) - processor;
    state.counters["best_ms"] = best * 1000;
    state.counters["cpu_ms"] = processor * 1000 / static_cast<double>(state.iterations());
    state.counters["calls"] = Renderer::LastFrame().drawCalls;
}
BENCHMARK(Frame)->Arg(0)->Arg(1000)->Arg(2000)->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
