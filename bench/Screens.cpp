// What screens cost: few changes against many, reading a scene against reading its XML alone, and a frame of
// the kit page.
#include <benchmark/benchmark.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <time.h>
#include <unistd.h>

#include <pugixml.hpp>

#include "boot/Content.h"
#include "engine/base/Static.h"
#include "engine/draw/Gl.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Window.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Lifecycle.h"
#include "engine/objects/SceneText.h"
#include "engine/objects/Scenes.h"
#include "engine/screen/Canvas.h"
#include "engine/screen/CanvasElements.h"
#include "engine/screen/CanvasGroup.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/Screens.h"

namespace {

/// A list of cells, each a picture with a text, a button and two marks: five elements for a cell.
std::string Scene(int elements) {
    std::string text = "<scene>\n";
    // Three images and two labels make a cell, so 2,000 elements are 400 cells; a remainder below
    // five is dropped.
    for (int i = 0; i < elements / 5; ++i) {
        std::string number = std::to_string(i);
        // Twenty cells to a row, 55 apart across and 31 apart upwards, which leaves small gaps
        // between cells of 50 by 28. Cell 45 stands in column 5 of row 2, at 275,62.
        text += "  <image name=\"Cell_" + number +
                "\" color=\"#203040\" at=\"bottom-left\" size=\"50,28\" offset=\"" +
                std::to_string(i % 20 * 55) + "," + std::to_string(i / 20 * 31) + "\">\n" +
                "    <label name=\"Name\" text=\"Hero " + number +
                "\" at=\"top\" size=\"*,14\" fontSize=\"11\"/>\n" +
                "    <image name=\"Buy\" at=\"bottom-left\" size=\"20,10\"><Button/></image>\n" +
                "    <image name=\"New\" at=\"top-right\" size=\"5,5\" color=\"#ff0000\"/>\n" +
                "    <label name=\"Count\" text=\"" + number +
                "\" at=\"bottom-right\" fontSize=\"11\"/>\n  </image>\n";
    }
    return text + "</scene>";
}

void SetScene(const std::string& text) {
    // The lambda holds a copy of the text, because callers pass temporaries and the source is
    // asked later.
    SceneTexts::SetSource([=](std::string_view) { return SceneTexts::Source{"Bench.xml", text}; });
}

double Seconds(clockid_t clock) {
    timespec time;
    clock_gettime(clock, &time);
    return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
}
double ProcessorTime() {
    // Counts this thread only, so other programs and threads do not blur the comparison.
    return Seconds(CLOCK_THREAD_CPUTIME_ID);
}

/// Frames in which so many elements get another text or colour, up to the first call to the drawing context.
double Prepare(Object& root, int changes) {
    constexpr int FRAMES = 20;
    // Keeps counting from call to call, so an element gets a value other than its last one;
    // setting an equal value might cost nothing.
    static int s_change = 0;
    auto labels = root.FindAllIn<Label>();
    auto images = root.FindAllIn<Image>();
    int all = static_cast<int>(labels.size() + images.size());
    CanvasElements& elements = root.Get<Canvas>()->Elements();
    double start = ProcessorTime();
    for (int frame = 0; frame < FRAMES; ++frame) {
        ++s_change;
        for (int k = 0; k < changes; ++k) {
            // Spreads the changes evenly over labels and images, numbered in one row with the
            // labels first. With 2,000 elements, 20 changes hit numbers 0, 100, 200 and so on: 8
            // of the 800 labels and 12 of the 1,200 images.
            auto i = static_cast<size_t>(k) * static_cast<size_t>(all) / static_cast<size_t>(changes);
            if (i < labels.size())
                labels[i]->SetText(std::to_string(s_change % 1000));
            else
                images[i - labels.size()]->SetColor({static_cast<float>(s_change % 100) / 100, 1, 1, 1});
        }
        Frame::Run();
        // The screens were started without a window, so the canvas is brought up to date by hand,
        // elements first and then the draw list made from them.
        elements.Refresh();
        elements.List().Prepare();
    }
    return (ProcessorTime() - start) / FRAMES;
}

void ChangeFewElementsAgainstAll(benchmark::State& state) {
    Screens::Start(nullptr);
    SetScene(Scene(2000));
    Ref<Object> root = Scenes::Load("Bench");
    // A run that is not counted, so building the page for the first time does not weigh on the
    // sums.
    Prepare(*root, 2000);
    double few = 0, all = 0;
    // Few and all take turns, so a slow spell of the machine is likely to touch both.
    for (auto _ : state) {
        few += Prepare(*root, 20);
        all += Prepare(*root, 2000);
    }
    // About 0.01 would mean that the cost follows the number of changes; a value near 1, that a
    // few changes cost as much as a full update.
    state.counters["few/all"] = few / all;
    state.counters["few_us"] = few / static_cast<double>(state.iterations()) * 1e6;
    state.counters["all_us"] = all / static_cast<double>(state.iterations()) * 1e6;
    Lifecycle::EndAll();
}
BENCHMARK(ChangeFewElementsAgainstAll)->Unit(benchmark::kMillisecond);

/// 2,000 elements on a panel that moves or fades as a whole, like a popup that opens.
void MoveAndFade(benchmark::State& state) {
    Screens::Start(nullptr);
    SetScene(Scene(2000));
    Ref<Object> root = Scenes::Load("Bench");
    Ref<Object> panel = Object::Make("Panel", root);
    panel->SetAnchors({{0, 0}, {1, 1}});
    Ref<CanvasGroup> group = panel->Add<CanvasGroup>();
    // Taken before the loop, since SetParent moves children away from the root while the loop
    // runs. The panel is itself a child of the root by now and must be left out, as it cannot be
    // its own parent.
    auto children = root->Children();
    for (Object* child : children)
        if (panel != child) child->SetParent(panel);
    CanvasElements& elements = root->Get<Canvas>()->Elements();
    double move = 0, fade = 0;
    auto frame = [&] {
        double start = ProcessorTime();
        Frame::Run();
        elements.Refresh();
        elements.List().Prepare();
        return ProcessorTime() - start;
    };
    // Takes the cost of the new parents and of the first build out of the measurement.
    frame();
    float step = 0;
    for (auto _ : state) {
        // Climbs by 0.01 and falls back to 0.1 after passing 0.9, so each round brings a new
        // position and a new alpha.
        step = step > 0.9f ? 0.1f : step + 0.01f;
        panel->SetPosition({step * 20, 0, 0});
        // Moving and fading each get a frame of their own; set together, one frame would pay for
        // both and the costs could not be told apart.
        move += frame();
        group->SetAlpha(step);
        fade += frame();
    }
    state.counters["move_us"] = move / static_cast<double>(state.iterations()) * 1e6;
    state.counters["fade_us"] = fade / static_cast<double>(state.iterations()) * 1e6;
    Lifecycle::EndAll();
}
BENCHMARK(MoveAndFade)->Unit(benchmark::kMicrosecond);

void ReadSceneAgainstItsXml(benchmark::State& state) {
    Screens::Start(nullptr);
    std::string text = Scene(500);
    SetScene(text);
    double xml = 0, scene = 0;
    for (auto _ : state) {
        double start = ProcessorTime();
        pugi::xml_document document;
        document.load_buffer(text.data(), text.size());
        xml += ProcessorTime() - start;
        // Lets go of texts kept from the round before, so that Load has to read the scene again.
        // It stands before the clock restarts and is not counted.
        SceneTexts::Forget();
        start = ProcessorTime();
        Ref<Object> root = Scenes::Load("Bench");
        scene += ProcessorTime() - start;
        // The old objects are cleared away after the time is taken, so they do not pile up from
        // round to round.
        root->DestroyNow();
        Lifecycle::Bury();
    }
    // Loading includes reading the XML, so the part above 1 is what making the objects adds.
    state.counters["scene/xml"] = scene / xml;
    state.counters["scene_us"] = scene / static_cast<double>(state.iterations()) * 1e6;
    Lifecycle::EndAll();
}
BENCHMARK(ReadSceneAgainstItsXml)->Unit(benchmark::kMicrosecond);

/// Until the picture is there, with software drawing where there is no card.
void FrameOfTheKitPage(benchmark::State& state) {
    Window window;
    window.Open({.isOffscreen = true, .waitsForScreen = false});
    Screens::Start(&window);
    Content::Open();
    Scenes::Load("KitPage");
    // Leaves the first frames, with their one-time work, out of the measurement.
    for (int i = 0; i < 5; ++i) Frame::Run();
    double best = 1;  // seconds; others may use the machine at the same time
    double processor = Seconds(CLOCK_PROCESS_CPUTIME_ID);  // of all threads
    for (auto _ : state) {
        double start = Seconds(CLOCK_MONOTONIC);
        Frame::Run();
        Screens::DrawInto(window);  // the frame does not: nothing has changed
        // Waits until the drawing is really finished; without it the time would end when the
        // commands are handed over.
        glFinish();
        best = std::min(best, Seconds(CLOCK_MONOTONIC) - start);
    }
    processor = Seconds(CLOCK_PROCESS_CPUTIME_ID) - processor;
    state.counters["best_ms"] = best * 1000;
    state.counters["cpu_ms"] = processor * 1000 / static_cast<double>(state.iterations());
    state.counters["calls"] = Renderer::LastFrame().drawCalls;
    Lifecycle::EndAll();
    StaticBase::ResetAll();
}
BENCHMARK(FrameOfTheKitPage)->Unit(benchmark::kMillisecond)->UseRealTime();

void ShowKitPage(benchmark::State& state) {
    for (auto _ : state) {
        // The window is made inside the loop, because this measures the whole way from nothing to
        // a picture, the clearing up included.
        Window window;
        window.Open({.isOffscreen = true, .waitsForScreen = false});
        Content::Open();
        Screens::Start(&window);
        Scenes::Load("KitPage");
        Frame::Run();
        glFinish();
        Lifecycle::EndAll();
        StaticBase::ResetAll();
    }
}
// Exactly one round: FirstPicture starts this benchmark in a new process, and a second round there
// would no longer be a first picture.
BENCHMARK(ShowKitPage)->Unit(benchmark::kMillisecond)->Iterations(1);

/// The same in a process of its own, from its start: nothing is loaded there yet.
void FirstPicture(benchmark::State& state) {
    double memory = 0;
    for (auto _ : state) {
        pid_t child = fork();
        if (child == 0) {
            // The child's own report would otherwise mix with that of the parent. It leaves by
            // _exit, which does not write out buffers copied from the parent.
            for (FILE* stream : {stdout, stderr})
                if (!std::freopen("/dev/null", "w", stream)) _exit(1);
            // Starts this same program again with only ShowKitPage chosen. The filter does not
            // match FirstPicture, so the child starts no children of its own. The next line is
            // reached only if the start fails.
            execl("/proc/self/exe", "tarrowind_bench", "--benchmark_filter=^ShowKitPage", nullptr);
            _exit(1);
        }
        int result = 0;
        rusage used{};
        // Waits for this one child and gets its resource use alone, not that of earlier ones.
        wait4(child, &result, 0, &used);
        // Linux gives the peak in kilobytes, so 204,800 becomes 200 MB. The counter shows the last
        // child's peak.
        memory = static_cast<double>(used.ru_maxrss) / 1024;
    }
    state.counters["MB"] = memory;
}
// Real time is needed, as the work happens in the child while this process only waits.
BENCHMARK(FirstPicture)->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
