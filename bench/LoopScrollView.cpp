// What a long list costs beside a short one: with the time of both in one run, the ratio should stay near 1.
#include "ui/lists/LoopScrollView.h"

#include <benchmark/benchmark.h>

#include "engine/base/Static.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Lifecycle.h"
#include "engine/objects/SceneText.h"
#include "engine/objects/Scenes.h"
#include "engine/screen/Label.h"
#include "engine/screen/Screens.h"
#include "engine/screen/controls/ScrollView.h"
#include "ui/lists/LoopBaseItem.h"

namespace {

int s_reloads = 0;

class BenchRow : public LoopBaseItem {
public:
    // Counts the call, lets the base class do its part, then sets a text that differs from row to
    // row, so a reused row has its label changed as well.
    void Reload(LoopScrollView& list, int index) override {
        ++s_reloads;
        LoopBaseItem::Reload(list, index);
        GetObject().Get<Label>()->SetText("Row " + std::to_string(index));
    }
};
COMPONENT(BenchRow, LoopBaseItem);

constexpr const char* LIST = R"xml(<scene>
  <scrollView name="List" at="center" size="400,550" content="Content">
    <LoopScrollView itemSize="60" rowTemplate="Row"/>
    <object name="View" at="fill"><Mask/><object name="Content" at="top" size="*,0"/></object>
    <object name="Row" size="400,60"><BenchRow/><Label/></object>
  </scrollView>
</scene>)xml";

/// Sets the list up and scrolls through 80 rows, a third of a row in each frame.
double Seconds(LoopScrollView& list, int count) {
    auto start = std::chrono::steady_clock::now();
    // Setup is part of the measured time, so work that grew with the number of rows would show in
    // the ratio.
    list.Setup(count);
    for (int step = 0; step < 240; ++step) {
        Object& content = *list.scrollRect().Content();
        // The 240 steps of 20 make 4,800, which the short list has room for too: 100 rows of 60
        // are 6,000, less the 550 of the view.
        content.SetPosition(content.Position() + glm::vec3(0, 20, 0));
        Frame::Run();
    }
    list.scrollRect().SetPosition(1, 1);
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

void LongListBesideShortOne(benchmark::State& state) {
    // The source ignores the name it is asked for and hands out the same text.
    SceneTexts::SetSource([](std::string_view) { return SceneTexts::Source{"List.xml", LIST}; });
    Screens::Start(nullptr);
    auto list = Scenes::Load("List")->FindIn<LoopScrollView>();
    double shortOne = 0, longOne = 0;
    // The library may call this function several times to find its number of iterations, and the
    // global count would carry over.
    s_reloads = 0;
    for (auto _ : state) {
        shortOne += Seconds(*list, 100);
        longOne += Seconds(*list, 100'000);
    }
    state.counters["ratio"] = longOne / shortOne;
    // One iteration scrolls both lists, so this is the sum for the two.
    state.counters["rows drawn"] = s_reloads / static_cast<double>(state.iterations());
    Lifecycle::EndAll();
    StaticBase::ResetAll();
}
BENCHMARK(LongListBesideShortOne)->Unit(benchmark::kMillisecond)->MinTime(1);

}  // namespace
